/*
 * Turns the calendar's rows into seasons that repeat without end, and finds the phase for a time.
 * The table is read once into seasons that begin at 0; GetPhases shifts a copy of one to the
 * season asked for, and GetPhase and FindPhase build on that. UseCalendar switches all of them
 * between the usual and the quick seasons.
 */
#include "sample/Calendar.h"

#include "sample/Tables.h"

namespace Orvane::Sample {

struct PhaseRow {
    int32_t round = 0;
    Text kind;
    int64_t minutes = 0;
};
struct CalendarRow {
    Text mode;
    int64_t since = 0;  // in minutes: when the first season began
    std::vector<PhaseRow> phases, quick;
};
struct Calendars {
    std::vector<CalendarRow> calendars;
};

}  // namespace Orvane::Sample

namespace Orvane {
RECORD(Sample::PhaseRow, round, kind, minutes);
RECORD(Sample::CalendarRow, mode, since, phases, quick);
RECORD(Sample::Calendars, calendars);
}  // namespace Orvane

namespace Orvane::Sample {
namespace {

// In the order of Mode, whose value is the index into the seasons.
constexpr std::string_view Modes[] = {"Raids", "Courses", "League", "GuildWar"};
// In the order of Phase::Kind, as ReadSeason turns the position found here into the kind.
constexpr std::string_view Kinds[] = {"Open", "Counting", "Entry", "Preparation", "Matching", "Battle", "Results", "Reward"};

// A mode's season as if it began at 0.
struct Season {
    std::vector<Phase> phases;
    int64_t since = 0, length = 0;
};

Season ReadSeason(const CalendarRow& row, const std::vector<PhaseRow>& phases) {
    Season season;
    season.since = row.since * 60;
    for (const PhaseRow& phase : phases) {
        const auto kind = std::ranges::find(Kinds, std::string_view(phase.kind));
        if (kind == std::end(Kinds) || phase.minutes <= 0)
            throw std::runtime_error("calendar.json: no such phase: " + std::string(phase.kind));
        // Each phase starts where the one before it ended: 60 and then 120 minutes become 0 to
        // 3600 and 3600 to 10800. GetPhase relies on there being no gaps.
        const int64_t start = std::exchange(season.length, season.length + phase.minutes * 60);
        season.phases.push_back({.round = phase.round, .kind = Phase::Kind(kind - Kinds), .start = start, .end = season.length});
    }
    return season;
}

std::atomic<bool> isQuick = false;

const Season& GetSeason(Mode mode) {
    // Read at the first call. If a row is missing or wrong, this throws and the next call tries
    // again.
    static const auto seasons = [] {
        std::array<std::array<Season, 2>, std::size(Modes)> read;
        for (size_t i = 0; i < read.size(); ++i) {
            const auto& rows = World<Calendars>().calendars;
            const auto row = std::ranges::find(rows, Modes[i], [](const CalendarRow& one) { return std::string_view(one.mode); });
            if (row == rows.end() || row->phases.empty() || row->quick.empty())
                throw std::runtime_error("calendar.json: no calendar for " + std::string(Modes[i]));
            read[i] = {ReadSeason(*row, row->phases), ReadSeason(*row, row->quick)};
        }
        return read;
    }();
    return seasons[size_t(mode)][isQuick];
}

}  // namespace

void UseCalendar(bool quick) { isQuick = quick; }

std::vector<Phase> GetPhases(Mode mode, int64_t number) {
    const Season& season = GetSeason(mode);
    std::vector<Phase> phases = season.phases;
    for (Phase& phase : phases) {
        phase.season = number;
        phase.start += season.since + number * season.length;
        phase.end += season.since + number * season.length;
    }
    return phases;
}

Phase GetPhase(Mode mode, int64_t time) {
    const Season& season = GetSeason(mode);
    const int64_t passed = time - season.since;
    // Division rounds towards 0, so times before the first season are moved down first: with a
    // length of 100, -1 becomes -100 / 100, season -1 instead of 0.
    const std::vector<Phase> phases = GetPhases(mode, (passed - (passed < 0 ? season.length - 1 : 0)) / season.length);
    return *std::ranges::find_if(phases, [&](const Phase& phase) { return time < phase.end; });
}

Phase FindPhase(Mode mode, Phase::Kind kind, int64_t time) {
    // Begins with the running season, whose earlier phases are passed over by their start. The
    // kind must occur in the mode's calendar, since only a match ends the search.
    for (int64_t season = GetPhase(mode, time).season;; ++season)
        for (const Phase& phase : GetPhases(mode, season))
            if (phase.kind == kind && phase.start >= time) return phase;
}

}  // namespace Orvane::Sample
