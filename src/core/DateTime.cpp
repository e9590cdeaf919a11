/*
 * Converts between seconds and calendar fields without any time zone. Days and time of day are
 * split so that times before 1970 work too.
 */
#include "core/DateTime.h"

namespace Orvane {

namespace {

constexpr int64_t DaySeconds = 86400;
// Beyond these years the calendar of the library ends.
constexpr int64_t MostDays = 11'000'000;

std::chrono::sys_days Days(int64_t seconds) {
    // Division rounds towards zero, so a negative remainder takes one more day off: -1 second
    // gives day -1, 1969-12-31.
    int64_t days = seconds / DaySeconds - (seconds % DaySeconds < 0);
    return std::chrono::sys_days(std::chrono::days(std::clamp(days, -MostDays, MostDays)));
}

std::chrono::year_month_day Date(int64_t seconds) { return Days(seconds); }

// The second remainder lifts negative values: -1 becomes 86399, which is 23:59:59.
int64_t TimeOfDay(int64_t seconds) { return (seconds % DaySeconds + DaySeconds) % DaySeconds; }

}  // namespace

DateTime DateTime::FromDate(int year, int month, int day, int hour, int minute, int second) {
    // A day beyond the month's end runs on into the next month: 30 February 2023 becomes 2 March.
    std::chrono::sys_days days = std::chrono::year(year) / month / day;
    return {days.time_since_epoch().count() * DaySeconds + hour * 3600 + minute * 60 + second};
}

int DateTime::Year() const { return int(Date(seconds).year()); }
int DateTime::Month() const { return int(unsigned(Date(seconds).month())); }
int DateTime::Day() const { return int(unsigned(Date(seconds).day())); }
int DateTime::DayOfWeek() const { return int(std::chrono::weekday(Days(seconds)).c_encoding()); }
int DateTime::Hour() const { return int(TimeOfDay(seconds) / 3600); }
int DateTime::Minute() const { return int(TimeOfDay(seconds) / 60 % 60); }
int DateTime::Second() const { return int(TimeOfDay(seconds) % 60); }

std::string DateTime::ToString(std::string_view pattern) const {
    std::string text;
    for (size_t i = 0, end; i < pattern.size(); i = end) {
        // Finds the end of a run of equal characters; the last run gets the pattern's size.
        end = std::min(pattern.find_first_not_of(pattern[i], i), pattern.size());
        std::optional<int> value;
        switch (pattern[i]) {
            case 'y': value = Year(); break;
            case 'M': value = Month(); break;
            case 'd': value = Day(); break;
            case 'H': value = Hour(); break;
            case 'm': value = Minute(); break;
            case 's': value = Second(); break;
        }
        std::string part = value ? std::to_string(*value) : std::string(pattern.substr(i, end - i));
        // Pads but never cuts: month 3 gives "03" for "MM", and hour 15 stays "15" for "H".
        if (value && part.size() < end - i) part.insert(0, end - i - part.size(), '0');
        text += part;
    }
    return text;
}

}  // namespace Orvane
