/*
 * Names the fields of the growth, rarity, potential and bonus records through FIELDS. Item lists
 * and value groups have small records of their own, placed before the owner: three for
 * CHARACTERRARELITY, for its needItems, breakItems and potentialItems.
 */
#include "tables/CharacterGrowth.h"

#include "tables/fields/Describe.h"

namespace Orvane {

// Similar records differ in letter case and wording: patternID here but patternId in
// CHARACTERRESISTANCEGROWTH, ItemId in the CHARACTERRARELITY_ records but itemId in
// CHARACTERABILITYUPITEM_NEEDITEMS. CHARACTERBASEGROWTH lists a uid as well as a patternID, while
// the other lists with a pattern have no uid.
FIELDS(CHARACTERGROWTH, patternID, requiredExp, totalExp, hp, enemyExp, enemySulmet, attack,
       defense, elementPower, agility, elementGain, initialElementAmount, level)
FIELDS(CHARACTERBASEGROWTH, uid, patternID, requiredExp, totalExp, rewardId, level, rewardNum)
FIELDS(CHARACTERTYPEGROWTH, patternID, hp, attack, defense, agility, elementGain, criticalRate,
       criticalPowerBoostRate, elementEffectRateGoodBoost, elementEffectRateGoodReduction,
       elementEffectRateBadReduction, badConditionSuccessRate, badConditionResistanceRate, level)
FIELDS(CHARACTERRESISTANCEGROWTH, patternId, level, badConditionResistanceRates, resistanceRates)
FIELDS(CHARACTERRARELITY_NEEDITEMS, ItemId, num)
FIELDS(CHARACTERRARELITY_BREAKITEMS, ItemId, num)
FIELDS(CHARACTERRARELITY_POTENTIALITEMS, ItemId, num)
FIELDS(CHARACTERRARELITY, lvMax, needItems, needSulmet, breakItems, potentialItems, potentialSulmet,
       potentialSulmetList, rarelity)
FIELDS(CHARACTERPOTENTIAL, hp, attack, defense, elementPower, agility, elementGain,
       initialElementAmount)
FIELDS(CHARACTERPOTENTIALUP, item, buttonSpriteName)
FIELDS(CHARACTERABILITYUPITEM_NEEDITEMS, itemId, num)
FIELDS(CHARACTERABILITYUPITEM, needItems, needSulmet)
FIELDS(CHARACTERDESTINYBONUS_VALUES, hp, attack, defense, agility)
FIELDS(CHARACTERDESTINYBONUS, values)
FIELDS(EVENTCHARACTERGROWTH_PARAMETERTEXTS, parameterText, factorNum)
FIELDS(EVENTCHARACTERGROWTH, type, abilities, messageId, hp, attack, defense, agility,
       parameterTexts)
FIELDS(USERGROWTH, patternID, requiredExp, totalExp, maxStamina, maxFollow, maxGuild, level)

}  // namespace Orvane
