// What a Zenbel learns on its way.
#include "PlayerFixture.h"
#include "data/LocalData.h"
#include "data/ZenbelStrengthenUtility.h"
#include "tables/Zenbel.h"
#include "tables/ZenbelAbility.h"

using namespace Orvane;
using namespace ZenbelStrengthenUtility;

namespace {

struct ZenbelLearning : PlayerFixture {
    Zenbel zenbel;

    ZenbelLearning() {
        SetRows(Accessor::Zenbel, {{.uid = 1200000001, .hpStatus = 1, .attackStatus = 2, .specialStatus = 3}});
        // Each pair is a threshold and the ability it brings. Level 10 reaches the first pair of
        // row 1 and ten attack points reach the first two of row 2, so 9, 7 and 8 are due, while 3
        // and twice 4 are still to come.
        SetRows(Accessor::ZenbelStatus, {{.uid = 1, .abilities = {{{10, 9}, {20, 3}}}},
                                         {.uid = 2, .ability_limit = 50, .abilities = {{{5, 7}, {10, 8}, {15, 4}}}},
                                         {.uid = 3, .abilities = {{{5, 4}}}}});
        SetRows(Accessor::ZenbelAbilityBase, {{.uid = 3, .minEffectValue = 2, .maxEffectValue = 2},
                                              {.uid = 4, .minEffectValue = 10, .maxEffectValue = 31, .maxStageNum = 5},
                                              {.uid = 7, .minEffectValue = 1, .maxEffectValue = 3, .maxStageNum = 1},
                                              {.uid = 8, .minEffectValue = 5},
                                              {.uid = 9, .minEffectValue = 6}});
        zenbel.uid = 1200000001;
        zenbel.serverId = 1;
        zenbel.level = 10;
        zenbel.abilityPointAttack = 10;
        zenbel.totalAbilityPoint = 23;
        // The flag on 7 and 9 lets them into the new and risen lists below; 8 has none and shows
        // up in neither.
        zenbel.ownAbilities = {{7, 3, true}, {9, 6, true}, {8, 5}};
    }
    using Known = std::vector<std::pair<uint32_t, uint32_t>>;  // with their values
    static Known Of(const Abilities& abilities) {
        Known known;
        for (const ZenbelAbility& ability : abilities) known.emplace_back(ability.uid, ability.value);
        return known;
    }
};

}  // namespace

TEST_F(ZenbelLearning, LevelsAndPointsUnlockAbilities) {
    EXPECT_EQ(Of(GetLevelAbilityList(zenbel)), (Known{{3, 2}}));
    EXPECT_EQ(Of(GetUnableAbilityList(zenbel)), (Known{{3, 2}, {4, 10}, {4, 10}}));
    EXPECT_EQ(Of(GetEnableAbilityList(zenbel)), (Known{{7, 3}, {8, 5}}));  // not the one of its level
    // What is owned and what is still to come are merged by uid, with the owned value or else the
    // minimum.
    EXPECT_EQ(Of(GetZenbelAbilityList(zenbel)), (Known{{3, 2}, {4, 10}, {4, 10}, {7, 3}, {8, 5}, {9, 6}}));
    zenbel.ownAbilities.emplace_back(4, 20);  // one of two paths is still to come
    EXPECT_EQ(Of(GetZenbelAbilityList(zenbel)), (Known{{3, 2}, {4, 10}, {4, 20}, {7, 3}, {8, 5}, {9, 6}}));
    EXPECT_EQ(GetFreePoints(zenbel), 13);
    EXPECT_EQ(GetPointLimit(zenbel, ZenbelPath::Attack), 50);
}

TEST_F(ZenbelLearning, WhatIsNewIsToldFromWhatHasRisen) {
    // A flagged ability is new while its value is its minimum, as 9 with 6, and has risen when it
    // is above, as 7 with 3 over a minimum of 1.
    EXPECT_EQ(Of(GetNewAbility(zenbel)), (Known{{9, 6}}));
    EXPECT_EQ(Of(GetUpdateAbility(zenbel)), (Known{{7, 3}}));
    // The span from 10 to 31 is 21, which over 5 stages is 4.2 and is rounded up.
    EXPECT_EQ(GetStageStep(4), 5u);
    EXPECT_EQ(GetStageStep(7), 2u);  // a single stage covers all
    EXPECT_FALSE(HasLearntAll(zenbel));
    EXPECT_TRUE(IsAtMaximum(zenbel.ownAbilities[0]));
}

TEST_F(ZenbelLearning, KitsOfTheOthersAreCounted) {
    for (int id : {1, 2, 3}) {
        const auto other = std::make_shared<Zenbel>();
        other->serverId = id;
        other->abilities.itemAbilities = {{3, 1, false, false, 1300000001}, {}};
        Data::LocalData::Instance().zenbels[id] = other;
    }
    const auto kits = GetOtherZenbelAbilityKitIds(zenbel);
    // Three were put in, but the one with serverId 1 is the asker itself, so the kit counts twice.
    // The empty second item adds no key.
    EXPECT_EQ(kits.Count(), 1);
    EXPECT_EQ(*kits.Find(1300000001), 2);
}
