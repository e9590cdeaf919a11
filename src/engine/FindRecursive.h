// An object anywhere below another one, by its name: its own children first, then theirs.
#pragma once

#include "engine/SceneObject.h"

namespace Orvane {

inline SceneObject* FindRecursive(const SceneObject& object, std::string_view name) {
    for (SceneObject* child : object.GetChildren())
        if (child->name == name) return child;
    for (const SceneObject* child : object.GetChildren())
        if (SceneObject* found = FindRecursive(*child, name)) return found;
    return nullptr;
}

}  // namespace Orvane
