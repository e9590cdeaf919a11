// What the game begins with: a play of lights with subtitles, which the tutorial starts.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

class PrologueSceneScript : public UISceneBase {
public:
    void PlayTimeline(Owner owner, std::function<void()> onFinished);  // once: afterwards it has ended at once
    void OnFinishedTimeline();

protected:
    void OnPreAwake() override;
    void OnUnloadEventPre() override;

private:
    void PlaySubtitle(size_t number);

    bool hasPlayed = false;
    std::function<void()> onFinishedCallback;
};

}  // namespace Orvane
