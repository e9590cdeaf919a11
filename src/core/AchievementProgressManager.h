// Hands news of achievements to their pop-up, and keeps them while it cannot show.
#pragma once

#include "net/records/Notice.h"
#include "screens/achievement/AchievementProgressSceneScript.h"

namespace Orvane {

class AchievementProgressManager {
public:
    void LoadSceneOnce();  // by the home screen
    void ShowAchievementProgress(std::vector<NwoAchievement> updateAchievementList);

private:
    Ref<AchievementProgressSceneScript> sceneScript;
    std::vector<NwoAchievement> stackAchievementList;
};

}  // namespace Orvane
