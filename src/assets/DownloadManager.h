// Downloads of bundles.
#pragma once

#include "engine/Std.h"

namespace Orvane {

class DownloadManager {
public:
    void Update();
    void Reset();
};

}  // namespace Orvane
