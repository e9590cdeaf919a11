/*
 * Copies and completions share one counter, and whichever call finds it unlocked and at zero runs
 * the action.
 */
#include "core/CountableAction.h"

namespace Orvane {

CountableAction::CountableAction(Owner owner, std::function<void()> action)
    : counter(std::make_shared<Counter>(Counter{std::move(owner), std::move(action)})) {}

std::function<void()> CountableAction::Increment() {
    ++counter->count;
    return [counter = counter] { CountableAction(counter).Decrement(); };
}

void CountableAction::Decrement() {
    --counter->count;
    Invoke();
}

void CountableAction::Invoke() {
    if (counter->isLocked || counter->count != 0 || !counter->action) return;
    // Taken out before it runs, so a nested call finds nothing and it cannot run twice. A dead
    // owner uses it up too.
    auto action = std::exchange(counter->action, nullptr);
    if (counter->owner.IsAlive()) action();
}

void CountableAction::Lock() { counter->isLocked = true; }

void CountableAction::Unlock() {
    if (std::exchange(counter->isLocked, false)) Invoke();
}

}  // namespace Orvane
