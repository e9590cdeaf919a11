/*
 * Reads the first finger from the world's input and runs the actions waiting for its phase, each
 * once.
 */
#include "ui/event/OrvaneTouch.h"

#include "core/Singleton.h"
#include "engine/World.h"

namespace Orvane {

const Touch* OrvaneTouch::GetTouch() {
    const auto& touches = GetInput(Singleton<World>::Instance()).touches;
    return touches.empty() ? nullptr : &touches.front();
}

int TouchActionContainer::Add(Touch::Phase phase, std::function<void()> action) {
    actions.push_back({nextNumber, phase, std::move(action)});
    return nextNumber++;
}

// What an action adds waits for the next frame; what it removes is not run any more.
void TouchActionContainer::Update() {
    const Touch* touch = OrvaneTouch::GetTouch();
    if (!touch) return;
    const Touch::Phase phase = touch->phase;
    // Numbers only rise, so any action with this number or a higher one was added during this run.
    const int added = nextNumber;
    for (size_t i = 0; i < actions.size();) {
        if (actions[i].phase != phase || actions[i].number >= added) {
            ++i;
            continue;
        }
        // Copied and erased before it runs, as the action may change the list itself.
        const Action action = actions[i];
        actions.erase(actions.begin() + std::ptrdiff_t(i));
        if (action.run) action.run();
        // Indices may have shifted, so the search starts over.
        i = 0;
    }
}

}  // namespace Orvane
