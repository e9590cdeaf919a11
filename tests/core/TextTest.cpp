/*
 * Checks how numbers, durations, dates and typed text become what a player reads, and how
 * forbidden words are found and masked. The fixture writes a small message file and loads it, and
 * the helpers take their patterns from there, so many expected texts depend on those messages.
 * Tests that need table rows set them first, and a stopped clock makes time differences exact.
 */
#include "core/Format.h"
#include "core/MessageWriter.h"
#include "data/GeneralUtility.h"
#include "data/MessageManager.h"
#include "data/SmutFilter.h"
#include "data/StringUtility.h"

#include "TableRows.h"
#include "TestFolder.h"
#include "engine/Clock.h"
#include "engine/Device.h"
#include "engine/Files.h"
#include "engine/Resources.h"
#include "net/Utility.h"
#include "tables/Item.h"
#include "tables/Text.h"

using namespace Orvane;
using namespace StringUtility;
using namespace StringSurrogateUtility;

namespace {

// A client with a few messages.
struct TextTest : testing::Test {
    // The resource root and the table row must be in place before Ship loads group 1, which is the
    // row's id.
    TextTest() {
        Resources::SetRoot(folder.path);
        SetRows(Accessor::MessageResource, {{1, TextOf("common"), int(MessageType::Buildin), {}}});
        // The blank inside "$(Hour )" is deliberate input: the placeholder must still be filled,
        // as "1d 1h 1m" shows further down.
        Ship({{MsgId::UICommonDate, "$(Day)d $(Hour )h $(Minute)m"},
              {MsgId::UICommonTimeHMS, "$(Hour):$(Minute):$(Second)"},
              {MsgId::UICommonTimeMS, "$(Minute):$(Second)"},
              {MsgId::UICommonTimeHM, "$(Hour):$(Minute)"},
              {MsgId::UICommonTimeNull, "--:--"},
              {MsgId::UICommonNumberToCommaSeparate, "{0:#,0}"},
              {MsgId::UICommonNumberToCommaSeparateMax, "{0:#,0}+"},
              {MsgId::UICommonNumberToCommaSeparateOver, "!{0:#,0}"},
              {3257, "d"},
              {3258, "h"},
              {3259, "m"},
              {3260, "s"}});
    }
    // Runs before the members are destroyed, so the root no longer points into the folder when
    // that goes. Clock::Run undoes the StopAt of a test.
    ~TextTest() override {
        Resources::SetRoot("");
        Clock::Run();
    }
    // Writes the whole file anew and starts the manager again, so a second call leaves just the
    // texts it was given.
    void Ship(const std::map<int, std::string>& texts) {
        WriteFile(folder / "message/ja/common_ja.msg", WriteMessageFile(texts));
        MessageManager::Instance().Initialize();
        MessageManager::Instance().LoadGroup(1);
    }

    ManagerStore client;
    TestFolder folder;
};

}  // namespace

TEST(Format, WritesNumbersAsTheirPatternsSay) {
    struct Case {
        const char* format;
        FormatArgument argument;
        const char* text;
    };
    // Halves round away from zero (0.25 gives 0.3, 2.5 gives 3), a carry may add a digit (9.999
    // gives 10.00), and a negative number that rounds to zero loses its sign. Zeros in a pattern
    // set a least width and never cut digits. A broken pattern, or an index without an argument,
    // makes the result empty.
    for (const auto& [format, argument, text] : std::initializer_list<Case>{
             {"{0:#,0}", 1234567, "1,234,567"},
             {"{0:#,0}", -123, "-123"},
             {"{0:#,0}", 0, "0"},
             {"{0:#,000000000}", 12345, "000,012,345"},
             {"{0:000}", 7, "007"},
             {"{0:000}", 12345, "12345"},
             {"{0:0.0}", 0.25f, "0.3"},
             {"{0:0.00}", 9.999, "10.00"},
             {"{0:0.0}", -0.04, "0.0"},
             {"{0:0.0}", 12, "12.0"},
             {"{0:0.0#}", 1.5, "1.5"},
             {"{0:F0}", 2.5, "3"},
             {"{0:f1}", 0.05, "0.1"},
             {"{0:D2}", 5, "05"},
             {"{0:X}", 255, "FF"},
             {"a{{{0}}}b", "x", "a{x}b"},
             {"{0}", 0.1f, "0.1"},
             {"{0:#,0}", "text", "text"},
             {"{0:#,0", 5, ""},
             {"{1}", 5, ""},
             {"{}", 5, ""},
             {"0}", 5, ""},
             {"{x}", 5, ""},
             {"{0x}", 5, ""},
         })
        EXPECT_EQ(Format(format, {argument}), text) << format;
    EXPECT_EQ(Format("{1:00}-{0}", {"a", 3}), "03-a");
    // Not a number ignores its pattern.
    EXPECT_EQ(Format("{0:0.0}", {NAN}), "nan");
}

TEST_F(TextTest, NumbersStopAtTheirLimit) {
    // These rows hold the limits: 999999 for Digit6 and 999 for the rod ranking, which is cut
    // without a plus sign.
    SetRows(Accessor::ItemConstant, {{1004, 999999}, {1003, 999}});
    EXPECT_EQ(NumberToCommaSeparateStringMax(1500000, MaxDigit::Digit6), "999,999+");
    EXPECT_EQ(NumberToCommaSeparateStringMax(-3, 10), "-3");
    EXPECT_EQ(RodRankingNumberToCommaSeparateStringMax(1000), "999");
    EXPECT_EQ(NumberToCommaSeparateStringOver(6, 5), "!6");
    // A negative limit means none; otherwise 5 would count as over it.
    EXPECT_EQ(NumberToCommaSeparateStringOver(5, -1), "5");
    // -99.9 percent is cut toward zero, where rounding down would give -100.
    EXPECT_EQ(GetPercentageStringFromPermillage(-999), "-99");

    // The pattern is broken and the message for the maximum is gone, so both helpers fall back to
    // the plain number, even above the limit of 10.
    Ship({{MsgId::UICommonNumberToCommaSeparate, "{0:%s"}});
    EXPECT_EQ(NumberToCommaSeparateString(1234), "1234");
    EXPECT_EQ(NumberToCommaSeparateStringMax(1234, 10), "1234");
}

TEST_F(TextTest, DurationsAndDates) {
    using enum TimeToStringFormat;
    struct Case {
        int64_t seconds;
        TimeToStringFormat format;
        const char* text;
    };
    // 90061 seconds are 1 day, 1 hour, 1 minute and 1 second. Without a day field the hours run on
    // to 25, a negative duration shows as zero, and a date format gives no text for a duration.
    for (auto [seconds, format, text] : std::initializer_list<Case>{{90061, dHm, "1d 1h 1m"},
                                                                    {90061, HHmmss, "25:01:01"},
                                                                    {3661, HHmmss, "01:01:01"},
                                                                    {3661, Hmmss, "1:01:01"},
                                                                    {3661, HHmm, "01:01"},
                                                                    {3661, Hmm, "1:01"},
                                                                    {59, mmss, "00:59"},
                                                                    {59, mss, "0:59"},
                                                                    {-5, ss, "00"},
                                                                    {5, yyyyMMdd, ""}})
        EXPECT_EQ(SecondsToString(seconds, format), text);
    // Exactly one day still counts as 24 hours; one second more switches to the text with days.
    EXPECT_EQ(SecondoCountDownText(86400, false), "24:00");
    EXPECT_EQ(SecondoCountDownText(86401, false), "1d 0h 0m");
    EXPECT_EQ(SecondoCountDownText(3601, true), "1:00:01");
    EXPECT_EQ(SecondoCountDownText(61, true), "01:01");
    // Up to 60 the seconds stand alone, and 61 is the first value written with minutes.
    EXPECT_EQ(SecondoCountDownText(60, true), "60");
    EXPECT_EQ(DateToString(DateTime::FromDate(2020, 5, 5, 13, 45), HHmm), "13:45");
    EXPECT_EQ(GetTimeUpString(mmss), "--:--");
    EXPECT_EQ(UnixTimeToDateString(0, dHm), "");
    // Dates are shown in local time, so taking off the offset gives midnight in whatever zone the
    // test runs.
    EXPECT_EQ(UnixTimeToDateString(-Clock::LocalOffset(0), yyyyMMddHHmmss), "1970/01/01 00:00:00");
}

TEST_F(TextTest, TimesFollowTheServersClock) {
    using namespace GeneralUtility;
    // The server's time is set while the clock stands at 1000, so after 10 more seconds it is 5010
    // there.
    Clock::StopAt(1000);
    WebNetwork::Utility::SetServerTime(5000);
    Clock::Advance(10);
    EXPECT_EQ(CalculateTimeDifference(5000, true), 10);
    EXPECT_EQ(CalculateTimeDifference(6000, false), 990);
    // Both results act as if the given time were 60 seconds later: 6060 - 5010 is 1050, and 5010 -
    // 5060 is -50.
    EXPECT_EQ(CalculateTimeDifferenceRoundUpSecond(6000, false), 1050);
    EXPECT_EQ(CalculateTimeDifferenceRoundUpSecond(5000, true), -50);
    EXPECT_EQ(CalculateDayTime(90061), (DayTime{1, 1, 1, 1}));
    // Only the largest unit that fits is shown, cut off rather than rounded: 86399 gives 23h.
    for (auto [time, text] : {std::pair(86400, "1d"), {86399, "23h"}, {119, "1m"}, {59, "59s"}, {-5, "0s"}})
        EXPECT_EQ(ToRoughlyEstimatedTimeText(time), text);

    Device& device = Singleton<Device>::Instance();
    struct Case {
        const char* locale;
        const char* name;
        int messageLanguage;
    };
    for (auto [locale, name, messageLanguage] :
         {Case{"en_GB.UTF-8", "English", 2}, {"zh_TW", "ChineseTraditional", 1}, {"C", "Unknown", 1}}) {
        device.locale = locale;
        EXPECT_EQ(GetSystemLanguageString(), name);
        EXPECT_EQ(MessageManager::GetLanguage(), messageLanguage);
    }
    EXPECT_EQ(Version::GetAppVersion(), "0.5.0");
}

TEST(TypedText, LosesWhatItMayNotHold) {
    // The emoji needs two UTF-16 units but is replaced by a single mark.
    EXPECT_EQ(StripSurrogate("a\U0001F600b", "?"), "a?b");
    EXPECT_EQ(StripSurrogate("a\U0001F600b\u3042"), "ab\u3042");
    // Letters, kana, kanji, half-width kana and the Roman numeral stay. The e goes together with
    // its combining accent, and the ready-made accented letter goes too.
    EXPECT_EQ(StripEmoji("aZ\u3042\u30A2\u6F22\uFF71\u2163\U0001F600\u3000\u3001e\u0301\u00E9"), "aZ\u3042\u30A2\u6F22\uFF71\u2163");
    EXPECT_EQ(DeleteCrLf("a\r\nb\n"), "ab");
    EXPECT_EQ(ReplaceScenarioTag("<b>"), "\uFF1Cb\uFF1E");
    EXPECT_EQ(ReplaceString("a-b-c", "-", "--", true), "a--b-c");
    // Inserted text is not searched again, or replacing a dash by two would never end.
    EXPECT_EQ(ReplaceString("a-b-c", "-", "--"), "a--b--c");
}

TEST_F(TextTest, ForbiddenWordsAreFoundHoweverTheyAreWritten) {
    SetRows(Accessor::SmutFilter, {{1, TextOf("ba")},
                                   {2, TextOf("bad")},
                                   {3, TextOf("\u30AC\u30DB")},
                                   {4, TextOf("\u25A0\u25A0")},
                                   {5, TextOf("")},
                                   {6, TextOf("longest")}});
    SetRows(Accessor::NGName, {{1, TextOf("king")}});
    // Case, full or half width, hiragana or katakana and a zero-width space make no difference.
    // Empty text and text with a complete tag are refused as well.
    for (const char* text : {"BAD", "\uFF22\uFF41\uFF44", "x\u304C\u307B", "\uFF76\uFF9E\uFF8E", "", "<B>", "a<color=red>", "b\u200Bad"})
        EXPECT_TRUE(SmutFilter::IsNGWord(text, false)) << text;
    // Voicing does matter, and plain blanks separate letters here. A lone angle bracket is no tag,
    // and "king" is listed for names only.
    for (const char* text : {"b a d", "king", "<b", "a > b <3", "\u30AB\u30DB", "\uFF1Cb\uFF1E"})
        EXPECT_FALSE(SmutFilter::IsNGWord(text, false)) << text;
    // This check looks past blanks, punctuation and line breaks, and searches both word lists.
    for (const char* text : {"b a d", "b_a.d", "K i\u3000n\ng"}) EXPECT_TRUE(SmutFilter::IsNGNameWord(text, true)) << text;

    SmutFilter& filter = SmutFilter::Instance();
    struct Case {
        const char* text;
        const char* masked;
    };
    // The longest entry wins, so "bad" is masked whole although "ba" is listed too. A mask has at
    // most three squares, as "longest" shows. Colour tags in lower case are removed, while the
    // capitalised one stays.
    for (auto [text, masked] : std::initializer_list<Case>{
             {"xBadx bad", "x\u25A0\u25A0\u25A0x \u25A0\u25A0\u25A0"},
             {"bax king", "\u25A0\u25A0x king"},
             {"my longest", "my \u25A0\u25A0\u25A0"},
             {"\uFF76\uFF9E\uFF8E\uFF01", "\u25A0\u25A0\u25A0\uFF01"},
             {"<color=#1>a<color=#1>b<Color=#2>c", "ab<Color=#2>c"},
         })
        EXPECT_EQ(filter.NgWordHide(text, SmutFilter::Words), masked);
}
