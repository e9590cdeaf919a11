#include "BattleFixture.h"

#include "battle/command/Effect.h"

namespace Orvane::Battle {

using BattleTest = BattleFixture;

TEST_F(BattleTest, NormalAttacksWinAQuestOfOneWave) {
    auto battle = Start({.player{{.attack = 500}, {.uid = 10000102}}, .waves{{{.hp = 900}, {.hp = 300}}}});
    EXPECT_EQ(StateId::SelectCommand, battle->model->stateId());
    Play(*battle);
    EXPECT_EQ(StateId::End, battle->model->stateId());
    EXPECT_TRUE(battle->model->progress->hasPlayerWon);
    EXPECT_TRUE(battle->model->team(TeamId::Enemy).isAllDead);
}

TEST_F(BattleTest, AWeakTeamLoses) {
    auto battle = Start({.player{{.hp = 50, .attack = 1}}, .waves{{{.hp = 100'000, .attack = 500}}}});
    Play(*battle);
    EXPECT_EQ(StateId::End, battle->model->stateId());
    EXPECT_TRUE(battle->model->progress->hasPlayerLost());
}

}  // namespace Orvane::Battle
