// The pop-up that tells of progress in achievements, over whatever screen is open (scene 272).
#pragma once

#include "core/Steps.h"
#include "net/records/Notice.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {

struct AchievementData;

class AchievementProgressSceneScript : public UISceneBase {
public:
    void Show(const std::vector<NwoAchievement>& achievements);  // one after another

protected:
    void OnUpdate() override { runner.Update(); }

private:
    Steps CoPlayingAnimation();
    Steps ShowOne(AchievementData achievement);
    Steps Wait(float seconds);  // also while the game stands still
    void Setup(const AchievementData& achievement);

    EnumeratorController runner;
    List<NwoAchievement> stackAchievementList;  // still to be shown
};

}  // namespace Orvane
