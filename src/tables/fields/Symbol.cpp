/*
 * Describes the symbol records: the symbol itself, its growth with the parameter texts, bonuses,
 * rarity, sets, shop and sorting. Each list turns into a constexpr array, which TypeOf hands out
 * together with the record's name and size, so a caller gets the same static table every time.
 */
#include "tables/Symbol.h"

#include "tables/fields/Describe.h"

namespace Orvane {

// SYMBOLGROWTH has four small records above it, and SYMBOLRARELITY and SYMBOLSET one each, so that
// their TypeOf specializations are declared before a field refers to them.
// SYMBOLGROWTH_PARAMETERTEXTS has `level` between the two names that the limited ones share, so
// its list cannot stand in for theirs.
FIELDS(SYMBOL, uid, creationStartUnixTime, creationEndUnixTime, sortId, nameId, iconId, fragment,
       growthId, universal_fragment, slotGroupId, bonusGroupId, specialRarelityPattern,
       equipCondition, creationStartDate, creationEndDate, msgAbilityId, msgInfoDescriptionId,
       msgIllustrator, msgLimitedTitle, msgLimitedTime, msgLimitedDescription, rarelity, forbidSale,
       forbidDisassembly, paidItem, forbidUniversalFragment, forbidDistribution)
FIELDS(SYMBOLGROWTH_LIMITEDABILITIES, usually, overwrite)
FIELDS(SYMBOLGROWTH_PARAMETERTEXTS, parameterText, level, factorNumber)
FIELDS(SYMBOLGROWTH_LIMITEDUSUALLYPARAMETERTEXTS, parameterText, factorNumber)
FIELDS(SYMBOLGROWTH_LIMITEDOVERWRITEPARAMETERTEXTS, parameterText, factorNumber)
FIELDS(SYMBOLGROWTH, patternID, abilities, limitedAbilities, hp, attack, defense, agility,
       elementPower, hpAntBonus, attackAntBonus, defenseAntBonus, agilityAntBonus,
       criticalRateAntBonus, badConditionResistanceRateAntBonus, elementGainValueAntBonus,
       hpMorvaBonus, attackMorvaBonus, defenseMorvaBonus, agilityMorvaBonus, criticalRateMorvaBonus,
       badConditionResistanceRateMorvaBonus, elementGainValueMorvaBonus, parameterTexts,
       limitedUsuallyParameterTexts, limitedOverwriteParameterTexts, level, singleActivate)
FIELDS(SYMBOLOPTIONBONUS, uid, statusType, nameId, Iconfile, unconditional)
FIELDS(SYMBOLRARELITY_NUMERIC, costFragment, costSulmet, obtainFragment, obtainSulmet)
FIELDS(SYMBOLRARELITY, uid, numeric, zenbelMeterValue)
FIELDS(SYMBOLSET_SYMBOLBONUSLIST, value, bonusType, isFixed)
FIELDS(SYMBOLSET, uid, symbolId, symbolBonusList, level)
FIELDS(SYMBOLSHOP, uid, sortId, itemId, price, releaseQuestId, lotteryList, startDate, endDate, num)
FIELDS(SYMBOLSORT, uid, mulchSort, messageId, isDescending)
FIELDS(SYMBOLICON, uid, iconSpriteName, cardSpriteName, cardAssetBundle, bigCardSprite, cardBgType)
FIELDS(SYMBOLCONSTANT, uid, value)

}  // namespace Orvane
