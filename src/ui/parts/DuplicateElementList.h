// Copies of a template that a screen keeps and fills again, so that refilling makes none anew: panels with their
// own class, which has `int duplicateIdx`, `void Duplicate(UISceneBase&)` to make its copy, and `void Reset()` to
// hide it:
//
//     panels.Reset();
//     for (const Reward& reward : rewards) panels.Get().Set(reward);
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

template <class Panel>
class DuplicateElementList {
public:
    explicit DuplicateElementList(UISceneBase& parent, int duplicateBaseIndex = 0)
        : parent(&parent), duplicateBaseIndex(duplicateBaseIndex) {}

    Panel& Get() {  // the next one
        if (currentCount == int(panels.size())) {
            panels.push_back(std::make_unique<Panel>());
            panels.back()->duplicateIdx = duplicateBaseIndex + currentCount;
            if (parent) panels.back()->Duplicate(*parent);
        }
        return *panels[size_t(currentCount++)];
    }
    Panel* Get(int index) const { return index >= 0 && index < int(panels.size()) ? panels[size_t(index)].get() : nullptr; }
    Panel* Find(int duplicateIdx) const { return Get(duplicateIdx - duplicateBaseIndex); }
    int GetCurrentCount() const { return currentCount; }  // since `Reset`
    void Reset() {
        currentCount = 0;
        for (const auto& panel : panels) panel->Reset();
    }

private:
    Ref<UISceneBase> parent;
    int duplicateBaseIndex;
    int currentCount = 0;
    std::vector<std::unique_ptr<Panel>> panels;
};

}  // namespace Orvane
