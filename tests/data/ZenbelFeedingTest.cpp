// How the Zenbel of a room eat and grow.
#include "data/ZenbelFeeding.h"

#include <gtest/gtest.h>

using namespace Orvane;

namespace {

struct ZenbelMeal : testing::Test {
    ZenbelFeeding room;

    using Boosts = std::vector<ZenbelFeeding::Boost>;
    using Eaters = std::vector<ZenbelFeeding::Eater>;
    // An eater takes 2 food a second; each brings 5 experience or 4 ability experience before
    // boosts. A boost is a pair of its duration and its percentage.
    void Plan(float food, Boosts boosts, const Eaters& eaters) { room.Plan({2, 5, 4}, food, std::move(boosts), eaters); }
};

}  // namespace

TEST_F(ZenbelMeal, BoostsEndAndSoDoesTheFood) {
    Plan(70, {{20, 50}}, {{.experience = 600}});
    EXPECT_FLOAT_EQ(room.GetGrowth(0, 10), 150);
    EXPECT_FLOAT_EQ(room.GetGrowth(0, 30), 400);
    // Growth is not cut off where the food ends: at 35 seconds it stands at 450, yet it runs on to
    // 600. Callers have to ask GetEnd for the limit.
    EXPECT_EQ(room.GetGrowth(0, 50), 600);
    EXPECT_EQ(room.GetFood(10), 50);
    EXPECT_FLOAT_EQ(room.GetEnd(), 35);
    EXPECT_EQ(room.GetFood(40), 0);
    EXPECT_FLOAT_EQ(room.GetEnd(20), 45);
    EXPECT_FLOAT_EQ(room.GetEnd(1000), 50) << "it is full before the food runs out";
    ASSERT_TRUE(room.FindSection(0, 10));
    EXPECT_EQ(room.FindSection(0, 10)->boost, 50);
    EXPECT_EQ(room.FindSection(0, 20)->boost, 0);
    EXPECT_FALSE(room.FindSection(0, 50));
}

TEST_F(ZenbelMeal, WhoeverIsFullLeavesMoreToTheOthers) {
    Plan(50, {{30, 50}}, {{.experience = 5000}, {.abilityExperience = 40}, {}});
    // The second eater gains 12 a second and is full after 3.33 seconds and 6.67 food. The first
    // has eaten 20 by then, so 50 - 26.67 is left.
    EXPECT_NEAR(room.GetFood(10), 23.33, 0.01);
    EXPECT_FLOAT_EQ(room.GetGrowth(0, 10), 150);
    EXPECT_EQ(room.GetGrowth(1, 10), 40);
    EXPECT_NEAR(room.GetEnd(), 21.67, 0.01);
    EXPECT_NEAR(room.GetEnd(20), 31.67, 0.01);
    EXPECT_TRUE(room.IsFull(2, 0));
}

TEST_F(ZenbelMeal, BoostsAddUpWhileTheyLast) {
    // The boost of duration 0 must not count at any time.
    Plan(1000, {{20, 50}, {10, 25}, {0, 900}}, {{.experience = 10, .abilityExperience = 1000}});
    EXPECT_EQ(room.FindSection(0, 5)->boost, 75);
    EXPECT_EQ(room.FindSection(0, 15)->boost, 50);
    EXPECT_EQ(room.FindSection(0, 25)->boost, 0);
    Plan(1000, {{10, 50}, {10, 25}}, {{.experience = 1000}});
    EXPECT_FLOAT_EQ(room.GetGrowth(0, 20), 275) << "two that end together";
}

TEST_F(ZenbelMeal, WhatTheLastSecondBringsIsNotLostInFractions) {
    for (int need : {1, 7, 86399, 913500}) {
        // The food is ample for even the largest need, so GetEnd is the moment of being full, and
        // growth there must equal both needs exactly.
        Plan(2e6, {{3, 33}, {5000, 17}}, {{.experience = need, .abilityExperience = need}});
        EXPECT_EQ(room.GetGrowth(0, room.GetEnd()), float(2 * need));
    }
}
