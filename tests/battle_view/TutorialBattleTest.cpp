#include "ShownBattle.h"

#include "TableRows.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle/factors/Factor.h"
#include "data/Temporary.h"
#include "data/TutorialSystemManager.h"
#include "story/tutorial/TutorialSceneScript.h"
#include "tables/Tutorial.h"

namespace Orvane::Battle {

using Row = TUTORIALCOMMAND;
using Kind = TUTORIALENUMERATION;

class TutorialBattle : public ShownBattle {
protected:
    static constexpr uint32_t Phase = TUTORIALPHASEID::Ep2_FirstScreenBattle1PhaseId, Next = TUTORIALPHASEID::Ep2_FirstScreenBattle2PhaseId;

    static TutorialSystemManager& tutorial() { return Singleton<TutorialSystemManager>::Instance(); }
    void Explain(std::vector<TUTORIAL> rows, std::vector<uint32_t> triggers = {}) {
        ASSERT_TRUE(play.Until(Tutorial::TutorialSceneScript::Find));
        rows.insert(rows.begin(), TUTORIAL());
        SetRows(Accessor::Tutorial, rows);
        std::vector<TUTORIALTRIGGER> waits(1);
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
    Explain({{Phase, Row::WaitTrigger, 1}, {Phase, Row::WaitTrigger, 2}, {Phase, Row::SettingQuestId, 5}, {Phase, Row::Finish}},
            {Kind::Trigger_Battle_WaitTurnEnd, Kind::Trigger_Battle_WaitWaveEnd});
    Watch([this] { return view().stateId() == StateId::Result; });
    EXPECT_EQ(selectedQuest(), 5u) << Visited();
}

// Strengthened for a while, and kept from changing sides; whoever loses begins again elsewhere, and whoever wins goes on.
TEST_F(TutorialBattle, TheOutcomeDecidesHowItGoesOn) {
    constexpr uint32_t AttackUp = 1001;
    for (const bool wins : {true, false}) {
        SCOPED_TRACE(wins);
        Global::localData().temporary->SetCurrentSelectedQuestId(0);
        SetOwnParty(wins ? 60 : 1);
        Start(Data::Battle::Quest(82, {Wave({30000900}, wins ? 1 : 60)}, 0));
        SetRows(Accessor::TutorialPhaseId, {TUTORIALPHASEID(), {.uid = Phase, .mainPhase = 1, .interruptedPhaseId = Next}, {.uid = Next, .mainPhase = 1}});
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
        auto has = [&](size_t member) {
            for (const Factor* factor : battle().model->team(TeamId::Player).members[member]->status->factors)
                if (factor->data.uid == AttackUp) return true;
            return false;
        };
        Watch([] { return tutorial().IsTriggerType(TutorialSystemManager::GachaAnswered); });
        EXPECT_TRUE(has(0) && has(1));
        EXPECT_TRUE(battle().model->team(TeamId::Player).status.isReverseRushLocked && view().team(TeamId::Player).status.isReverseRushLocked);
        tutorial().TutorialTriggerFinished(TutorialSystemManager::GachaAnswered);
        play.Frames(4);
        EXPECT_TRUE(has(0) && !has(1));
        EXPECT_FALSE(view().team(TeamId::Player).status.isReverseRushLocked);
        Watch();
        play.Frames(5);
        EXPECT_EQ(selectedQuest(), wins ? 5u : 0u) << Visited();
        EXPECT_EQ(tutorial().nowPhaseId, wins ? Phase : Next) << Visited();
        EXPECT_TRUE(tutorial().IsTriggerType(TutorialSystemManager::GachaAnswered));
        tutorial().Reset();
        ASSERT_TRUE(HasClosed());
    }
}

}  // namespace Orvane::Battle
