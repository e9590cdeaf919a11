// Which fields name a row of another table, for the content builder and for dumps.
#pragma once

#include "engine/Std.h"

namespace Orvane {

// The table, or the type of named numbers, that a field refers to; empty when it refers to none.
std::string_view ReferenceOf(std::string_view record, std::string_view field);

}  // namespace Orvane
