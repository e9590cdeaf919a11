/*
 * Brings a group that starts on one element into step with an element already playing it, and
 * starts it plainly when no other has a tween to follow.
 */
#include "ui/animation/AnimationSynchronizer.h"

#include "ui/animation/UITweener.h"

namespace Orvane::UI {

Ref<UITweener> AnimationSynchronizer::FindMoving() const {
    for (const auto& controller : playing)
        for (const auto& tween : controller->GetTweeners(animationId))
            if (tween) return tween;
    return nullptr;
}

void AnimationSynchronizer::Play(UIAnimationController& target) {
    // Destroyed controllers go first, since FindMoving follows each reference without a check.
    std::erase_if(playing, [](const auto& controller) { return !controller; });
    if (std::ranges::find(playing, &target) != playing.end()) return;
    if (const auto source = FindMoving()) target.SynchronizeTweenerWith(animationId, *source);
    else target.Play(animationId);
    // Listed only after the search, so the target cannot be found as its own source.
    playing.emplace_back(&target);
}

void AnimationSynchronizer::Stop(UIAnimationController& target) {
    std::erase_if(playing, [&](const auto& controller) { return !controller || controller == &target; });
    target.Stop(animationId);
}

}  // namespace Orvane::UI
