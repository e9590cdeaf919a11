// What a clock shows, in whatever zone it stands.
#pragma once

#include "engine/Std.h"

namespace Orvane {

struct DateTime {
    int64_t seconds = 0;  // from 1970-01-01 00:00:00 on the same clock

    static DateTime FromDate(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);

    int Year() const;
    int Month() const;      // 1 to 12
    int Day() const;        // 1 to 31
    int DayOfWeek() const;  // 0: Sunday
    int Hour() const;
    int Minute() const;
    int Second() const;

    // "yyyy/MM/dd HH:mm:ss": as many digits as letters, at least; everything else stays as it is.
    std::string ToString(std::string_view pattern) const;

    auto operator<=>(const DateTime&) const = default;
};

}  // namespace Orvane
