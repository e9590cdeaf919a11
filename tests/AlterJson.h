// Replies and saves that nobody would write: the text stays JSON, and some of its values become others. Lists grow,
// records vanish, numbers go to their limits.
#pragma once

#include "core/MtRandom.h"

namespace Orvane {

// What `spared` accepts, by its key, stays.
std::string AlterJson(std::string_view json, MtRandom& random, int changes, const std::function<bool(std::string_view key)>& spared = {});

}  // namespace Orvane
