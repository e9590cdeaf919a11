// The named ways of drawing: what each does with the picture's colour.
#pragma once

#include "engine/Std.h"

namespace Orvane {

// `code` sets `result` from `texel`, the picture's colour at `uv`, and `tint`; all three hold colour times
// alpha. It knows its place in the world, the size of a `pixel` of the picture, the mask by
// `masked(vec2)`, `brightness(vec3)`, the pattern `cloud(vec2)`, and the `values` that a Look can set, here with what holds when it does not.
struct LookCode {
    const char* name;
    enum class Blend : uint8_t { Normal, Multiply } blend;
    std::vector<std::pair<const char*, std::array<float, 4>>> values;
    const char* code;
    bool seesScreen = false;  // its picture is what has been drawn so far, also blurred: `texture2D(picture, at, 3.0)`
    bool isLuxury = false;  // left out where the processor draws
};

const LookCode& FindLookCode(std::string_view name);  // the plain one when there is none of this name

}  // namespace Orvane
