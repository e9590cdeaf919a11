#include "ShownBattle.h"

#include "battle/Progress.h"

namespace Orvane::Battle {

TEST_F(ShownBattle, AQuestIsWon) {
    SetOwnParty(40);
    Start(Data::Battle::Quest(77, {Wave({30000100, 30000200}, 5), Wave({30000900}, 10)}, 0));
    Watch();
    EXPECT_TRUE(Visited().starts_with("Initialize Begin WaveBegin TurnBegin SymbolActivate SelectCommand RunCommand TurnEnd")) << Visited();
    EXPECT_TRUE(Visited().ends_with("TurnEnd WaveEnd Win Result End")) << Visited();
    EXPECT_EQ(std::vector<std::string>{"/api/quest/finish"}, requests);
}

TEST_F(ShownBattle, AVictoryThatWasInterruptedCountsOnce) {
    SetOwnParty(60);
    Start(Data::Battle::Quest(78, {Wave({30000100}, 1)}, 0));
    Watch([this] { return view().stateId() == StateId::Win; });
    KillAndResume();
    Watch();
    EXPECT_EQ("Initialize Begin WaveBegin Win Result End", Visited());
    EXPECT_EQ(std::vector<std::string>{"/api/quest/finish"}, requests);
}

TEST_F(ShownBattle, WhoeverGivesUpHasLost) {
    SetOwnParty(1);
    Start(Data::Battle::Quest(79, {Wave({30000900}, 60)}, 0));
    Watch([this] { return view().stateId() == StateId::RunCommand; });
    view().progress->Resign();
    Watch();
    EXPECT_TRUE(Visited().ends_with("RunCommand Resign End")) << Visited();
    EXPECT_EQ(std::vector<std::string>{"/api/quest/retire"}, requests);
}

}  // namespace Orvane::Battle
