#include "screens/achievement/AchievementProgressSceneScript.h"

#include "engine/Log.h"

namespace Orvane {

void AchievementProgressSceneScript::Show(const std::vector<NwoAchievement>&) { Pending("shows progress in achievements"); }

}  // namespace Orvane
