/*
 * Describes the skill, parameter text and reverse rush records as compile-time tables.
 */
#include "tables/Skill.h"

#include "tables/fields/Describe.h"

namespace Orvane {

// SKILL_PARAMETERTEXTS and GRANSKILL_PARAMETERTEXTS list the same two names but are different
// types, and TypeOf is specialized by type, so each needs its own line.
FIELDS(SKILL_PARAMETERTEXTS, parameterText, factorNumber)
FIELDS(SKILL, uid, iconName, name, textOnReady, text, next, nextLevelSkill, baseSkill, elementGain,
       powerOnHits, factors, parameterTexts, type, level, requiredCharecterLevelToLevelUp,
       requiredElementAmount, elementConsumption, cooldownTurn, target, timing, directionActionId,
       numberOfHits, effectType, aiType, allowsMultipleActsOnTurn, selectionProbability,
       allowsOnOwnerAlone)
FIELDS(PARAMETERTEXT, uid, parameters, applicableFactorCategories, type)
FIELDS(GRANSKILL_PARAMETERTEXTS, parameterText, factorNumber)
FIELDS(GRANSKILL, uid, characterId, inAttackFactorId, inDefenceFactorId, nameId, SkillDescription,
       parameterTexts)
FIELDS(REVERSERUSH, uid, next, elementGain, skill, power)

}  // namespace Orvane
