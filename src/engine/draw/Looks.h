// The named ways of drawing: what each does with the picture's colour.
#pragma once

#include "engine/Std.h"

namespace Orvane {

// `code` reads `texel` (colour times alpha), `tint` and its named values, and sets `result`, which holds
// colour times alpha too. `values` lists what a Look can set, with what holds when it does not.
struct LookCode {
    const char* name;
    enum class Blend : uint8_t { Normal, Multiply } blend;
    std::vector<std::pair<const char*, std::array<float, 4>>> values;
    const char* code;
};

const LookCode& FindLookCode(std::string_view name);  // the plain one when there is none of this name

}  // namespace Orvane
