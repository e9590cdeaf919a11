/*
 * Describes the zenbel records, from status and growth to sets and sorting, as compile-time
 * tables.
 */
#include "tables/Zenbel.h"

#include "tables/fields/Describe.h"

namespace Orvane {

// ZENBEL can come first as long as none of its fields has a type described further down;
// ZENBELSTATUS_ABILITIES stands above ZENBELSTATUS for the same reason.
FIELDS(ZENBEL, uid, defaultNameId, growthId, hpStatus, attackStatus, defenseStatus, agilityStatus,
       specialStatus, reverseRushAbilities, iconTextureName, wholeTextureName, infoDescriptionId,
       emotionPattern, sortId, defaultRarity, forbidSale, paidItem, organizationLimit)
FIELDS(ZENBELSTATUS_ABILITIES, required_point, lottery_ability)
FIELDS(ZENBELSTATUS, uid, status_type, parameter_default, parameter_limit, ability_limit, abilities)
FIELDS(ZENBELGROWTH, patternID, requiredExp, totalExp, hp, level)
FIELDS(ZENBELRARITY, defaultLevelLimit, rarity)
FIELDS(ZENBELSET_DEFAULTABILITY, abilityBase, value)
FIELDS(ZENBELSET, uid, zenbelId, settingAbility, defaultAbility, defaultItemAbility, level,
       levelLimit)
FIELDS(ZENBELSORT, uid, multiSort, messageId, isDescending)
FIELDS(ZENBELCONSTANT, uid, value)
FIELDS(ZENBELTUTORIAL, uid, tutorialPhaseId, message)

}  // namespace Orvane
