#include "engine/ui/TextLayout.h"

#include "data/StringUtility.h"
#include "engine/draw/Fonts.h"

using namespace Orvane;

namespace {

// The lines of a text as they are drawn, without blanks, parted by "|".
std::string Lines(std::string_view text, float letters, bool isRich = false) {
    const TextLayout layout = LayOutText(text, {.font = Fonts::Find(""), .size = 10, .width = letters * 10, .isRich = isRich});
    std::u32string lines;
    for (const PlacedLetter& letter : layout.letters) {
        if (&letter != layout.letters.data() && letter.y > (&letter)[-1].y) lines += '|';
        lines += letter.letter;
    }
    return std::filesystem::path(lines).string();
}

}  // namespace

TEST(TextLayout, PartsLines) {
    struct {
        std::string_view text;
        float letters;  // that fit, as wide as high
        std::string_view lines;
    } cases[] = {
        // clang-format off
        {"the quick brown", 7, "thequick|brown"},
        {"one\ntwo\n\nthree", 9, "one|two|three"},
        {"incomprehensible", 4, "incomp|rehensi|ble"},  // a word longer than the line
        {"巨大なモルヴァ", 4, "巨大なモ|ルヴァ"},
        {"目を覚ました。戦", 6, "目を覚まし|た。戦"},       // no line begins with a stop,
        {"装備「剣」を", 3, "装備|「剣」|を"},              // none ends with an opening bracket
        {"あいうえおっか", 5, "あいうえ|おっか"},
        {"", 5, ""},
        // clang-format on
    };
    for (const auto& [text, letters, lines] : cases) EXPECT_EQ(Lines(text, letters), lines) << text;
}

TEST(TextLayout, ReadsTagsAndLeavesOtherTextAlone) {
    const TextSettings settings{.font = Fonts::Find(""), .size = 10, .isRich = true};
    const TextLayout layout = LayOutText("a<color=#FF0000FF>b<size=200%>c</color>d</size>e<b>f", settings);
    ASSERT_EQ(layout.letters.size(), 6u);
    EXPECT_EQ(layout.characters, 6);
    EXPECT_FALSE(layout.letters[0].color);
    EXPECT_EQ(layout.letters[1].color, (Color{1, 0, 0, 1}));
    EXPECT_EQ(layout.letters[2].size, 20);
    EXPECT_FALSE(layout.letters[3].color);
    EXPECT_EQ(layout.letters[3].size, 20);
    EXPECT_EQ(layout.letters[4].size, 10);
    EXPECT_TRUE(layout.letters[5].bold);

    EXPECT_EQ(Lines("x<br>y </b> 1 < 2 <3 <unknown> <size=nan>z", 40, true), "x|y1<2<3<unknown>z");
    EXPECT_EQ(Lines("<b>", 40, false), "<b>");
    EXPECT_EQ(Lines(StringSurrogateUtility::BreakTags("<b>x</b>"), 200, true), "<b>x</b>");
    EXPECT_EQ(Lines("a\xff\xe3\x81", 40), "a\xef\xbf\xbd\xef\xbf\xbd");  // no UTF-8
}
