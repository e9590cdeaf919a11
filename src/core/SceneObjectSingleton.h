// A manager that is a component: found in the open scenes, else made on an object of its own, which
// outlives scene changes.
#pragma once

#include "core/Singleton.h"
#include "engine/TypeName.h"
#include "engine/World.h"

namespace Orvane {

template <class T>
class SceneObjectSingleton {
public:
    static T& Instance() {
        Slot& slot = Singleton<Slot>::Instance();
        if (slot.instance) return *slot.instance;
        World& world = Singleton<World>::Instance();
        T* found = world.FindComponent<T>();
        if (!found) {
            SceneObject& object = world.GetLastingScene().AddRoot(ShortTypeName<T>());
            found = &object.Add<T>();
        }
        slot.instance = found;
        return *found;
    }
    // For destructors, which must not bring it into being.
    static T* Find() {
        const Slot* slot = Singleton<Slot>::Find();
        return slot ? slot->instance.Get() : nullptr;
    }

private:
    struct Slot {
        Ref<T> instance;
    };
};

}  // namespace Orvane
