/*
 * Turns numbers, durations and dates into text for display, and cleans text before it is shown or
 * stored in a name. Numbers get their pattern from a message, with a plain text to fall back on.
 * Durations are cut from a total of seconds into parts that a message puts together, while dates
 * use fixed patterns. The text functions decode to whole characters where the kind of character
 * matters, and otherwise replace or erase pieces of the string directly. No state is kept between
 * calls.
 */
#include "data/StringUtility.h"

#include "core/Format.h"
#include "core/MathUtility.h"
#include "core/Unicode.h"
#include "data/GeneralUtility.h"
#include "data/MessageManager.h"
#include "tables/Accessor.h"
#include "tables/Item.h"
#include "tables/Rod.h"

namespace Orvane {

namespace {

// By the number format of a message, or `other` when that is missing or malformed.
std::string FormatNumber(int formatMessageId, int64_t number, std::string other) {
    std::string text = Format(MessageManager::GetMessage(formatMessageId), {number});
    return text.empty() ? other : text;
}

std::string TwoDigits(int64_t number) { return Format("{0:00}", {number}); }

std::string RodNumber(int32_t number, int32_t max) { return StringUtility::NumberToCommaSeparateString(std::min(number, max)); }

// Latin, Roman numerals, kana, kanji, and full and half widths.
bool IsNameCharacter(char32_t character) {
    // Both ends of a range belong to it. The first range takes in control characters and `<`, so
    // line breaks and tags pass this test and are left to `DeleteCrLf` and `BreakTags`. The first
    // pair is spelled out because the type of the list is deduced from it.
    for (auto [first, last] : {std::pair(0x0000, 0x007F), {0x2160, 0x217F}, {0x3041, 0x30FF}, {0x3400, 0x9FD5}, {0xFF01, 0xFF9F}})
        if (character >= char32_t(first) && character <= char32_t(last)) return true;
    return false;
}

}  // namespace

namespace StringUtility {

std::string NumberToCommaSeparateString(int64_t number) {
    return FormatNumber(MsgId::UICommonNumberToCommaSeparate, number, std::to_string(number));
}

std::string NumberToCommaSeparateStringMax(int64_t number, uint32_t max) {
    // A number equal to the limit is still shown as it is. Above it, the message gets the limit
    // instead of the number: 1200 with a limit of 999 passes 999.
    if (number <= int64_t(max)) return NumberToCommaSeparateString(number);
    return FormatNumber(MsgId::UICommonNumberToCommaSeparateMax, max, std::to_string(number));
}

std::string NumberToCommaSeparateStringMax(int64_t number, MaxDigit maxDigit) {
    // The value of `maxDigit` is the key of the row that holds the limit, not a count of digits.
    return NumberToCommaSeparateStringMax(MathUtility::ClampInt(number), uint32_t(Accessor::ItemConstant[uint32_t(maxDigit)].value));
}

std::string NumberToCommaSeparateStringOver(int64_t number, int64_t limit) {
    // Unlike the Max form, this hands over the number itself: with 120 and a limit of 100, the
    // message gets 120.
    if (limit < 0 || number <= limit) return NumberToCommaSeparateString(number);
    return FormatNumber(MsgId::UICommonNumberToCommaSeparateOver, number, NumberToCommaSeparateString(number));
}

std::string RodNumberToCommaSeparateStringMax(int32_t number) {
    return RodNumber(number, MathUtility::ClampInt(Accessor::RodConstant[RODCONSTANT::GuildPointMaxNumber].value));
}

std::string RodRankingNumberToCommaSeparateStringMax(int32_t number) {
    return RodNumber(number, Accessor::ItemConstant[uint32_t(MaxDigit::Digit9)].value);
}

std::string GetProfileIdText(uint32_t profileId) { return Format("{0:#,000000000}", {profileId}); }
// The division drops the last digit, so 125 gives "12". No percent sign is added.
std::string GetPercentageStringFromPermillage(int32_t permillage) { return std::to_string(permillage / 10); }

std::string SecondsToString(int64_t seconds, TimeToStringFormat format) {
    // Hours and minutes are totals here, and each format reduces them as it needs. 90061 seconds
    // are 25 hours or 1501 minutes: `dHm` makes that 1 day, 1 hour and 1 minute, while `HHmmss`
    // keeps the 25 hours. Negative durations count as 0.
    const int64_t s = std::max<int64_t>(seconds, 0), hours = s / 3600, minutes = s / 60;
    const std::string minute = TwoDigits(minutes % 60), second = TwoDigits(s % 60);
    auto message = [](int id, const std::vector<Variable>& variables) { return MessageManager::GetMessageWithVariables(id, variables); };
    switch (format) {
        case TimeToStringFormat::dHm:
            return message(MsgId::UICommonDate, {{"Day", s / 86400}, {"Hour ", hours % 24}, {"Minute", minutes % 60}});
        case TimeToStringFormat::HHmmss:
            return message(MsgId::UICommonTimeHMS, {{"Hour", TwoDigits(hours)}, {"Minute", minute}, {"Second", second}});
        case TimeToStringFormat::Hmmss: return message(MsgId::UICommonTimeHMS, {{"Hour", hours}, {"Minute", minute}, {"Second", second}});
        case TimeToStringFormat::HHmm: return message(MsgId::UICommonTimeHM, {{"Hour", TwoDigits(hours)}, {"Minute", minute}});
        case TimeToStringFormat::Hmm: return message(MsgId::UICommonTimeHM, {{"Hour", hours}, {"Minute", minute}});
        // With no field for hours, the minutes are not reduced: 3725 seconds give 62 and 05.
        case TimeToStringFormat::mmss: return message(MsgId::UICommonTimeMS, {{"Minute", TwoDigits(minutes)}, {"Second", second}});
        case TimeToStringFormat::mss: return message(MsgId::UICommonTimeMS, {{"Minute", minutes}, {"Second", second}});
        case TimeToStringFormat::ss: return TwoDigits(s);
        default: return {};
    }
}

std::string DateToString(DateTime date, TimeToStringFormat format) {
    // Only the time of day goes in, so `dHm` has 0 days here.
    return SecondsToString(date.Hour() * 3600 + date.Minute() * 60 + date.Second(), format);
}

std::string GetTimeUpString(TimeToStringFormat format) {
    switch (format) {
        case TimeToStringFormat::HHmmss: return MessageManager::GetMessage(MsgId::UICommonDateNull);
        case TimeToStringFormat::HHmm:
        case TimeToStringFormat::mmss: return MessageManager::GetMessage(MsgId::UICommonTimeNull);
        default: return {};
    }
}

std::string SecondoCountDownText(int64_t second, bool alwaysShowSecond) {
    using enum TimeToStringFormat;
    // The limits themselves belong to the shorter format. Exactly 86400 seconds are shown as 24
    // hours, 3600 as 60 minutes and 60 as "60". `alwaysShowSecond` matters only above an hour and
    // up to a day.
    if (second > 86400) return SecondsToString(second, dHm);
    if (second > 3600) return SecondsToString(second, alwaysShowSecond ? Hmmss : Hmm);
    return SecondsToString(second, second < 61 ? ss : mmss);
}

std::string UnixTimeToDateString(int64_t unixTime, TimeToStringFormat format) {
    const char* pattern = [&] {
        switch (format) {
            case TimeToStringFormat::yyyyMMdd: return "yyyy/MM/dd";
            case TimeToStringFormat::yyyyMMddHHmm: return "yyyy/MM/dd HH:mm";
            case TimeToStringFormat::yyyyMMddHHmmss: return "yyyy/MM/dd HH:mm:ss";
            case TimeToStringFormat::MMddHHmm: return "MM/dd HH:mm";
            case TimeToStringFormat::HHmm: return "HH:mm";
            case TimeToStringFormat::Hmm: return "H:mm";
            default: return "";
        }
    }();
    return GeneralUtility::UnixTimeToDateTime(unixTime).ToString(pattern);
}

std::string ReplaceString(std::string_view baseString, std::string_view before, std::string_view after, bool isFirstTargetOnly) {
    std::string text(baseString);
    // An empty text is found at every place, so the loop below would not end.
    if (before.empty()) return text;
    // The search goes on behind the inserted text. That lets `after` contain `before`, as when
    // `BreakTags` turns "<" into "<\r"; searching from the same place would find it again forever.
    for (size_t place = text.find(before); place != text.npos; place = text.find(before, place + after.size())) {
        text.replace(place, before.size(), after);
        if (isFirstTargetOnly) break;
    }
    return text;
}

}  // namespace StringUtility

namespace StringSurrogateUtility {

std::string StripSurrogate(std::string_view text, std::string_view replaceText) {
    std::u32string kept;
    const std::u32string replacement = Unicode::Decode(replaceText);
    // Decoding first makes one such character one step of the loop, so each is replaced by the
    // whole of `replaceText` once.
    for (char32_t character : Unicode::Decode(text)) {
        if (character <= 0xFFFF) kept += character;
        else kept += replacement;
    }
    return Unicode::Encode(kept);
}

std::string StripEmoji(std::string_view text) {
    const std::u32string characters = Unicode::Decode(text);
    std::u32string kept;
    for (size_t i = 0, end; i < characters.size(); i = end) {
        // A character and the combining marks behind it form one group. Only a group of a single
        // character can be kept: an "e" followed by U+0301 is dropped together with its mark, not
        // reduced to a bare "e".
        end = i + 1;
        while (end < characters.size() && Unicode::IsCombiningMark(characters[end])) ++end;
        if (end == i + 1 && IsNameCharacter(characters[i])) kept += characters[i];
    }
    return Unicode::Encode(kept);
}

std::string DeleteCrLf(std::string_view text) {
    std::string kept(text);
    // Going byte by byte is enough, since in UTF-8 these two values do not occur inside longer
    // characters.
    std::erase_if(kept, [](char c) { return c == '\r' || c == '\n'; });
    return kept;
}

// Labels skip carriage returns, and know no tag that begins with one.
std::string BreakTags(std::string_view text) {
    // "<b>" becomes "<\rb>" and "$(x)" becomes "$\r(x)".
    return StringUtility::ReplaceString(StringUtility::ReplaceString(text, "<", "<\r"), "$(", "$\r(");
}

// The order matters: `DeleteCrLf` would take out the carriage returns that `BreakTags` puts in.
std::string ToNameLine(std::string_view name) { return BreakTags(DeleteCrLf(name)); }

std::string ReplaceScenarioTag(std::string_view text) {
    // The full-width brackets look much alike but are other characters, so the text stays readable
    // without opening a tag.
    return StringUtility::ReplaceString(StringUtility::ReplaceString(text, "<", "\uFF1C"), ">", "\uFF1E");
}

}  // namespace StringSurrogateUtility

}  // namespace Orvane
