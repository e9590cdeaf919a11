// What the crash reporter is told along the way, so that a report says who was doing what.
#pragma once

#include "engine/Std.h"

namespace Orvane {

struct NwoUserProfile;

enum class ErrorReportKey { CurrentScene, BattleType, BattleState, BattleAction, UserName };

namespace ErrorReport {

void Log(std::string_view line);
void ReportException(const std::exception& exception);  // as an error that the game survived
void Error(std::string_view what);
void Assert(bool condition, std::string_view what);

void SetUserIdentifier(std::string identifier);
void SetUserName(std::string name);
void SetUserProfile(const NwoUserProfile& profile);

namespace KeyValue {
void SetString(ErrorReportKey key, std::string value);
}

}  // namespace ErrorReport

}  // namespace Orvane
