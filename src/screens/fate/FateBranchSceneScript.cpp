/*
 * Lets the player choose a character and take it from one form to another. The choice comes from
 * the temporary data or from the icon list and ends in Show, which fills the plan first and then
 * has both pages draw from it. RoadsPage hands its buttons back to the screen: TakeRoad asks and
 * then sends the request, OpenRoad leads to the quest for a form that is still closed. From the
 * request until its staging ends, isAsking blocks choosing, taking, opening and going back.
 * Temporary data carries the character in and out and notes whether parties changed.
 */
#include "screens/fate/FateBranchSceneScript.h"

#include "assets/sound/SoundManager.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/FateBranchUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/MessageUtility.h"
#include "data/Temporary.h"
#include "net/NetworkManager.h"
#include "net/api/Character.h"
#include "scenes/FateBranch.h"
#include "screens/boot/TransitionUtility.h"
#include "screens/character/SimpleSkillDetail.h"
#include "screens/common/PictureSlot.h"
#include "screens/customize/CharacterCustomizeSceneScript.h"
#include "screens/fate/FateBranchResultDialogSceneScript.h"
#include "screens/fate/FateBranchStagingSceneScript.h"
#include "screens/fate/TypeBoostPage.h"
#include "screens/growth/DestinyBonusProduction.h"
#include "screens/icons/ChooseIcon.h"
#include "screens/quest/BiographyQuests.h"
#include "screens/quest/QuestStart.h"
#include "story/tutorial/TutorialDialogManagerEpisodeSecond.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Scenes.h"
#include "tables/Tutorial.h"
#include "tables/UI.h"
#include "ui/TextColors.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::FateBranch;
using Data::Character;

SCENE_SCRIPT(FateBranchSceneScript);

namespace {

// The root is hidden when the line has no skill, the place receives the duplicated skill display,
// and isNew marks a skill that the present form lacks.
struct SkillLine {
    uint64_t root, place, isNew;
};
constexpr SkillLine SkillLines[] = {{Node_Skills_Skill1, Node_Skill1_Place1, Img_Skill1_New1},
                                    {Node_Skills_Skill2, Node_Skill2_Place2, Img_Skill2_New2},
                                    {Node_Skills_Skill3, Node_Skill3_Place3, Img_Skill3_New3},
                                    {Node_Skills_Skill4, Node_Skill4_Place4, Img_Skill4_New4}};
struct SpecialLine {
    uint64_t root, label, value, change;
};
// The position is also the index given to GetCharacterSpecialParameter, so reordering these rows
// changes which parameter each one shows.
constexpr SpecialLine SpecialLines[] = {{Node_Rows_Special1, TxtLabel_Special1_Label, TxtLabel_Special1_Value, TxtLabel_Special1_Change},
                                        {Node_Rows_Special2, TxtLabel_Special2_Label, TxtLabel_Special2_Value, TxtLabel_Special2_Change},
                                        {Node_Rows_Special3, TxtLabel_Special3_Label, TxtLabel_Special3_Value, TxtLabel_Special3_Change}};

// Keeps no character of its own but reads the screen's unit and plan at every drawing, so the
// screen must set both before it calls Begin or ShowForms.
class RoadsPage : public UIPartsBase {
public:
    // Inside the constructor the parameter hides the member of the same name. The handlers capture
    // only this, so they have to write this->screen to reach the member.
    explicit RoadsPage(FateBranchSceneScript& screen) : UIPartsBase(screen, CanvasGroup_uiFateBranch01_Roads), screen(screen) {
        OnClick(Btn_Form_BtnDecision, [this](int form) { this->screen.TakeRoad(form); });
        OnClick(Btn_Form_Closed, [this](int form) { this->screen.OpenRoad(form); });
        OnClick(Btn_Roads_BtnChoose, [this] { this->screen.ChooseCharacter(); });
        OnClick(Btn_Roads_BtnChange, [this] {
            showsSkills = !showsSkills;
            ShowForms();
        });
    }
    // For another character: goes back to the values. ShowForms alone keeps whichever view the
    // player has switched to.
    void Begin() {
        showsSkills = false;
        ShowForms();
    }
    void ShowForms() {
        screen.FillList(Node_Forms_Form, TypeBoostPlan::Forms, [this](int form) { ShowForm(form); });
        // With nobody chosen there is nothing to switch between.
        GetElement(Btn_Roads_BtnChange).SetActive(screen.unit != nullptr);
    }

protected:
    void OnOpen() override { Begin(); }
    void OnRelease() override {
        for (PictureSlot& picture : pictures) picture.Clear();
    }

private:
    void ShowForm(int form) {
        // Indexed by form without a check, so there must be a colour for each of
        // TypeBoostPlan::Forms.
        constexpr Color Lights[] = {{0.45f, 0.65f, 1, 0.8f}, {0.6f, 0.9f, 0.6f, 0.8f}, {1, 0.4f, 0.35f, 0.8f}};
        // The plan is asked only while there is a unit, because Show does not refill it for an
        // empty choice and it may still hold the forms of the character before.
        const auto shown = screen.unit ? screen.plan.GetForm(form).unit : nullptr;
        // A form that is shown gets exactly one of the Now mark, the decision button and the
        // closed button. The present form gets the mark even if its road does not count as
        // completed, since isNow rules out both buttons.
        const bool isNow = shown && shown->uid == screen.unit->uid, isOpen = shown && FateBranchUtility::IsFateBranchCompleted(shown->uid);
        auto get = [&](uint64_t element) { return GetElement(element, form); };
        get(Img_Form_Light).SetColor(Lights[form]);
        get(Txt_Form_Name).SetText(shown ? shown->name() : "");
        get(SAtlas_Form_Type).SetActive(shown && shown->fateBranchType() != Data::FateBranchType::None);
        get(Img_Form_Now).SetActive(isNow);
        get(Btn_Form_BtnDecision).SetActive(isOpen && !isNow);
        get(Btn_Form_Closed).SetActive(shown && !isOpen && !isNow);
        get(Node_Form_Values).SetActive(shown && !showsSkills);
        get(VLayout_Form_Skills).SetActive(shown && showsSkills);
        // An empty form ends here with its parts hidden and its picture cleared. The lines below
        // use shown without a test.
        if (!shown) return pictures[size_t(form)].Clear();
        get(SAtlas_Form_Type).ChangeAtlasSprite(FateBranchUtility::GetTypeBoostIcon(shown->fateBranchType()));
        pictures[size_t(form)].Show(get(CanvasGroup_Form_Picture).GetSceneObject(), shown->uid, PictureSlot::Party);
        get(CanvasGroup_Form_Picture).PlayAnimation(isOpen || isNow ? "Near" : "Far");
        // Only the view on display is filled, so the switch button has to draw the forms again.
        if (showsSkills) ShowSkills(form, shown);
        else ShowValues(form, *shown);
    }

    // Needs screen.unit as well as the form, which holds because ShowForm leaves early without
    // them.
    void ShowValues(int form, const Character& shown) const {
        const Character& now = *screen.unit;
        struct Row {
            uint64_t value, change;
            int64_t before, after;
        };
        const Row rows[] = {{TxtLabel_Hp_Value, TxtLabel_Hp_Change, now.characterHp(), shown.characterHp()},
                            {TxtLabel_Attack_Value, TxtLabel_Attack_Change, now.characterAttack(), shown.characterAttack()},
                            {TxtLabel_Defence_Value, TxtLabel_Defence_Change, now.characterDefence(), shown.characterDefence()},
                            {TxtLabel_Agility_Value, TxtLabel_Agility_Change, now.characterAgility(), shown.characterAgility()}};
        for (const Row& row : rows) {
            // From 1200 to 1350 this gives "+150", and from 1350 to 1200 "-150", where to_string
            // brings the sign itself. No change gives an empty text, so its colour does not
            // matter.
            const int64_t change = row.after - row.before;
            GetElement(row.value, form).SetText(std::to_string(row.after));
            GetElement(row.change, form).SetText(change == 0 ? "" : (change > 0 ? "+" : "") + std::to_string(change));
            GetElement(row.change, form).SetColor(change > 0 ? TextColor::Gain : TextColor::Warning);
        }
        for (int i = 0; i < int(std::size(SpecialLines)); ++i) {
            const SpecialLine& line = SpecialLines[i];
            const auto special = FateBranchUtility::GetCharacterSpecialParameter(shown, i);
            GetElement(line.root, form).SetActive(special.has_value());
            // The row is already hidden, and there is no value to read.
            if (!special) continue;
            GetElement(line.label, form).SetMessageId(special->messageId);
            GetElement(line.value, form).SetText(special->ToStr());
            constexpr int New = 3887;
            // Special parameters are not compared by amount. They are marked as new whenever the
            // form's type differs from the present one.
            GetElement(line.change, form).SetMessageId(New);
            GetElement(line.change, form).SetColor(TextColor::Gain);
            GetElement(line.change, form).SetActive(shown.fateBranchType() != now.fateBranchType());
        }
    }

    void ShowSkills(int form, const std::shared_ptr<Character>& shown) const {
        // The displays belong to another scene, which OnPreAwake asks for in advance. If it cannot
        // be found, the lines stay as they were.
        auto* lines = Global::sceneController().FindSceneBase<SimpleSkillDetailSceneScript>(SCENES::SimpleSkillDetail);
        if (!lines) return;
        constexpr float Smaller = 0.75f;
        // This equips the plan's own character, as shown is shared and not a copy.
        shown->EquipSkillAutomatically();
        // A copy, because equipping automatically changes the character, and screen.unit is the
        // one the player owns.
        Character now;
        now.Copy(*screen.unit);
        now.EquipSkillAutomatically();
        // Compares with what the present form would equip automatically, not with the player's own
        // selection, so both sides are chosen in the same way.
        auto isKnown = [&now](const Data::Skill& skill) {
            return std::ranges::find(now.equippedSkills, skill.uid, &Data::Skill::uid) != now.equippedSkills.end();
        };
        size_t next = 0;
        for (const Data::Skill& skill : shown->equippedSkills) {
            // Next moves on only for skills that are shown, so an invalid one leaves no gap, and
            // those beyond the last line are passed over.
            if (!skill.IsValid() || next >= std::size(SkillLines)) continue;
            // Gives each line a number of its own across the forms: the second line of form 2 gets
            // 2 * 4 + 1 = 9.
            const int number = form * int(std::size(SkillLines)) + int(next);
            GetElement(SkillLines[next].isNew, form).SetActive(!isKnown(skill));
            // Next is raised here, so the number and the new mark must be dealt with above while
            // it still points to this line.
            SimpleSkillDetailSet& line = lines->Duplicate(GetElement(SkillLines[next++].place, form).GetSceneObject(), SceneId, number);
            line.GetRoot().SetLocalScale({Smaller, Smaller, 1});
            line.ApplySkillData(shown, skill);
            line.Open();
        }
        for (size_t i = 0; i < std::size(SkillLines); ++i) GetElement(SkillLines[i].root, form).SetActive(i < next);
    }

    FateBranchSceneScript& screen;
    std::array<PictureSlot, TypeBoostPlan::Forms> pictures;
    bool showsSkills = false;
};

}  // namespace

// --- Coming and going

void FateBranchSceneScript::OnPreAwake() { Needs({SCENES::SimpleSkillDetail, SCENES::IconSet, SCENES::IconList}); }

void FateBranchSceneScript::OnInitialize() {
    AddPage<RoadsPage>(FatePage::Roads, {.isRoot = true});
    AddPage<TypeBoostPage>(FatePage::TypeBoost, {.scene = SCENES::FateBranchTypeBoostTop, .isRoot = true});
    // Read once: the next visit may come from elsewhere.
    Data::Temporary& left = *Data::LocalData::Instance().temporary;
    // Exchanged for 0, as is the id below, so that neither is taken for a choice on a later visit.
    ownerId = std::exchange(left.currentSelectedBiographyCharacterUserId, 0);
    const uint32_t line = std::exchange(left.currentSelectedBiographyCharacterId, 0);
    // Only without a particular character does the id stand for a quest's line. It then narrows
    // the list in ChooseCharacter and sends OnBackEvent to the quests.
    if (!ownerId) quest = line;
    ChangeState(FatePage::Roads);
}

void FateBranchSceneScript::OnInEventPost() {
    OnPageChanged();  // the title of the screen before was still to be seen
    Show(Data::LocalData::Instance().GetOwnCharacter(ownerId));
    // Reached when no id was passed on or the player has no such character. The list then opens at
    // once.
    if (!unit) ChooseCharacter();
    // Tells of a change that the result dialog has not told. Both clear the same flag, so it is
    // heard once.
    if (std::exchange(Data::LocalData::Instance().temporary->isPartyChangedByFateBranch, false))
        Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, int(MsgId::PartyChangedByFateBranchHeader),
                                                     int(MsgId::PartyChangedByFateBranch));
}

void FateBranchSceneScript::OnOutEventPost() {
    PagedScreen::OnOutEventPost();
    // On the way to a quest this is skipped, since the temporary data has just been written for
    // the next screen.
    if (!isToQuest) QuestUtility::RefleshTemporaryQuestData(false);
}

void FateBranchSceneScript::ShowTitle() {
    using Title = UICOMMONTITLEGUIDESETTINGS;
    OpenTitleAndGuide(GetCurrentPage() == FatePage::TypeBoost ? Title::TitleGuideFateBranchTypeBoost
                                                              : Title::TitleGuideCharacterFateBranch);
}

// The page may have changed under the list of characters.
void FateBranchSceneScript::ClosedDetail() {
    // The list was opened with a title of its own, so the screen's title has to be set again
    // afterwards.
    PagedScreen::ClosedDetail();
    ShowTitle();
}

// The character is fetched again by its server id instead of drawing the old pointer. As the id is
// the same, Show keeps the view of values or skills that was chosen. On entering there is no unit
// yet and only the title is set.
void FateBranchSceneScript::OnPageChanged() {
    ShowTitle();
    // Its types may have been boosted on the other page.
    if (unit && GetCurrentPage() == FatePage::Roads) Show(Data::LocalData::Instance().GetOwnCharacter(unit->serverId));
}

// Back to where the player came from.
void FateBranchSceneScript::OnBackEvent() {
    constexpr int32_t Biographies = 3;
    // Leaving now would take the screen away from under the request or its staging.
    if (isAsking) return;
    Data::LocalData& player = Data::LocalData::Instance();
    // A recorded caller comes first, then the Party page if no quest led here, and only then the
    // biography quests.
    if (const uint32_t caller = player.GetSceneBackTarget(sceneId)) return Global::transitionController().ChangeScene(caller);
    if (!quest) return CharacterCustomizeSceneScript::ReturnTo(CustomizePage::Party);
    Data::Temporary& left = *player.temporary;
    // The line is handed back only if a character had been selected there, otherwise 0. The
    // exchange uses up that mark.
    left.currentSelectedBiographyCharacterId = std::exchange(left.isBiographyCharacterSelected, false) ? quest : 0;
    left.selectedQuestType = Biographies;
    isToQuest = true;
    TransitionUtility::ChangeQuestScene();
}

BottomMenuTabs FateBranchSceneScript::CreateBottomMenuTabSetting() {
    constexpr int Names[] = {7649, 7650};
    // The index of a tab is cast to FatePage, so the names must stand in the order of its pages.
    auto tabs = MakeBottomMenuTabs(Names, std::identity(), [this](int index) { ChangeState(FatePage(index)); });
    tabs->back().onInitialize = [this](int, UIElementObject) {
        if (auto* boost = GetPage<TypeBoostPage>(FatePage::TypeBoost)) boost->MarkTab();
    };
    return tabs;
}

// --- Who

static void TellWhatOpensTheRoads(const Character& unit) {
    constexpr int OnlyOne = 8384, OwnStory = 8385;
    // The hero is tested first, so its own text wins even if its row also forbids branching.
    const bool isHero = DataUtility::IsHeroOfEpisode2(unit.baseId());
    const int text = isHero                                                                  ? int(MsgId::FateBranchHeroConditionText)
                     : RowOrEmpty(Accessor::CharacterBase, unit.baseId()).disallowFateBranch ? OnlyOne
                                                                                             : OwnStory;
    Global::dialogManger().OpenDialog(
        CommonDialogType::ButtonClose, MessageManager::GetMessage(MsgId::FateBranchHeroConditionTitle),
        MessageManager::GetMessageWithVariables(text, {{"Name", MessageUtility::GetCharacterName(unit.uid)}}));
}

void FateBranchSceneScript::ChooseCharacter() {
    if (isAsking) return;
    // Whose story can be played sees the closed roads, which lead to it.
    auto canBranch = [](const Character& one) {
        // A row that forbids branching outweighs everything else. Otherwise it is enough to have
        // branched already or to have a released and playable quest. Release is asked for the
        // related base, playability for the character's own.
        if (RowOrEmpty(Accessor::CharacterBase, one.baseId()).disallowFateBranch) return false;
        return FateBranchUtility::IsFateBranchedCharacterBase(one.baseId()) ||
               (QuestUtility::IsFateBranchQuestReleased(one.relatedBaseId()) && QuestUtility::IsFateBranchQuestPlayable(one.baseId()));
    };
    IconListSettings list{
        .settingId = ICONLISTSETTING::CharacterFateBranch, .option = IconListOption::DisablePossession, .allowSpecialEffect = true};
    if (quest) {
        // Makes a list that is present though empty. If nobody matches it stays so, which is not
        // the same as leaving it unset.
        list.items.emplace();
        // Owned characters are compared by related base, so the quest's line is first turned into
        // its root character and that one is asked for the same id.
        const uint32_t line = Character(RowOrEmpty(Accessor::CharacterBase, quest).evoRootCharacterID, 1, 1, 0).relatedBaseId();
        for (const auto& [id, one] : Data::LocalData::Instance().characters)
            if (one->relatedBaseId() == line) list.items->push_back(one);
    }
    // What comes back is looked up again by server id, so that Show receives the player's own
    // character and not the data of an icon.
    ChooseIcon({.kind = IconListKind::Character,
                .list = std::move(list),
                .getStatus =
                    [canBranch](const IconData& data) {
                        const auto* one = GetIf<Character>(data);
                        // Also guards the line below: CheckTypeBoost uses one only when isActive
                        // is true, and then it is not null.
                        const bool isActive = one && canBranch(*one);
                        return IconStatus{.activate = isActive,
                                          .isTypeBoost = isActive && FateBranchUtility::CheckTypeBoost(one->baseId())};
                    },
                .tellWhyNot =
                    [](const IconData& data) {
                        if (const auto* one = GetIf<Character>(data)) TellWhatOpensTheRoads(*one);
                    },
                .titleId = UICOMMONTITLEGUIDESETTINGS::TitleGuideCharacterSelectFateBranch},
               this, [this](const IconData& chosen) {
                   if (const auto* one = GetIf<Character>(chosen)) Show(Data::LocalData::Instance().GetOwnCharacter(one->serverId));
               });
    TutorialDialogManagerEpisodeSecond::OpenFirstScreenPhase(TUTORIALPHASEID::Ep2_FirstScreenFateBranch1PhaseId);
}

// The one place where unit changes. An empty choice is allowed: the plan is then left alone, and
// both pages are still told.
void FateBranchSceneScript::Show(std::shared_ptr<Character> chosen) {
    // Worked out before the move below empties chosen. Missing characters on either side count as
    // a change, so the page starts afresh.
    const bool isAnother = !unit || !chosen || unit->serverId != chosen->serverId;
    unit = std::move(chosen);
    // Must come before the pages, which draw from the plan.
    if (unit) plan.Choose(*unit);
    if (auto* roads = GetPage<RoadsPage>(FatePage::Roads)) isAnother ? roads->Begin() : roads->ShowForms();
    if (auto* boost = GetPage<TypeBoostPage>(FatePage::TypeBoost)) boost->Choose(unit);
    if (unit && GetCurrentPage() == FatePage::Roads)
        TutorialDialogManagerEpisodeSecond::OpenFirstScreenPhase(TUTORIALPHASEID::Ep2_FirstScreenFateBranch2PhaseId);
}

// --- Another road

void FateBranchSceneScript::TakeRoad(int form) {
    if (!unit || isAsking) return;
    // The dialog keeps the id and not a pointer into the plan, which may have been filled anew by
    // the time of the answer.
    if (const auto after = plan.GetForm(form).unit)
        FateBranchResultDialogSceneScript::OpenConfirmDialog(unit, after, this, [this, id = after->uid] { StartFateBranch(id); });
}

void FateBranchSceneScript::OpenRoad(int form) {
    constexpr int Title = 7628, GoThere = 8500;
    // The button gives only the number of a form. Without a unit the plan may be out of date, so
    // it is not asked.
    const auto closed = unit ? plan.GetForm(form).unit : nullptr;
    if (!closed || isAsking) return;
    const FateBranchUtility::BondType road = FateBranchUtility::CharacterIdToBondType(closed->uid);
    // A quest id of 0 means that this line has none for the road, and the related line's is tried
    // next.
    const uint32_t line = unit->baseId(), own = FateBranchUtility::GetBiographyQuestId(line, road);
    // Linked lines may share theirs.
    const uint32_t story = own ? own : FateBranchUtility::GetBiographyQuestId(unit->relatedBaseId(), road);
    // With no quest, or one that cannot be played yet, the player is told the conditions instead
    // of being asked to go.
    if (!story || !QuestUtility::IsPlayableBiographyQuest(story)) return QuestUtility::ShowBiographyQuestConditionDialog(line);
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonDecidePrev, Title, GoThere, this, {},
                                                 [this, story](DialogButton answer) {
                                                     if (answer == DialogButton::Positive)
                                                         ChangeSceneToPreBattle(int32_t(unit->serverId), story);
                                                 });
}

void FateBranchSceneScript::ChangeSceneToPreBattle(int32_t serverId, uint32_t questId) {
    const uint32_t next = DataUtility::IsMorvaBattleQuest(questId) ? SCENES::QuestMorvaMemberSelect : SCENES::FriendSelect;
    // Asked before anything is written, so a refusal leaves the temporary data as it was.
    if (!Global::transitionController().CanChangeTo(next)) return;
    Data::Temporary& left = *Data::LocalData::Instance().temporary;
    // The same field that OnInitialize reads, so this screen can find the character again if the
    // way leads back here.
    left.currentSelectedBiographyCharacterUserId = serverId;
    left.SetCurrentSelectedQuestId(questId);
    isToQuest = true;
    Global::transitionController().ChangeScene(next);
}

void FateBranchSceneScript::StartFateBranch(uint32_t form) {
    // The exchange tests and sets in one step, so a second call stops here. Without a unit it is
    // not reached and isAsking stays as it was.
    if (!unit || std::exchange(isAsking, true)) return;
    const uint32_t line = unit->baseId();
    // The first half of a pair: the state before has to be noted before the request, and the
    // answer adds the other half for the same line.
    Data::LocalData::Instance().temporary->SetDestinyBonusProductionDataPre(line);
    ApiCharacterBifurcation api;
    api.request = {int32_t(line), int32_t(unit->serverId), int32_t(FateBranchUtility::CharacterIdToBondType(form))};
    // The old uid is captured now, so the staging knows the form before the change whatever the
    // answer does to the unit.
    Global::networkManager().Connect(
        api, this,
        [this, line, form, before = unit->uid](ApiCharacterBifurcation& done) {
            // Leaves before anything is written, so a failed request brings no news of parties and
            // no staging.
            if (done.Result() != ApiCore::SUCCESS) return false;
            Data::Temporary& left = *Data::LocalData::Instance().temporary;
            left.SetDestinyBonusProductionData(line, Data::DestinyBonusProductionTiming::FateBranch);
            const auto& told = done.response->update;
            // Any of the three is enough: an empty party list with one Morva set in the update
            // still gives true.
            left.isPartyChangedByFateBranch =
                !told.party_list.empty() || !told.morva_create_set_list.empty() || told.lend_element_character.present;
            // Noted before the staging replaces it, with 0 standing for no music.
            const auto music = SoundManager::Instance().GetCurrentBGM();
            FateBranchStagingSceneScript::StagingStartAsSubScene(before, form, this, [this, heard = music ? music->cueId : 0] {
                SoundManager::Instance().PlayBGM(heard);  // the staging had its own
                // Released only after the staging, so nothing else can be started during it.
                isAsking = false;
                // Fetches the character in its new form and refills the plan. It must come before
                // the result dialog, which is given unit.
                Show(Data::LocalData::Instance().GetOwnCharacter(unit->serverId));
                FateBranchResultDialogSceneScript::OpenResultDialog(
                    unit, this, [] { DestinyBonusProductionSceneScript::PlayWaiting(Data::DestinyBonusProductionTiming::FateBranch); });
            });
            return true;
        },
        [this] { isAsking = false; });
}

}  // namespace Orvane
