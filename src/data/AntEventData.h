// What the server says of the season of the courses: how the player stands, and the series of battles under way.
#pragma once

#include "net/api/Ant.h"

namespace Orvane {

struct AntEventData : ApiAntEventinfo::Replace {
    AntEventData() = default;
    explicit AntEventData(const ApiAntEventinfo& api);  // an empty answer reads as no season

    int32_t GetBattleProgress() const;  // fought in this series
    int32_t GetCurrentCource() const;   // 0: no series is under way

    // The cards that have not been used, in their order; the server knows the chosen one by its place among them.
    std::vector<NwoAntBonusCard> GetAvailableBonusCards() const;
    uint32_t GetActiveBonusCardId() const;  // of the next battle; 0: none

    std::vector<uint32_t> rewardNewItemIdList;  // had for the first time
};

}  // namespace Orvane
