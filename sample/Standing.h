// What a player has scored in the season that runs, and in those before until their places were told (sample/Places.h).
#pragma once

#include "engine/Std.h"

namespace Orvane::Sample {

struct Standing {
    bool Turn(int64_t now);  // true when another season has begun

    int64_t season = 0, score = 0;
    int64_t endedSeason = 0, ended = 0;  // the first one that is still to be told
    void GoToNextEnded();                // once it has been told

    struct Past {
        int64_t season = 0, score = 0;
    };
    std::vector<Past> past;  // the last ones, for champions' lists
    int64_t GetPast(int64_t season) const;
};

}  // namespace Orvane::Sample
