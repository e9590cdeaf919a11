// The pop-up that tells of progress in achievements, over whatever screen is open.
#pragma once

#include "core/SceneBase.h"

namespace Orvane {

struct NwoAchievement;

class AchievementProgressSceneScript : public SceneBase {
public:
    void Show(const std::vector<NwoAchievement>& achievements);
};

}  // namespace Orvane
