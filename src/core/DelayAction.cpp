/*
 * Adds up frame time until the delay is reached, then runs the callback once; the container drops
 * what has finished.
 */
#include "core/DelayAction.h"

namespace Orvane {

void DelayAction::Update(float deltaTime) {
    if (isFinished) return;
    timeElapsed += deltaTime;
    if (timeElapsed < delaySeconds) return;
    // Marked before the callback runs, so an `Update` from within it does nothing.
    isFinished = true;
    if (auto ending = std::exchange(action, nullptr)) ending();
}

std::shared_ptr<DelayAction> DelayActionContainer::Add(std::function<void()> action, float delaySeconds) {
    auto added = std::make_shared<DelayAction>(std::move(action), delaySeconds);
    actions.Add(added);
    return added;
}

void DelayActionContainer::Update(float deltaTime) {
    for (const auto& action : actions) {
        action->Update(deltaTime);
        if (action->IsFinished()) actions.Remove(action);
    }
}

}  // namespace Orvane
