/*
 * Runs the screen on which one character is raised, from the choice of the unit to the staging of
 * a successful rise. The model holds the unit and what is planned; pages read it and call
 * Strengthen, which sends the request and goes on to Play. From there OnUpdate or a touch leads to
 * PlayRise and at last to Finish, which renews the model. Until then the model's unit keeps the
 * old values while the local data already has the new ones, and PlayRise compares the two. The
 * model's `isCanPlay` guards choosing and renewing while a rise is under way.
 */
#include "screens/growth/CharacterStrengthenSceneScript.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/SortData.h"
#include "data/SortTypes.h"
#include "data/StrengthenUtility.h"
#include "data/Temporary.h"
#include "data/TutorialSystemManager.h"
#include "engine/World.h"
#include "scenes/CharacterStrengthen.h"
#include "screens/character/CharacterCard.h"
#include "screens/customize/CharacterCustomizeSceneScript.h"
#include "screens/friend/OwnProfile.h"
#include "screens/growth/DestinyBonusProduction.h"
#include "screens/growth/ExpRoll.h"
#include "screens/growth/StrengthenPages.h"
#include "screens/growth/UpProduction.h"
#include "screens/icons/ChooseIcon.h"
#include "tables/Accessor.h"
#include "tables/CharacterGrowth.h"
#include "tables/Scenes.h"
#include "tables/UI.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::CharacterStrengthen;
using Data::Character;

SCENE_SCRIPT(CharacterStrengthenSceneScript);

namespace {

struct TopPage : UIPartsBase {
    explicit TopPage(UISceneBase& screen) : UIPartsBase(screen, Canvas_uiManagementMenu01) {}
};

// Ties a page to its button, its animation and its icon list. `isLeft` tells whether a unit can
// still gain something on that page, whatever the player can afford.
struct Tab {
    StrengthenPageType page;
    uint64_t button, group;
    uint32_t listSetting;
    bool (*isLeft)(const Character*);  // something to raise
};
// Level has to stay first, because ChooseCharacter falls back on the first entry when the current
// page has none.
constexpr Tab Tabs[] = {
    {StrengthenPageType::Level, Btn_BtnSet_BtnLevelUp, AnimGrp_BtnSet_BtnLevelUp, ICONLISTSETTING::CharacterStrengthenLevelUp,
     [](const Character* unit) { return unit && !unit->isMaxLevel(); }},
    {StrengthenPageType::Ability, Btn_BtnSet_BtnAbilityUp, AnimGrp_BtnSet_BtnAbilityUp, ICONLISTSETTING::CharacterStrengthenAbilityUp,
     StrengthenUtility::CanAbilityUpCharacter},
    {StrengthenPageType::Potential, Btn_BtnSet_BtnPotentialUp, AnimGrp_BtnSet_BtnPotentialUp,
     ICONLISTSETTING::CharacterStrengthenPotentialUp, StrengthenUtility::CanPotentialUpCharacter},
    {StrengthenPageType::Rarity, Btn_BtnSet_BtnRarityUp, AnimGrp_BtnSet_BtnRarityUp, ICONLISTSETTING::CharacterStrengthenRarityUp,
     [](const Character* unit) { return unit && (StrengthenUtility::CanRarityUpCharacter(unit) || unit->rarity < unit->maxRarity()); }}};

}  // namespace

// Both are defined here and not in the header, where ExpRoll is only declared: destroying the
// unique_ptr needs the whole type.
CharacterStrengthenSceneScript::CharacterStrengthenSceneScript() = default;
CharacterStrengthenSceneScript::~CharacterStrengthenSceneScript() = default;

// --- Coming and going

void CharacterStrengthenSceneScript::OnPreAwake() {
    // ShowCharacter copies its card out of the CharacterCard scene.
    Needs({SCENES::SkillDetail, SCENES::CharacterCard, SCENES::IconList, SCENES::IconSet});
}

void CharacterStrengthenSceneScript::OnInitialize() {
    OwnProfile::Instance().onAnswer.Add(this, [this] {  // the hero may look different now
        if (model.isCanPlay) model.RenewUnit();
    });
    AddPage<TopPage>(StrengthenPageType::Top, {.staysBelow = true});
    AddPage<LevelStrengthenPage>(StrengthenPageType::Level, {.scene = SCENES::CharacterStrengthenLevelUp});
    AddPage<AbilityStrengthenPage>(StrengthenPageType::Ability, {.scene = SCENES::CharacterStrengthenAbilityUp});
    AddPage<PotentialStrengthenPage>(StrengthenPageType::Potential, {.scene = SCENES::CharacterStrengthenPotentialUp});
    AddPage<RarityStrengthenPage>(StrengthenPageType::Rarity, {.scene = SCENES::CharacterStrengthenRarityUp});
    ChangeState(StrengthenPageType::Top);

    // Must come before any list is opened with this setting, or the lesson's character could stand
    // further down.
    if (DataUtility::IsTutorial()) {  // whom the lesson means came first
        auto& orders = *Data::LocalData::Instance().sortDataManager;
        orders.Update(ICONLISTSETTING::CharacterStrengthenLevelUp,
                      {SortDialogType::Character, int32_t(CharacterSortType::ReceiveDate), true});
        orders.Save();
    }
    GetElement(Btn_uiManagementBlockPanel_BlockPanel).SetActive(false);
    for (uint64_t button : {Btn_uiManagementMenu01_CardContent, Btn_uiManagementMenu01_ChangeBtn})
        OnClick(button, [this] { ChooseCharacter(); });
    for (const Tab& tab : Tabs) OnClick(tab.button, [this, page = tab.page] { ChangeState(page); });
    // The panel covers the screen while `isCanPlay` is false, so touches during a rise land here
    // and hurry it instead of reaching the buttons below.
    OnClick(Btn_uiManagementBlockPanel_BlockPanel, [this] { Skip(); });
    model.onChangeCharacter.Add(this, [this] { ShowCharacter(); });
    model.onSwitchCanPlay.Add(this, [this] { GetElement(Btn_uiManagementBlockPanel_BlockPanel).SetActive(!model.isCanPlay); });
    // The listeners only hear of later changes, so the unit that the model has at the start is
    // shown by hand.
    ShowCharacter();
}

void CharacterStrengthenSceneScript::OnInEventPost() { ChangeState(StrengthenPageType::Level); }

// Every tab is started, and all but the current one are then paused. The unit is set again only
// while `isCanPlay` holds, so a rise under way keeps its old unit.
void CharacterStrengthenSceneScript::OnPageChanged() {
    for (const Tab& tab : Tabs) {
        UIAnimationController& animations = GetElement(tab.group).GetAnimationController();
        animations.Play("Active");
        if (tab.page != GetCurrentPage()) animations.Pause("Active");
    }
    if (model.isCanPlay) model.ChangeCharacter(model.unit.get());  // what was planned on the other page is given up
}

// Who leaves before the potential is seen to rise is not told of its bonus at the next rise, of somebody else.
void CharacterStrengthenSceneScript::OnOutEventPost() {
    if (playing == Strengthening::Potential) Data::LocalData::Instance().temporary->ResetDestinyBonusProductionData();
}

void CharacterStrengthenSceneScript::OnBackEvent() {
    // The way back is shut during the tutorial, except in the phases that IsFirstTutorial accepts.
    const bool isLesson =
        DataUtility::IsTutorial() && !DataUtility::IsFirstTutorial(Singleton<TutorialSystemManager>::Instance().nowPhaseId);
    if (!isLesson) CharacterCustomizeSceneScript::ReturnTo(CustomizePage::Party);
}

// What lay over the page may have turned the unit's lock.
void CharacterStrengthenSceneScript::ClosedDetail() {
    PagedScreen::ClosedDetail();
    if (model.isCanPlay) model.RenewUnit();
}

// --- Who

void CharacterStrengthenSceneScript::ChooseCharacter() {
    if (!model.isCanPlay) return;
    const Tab* tab = std::ranges::find(Tabs, GetCurrentPage(), &Tab::page);
    // The top page has no tab of its own, so the list for levels is used there.
    if (tab == std::end(Tabs)) tab = Tabs;
    ChooseIcon({.kind = IconListKind::Character,
                .list = {.settingId = tab->listSetting,
                         .option = IconListOption::DisablePossession,
                         .allowSpecialEffect = true,
                         .iconListType = DataUtility::IconListType::Other},
                .getStatus =
                    [tab](const IconData& data) {
                        // The pointer `tab` may be captured because Tabs is static and outlives
                        // the list. Units with nothing left to raise on this page are marked as
                        // being at their maximum; an icon that holds no character is not.
                        const auto* unit = GetIf<Character>(data);
                        return IconStatus{.isMax = unit && !tab->isLeft(unit)};
                    },
                .titleId = UICOMMONTITLEGUIDESETTINGS::TitleGuideCharacterSelectStrengthen,
                .canRemove = model.unit != nullptr},
               this, [this](const IconData& chosen) { model.ChangeCharacter(GetIf<Character>(chosen)); });
}

// Runs at the start and on each change of character. The card is copied once and then reused;
// while it cannot be found, the rest is still updated and the next call tries again. Without a
// unit the prompt appears and the card closes.
void CharacterStrengthenSceneScript::ShowCharacter() {
    GetElement(TxtLabel_Prompt_TextUp).GetSceneObject()->GetParent()->SetActive(!model.unit);
    GetElement(Btn_uiManagementMenu01_ChangeBtn).SetActive(model.unit != nullptr);
    ShowMarks();
    if (!card)
        if (auto* cards = Global::sceneController().FindSceneBase<CharacterCardSceneScript>(SCENES::CharacterCard))
            card = &cards->Duplicate(GetObject(Node_CardPos_scaletemp), sceneId, 0);
    if (!card) return;
    if (!model.unit) return card->Close();
    card->Setup(model.unit.get());
    card->Open();
}

// What could be raised at once, with what the player has.
void CharacterStrengthenSceneScript::ShowMarks() const {
    const Character* unit = model.unit.get();
    const auto ability =
        unit && StrengthenUtility::CanAbilityUpCharacter(unit) ? StrengthenUtility::GetAbilityUpPrice(*unit) : std::nullopt;
    const auto rarity = unit && StrengthenUtility::CanRarityUpCharacter(unit) ? StrengthenUtility::GetRarityUpPrice(*unit) : std::nullopt;
    // No value means that no rise is possible, 0 the plain mark, and a number above 0 the doll
    // mark. With 2, the doll's sprite comes from row 2 of the table and the plain mark stays
    // hidden.
    const std::optional<int32_t> potential = unit ? StrengthenUtility::FindPotentialUpType(*unit) : std::nullopt;
    const bool needsDoll = potential.value_or(0) > 0;
    if (needsDoll)
        GetElement(SAtlas_BtnPotentialUp_IconLimitDoll)
            .ChangeAtlasSprite(Accessor::CharacterPotentialUp[size_t(*potential)].buttonSpriteName);
    // Ability and rarity are marked only if the unit can rise and the price can be paid. An absent
    // price counts as no.
    const std::pair<uint64_t, bool> marks[] = {{AnimGrp_BtnAbilityUp_IconPossible, ability && ability->IsAffordable()},
                                               {AnimGrp_BtnPotentialUp_IconPossible, potential && !needsDoll},
                                               {AnimGrp_BtnPotentialUp_IconLimitDoll, needsDoll},
                                               {AnimGrp_BtnRarityUp_IconPossible, rarity && rarity->IsAffordable()}};
    for (const auto& [mark, isPossible] : marks) {
        GetElement(mark).SetActive(isPossible);
        if (isPossible) GetElement(mark).PlayAnimation("Wait");
    }
}

// --- The rise. The old values stay until it has been seen; each touch hurries it by a step.

void CharacterStrengthenSceneScript::Strengthen(Strengthening kind) {
    model.Send(kind, [this, kind] { Play(kind); });
}

// Sets the staging up afresh. Other kinds wait one second and then rise. A level first plays the
// success production and then fills the bar; for it `untilRise` is not counted down and only tells
// that the rise has not begun.
void CharacterStrengthenSceneScript::Play(Strengthening kind) {
    constexpr float BeforeRise = 1;
    playing = kind;
    untilRise = BeforeRise;
    isRolling = false;
    if (kind != Strengthening::Level) return;
    // The roll is built from the model's unit before Finish renews it, so it starts at the old
    // level and experience.
    roll = std::make_unique<ExpRoll>(model.unit, model.gainedExp);
    PlayUpProduction({.viewType = UpProduction::Success, .current = model.successType, .character = model.unit}, this, [this] { Roll(); });
}

// May be called twice, by a touch and by the end of the production. Once PlayRise has set
// `untilRise` to 0, or Finish has dropped the roll, the later call does nothing.
void CharacterStrengthenSceneScript::Roll() {
    if (roll && untilRise > 0) isRolling = true;  // a touch may have been quicker than the production
}

void CharacterStrengthenSceneScript::OnUpdate() {
    PagedScreen::OnUpdate();
    const int64_t gems = ItemUtility::GetCashCurrency();
    // The held amount is replaced on every frame, and only a growth renews: 100 to 150 does, 150
    // to 100 does not. A growth during a rise is skipped here, but Finish renews anyway.
    if (std::exchange(heldGems, gems) < gems && model.isCanPlay) model.Renew();  // a bundle that the header sells holds books, too
    if (!playing) return;
    const float deltaTime = GetWorld().deltaTime;
    if (playing != Strengthening::Level) {
        // Fires once, on the frame that crosses zero: 0.01 left and a frame of 0.02 give -0.01.
        // From then on the first test fails.
        if (untilRise > 0 && (untilRise -= deltaTime) <= 0) PlayRise();
        return;
    }
    if (!isRolling) return;
    const ExpRoll::State state = roll->Update(deltaTime);
    rollingExp = roll->GetRest();
    // `rollingExp` is set before the event, since listeners have only that field to read. The last
    // step is told, too, before the rise begins.
    onRoll();
    if (state != ExpRoll::Rolls) PlayRise();
}

// For a level, the first touch starts the bar and the next one ends it; for other kinds a touch
// cuts the wait short. Once the rise itself is playing, `untilRise` is 0 and touches here change
// nothing.
void CharacterStrengthenSceneScript::Skip() {
    if (!playing) return;
    if (playing != Strengthening::Level) {
        if (std::exchange(untilRise, 0.0f) > 0) PlayRise();
    } else if (!isRolling) {
        Roll();
    } else {
        roll->Skip();
        PlayRise();
    }
}

// Both gates are shut first, so that neither OnUpdate nor a touch can start the rise a second
// time.
void CharacterStrengthenSceneScript::PlayRise() {
    isRolling = false;
    untilRise = 0;
    const std::shared_ptr<Character> now = Data::LocalData::Instance().GetOwnCharacter(model.unit->serverId);
    // If the unit is no longer owned there is nothing to compare, but Finish must still run to end
    // the staging.
    if (!now) return Finish();
    struct Rise {
        UpProduction::ViewType view;
        int32_t before, after;
    };
    // The rows are picked by the number of the kind, so they have to stand in the order of
    // Strengthening's values. All of them are built each time, which is why the level row must
    // cope with a missing roll.
    const Rise rises[] = {{UpProduction::LevelUp, roll ? roll->originLevel : 0, now->level},
                          {UpProduction::AbilityUp, model.unit->abilityLevel, now->abilityLevel},
                          {UpProduction::PotentialUp, model.unit->potential, now->potential},
                          {UpProduction::RarityUp, model.unit->rarity, now->rarity}};
    const Rise& rise = rises[int(*playing)];
    // Experience may come without a new level: 12 before and 12 after goes straight to Finish,
    // while 12 and 14 plays the production first.
    if (rise.before == rise.after) return Finish();
    PlayUpProduction({.viewType = rise.view, .current = rise.before, .revised = rise.after, .character = now}, this, [this] { Finish(); });
}

// Every staging ends here. `playing` is emptied before the roll is dropped, since OnUpdate uses
// the roll while a level is playing. The kind is remembered, because only a potential can have a
// destiny bonus waiting, and that is shown after the model has its new values.
void CharacterStrengthenSceneScript::Finish() {
    const bool hasGainedPotential = std::exchange(playing, {}) == Strengthening::Potential;
    roll.reset();
    rollingExp = 0;
    model.Renew();
    Singleton<TutorialSystemManager>::Instance().TutorialTriggerFinished(TutorialSystemManager::LevelUpPlayed);
    if (hasGainedPotential) DestinyBonusProductionSceneScript::PlayWaiting(Data::DestinyBonusProductionTiming::PotentialUp);
}

}  // namespace Orvane
