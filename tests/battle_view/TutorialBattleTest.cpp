/*
 * Plays battles beside a scripted lesson and looks at how the two act on each other. The first
 * three tests write the lesson themselves: its rows must be in the tables before the manager
 * starts its phase, and the battle then runs while the lesson waits for triggers. How far it has
 * come is read from outside, by the selected quest id and the trigger it waits for. The last two
 * start a quest through the server with the game's own lessons unread, and restart the game to see
 * that the lesson or the victory outlasts it.
 */
#include "ShownBattle.h"

#include "Challenge.h"
#include "LeaveResult.h"
#include "TableRows.h"
#include "battle/BattleSave.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle/factors/Factor.h"
#include "battle_view/hud/BattleUISceneScript.h"
#include "battle_view/hud/SystemMenu.h"
#include "core/SceneController.h"
#include "data/LocalSave.h"
#include "data/Temporary.h"
#include "data/TutorialSystemManager.h"
#include "net/api/Quest.h"
#include "sample/Game.h"
#include "scenes/Tutorial.h"
#include "screens/common/StartBattle.h"
#include "story/tutorial/TutorialSceneScript.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"
#include "tables/Tutorial.h"

namespace Orvane::Battle {

using Row = TUTORIALCOMMAND;
using Kind = TUTORIALENUMERATION;

// Phase is the one that Explain starts. Next has a part only in the test that gives Phase
// somewhere to go after a defeat.
class TutorialBattle : public ShownBattle {
protected:
    static constexpr uint32_t Phase = TUTORIALPHASEID::Ep2_FirstScreenBattle1PhaseId, Next = TUTORIALPHASEID::Ep2_FirstScreenBattle2PhaseId;

    static TutorialSystemManager& tutorial() { return Singleton<TutorialSystemManager>::Instance(); }
    // Waits for the tutorial scene, fills both tables and starts the phase, so it has to be called
    // after Start. The assertion leaves only this method, not the test that called it.
    void Explain(std::vector<TUTORIAL> rows, std::vector<uint32_t> triggers = {}) {
        ASSERT_TRUE(play.Until(Tutorial::TutorialSceneScript::Find));
        // An empty row goes in front, so the first row given stands at index 1.
        rows.insert(rows.begin(), TUTORIAL());
        SetRows(Accessor::Tutorial, rows);
        std::vector<TUTORIALTRIGGER> waits(1);
        // Index 0 is taken by an empty row here too, so WaitTrigger 1 means the first trigger in
        // the list and WaitTrigger 2 the second.
        for (uint32_t trigger : triggers) waits.push_back({.triggerIndex = trigger, .duplicateIndex = -1, .autoFinishTime = -1});
        SetRows(Accessor::TutorialTrigger, waits);
        tutorial().Startup();
        tutorial().StartPhase(Phase);
    }
    static uint32_t selectedQuest() { return Global::localData().temporary->currentSelectedQuestId(); }
};

// The end of a wave is shown in the frame after that of its last turn.
TEST_F(TutorialBattle, NoMomentIsMissed) {
    SetOwnParty(60);
    Start(Data::Battle::Quest(81, {Wave({30000900}, 1)}, 0));
    // The quest id is set behind both waits. It becomes 5 only if the lesson got past the end of
    // the turn and then the end of the wave.
    Explain({{Phase, Row::WaitTrigger, 1}, {Phase, Row::WaitTrigger, 2}, {Phase, Row::SettingQuestId, 5}, {Phase, Row::Finish}},
            {Kind::Trigger_Battle_WaitTurnEnd, Kind::Trigger_Battle_WaitWaveEnd});
    Watch([this] { return view().stateId() == StateId::Result; });
    EXPECT_EQ(selectedQuest(), 5u) << Visited();
}

// Whoever has left the choice to the computer reads a lesson in peace, be it before the first turn or the second wave.
TEST_F(TutorialBattle, ALessonGivesTheChoiceBackToThePlayer) {
    // Each moment comes with the wave in which the player should be choosing: the start of a turn
    // still belongs to wave 1, while the end of the first wave leads to wave 2.
    for (const auto& [moment, wave] : {std::pair(Kind::Trigger_Battle_WaitTurnStart, 1), {Kind::Trigger_Battle_WaitWaveEnd, 2}}) {
        Data::LocalSave::SetBool(Data::LocalSaveKey::Battle_IsAutomaticCommandSelectionEnabled_Quest, true);
        SetOwnParty(60);
        Start(Data::Battle::Quest(81, {Wave({30000900}, 1), Wave({30000900}, 1)}, 0));
        // The second wait is for something this battle does not bring about, so the lesson stands
        // still there. Seeing it wait for GachaAnswered shows that the moment before it has come.
        Explain({{Phase, Row::WaitTrigger, 1}, {Phase, Row::WaitTrigger, 2}}, {moment, TutorialSystemManager::GachaAnswered});
        Watch([this] {
            return tutorial().IsTriggerType(TutorialSystemManager::GachaAnswered) && view().stateId() == StateId::SelectCommand;
        });
        // Time passes without any input. If the computer still chose, the state would have moved
        // on from SelectCommand by now.
        play.Wait(3);
        EXPECT_EQ(view().stateId(), StateId::SelectCommand) << Visited();
        EXPECT_EQ(view().progress->waveCount(), wave);
        // Nor does it come back after a kill.
        EXPECT_FALSE(Data::LocalSave::GetBool(Data::LocalSaveKey::Battle_IsAutomaticCommandSelectionEnabled_Quest));
        // Both rounds share one manager, so the waiting lesson is dropped before this battle is
        // given up and the next begins.
        tutorial().Reset();
        view().progress->Resign();
        Watch();
        ASSERT_TRUE(HasClosed());
    }
}

// Strengthened for a while, and kept from changing sides; whoever loses begins again elsewhere, and whoever wins goes on.
TEST_F(TutorialBattle, TheOutcomeDecidesHowItGoesOn) {
    constexpr uint32_t AttackUp = 1001;
    for (const bool wins : {true, false}) {
        SCOPED_TRACE(wins);
        // The winning round leaves 5 behind, and the losing one expects 0, so the id is cleared
        // each time.
        Global::localData().temporary->SetCurrentSelectedQuestId(0);
        // Levels decide the outcome: 60 against 1 wins, 1 against 60 loses.
        SetOwnParty(wins ? 60 : 1);
        Start(Data::Battle::Quest(82, {Wave({30000900}, wins ? 1 : 60)}, 0));
        // interruptedPhaseId is where the branch on the result leads after a defeat. The phases
        // must be in the table before Explain starts the first of them.
        SetRows(Accessor::TutorialPhaseId,
                {TUTORIALPHASEID(), {.uid = Phase, .mainPhase = 1, .interruptedPhaseId = Next}, {.uid = Next, .mainPhase = 1}});
        // The lesson strengthens two members and locks the sides at the start of a turn, then
        // halts at trigger 2 until the test releases it. After that it weakens the second member,
        // unlocks the sides and waits for the result. A victory goes on to quest id 5 and the last
        // wait of Phase; a defeat goes to Next, which waits for the same trigger.
        Explain({{Phase, Row::WaitTrigger, 1},
                 {Phase, Row::AddFactor_Player1, AttackUp},
                 {Phase, Row::AddFactor_Player2, AttackUp},
                 {Phase, Row::SideChangeLock},
                 {Phase, Row::WaitTrigger, 2},
                 {Phase, Row::RemoveFactor_Player2, AttackUp},
                 {Phase, Row::SideChangeUnLock},
                 {Phase, Row::ProgressBranch_BattleResult_IsWon, 1},
                 {Phase, Row::SettingQuestId, 5},
                 {Phase, Row::WaitTrigger, 2},
                 {Next, Row::WaitTrigger, 2}},
                {Kind::Trigger_Battle_WaitTurnStart, TutorialSystemManager::GachaAnswered});
        // Looks in the battle's own model, not in the view, for a factor with the uid that the
        // lesson added.
        auto has = [&](size_t member) {
            for (const Factor* factor : battle().model->team(TeamId::Player).members[member]->status->factors)
                if (factor->data.uid == AttackUp) return true;
            return false;
        };
        // It returns false so that it can be put into a watch for what it does and never ends that
        // watch itself. The HUD or its menu may not be there yet, hence the checks.
        auto goesOn = [] {  // each lesson gives the choice back to the player, who gives it away again
            if (auto* hud = Global::sceneController().FindSceneBase<BattleUISceneScript>(SCENES::BattleUI); hud && hud->systemMenu)
                hud->systemMenu->SetAutomatic(true);
            return false;
        };
        // goesOn stands first, so it runs at each check before the trigger is asked about.
        Watch([&] { return goesOn() || tutorial().IsTriggerType(TutorialSystemManager::GachaAnswered); });
        EXPECT_TRUE(has(0) && has(1));
        // The lock has to reach both the model, which decides the battle, and the view, which
        // shows it.
        EXPECT_TRUE(battle().model->team(TeamId::Player).status.isReverseRushLocked &&
                    view().team(TeamId::Player).status.isReverseRushLocked);
        // The test answers the trigger itself, and the few frames after it let the lesson run on
        // to its next wait.
        tutorial().TutorialTriggerFinished(TutorialSystemManager::GachaAnswered);
        play.Frames(4);
        // Only the second member's factor was removed, so the first must still have its own.
        EXPECT_TRUE(has(0) && !has(1));
        EXPECT_FALSE(view().team(TeamId::Player).status.isReverseRushLocked);
        Watch(goesOn);
        play.Frames(5);
        // After a victory the id is 5 and the phase is still Phase; after a defeat the id is still
        // 0 and the phase is Next.
        EXPECT_EQ(selectedQuest(), wins ? 5u : 0u) << Visited();
        EXPECT_EQ(tutorial().nowPhaseId, wins ? Phase : Next) << Visited();
        EXPECT_TRUE(tutorial().IsTriggerType(TutorialSystemManager::GachaAnswered));
        tutorial().Reset();
        ASSERT_TRUE(HasClosed());
    }
}

// Whoever lets the computer choose reads of the first fight as a Morva in peace, and once more when the game was killed meanwhile.
TEST(FirstFightAsMorva, WaitsForWhoeverReadsOfIt) {
    Play play;
    play.server.beginning = Sample::Server::Beginning::Veteran;
    play.furnish = [](Sample::Player& mia, Sample::Gains&) {
        // Progress is a set of bits, one for each phase at its shiftSize. Clearing these two makes
        // their lessons unread again. The 1 is widened to 64 bits first, since a shift of 32 or
        // more would not fit an int.
        for (uint32_t lesson : {TUTORIALPHASEID::Ep2_FirstScreenRaidBattlePhaseId, TUTORIALPHASEID::Ep2_FirstScreenSkipPhaseId})
            mia.state.tutorial_progress_key &= ~(int64_t(1) << RowOrEmpty(Accessor::TutorialPhaseId, lesson).shiftSize);
        // The list is built anew: each story quest before EP2First6 counts as cleared once, and
        // EP2First6 itself is not in it.
        mia.state.quest_list.clear();
        for (const QUEST& quest : Accessor::Quest)
            if (quest.questType == QUESTENUMERATION::TypeStory && quest.uid < QUEST::EP2First6)
                mia.state.quest_list.push_back({.quest_id = int32_t(quest.uid), .clear_count = 1});
    };
    play.ComeHomeFromTitle();
    LetThemFight();
    Data::LocalData& player = Global::localData();
    player.temporary->SetCurrentSelectedQuestId(QUEST::EP2First6);
    const Data::Party& party = *player.parties.at(0);
    ApiQuestMorvastart start;
    start.request.quest_id = int32_t(QUEST::EP2First6);
    start.request.side_priority = 1;
    // The price comes from the quest's own row, so the request follows the table when that
    // changes.
    start.request.use_stamina = RowOrEmpty(Accessor::Quest, QUEST::EP2First6).conditions[0].num;
    start.request.law_party_character_uid_list = party.sides[0].CreateServerIdList(true);
    start.request.chaos_party_character_uid_list = party.sides[1].CreateServerIdList(true);
    StartBattle(std::move(start), BattleOf<ApiQuestMorvastart>(), Owner::Nobody(),
                [](ApiQuestMorvastart& refused) { ADD_FAILURE() << refused.Result(); });
    play.SkipStory();
    // The second round restarts the game in the middle of the fight and says Yes to going on with
    // it. The same lesson must appear again.
    for (const bool isKilled : {false, true}) {
        if (isKilled) {
            play.Restart();
            play.StartGame();
            play.Tap("Yes");
        }
        play.Sees("Your Morva has a body");
        play.Wait(3);
        // The scene is looked up in each round, because a pointer from before the restart would be
        // of no use.
        const auto* battle = Global::sceneController().FindSceneBase<BattleSceneScript>(SCENES::Battle);
        ASSERT_TRUE(battle && battle->viewModel);
        // Still choosing in turn 1 after the wait: nobody has acted while the lesson was open.
        EXPECT_EQ(battle->viewModel->stateId(), StateId::SelectCommand);
        EXPECT_EQ(battle->viewModel->progress->turnCount, 1);
    }
}

// The network goes while the first quest's battle is explained, and the game is closed after the last blow. Earlier versions
// left another record of it.
struct FirstQuest : testing::TestWithParam<BattleSave::State> {};
INSTANTIATE_TEST_SUITE_P(Kept, FirstQuest, testing::Values(BattleSave::State::Battle, BattleSave::State::WaitingBattleFinish));

TEST_P(FirstQuest, StaysWonWhenTheNetworkGoesInItsLesson) {
    constexpr int32_t LightOnTheHill = 12010100;
    Play play;
    play.server.beginning = Sample::Server::Beginning::Veteran;
    play.furnish = [](Sample::Player& mia, Sample::Gains&) {
        for (uint32_t lesson : {TUTORIALPHASEID::Ep2_FirstScreenBattle1PhaseId, TUTORIALPHASEID::Ep2_FirstScreenSkipPhaseId})
            mia.state.tutorial_progress_key &= ~(int64_t(1) << RowOrEmpty(Accessor::TutorialPhaseId, lesson).shiftSize);
        // The quest is taken out of the cleared ones, so that finding it cleared at the end can
        // only come from this battle.
        std::erase_if(mia.state.quest_list, [](const NwoQuestInfo& quest) { return quest.quest_id == LightOnTheHill; });
    };
    play.ComeHomeFromTitle();
    LetThemFight();
    Global::localData().temporary->SetCurrentSelectedQuestId(LightOnTheHill);
    ApiQuestStart start;
    start.request = {.quest_id = LightOnTheHill, .party_no = 1, .use_stamina = 6, .start_side_priority = 1};
    StartBattle(std::move(start), BattleOf<ApiQuestStart>(), Owner::Nobody(),
                [](ApiQuestStart& refused) { ADD_FAILURE() << refused.Result(); });
    play.SkipStory();
    play.Sees("Skills fill the element gauges");
    play.Wait(1);
    // From here on the server answers 500 with an empty body, whatever it is asked, so the victory
    // cannot be reported.
    play.server.interrupt = [](const std::string&, const std::string&) { return std::optional(std::pair(500, std::string())); };
    play.Tap(UIElement::Tutorial::Btn_Dialog_BtnCLOSURE);
    // The choice is handed to the computer once the dialog is closed, and the battle then runs to
    // its victory without further taps.
    Global::sceneController().FindSceneBase<BattleUISceneScript>(SCENES::BattleUI)->systemMenu->SetAutomatic(true);
    play.Sees("Victory!");
    BattleSave::Battle& save = Global::battleSaveData();
    // The game itself leaves State::Battle. For the first parameter the next lines change nothing;
    // for the second they put WaitingBattleFinish in its place.
    EXPECT_EQ(save.state, BattleSave::State::Battle);
    save.state = GetParam();
    save.Save();
    // The server must answer again before the restart, or the resumed game could not hand in its
    // victory.
    play.server.interrupt = {};
    play.Restart();
    play.StartGame();
    play.Sees("If not, ");
    play.Tap("Yes");
    // Each try first leaves whatever result is shown and then asks the server's own record, not
    // the client's.
    auto isCleared = [&] {
        LeaveResult(play);
        bool found = false;
        play.server.Change([&](Sample::Game& game) { found = game.players.front().HasCleared(LightOnTheHill); });
        return found;
    };
    EXPECT_TRUE(play.Until(isCleared, 5000)) << play.Screen();
}

}  // namespace Orvane::Battle
