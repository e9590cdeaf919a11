// Numbers with a fraction as the player reads them: no zeros at the end, no point without digits.
#pragma once

#include "engine/Std.h"

namespace Orvane {

std::string TenthsText(int64_t tenths);     // 15 is "1.5"
std::string HundredthsText(float number);  // at most two decimals, rounded

}  // namespace Orvane
