/*
 * Asks conditions directly whether they match, without waiting for a factor to use them. Add puts
 * rows into the table, Begin starts the battle and wounds one member, and Make builds a condition
 * in that battle's arena, so a battle must be running by then. Test gives a condition its owner
 * and the one enemy as target, with no command, as outside any action. Characters, skills and
 * factors each have a matching call of their own.
 */
#include "BattleFixture.h"

#include "battle/conditions/Condition.h"
#include "battle/factors/Factor.h"

namespace Orvane::Battle {

using Category = BATTLECONDITIONCATEGORY;

// Two friends, of whom only the second is badly hurt, against one enemy of water.
class ConditionTest : public BattleFixture {
protected:
    // Bits that can be combined; Add splits them into the two columns of the row.
    enum : uint8_t { Or = 1, Not = 2 };

    void Begin() {
        battle = Start({.player{{}, {}}, .waves{{{.uid = 10000102}}}});
        // Changed by hand after the start: 200 of 1000 is a rate of 200, while the hit points
        // noted at the beginning of the turn stay at 1000.
        hurt().status->hp = 200;
    }
    Character& whole() { return Member(*battle, TeamId::Player, 0); }
    Character& hurt() { return Member(*battle, TeamId::Player, 1); }
    Character& enemy() { return Member(*battle, TeamId::Enemy, 0); }

    void Add(uint32_t uid, uint32_t category, std::array<int64_t, 5> parameters, ComparisonTarget compared = ComparisonTarget::Owner,
             uint8_t flags = 0) {
        AddCondition({.uid = uid,
                      .parameters = parameters,
                      .category = category,
                      .comparisonTarget = uint8_t(compared),
                      .isOrCondition = uint8_t(flags & Or ? 1 : 0),
                      .isNotCondition = uint8_t(flags & Not ? 1 : 0)});
    }
    // The result is dereferenced at once, so the uid must be in the table.
    Condition& Make(uint32_t uid) { return *ConditionFactory::CreateById(*battle->arena, uid); }
    bool Test(uint32_t uid, Character& owner) { return Make(uid).IsTargetMatched(&owner, &enemy(), nullptr); }

    std::unique_ptr<BattleRoot> battle;
};

TEST_F(ConditionTest, FlagsCombineThoseCompared) {
    // A rate from 0 to 500 thousandths, which 200 of 1000 meets and full health does not.
    const std::array<int64_t, 5> badlyHurt{int64_t(StatusType::HP), 0, 500};
    for (uint8_t flags : {0, 1, 2, 3}) {
        Add(10u + flags, Category::StatusValueRate, badlyHurt, ComparisonTarget::OwnerTeam, flags);
        Add(20u + flags, Category::StatusValueRate, badlyHurt, ComparisonTarget::Owner, flags);
        Add(30u + flags, Category::StatusValueRate, badlyHurt, ComparisonTarget::ActionAgent, flags);
        // Made of other conditions: 20 holds for the hurt member and 50 does not, as nobody is
        // dead. 0 names none and 999 is in no table, and both must be survived.
        Add(40u + flags, Category::Complex, {20, 50, 0, 999}, ComparisonTarget::None, flags);
    }
    Add(50, Category::Dead, {});
    Begin();
    // Without flags everyone compared has to match, with Or one is enough, and Not turns the
    // combined result around. Of the team one matches and one does not: all gives false, Or true,
    // Not true, and both together false. The complex condition has one true and one false part and
    // goes the same way.
    for (auto [flags, team, single, complex] :
         {std::tuple(0u, false, true, false), {Or, true, true, true}, {Not, true, false, true}, {Or | Not, false, false, false}}) {
        SCOPED_TRACE(flags);
        EXPECT_EQ(team, Test(10 + flags, whole()));
        EXPECT_EQ(single, Test(20 + flags, hurt()));
        EXPECT_NE(single, Test(20 + flags, whole()));
        // No action runs, so there is no agent to compare. That is no match even with Not.
        EXPECT_FALSE(Test(30 + flags, hurt()));
        EXPECT_EQ(complex, Test(40 + flags, hurt()));
    }
    EXPECT_TRUE(Make(20 + Not).IsCharacterMatched(&hurt()));  // a part of others knows no flags
    // An unknown uid gives null, which is why Make is not used here.
    EXPECT_FALSE(ConditionFactory::CreateById(*battle->arena, 999));
}

TEST_F(ConditionTest, ManyKinds) {
    struct Case {
        uint32_t category;
        std::array<int64_t, 5> parameters;
        bool ofWhole, ofHurt;
        ComparisonTarget compared = ComparisonTarget::Owner;
    };
    // Both ends of a range count, so 200 to 200 fits the hurt member exactly. By the value at the
    // beginning of the turn both still have 1000. For rank, a second parameter of 0 puts the
    // lowest first and 1 the highest, so the same place 1 goes to different members.
    const std::vector<Case> cases{
        {Category::StatusValue, {int64_t(StatusType::HP), 200, 200}, false, true},
        {Category::StatusValue, {int64_t(StatusType::HP), 1000, 1000, 0, int64_t(ReferenceHPType::TurnBegin)}, true, true},
        {Category::StatusValueRankOrder, {int64_t(StatusType::HP), 0, 1}, false, true},
        {Category::StatusValueRateRankOrder, {int64_t(StatusType::HP), 1, 1}, true, false},
        {Category::Element, {int64_t(Element::Fire)}, true, true},
        {Category::Element, {int64_t(Element::Water)}, true, true, ComparisonTarget::Target},
        {Category::Element, {int64_t(Element::Disadvantage)}, true, true, ComparisonTarget::Target},
        {Category::ElementAmount, {int64_t(Element::SameAsSelf), 3, 65535}, true, true},
        {Category::ElementAmountComparison, {0, 0, 0}, false, false},
        {Category::ElementShared, {1}, true, true},
        {Category::ArmyId, {int64_t(ArmyId::All)}, true, true},
        {Category::CharacterId, {100}, true, true},
        {Category::CharacterId, {0, 101}, false, false},
        {Category::Alive, {}, true, true},
        {Category::Unacted, {}, true, true},
        {Category::OnField, {}, true, true},
        {Category::Hit, {}, false, false},
        {Category::Miss, {}, false, false},
        {Category::ElapsedTurn, {1}, false, false},
        {Category::ElapsedTurn, {0}, true, true},
        {Category::FinalWave, {}, true, true},
        {Category::BattleType, {int64_t(BattleType::Quest)}, true, true},
        {Category::StatusEffectCount, {0, 0, 9}, true, true},
        {Category::StatusEffectCount, {0, 1, 9}, false, false},
        {Category::TeamStatusValue, {int64_t(TeamStatusType::SurvivorsCountOnField), 2, 2}, true, true},
        {Category::Morva, {}, false, false},
    };
    // Numbered from 1, the index plus one, and read back in the same way below.
    for (size_t i = 0; i < cases.size(); ++i) Add(uint32_t(i + 1), cases[i].category, cases[i].parameters, cases[i].compared);
    Begin();
    for (size_t i = 0; i < cases.size(); ++i) {
        SCOPED_TRACE("case " + std::to_string(i) + ", category " + std::to_string(cases[i].category));
        EXPECT_EQ(cases[i].ofWhole, Test(uint32_t(i + 1), whole()));
        EXPECT_EQ(cases[i].ofHurt, Test(uint32_t(i + 1), hurt()));
    }
}

TEST_F(ConditionTest, OfSkillsAndFactors) {
    AddFactor({.uid = 1, .category = FACTORCATEGORY::Attack, .target = uint8_t(TargetType::EnemyAll)});
    Add(1, Category::SkillType, {int64_t(SkillType::ClassSkill)});
    Add(2, Category::AttackSkill, {});
    Add(3, Category::NumberOfSkillTargets, {1, 1});
    Add(4, Category::SkillCooldownTurnModifiable, {});
    // Nobody is acting, so no skill is the current one; here Not makes that a match for both
    // skills.
    Add(5, Category::CurrentActionSkill, {}, ComparisonTarget::Owner, Not);
    Add(6, Category::StatusEffectId, {0});
    Add(7, Category::FactorTriggerType, {});
    Add(8, Category::FactorTargetTypeEnemy, {});
    Add(9, Category::FactorCategory, {FACTORCATEGORY::Attack});
    Add(10, Category::FactorOwnerInformation, {2, 1});
    Add(11, Category::Skills, {1, 2});
    Add(12, Category::SkillFactors, {9});
    Begin();
    // Made in the arena beside the member's own skills, so it can be asked about without being one
    // of them.
    Skill& costly = *battle->arena->Make<Skill>(whole(), CostlyAttack);
    Skill& normal = *whole().skills[0];
    for (auto [condition, ofCostly, ofNormal] :
         {std::tuple(1u, true, false), {2u, true, true}, {3u, true, true}, {4u, true, false}, {5u, true, true}, {12u, false, false}}) {
        EXPECT_EQ(ofCostly, Make(condition).IsSkillMatched(nullptr, &costly)) << condition;
        EXPECT_EQ(ofNormal, Make(condition).IsSkillMatched(nullptr, &normal)) << condition;
    }
    // Built from its row alone, without a skill or character that brought it. So the condition on
    // its owner, number 10, is the one that fails.
    Factor& factor = *FactorFactory::CreateById(*battle->arena, 1);
    for (auto [condition, expected] : {std::pair(6u, true), {7u, true}, {8u, true}, {9u, true}, {10u, false}})
        EXPECT_EQ(expected, factor.IsMatch(&Make(condition))) << condition;
    EXPECT_TRUE(Test(11, whole()));  // nobody's skill was chosen
}

}  // namespace Orvane::Battle
