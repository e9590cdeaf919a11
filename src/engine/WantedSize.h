// What a running world wants its window to measure. It takes that with the next frame, where it can.
//
//     world.Service<WantedSize>().size = {640, 360};
#pragma once

#include "engine/Math.h"

namespace Orvane {

struct WantedSize {
    Vector2 size;
};

}  // namespace Orvane
