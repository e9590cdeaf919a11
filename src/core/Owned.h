// A callback as its owner hears it: not at all once the owner is gone. An empty one may be called as well.
//
//     screen.onReturn = Owned(owner, std::move(onReturn));
#pragma once

#include "engine/Object.h"

namespace Orvane {

template <class... Arguments>
std::function<void(Arguments...)> Owned(Owner owner, std::function<void(Arguments...)> callback) {
    return [owner = std::move(owner), callback = std::move(callback)](Arguments... arguments) {
        if (callback && owner.IsAlive()) callback(std::forward<Arguments>(arguments)...);
    };
}

}  // namespace Orvane
