// What a Morva brings into the guild war helps the side that has it from the first turn on.
#include "BattleFixture.h"

#include "data/Party.h"

namespace Orvane::Battle {

using GranSkill = BattleFixture;

TEST_F(GranSkill, HelpsAttackersAndDefendersFromTheFirstTurn) {
    // A rate counts in thousandths: on a base attack of 100 the 200 of factor 1001 gives 120, and
    // the 500 of 1002 gives 150. The two differ so that a result tells which factor was at work.
    for (uint32_t factor : {1001u, 1002u})
        AddFactor({.uid = factor,
                   .parameters{int64_t(StatusType::Attack), factor == 1001 ? 200 : 500, 65535},
                   .category = FACTORCATEGORY::BuffRate,
                   .activationCountLimits{65535, 65535, 65535},
                   .target = uint8_t(TargetType::FriendAll),
                   .overwriteTriggerType{uint8_t(FactorTriggerType::GranSkillActivate)}});
    // One row serves both sides. The same id 1 must give the player the attack factor and the
    // enemy the defence factor.
    SetRows(Accessor::GranSkill, {{.uid = 1, .inAttackFactorId{1001}, .inDefenceFactorId{1002}}});
    BattleSave::Battle save = *Start({.player{{}, {}}, .waves{{{}}}, .type = BattleType::GranWars})->model->saveData;
    struct {
        uint32_t own, enemy;
        int32_t attack, rivals;
    } cases[] = {{0, 0, 100, 100}, {1, 0, 120, 100}, {0, 1, 100, 150}, {1, 1, 120, 150}};
    for (const auto& [own, enemy, attack, rivals] : cases) {
        // Both ids are written in each case, zero included, because the same save is used again
        // and would keep what the case before put there.
        save.partyData->granSkillId = own;
        save.battleData->waves.front().enemyParty->granSkillId = enemy;
        auto battle = Resume(save);
        auto simulator = Follow(*battle);
        Run(*battle);
        simulator->UpdateAll();
        EXPECT_EQ(StateId::SelectCommand, battle->model->stateId());
        for (int member : {0, 1}) EXPECT_EQ(attack, Member(*battle, TeamId::Player, member).status->values.attack());
        EXPECT_EQ(rivals, Member(*battle, TeamId::Enemy, 0).status->values.attack());
        ExpectAgreement(*battle);
    }
}

}  // namespace Orvane::Battle
