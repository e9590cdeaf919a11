/*
 * Names the fields of the Ant records through FIELDS. Four ANTRANK_ records, each a min and max
 * pair, come before ANTRANK, which lists an adjusted value for beginner, easy, normal and hard.
 */
#include "tables/Ant.h"

#include "tables/fields/Describe.h"

namespace Orvane {

FIELDS(ANTBONUSCARD, uid, factors, descMsgId, parameter, colorType, targetIconType)
FIELDS(ANTBONUSCARDICON, spriteName)
FIELDS(ANTBONUSCARDSET, uid, cards)
FIELDS(ANTCONSTANT, uid, value)
FIELDS(ANTRANK_BEGINNERADJUSTEDVALUE, min, max)
FIELDS(ANTRANK_EASYADJUSTEDVALUE, min, max)
FIELDS(ANTRANK_NORMALADJUSTEDVALUE, min, max)
FIELDS(ANTRANK_HARDADJUSTEDVALUE, min, max)
FIELDS(ANTRANK, uid, rankMsgId, partyRankThresholdHP, partyRankThreshold, beginnerAdjustedValue,
       easyAdjustedValue, normalAdjustedValue, hardAdjustedValue)
FIELDS(ANTTUTORIAL, uid, next, tutorialPhaseId, functionReleaseMessage)

}  // namespace Orvane
