// Those who want to know when something happens, told in the order in which they came. A copy starts
// without listeners: they wait for what they chose.
#pragma once

#include "engine/Guard.h"
#include "engine/Object.h"

namespace Orvane {

template <class... Arguments>
class Event {
public:
    using Listener = std::function<void(Arguments...)>;

    Event() = default;
    Event(const Event&) {}
    Event(Event&&) = default;
    Event& operator=(const Event&) { return *this; }
    Event& operator=(Event&&) = default;

    // The answer is what `Remove` takes. Listeners also leave by themselves when their owner is gone.
    int Add(Owner owner, Listener listener) {
        std::erase_if(entries, [](const Entry& entry) { return !entry.owner.IsAlive(); });
        entries.push_back({nextNumber, std::move(owner), std::move(listener)});
        return nextNumber++;
    }

    void Clear() { entries.clear(); }
    Event Take() {  // for those who are told once: they may come again while the taken ones are told
        Event taken;
        taken.entries.swap(entries);
        return taken;
    }
    bool IsEmpty() const { return entries.empty(); }

    void Remove(int number) {
        std::erase_if(entries, [&](const Entry& entry) { return entry.number == number; });
    }

    // Who comes or leaves meanwhile does so from the next time on. What one listener throws is logged and
    // keeps nothing from the others.
    void operator()(Arguments... arguments) const {
        if (entries.empty()) return;
        for (const Entry& entry : std::vector(entries))
            if (entry.owner.IsAlive()) Guarded("A listener", entry.listener, arguments...);
    }

private:
    struct Entry {
        int number;
        Owner owner;
        Listener listener;
    };
    std::vector<Entry> entries;
    int nextNumber = 1;
};

}  // namespace Orvane
