// Calls back after a while, counted by whoever updates it.
//
//     timer.Start(0.5f, [this] { … });   // in half a second
//     timer.Stack(1, [this] { … });      // a second after the one stacked before
#pragma once

#include "engine/Std.h"

namespace Orvane::UI {

class OnTimeCallbackController {
public:
    void Start(float waitTime, std::function<void()> callback) { Add(timer + waitTime, std::move(callback)); }
    void Stack(float waitTime, std::function<void()> callback, bool isStackStart = false);
    void ResetStackTime() { stackTime = timer; }  // the next one is stacked on now
    void Reset();                                 // nobody is called any more

    void Update(float deltaTime);  // of those that are due, the last that came is called first

private:
    struct Entry {
        float time;
        std::function<void()> callback;
    };
    void Add(float time, std::function<void()> callback);

    std::vector<Entry> entries;
    float timer = 0, stackTime = 0;
};

}  // namespace Orvane::UI
