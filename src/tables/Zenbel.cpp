/*
 * Passes the field lists of the Zenbel tables to RECORD, each in its header order. The element
 * records ZENBELSTATUS_ABILITIES and ZENBELSET_DEFAULTABILITY get lists of their own, ahead of the
 * rows whose arrays hold them. ZENBELENUMERATION gets none, since it has constants but no fields.
 */
#include "tables/Zenbel.h"

#include "core/Record.h"

namespace Orvane {

RECORD(ZENBEL, uid, defaultNameId, growthId, hpStatus, attackStatus, defenseStatus, agilityStatus, specialStatus, reverseRushAbilities,
       iconTextureName, wholeTextureName, infoDescriptionId, emotionPattern, sortId, defaultRarity, forbidSale, paidItem,
       organizationLimit);
RECORD(ZENBELSTATUS_ABILITIES, required_point, lottery_ability);
RECORD(ZENBELSTATUS, uid, status_type, parameter_default, parameter_limit, ability_limit, abilities);
RECORD(ZENBELGROWTH, patternID, requiredExp, totalExp, hp, level);
RECORD(ZENBELRARITY, defaultLevelLimit, rarity);
RECORD(ZENBELSET_DEFAULTABILITY, abilityBase, value);
RECORD(ZENBELSET, uid, zenbelId, settingAbility, defaultAbility, defaultItemAbility, level, levelLimit);
RECORD(ZENBELSORT, uid, multiSort, messageId, isDescending);
RECORD(ZENBELCONSTANT, uid, value);
RECORD(ZENBELTUTORIAL, uid, tutorialPhaseId, message);

}  // namespace Orvane
