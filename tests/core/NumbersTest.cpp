/*
 * Pins down the arithmetic that other code builds on: the random numbers, the scrambling of
 * values, and conversions at the edges of their types. Expected values are exact, down to the bits
 * of a float, so a change of rounding or of the number of draws shows up here. Most checks are
 * independent, but those on one MtRandom depend on the draws before them.
 */
#include "core/ListUtility.h"
#include "core/MathUtility.h"
#include "core/MtRandom.h"
#include "core/SimpleScramble.h"

#include <random>

using namespace Orvane;

TEST(MtRandom, IsTheReferenceTwister) {
    for (uint32_t seed : {0u, 7u, 4294967295u}) {
        MtRandom random(seed);
        std::mt19937 reference(seed);
        EXPECT_EQ(random.GetSeed(), seed);
        // The generator renews its 624 words of state at once, so 1500 draws pass two further
        // renewals.
        for (int i = 0; i < 1500; ++i) ASSERT_EQ(random.Rand(), reference()) << i;
    }
    // The first outputs that its authors published.
    MtRandom keyed(std::vector<uint32_t>{0x123, 0x234, 0x345, 0x456});
    // Seeding from a list ends by setting the first word of the state to this value.
    EXPECT_EQ(keyed.GetSeed(), 0x80000000);
    for (uint32_t expected : {1067595299u, 955945823u, 477289528u, 4107218783u, 4228976476u}) EXPECT_EQ(keyed.Rand(), expected);
    EXPECT_THROW(MtRandom(std::vector<uint32_t>{}), std::out_of_range);
}

TEST(MtRandom, DrawsAsBattlesExpect) {
    MtRandom random(7);
    // From here to the end each result depends on the draws before it. A call that is added,
    // removed or moved changes those that follow.
    EXPECT_EQ(random.Range(0, 100), 7);
    EXPECT_TRUE(random.RandBool());
    EXPECT_FALSE(random.RandBoolWithRate(0));
    EXPECT_TRUE(random.RandBoolWithRate(1));
    // NAN compares false with everything, so it must end as a rate of nothing.
    EXPECT_FALSE(random.RandBoolWithRate(NAN));
    EXPECT_FALSE(random.RandBoolWithRate(0.5f));
    // Compares the bits, since a nearly equal float would hide a different order of operations.
    EXPECT_EQ(std::bit_cast<uint32_t>(random.RangeF(0.9f, 1.1f)), 0x3F76BB3C);
    std::vector<int> list{0, 1, 2, 3, 4};
    ListUtility::ShuffleByMtRandom(list, random);
    EXPECT_EQ(list, (std::vector<int>{2, 4, 1, 3, 0}));
    // The copy takes the state along and draws from its own, so the original gives the same number
    // afterwards.
    EXPECT_EQ(MtRandom(random).Rand(), 4200432988);
    EXPECT_EQ(random.Rand(), 4200432988);
}

TEST(MtRandom, RangesOfEveryKind) {
    MtRandom random(1);
    for (int i = 0; i < 1000; ++i) {
        // The second bound is left out also when it is the lower one: 10 can come, 0 cannot.
        int reversed = random.Range(10, 0);
        ASSERT_TRUE(reversed >= 1 && reversed <= 10);
        ASSERT_EQ(random.Range(5, 5), 5);
        // The width is 2^32 - 1, more than an int can hold.
        random.Range(INT32_MIN, INT32_MAX);
    }
}

TEST(SimpleScramble, RotatesAsTheKeySays) {
    // The value is mixed with the key by xor before it is rotated; the xor in the argument cancels
    // that. Then 80000001 to the left by 3 gives 8 + 4. Key 34 is even and turns by 34 - 32 = 2,
    // and 64 does not turn at all.
    EXPECT_EQ(SimpleScramble::Encode(0x80000001u ^ 3u, 3), 0x0000000Cu);                // odd: left by 3
    EXPECT_EQ(SimpleScramble::Encode(0x80000001u ^ 34u, 34), 0x60000000u);              // even: right by 2
    EXPECT_EQ(SimpleScramble::Encode(5, 64), 5 ^ 64);
    for (int32_t key : {0, 1, -1, 12345, -12346, INT32_MIN, INT32_MAX}) {
        for (int64_t value : {int64_t(0), int64_t(-1), INT64_MIN, INT64_MAX, int64_t(0x123456789ABCDEF0)}) {
            EXPECT_EQ(SimpleScramble::Decode(SimpleScramble::Encode(value, key), key), value);
            EXPECT_EQ(SimpleScramble::Decode(SimpleScramble::Encode(int32_t(value), key), key), int32_t(value));
        }
        // The upper half of a 64-bit value, here 0, is scrambled on its own, just as a 32-bit
        // value would be.
        EXPECT_EQ(SimpleScramble::Encode(int64_t(9), key) >> 32, SimpleScramble::Encode(0, key));
    }
}

// Drops the fraction towards zero, takes the nearest bound for what does not fit, and makes 0 of
// NAN. A plain cast is undefined for such values.
TEST(Truncate, IsDefinedForEveryInput) {
    EXPECT_EQ(Truncate(-2.7f), -2);
    EXPECT_EQ(Truncate(1e20f), INT32_MAX);
    EXPECT_EQ(Truncate(-INFINITY), INT32_MIN);
    EXPECT_EQ(Truncate(NAN), 0);
    EXPECT_EQ(Truncate<uint32_t>(-3.0), 0u);
    EXPECT_EQ(Truncate<uint32_t>(4294967295.5), UINT32_MAX);
    EXPECT_EQ(Truncate<int64_t>(0x1p63), INT64_MAX);
}

TEST(MathUtility, RoundsAndBoundsAsTheRulesDo) {
    using namespace MathUtility;
    EXPECT_EQ(Lerp(0, 10, 0.99f), 9);
    EXPECT_EQ(Lerp(10, 0, 0.5f), 5);
    // With the bounds the wrong way round, the upper one has the last word.
    EXPECT_EQ(Clamp(5, 10, 0), 0);
    EXPECT_EQ(ClampInt(-(int64_t(1) << 40)), INT32_MIN);
    EXPECT_EQ(LerpWithValueRange(5, 0, 10, 0, 100), 50);
    // A range without width would divide by zero; it gives the start of the output instead.
    EXPECT_EQ(LerpWithValueRange(3, 3, 3, 1, 2), 1);
    EXPECT_EQ(LerpWithRateRangeF(0.5f, 0, 1, 2, 4), 3);
    EXPECT_EQ(Truncate(CalculateValueOnLerpWithRateRange(3, 3, 0, 1)), INT32_MAX);
    // The float nearest to 0.53 lies a little below it, so cutting off instead of rounding could
    // give 52.
    EXPECT_EQ(GetPercentageFromFloat(0.53f), 53);
    EXPECT_EQ(GetPercentageFromFloat(-0.2f), -20);
    for (auto [number, digits] : {std::pair(-7, 1), {0, 1}, {999, 3}, {1000, 4}, {INT32_MAX, 10}})
        EXPECT_EQ(CalculateDigit(number), digits) << number;
    // The entries are weights. Without any weight there is no index to give, and a weight of 0 is
    // never drawn.
    EXPECT_EQ(GetRandomIndex(std::vector<int>{0, 0}), -1);
    for (int i = 0; i < 20; ++i) EXPECT_EQ(GetRandomIndex(std::vector<int>{0, 3, 0}), 1);
}
