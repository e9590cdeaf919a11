// Numbers, durations and dates as the player reads them, and what becomes of texts that players typed.
// How each looks is said by messages.
#pragma once

#include "core/DateTime.h"

namespace Orvane {

enum class TimeToStringFormat {
    yyyyMMdd,
    yyyyMMddHHmm,
    yyyyMMddHHmmss,
    MMddHHmm,
    dHm,
    HHmmss,
    Hmmss,
    HHmm,
    Hmm,
    mmss,
    mss,
    ss,
};

namespace StringUtility {

// "1,234,567"; beyond a limit, the limit and a mark that there is more.
std::string NumberToCommaSeparateString(int64_t number);
std::string NumberToCommaSeparateStringMax(int64_t number, uint32_t max);
// Limits that the `ItemConstant` table has for so many digits.
enum class MaxDigit : uint32_t { Digit6 = 1004, Digit9 = 1003 };
std::string NumberToCommaSeparateStringMax(int64_t number, MaxDigit maxDigit);
// Marks a number above its limit; a negative limit is none.
std::string NumberToCommaSeparateStringOver(int64_t number, int64_t limit);
// At most the limit, without a mark.
std::string RodNumberToCommaSeparateStringMax(int32_t number);
std::string RodRankingNumberToCommaSeparateStringMax(int32_t number);
std::string GetProfileIdText(uint32_t profileId);  // "012,345,678"
std::string GetPercentageStringFromPermillage(int32_t permillage);

// Formats without a date are for durations, the others for dates; the wrong ones give the empty text.
std::string SecondsToString(int64_t seconds, TimeToStringFormat format);
std::string DateToString(DateTime date, TimeToStringFormat format);  // its time of day
std::string GetTimeUpString(TimeToStringFormat format);              // "--:--"
std::string SecondoCountDownText(int64_t second, bool alwaysShowSecond);
std::string UnixTimeToDateString(int64_t unixTime, TimeToStringFormat format);  // on the device's clock

std::string ReplaceString(std::string_view baseString, std::string_view before, std::string_view after, bool isFirstTargetOnly = false);

}  // namespace StringUtility

namespace StringSurrogateUtility {

std::string StripSurrogate(std::string_view text, std::string_view replaceText = "");  // characters beyond the 16-bit ones
std::string StripEmoji(std::string_view text);  // leaves what names may hold
std::string DeleteCrLf(std::string_view text);
std::string BreakTags(std::string_view text);           // of others' words, which then show as they are written
std::string ToNameLine(std::string_view name);          // another player's, on one line, with no tags
std::string ReplaceScenarioTag(std::string_view text);  // so that no value opens a tag in a story

}  // namespace StringSurrogateUtility

}  // namespace Orvane
