/*
 * Describes the factor, status effect and condition records to the table code, with one TypeOf
 * specialization for each.
 */
#include "tables/Factor.h"

#include "tables/fields/Describe.h"

namespace Orvane {

// A name here is both the struct member and, through #member, the string kept in its Field, so
// renaming a member renames the entry too.
FIELDS(FACTOR, uid, parameters, messageOnBegin, triggerCondition, targetCondition, category,
       statusEffect, activationCountLimits, target, activationConditionOfHit, overwriteTriggerType)
FIELDS(STATUSEFFECT, uid, iconSpriteName, messageOnBegin, description, parameterTexts,
       lowerLimitOfDurationTurn, upperLimitOfDurationTurn, type, commonEffectType, directionType,
       isExcludedFromCalculation)
FIELDS(BATTLECONDITION, uid, parameters, category, comparisonTarget, isOrCondition, isNotCondition,
       storageTiming)
FIELDS(MATCHCONDITION, uid, conditions, targetMessageId, category, type)

}  // namespace Orvane
