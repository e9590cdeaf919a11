/*
 * Loads and releases the cue sheets of one unit, found through its character row and the sound row
 * named there. Loading takes a reference on the listed sheets and unloading gives it back, so the
 * two must be called in pairs. Without a sound row both do nothing.
 */
#include "assets/sound/SoundFileUtility.h"

#include "assets/sound/SoundManager.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/CharacterVoice.h"

namespace Orvane::SoundFileUtility {

std::vector<uint32_t> GetBattleCharacterSounds(uint32_t characterUid) {
    const CHARACTERSOUND* sound = Accessor::CharacterSound.Find(RowOrEmpty(Accessor::Character, characterUid).sound);
    if (!sound) return {};
    std::vector<uint32_t> sheets{sound->voiceSheet};
    sheets.insert(sheets.end(), sound->ingameSheet.begin(), sound->ingameSheet.end());
    return sheets;
}

void LoadBattleCharacterSounds(uint32_t characterUid) {
    for (uint32_t sheet : GetBattleCharacterSounds(characterUid)) SoundManager::Instance().LoadResource(sheet, {});
}
void UnloadBattleCharacterSounds(uint32_t characterUid) {
    for (uint32_t sheet : GetBattleCharacterSounds(characterUid)) SoundManager::Instance().UnloadResource(sheet, false);
}

}  // namespace Orvane::SoundFileUtility
