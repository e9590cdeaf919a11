#include "engine/Clock.h"
#include "engine/LogHistory.h"

namespace Orvane {
namespace {

constexpr size_t RememberedLines = 200;

struct Lines {
    std::mutex mutex;
    std::deque<std::string> recent;
    std::vector<LogHistory*> histories;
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
    for (LogHistory* history : lines.histories) history->Add(level, text);
    if (level >= lines.printed) std::fprintf(stderr, "%.*s\n", int(text.size()), text.data());
}

LogHistory::LogHistory() {
    std::lock_guard lock(TheLines().mutex);
    TheLines().histories.push_back(this);
}

LogHistory::~LogHistory() {
    std::lock_guard lock(TheLines().mutex);
    std::erase(TheLines().histories, this);
}

void LogHistory::Add(LogLevel level, std::string_view text) {
    auto& own = lines[size_t(level)];
    own.push_back({++count, level, Clock::UnixSeconds(), std::string(text)});
    if (own.size() > LinesOfLevel) own.pop_front();
}

uint64_t LogHistory::GetCount() const {
    std::lock_guard lock(TheLines().mutex);
    return count;
}

std::vector<LogLine> LogHistory::GetLines() const {
    std::lock_guard lock(TheLines().mutex);
    std::vector<LogLine> found;
    for (const auto& own : lines) found.insert(found.end(), own.begin(), own.end());
    std::ranges::sort(found, {}, &LogLine::number);
    return found;
}

void SetLogLevel(LogLevel level) { TheLines().printed = level; }
LogLevel GetLogLevel() { return TheLines().printed; }

std::vector<std::string> TakeLog() {
    Lines& lines = TheLines();
    std::lock_guard lock(lines.mutex);
    std::vector<std::string> taken(lines.recent.begin(), lines.recent.end());
    lines.recent.clear();
    return taken;
}

}  // namespace Orvane
