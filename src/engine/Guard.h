// What one callback throws ends that callback alone.
#pragma once

#include "engine/Log.h"

namespace Orvane {

// Answers whether it came to its end. Nothing happens for an empty function.
template <class Call, class... Arguments>
bool Guarded(std::string_view what, Call&& call, Arguments&&... arguments) {
    if constexpr (std::is_constructible_v<bool, Call>)
        if (!call) return true;
    try {
        call(std::forward<Arguments>(arguments)...);
        return true;
    } catch (const std::exception& error) {
        LogError(std::string(what) + " failed: " + error.what());
        return false;
    }
}

}  // namespace Orvane
