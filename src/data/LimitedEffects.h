// What the limited abilities of a party's symbols add to a reward, in percent. Of many alike, only the best count; the last
// one says how many.
#pragma once

#include "tables/Factor.h"

namespace Orvane {

class LimitedEffects {
public:
    void Add(const FACTOR& factor, int32_t symbolLevel) {
        effects.push_back(int32_t(factor.parameters[0]) + int32_t(factor.parameters[1]) * (symbolLevel - 1));
        limit = factor.parameters[2];
    }
    int32_t Sum() {
        std::ranges::sort(effects, std::greater());
        const int64_t count = limit == 0 ? int64_t(effects.size()) : std::clamp<int64_t>(limit, 0, int64_t(effects.size()));
        return std::accumulate(effects.begin(), effects.begin() + count, 0);
    }

private:
    std::vector<int32_t> effects;
    int64_t limit = 0;
};

}  // namespace Orvane
