// Moves its object's timeline along. What the timeline shows stands below the object's first child, which is seen only
// meanwhile.
#pragma once

#include "engine/Timeline.h"
#include "ui/animation/UITweener.h"

namespace Orvane {

class TweenTimeline : public ComponentOf<TweenTimeline, UITweener> {
public:
    void Play(bool forward) override;
    void ResetToBeginning() override;

protected:
    void OnCreate() override;
    void OnUpdate(float factor, bool isFinished) override;
    void OnDisable() override { End(); }

private:
    void Begin();
    void End();

    Target<TimelineDirector> timeline;
    Ref<SceneObject> root;
    bool isPlaying = false;
};

}  // namespace Orvane
