// Chance that need not be reproducible: shuffled voices, tips, keys. Battles have a source of their own.
#pragma once

#include "engine/Std.h"

namespace Orvane {

int64_t RandomBetween(int64_t first, int64_t last);  // both included
void StartChance(uint64_t from);                     // the same chances come again: for tests

// What nobody can guess, from the system's own source: "0f8b1c52-6d0e-4a6f-9b57-3e1f0c2d4a68".
std::string MakeGuid();

}  // namespace Orvane
