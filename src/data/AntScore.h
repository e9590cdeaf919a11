// The season of the courses: how the player stands in it, and who else. The lists stay for the next visit.
#pragma once

#include "net/records/Ant.h"

namespace Orvane::Data {

struct AntScoreData {
    NwoAntRecord userRecord;
    NwoAntEventInfo eventInfo;
    List<NwoAntRankingReward> rewardList;
    List<NwoAntRankingInfo> topRankingList, myRankingList;
    List<NwoAntRanker> championList;  // of past seasons
    std::map<uint32_t, List<NwoAntRanker>> seasonRankerList;
};

}  // namespace Orvane::Data
