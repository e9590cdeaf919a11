// The lists of the usage ranking (`UseRateRankingListSceneScript`), from what `LocalData.useRateRanking` holds.
#pragma once

#include "screens/icons/IconListModule.h"

namespace Orvane {

struct RankingLists {
    IconListModules top, others;  // the first ranks, and those below
};
RankingLists MakeRankingLists(bool withSymbols);  // else of characters alone

// Who is used most in the selected quest, or in the courses, over the screen that asks: it makes room, and comes back afterwards. Its menu at the
// foot goes and comes by itself. `page` owns the wish: a ranking that comes after it has gone does not open.
void OpenQuestRanking(uint32_t screenId, Owner page, std::function<void(bool isOpen)> onChange);
void OpenCourseRanking(uint32_t screenId, Owner page, std::function<void(bool isOpen)> onChange);

}  // namespace Orvane
