// The staging that ends the tutorial.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

class TutorialFinalTimeLineSceneScript : public UISceneBase {
public:
    void PlayTimeline(std::function<void()> onFinished);  // its last picture stays

protected:
    void OnInitialize() override;
};

}  // namespace Orvane
