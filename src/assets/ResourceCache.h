// Assets kept by name for the screens that share them.
#pragma once

#include "engine/Std.h"

namespace Orvane {

class ResourceCache {
public:
    void UnloadAll();
};

}  // namespace Orvane
