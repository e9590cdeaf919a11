// The cue sheets of units.
#pragma once

#include "engine/Std.h"

namespace Orvane::SoundFileUtility {

std::vector<uint32_t> GetBattleCharacterSounds(uint32_t characterUid);  // its voice, then what it does in battle
void LoadBattleCharacterSounds(uint32_t characterUid);  // so that nobody's first word holds a frame up
void UnloadBattleCharacterSounds(uint32_t characterUid);

}  // namespace Orvane::SoundFileUtility
