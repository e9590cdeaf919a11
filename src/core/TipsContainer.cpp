/*
 * Tips are drawn from a list of uids that Update rebuilds from the table; before that, or when
 * none qualifies, the default tip is given.
 */
#include "core/TipsContainer.h"

#include "engine/Log.h"
#include "engine/Random.h"
#include "tables/Accessor.h"
#include "tables/Text.h"

namespace Orvane {
namespace {

bool IsQuestCleared(uint32_t questId) {
    // 0 stands for a tip without a condition.
    if (questId == 0) return true;
    Pending("asks whether a quest is cleared");
    return false;
}

}  // namespace

int Tips::titleId() const { return Accessor::Tips[uid].titleId; }
int Tips::textId() const { return Accessor::Tips[uid].textId; }

void TipsContainer::Update() {
    displayableTipsUids.clear();
    for (const TIPS& tip : Accessor::Tips)
        if (tip.uid != InvalidUid && IsQuestCleared(tip.conditionOfQuest)) displayableTipsUids.push_back(tip.uid);
}

Tips TipsContainer::GetTipsAtRandom() const {
    if (displayableTipsUids.empty()) return {DefaultUid};
    // The upper bound is the last index: 2 for three uids.
    return {displayableTipsUids[size_t(RandomBetween(0, int64_t(displayableTipsUids.size()) - 1))]};
}

}  // namespace Orvane
