/*
 * Hands a log line on to the engine's log if the bit of its filter is set in a mask, with the
 * filter's colour around it. Mask, colours and the division of long texts live in the shared
 * Preferences and are read anew for each line, so a change works from the next line on. SaveLog
 * stands apart: it asks for no filter and appends to a file.
 */
#include "core/FilteredLog.h"

#include "core/Singleton.h"
#include "core/Unicode.h"
#include "engine/EnumNames.h"
#include "engine/Paths.h"
#include "engine/Preferences.h"

namespace Orvane::Debug {
namespace {

constexpr const char* MaskKey = "DebugLogFilter";
constexpr const char* DivideKey = "DebugLongLogDivide";
constexpr int32_t All = 0x7FFFFFFF;

Preferences& Kept() { return Singleton<Preferences>::Instance(); }
// The filter's place in the enum is its bit: Network, the fifth, is 16. A kept mask changes its
// meaning if LogFilter is reordered.
int32_t Bit(LogFilter filter) { return 1 << int(filter); }
std::string ColorKey(LogFilter filter) { return "DebugLogFilterColorTag_" + std::string(NameOf(filter)); }

void SetMask(int32_t mask) {
    Kept().SetInt(MaskKey, mask);
    Kept().Flush();
}

// The first run of hexadecimal digits is six long.
bool IsColorTagTextValid(std::string_view text) {
    auto isDigit = [](char letter) { return std::isxdigit(static_cast<unsigned char>(letter)) != 0; };
    const auto begin = std::ranges::find_if(text, isDigit);
    return std::find_if_not(begin, text.end(), isDigit) - begin == 6;
}

// Its first line alone.
std::string AddColorTag(LogFilter filter, std::string text) {
    const std::string color = Kept().GetString(ColorKey(filter));
    if (color.empty()) return text;
    for (size_t at = 0; (at = text.find('\r', at)) != text.npos;) text.replace(at, text.compare(at, 2, "\r\n") == 0 ? 2 : 1, "\n");
    const size_t end = text.find('\n');
    // "a\nb" closes the colour after "a"; a text that begins with a line break is coloured to its
    // end.
    text.insert(end == text.npos || end == 0 ? text.size() : end, "</color>");
    return "<color=#" + color + ">" + text;
}

}  // namespace

void Log(LogFilter filter, LogLevel level, std::string_view text) {
    constexpr size_t LogMaxLength = 1600;
    if (IsDisableFilter(filter)) return;
    // The size in bytes is a cheap first test. The letters decide, and cutting between them keeps
    // a UTF-8 sequence whole: 3500 letters go out as 1600, 1600 and 300, without colour.
    if (level == LogLevel::Info && Kept().GetInt(DivideKey) == 1 && text.size() > LogMaxLength) {
        const std::u32string letters = Unicode::Decode(text);
        if (letters.size() > LogMaxLength) {
            for (size_t at = 0; at < letters.size(); at += LogMaxLength)
                Orvane::Log(level, Unicode::Encode(letters.substr(at, LogMaxLength)));
            return;
        }
    }
    Orvane::Log(level, AddColorTag(filter, std::string(text)));
}

void EnableAll() { SetMask(All); }
void DisableAll() { SetMask(0); }
void EnableFilter(LogFilter filter) { SetMask(Kept().GetInt(MaskKey) | Bit(filter)); }
void DisableFilter(LogFilter filter) { SetMask(Kept().GetInt(MaskKey) & ~Bit(filter)); }
bool IsDisableFilter(LogFilter filter) { return !(Kept().GetInt(MaskKey) & Bit(filter)); }

std::string SetLogFilterColorTag(LogFilter filter, std::string color) {
    // The caller gets back what was kept: the empty text if the colour was refused.
    if (!IsColorTagTextValid(color)) color.clear();
    if (color.empty()) Kept().Delete(ColorKey(filter));
    else Kept().SetString(ColorKey(filter), color);
    Kept().Flush();
    return color;
}

void SetLongLogDivide(bool divides) {
    Kept().SetInt(DivideKey, divides);
    Kept().Flush();
}

void SaveLog(std::string_view text, std::string_view stackTrace, LogLevel level) {
    static constexpr std::string_view names[] = {"Log", "Warning", "Error"};
    std::filesystem::create_directories(Storage().temporary);
    std::ofstream file(Storage().temporary + "/errorlog.txt", std::ios::app | std::ios::binary);
    file << "type:" << names[size_t(level)] << "\nlogString:" << text << "\nstackTrace:" << stackTrace << '\n';
    // A file that did not open fails here as well, since the stream keeps its error.
    if (!file.flush()) throw std::runtime_error("errorlog.txt cannot be written");
}

}  // namespace Orvane::Debug
