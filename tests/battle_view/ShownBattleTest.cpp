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

}  // namespace Orvane::Battle
