// Texts as parts of a web address: what has a meaning there is written as "%2C".
#pragma once

#include "engine/Std.h"

namespace Orvane {

std::string EscapeUrl(std::string_view text);
std::string UnescapeUrl(std::string_view text);  // what is no escape stays

}  // namespace Orvane
