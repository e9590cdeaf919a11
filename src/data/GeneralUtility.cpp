/*
 * Measures how far a Unix time lies from the server's present, puts spans of seconds into days or
 * words, and passes on what the device says of itself. The differences all start from
 * CalculateTimeDifferenceLong, and the shorter forms narrow or shift its result. OpenBrowser gives
 * the device a fallback that shows the address in a dialog.
 */
#include "data/GeneralUtility.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MathUtility.h"
#include "core/Promised.h"
#include "core/Singleton.h"
#include "data/MessageManager.h"
#include "engine/Clock.h"
#include "engine/Device.h"
#include "net/NetworkManager.h"
#include "net/Utility.h"

namespace Orvane {

namespace {

const Device& TheDevice() { return Singleton<Device>::Instance(); }

// By the beginning of the device's locale. The names go to the server.
// clang-format off
constexpr std::pair<std::string_view, std::string_view> languages[] = {
    {"af", "Afrikaans"}, {"ar", "Arabic"}, {"eu", "Basque"}, {"be", "Belarusian"}, {"bg", "Bulgarian"}, {"ca", "Catalan"},
    {"zh_CN", "ChineseSimplified"}, {"zh_SG", "ChineseSimplified"}, {"zh_TW", "ChineseTraditional"}, {"zh_HK", "ChineseTraditional"},
    {"zh", "Chinese"}, {"cs", "Czech"}, {"da", "Danish"}, {"nl", "Dutch"}, {"en", "English"}, {"et", "Estonian"}, {"fo", "Faroese"},
    {"fi", "Finnish"}, {"fr", "French"}, {"de", "German"}, {"el", "Greek"}, {"he", "Hebrew"}, {"hu", "Hungarian"}, {"is", "Icelandic"},
    {"id", "Indonesian"}, {"it", "Italian"}, {"ja", "Japanese"}, {"ko", "Korean"}, {"lv", "Latvian"}, {"lt", "Lithuanian"},
    {"nb", "Norwegian"}, {"nn", "Norwegian"}, {"no", "Norwegian"}, {"pl", "Polish"}, {"pt", "Portuguese"}, {"ro", "Romanian"},
    {"ru", "Russian"}, {"sr", "SerboCroatian"}, {"hr", "SerboCroatian"}, {"bs", "SerboCroatian"}, {"sk", "Slovak"}, {"sl", "Slovenian"},
    {"es", "Spanish"}, {"sv", "Swedish"}, {"th", "Thai"}, {"tr", "Turkish"}, {"uk", "Ukrainian"}, {"vi", "Vietnamese"},
};
// clang-format on

}  // namespace

namespace GeneralUtility {

DateTime UnixTimeToDateTime(int64_t unixTime) { return WebNetwork::Utility::ToLocalTime(unixTime); }

int64_t DateTimeToUnixTime(DateTime dateTime) { return dateTime.seconds; }

int64_t CalculateTimeDifferenceLong(int64_t unixTime, bool isElapsedTime) {
    const int64_t now = DateTimeToUnixTime(WebNetwork::Utility::NowServerDateTime());
    // The sign follows the question: with now at 1000 and a time of 1600, 600 seconds are left and
    // -600 have passed.
    return isElapsedTime ? WrappingSubtract(now, unixTime) : WrappingSubtract(unixTime, now);
}

// The very second itself does not count as passed, since the difference is then 0. The 64-bit form
// keeps far-off times from changing sign.
bool HasPassed(int64_t unixTime) { return CalculateTimeDifferenceLong(unixTime, false) < 0; }

int32_t CalculateTimeDifference(int64_t unixTime, bool isElapsedTime) {
    // Keeps the low 32 bits, so a difference beyond some 68 years comes out wrong; use the long
    // form for such times.
    return int32_t(CalculateTimeDifferenceLong(unixTime, isElapsedTime));
}

int32_t CalculateTimeDifferenceRoundUpSecond(int64_t unixTime, bool isElapsedTime) {
    // The shift makes a later division by 60 count a begun minute: 90 seconds left become 150,
    // which gives 2. Of 30 elapsed seconds -30 remain, so the result may be negative.
    return WrappingAdd(CalculateTimeDifference(unixTime, isElapsedTime), isElapsedTime ? -60 : 60);
}

// 93784 seconds give 1 day, 2 hours, 3 minutes and 4 seconds. A negative span gives parts that are
// zero or negative.
DayTime CalculateDayTime(int32_t second) { return {second / 86400, second % 86400 / 3600, second % 3600 / 60, second % 60}; }

std::string ToRoughlyEstimatedTimeText(int32_t time) {
    auto text = [](int count, int unitMessageId) { return std::to_string(count) + MessageManager::GetMessage(unitMessageId); };
    // Just the largest unit that fits is named, rounded down: 7199 seconds count as 1 hour.
    // Negative times end as 0 of the smallest unit.
    if (time >= 86400) return text(time / 86400, 3257);
    if (time >= 3600) return text(time / 3600, 3258);
    if (time >= 60) return text(time / 60, 3259);
    return text(std::max(time, 0), 3260);
}

std::string GetSystemLanguageString() {
    // The first entry that fits wins, so "zh_TW" must stand before the bare "zh", which catches
    // the other Chinese locales.
    for (auto [locale, name] : languages)
        if (TheDevice().locale.starts_with(locale)) return std::string(name);
    return "Unknown";
}

int64_t GetLocalTimeOffset() { return Clock::LocalOffset(Clock::UnixSeconds()); }
std::string GetLocalCultureString() { return "JP"; }
std::string GetOperatingSystem() { return TheDevice().operatingSystem; }
std::string GetDeviceModelName() { return TheDevice().model; }
void OpenBrowser(const std::string& url, std::string_view secret, std::function<void()> afterwards) {
    // Holds its own copy of the address, since it may run after this function has returned. The
    // secret is left out and joined on just for OpenAddress.
    auto tell = [url, end = Promised(Owner::Nobody(), std::move(afterwards))] {
        constexpr int Header = 8510, Text = 8511;
        const std::string header = MessageManager::GetMessage(Header),
                          text = MessageManager::GetMessageWithVariables(Text, {{"Address", url}});
        const auto close = [end](DialogButton) { end(); };
        DialogManager& dialogs = Global::dialogManger();
        if (Global::networkManager().IsPauseState())  // what has failed holds all but errors
            dialogs.OpenErrorDialog(ErrorDialogType::ButtonClose, header, text, Owner::Nobody(), {}, close);
        else dialogs.OpenDialog(CommonDialogType::ButtonClose, header, text, Owner::Nobody(), {}, close, {.ignoreRichText = true});
    };
    Singleton<Device>::Instance().OpenAddress(url + std::string(secret), std::move(tell));
}

}  // namespace GeneralUtility

std::string Version::GetAppVersion() {
    const std::string& installed = TheDevice().applicationVersion;
    // Callers get a usable version text even when the device reports none.
    return installed.empty() ? "0.5.0" : installed;
}

}  // namespace Orvane
