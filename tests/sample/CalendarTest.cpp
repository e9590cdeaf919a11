/*
 * Checks that the phases of the four modes follow one another without gaps, and that a player who
 * comes at the same hour for 15 evenings meets each kind of phase that the visited seasons
 * contain.
 */
#include "sample/Calendar.h"

#include <gtest/gtest.h>

using namespace Orvane::Sample;

constexpr Mode Modes[] = {Mode::Raids, Mode::Courses, Mode::League, Mode::GuildWar};

TEST(SampleCalendar, MeetsWhoeverPlaysEveryEveningAtEightWithAllPhases) {
    std::map<Mode, std::set<Phase::Kind>> met, all;
    for (int64_t evening = 20000 * Day + 20 * Hour, last = evening + 15 * Day; evening < last; evening += Day) {
        int open = 0;
        for (const Mode mode : Modes) {
            const Phase now = GetPhase(mode, evening);
            EXPECT_TRUE(now.Has(evening));
            met[mode].insert(now.kind);
            open += now.kind == Phase::Open || now.kind == Phase::Battle;
            // The expectation comes from the whole seasons the evenings fall into, so a kind that
            // lies between two evenings shows up as missing.
            for (const Phase& phase : GetPhases(mode, now.season)) all[mode].insert(phase.kind);
        }
        EXPECT_GT(open, 0) << "somewhere one can fight";
    }
    EXPECT_EQ(met, all);
}

TEST(SampleCalendar, FollowsItselfWithoutAGap) {
    // Ending with false leaves the calendar that is not quick in use.
    for (const bool isQuick : {true, false}) {
        UseCalendar(isQuick);
        for (const Mode mode : Modes) {
            int64_t time = 20000 * Day;
            for (int i = 0; i < 50; ++i) {
                // A phase's end already belongs to its successor.
                const Phase phase = GetPhase(mode, time), next = GetPhase(mode, phase.end);
                EXPECT_EQ(next.start, phase.end);
                EXPECT_GE(next.season, phase.season);
                EXPECT_EQ(FindPhase(mode, next.kind, next.start).start, next.start);
                time = phase.end;
            }
        }
    }
}
