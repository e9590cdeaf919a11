// Banner pictures from the content server.
#pragma once

#include "engine/Std.h"

namespace Orvane {

class BannerResourceManager {
public:
    void Update();
    void Reset();
};

}  // namespace Orvane
