// Those that have something to say about a computation, in the order in which they came, each once. They
// may leave while they are asked, so walks go by index.
#pragma once

#include "engine/Std.h"

namespace Orvane::Battle {

template <class T>
class Registry {
public:
    bool Add(T* entry) {  // false: it was there
        if (Contains(entry)) return false;
        entries.push_back(entry);
        return true;
    }
    bool Remove(const T* entry) {
        auto found = std::find(entries.begin(), entries.end(), entry);
        if (found == entries.end()) return false;
        entries.erase(found);
        return true;
    }
    bool Contains(const T* entry) const { return std::find(entries.begin(), entries.end(), entry) != entries.end(); }
    bool IsEmpty() const { return entries.empty(); }

    template <class Ask>
    void ForEach(Ask ask) const {
        for (size_t i = 0; i < entries.size(); ++i) ask(*entries[i]);
    }
    template <class Ask>
    void ForEachFromLast(Ask ask) const {
        for (size_t i = entries.size(); i-- > 0;)
            if (i < entries.size()) ask(*entries[i]);
    }
    template <class Ask>
    T* Find(Ask ask) const {  // the first that says yes; those behind it are not asked
        for (size_t i = 0; i < entries.size(); ++i) {
            T* entry = entries[i];
            if (ask(*entry)) return entry;
        }
        return nullptr;
    }
    template <class Ask>
    bool Any(Ask ask) const {
        return Find(ask) != nullptr;
    }
    template <class Ask>
    auto Sum(Ask ask) const {
        decltype(ask(*entries[0])) sum = 0;
        ForEach([&](T& entry) { sum += ask(entry); });
        return sum;
    }
    template <class Ask>
    auto SumFromLast(Ask ask) const {
        decltype(ask(*entries[0])) sum = 0;
        ForEachFromLast([&](T& entry) { sum += ask(entry); });
        return sum;
    }

    std::vector<T*> entries;
};

}  // namespace Orvane::Battle
