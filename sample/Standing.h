// What a player has scored in the season that runs, and in the one before until its place was told (sample/Places.h).
#pragma once

#include "engine/Std.h"

namespace Orvane::Sample {

struct Standing {
    bool Turn(int64_t now);  // true when another season has begun

    int64_t season = 0, score = 0;
    int64_t endedSeason = 0, ended = 0;

    struct Past {
        int64_t season = 0, score = 0;
    };
    std::vector<Past> past;  // the last ones, for champions' lists
    int64_t GetPast(int64_t season) const;
};

}  // namespace Orvane::Sample
