#include "engine/Log.h"

namespace Orvane {
namespace {

constexpr size_t RememberedLines = 200;

struct Lines {
    std::mutex mutex;
    std::deque<std::string> recent;
    std::set<std::string, std::less<>> pending;
    LogLevel printed = LogLevel::Warning;
};

Lines& TheLines() {
    static Lines lines;
    return lines;
}

}  // namespace

void Log(LogLevel level, std::string_view text) {
    Lines& lines = TheLines();
    std::lock_guard lock(lines.mutex);
    lines.recent.emplace_back(text);
    if (lines.recent.size() > RememberedLines) lines.recent.pop_front();
    if (level >= lines.printed) std::fprintf(stderr, "%.*s\n", int(text.size()), text.data());
}

void SetLogLevel(LogLevel level) { TheLines().printed = level; }

std::vector<std::string> TakeLog() {
    Lines& lines = TheLines();
    std::lock_guard lock(lines.mutex);
    std::vector<std::string> taken(lines.recent.begin(), lines.recent.end());
    lines.recent.clear();
    return taken;
}

void Pending(std::string_view whatItWillDo) {
    Lines& lines = TheLines();
    {
        std::lock_guard lock(lines.mutex);
        if (!lines.pending.emplace(whatItWillDo).second) return;
    }
    Log(LogLevel::Info, "Pending: " + std::string(whatItWillDo));
}

}  // namespace Orvane
