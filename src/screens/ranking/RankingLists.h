// The lists of the usage ranking (`UseRateRankingListSceneScript`), from what `LocalData.useRateRanking` holds.
#pragma once

#include "screens/icons/IconListModule.h"

namespace Orvane {

struct RankingLists {
    IconListModules top, others;  // the first ranks, and those below
};
RankingLists MakeRankingLists(bool withSymbols);  // else of characters alone

}  // namespace Orvane
