// The store of downloaded sound and movie files.
#pragma once

#include "engine/Std.h"

namespace Orvane::Resource {

class LocalFileManager {
public:
    void LoadVersion();
    void Update();
};

}  // namespace Orvane::Resource
