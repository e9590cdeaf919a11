/*
 * Names the stored fields of the skill records to the RECORD macro, in header order.
 * SKILL_PARAMETERTEXTS and GRANSKILL_PARAMETERTEXTS have entries of their own because SKILL and
 * GRANSKILL hold arrays of them. Spellings must match the header's members exactly.
 */
#include "tables/Skill.h"

#include "core/Record.h"

namespace Orvane {

RECORD(SKILL_PARAMETERTEXTS, parameterText, factorNumber);
RECORD(SKILL, uid, iconName, name, textOnReady, text, next, nextLevelSkill, baseSkill, elementGain, powerOnHits, factors, parameterTexts,
       type, level, requiredCharecterLevelToLevelUp, requiredElementAmount, elementConsumption, cooldownTurn, target, timing,
       directionActionId, numberOfHits, effectType, aiType, allowsMultipleActsOnTurn, selectionProbability, allowsOnOwnerAlone);
RECORD(PARAMETERTEXT, uid, parameters, applicableFactorCategories, type);
RECORD(GRANSKILL_PARAMETERTEXTS, parameterText, factorNumber);
RECORD(GRANSKILL, uid, characterId, inAttackFactorId, inDefenceFactorId, nameId, SkillDescription, parameterTexts);
RECORD(REVERSERUSH, uid, next, elementGain, skill, power);

}  // namespace Orvane
