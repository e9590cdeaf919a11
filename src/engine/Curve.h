// A value over time, drawn smoothly through keys.
#pragma once

#include "engine/Std.h"

namespace Orvane {

struct Curve {
    struct Key {
        float time, value;
        float inSlope, outSlope;  // an endless slope keeps the value until the next key
    };
    std::vector<Key> keys;  // by time

    float Evaluate(float time) const;  // outside of the keys, the nearest one's value

    static const std::shared_ptr<const Curve>& Straight();  // from 0, 0 to 1, 1
};

}  // namespace Orvane
