// Touches read directly, whatever they fall on and whether input counts or not.
#pragma once

#include "engine/ui/Input.h"

namespace Orvane {

namespace OrvaneTouch {

const Touch* GetTouch();  // the first finger; none while nothing touches the screen
inline bool IsTouch() { return GetTouch() != nullptr; }

}  // namespace OrvaneTouch

// What is to be done once, as soon as the first finger reaches a phase.
class TouchActionContainer {
public:
    int Add(Touch::Phase phase, std::function<void()> action);  // the answer is what `Remove` takes
    void Remove(int number) {
        std::erase_if(actions, [&](const Action& action) { return action.number == number; });
    }
    void Clear() { actions.clear(); }
    bool IsEmpty() const { return actions.empty(); }
    void Update();  // each frame

private:
    struct Action {
        int number;
        Touch::Phase phase;
        std::function<void()> run;
    };
    std::vector<Action> actions;
    int nextNumber = 1;
};

}  // namespace Orvane
