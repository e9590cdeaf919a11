/*
 * Lists the fields of the Ant records for `RECORD`, in the order of their structs.
 */
#include "tables/Ant.h"

#include "core/Record.h"

namespace Orvane {

RECORD(ANTBONUSCARD, uid, factors, descMsgId, parameter, colorType, targetIconType);
RECORD(ANTBONUSCARDICON, spriteName);
RECORD(ANTBONUSCARDSET, uid, cards);
RECORD(ANTCONSTANT, uid, value);
// The four pairs of limits come before `ANTRANK`, which holds arrays of them.
RECORD(ANTRANK_BEGINNERADJUSTEDVALUE, min, max);
RECORD(ANTRANK_EASYADJUSTEDVALUE, min, max);
RECORD(ANTRANK_NORMALADJUSTEDVALUE, min, max);
RECORD(ANTRANK_HARDADJUSTEDVALUE, min, max);
RECORD(ANTRANK, uid, rankMsgId, partyRankThresholdHP, partyRankThreshold, beginnerAdjustedValue, easyAdjustedValue, normalAdjustedValue,
       hardAdjustedValue);
RECORD(ANTTUTORIAL, uid, next, tutorialPhaseId, functionReleaseMessage);

}  // namespace Orvane
