// The story player.
#pragma once

#include "engine/Std.h"

namespace Orvane {

class ScenarioPlayer {
public:
    void Release();
};

}  // namespace Orvane
