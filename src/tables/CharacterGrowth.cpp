/*
 * Hands the growth, cost and bonus rows to RECORD, for units as well as for players. Field names
 * are spelled exactly as in the structs, including differences such as patternID and patternId.
 * Item entries are listed just before the rows that contain them.
 */
#include "tables/CharacterGrowth.h"

#include "core/Record.h"

namespace Orvane {

RECORD(CHARACTERGROWTH, patternID, requiredExp, totalExp, hp, enemyExp, enemySulmet, attack, defense, elementPower, agility, elementGain,
       initialElementAmount, level);
RECORD(CHARACTERBASEGROWTH, uid, patternID, requiredExp, totalExp, rewardId, level, rewardNum);
RECORD(CHARACTERTYPEGROWTH, patternID, hp, attack, defense, agility, elementGain, criticalRate, criticalPowerBoostRate,
       elementEffectRateGoodBoost, elementEffectRateGoodReduction, elementEffectRateBadReduction, badConditionSuccessRate,
       badConditionResistanceRate, level);
RECORD(CHARACTERRESISTANCEGROWTH, patternId, level, badConditionResistanceRates, resistanceRates);
// The three item lists have the same two fields but are separate types, so each needs a line of
// its own.
RECORD(CHARACTERRARELITY_NEEDITEMS, ItemId, num);
RECORD(CHARACTERRARELITY_BREAKITEMS, ItemId, num);
RECORD(CHARACTERRARELITY_POTENTIALITEMS, ItemId, num);
RECORD(CHARACTERRARELITY, lvMax, needItems, needSulmet, breakItems, potentialItems, potentialSulmet, potentialSulmetList, rarelity);
RECORD(CHARACTERPOTENTIAL, hp, attack, defense, elementPower, agility, elementGain, initialElementAmount);
RECORD(CHARACTERPOTENTIALUP, item, buttonSpriteName);
// Here the first field is itemId with a small letter, unlike ItemId in the rarity entries above.
RECORD(CHARACTERABILITYUPITEM_NEEDITEMS, itemId, num);
RECORD(CHARACTERABILITYUPITEM, needItems, needSulmet);
RECORD(CHARACTERDESTINYBONUS_VALUES, hp, attack, defense, agility);
RECORD(CHARACTERDESTINYBONUS, values);
RECORD(EVENTCHARACTERGROWTH_PARAMETERTEXTS, parameterText, factorNum);
RECORD(EVENTCHARACTERGROWTH, type, abilities, messageId, hp, attack, defense, agility, parameterTexts);
RECORD(USERGROWTH, patternID, requiredExp, totalExp, maxStamina, maxFollow, maxGuild, level);

}  // namespace Orvane
