// Texts are UTF-8 everywhere. What needs their characters goes through here.
#pragma once

#include "engine/Std.h"

namespace Orvane::Unicode {

std::u32string Decode(std::string_view text);  // malformed bytes become U+FFFD
std::string Encode(std::u32string_view text);
std::string Repair(std::string text);          // the same text, but for malformed bytes
size_t CountCharacters(std::string_view text);

}  // namespace Orvane::Unicode
