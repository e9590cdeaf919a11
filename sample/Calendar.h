// When the modes that everybody plays at once begin and end: seasons of phases that follow each other for ever, as
// sample/world/calendar.json has them. Shorter ones hold for whoever shows or tests them (`Server::isQuick`).
//
//     const Phase now = GetPhase(Mode::League, Now());
//     if (now.kind != Phase::Battle) Refuse(Api::ERROR_OUT_OF_TERM_EVENT, "There is no battle now.");
//     event.state_finished_at = now.end;
//     for (const Phase& phase : GetPhases(Mode::GuildWar, now.season)) …    // all of a season
//
// Tests go to the phase that they are about:
//
//     Clock::StopAt(FindPhase(Mode::League, Phase::Battle, Now()).start);
#pragma once

#include "sample/Player.h"

namespace Orvane::Sample {

enum class Mode { Raids, Courses, League, GuildWar };

struct Phase {
    enum Kind {
        Open,      // raids and courses: all can be played
        Counting,  // nothing can; places are worked out
        Entry,
        Preparation,
        Matching,
        Battle,
        Results,
        Reward
    };

    bool Has(int64_t time) const { return start <= time && time < end; }

    int64_t season = 0;  // never the same again
    int32_t round = 0;   // from 1; 0: of the season as a whole
    Kind kind = Open;
    int64_t start = 0, end = 0;  // it is over when it ends
};

Phase GetPhase(Mode mode, int64_t time);
std::vector<Phase> GetPhases(Mode mode, int64_t season);
Phase FindPhase(Mode mode, Phase::Kind kind, int64_t time);  // the first one that begins then or later

void UseCalendar(bool isQuick);  // the server's, before each answer

}  // namespace Orvane::Sample
