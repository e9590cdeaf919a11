// The units and symbols that players use most, in the server's order.
#pragma once

#include "net/records/Unit.h"

namespace Orvane {

struct UseRateRankingUnit {
    uint32_t rank = 0;  // 0: without a rank
    uint32_t uid = 0;

    // Compares rank and uid together, so the same unit at another rank counts as different.
    bool operator==(const UseRateRankingUnit&) const = default;
};

namespace Data {

struct DataUseRateRanking {
    std::vector<UseRateRankingUnit> characterRanking, weaponSymbolRanking, soulSymbolRanking;

    void ApplyNwoData(const NwoUseRateRankingSet& set) {
        auto ranked = [](const List<NwoUseRateRankingUnit>& units) {
            std::vector<UseRateRankingUnit> ranking;
            for (const NwoUseRateRankingUnit& unit : units) ranking.push_back({unit.rank, unit.target_id});
            // Ranks are copied, not derived from the position, so ties or gaps survive as sent.
            return ranking;
        };
        *this = {ranked(set.character_ranking), ranked(set.weapon_symbol_ranking), ranked(set.soul_symbol_ranking)};
    }
    void ApplyNwoDataWithoutRank(const List<uint32_t>& characters, const List<uint32_t>& weaponSymbols, const List<uint32_t>& soulSymbols) {
        // The rank stays 0 and the position alone carries the order: ids 7 and 9 become {0, 7} and
        // {0, 9}.
        auto unranked = [](const List<uint32_t>& ids) {
            std::vector<UseRateRankingUnit> ranking;
            for (uint32_t id : ids) ranking.push_back({0, id});
            // Replacing the whole object drops all earlier lists, even where a new one is empty.
            // The braces must follow the order in which the members are declared.
            return ranking;
        };
        *this = {unranked(characters), unranked(weaponSymbols), unranked(soulSymbols)};
    }
};

}  // namespace Data
}  // namespace Orvane
