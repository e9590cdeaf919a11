// Keeps a repeating group in phase on several elements, so that they blink together.
#pragma once

#include "ui/animation/UIAnimationController.h"

namespace Orvane::UI {

class AnimationSynchronizer {
public:
    explicit AnimationSynchronizer(std::string animationId) : animationId(std::move(animationId)) {}

    void Play(UIAnimationController& target);
    void Stop(UIAnimationController& target);

private:
    Ref<UITweener> FindMoving() const;

    std::string animationId;
    std::vector<Ref<UIAnimationController>> playing;
};

}  // namespace Orvane::UI
