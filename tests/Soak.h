// Rounds that differ by their seed: some in the usual run, as many as one likes with ORVANE_SOAK=1-5000, which also
// names each.
#pragma once

#include <gtest/gtest.h>

#include "core/MtRandom.h"

namespace Orvane {

struct Soak {
    MtRandom random{0};

    int32_t Draw(int32_t from, int32_t to) { return random.Range(from, to + 1); }

    template <class Round>
    void ForSeeds(int usual, int longestSeconds, Round round) {
        int first = 1, last = usual;
        const char* wanted = std::getenv("ORVANE_SOAK");
        if (wanted) std::sscanf(wanted, "%d-%d", &first, &last);
        for (int seed = first; seed <= last && !testing::Test::HasFailure(); ++seed) {
            SCOPED_TRACE("seed " + std::to_string(seed));
            const std::clock_t begin = std::clock();  // of this program: others may keep the machine busy
            if (wanted) std::fprintf(stderr, "%d\n", seed);
            random = MtRandom(uint32_t(seed));
            round(uint32_t(seed));
            if (wanted) {
                EXPECT_GT(longestSeconds, (std::clock() - begin) / CLOCKS_PER_SEC) << "something goes on and on";
            }
        }
    }
};

}  // namespace Orvane
