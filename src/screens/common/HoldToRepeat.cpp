/*
 * Turns the time a button is held into steps at a quickening pace; Start sets the counters, Update
 * spends them.
 */
#include "screens/common/HoldToRepeat.h"

namespace Orvane {

void HoldToRepeat::Start(std::function<bool(int steps)> newStep) {
    step = std::move(newStep);
    speed = 0;
    toNextStep = 0;
    toNextSpeed = pace.lasts[0];
    rest = pace.afterFirst;
}

void HoldToRepeat::Update(float deltaTime) {
    if (!step) return;
    if (speed < pace.lasts.size() && (toNextSpeed -= deltaTime) <= 0 && ++speed < pace.lasts.size()) toNextSpeed += pace.lasts[speed];
    int steps = 0;
    // A first frame of 0.3 s at 0.13 s a step takes three steps and leaves 0.09 s.
    for (toNextStep -= deltaTime; toNextStep <= 0; toNextStep += std::max(pace.interval[speed], std::exchange(rest, 0.0f))) ++steps;
    const auto current = step;  // it may end the hold itself
    if (steps > 0 && !current(steps)) Stop();
}

}  // namespace Orvane
