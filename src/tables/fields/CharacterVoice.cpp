/*
 * Builds the TypeOf tables through which character sound and voice records can be walked field by
 * field, without code of their own.
 */
#include "tables/CharacterVoice.h"

#include "tables/fields/Describe.h"

namespace Orvane {

// Each list follows the struct's declaration order, because CoverRecord rejects a field that
// starts before the previous one ends.
FIELDS(CHARACTERSOUND, uid, voice, voiceSheet, ingameSheet)
FIELDS(CHARACTERVOICE, uid, communication, levelUp, stageMax, levelMax, rarityUp, abilityUp, bondUp,
       clearBiography, clearFateBranch, selectedElementBlast, releasedElementBlast,
       releasedElementBlastOfMorva, morvaCutIn, reverseRush, littleDamaged, heavyDamaged,
       healedAnyone, dead, battleResult, bondGift, enterCamp, enterQuestSelect, antPreBattle)
FIELDS(CHARACTERVOICECOMMUNICATION, type, timeSpanBegin, timeSpanEnd, bondLevel, randRate,
       timeTable)
FIELDS(CHARACTERVOICESMALLTALK, uid, TargetA, TargetB, CueId)

}  // namespace Orvane
