#include "scenes/Tutorial.h"
#include "FollowPointer.h"
#include "Play.h"
#include "TableRows.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle_view/ShownBattle.h"
#include "core/Global.h"
#include "core/Json.h"
#include "core/MessageWriter.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/Temporary.h"
#include "data/TutorialGachaData.h"
#include "data/TutorialSystemManager.h"
#include "engine/Mistake.h"
#include "engine/World.h"
#include "engine/ui/Controls.h"
#include "net/GlobalData.h"
#include "net/api/Party.h"
#include "sample/Game.h"
#include "sample/Growth.h"
#include "sample/Player.h"
#include "sample/Tables.h"
#include "scenes/BattleUI.h"
#include "scenes/CommonDialog.h"
#include "scenes/CommonGlobalMenu.h"
#include "scenes/Event.h"
#include "scenes/TutorialGacha.h"
#include "story/tutorial/TutorialDialogManagerEpisodeSecond.h"
#include "story/tutorial/TutorialSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Quest.h"
#include "tables/Scenario.h"
#include "tables/Scenes.h"
#include "tables/Tutorial.h"
#include "ui/element/UIElementManager.h"
#include "ui/event/EventSystemController.h"

#include <gtest/gtest.h>

namespace Orvane {
namespace {

using Command = TUTORIALCOMMAND;
using namespace UIElement::Tutorial;
constexpr uint32_t Phase = TUTORIALPHASEID::Ep2_FirstScreenShopPhaseId, Next = TUTORIALPHASEID::Ep2_FirstScreenRaidTopPhaseId;

class TutorialTest : public testing::Test {
protected:
    TutorialTest() { play.Until(Tutorial::TutorialSceneScript::Find); }
    void Start(std::vector<TUTORIAL> rows, std::vector<TUTORIALTRIGGER> triggers = {}) {
        rows.insert(rows.begin(), TUTORIAL());
        triggers.insert(triggers.begin(), TUTORIALTRIGGER());
        SetRows(Accessor::Tutorial, rows);
        SetRows(Accessor::TutorialTrigger, triggers);
        tutorial().Startup();
    }
    static TutorialSystemManager& tutorial() { return Singleton<TutorialSystemManager>::Instance(); }

    Play play{{"Blank"}};
};

// The first row with `startDelay` waits for so long, and a row for those who are new is nothing for others.
TEST_F(TutorialTest, TasksFollowEachOther) {
    Global::localData().SetTutorialProgress(TUTORIALPHASEID::Finished);
    Start({{Phase, Command::SaveProgress, 7, 1.5f},
           {Phase, Command::SaveProgress, 8, 0, TUTORIALENUMERATION::TutorialProgressType_Episode1NotCleared},
           {Phase, Command::Finish, Next},
           {Next, Command::SettingQuestId, 5}});
    int ends = 0;
    tutorial().StartPhase(Phase);
    tutorial().AddFinishedCallback(Owner::Nobody(), [&] {
        ++ends;
        tutorial().AddFinishedCallback(Owner::Nobody(), [&] { ++ends; });  // for the next time
    });
    const auto saved = [] { return Data::LocalSave::GetInt(Data::LocalSaveKey::TutorialPhaseId); };
    play.Wait(1.4f);
    EXPECT_EQ(saved(), 0);
    EXPECT_FALSE(EventSystemController::Instance().Enabled());
    play.Until([&] { return saved() == 7; });
    EXPECT_EQ(saved(), 7);
    play.Until([&] { return !tutorial().IsRunningTutorial(); });
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(saved(), 0);  // nothing is left to go on with
    EXPECT_EQ(tutorial().nowPhaseId, 0u);
    EXPECT_TRUE(EventSystemController::Instance().Enabled());
}

TEST_F(TutorialTest, CancellingKeepsWhatTheServerHearsOf) {
    Start({{Phase, Command::WaitTrigger, 1},
           {Phase, Command::PlayDialog, 1},
           {Phase, Command::SaveProgress, 9},
           {Phase, Command::Finish, Next},
           {Next, Command::WaitTrigger, 1}},
          {{.triggerIndex = TutorialSystemManager::GachaAnswered, .autoFinishTime = -1}});
    tutorial().StartPhase(Phase);
    tutorial().CancelTasks();
    play.Frames(6);
    EXPECT_EQ(Data::LocalSave::GetInt(Data::LocalSaveKey::TutorialPhaseId), 9);
    EXPECT_EQ(tutorial().nowPhaseId, Next);
    EXPECT_TRUE(tutorial().IsTriggerType(TutorialSystemManager::GachaAnswered));
    tutorial().TutorialTriggerFinished(TutorialSystemManager::HeroChosen);  // another one
    EXPECT_TRUE(tutorial().IsRunningTutorial());
    tutorial().TutorialTriggerFinished(TutorialSystemManager::GachaAnswered);
    EXPECT_FALSE(tutorial().IsRunningTutorial());
}

// A phase that has nothing to explain must not keep its screen waiting.
TEST_F(TutorialTest, EveryFirstVisitGoesOn) {
    struct Case {
        const char* name;
        std::vector<TUTORIAL> rows;
    };
    for (const Case& now :
         {Case{"no rows", {}}, Case{"only its end", {{Phase, Command::Finish}}}, Case{"a row that is unknown", {{Phase, 55}}}}) {
        SCOPED_TRACE(now.name);
        Start(now.rows);
        int ends = 0;
        TutorialDialogManagerEpisodeSecond::OpenFirstScreenPhase(Phase, Owner::Nobody(), [&](bool isAccepted) {
            ++ends;
            EXPECT_FALSE(isAccepted);
        });
        play.Frames(5);
        EXPECT_EQ(ends, 1);
    }
}

// The home screen explains several things, one after the other; some of them are nothing to this player.
TEST_F(TutorialTest, OneExplanationFollowsAnother) {
    Global::localData().SetTutorialProgress(TUTORIALPHASEID::Ep2_FirstScreenEditPartyPhaseId);
    struct Case {
        const char* name;
        uint32_t second;
        std::vector<TUTORIAL> rows;
    };
    for (const Case& now : {Case{"no rows", Next, {}}, Case{"rows", Next, {{Next, Command::SettingQuestId, 5}, {Next, Command::Finish}}},
                            Case{"seen before",
                                 TUTORIALPHASEID::Ep2_FirstScreenEditPartyPhaseId,
                                 {{TUTORIALPHASEID::Ep2_FirstScreenEditPartyPhaseId, Command::SettingQuestId, 6},
                                  {TUTORIALPHASEID::Ep2_FirstScreenEditPartyPhaseId, Command::Finish}}}})
        for (const bool isAtOnce : {true, false}) {
            SCOPED_TRACE(now.name);
            std::vector<TUTORIAL> rows = now.rows;
            rows.push_back({Phase, Command::Finish});
            Start(rows);
            bool hasEnded = false, goesOn = false;
            auto explainNext = [&] {
                TutorialDialogManagerEpisodeSecond::OpenFirstScreenPhase(now.second, Owner::Nobody(), [&](bool) { goesOn = true; });
            };
            TutorialDialogManagerEpisodeSecond::OpenFirstScreenPhase(Phase, Owner::Nobody(), [&](bool) {
                hasEnded = true;
                if (isAtOnce) explainNext();
            });
            ASSERT_TRUE(hasEnded);
            if (!isAtOnce) explainNext();
            play.Frames(6);
            EXPECT_TRUE(goesOn);
            EXPECT_FALSE(tutorial().IsRunningTutorial());
            EXPECT_NE(Global::localData().temporary->currentSelectedQuestId(), 6u);
        }
    EXPECT_EQ(TakeMistakes().size(), 1u) << "somebody has forgotten to write the phase without rows";
}

// It would do so without a login, and without the dialogs that the title puts off.
TEST_F(TutorialTest, NeverLeadsAwayFromTheTitle) {
    Start({{Phase, Command::WaitTrigger, 1}}, {{.triggerIndex = TutorialSystemManager::GachaAnswered, .autoFinishTime = -1}});
    tutorial().StartPhase(Phase);
    play.Frames(2);
    ASSERT_TRUE(tutorial().IsRunningTutorial());
    Global::transitionController().ResetScene(SCENES::Title);
    EXPECT_FALSE(tutorial().IsRunningTutorial());
}

// Who hears of a phase's end may signal something, or begin another phase in place of the next.
TEST_F(TutorialTest, WhoHearsOfTheEndDecidesWhatFollows) {
    constexpr uint32_t Other = TUTORIALPHASEID::Ep2_FirstScreenEditPartyPhaseId;
    for (const bool restarts : {false, true}) {
        Start({{Phase, Command::WaitTrigger, 1},
               {Phase, Command::Finish, Next},
               {Next, Command::WaitTrigger, 2},
               {Other, Command::WaitTrigger, 1}},
              {{.triggerIndex = TutorialSystemManager::GachaAnswered, .autoFinishTime = -1},
               {.triggerIndex = TutorialSystemManager::SymbolGrown, .autoFinishTime = -1}});
        tutorial().StartPhase(Phase);
        tutorial().AddFinishedCallback(Owner::Nobody(), [&] {
            if (restarts) tutorial().RestartPhase(Other);
            else tutorial().TutorialTriggerFinished(TutorialSystemManager::HeroChosen);
        });
        tutorial().TutorialTriggerFinished(TutorialSystemManager::GachaAnswered);
        play.Frames(5);
        EXPECT_EQ(tutorial().nowPhaseId, restarts ? Other : Next);
        EXPECT_TRUE(tutorial().IsTriggerType(restarts ? TutorialSystemManager::GachaAnswered : TutorialSystemManager::SymbolGrown));
        tutorial().Reset();
    }
}

// It goes on with a later task, and begins again if its screen has gone meanwhile. Nobody else is locked out by its end.
TEST_F(TutorialTest, AStoryHidesItselfForAStep) {
    constexpr uint32_t Arrival = 2;
    std::vector<SCENARIOEDITORBASE> pages(4);
    for (int i = 1; i < 4; ++i) pages[size_t(i)].speechId = i;
    pages[3].action = SCENARIOACTION::Pause;
    play.assets["Arrival"] = MakeTableFile(pages);
    play.assets["Arrival_ja.msg.bytes"] =
        WriteMessageFile({{1, EncodeMessageText("Page one")}, {2, EncodeMessageText("Page two")}, {3, EncodeMessageText("Page three")}});
    const auto readUntil = [&](const auto& isThere) {
        for (int taps = 0; taps < 30 && !isThere(); ++taps) {
            if (UIElementGlobalManager::Instance().GetElement(UIElement::Event::Btn_UIEventMain_BtnToushScreen))
                play.Tap(UIElement::Event::Btn_UIEventMain_BtnToushScreen);
            play.Wait(0.3f);
        }
        return isThere();
    };
    const auto waits = [&] { return tutorial().IsTriggerType(TutorialSystemManager::GachaAnswered); };
    for (const bool isGone : {false, true}) {
        SCOPED_TRACE(isGone);
        Start({{Phase, Command::PlayScenario, Arrival},
               {Phase, Command::WaitTrigger, 1},
               {Phase, Command::PlayScenario, Arrival},
               {Phase, Command::Finish, Next},
               {Next, Command::WaitTrigger, 1}},
              {{.triggerIndex = TutorialSystemManager::GachaAnswered, .autoFinishTime = -1}});
        tutorial().StartPhase(Phase);
        play.Sees("Page one");
        ASSERT_TRUE(readUntil(waits));
        EXPECT_TRUE(EventSystemController::Instance().Enabled());
        if (isGone) Global::sceneController().UnloadScene(SCENES::Event);
        play.Frames(5);
        tutorial().TutorialTriggerFinished(TutorialSystemManager::GachaAnswered);
        play.Sees(isGone ? "Page one" : "Page three");
        if (isGone) {
            tutorial().CancelTasks();  // the story does not hear of it
            ASSERT_TRUE(readUntil([&] { return tutorial().story == TutorialSystemManager::Story::IsHidden; }));
        } else {
            ASSERT_TRUE(readUntil([&] { return tutorial().nowPhaseId == Next; }));
        }
        ASSERT_TRUE(play.Until(waits));
        play.Wait(1);
        EXPECT_TRUE(EventSystemController::Instance().Enabled());
        tutorial().Reset();
    }
}

// What interrupts a dialog may begin with one.
TEST_F(TutorialTest, ADialogBeginsAnew) {
    SetRows(Accessor::TutorialHelpDialog, {TUTORIALHELPDIALOG(), TUTORIALHELPDIALOG()});
    Start({{Phase, Command::PlayDialog, 1}, {Phase, Command::Finish}});
    tutorial().StartPhase(Phase);
    const auto isOpen = [&] {
        const SceneObject* button = UIElementGlobalManager::Instance().GetElement(Btn_Dialog_BtnCLOSURE).GetSceneObject();
        return button && button->IsActive();
    };
    ASSERT_TRUE(play.Until(isOpen));
    play.Wait(1);
    tutorial().RestartPhase(Phase);
    play.Wait(1);
    EXPECT_TRUE(tutorial().IsRunningTutorial());
    EXPECT_TRUE(isOpen());
    play.Tap(Btn_Dialog_BtnCLOSURE);
    EXPECT_TRUE(play.Until([&] { return !tutorial().IsRunningTutorial(); }));
}

// Only who was asked can decline all explanations.
TEST_F(TutorialTest, AQuestionThatCannotBeAskedIsNotDeclined) {
    Start({{Phase, Command::TutorialSkipGuide, 100000}, {Phase, Command::Finish}});
    tutorial().StartPhase(Phase);
    EXPECT_TRUE(play.Until([&] { return !tutorial().IsRunningTutorial(); }));
    play.Wait(1);
    EXPECT_FALSE(Global::localData().IsTutorialFinished(TUTORIALPHASEID::Ep2_FirstScreenSkipPhaseId));
}

TEST_F(TutorialTest, ADialogIsReadToItsLastPage) {
    TUTORIALHELPDIALOG first, second;
    first.nextPage = 2;
    SetRows(Accessor::TutorialHelpDialog, {TUTORIALHELPDIALOG(), first, second});
    Start({{Phase, Command::PlayDialog, 1}, {Phase, Command::Finish}});
    int ends = 0;
    TutorialDialogManagerEpisodeSecond::OpenFirstScreenPhase(Phase, Owner::Nobody(), [&](bool) { ++ends; });
    play.Sees("1/2");
    play.Picture("TutorialDialog");
    play.Back();
    play.Wait(0.5f);
    EXPECT_EQ(ends, 0);
    play.Tap(Btn_Dialog_BtnNextPage);
    play.Sees("2/2");
    play.Tap(Btn_Dialog_BtnCLOSURE);
    play.Until([&] { return ends > 0; });
    EXPECT_EQ(ends, 1);
}

// In the camp it is there to be looked up.
TEST_F(TutorialTest, ALessonThatIsLookedUpCanBeClosedOnEachPage) {
    TUTORIALHELPDIALOG first, second;
    first.nextPage = 2;
    SetRows(Accessor::TutorialHelpDialog, {TUTORIALHELPDIALOG(), first, second});
    bool isClosed = false;
    Tutorial::TutorialSceneScript::Find()->OpenTutorialDialog(1, [&] { isClosed = true; }, true);
    play.Sees("1/2");
    play.Tap(Btn_Dialog_BtnCLOSURE);
    EXPECT_TRUE(play.Until([&] { return isClosed; }));
}

// What later chapters explain, to a player at home who has learnt only what came before.
class LaterLessons : public testing::Test {
protected:
    void ComeHome(int64_t finishedPhases) {
        play.ComeHome();
        play.server.Change([=](Sample::Game& game) {
            game.players.front().state.tutorial_progress_key = finishedPhases;
            game.players.front().state.tutorial_progress_key2 = 0;
        });
        Global::localData().UpdateTutorialProgress(finishedPhases);
        Global::localData().UpdateTutorialProgress2(0);
        tutorial().Startup();
    }
    void ComeHomeAgain() {
        play.GoTo(SCENES::CharacterList);
        Global::transitionController().ChangeScene(SCENES::HomeNavi);
        play.IsAt(SCENES::Home);
    }
    int ReadLessons() {
        int lessons = 0;
        for (play.Wait(2); tutorial().IsRunningTutorial() && lessons < 5; play.Wait(2), ++lessons) {
            play.Picture("lesson-" + std::to_string(++pictures));
            play.Tap(Btn_Dialog_BtnCLOSURE);
        }
        return lessons;
    }
    static TutorialSystemManager& tutorial() { return Singleton<TutorialSystemManager>::Instance(); }

    static constexpr int64_t AllButTheEndOfLessons = INT64_MAX ^ int64_t(1) << 59, FirstOnly = 1;
    static constexpr uint32_t Roads = TUTORIALPHASEID::Ep2_FirstHeroFateBranchPhaseId_2;
    int pictures = 0;
    Play play{{"Blank"}};
};

// "Two Roads" leaves a lesson for the home screen, which leads to them before it tells any news. Whoever ends the game in
// its middle finds it again.
TEST_F(LaterLessons, LeadFromHomeToTheHerosRoadsOnce) {
    play.furnish = [](Sample::Player& mia, Sample::Gains&) {
        Sample::OpenFateBranch(mia, Sample::Row(Accessor::Quest, uint32_t(QUEST::EP2First7)));
    };
    ComeHome(FirstOnly);
    DataUtility::SaveFateBranchTutorialPhaseId(Roads);
    ComeHomeAgain();
    play.Sees("Two roads");
    play.Tap(Btn_Dialog_BtnCLOSURE);
    play.IsAt(SCENES::CharacterCustomize);
    EXPECT_EQ(DataUtility::GetFateBranchTutorialPhase(), Roads);
    FollowPointer(play);
    play.IsAt(SCENES::FateBranch);
    EXPECT_EQ(DataUtility::GetFateBranchTutorialPhase(), 0u);
    EXPECT_EQ(ReadLessons(), 1);
    play.Tap("Type Boost");
    EXPECT_EQ(ReadLessons(), 1);
    play.Tap("Roads");
    EXPECT_EQ(ReadLessons(), 0);
    DataUtility::SaveFateBranchTutorialPhaseId(Roads);  // its quest is won again
    ComeHomeAgain();
    play.Wait(2);
    EXPECT_FALSE(play.Shows("Two roads"));
}

TEST_F(LaterLessons, KeepNoNewsBackWhenTheyShowNothing) {
    ComeHome(INT64_MAX);
    SetRows(Accessor::Tutorial, {TUTORIAL(), TUTORIAL{Roads, Command::Finish}});
    tutorial().Startup();
    DataUtility::SaveFateBranchTutorialPhaseId(Roads);
    GlobalData::Instance().login_message_list.push_back({.id = 77, .message = "The fair is open."});
    ComeHomeAgain();
    play.Sees("The fair is open.");
}

TEST_F(LaterLessons, KeepNoNewsBackWhenTheyWaitElsewhere) {
    ComeHome(AllButTheEndOfLessons);
    tutorial().StartPhase(TUTORIALPHASEID::Ep2_FirstScreenBattle1PhaseId);  // for a battle that never comes
    GlobalData::Instance().login_message_list.push_back({.id = 77, .message = "The fair is open."});
    ComeHomeAgain();
    play.Sees("The fair is open.");
}

// It waits for a lesson of its own before it asks for its offers.
TEST_F(LaterLessons, OpenTheShopOnItsFirstVisit) {
    ComeHome(FirstOnly);
    play.GoTo(SCENES::Shop);
    EXPECT_EQ(ReadLessons(), 1);
    play.Sees("Symbols");
    play.GoTo(SCENES::Camp);
    play.GoTo(SCENES::Shop);
    EXPECT_EQ(ReadLessons(), 0);
}

// What a beginner's quest has given is explained once, when the player is back.
TEST_F(LaterLessons, TellWhatBeginnersQuestsGive) {
    ComeHome(AllButTheEndOfLessons);
    for (const auto& [quest, title] : {std::pair(uint32_t(QUEST::BegginerExpTicket), "Star Primers"),
                                       {uint32_t(QUEST::BegginerStarScroll), "Star Scrolls"},
                                       {uint32_t(QUEST::BegginerStackEnemy), "What creatures leave"},
                                       {uint32_t(QUEST::BegginerSymbolFragment), "Fragments"}})
        for (const bool isFirst : {true, false}) {
            SCOPED_TRACE(title);
            Global::localData().temporary->lastClearQuestId = quest;
            play.GoTo(SCENES::Quest);
            if (isFirst) play.Sees(title);
            EXPECT_EQ(ReadLessons(), isFirst ? 1 : 0);
            play.GoTo(SCENES::CharacterList);
        }
}

// The hero whom the player has chosen fights the first battle, and its end leads the tutorial on.
using PreparedBattle = Battle::ShownBattle;
TEST_F(PreparedBattle, IsThatOfTheChosenHero) {
    constexpr uint32_t BattlePhase = TUTORIALPHASEID::BattlePhaseId;
    auto& tutorial = Singleton<TutorialSystemManager>::Instance();
    ASSERT_TRUE(play.Until(Tutorial::TutorialSceneScript::Find));
    Data::LocalSave::SetInt(Data::LocalSaveKey::TutorialCharacterSelect, 2);
    SetRows(Accessor::TutorialTrigger, {TUTORIALTRIGGER(), {.triggerIndex = TutorialSystemManager::BattleEnd, .autoFinishTime = -1}});
    SetRows(Accessor::Tutorial, {TUTORIAL(), TUTORIAL{BattlePhase, Command::BattleStartEpTwo, TUTORIALBATTLEDATA::Ep2_TutorialBattle_First},
                                 TUTORIAL{BattlePhase, Command::WaitTrigger, 1}, TUTORIAL{BattlePhase, Command::Finish}});
    tutorial.Startup();
    tutorial.StartPhase(BattlePhase);
    ASSERT_TRUE(play.Until([this] { return scene() && scene()->viewModel && view().stateId() == Battle::StateId::SelectCommand; }))
        << play.Screen();
    play.Picture("TutorialBattle");
    EXPECT_EQ(view().team(TeamId::Player).members[0]->data->uid, uint32_t(CHARACTER::EP2_Heroine_Tutorial));
    EXPECT_TRUE(play.Until([&] { return !tutorial.IsRunningTutorial(); }, 10'000)) << play.Screen();
    EXPECT_FALSE(Global::localData().alternativeParty);
}

// Who skips it is where the tutorial goes on, and stays there.
TEST_F(PreparedBattle, CanBeSkipped) {
    constexpr uint32_t BattlePhase = TUTORIALPHASEID::Battle2PhaseId, After = TUTORIALPHASEID::Ep2_GachaPhaseId;
    auto& tutorial = Singleton<TutorialSystemManager>::Instance();
    ASSERT_TRUE(play.Until(Tutorial::TutorialSceneScript::Find));
    SetRows(Accessor::TutorialTrigger, {TUTORIALTRIGGER(),
                                        {.triggerIndex = TutorialSystemManager::BattleEnd, .autoFinishTime = -1},
                                        {.triggerIndex = TutorialSystemManager::GachaAnswered, .autoFinishTime = -1}});
    SetRows(Accessor::Tutorial, {TUTORIAL(), TUTORIAL{BattlePhase, Command::BattleStartEpTwo, TUTORIALBATTLEDATA::Ep2_TutorialBattle_First},
                                 TUTORIAL{BattlePhase, Command::WaitTrigger, 1}, TUTORIAL{BattlePhase, Command::Finish, After},
                                 TUTORIAL{After, Command::ChangeScene, SCENES::TutorialGacha}, TUTORIAL{After, Command::WaitTrigger, 2}});
    Data::LocalSave::SetBool(Data::LocalSaveKey::Battle_IsAutomaticCommandSelectionEnabled_Quest, false);
    tutorial.Startup();
    tutorial.StartPhase(BattlePhase);
    ASSERT_TRUE(play.Until([this] { return scene() && scene()->viewModel && view().stateId() == Battle::StateId::SelectCommand; }))
        << play.Screen();
    // In the tutorial the back key asks whether to end the game, but a question has it for itself.
    play.Tap(UIElement::BattleUI::Btn_uiBattle02_BtnTutorialSkip);
    play.Sees("Skip this tutorial battle?");
    play.Wait(0.5f);
    play.Back();
    play.Wait(1);
    EXPECT_FALSE(play.Shows("Skip this tutorial battle?") || play.Shows("Quit the game?")) << play.Screen();
    play.Back();
    play.Sees("Quit the game?");
    play.Wait(0.5f);
    play.Back();
    play.SeesNot("Quit the game?");
    play.Tap(UIElement::BattleUI::Btn_uiBattle02_BtnTutorialSkip);
    play.Sees("Skip this tutorial battle?");
    play.Wait(0.5f);
    play.Tap(UIElement::CommonDialog::Btn_Dialog_BtnR02);
    play.Sees("Whose light walks with you?");
    play.Wait(3);
    play.IsAt(SCENES::TutorialGacha);
}

// Whomever a newcomer chooses, both fight on one side, and whoever must help them comes to either.
TEST(FirstParty, FightsTogether) {
    Play play({"Blank"});
    for (const auto& [companion, side] :
         {std::pair(CHARACTER::Varozavev, ArmyId::Law), {CHARACTER::Mirela, ArmyId::Law}, {CHARACTER::Corvessin, ArmyId::Chaos}})
        EXPECT_NE(ArmyId(RowOrEmpty(Accessor::Character, companion).army), ToOppositeSide(side)) << companion;
    for (const QUEST& quest : Accessor::Quest)
        if (quest.npcForced == 1) {
            const QUESTNPC& helper = RowOrEmpty(Accessor::QuestNpc, quest.npcIdList[0]);
            EXPECT_EQ(ArmyId(RowOrEmpty(Accessor::Character, helper.npcCharacterId).army), ArmyId::Neutral) << quest.uid;
        }
}

// No quest begins without somebody on either side.
TEST(FirstParty, HasTwoSides) {
    for (const char* companion : {"Varozavev", "Mirela", "Corvessin"}) {
        SCOPED_TRACE(companion);
        Play play({"Blank"});
        play.server.beginning = Sample::Server::Beginning::Tutorial;
        play.SignIn();
        play.GoTo(SCENES::TutorialGacha);
        play.Wait(1);
        play.Tap(companion);
        play.Wait(1);
        play.Tap(UIElement::TutorialGacha::Btn_CharacterDecide_BtnDecisionFinal);
        ASSERT_TRUE(play.Until([] { return Data::TutorialGachaData::Load() != nullptr; }));
        for (ArmyId army : {ArmyId::Law, ArmyId::Chaos})
            EXPECT_TRUE(Data::TutorialGachaData::Load()->GetSideById(army)->GetCharacter(0)) << int(army);
    }
}

// Nothing else can be touched meanwhile, and the touch reaches the control itself.
TEST(TutorialPlate, LeadsAFingerToTheControl) {
    Play play;
    play.ComeHome();
    auto& tutorial = Singleton<TutorialSystemManager>::Instance();
    SetRows(Accessor::Tutorial, {TUTORIAL(), TUTORIAL{Phase, Command::WaitTapTrigger, 1}, TUTORIAL{Phase, Command::Finish}});
    SetRows(
        Accessor::TutorialTrigger,
        {TUTORIALTRIGGER(),
         {.triggerIndex = TUTORIALENUMERATION::Trigger_Common_MenuButton, .duplicateIndex = -1, .autoFinishTime = -1, .maskRadius = 90}});
    tutorial.Startup();
    tutorial.StartPhase(Phase);
    play.Wait(1);
    play.Picture("TutorialPlate");
    auto touch = [&](Vector2 place) {
        Input& input = GetInput(Singleton<World>::Instance());
        input.FingerDown(0, place);
        play.Frames(3);
        input.FingerUp(0, place);
        play.Wait(0.5f);
    };
    const UIElementObject menu = UIElementGlobalManager::Instance().GetElement(UIElement::CommonGlobalMenu::Tog_uiMainmenu01_BtnMenu);
    const bool wasOn = menu.GetComponent<Toggle>()->IsOn();
    const Vector2 place(menu.GetSceneObject()->GetWorldMatrix().TransformPoint(Vector3(menu.GetSceneObject()->GetRect().Center())));
    touch(place + Vector2{-400, -200});
    EXPECT_TRUE(tutorial.IsRunningTutorial());
    play.Back();
    play.Sees("Quit the game?");
    play.Tap(UIElement::CommonDialog::Btn_Dialog_BtnL02);
    play.Wait(0.5f);
    touch(place);
    EXPECT_FALSE(tutorial.IsRunningTutorial());
    EXPECT_NE(menu.GetComponent<Toggle>()->IsOn(), wasOn);

    // Without the control, nobody could touch anything any more.
    tutorial.StartPhase(Phase);
    play.Frames(5);
    EXPECT_TRUE(tutorial.IsRunningTutorial());
    Global::sceneController().UnloadScene(SCENES::CommonGlobalMenu, {}, true);
    EXPECT_TRUE(play.Until([&] { return !tutorial.IsRunningTutorial(); }));
}

TEST(TutorialPlate, ShowsAMarkWhereItIs) {
    Play play;
    play.ComeHome();
    play.Wait(1);
    const UIElementObject mark = UIElementGlobalManager::Instance().GetElement(UIElement::CommonGlobalMenu::Img_Quest_Notice);
    mark.SetActive(true);
    auto& plate = *Tutorial::TutorialSceneScript::Find()->tutorialPlate;
    plate.DuplicateObject(
        {.element = {UIElement::CommonGlobalMenu::Btn_Quest_Button}, .additional = {{UIElement::CommonGlobalMenu::Img_Quest_Notice}}}, {});
    play.Frames(3);
    const SceneObject* copy =
        Tutorial::TutorialSceneScript::Find()->GetObject(EvTr_uiTutorialfocusparts00_uiTutorialfocusmaskBase00)->Find("Notice");
    ASSERT_TRUE(copy);
    EXPECT_LT((copy->GetPosition() - mark.GetSceneObject()->GetPosition()).Length(), 1);
}

// Whose place in a party the player has never seen is asked for before the party is.
TEST(TutorialPlate, WakesTheTeamsButton) {
    Play play;
    play.ComeHome();
    play.Wait(1);
    auto& tutorial = Singleton<TutorialSystemManager>::Instance();
    SetRows(Accessor::Tutorial, {TUTORIAL(), TUTORIAL{Phase, Command::WaitTapTrigger, 1}});
    SetRows(
        Accessor::TutorialTrigger,
        {TUTORIALTRIGGER(),
         {.triggerIndex = TUTORIALENUMERATION::Trigger_Common_TeamButton, .duplicateIndex = -1, .autoFinishTime = -1, .maskRadius = 90}});
    tutorial.Startup();
    // As until the home screen has told its news.
    UIElementGlobalManager::Instance().GetElement(UIElement::CommonGlobalMenu::Btn_Team_Button).SetButtonEnabled(false);
    tutorial.StartPhase(Phase);
    FollowPointer(play);
    EXPECT_FALSE(tutorial.IsRunningTutorial());
}

// Above what lies at the screen's upper edge, nobody would see it.
TEST(TutorialPlate, PointsFromBelowWhenItIsTold) {
    Play play;
    play.ComeHome();
    Tutorial::TutorialSceneScript::Find()->tutorialPlate->DuplicateObject(
        {.element = {UIElement::CommonGlobalMenu::Btn_Quest_Button}, .isUpsideDown = true}, {});
    play.Wait(0.5f);
    const SceneObject& pointer =
        *UIElementGlobalManager::Instance().GetElement(AnimGrp_uiTutorialfocusmaskBase00_uitutorialtoucharrowset01).GetSceneObject();
    EXPECT_LT(pointer.Find("Arrow")->GetPosition().y, pointer.GetPosition().y);
}

// In the tutorial the back key asks whether to end the game; what lies over it has the key for itself.
TEST_F(PreparedBattle, TheBackKeyAnswersTheQuestionThatIsOpen) {
    constexpr uint32_t BattlePhase = TUTORIALPHASEID::Battle2PhaseId;
    auto& tutorial = Singleton<TutorialSystemManager>::Instance();
    ASSERT_TRUE(play.Until(Tutorial::TutorialSceneScript::Find));
    SetRows(Accessor::TutorialTrigger, {TUTORIALTRIGGER(), {.triggerIndex = TutorialSystemManager::BattleEnd, .autoFinishTime = -1}});
    SetRows(Accessor::Tutorial, {TUTORIAL(), TUTORIAL{BattlePhase, Command::BattleStartEpTwo, TUTORIALBATTLEDATA::Ep2_TutorialBattle_First},
                                 TUTORIAL{BattlePhase, Command::WaitTrigger, 1}});
    Data::LocalSave::SetBool(Data::LocalSaveKey::Battle_IsAutomaticCommandSelectionEnabled_Quest, false);
    tutorial.Startup();
    tutorial.StartPhase(BattlePhase);
    ASSERT_TRUE(play.Until([this] { return scene() && scene()->viewModel && view().stateId() == Battle::StateId::SelectCommand; }))
        << play.Screen();
    play.Tap(UIElement::BattleUI::Btn_uiBattle02_BtnTutorialSkip);
    play.Sees("Skip this tutorial battle?");
    play.Wait(0.5f);
    play.Back();
    play.SeesNot("Skip this tutorial battle?");
    EXPECT_FALSE(play.Shows("Quit the game?"));
    tutorial.Reset();  // whoever leaves it now has their own party at home
    EXPECT_FALSE(Global::localData().alternativeParty);
}

class FirstCompanion : public testing::Test {
protected:
    FirstCompanion() {
        play.server.beginning = Sample::Server::Beginning::Tutorial;
        play.SignIn();
    }
    void Open() {
        Global::transitionController().ChangeScene(SCENES::TutorialGacha);
        play.IsAt(SCENES::TutorialGacha);
        play.Wait(1);
    }
    Play play{{"Blank"}};
};

// Each by a touch of the name, until the back key or the button takes the choice back.
TEST_F(FirstCompanion, IsWhomeverAFingerTouches) {
    Open();
    const auto canDecide = [] {
        const auto* button = UIElementGlobalManager::Instance()
                                 .GetElement(UIElement::TutorialGacha::Btn_CharacterDecide_BtnDecisionFinal)
                                 .GetComponent<Selectable>();
        return button && button->IsActive() && button->IsInteractable();
    };
    for (const char* name : {"Varozavev", "Mirela", "Corvessin"}) {
        SCOPED_TRACE(name);
        play.Tap(name);
        play.Wait(1);
        EXPECT_TRUE(canDecide());
        if (name[0] == 'M') play.Back();
        else play.Tap(UIElement::TutorialGacha::Btn_CharacterDecide_ReturnBtn);
        play.Wait(1);
        EXPECT_FALSE(canDecide());
    }
}

// Once the server has been asked, there is nothing to take back.
TEST_F(FirstCompanion, IsChosenOnce) {
    Open();
    play.Tap("Corvessin");
    play.Wait(1);
    Sample::Hold late(play.server, "/api/gacha/tutorialep2");
    play.Tap(UIElement::TutorialGacha::Btn_CharacterDecide_BtnDecisionFinal);
    EXPECT_TRUE(play.Until([&] { return late.HasCome(); }));
    play.Back();
    play.Wait(1);
    EXPECT_FALSE(play.Shows("Mirela")) << play.Screen();
}

// Whoever else comes along with the chosen one, and in whatever order the server names them.
TEST_F(FirstCompanion, FightsBesideTheHero) {
    using Ids = std::vector<int32_t>;
    for (const Ids& drawn : {Ids{10001802, 10000201, 10000701}, Ids{10000201, 10000701, 10001802}}) {
        SCOPED_TRACE(drawn[0]);
        std::string sent;
        play.server.interrupt = [&](const std::string& path, const std::string& body) -> std::optional<std::pair<int, std::string>> {
            if (path == "/api/party/set") {
                sent = body;
                return std::pair(200, std::string(R"({"result_code":"0"})"));
            }
            if (path != "/api/gacha/tutorialep2") return std::nullopt;
            std::string units, bases;
            for (int32_t id : drawn) {
                units +=
                    (units.empty() ? "" : ",") + JsonMapper::ToJson(NwoCharacter{.id = id / 10, .char_id = id, .rarelity = 3, .level = 1});
                bases += (bases.empty() ? "" : ",") + std::string(R"({"character_base_id":)") + std::to_string(id / 100) + "}";
            }
            return std::pair(200, R"({"result_code":"0","replace":{"gacha_result_list":[]},"insert":{"character_list":[)" + units +
                                      R"(],"character_base_list":[)" + bases + "]}}");
        };
        Open();
        play.Tap("Corvessin");
        play.Wait(1);
        play.Tap(UIElement::TutorialGacha::Btn_CharacterDecide_BtnDecisionFinal);
        ASSERT_TRUE(play.Until([&] { return !sent.empty(); }));
        const auto request = JsonMapper::ToObject<ApiPartySet::Request>(sent);
        ASSERT_TRUE(request) << sent;
        auto name = [&](const auto& members) {
            std::set<uint32_t> units;
            for (const auto& member : members)
                if (const auto* unit = Global::localData().characters.Find(member.user_character_id)) units.insert((*unit)->uid);
            return units;
        };
        EXPECT_EQ(request->side_priority, 2);
        EXPECT_EQ(name(request->update_party_info.chaos), (std::set<uint32_t>{CHARACTER::EP2_Hero, 10001802})) << sent;
        EXPECT_EQ(name(request->update_party_info.law), (std::set<uint32_t>{10000201, 10000701})) << sent;
        Global::transitionController().ChangeScene(SCENES::Blank);
        play.IsAt(SCENES::Blank);
    }
}

}  // namespace
}  // namespace Orvane
