// What a developer may see of a key: whether there is one, and how long it is.
#pragma once

#include "engine/Std.h"

namespace Orvane {

inline std::string Masked(std::string_view secret) { return secret.empty() ? "" : "(" + std::to_string(secret.size()) + " letters)"; }

}  // namespace Orvane
