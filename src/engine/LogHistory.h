// What is logged while one of these lives, by any thread: the newest lines of each level.
#pragma once

#include "engine/Log.h"

namespace Orvane {

struct LogLine {
    uint64_t number = 0;
    LogLevel level = LogLevel::Info;
    int64_t time = 0;  // in seconds since 1970
    std::string text;
    std::vector<void*> callers = {};  // of warnings and errors, the nearest first
};

std::string NameCallers(const LogLine& line);  // one on each line

LogLevel GetLogLevel();  // from which on lines are printed

class LogHistory {
public:
    static constexpr size_t LinesOfLevel = 1001;

    LogHistory();
    ~LogHistory();
    LogHistory(const LogHistory&) = delete;

    uint64_t GetCount() const;  // of all that came
    std::vector<LogLine> GetLines() const;  // oldest first

private:
    friend void Log(LogLevel level, std::string_view text);
    void Add(LogLevel level, std::string_view text);  // while nobody else logs
    std::array<std::deque<LogLine>, 3> lines;  // by level
    uint64_t count = 0;
};

}  // namespace Orvane
