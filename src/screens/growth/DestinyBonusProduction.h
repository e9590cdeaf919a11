// The staging in which the two forms of a unit raise their common bonus.
#pragma once

#include "engine/Object.h"

namespace Orvane::DestinyBonusProductionSceneScript {

// For a base whose bonus had this level and status before. `onEnd` never comes within this call.
void OpenDestinyBonusProduction(uint32_t characterBaseId, int32_t previousLevel, int32_t previousStatus, Owner owner, std::function<void()> onEnd);

}  // namespace Orvane::DestinyBonusProductionSceneScript
