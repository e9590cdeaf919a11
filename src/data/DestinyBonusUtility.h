// How far the player's destiny bonus of a character's line has come.
#pragma once

#include "engine/Std.h"

namespace Orvane::DestinyBonusUtility {

int32_t GetDestinyBonusLevelFromBaseId(uint32_t baseId);
int32_t GetDestinyBonusStatusFromBaseId(uint32_t baseId);

}  // namespace Orvane::DestinyBonusUtility
