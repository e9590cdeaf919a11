// The two further forms that a unit may take, and how far each has been raised.
#pragma once

#include "engine/Std.h"

namespace Orvane::FateBranchUtility {

bool IsFateBranchedCharacterUid(uint32_t characterId);  // it is one of those forms
bool IsFateBranchedCharacterBase(uint32_t characterBaseId);  // they are open to it
std::string GetBoostLevelStrNoPercent(int32_t boostLevel);  // none for an empty one

}  // namespace Orvane::FateBranchUtility
