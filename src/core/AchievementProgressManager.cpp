/*
 * Shows achievements at once when the pop-up's script is there, and otherwise appends them to a
 * queue.
 */
#include "core/AchievementProgressManager.h"

#include "engine/Log.h"

namespace Orvane {

void AchievementProgressManager::LoadSceneOnce() { Pending("loads the pop-up of achievements"); }

void AchievementProgressManager::ShowAchievementProgress(std::vector<NwoAchievement> updateAchievementList) {
    if (updateAchievementList.empty()) return;
    if (sceneScript) return sceneScript->Show(updateAchievementList);
    std::ranges::move(updateAchievementList, std::back_inserter(stackAchievementList));
}

// The queue is emptied before the call, so entries that still find no script are queued again only
// once.
void AchievementProgressManager::OnSceneLoaded() { ShowAchievementProgress(std::exchange(stackAchievementList, {})); }

}  // namespace Orvane
