// The rank of a party by its strength: a row of `AntRank`. Client and server read the tables each in their own way.
#pragma once

#include "core/MathUtility.h"
#include "tables/Ant.h"
#include "tables/System.h"

namespace Orvane {

// The ranks' thresholds follow from those of a unit's HP and other values. `ant` and `constant` answer a constant's value.
template <class Ranks, class Ant, class Constant>
uint32_t GetPartyRank(uint32_t strength, const Ranks& ranks, const Ant& ant, const Constant& constant) {
    const int32_t all = ant(ANTCONSTANT::RankCalculateAllStatusCoefficient), hp = ant(ANTCONSTANT::RankCalculateHpStatusCoefficient);
    const int32_t others = ant(ANTCONSTANT::RankCalculateAttackStatusCoefficient) +
                           ant(ANTCONSTANT::RankCalculateDefenseStatusCoefficient) +
                           ant(ANTCONSTANT::RankCalculateAgilityStatusCoefficient);
    const int32_t denominator = constant(CONSTANT::RankCalculateHpStatusDenominator) / 1000;
    const int32_t offset = constant(CONSTANT::RankCalculateHpOffsetValue);

    std::map<uint32_t, uint32_t> thresholds;
    uint32_t highest = 0;
    for (const ANTRANK& row : ranks) {
        if (!row.partyRankThresholdHP || !row.partyRankThreshold) continue;
        int32_t other = WrappingSubtract(WrappingMultiply(int32_t(row.partyRankThreshold), denominator), offset);
        int32_t sum = WrappingAdd(WrappingMultiply(hp, int32_t(row.partyRankThresholdHP)), WrappingMultiply(other, others));
        uint32_t threshold = Truncate<uint32_t>(std::ceil(0.25f * float(int64_t(uint32_t(sum)) * all)));
        thresholds[row.uid] = threshold;
        highest = std::max(highest, threshold);
    }
    uint32_t count = uint32_t(thresholds.size());
    if (count == 0) return 1;
    if (strength > highest) return count + 1;
    for (uint32_t rank = 1; rank <= count; ++rank) {
        auto before = thresholds.find(rank - 1), own = thresholds.find(rank);
        bool isAbove = before == thresholds.end() || strength > before->second;
        if (isAbove && (own == thresholds.end() || strength <= own->second)) return rank;
    }
    return 1;
}

}  // namespace Orvane
