// The diagnostic log: lines on standard error, and the last of them kept for tests and crash reports.
#pragma once

#include "engine/Std.h"

namespace Orvane {

enum class LogLevel { Info, Warning, Error };

void Log(LogLevel level, std::string_view text);
inline void LogInfo(std::string_view text) { Log(LogLevel::Info, text); }
inline void LogWarning(std::string_view text) { Log(LogLevel::Warning, text); }
inline void LogError(std::string_view text) { Log(LogLevel::Error, text); }

// Lines of at least this level are printed; all are remembered.
void SetLogLevel(LogLevel level);

// The last lines, oldest first. Tests read them with `TakeLog`, which also forgets them.
std::vector<std::string> TakeLog();

}  // namespace Orvane
