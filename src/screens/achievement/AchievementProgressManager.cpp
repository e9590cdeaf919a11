#include "data/AchievementProgressManager.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "screens/achievement/AchievementProgressSceneScript.h"
#include "tables/Scenes.h"

namespace Orvane {

void AchievementProgressManager::LoadSceneOnce() {
    if (sceneScript) return;
    Global::sceneController().LoadSceneAdditive(SCENES::AchievementProgress, Owner::Nobody(), [this] {
        sceneScript = Global::sceneController().FindSceneBase<AchievementProgressSceneScript>(SCENES::AchievementProgress);
        ShowAchievementProgress(std::exchange(stackAchievementList, {}));
    });
}

void AchievementProgressManager::ShowAchievementProgress(std::vector<NwoAchievement> updateAchievementList) {
    if (updateAchievementList.empty()) return;
    const bool isHidden = Global::sceneController().currentSceneId == SCENES::ReturnToHomeNavi;
    if (sceneScript && !isHidden) return sceneScript->Show(updateAchievementList);
    std::ranges::move(updateAchievementList, std::back_inserter(stackAchievementList));
}

}  // namespace Orvane
