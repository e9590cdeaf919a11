// What a unit is worth for one purpose, in a header of its own because the units themselves keep it.
#pragma once

#include "core/Record.h"

namespace Orvane {

struct NwoStrengthValue {
    int32_t target_type = 0;
    int32_t target_id = 0;
    uint32_t value = 0;
};

}  // namespace Orvane
