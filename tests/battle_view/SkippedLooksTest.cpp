// How somebody stands after turns that were not shown.
#include "battle/BattleFixture.h"
#include "battle/Mirror.h"
#include "battle_view/flow/SimulatedEffectActivator.h"
#include "tables/Battle.h"

namespace Orvane::Battle {

struct SkippedLooksTest : BattleFixture {};

TEST_F(SkippedLooksTest, KeepThePoseOfADirection) {
    // The named row stands at index 1, behind an empty one, and actionId 1 below picks it.
    SetRows(Accessor::BattleDirectionAction, {{}, {.name = TextOf("Sing")}});
    auto battle = Start({.player{{}}, .waves{{{}}}});
    Follow(*battle);
    Character& singer = Member(*battle, TeamId::Player, 0);
    EffectChangeIdleCondition pose;
    pose.Set(&singer, &singer);
    pose.isEnabled = true;
    pose.actionId = 1;
    SkippedLooks looks;
    // The activator writes to looks under the character's address, so the result is read with the
    // same singer that Set was given.
    SimulatedEffectActivator(static_cast<ViewModel&>(*battle->viewModel), looks).ChangeIdleCondition(pose);
    EXPECT_EQ(looks.byCharacter[&singer].idleEvent, "Sing");
}

}  // namespace Orvane::Battle
