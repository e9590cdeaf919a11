// A list that its own elements may change while it is walked. What they add and remove meanwhile takes
// effect, in that order, when the last open walk ends.
//
//     for (Factor* factor : factors) factor->Fire();   // may remove itself or add others
#pragma once

#include "engine/Std.h"

namespace Orvane {

template <class T>
class SafeLoopList {
public:
    // An open walk. A loop closes it however it ends.
    class Walk {
    public:
        explicit Walk(SafeLoopList& walked) : walked(walked) { ++walked.enumerateCount; }
        ~Walk() { walked.EndWalk(); }
        Walk(const Walk&) = delete;
        Walk& operator=(const Walk&) = delete;

        T& operator*() const { return walked.list[index]; }
        void operator++() { ++index; }
        bool operator==(std::default_sentinel_t) const { return index == walked.list.size(); }

    private:
        SafeLoopList& walked;
        size_t index = 0;
    };

    Walk begin() { return Walk(*this); }
    std::default_sentinel_t end() { return {}; }

    bool IsEnumerating() const { return enumerateCount > 0; }
    bool IsEmpty() const { return !IsEnumerating() && list.empty(); }

    void Add(T value) {
        if (IsEnumerating()) controls.push_back({std::move(value), true});
        else list.push_back(std::move(value));
    }

    // The first of equal ones. During a walk the answer is always yes.
    bool Remove(const T& value) {
        if (IsEnumerating()) {
            controls.push_back({value, false});
            return true;
        }
        auto found = std::find(list.begin(), list.end(), value);
        if (found == list.end()) return false;
        [[maybe_unused]] T removed = std::move(*found);  // its destructor may change this list
        list.erase(found);
        return true;
    }

    // During a walk, removes what the list holds now, but not what waits to be added.
    void Clear() {
        if (IsEnumerating())
            for (const T& value : list) controls.push_back({value, false});
        else std::exchange(list, {});
    }

private:
    struct Control {
        T value;
        bool isAdding;
    };

    void EndWalk() {
        if (--enumerateCount > 0) return;
        for (Control& control : std::exchange(controls, {})) {
            if (control.isAdding) Add(std::move(control.value));
            else Remove(control.value);
        }
    }

    std::vector<T> list;
    std::vector<Control> controls;
    int enumerateCount = 0;
};

}  // namespace Orvane
