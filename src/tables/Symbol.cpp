/*
 * Lists the fields of the records in Symbol.h, so that the table loader can walk a record without
 * knowing its type. The loader looks through such lists for TableText fields and turns their file
 * offsets into numbers of the text pool. Inner records stand before the records that hold them,
 * and the names must match the members of the structs.
 */
#include "tables/Symbol.h"

#include "core/Record.h"

namespace Orvane {

// Only the two creation dates are texts here; the msg fields are plain numbers, which the loader
// leaves as they are.
RECORD(SYMBOL, uid, creationStartUnixTime, creationEndUnixTime, sortId, nameId, iconId, fragment, growthId, universal_fragment, slotGroupId,
       bonusGroupId, specialRarelityPattern, equipCondition, creationStartDate, creationEndDate, msgAbilityId, msgInfoDescriptionId,
       msgIllustrator, msgLimitedTitle, msgLimitedTime, msgLimitedDescription, rarelity, forbidSale, forbidDisassembly, paidItem,
       forbidUniversalFragment, forbidDistribution);
RECORD(SYMBOLGROWTH_LIMITEDABILITIES, usually, overwrite);
RECORD(SYMBOLGROWTH_PARAMETERTEXTS, parameterText, level, factorNumber);
RECORD(SYMBOLGROWTH_LIMITEDUSUALLYPARAMETERTEXTS, parameterText, factorNumber);
RECORD(SYMBOLGROWTH_LIMITEDOVERWRITEPARAMETERTEXTS, parameterText, factorNumber);
RECORD(SYMBOLGROWTH, patternID, abilities, limitedAbilities, hp, attack, defense, agility, elementPower, hpAntBonus, attackAntBonus,
       defenseAntBonus, agilityAntBonus, criticalRateAntBonus, badConditionResistanceRateAntBonus, elementGainValueAntBonus, hpMorvaBonus,
       attackMorvaBonus, defenseMorvaBonus, agilityMorvaBonus, criticalRateMorvaBonus, badConditionResistanceRateMorvaBonus,
       elementGainValueMorvaBonus, parameterTexts, limitedUsuallyParameterTexts, limitedOverwriteParameterTexts, level, singleActivate);
RECORD(SYMBOLOPTIONBONUS, uid, statusType, nameId, Iconfile, unconditional);
RECORD(SYMBOLRARELITY_NUMERIC, costFragment, costSulmet, obtainFragment, obtainSulmet);
RECORD(SYMBOLRARELITY, uid, numeric, zenbelMeterValue);
RECORD(SYMBOLSET_SYMBOLBONUSLIST, value, bonusType, isFixed);
RECORD(SYMBOLSET, uid, symbolId, symbolBonusList, level);
RECORD(SYMBOLSHOP, uid, sortId, itemId, price, releaseQuestId, lotteryList, startDate, endDate, num);
RECORD(SYMBOLSORT, uid, mulchSort, messageId, isDescending);
// The loader finds three texts here, at bytes 4, 8 and 12 of the row.
RECORD(SYMBOLICON, uid, iconSpriteName, cardSpriteName, cardAssetBundle, bigCardSprite, cardBgType);
RECORD(SYMBOLCONSTANT, uid, value);

}  // namespace Orvane
