// The seasons of the guild league that have ended since the player last looked, to be told once.
#pragma once

#include "net/records/Rod.h"

namespace Orvane {

struct DataRodSeasonBattleResult {
    uint32_t frameId, seasonBattleNumber, rank;
};

struct DataRodSeasonBattleResultNotice {
    std::vector<DataRodSeasonBattleResult> results;

    void Apply(const List<NwoRodSeasonBattleResultNotice>& notices) {
        results.clear();
        for (const auto& [frame] : notices) results.push_back({frame.frame_id, frame.param_1, frame.param_2});
    }
    bool ExistsNotification() const { return !results.empty(); }
};

}  // namespace Orvane
