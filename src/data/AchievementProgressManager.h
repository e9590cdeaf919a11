// Hands news of achievements to their pop-up, and keeps them while it cannot show.
#pragma once

#include "engine/Object.h"
#include "net/records/Notice.h"

namespace Orvane {

class AchievementProgressSceneScript;

class AchievementProgressManager {
public:
    void LoadSceneOnce();  // by the home screen
    void ShowAchievementProgress(std::vector<NwoAchievement> updateAchievementList);

private:
    Ref<AchievementProgressSceneScript> sceneScript;
    std::vector<NwoAchievement> stackAchievementList;
};

}  // namespace Orvane
