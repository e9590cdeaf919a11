// Shows the game's title as a sequence of its own, in the tutorial.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

class GameTitleSceneScript : public UISceneBase {
public:
    void PlayTimeline(std::function<void()> onFinished);  // once; later calls find it at its end

protected:
    void OnInitialize() override;

private:
    bool hasPlayed = false;
};

}  // namespace Orvane
