/*
 * Takes log lines from any thread under one mutex. Log keeps each line in a short common queue,
 * hands it to every living LogHistory and prints it from the chosen level on. Histories enter
 * themselves when made and leave when destroyed, so the list holds no dead ones. Callers are
 * stored as bare addresses and get their names only when NameCallers is asked.
 */
#include "engine/Clock.h"
#include "engine/LogHistory.h"
#include "engine/TypeName.h"

#include <execinfo.h>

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
    // Made at first use, so that other static objects can log while they are being constructed.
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

// Log already holds the mutex here; taking it again would block for good.
void LogHistory::Add(LogLevel level, std::string_view text) {
    auto& own = lines[size_t(level)];
    own.push_back({++count, level, Clock::UnixSeconds(), std::string(text)});
    if (level != LogLevel::Info) {
        std::array<void*, 24> frames;
        own.back().callers.assign(frames.begin(), frames.begin() + backtrace(frames.data(), int(frames.size())));
    }
    // Each level has its own queue, so a flood of Info lines pushes out no errors.
    if (own.size() > LinesOfLevel) own.pop_front();
}

std::string NameCallers(const LogLine& line) {
    if (line.callers.empty()) return "";
    // The names lie in one block together with their table, so a single free releases all.
    const std::unique_ptr<char*, decltype(&std::free)> found(backtrace_symbols(line.callers.data(), int(line.callers.size())), &std::free);
    std::string names;
    for (size_t i = 0; found && i < line.callers.size(); ++i) {
        const std::string whole = found.get()[i];  // "program(name+0x12) [0x34]"; without a name when only its own source knows it
        // "prog(abc+0x12)" gives "abc" to demangle. In "prog(+0x12)" begin and end meet, and the
        // whole text is used.
        const size_t begin = whole.find('(') + 1, end = whole.find('+', begin);
        const std::string name = end == whole.npos || end == begin ? whole : Demangle(whole.substr(begin, end - begin).c_str());
        if (name.starts_with("Orvane::Log(")) names.clear();  // the log's own
        else names += name + "\n";
    }
    return names;
}

uint64_t LogHistory::GetCount() const {
    std::lock_guard lock(TheLines().mutex);
    return count;
}

std::vector<LogLine> LogHistory::GetLines() const {
    std::lock_guard lock(TheLines().mutex);
    std::vector<LogLine> found;
    for (const auto& own : lines) found.insert(found.end(), own.begin(), own.end());
    // The shared count brings the three queues back into the order of arrival.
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
