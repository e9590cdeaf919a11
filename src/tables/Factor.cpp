/*
 * Hands the rows for factors, status effects and conditions to RECORD, each in declaration order.
 * The two category structs have no fields and so no line here.
 */
#include "tables/Factor.h"

#include "core/Record.h"

namespace Orvane {

RECORD(FACTOR, uid, parameters, messageOnBegin, triggerCondition, targetCondition, category, statusEffect, activationCountLimits, target,
       activationConditionOfHit, overwriteTriggerType);
RECORD(STATUSEFFECT, uid, iconSpriteName, messageOnBegin, description, parameterTexts, lowerLimitOfDurationTurn, upperLimitOfDurationTurn,
       type, commonEffectType, directionType, isExcludedFromCalculation);
RECORD(BATTLECONDITION, uid, parameters, category, comparisonTarget, isOrCondition, isNotCondition, storageTiming);
RECORD(MATCHCONDITION, uid, conditions, targetMessageId, category, type);

}  // namespace Orvane
