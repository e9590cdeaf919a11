/*
 * Picks who speaks at a moment of the battle and with which line, then hands both to PlayVoice.
 * Unlocked characters are gathered one by one, and the next PlayElementBlastUnlock empties the
 * list. PlayDamage and PlayDead share handleByVictim: an entry there keeps that speaker from
 * crying out in pain again until ClearHandleByVictim.
 */
#include "battle_view/flow/VoicePlayer.h"

#include "assets/sound/Voices.h"
#include "battle/actors/Character.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle/skills/Skill.h"
#include "engine/Random.h"

namespace Orvane::Battle {

using CharacterVoiceUtility::PlayVoice;
using CharacterVoiceUtility::VoiceKind;

void VoicePlayer::SetElementBlastUnlockedCharacter(const Character& character) {
    // Listed twice, a character would be drawn more often. The list holds bare pointers, so a
    // character must live until PlayElementBlastUnlock has run.
    if (std::find(elementBlastUnlockedCharacters.begin(), elementBlastUnlockedCharacters.end(), &character) ==
        elementBlastUnlockedCharacters.end())
        elementBlastUnlockedCharacters.push_back(&character);
}

void VoicePlayer::PlayElementBlastUnlock() {
    const auto unlocked = std::exchange(elementBlastUnlockedCharacters, {});
    if (unlocked.empty()) return;
    const Character& speaker = *unlocked[size_t(RandomBetween(0, int64_t(unlocked.size()) - 1))];
    if (speaker.isMorva()) {
        PlayVoice(speaker.team.morva->coreCharacterUid(), &CHARACTERVOICE::releasedElementBlastOfMorva, VoiceKind::Battle);
        return;
    }
    const int32_t stage = speaker.elementBlast ? std::max(speaker.elementBlast->continuousUseCount - 1, 0) : 0;
    PlayVoice(speaker.data->uid, &CHARACTERVOICE::releasedElementBlast, size_t(stage));
}

void VoicePlayer::PlayElementBlastSelect(const Skill& skill) {
    if (skill.isSelected()) PlayVoice(skill.owner.data->uid, &CHARACTERVOICE::selectedElementBlast, VoiceKind::Battle);
}

void VoicePlayer::PlayMorvaCutIn(uint32_t coreCharacterUid) {
    const bool isFirst = morvaCutInIndexOnPreviousTurn < 0;
    // After the first time one of two numbers is drawn and stepped over the previous line: if that
    // was 1, then 0 stays 0 and 1 becomes 2, so both other lines are equally likely.
    const int64_t chosen = RandomBetween(0, isFirst ? 2 : 1);
    morvaCutInIndexOnPreviousTurn = chosen + (!isFirst && chosen >= morvaCutInIndexOnPreviousTurn);
    PlayVoice(coreCharacterUid, &CHARACTERVOICE::morvaCutIn, size_t(morvaCutInIndexOnPreviousTurn));
}

void VoicePlayer::PlayReverseRush(const Team& team) {
    std::vector<const Character*> living;
    std::copy_if(team.backupMembers.begin(), team.backupMembers.end(), std::back_inserter(living),
                 [](const Character* one) { return one && !one->isDead; });
    if (!living.empty())
        PlayVoice(living[size_t(RandomBetween(0, int64_t(living.size()) - 1))]->data->uid, &CHARACTERVOICE::reverseRush, VoiceKind::Battle);
}

void VoicePlayer::PlayDamage(const Character* victim, int32_t damageAmount, AttackEffectivity effectivity) {
    if (!victim || damageAmount <= 0) return;
    // Blows on several parts of one giant share its main part as speaker, and so a single entry in
    // the map.
    const Character& speaker = victim->morvaPart ? victim->morvaPart->morva->mainPart->character : *victim;
    if (handleByVictim.contains(&speaker)) return;
    const bool isHeavy = float(damageAmount) / float(victim->status->hpMax()) > 0.5f || effectivity == AttackEffectivity::Weak;
    handleByVictim[&speaker] =
        PlayVoice(speaker.data->uid, isHeavy ? &CHARACTERVOICE::heavyDamaged : &CHARACTERVOICE::littleDamaged, VoiceKind::Battle);
}

void VoicePlayer::PlayHealedAnyone(const Character* healer, const Character* healee) {
    if (healer && healee && healer != healee) PlayVoice(healee->data->uid, &CHARACTERVOICE::healedAnyone, VoiceKind::Battle);
}

void VoicePlayer::PlayDead(const Character& dead) {
    // Has to be called before isDead is set, or the last cry is not heard.
    if (dead.isDead) return;
    // This makes an entry even for one who had not cried out, so a later PlayDamage stays silent
    // as well.
    SoundHandle& handle = handleByVictim[&dead];
    SoundManager::Instance().Stop(handle);  // the cry of pain
    handle = PlayVoice(dead.data->uid, &CHARACTERVOICE::dead, VoiceKind::Battle);
}

}  // namespace Orvane::Battle
