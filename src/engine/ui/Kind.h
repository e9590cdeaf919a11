// Which of some types a component is. Drawing asks it of every component of a frame, so each type is looked
// up once.
#pragma once

#include "engine/SceneObject.h"

namespace Orvane {

// Counted from 0, the first that fits; -1: none of them.
template <class... Types>
int FindKind(const Component& component) {
    static std::unordered_map<const std::type_info*, int> kinds;
    auto [found, isNew] = kinds.try_emplace(&typeid(component), -1);
    if (isNew) {
        int number = 0;
        ((found->second < 0 && dynamic_cast<const Types*>(&component) ? void(found->second = number) : void(), ++number), ...);
    }
    return found->second;
}

}  // namespace Orvane
