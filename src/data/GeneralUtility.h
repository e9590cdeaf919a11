// Times against the server's clock, and questions to the device.
#pragma once

#include "core/DateTime.h"

namespace Orvane {

namespace GeneralUtility {

DateTime UnixTimeToDateTime(int64_t unixTime);  // on the device's clock
int64_t DateTimeToUnixTime(DateTime dateTime);  // of a clock that shows UTC

// Seconds that have passed since a time, or are left until it.
int32_t CalculateTimeDifference(int64_t unixTime, bool isElapsedTime);
int64_t CalculateTimeDifferenceLong(int64_t unixTime, bool isElapsedTime);
bool HasPassed(int64_t unixTime);
int32_t CalculateTimeDifferenceRoundUpSecond(int64_t unixTime, bool isElapsedTime);  // a minute more until it, or less since it

struct DayTime {
    int day, hour, min, sec;
    bool operator==(const DayTime&) const = default;
};
DayTime CalculateDayTime(int32_t second);
std::string ToRoughlyEstimatedTimeText(int32_t time);  // "3 h"

std::string GetSystemLanguageString();  // "Japanese"
int64_t GetLocalTimeOffset();           // seconds ahead of UTC, now
std::string GetLocalCultureString();
std::string GetOperatingSystem();
std::string GetDeviceModelName();
// Web addresses alone. Where no browser opens, the player reads the address, but not what only the browser may know: `secret`
// ends the address. `afterwards` runs when the player has been led there, or has read it.
void OpenBrowser(const std::string& url, std::string_view secret = {}, std::function<void()> afterwards = {});

}  // namespace GeneralUtility

namespace Version {
std::string GetAppVersion();
}

}  // namespace Orvane
