// Callbacks that run after some seconds of frame time, as long as their holder updates them.
#pragma once

#include "core/SafeLoopList.h"

namespace Orvane {

// Time counts only through `Update`, so even a delay of 0 waits for the first one.
class DelayAction {
public:
    DelayAction(std::function<void()> action, float delaySeconds) : action(std::move(action)), delaySeconds(delaySeconds) {}

    void Update(float deltaTime);
    // The callback will not run any more, but it and what it captured stay until this object goes.
    // A container lets go of it at its next `Update`.
    void Abort() { isFinished = true; }
    bool IsFinished() const { return isFinished; }

private:
    std::function<void()> action;
    float delaySeconds;
    float timeElapsed = 0;
    bool isFinished = false;
};

class DelayActionContainer {
public:
    void Add(std::shared_ptr<DelayAction> action) { actions.Add(std::move(action)); }
    // The answer lets the caller abort or remove the action later.
    std::shared_ptr<DelayAction> Add(std::function<void()> action, float delaySeconds);
    void Remove(const std::shared_ptr<DelayAction>& action) { actions.Remove(action); }
    void Clear() { actions.Clear(); }
    bool IsEmpty() const { return actions.IsEmpty(); }
    void Update(float deltaTime);

private:
    SafeLoopList<std::shared_ptr<DelayAction>> actions;
};

}  // namespace Orvane
