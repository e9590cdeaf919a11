/*
 * Turns rows of the trigger table into events the tutorial can wait for: a touch on a control, a
 * state of the battle, a signal from a screen or the passing of time. CreateEventTrigger looks for
 * the row's trigger in the tables below and makes the class that belongs to it. Setup then puts up
 * what the event needs, and Update ends it when IsDone says so or the row's time is over. Touch
 * events share the plate of the tutorial scene, on which a copy of the control is shown, and take
 * it down again in Finish.
 */
#include "story/tutorial/TriggerEvents.h"

#include "battle/Mirror.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle/skills/Skill.h"
#include "battle_view/BattleSceneScript.h"
#include "battle_view/actors/ActorContainer.h"
#include "battle_view/actors/BattleActor.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/direction/DirectionParameters.h"
#include "battle_view/flow/ShownViewModel.h"
#include "battle_view/hud/BattleUISceneScript.h"
#include "battle_view/hud/Hud.h"
#include "battle_view/timeline/ActorTimelineProxy.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/EffectDescription.h"
#include "data/LocalData.h"
#include "data/PlayerStatus.h"
#include "data/Temporary.h"
#include "data/TutorialSystemManager.h"
#include "engine/World.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Graphics.h"
#include "scenes/AntTop.h"
#include "scenes/AutoSetDialog.h"
#include "scenes/BattleReverseRushDetail.h"
#include "scenes/BattleUI.h"
#include "scenes/CharacterCustomize.h"
#include "scenes/CharacterStrengthen.h"
#include "scenes/CharacterStrengthenLevelUp.h"
#include "scenes/CommonGlobalMenu.h"
#include "scenes/ConfirmationDialog.h"
#include "scenes/EditPartyTopSubScene.h"
#include "scenes/FriendSelect.h"
#include "scenes/GachaMenu.h"
#include "scenes/GachaSelect.h"
#include "scenes/IconList.h"
#include "scenes/IconSet.h"
#include "scenes/ItemShortageDialog.h"
#include "scenes/MorvaMemberSelect.h"
#include "scenes/MorvaSituation.h"
#include "scenes/OutGameBottomMenu.h"
#include "scenes/Quest.h"
#include "scenes/RaidCommon.h"
#include "scenes/RaidPreview.h"
#include "scenes/RaidTop.h"
#include "scenes/SymbolBuild.h"
#include "scenes/Tutorial.h"
#include "scenes/ZenbelFoodDialog.h"
#include "scenes/ZenbelRoom.h"
#include "story/tutorial/TutorialBattle.h"
#include "story/tutorial/TutorialSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Scenes.h"
#include "ui/element/UIElementManager.h"

namespace Orvane::Tutorial {
namespace {

using Kind = TUTORIALENUMERATION;

// --- Controls of other screens. A row says which copy is meant.
struct Control {
    uint32_t trigger;
    uint64_t element;
    // 0 means no list: the row's index is then used as it stands.
    uint32_t listOfScene = 0;      // the copies belong to a list of that screen
    // Unused places are 0 and are skipped when the control is shown.
    std::array<uint64_t, 2> additional{};  // shown with it
    bool isUpsideDown = false;
    bool wakes = false;  // it may rest, and nothing else can be touched
};

// These three have names because the code below treats them specially: the automatic mode is
// switched on at the end, the main quest has its own numbering, and the enemy's panel is used for
// touching the enemy itself.
constexpr uint64_t AutoToggle = UIElement::BattleUI::Tog_SystemSet02_BtnSystem02, MainQuest = UIElement::Quest::Btn_QuestSet_PanelSet,
                   EnemyTarget = UIElement::BattleUI::Btn_Enemyset_Detail;

// The first row with the trigger is taken, so a second one for the same trigger would have no
// effect. The four gummies share element and list on purpose; GetCopy tells them apart by their
// trigger.
constexpr Control Controls[] = {
    {Kind::Trigger_Battle_NormalAttack, UIElement::BattleUI::Btn_PositionAttack1_BtnAttack1},
    {Kind::Trigger_Battle_ClassSkill, UIElement::BattleUI::Btn_PositionAttack2_BtnAttack2},
    {Kind::Trigger_Battle_CharacterSkill, UIElement::BattleUI::Btn_PositionAttack3_BtnAttack3},
    {Kind::Trigger_Battle_ElementBlast,
     UIElement::BattleUI::Btn_Playerset02_BtnEB,
     0,
     {UIElement::BattleUI::TxtLabel_Unit_Amount_1, UIElement::BattleUI::SAtlas_Unit_Type_1}},
    {Kind::Trigger_Battle_ReverseRush, UIElement::BattleUI::Btn_Bottomset_BtnChangeAttack},
    {Kind::Trigger_Battle_ReverseRush_Movement, UIElement::BattleReverseRushDetail::Btn_Root_Run},
    {Kind::Trigger_Battle_ReverseRush_LvSet, UIElement::BattleUI::CanvasGroup_BtnChangeAttack_LvSet},
    {Kind::Trigger_Battle_TargetSelection, EnemyTarget},
    {Kind::Trigger_Battle_StartFight, UIElement::BattleUI::Btn_Bottomset_BtnFight},
    {Kind::Trigger_Battle_ElementSet, UIElement::BattleUI::CanvasGroup_uiBattle02_Elementset},
    {Kind::Trigger_Battle_Auto, AutoToggle, 0, {}, true},
    {Kind::Trigger_Battle_FirstMode, UIElement::BattleUI::Btn_SystemSet02_BtnSystem03, 0, {}, true},
    {Kind::Trigger_EditParty_AutoSet, UIElement::EditPartyTopSubScene::Btn_BottomBtn_BtnAuto},
    {Kind::Trigger_EditParty_ChangeArmy, UIElement::EditPartyTopSubScene::Btn_BottomBtn_BtnChangeset},
    {Kind::Trigger_CharacterStrengthen_StrengthenItemIcon, UIElement::IconSet::Btn_uiIconSet01_uiItemSet01,
     SCENES::CharacterStrengthenLevelUp},
    {Kind::Trigger_IconList_UnitIcon, UIElement::IconSet::Btn_uiIconSet01_uiUnitset01, SCENES::IconList},
    {Kind::Trigger_IconList_ItemIcon, UIElement::IconSet::Btn_uiIconSet01_uiItemSet01, SCENES::IconList},
    {Kind::Trigger_IconList_Tab_Second, UIElement::IconList::Tog_TabSet_ToggleTab02, 0, {}, false, true},
    {Kind::Trigger_Quest_MapIconSelect, UIElement::Quest::Btn_uiQuestMapView_QuestMapSpaceSet},
    {Kind::Trigger_Quest_QuestSelect, UIElement::Quest::Btn_Content_uiQuestPanelset},
    {Kind::Trigger_Quest_MainQuestPanel, MainQuest, 0, {UIElement::Quest::Img_QuestSet_Iconexclamation}},
    {Kind::Trigger_FriendSelect_FriendSelect, UIElement::FriendSelect::Btn_uiquestfriend01_FriendPanelSet},
    {Kind::Trigger_RaidTop_MorvaSet, UIElement::RaidTop::Img_ScrollViewR_Viewport},
    {Kind::Trigger_RaidCommon_StageInfo, UIElement::RaidCommon::Img_uiRaidHeader01_PlayerBoard},
    {Kind::Trigger_MorvaChange_AutoSet, UIElement::MorvaMemberSelect::Btn_uiRaidChange01_BtnRely},
    {Kind::Trigger_MorvaChange_Decide, UIElement::MorvaMemberSelect::Btn_uiRaidChange01_BtnDecision},
    {Kind::Trigger_MorvaSituation_Decide, UIElement::MorvaSituation::Btn_BtnMORVASet_BtnMORVA},
    {Kind::Trigger_RaidPreview_BattleLog, UIElement::RaidPreview::Img_ScrollViewL_Viewport},
    {Kind::Trigger_RaidPreview_Reward, UIElement::RaidPreview::Img_uiRaidPreview01_AchieveReward},
    {Kind::Trigger_Common_BottomMenuTab_First, UIElement::OutGameBottomMenu::Btn_BtnSet_BtnGroup1},
    {Kind::Trigger_Common_BottomMenuTab_Second, UIElement::OutGameBottomMenu::Btn_BtnSet_BtnGroup2},
    {Kind::Trigger_Common_ReturnButton, UIElement::OutGameBottomMenu::Btn_uiMainmenu02_ReturnBtn},
    {Kind::Trigger_Common_MenuButton, UIElement::CommonGlobalMenu::Tog_uiMainmenu01_BtnMenu},
    {Kind::Trigger_Common_TeamButton, UIElement::CommonGlobalMenu::Btn_Team_Button, 0, {}, false, true},
    {Kind::Trigger_Common_QuestButton,
     UIElement::CommonGlobalMenu::Btn_Quest_Button,
     0,
     {UIElement::CommonGlobalMenu::Img_Quest_Notice},
     false,
     true},
    {Kind::Trigger_Zenbel_SettingButton, UIElement::ZenbelRoom::Btn_Free_BtnAdd},
    {Kind::Trigger_Zenbel_GiveFoodButton, UIElement::ZenbelRoom::Btn_Table_BtnFeed},
    {Kind::Trigger_FoodDialog_EnegummyIcon, UIElement::IconSet::Btn_uiIconSet01_uiItemSet01, SCENES::ZenbelFoodDialog},
    {Kind::Trigger_FoodDialog_EnegummyIcon2, UIElement::IconSet::Btn_uiIconSet01_uiItemSet01, SCENES::ZenbelFoodDialog},
    {Kind::Trigger_FoodDialog_EnegummyIcon3, UIElement::IconSet::Btn_uiIconSet01_uiItemSet01, SCENES::ZenbelFoodDialog},
    {Kind::Trigger_FoodDialog_EnegummyIcon4, UIElement::IconSet::Btn_uiIconSet01_uiItemSet01, SCENES::ZenbelFoodDialog},
    {Kind::Trigger_FoodDialog_Decide, UIElement::ZenbelFoodDialog::Btn_Dialog_BtnDECIDE},
    {Kind::Trigger_Ant_BeginnerCourseSelect, UIElement::AntTop::Btn_Courses_Course},
    {Kind::Trigger_Ant_BattleStart, UIElement::AntTop::Btn_FightSet_BtnFigth},
    {Kind::Trigger_Ant_TransitionToGacha,
     UIElement::AntTop::Btn_bannerSet_BtnGacha,
     0,
     {UIElement::AntTop::AnimGrp_bannerSet_QUESTIconexclamationm}},
    {Kind::Trigger_EditTop_CharacterStrengthen, UIElement::CharacterCustomize::Btn_PartyPage_BtnStrengthen},
    {Kind::Trigger_EditTop_SymbolBuild, UIElement::CharacterCustomize::Btn_SymbolPage_BtnBuild},
    {Kind::Trigger_EditTop_SymbolCreation, UIElement::CharacterCustomize::Btn_SymbolPage_BtnCreate},
    {Kind::Trigger_EditTop_SymbolDisassembly, UIElement::CharacterCustomize::Btn_Others_BtnApart},
    {Kind::Trigger_EditTop_FateBranch, UIElement::CharacterCustomize::Btn_Others_BtnFate},
    {Kind::Trigger_CharacterStrengthen_CharacterCard, UIElement::CharacterStrengthen::Btn_uiManagementMenu01_CardContent},
    {Kind::Trigger_CharacterStrengthen_StrengthenItemList, UIElement::CharacterStrengthenLevelUp::Img_uiCharacterLevelUp01_Books},
    {Kind::Trigger_CharacterStrengthen_CharacterStatus,
     UIElement::CharacterStrengthenLevelUp::CanvasGroup_uiCharacterLevelUp01_ParameterSet},
    {Kind::Trigger_CharacterStrengthen_StrengthenDecide, UIElement::CharacterStrengthenLevelUp::Btn_Footer_BtnDECIDE},
    {Kind::Trigger_SymbolBuild_Decide, UIElement::SymbolBuild::Btn_Footer_BtnDECIDE},
    {Kind::Trigger_SymbolBuild_OptionBonus, UIElement::SymbolBuild::Img_About_Bonuses},
    {Kind::Trigger_SymbolBuild_ReturnButton, UIElement::SymbolBuild::Btn_uiSymbolMenu01_BtnRETURN},
    {Kind::Trigger_GachaResult_Return, UIElement::GachaMenu::Btn_BtnGachaUnder_ReturnBtn},
    {Kind::Trigger_Gacha_TenContinuousExecute, UIElement::GachaSelect::Btn_BtnGacha_Draw},
    {Kind::Trigger_AutoSetDialog_Decide, UIElement::AutoSetDialog::Btn_Dialog_BtnDECIDE},
    {Kind::Trigger_ItemShortageDialog_Decide, UIElement::ItemShortageDialog::Btn_Dialog_BtnDECIDE},
    {Kind::Trigger_ConfirmationDialog_Decide, UIElement::ConfirmationDialog::Btn_Dialog_BtnDECIDE},
};

// Shows a copy of a control on the tutorial's plate and waits for it to be touched. Timed rows are
// highlights, which a touch anywhere on the mask ends as well.
class EventTap : public EventBase {
public:
    EventTap(const TUTORIALTRIGGER& row, const Control& control) : EventBase(row), control(control) {}

    void Setup() override {
        if (control.wakes) {
            const UIElementObject element = UIElementGlobalManager::Instance().GetElement(control.element);
            // The row does not say whether the element is a button or a toggle, so both are
            // enabled. This comes before Show, which makes the copy.
            element.SetButtonEnabled(true);
            element.SetToggleEnabled(true);
        }
        const int copy = GetCopy();
        // What lies beside the control belongs to the same copy of a list's row, or stands alone.
        const bool isInRow = control.element == MainQuest || row.triggerIndex == Kind::Trigger_Battle_ElementBlast;
        TutorialPlate::Target target{
            .element = {control.element, copy}, .maskRadius = row.maskRadius, .isUpsideDown = control.isUpsideDown};
        target.words = GetWords(copy);
        for (uint64_t element : control.additional)
            if (element) target.additional.push_back({element, isInRow ? copy : UISceneBase::OriginalObject});
        Show(std::move(target));
    }

protected:
    bool IsDone() override {
        const auto* scene = TutorialSceneScript::Find();
        // Without the scene or the control on its plate there is nothing left to touch, so the
        // event ends instead of holding up the tutorial.
        return isDone || !scene || !scene->tutorialPlate->HasControl();
    }
    // Takes down what Show has put up: the listener on the mask and the copy on the plate.
    void Finish() override {
        if (auto* scene = TutorialSceneScript::Find()) {
            scene->eventDistributor.RemoveListener({UIElement::Tutorial::EvTr_uiTutorialfocusparts00_uiTutorialfocusmaskBase00});
            scene->tutorialPlate->DestroyDuplicateObject();
        }
        if (row.triggerIndex != Kind::Trigger_Battle_Auto) return;
        // The automatic mode is on after this event however it ended, by a touch, by its time or
        // because the plate lost its control.
        if (auto* toggle = UIElementGlobalManager::Instance().GetElement(AutoToggle).GetComponent<Orvane::Toggle>()) toggle->SetOn(true);
    }

    // Gives the copy that was made, or null without the tutorial scene. In that case the event
    // counts as done, so it ends with the next Update.
    SceneObject* Show(TutorialPlate::Target target) {
        auto* scene = TutorialSceneScript::Find();
        if (!scene) {
            isDone = true;
            return nullptr;
        }
        target.isHighlight = row.autoFinishTime > 0;
        if (target.isHighlight)  // any touch ends it
            scene->eventDistributor.AddListenerById(UIElement::Tutorial::EvTr_uiTutorialfocusparts00_uiTutorialfocusmaskBase00,
                                                    [self = Ref(this)](UIEvent&) {
                                                        if (self) self->isDone = true;
                                                    });
        return scene->tutorialPlate->DuplicateObject(target, [self = Ref(this)] {
            if (self) self->isDone = true;
        });
    }

    // Set by a touch, or at once if there is nothing to show; Update acts on it in a later frame.
    bool isDone = false;

private:
    // Finds the number under which the wanted copy is known. Most controls use the row's index,
    // either as it stands or as a key within a list.
    int GetCopy() const {
        constexpr int StoryQuests = 1;
        // The kind of quest stands above the lowest eight bits, the row's index in them: index 3
        // gives 1 * 256 + 3 = 259.
        if (control.element == MainQuest) return StoryQuests * 256 + row.duplicateIndex;
        if (control.listOfScene == SCENES::ZenbelFoodDialog)  // each gummy has a kind of its own
            return UIElement::Utility::ConvertToKey(control.listOfScene, (row.triggerIndex - Kind::Trigger_FoodDialog_EnegummyIcon) / 1000);
        return control.listOfScene ? UIElement::Utility::ConvertToKey(control.listOfScene, uint32_t(row.duplicateIndex))
                                   : row.duplicateIndex;
    }

    // A skill says what it is called and what it does.
    std::string GetWords(int copy) const {
        const auto* battle = FindBattle();
        const auto* members = battle ? &battle->viewModel->team(TeamId::Player).membersOnField : nullptr;
        // A copy below 0 or beyond the members on the field gives no member, so nothing is read
        // outside the list.
        const Battle::Character* member = members && copy >= 0 && size_t(copy) < members->size() ? (*members)[size_t(copy)] : nullptr;
        if (!member) return "";
        const auto skill = [&]() -> const Battle::Skill* {
            // A member may have fewer than three skills; a missing one gives null and so no words.
            const auto at = [&](size_t index) { return index < member->skills.size() ? member->skills[index] : nullptr; };
            switch (row.triggerIndex) {
                case Kind::Trigger_Battle_NormalAttack: return at(0);
                case Kind::Trigger_Battle_ClassSkill: return at(1);
                case Kind::Trigger_Battle_CharacterSkill: return at(2);
                // The blast is not in the list of skills but has a place of its own.
                case Kind::Trigger_Battle_ElementBlast: return member->elementBlast;
                default: return nullptr;
            }
        }();
        return skill ? "<color=#FFE9A8>" + skill->data.name() + "</color>\n" +
                           Global::skillEffectDescriptionGenerator().GenerateDescriptionWithTag(skill->data.uid)
                     : "";
    }

    // Held by value, because EventTapModel passes a control that exists only during the call.
    Control control;
};

// An enemy itself is touched: its panel is made as large as its body, and cannot be seen.
class EventTapModel : public EventTap {
public:
    // This trigger has no row in Controls, so the control is built here around the enemy's panel.
    explicit EventTapModel(const TUTORIALTRIGGER& row) : EventTap(row, {row.triggerIndex, EnemyTarget}) {}

    void Setup() override {
        auto* battle = FindBattle();
        const auto* enemies = battle ? &battle->viewModel->team(TeamId::Enemy).members : nullptr;
        // An index that fits no enemy ends the event at once, as there would be nothing to touch.
        if (!enemies || row.duplicateIndex < 0 || size_t(row.duplicateIndex) >= enemies->size()) {
            isDone = true;
            return;
        }
        constexpr int Slots = 4;  // the enemies have the last of them
        // The enemies are counted from the end of the slots: with two of them, index 0 gives 0 - 2
        // + 4 = 2 and index 1 gives 3. With four, index and slot are the same.
        SceneObject* copy = Show({.element = {EnemyTarget, row.duplicateIndex - int(enemies->size()) + Slots},
                                  .maskRadius = row.maskRadius,
                                  .staysInPlace = true});
        Battle::Character& enemy = *(*enemies)[size_t(row.duplicateIndex)];
        auto* actor = battle->viewModel->direction ? battle->viewModel->direction->GetActorFromCharacter(&enemy) : nullptr;
        // Without an actor the copy stays as the plate shows it and can still be touched.
        if (!copy || !actor) return;
        // The panel is moved to where the enemy's target cursor stands on the screen.
        copy->SetPosition(Battle::UI::GetScreenPosition(actor->GetTargetCursorDisplayPosition(Battle::GetPartIndex(enemy))));
        // Half as wide and twice as high, closer to the shape of a body than of a panel.
        copy->SetLocalScale({0.5f, 2, 1});
        copy->ForEach<Graphic>([](Graphic& graphic) { graphic.SetEnabled(false); });
        // With its graphics switched off the copy would have nothing left to receive a touch, so
        // an empty graphic does that.
        copy->Add<EmptyGraphic>();
    }
};

// --- Battles.
class EventWaitBattleState : public EventBase {
public:
    EventWaitBattleState(const TUTORIALTRIGGER& row, Battle::StateId state) : EventBase(row), state(state) {}
    void Setup() override { IsDone(); }  // the very next frame may reach it

protected:
    // The battle may still be loading.
    bool IsDone() override {
        auto* battle = FindBattle();
        // Without a battle it goes on waiting only as long as the scene controller reports the
        // battle's screen. Otherwise no state will come, and the event is done.
        if (!battle) return !Global::sceneController().IsLoadComplete(SCENES::BattleUI, false);
        // IsDone runs in each frame, but the flag lets the listener be added once. What it saw is
        // kept in isDone, because the battle may have left the state again by the next Update.
        if (!std::exchange(isListening, true))
            battle->viewModel->stateMachine->onChangeState.Add(this, [this](Battle::StateId now) { isDone = isDone || IsReached(now); });
        return isDone;
    }
    // Subclasses put their own condition here; it is asked at each change of state, not in each
    // frame.
    virtual bool IsReached(Battle::StateId now) { return now == state; }

private:
    Battle::StateId state;
    bool isListening = false, isDone = false;
};

// Waits until a member has enough element for the blast, which is looked at whenever the shown
// battle changes its state.
class EventWaitElementBlast : public EventWaitBattleState {
public:
    // The state is a mere placeholder, since IsReached below does not look at it.
    explicit EventWaitElementBlast(const TUTORIALTRIGGER& row) : EventWaitBattleState(row, Battle::StateId::None) {}

protected:
    bool IsReached(Battle::StateId) override {
        const auto* battle = FindBattle();
        // The battle has gone, so waiting longer would be of no use.
        if (!battle) return true;
        const auto& members = battle->viewModel->team(TeamId::Player).members;
        const Battle::Character* member =
            row.duplicateIndex >= 0 && size_t(row.duplicateIndex) < members.size() ? members[size_t(row.duplicateIndex)] : nullptr;
        // A member who does not exist counts as reached, so a wrong index in the row cannot stop
        // the tutorial.
        return !member || (member->elementBlast && member->elementBlast->HasOwnerEnoughElement());
    }
};

// From here on every turn ends its wave, and the last one is won.
class EventEndWave : public EventBase {
public:
    using EventBase::EventBase;
    void Setup() override {
        // Both models get the listener, so that the rules and what is shown end their waves alike.
        // Nobody owns it, because it has to go on working after this event is over. Each listener
        // keeps a plain pointer to the model whose own state machine calls it.
        if (auto* battle = FindBattle())
            for (Battle::Model* model : {battle->battleRoot->model.get(), static_cast<Battle::Model*>(battle->viewModel)})
                model->stateMachine->onChangeState.Add(Owner::Nobody(), [model](Battle::StateId now) {
                    if (now == Battle::StateId::TurnEnd) model->progress->EndWave(WinCondition::None);
                });
    }
};

// The end of the first enemy, which everyone else leaves the stage for.
class EventPlayTimeline : public EventBase {
public:
    using EventBase::EventBase;
    void Setup() override {
        auto* battle = FindBattle();
        const auto* enemies = battle ? &battle->viewModel->team(TeamId::Enemy).members : nullptr;
        isDone = !enemies || enemies->empty() || !battle->viewModel->direction;
        if (isDone) return;
        auto& view = *battle->viewModel;
        Battle::Character* target = enemies->front();
        Battle::BattleActor* actor = view.direction->GetActorFromCharacter(target);
        // The timeline is a new child of the stage, not of the actor, so it does not depend on the
        // actor's own object.
        auto& timeline = view.stage.AddChild("timeline").Add<ActorTimelineProxy>();
        timeline.assetBundleName = "dead_500001_91.ab";
        timeline.resourceName = "dead_500001_91";
        timeline.actor = actor;
        // The actor may be missing, which counts as not flipped.
        timeline.isFlip = actor && actor->isRightSide();
        // The others are hidden when the timeline begins and not already here, so the stage is not
        // empty while it loads.
        timeline.onBeginPlay.Add(this, [&view, target] {
            view.hud->BeginCutscene();
            for (TeamId team : {TeamId::Player, TeamId::Enemy})
                for (const auto& other : view.direction->actorContainer->GetActorsOnField(team))
                    if (other && other->character != target) other->SetVisible(false);
        });
        timeline.playEndCallback.Add(this, [this] { isDone = true; });
        // The reference becomes empty when the timeline's object is destroyed, and IsDone takes
        // that for the end too.
        proxy = &timeline;
    }

protected:
    bool IsDone() override { return isDone || !proxy; }  // a timeline that cannot load goes without a word

private:
    Ref<ActorTimelineProxy> proxy;
    bool isDone = false;
};

// --- What screens tell.
class EventWaitSignal : public EventBase {
public:
    using EventBase::EventBase;
    // Some of it may have happened already.
    void Setup() override {
        const Data::LocalData& player = Global::localData();
        // A quest is selected and has no result yet, so the map has been entered before this event
        // began and its signal would not come again.
        if (row.triggerIndex == TutorialSystemManager::QuestMapEntered)
            isDone = player.temporary->currentSelectedQuestId() != 0 && !player.temporary->currentSelectedQuestResult;
        // With no notice left, or no player status to hold one, there is nothing to read and so
        // nothing to wait for.
        if (row.triggerIndex == TutorialSystemManager::SystemReleaseRead)
            isDone = !Global::playerStatus() || !Global::playerStatus()->IsQuestNoticeExist();
    }
    void OnSignal() override { isDone = true; }

protected:
    bool IsDone() override { return isDone; }

private:
    bool isDone = false;
};

// The party stays as it is.
class EventDisabledPartyChange : public EventBase {
public:
    using EventBase::EventBase;
    void Setup() override {
        // Both arrows beside the party's name are hidden, which takes away the way to another
        // party on this screen.
        for (uint64_t arrow : {UIElement::FriendSelect::Btn_PartyNameSet_IconArrowL, UIElement::FriendSelect::Btn_PartyNameSet_IconArrowR})
            UIElementGlobalManager::Instance().GetElement(arrow).SetActive(false);
    }
};

// Ends by the row's autoFinishTime alone, so a row that leads here needs a time of 0 or more; with
// a negative one Update would never end it.
class EventWaitTime : public EventBase {
public:
    using EventBase::EventBase;

protected:
    bool IsDone() override { return false; }
};

struct BattleState {
    uint32_t trigger;
    Battle::StateId state;
};
// A wait for a further state needs just a row here, because EventWaitBattleState compares with
// whatever state it is given.
constexpr BattleState BattleStates[] = {
    {Kind::Trigger_Battle_WaitWaveStart, Battle::StateId::WaveBegin},
    {Kind::Trigger_Battle_WaitWaveEnd, Battle::StateId::WaveEnd},
    {Kind::Trigger_Battle_WaitTurnStart, Battle::StateId::TurnBegin},
    {Kind::Trigger_Battle_WaitBattleEnd, Battle::StateId::End},
    {Kind::Trigger_Battle_WaitCommandSelectStart, Battle::StateId::SelectCommand},
    {Kind::Trigger_Battle_WaitTurnEnd, Battle::StateId::TurnEnd},
};
// These need nothing but their number, since EventWaitSignal serves them all. A new one also needs
// a place that sends its signal.
constexpr uint32_t Signals[] = {
    Kind::Trigger_Battle_WaitBattleResult,
    Kind::Trigger_CharacterStrengthen_WaitStrengthenFinish,
    Kind::Trigger_SymbolBuild_WaitBuildFinish,
    Kind::Trigger_Quest_WaitMovetoMap,
    Kind::Trigger_Quest_WaitFeatureReleaseFinish,
    Kind::Trigger_Quest_WaitStartQuest,
    Kind::Trigger_Gacha_Decide,
    Kind::Trigger_Common_WaitDialogClose,
    Kind::Trigger_FoodDialog_WaitClosed,
    Kind::Trigger_ZenbelList_WaitOpened,
    Kind::Trigger_ZenbelList_WaitClosed,
    Kind::Trigger_SelectedCharacter_Decide,
};

// Gives each class a plain function with the same signature, so that the table below can hold it
// as a constant.
template <class T>
std::shared_ptr<EventBase> Make(const TUTORIALTRIGGER& row) {
    return std::make_shared<T>(row);
}
struct OwnKind {
    uint32_t trigger;
    std::shared_ptr<EventBase> (*make)(const TUTORIALTRIGGER& row);
};
// For classes that are made from the row alone, without a control or a state from another table.
constexpr OwnKind OwnKinds[] = {
    {Kind::Trigger_Battle_TargetSelection_Model, Make<EventTapModel>},
    {Kind::Trigger_Battle_EndWave, Make<EventEndWave>},
    {Kind::Trigger_Battle_PlayTimeline, Make<EventPlayTimeline>},
    {Kind::Trigger_Battle_AvailabledElementBlast, Make<EventWaitElementBlast>},
    {Kind::Trigger_FriendSelect_Decide, Make<EventWaitTime>},
    {Kind::Trigger_FriendSelect_DisabledPartyChange, Make<EventDisabledPartyChange>},
};

}  // namespace

// Moves the event on by one frame. Once it is finished, further calls do nothing.
void EventBase::Update() {
    if (isFinished) return;
    // Asked before the time is counted, so an event that is done ends in this frame whatever its
    // time says.
    if (IsDone()) return FinishEvent();
    // A negative time means no limit: the event then waits for IsDone alone.
    if (row.autoFinishTime < 0) return;
    time += Singleton<World>::Instance().deltaTime;
    // With a limit of 2 and frames of 0.5 it ends in the fourth frame; with a limit of 0 in the
    // first.
    if (time >= row.autoFinishTime) FinishEvent();
}

void EventBase::FinishEvent() {
    // The flag is set before Finish runs, so Finish happens once, even if it leads back here.
    if (!std::exchange(isFinished, true)) Finish();
}

// Gives null for an id outside the table and for a trigger that none of the lists below knows; the
// caller has to expect that.
std::shared_ptr<EventBase> CreateEventTrigger(int32_t triggerId) {
    if (triggerId < 0 || size_t(triggerId) >= Accessor::TutorialTrigger.GetSize()) return nullptr;
    const TUTORIALTRIGGER row = Accessor::TutorialTrigger[size_t(triggerId)];
    // Gives the first entry with this trigger, or the end of the list. It works for the three
    // tables because their entries all have a field called trigger.
    auto of = [&](const auto& kinds) { return std::ranges::find(kinds, row.triggerIndex, [](const auto& kind) { return kind.trigger; }); };
    // The tables are asked in a fixed order and the first match wins, so a trigger should stand in
    // one of them only. If it stood in Controls and in Signals, it would become a touch.
    if (const auto* control = of(Controls); control != std::end(Controls)) return std::make_shared<EventTap>(row, *control);
    if (const auto* battle = of(BattleStates); battle != std::end(BattleStates))
        return std::make_shared<EventWaitBattleState>(row, battle->state);
    if (const auto* own = of(OwnKinds); own != std::end(OwnKinds)) return own->make(row);
    if (std::ranges::find(Signals, row.triggerIndex) != std::end(Signals)) return std::make_shared<EventWaitSignal>(row);
    return nullptr;
}

}  // namespace Orvane::Tutorial
