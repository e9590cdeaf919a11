/*
 * Keeps the device's crash reporter supplied. Messages pile up in its error list, while the user
 * id and each key hold just the value set last. Exceptions and failed assertions both end in
 * Error, after which the caller runs on; Log goes to the device itself.
 */
#include "data/ErrorReport.h"

#include "core/Singleton.h"
#include "data/StringUtility.h"
#include "engine/Device.h"
#include "net/records/Player.h"

namespace Orvane::ErrorReport {

namespace {

Device::CrashReporter& Reporter() { return Singleton<Device>::Instance().crashReporter; }

}  // namespace

void Log(std::string_view line) { Singleton<Device>::Instance().Log(std::string(line)); }
void ReportException(const std::exception& exception) { Error(exception.what()); }
void Error(std::string_view what) { Reporter().errors.emplace_back(what); }

void Assert(bool condition, std::string_view what) {
    if (!condition) Error(what);
}

void SetUserIdentifier(std::string identifier) { Reporter().userId = std::move(identifier); }
void SetUserName(std::string name) { KeyValue::SetString(ErrorReportKey::UserName, std::move(name)); }

void SetUserProfile(const NwoUserProfile& profile) {
    SetUserIdentifier(StringUtility::GetProfileIdText(profile.profile_id));
    SetUserName(profile.name);
}

void KeyValue::SetString(ErrorReportKey key, std::string value) {
    static constexpr const char* names[] = {"CurrentScene", "BattleType", "BattleState", "BattleAction", "UserName"};
    // The key's value is the index into `names`, so enum and array must keep the same order:
    // UserName is 4.
    Reporter().keys[names[size_t(key)]] = std::move(value);
}

}  // namespace Orvane::ErrorReport
