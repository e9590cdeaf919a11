// Runs an action once, when all who were handed a completion have called it.
//
//     CountableAction shown(this, [this] { StartSelection(); });
//     shown.Lock();
//     for (Panel* panel : panels) panel->Show(shown.Increment());
//     shown.Unlock();
//
// Copies mean the same counter; the completions keep it alive.
#pragma once

#include "engine/Object.h"

namespace Orvane {

class CountableAction {
public:
    CountableAction(Owner owner, std::function<void()> action);

    std::function<void()> Increment();
    void Decrement();
    void Invoke();  // runs the action if nothing is outstanding and the counter is unlocked
    void Lock();    // holds the action back while completions are handed out
    void Unlock();

private:
    struct Counter {
        Owner owner;
        std::function<void()> action;
        int count = 0;
        bool isLocked = false;
    };
    explicit CountableAction(std::shared_ptr<Counter> counter) : counter(std::move(counter)) {}
    std::shared_ptr<Counter> counter;
};

}  // namespace Orvane
