// The pop-up that tells of progress in achievements, over whatever screen is open.
#pragma once

#include "engine/SceneObject.h"

namespace Orvane {

struct NwoAchievement;

class AchievementProgressSceneScript : public Component {
public:
    void Show(const std::vector<NwoAchievement>& achievements);
};

}  // namespace Orvane
