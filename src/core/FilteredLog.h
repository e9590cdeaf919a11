// Log lines by what they are about. Each kind is off until a developer wants it, can have a colour, and stays so. The log of
// ./run --tools turns them on and off.
//
//     Debug::EnableFilter(LogFilter::Network);
//     Debug::Log(LogFilter::Network, LogLevel::Info, "sends " + path);
#pragma once

#include "engine/Log.h"

namespace Orvane {

// Their names stand in the preferences.
enum class LogFilter {
    Defaut,
    Application,
    System,
    AssetBundle,
    Network,
    Message,
    Effect,
    Battle,
    BattleAI,
    UI,
    Download,
    Resource,
    Sound,
    Scene,
    Transition,
    File,
    UIElement,
    Quest,
    ApplicationSave,
    Scenario,
};

namespace Debug {

void Log(LogFilter filter, LogLevel level, std::string_view text);

// Every change is kept.
void EnableAll();
void DisableAll();
void EnableFilter(LogFilter filter);
void DisableFilter(LogFilter filter);
bool IsDisableFilter(LogFilter filter);
std::string SetLogFilterColorTag(LogFilter filter, std::string color);  // "RRGGBB"; what is none takes the colour away
void SetLongLogDivide(bool divides);  // information into pieces of 1600 characters

// Adds it to errorlog.txt, among the files that may go at any time.
void SaveLog(std::string_view text, std::string_view stackTrace, LogLevel level);

}  // namespace Debug
}  // namespace Orvane
