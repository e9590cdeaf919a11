/*
 * Checks that a unit's own talents name a character as their owner, and neither a skill nor a
 * symbol.
 */
#include "BattleFixture.h"

#include "battle/factors/Factor.h"

namespace Orvane::Battle {

using FactorOwners = BattleFixture;

TEST_F(FactorOwners, AUnitsOwnTalentsAreItsOwn) {
    AddFactor({.uid = 1, .category = FACTORCATEGORY::HealRate});
    for (uint32_t type : {1u, 2u, 3u})  // skill, symbol, character
        AddCondition({.uid = type, .parameters{1, type}, .category = BATTLECONDITIONCATEGORY::FactorOwnerInformation});
    auto battle = Start({.player{{.factors{1}}}, .waves{{{}}}});
    // Talents are in place once the battle has started, so no turn has to be played before asking
    // them.
    auto& talents = Member(*battle, TeamId::Player, 0).status->factors;
    for (Factor* talent : talents)
        for (uint32_t type : {1u, 2u, 3u})
            EXPECT_EQ(type == 3, talent->IsMatch(ConditionFactory::CreateById(*battle->arena, type))) << type;
}

}  // namespace Orvane::Battle
