/*
 * Plays a coroutine of animation steps, moved on by Update(), and lets Skip() send the animations
 * shown so far to their end.
 */
#include "screens/ant/Staging.h"

#include "ui/animation/UIAnimationController.h"

namespace Orvane {

void StagedParts::Begin() {
    isBegun = true;
    isSkipped = false;
    shown.clear();
    steps.Clear();
    steps.Add(Stage(), false);
}

void StagedParts::Update(float deltaTime) {
    frameTime = deltaTime;
    steps.Update();
}

Word StagedParts::Show(const UIElementObject& element, std::string_view group) {
    Word end;
    element.PlayAnimation(group, this, end);
    // After a skip nothing is kept for later: the new animation is ended at once and its word
    // said, so a step waiting for it goes on.
    if (!isSkipped) shown.emplace_back(element, group);
    else element.GetAnimationController().Skip(group), end.Say();
    return end;
}

void StagedParts::Skip() {
    isSkipped = true;
    for (const auto& [element, group] : std::exchange(shown, {})) element.GetAnimationController().Skip(group);
}

}  // namespace Orvane
