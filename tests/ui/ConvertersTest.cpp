// What screens make of birthdays, times and numbers.
#include "ui/widgets/Converters.h"

#include <gtest/gtest.h>

using namespace Orvane;

TEST(Converters, BirthdaysHaveSignsAndElements) {
    using namespace ConvertToZodiac;
    // Month and day stand in four digits. Capricorn runs across the turn of the year, so 1222 and
    // 0101 share it. Day 32, day 0 and an empty text have no sign.
    const std::pair<const char*, ZodiacSign> cases[] = {
        {"1222", ZodiacSign::Capricorn}, {"0101", ZodiacSign::Capricorn}, {"0120", ZodiacSign::Aquarius}, {"0321", ZodiacSign::Aries},
        {"1232", ZodiacSign::None},      {"0100", ZodiacSign::None},      {"", ZodiacSign::None}};
    for (const auto& [day, sign] : cases) EXPECT_EQ(BirthDayToZodiac(day), sign) << day;
    EXPECT_EQ(BirthDayToAttribute("0321"), Element::Fire);
}

TEST(Converters, NumbersRollToTheirEnd) {
    NumberTextRoll roll(42, 3, 1, 0);
    roll.Update(0.5f);
    const auto first = roll.GetNumber();
    ASSERT_TRUE(first);
    EXPECT_TRUE(*first >= 100 && *first < 999);
    // A number is handed out once for each change, so asking again without an Update gives
    // nothing.
    EXPECT_FALSE(roll.GetNumber());
    roll.Update(0.6f);
    roll.Update(0);
    EXPECT_TRUE(roll.IsEnd());
    EXPECT_EQ(roll.GetNumber(), 42);
}
