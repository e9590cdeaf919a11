// What players plan for their Zenbel, before they pay for it.
#include "data/PlayerFixture.h"
#include "screens/common/ChosenItems.h"
#include "screens/common/HoldToRepeat.h"
#include "screens/zenbel/AbilityPlan.h"
#include "screens/zenbel/SkillPointPlan.h"
#include "tables/Zenbel.h"
#include "tables/ZenbelAbility.h"

using namespace Orvane;
using Data::ZenbelAbility;
using enum ZenbelPath;

namespace {

struct ZenbelPlans : PlayerFixture {
    static constexpr uint32_t Seed = 0;
    Data::Zenbel zenbel;
    SkillPointPlan points;

    ZenbelPlans() {
        SetRows(Accessor::Zenbel, {{.uid = 1200000001, .attackStatus = 1, .defenseStatus = 2, .agilityStatus = 3, .specialStatus = 4}});
        SetRows(Accessor::ZenbelStatus, {{.uid = 1, .ability_limit = 50, .abilities = {{{10, 1}}}},
                                         {.uid = 2, .ability_limit = 40, .abilities = {{{5, 1}, {15, 1}}}},
                                         {.uid = 3, .ability_limit = 40, .abilities = {{{10, 1}}}},
                                         {.uid = 4, .ability_limit = 20, .abilities = {{{20, 1}}}}});
        // Two kinds of attack, and others that go with them.
        SetRows(Accessor::ZenbelAbilityBase,
                {{.uid = 1, .category = 2}, {.uid = 2, .category = 2}, {.uid = 3, .category = 3}, {.uid = 4, .category = 4}});
        zenbel.uid = 1200000001;
        zenbel.abilities.statusAbilities = {{1, 10, false, true}, {3, 5}, {}};
        zenbel.abilities.itemAbilities = {{2, 5, false, false, 1300000001}, {}};
    }
    std::vector<int> Begin(int32_t free) {
        zenbel.totalAbilityPoint = free;
        points.Begin(zenbel);
        points.Distribute(Seed);
        std::vector<int> added;
        for (const ZenbelPath path : SkillPointPaths) added.push_back(points[path].added);
        return added;
    }
    static std::vector<uint32_t> Worn(const AbilityPlan& plan) {
        std::vector<uint32_t> worn;
        for (int place = 0; place < AbilityPlan::Places; ++place) worn.push_back(plan[place].uid);
        return worn;
    }
    using Ids = std::vector<uint32_t>;
};

}  // namespace

TEST_F(ZenbelPlans, PointsGoToTheNearestAbility) {
    EXPECT_EQ(Begin(1), (std::vector{0, 1, 0, 0}));
    EXPECT_EQ(Begin(5), (std::vector{0, 5, 0, 0}));
    EXPECT_EQ(Begin(6), (std::vector{1, 5, 0, 0}));  // then attack, which takes more points in all
    EXPECT_EQ(Begin(500), (std::vector{50, 40, 40, 20}));
    EXPECT_EQ(points.free, 350);
    EXPECT_EQ(points.Change(Defense, 1), 0);
    EXPECT_EQ(points.Change(Defense, -50), -40);  // given points stay
    EXPECT_EQ(points.free, 390);
}

TEST_F(ZenbelPlans, AbilitiesOfOneKindChangePlaces) {
    AbilityPlan plan;
    plan.Begin(zenbel);
    plan.Put(1, {2, 7});  // a second attack, in place of 3: but the first one cannot move
    EXPECT_EQ(Worn(plan), (Ids{3, 2, 0, 2, 0}));
    ASSERT_EQ(plan.GetLost().size(), 1u);
    EXPECT_EQ(plan.GetLost()[0].uid, 1u);

    plan.Begin(zenbel);
    plan.Put(0, {4, 7});  // what it was born with goes for good, and to no other place
    plan.Put(2, {4, 7});
    EXPECT_EQ(Worn(plan), (Ids{0, 3, 4, 2, 0}));
    plan.Put(4, {1, 9, false, false, 1300000002});
    EXPECT_EQ(Worn(plan), (Ids{0, 3, 4, 0, 1}));  // kits keep to their own places

    plan.Begin(zenbel);
    plan.Put(1, {});
    EXPECT_TRUE(plan.HasChanged());
    plan.Put(1, {3, 5});
    EXPECT_FALSE(plan.HasChanged());
    plan.Put(0, {4, 7});
    EXPECT_TRUE(plan.BringsNew());
    plan.Put(1, {});
    EXPECT_FALSE(plan.BringsNew());  // the last place that has changed is empty
}

// The level cap of 60 may rise to 100, by 99 sweets that are worth 1 each.
TEST_F(ZenbelPlans, AHeldSweetStopsAtTheHighestLevel) {
    ChosenItems candy{.entries = {{.itemId = 1, .held = 99}}};
    candy.isEnough = [&](const ChosenItems::Entry& entry) { return 60 + entry.count >= 100; };
    HoldToRepeat hold;
    hold.Start([&](int steps) { return candy.Change(0, steps) == steps; });
    for (int frame = 0; frame < 80; ++frame) hold.Update(1 / 32.0f);
    EXPECT_EQ(candy.Count(), 36);
    for (int frame = 80; frame < 96; ++frame) hold.Update(1 / 32.0f);
    EXPECT_EQ(candy.Count(), 40);
}
