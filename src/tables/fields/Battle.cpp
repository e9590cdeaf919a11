/*
 * Names the fields of the battle, AI and enemy records through FIELDS. A record named after an
 * owner and one of its fields, such as ENEMYZENBEL_DEFAULTABILITY for defaultAbility, is listed
 * just before that owner.
 */
#include "tables/Battle.h"

#include "tables/fields/Describe.h"

namespace Orvane {

FIELDS(BATTLECONSTANT, uid, value)
FIELDS(AICONSTANT, uid, value)
FIELDS(CHARACTERAI, uid, parameters, category)
FIELDS(TEAMAI, uid, parameters, category)
FIELDS(BATTLEFIELD, uid, fileName)
FIELDS(POSITIONPATTERN_POSITION, x, y, z)
FIELDS(POSITIONPATTERN, uid, position, offsetFromCenter, memberCount)
FIELDS(BATTLEDIRECTIONACTION, name)
FIELDS(ENEMYSYMBOL_OPTIONBONUS, value, parameter, isFixed)
FIELDS(ENEMYSYMBOL, uid, optionBonus, symbolId, level)
FIELDS(ENEMYZENBEL_DEFAULTABILITY, abilityBase, value)
FIELDS(ENEMYZENBEL, uid, zenbelId, settingAbility, defaultAbility, defaultItemAbility, level,
       attack, defense, agility, special)

}  // namespace Orvane
