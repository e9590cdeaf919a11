/*
 * Checks how a Zenbel's hp and total experience are worked out for levels that lie between, before
 * and beyond the rows of its growth table.
 */
#include "PlayerFixture.h"
#include "data/DataUtility.h"
#include "data/Zenbel.h"
#include "tables/Zenbel.h"

using namespace Orvane;

class ZenbelGrowth : public PlayerFixture {};

TEST_F(ZenbelGrowth, GoesSteadilyFromRowToRow) {
    SetRows(Accessor::Zenbel, {{.uid = 7, .growthId = 1, .defaultRarity = 3}});
    // The row of pattern 2 would show up as a huge hp if growthId were ignored.
    SetRows(Accessor::ZenbelGrowth, {{},
                                     {.patternID = 1, .requiredExp = 100, .totalExp = 1000, .hp = 50, .level = 10},
                                     {.patternID = 1, .requiredExp = 200, .totalExp = 2450, .hp = 90, .level = 20},
                                     {.patternID = 2, .hp = 9999, .level = 30}});
    SetRows(Accessor::ZenbelRarity, {{.defaultLevelLimit = 40, .rarity = 3}});
    // Level 15 is halfway, so hp is 70. Its experience adds the steps 100, 110, 120, 130 and 140
    // to 1000. Before the first row both are 0, and beyond the last they stay as they are.
    for (const auto& [level, exp, hp] : {std::tuple(1, 0, 0), {5, 0, 0}, {10, 1000, 50}, {15, 1600, 70}, {20, 2450, 90}, {35, 2450, 90}}) {
        const Data::Zenbel zenbel(7, level, 0);
        EXPECT_EQ(zenbel.CalculateTotalExp(level), exp) << level;
        EXPECT_EQ(zenbel.baseHp, hp) << level;
        EXPECT_EQ(zenbel.levelMax, 40);
    }
}
