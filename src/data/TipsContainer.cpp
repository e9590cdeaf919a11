/*
 * Collects the uids of the tips whose quest condition is met and draws one of them at random. The
 * list is a snapshot: a quest cleared later counts only after the next `Update`.
 */
#include "data/TipsContainer.h"

#include "core/Global.h"
#include "data/QuestList.h"
#include "engine/Random.h"
#include "tables/Accessor.h"
#include "tables/Text.h"

namespace Orvane {

static bool IsQuestCleared(uint32_t questId) {
    // Without a quest list, only tips that name no quest pass.
    const Data::QuestList* quests = Global::questList();
    return questId == 0 || (quests && quests->IsClearedQuest(questId));
}

int Tips::titleId() const { return Accessor::Tips[uid].titleId; }
int Tips::textId() const { return Accessor::Tips[uid].textId; }

void TipsContainer::Update() {
    displayableTipsUids.clear();
    for (const TIPS& tip : Accessor::Tips)
        if (tip.uid != InvalidUid && IsQuestCleared(tip.conditionOfQuest)) displayableTipsUids.push_back(tip.uid);
}

Tips TipsContainer::GetTipsAtRandom() const {
    if (displayableTipsUids.empty()) return {DefaultUid};
    return {displayableTipsUids[size_t(RandomBetween(0, int64_t(displayableTipsUids.size()) - 1))]};
}

}  // namespace Orvane
