// Chance that need not be reproducible: shuffled voices, tips, keys. Battles have a source of their own.
#pragma once

#include "engine/Std.h"

namespace Orvane {

int64_t RandomBetween(int64_t first, int64_t last);  // both included
void SeedRandom(uint64_t seed);                      // for tests; otherwise each start differs

}  // namespace Orvane
