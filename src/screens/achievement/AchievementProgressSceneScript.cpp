#include "screens/achievement/AchievementProgressSceneScript.h"

#include "engine/Log.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

SCENE_SCRIPT(AchievementProgressSceneScript);

void AchievementProgressSceneScript::Show(const std::vector<NwoAchievement>&) { Pending("shows progress in achievements"); }

}  // namespace Orvane
