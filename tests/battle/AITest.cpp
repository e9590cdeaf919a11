/*
 * Lets the computer choose commands for the player's team in small fights and reads the result
 * from each member's selectedSkill. A test adds its support skills first, then calls Select, which
 * starts the battle, sets hit points and has the team AI choose. No turn is played, so only the
 * choice is checked.
 */
#include "BattleFixture.h"

#include "battle/ai/TeamAI.h"
#include "tables/Battle.h"

namespace Orvane::Battle {

// What the computer takes for the player's team.
class AITest : public BattleFixture {
protected:
    AITest() {
        std::vector<AICONSTANT> rows{{AICONSTANT::HealSkillTargetHPRateThreshold, 500},
                                     {AICONSTANT::BuffSkillSelectionRateOnReverseRushLevel0, 1000},
                                     {AICONSTANT::BuffSkillTargetSelectionCoefficientOnTargetedExceptSelf, 1}};
        // Attack ranks weigh 4, 3, 2 and 1, so the strongest attacker counts most, while the
        // duration weights are all 1 and favour nobody.
        for (uint32_t rank = 0; rank < 4; ++rank) {
            rows.push_back({AICONSTANT::BuffSkillTargetSelectionCoefficientAttackRank1 + rank, int32_t(4 - rank)});
            rows.push_back({AICONSTANT::BuffSkillTargetSelectionCoefficientDurationTurn1OnTargetedSelf + rank, 1});
        }
        // The loop mixes two families of ids, so the rows are put in order of uid before they
        // become the table.
        std::sort(rows.begin(), rows.end(), [](auto& a, auto& b) { return a.uid < b.uid; });
        SetRows(Accessor::AIConstant, rows);
        AddFactor({.uid = 1, .parameters{int64_t(StatusType::Attack), 100, 3}, .category = FACTORCATEGORY::BuffRate, .statusEffect = 1});
    }
    // Heals and buffs share factor 1 and the Buff effect type; only the AI type tells them apart.
    void AddSupport(uint32_t uid, SkillAIType type, TargetType target) {
        AddSkill({.uid = uid,
                  .factors{1},
                  .type = uint8_t(SkillType::CharacterSkill),
                  .target = uint8_t(target),
                  .effectType = uint8_t(SkillEffectType::Buff),
                  .aiType = uint8_t(type)});
    }
    // Units enter at full health, so wounds are written into the running battle before the AI
    // looks. The list may be shorter than the team, and the rest keep their hit points, but it
    // must not be longer.
    void Select(const Units& units, std::initializer_list<int32_t> hitPoints = {}) {
        battle = Start({.player = units, .waves{{{.hp = 99'999}}}});
        for (size_t i = 0; i < hitPoints.size(); ++i) member(int(i)).status->hp = hitPoints.begin()[i];
        AI::GetRoot(*battle->model)->GetTeamAIById(TeamId::Player).SelectCommands();
    }
    Character& member(int index) { return Member(*battle, TeamId::Player, index); }
    uint32_t taken(int index) { return member(index).selectedSkill ? member(index).selectedSkill->id() : 0; }
    std::unique_ptr<BattleRoot> battle;
};

// One heal a turn is enough for all whom it could reach.
TEST_F(AITest, TheNeediestIsHealed) {
    AddSupport(OwnSkills, SkillAIType::Heal, TargetType::FriendSingle);
    const Unit healer{.skills{NormalAttack, OwnSkills}};
    Select({healer, healer, {}, {}}, {1000, 1000, 400, 200});
    // Either healer may take the heal, so the sum is checked: one heal and one normal attack. It
    // must go to the member with 200 left, not the one with 400.
    EXPECT_EQ(OwnSkills + NormalAttack, taken(0) + taken(1));
    EXPECT_EQ(&member(3), member(taken(0) == OwnSkills ? 0 : 1).selectedSkill->target);

    // With 501 left against a threshold of 500, nobody is needy enough and the healer attacks.
    Select({healer, {}}, {1000, 501});
    EXPECT_EQ(NormalAttack, taken(0));
}

TEST_F(AITest, TheStrongestAreHelped) {
    AddSupport(OwnSkills, SkillAIType::Buff, TargetType::FriendSingle);
    Select({{.attack = 100, .skills{NormalAttack, OwnSkills}}, {.attack = 200}, {.attack = 300}});
    EXPECT_EQ(OwnSkills, taken(0));
    EXPECT_EQ(&member(2), member(0).selectedSkill->target);
}

TEST_F(AITest, SkillsComeBeforeNormalAttacks) {
    // CostlyAttack requires 3 of its element, which is just the amount a battle starts with here,
    // so it can be chosen in the first turn.
    Select({{.skills{NormalAttack, CostlyAttack}}, {.uid = 10000102, .skills{NormalAttack}}});
    EXPECT_EQ(CostlyAttack, taken(0));
    EXPECT_EQ(NormalAttack, taken(1));
}

}  // namespace Orvane::Battle
