#pragma once

#include "engine/Std.h"

namespace Orvane {

enum class HexCase { Lower, Upper };
std::string ToHex(std::string_view bytes, HexCase letters = HexCase::Lower);

// As lenient as the stored names need: what is no digit counts as 0, a last single digit is a high half.
std::string FromHex(std::string_view digits);

}  // namespace Orvane
