// Who speaks in a battle, and what: each at most once in a command, be it hurt or dying.
#pragma once

#include "assets/sound/SoundManager.h"
#include "battle/Types.h"

namespace Orvane::Battle {

class VoicePlayer {
public:
    void SetElementBlastUnlockedCharacter(const Character& character);
    void PlayElementBlastUnlock();  // one of them speaks for all
    void PlayElementBlastSelect(const Skill& skill);
    void PlayMorvaCutIn(uint32_t coreCharacterUid);  // never the same line twice running
    void PlayReverseRush(const Team& team);  // by one of those who wait
    void PlayDamage(const Character* victim, int32_t damageAmount, AttackEffectivity effectivity);
    void PlayHealedAnyone(const Character* healer, const Character* healee);
    void PlayDead(const Character& dead);
    void ClearHandleByVictim() { handleByVictim.clear(); }

private:
    std::vector<const Character*> elementBlastUnlockedCharacters;
    std::map<const Character*, SoundHandle> handleByVictim;
    int64_t morvaCutInIndexOnPreviousTurn = -1;
};

}  // namespace Orvane::Battle
