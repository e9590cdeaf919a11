// The cue sheets of units.
#pragma once

#include "engine/Std.h"

namespace Orvane::SoundFileUtility {

std::vector<uint32_t> GetBattleCharacterSounds(uint32_t characterUid);  // its voice, then what it does in battle
void UnloadBattleCharacterSounds(uint32_t characterUid);

}  // namespace Orvane::SoundFileUtility
