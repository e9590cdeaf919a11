/*
 * Plays the stagings of growth in turn, each as a list of steps. PlayUpProduction queues the
 * coroutine Play, which borrows the scene, calls Begin and waits until the scene reports its end.
 * Begin turns the production into steps; ShowStep shows the one at `place`, and a touch or the
 * countdown in OnUpdate leads through Go to the next. After the last, End and Finish clear the
 * screen and call back. The steps read `now` when they are shown, not when they are listed, so it
 * must keep its values until Finish.
 */
#include "screens/growth/UpProduction.h"

#include "assets/sound/Voices.h"
#include "core/MsgId.h"
#include "core/Promised.h"
#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/MessageManager.h"
#include "data/Skill.h"
#include "data/Symbol.h"
#include "engine/World.h"
#include "scenes/UpProductionTimeLine.h"
#include "screens/common/PictureSlot.h"
#include "screens/common/Stagings.h"
#include "screens/symbol/SymbolCard.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Scenes.h"
#include "tables/Skill.h"
#include "tables/Symbol.h"
#include "ui/TextColors.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::UpProductionTimeLine;
using Data::Character;

namespace {

constexpr uint32_t Fanfare = 1000008, SymbolSound = 1000048, SuccessSound = 1000057;

// One thing at a time: its title, and what it shows below.
struct Step {
    uint64_t title;
    float lasts = 0;  // 0: until the player has seen enough
    // The sound it returns is kept as `voice`: the countdown stands still while that plays, and an
    // empty handle holds nothing up.
    std::function<SoundHandle()> show{};
};

std::string ToLevel(int32_t level) {
    return MessageManager::GetMessageWithVariables(MsgId::UIComUpProduction02UpProductionSetNumLv, {{"Level", std::to_string(level)}});
}

}  // namespace

class UpProductionTimeLineSceneScript : public UISceneBase {
public:
    void Begin(UpProduction production, std::function<void()> callback) {
        isPlaying = true;
        isEnding = false;
        now = std::move(production);
        onEnd = std::move(callback);
        steps = ListSteps();
        if (now.isPlain) MakePlain();
        // With nothing to show, such as a skill staging in which no skill rises, the end still
        // comes, but at the end of the frame, so that the callback does not run inside Begin.
        if (steps.empty()) return GetWorld().AtEndOfFrame(this, [this] { Finish(); });
        GetElement(Canvas_uicomUpProduction01).SetActive(true);
        GetElement(Img_uicomUpProduction01_Back).SetActive(now.hasBackImage);
        GetElement(Node_Set_Chara).SetActive(now.character != nullptr);
        ShowSymbol();
        if (now.character) picture.Show(GetObject(Node_Set_Chara), now.character->uid, now.isPlain ? PictureSlot::Whole : PictureSlot::Top);
        // The old handle is dropped so that End does not stop the sound of an earlier staging. A
        // success and a symbol play their own sound in their step instead.
        fanfare = {};
        if (now.viewType != UpProduction::Success && now.viewType != UpProduction::SymbolLvUp)
            fanfare = SoundManager::Instance().PlaySound(Fanfare);
        GetElement(AnimGrp_uicomUpProduction01_Set).PlayAnimation("In");
        place = 0;
        ShowStep();
    }

protected:
    void OnInitialize() override {
        GetElement(Canvas_uicomUpProduction01).SetActive(false);
        OnClick(Btn_uicomUpProduction01_Touch, [this] { Go(); });
    }

    void OnUpdate() override {
        if (!isPlaying || isEnding) return;
        const float deltaTime = GetWorld().deltaTime;
        // The marks come before the countdown, because LightMarks may still lengthen `left`.
        if (marksIn > 0 && (marksIn -= deltaTime) <= 0) LightMarks();
        // The countdown needs a time that is set, no marks waiting and no voice playing. A bond
        // step that is not plain has 0.5 + 1 = 1.5 seconds, which begin after the 2.2 of its
        // marks, so it goes on by itself after about 3.7 at the earliest.
        if (left <= 0 || marksIn > 0 || (voice.isValid() && voice.playInfo->IsPlaying())) return;
        if ((left -= deltaTime) <= 0) Go();
    }

private:
    // On to the next step, or to the end.
    void Go() {
        // A touch during the closing animation is dropped; otherwise End would run twice.
        if (!isPlaying || isEnding) return;
        SoundManager::Instance().Stop(voice);
        if (++place < steps.size()) {
            GetElement(AnimGrp_uicomUpProduction01_Set).PlayAnimation("On");
            return ShowStep();
        }
        End();
    }

    void ShowStep() {
        constexpr float Coming = 0.5f;
        const Step& step = steps[place];
        // Steps may share a title, as the gifts of a bond do, so all are hidden before the right
        // one is shown; the other order could hide it again.
        for (const Step& other : steps) GetElement(other.title).SetActive(false);
        GetElement(step.title).SetActive(true);
        FillList(Node_Values_Row, 0, {});
        FillList(Node_Marks_Mark, 0, {});
        GetElement(Node_Set_News).SetActive(false);
        GetElement(TxtLabel_Set_Road).SetActive(false);
        marksIn = 0;
        left = step.lasts > 0 ? Coming + step.lasts : 0;
        // This comes last, since `show` fills what was just emptied and may set `marksIn`, which
        // the reset above would wipe out.
        voice = step.show ? step.show() : SoundHandle();
    }

    void End() {
        isEnding = true;
        SoundManager::Instance().Stop(fanfare);
        if (now.isPlain) return Finish();
        GetElement(AnimGrp_uicomUpProduction01_Set).PlayAnimation("Out", this, [this] { Finish(); });
    }

    void Finish() {
        GetElement(Canvas_uicomUpProduction01).SetActive(false);
        for (const Step& step : steps) GetElement(step.title).SetActive(false);
        picture.Clear();
        steps.clear();
        now = {};
        isPlaying = false;
        // The callback is taken out and called last, when the state is already reset. It can begin
        // another staging at once without the new callback being lost, and a second Finish finds
        // nothing to call.
        if (const auto callback = std::exchange(onEnd, nullptr)) callback();
    }

    void ShowSymbol() {
        GetElement(Node_Set_Symbol).SetActive(now.symbol != nullptr);
        if (!now.symbol) return;
        Borrow<SymbolCardSceneScript>(SCENES::SymbolCard, this, [this, uid = now.symbol->uid](SymbolCardSceneScript& cards) {
            SymbolCard& card = cards.Duplicate(GetObject(Node_Set_Symbol), SceneId, 0);
            card.Setup(uid);
            card.Open();
        });
    }

    // --- What a step shows

    struct Row {
        int message;  // its name
        std::string before, after;
    };
    void ShowRows(const std::vector<Row>& rows) {
        FillList(Node_Values_Row, rows.size(), [&](int i) {
            const Row& row = rows[size_t(i)];
            GetElement(TxtLabel_Row_Name, i).SetMessageId(row.message);
            GetElement(TxtLabel_Row_Before, i).SetText(row.before);
            GetElement(TxtLabel_Row_After, i).SetText(row.after);
            const Color color = row.before == row.after ? TextColor::Note : TextColor::Gain;
            for (uint64_t part : {Img_Row_Arrow, TxtLabel_Row_After}) GetElement(part, i).SetColor(color);
            GetElement(Node_Values_Row, i).PlayAnimation("In");
        });
    }

    // A bond begins without a heart, and ends with three.
    int CountMarks(int value) const {
        // Bond level 1 gives no heart and level 2 gives one; levels outside the range count as its
        // nearest end. Other values are the number of marks themselves, with nothing below zero.
        return now.viewType == UpProduction::BondLevelUp ? std::clamp(value, 1, DataUtility::GetMaxBondLevel()) - 1 : std::max(value, 0);
    }

    // As many as there are now; those that are new light up a little later.
    void ShowMarks(uint64_t mark) {
        constexpr float Patience = 2.2f;
        // There are places for the marks after the rise, but at first just the earlier ones are
        // lit. From rarity 3 to 4 that is four places with three stars; LightMarks lights the
        // fourth 2.2 seconds later. The other kinds of mark are switched off because ShowIcons
        // uses the same places.
        FillList(Node_Marks_Mark, size_t(CountMarks(now.revised)), [&](int i) {
            for (uint64_t one : {Img_Mark_Star, Img_Mark_Ball, Img_Mark_Heart, SAtlas_Mark_Bonus})
                GetElement(one, i).SetActive(one == mark && i < CountMarks(now.current));
        });
        litMark = mark;
        marksIn = Patience;
    }
    void LightMarks() {
        // Starts at the first new mark, so the earlier ones are not animated again.
        for (int i = CountMarks(now.current); i < CountMarks(now.revised); ++i) {
            GetElement(litMark, i).SetActive(true);
            GetElement(Node_Marks_Mark, i).PlayAnimation("On");
        }
        if (now.viewType == UpProduction::BondLevelUp && now.revised >= DataUtility::GetMaxBondLevel() && HasRoads()) TellOfRoad();
    }

    // Whoever is as close as can be may take one.
    bool HasRoads() const {
        return now.character && RowOrEmpty(Accessor::CharacterBase, now.character->baseId()).evolutionToCharacterId1 != 0;
    }
    void TellOfRoad() {
        constexpr float Stay = 2;
        // Lengthens the step but never shortens it: the 1.5 seconds of a bond become 2.
        left = std::max(left, Stay);
        GetElement(TxtLabel_Set_Road).SetActive(true);
        GetElement(TxtLabel_Set_Road).PlayAnimation("In");
    }

    void ShowNews(const std::string& text, std::string_view icon) {
        GetElement(Node_Set_News).SetActive(true);
        GetElement(SAtlas_News_Icon).ChangeAtlasSprite(icon);
        GetElement(TxtLabel_News_Text).SetText(text);
        GetElement(Node_Set_News).PlayAnimation("In");
    }

    SoundHandle Say(uint32_t CHARACTERVOICE::* event) const {
        // Without a unit there is no voice, and the empty handle lets the countdown go on.
        return now.character ? CharacterVoiceUtility::PlayVoice(now.character->uid, event) : SoundHandle();
    }

    // --- The steps of each kind

    std::vector<Step> ListSteps() {
        using enum UpProduction::ViewType;
        auto number = [](int32_t value) { return std::to_string(value); };
        switch (now.viewType) {
            case PlayerRankUp:
                return {{Node_Titles_RankUp, 2, [=, this] {
                             auto row = [&](int message, int32_t (*get)(int32_t)) {
                                 return Row{message, number(get(now.current)), number(get(now.revised))};
                             };
                             ShowRows({{8370, number(now.current), number(now.revised)},
                                       row(8371, DataUtility::GetPlayerMaxStamina),
                                       row(8372, DataUtility::GetPlayerMaxFollow)});
                             return SoundHandle();
                         }}};
            case LevelUp: {
                std::vector<Step> all{{Node_Titles_LevelUp, 1, [this] {
                                           ShowRows({{8373, ToLevel(now.current), ToLevel(now.revised)}});
                                           // Below the highest level it is the ordinary voice. At
                                           // the highest, it is stageMax if the rarity can still
                                           // rise, and levelMax if not.
                                           if (!now.character || now.revised < now.character->GetMaxLevel())
                                               return Say(&CHARACTERVOICE::levelUp);
                                           return Say(now.character->rarity < now.character->maxRarity() ? &CHARACTERVOICE::stageMax
                                                                                                         : &CHARACTERVOICE::levelMax);
                                       }}};
                // They follow the level itself; MakePlain relies on the level being the first
                // step.
                for (Step& step : ListNewSkills()) all.push_back(std::move(step));
                return all;
            }
            case SkillLevelUp: return ListNewSkills();
            case BondLevelUp: {
                std::vector<Step> all;
                // Gifts of another base unit have to go before `wasComplete` is worked out,
                // because it asks whether a gift is left.
                std::erase_if(now.rewards, [this](const Data::DataItem& gift) {  // the others have theirs
                    return now.character &&
                           Character::GetCharacterRelatedBaseIdFromBaseId(gift.parameter) != now.character->relatedBaseId();
                });
                // A bond that was already full shows just its gifts. If none is left, the bond
                // step is shown after all, so the list is never empty.
                const bool wasComplete = now.current >= DataUtility::GetMaxBondLevel() && !now.rewards.empty();
                if (!wasComplete)
                    all.push_back({Node_Titles_BondUp, 1, [this] {
                                       ShowMarks(Img_Mark_Heart);
                                       return Say(&CHARACTERVOICE::bondUp);
                                   }});
                for (const Data::DataItem& gift : now.rewards)
                    all.push_back({Node_Titles_Gift, 3, [this, gift] {
                                       ShowNews(MessageManager::GetMessageWithVariables(MsgId::UIResultGetItem,
                                                                                        {{"Name", gift.name()}, {"Count", gift.num}}),
                                                gift.textureName());
                                       return Say(&CHARACTERVOICE::bondGift);
                                   }});
                return all;
            }
            case RarityUp:
                return {{Node_Titles_RarityUp, 0, [this] {
                             ShowMarks(Img_Mark_Star);
                             return Say(&CHARACTERVOICE::rarityUp);
                         }}};
            case PotentialUp:
                return {{Node_Titles_PotentialUp, 0, [this] {
                             ShowMarks(Img_Mark_Ball);
                             return Say(now.revised > 3 ? &CHARACTERVOICE::levelMax : &CHARACTERVOICE::stageMax);
                         }}};
            case AbilityUp:
                return {{Node_Titles_AbilityUp, 2, [this] {
                             ShowRows({{8374, ToLevel(now.current), ToLevel(now.revised)}});
                             return Say(&CHARACTERVOICE::abilityUp);
                         }}};
            case StageRankUp:
                return {{Node_Titles_StageRankUp, 2, [this] {
                             ShowRows({{8375, UI::Utility::GetMorvaStageRankName(uint32_t(now.current)),
                                        UI::Utility::GetMorvaStageRankName(uint32_t(now.revised))}});
                             ShowIcons({UI::Utility::GetMorvaStageRankIconName(uint32_t(now.current)),
                                        UI::Utility::GetMorvaStageRankIconName(uint32_t(now.revised))});
                             return SoundHandle();
                         }}};
            case SymbolLvUp: {
                // A symbol that was already at its highest level gets another title, and its
                // bonuses without the level row.
                const bool isRefined = now.current >= int32_t(Accessor::SymbolConstant[SYMBOLCONSTANT::SymbolLevelMax].value);
                return {{isRefined ? Node_Titles_Refined : Node_Titles_SymbolUp, 1, [this, isRefined] {
                             if (!isRefined) ShowRows({{8373, ToLevel(now.current), ToLevel(now.revised)}});
                             ShowBonuses();
                             return SoundManager::Instance().PlaySound(SymbolSound);
                         }}};
            }
            case Success: {
                // Here `current` is the kind: 1 is Great, 2 is Super, and other values fall back
                // to 0. This keeps the index inside Titles and also picks the sound, 1000057 to
                // 1000059.
                const int kind = now.current == 1 || now.current == 2 ? now.current : 0;
                constexpr uint64_t Titles[] = {Node_Titles_Success, Node_Titles_Great, Node_Titles_Super};
                return {{Titles[kind], 1, [kind] { return SoundManager::Instance().PlaySound(SuccessSound + uint32_t(kind)); }}};
            }
            case MorvaTypeChange: return {{Node_Titles_Morva, 0, [this] { return Say(&CHARACTERVOICE::stageMax); }}};
            case None: break;
        }
        return {};
    }

    // Each thing stays for three seconds, but a level until it is touched, and a bond only until it has come.
    void MakePlain() {
        // ShowStep adds 0.5, so 2.5 makes the three seconds. NoLonger is not 0, because 0 would
        // make the step wait for a touch.
        constexpr float Stay = 2.5f, NoLonger = 0.01f;
        for (Step& step : steps)
            if (step.lasts > 0) step.lasts = Stay;
        // A bond is known by its first title, as one that was full begins with a gift; then no
        // step is singled out.
        const bool isLevel = now.viewType == UpProduction::LevelUp, isBond = !steps.empty() && steps[0].title == Node_Titles_BondUp;
        if (isLevel || isBond) steps[0].lasts = isLevel ? 0 : NoLonger;
        // A level or bond step stays first and the rest is turned round: a level with the skills
        // A, B, C becomes level, C, B, A. Otherwise the whole list is turned round.
        std::reverse(steps.begin() + (isLevel || isBond), steps.end());
    }

    std::vector<Step> ListNewSkills() {
        std::vector<Step> news;
        if (!now.character) return news;
        for (const uint32_t uid : now.character->Row().skills) {
            if (uid == 0) continue;
            const Data::Skill known = now.isPlain ? Data::Skill(uid) : Data::Skill(uid).LevelUp(now.current), next = known.nextLevelSkill();
            const int32_t needed = known->requiredCharecterLevelToLevelUp;
            // A rise is news if the level it needs lies above the old one and not above the new
            // one. From 10 to 20, a skill that needs 15 or 20 is shown, and one that needs 10 is
            // not. A listed skill gives one step at most.
            if (!next.IsValid() || now.current >= needed || needed > now.revised) continue;
            news.push_back({Node_Titles_LevelUp, 3, [this, name = next.name(), icon = std::string(known->iconName)] {
                                ShowNews(MessageManager::GetMessageWithVariables(MsgId::UIResultLevelUp, {{"Name", name}}), icon);
                                // The fanfare is returned as the voice, so the step does not go on
                                // by itself until it has ended.
                                return now.isPlain ? SoundHandle() : SoundManager::Instance().PlaySound(Fanfare);
                            }});
        }
        return news;
    }

    void ShowBonuses() {
        if (!now.symbol) return;
        std::vector<std::string> icons;
        for (const Data::SymbolOptionBonus& bonus : now.symbol->optionBonus)
            icons.emplace_back(RowOrEmpty(Accessor::SymbolOptionBonus, bonus.uid).Iconfile);
        ShowIcons(icons);
    }
    void ShowIcons(const std::vector<std::string>& icons) {
        FillList(Node_Marks_Mark, icons.size(), [&](int i) {
            // ShowMarks fills the same places, so its marks are hidden here. An empty name keeps
            // its place but shows no icon.
            for (uint64_t one : {Img_Mark_Star, Img_Mark_Ball, Img_Mark_Heart}) GetElement(one, i).SetActive(false);
            GetElement(SAtlas_Mark_Bonus, i).SetActive(!icons[size_t(i)].empty());
            GetElement(SAtlas_Mark_Bonus, i).ChangeAtlasSprite(icons[size_t(i)]);
        });
    }

    UpProduction now;
    std::function<void()> onEnd;
    std::vector<Step> steps;
    size_t place = 0;
    // Both are in seconds. `left` at 0 means waiting for a touch, `marksIn` at 0 that no marks are
    // waiting to light up.
    float left = 0, marksIn = 0;
    uint64_t litMark = 0;
    // `isPlaying` holds from Begin to Finish, `isEnding` from End until the next Begin.
    bool isPlaying = false, isEnding = false;
    SoundHandle voice, fanfare;
    PictureSlot picture;
};
SCENE_SCRIPT(UpProductionTimeLineSceneScript);

// The parameters are taken by value because the coroutine can go on after the caller's objects are
// gone.
static Steps Play(UpProduction production, std::function<void()> onEnd) {
    Word seen;
    Borrow<UpProductionTimeLineSceneScript>(
        SceneId, Owner::Nobody(), [production, end = Promised(Owner::Nobody(), seen)](auto& screen) { screen.Begin(production, end); });
    // Waits until Finish has called what Begin was given; onEnd runs after that, with the screen
    // already cleared.
    co_yield seen;
    onEnd();
}

void PlayUpProduction(const UpProduction& production, Owner owner, std::function<void()> onEnd) {
    PlayInTurn(Play(production, Promised(std::move(owner), std::move(onEnd))));
}

}  // namespace Orvane
