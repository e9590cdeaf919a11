// The toggles of a group by their number, as they stand below its root.
#pragma once

#include "engine/ui/Controls.h"

namespace Orvane {

class ToggleGroupFacade {
public:
    explicit ToggleGroupFacade(const SceneObject& root) : group(root.GetBelow<ToggleGroup>()) { Collect(root); }

    std::vector<Ref<Toggle>> toggles;
    int GetActiveToggleIndex() const {  // 0, too, when none is on
        const auto found = group ? std::ranges::find(toggles, group->GetOn(), &Ref<Toggle>::Get) : toggles.end();
        return found == toggles.end() ? 0 : int(found - toggles.begin());
    }

private:
    void Collect(const SceneObject& object) {
        if (auto* toggle = object.Get<Toggle>()) toggles.emplace_back(toggle);
        for (const SceneObject* child : object.GetChildren()) Collect(*child);
    }
    Ref<ToggleGroup> group;
};

}  // namespace Orvane
