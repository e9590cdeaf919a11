/*
 * Hands the voice and sound rows to RECORD, with fields in declaration order.
 * CHARACTERVOICECONSTANT has no line, since it holds named numbers and no data.
 */
#include "tables/CharacterVoice.h"

#include "core/Record.h"

namespace Orvane {

RECORD(CHARACTERSOUND, uid, voice, voiceSheet, ingameSheet);
// Arrays such as communication and morvaCutIn appear as one name each, whatever their length.
RECORD(CHARACTERVOICE, uid, communication, levelUp, stageMax, levelMax, rarityUp, abilityUp, bondUp, clearBiography, clearFateBranch,
       selectedElementBlast, releasedElementBlast, releasedElementBlastOfMorva, morvaCutIn, reverseRush, littleDamaged, heavyDamaged,
       healedAnyone, dead, battleResult, bondGift, enterCamp, enterQuestSelect, antPreBattle);
RECORD(CHARACTERVOICECOMMUNICATION, type, timeSpanBegin, timeSpanEnd, bondLevel, randRate, timeTable);
RECORD(CHARACTERVOICESMALLTALK, uid, TargetA, TargetB, CueId);

}  // namespace Orvane
