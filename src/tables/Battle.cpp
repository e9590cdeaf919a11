/*
 * Hands every row struct of the battle tables, with its fields, to RECORD. Each list keeps the
 * order in which the struct declares them, and a nested struct comes before the row that holds it.
 */
#include "tables/Battle.h"

#include "core/Record.h"

namespace Orvane {

RECORD(BATTLECONSTANT, uid, value);
RECORD(AICONSTANT, uid, value);
RECORD(CHARACTERAI, uid, parameters, category);
RECORD(TEAMAI, uid, parameters, category);
RECORD(BATTLEFIELD, uid, fileName);
RECORD(POSITIONPATTERN_POSITION, x, y, z);
RECORD(POSITIONPATTERN, uid, position, offsetFromCenter, memberCount);
RECORD(BATTLEDIRECTIONACTION, name);
RECORD(ENEMYSYMBOL_OPTIONBONUS, value, parameter, isFixed);
RECORD(ENEMYSYMBOL, uid, optionBonus, symbolId, level);
RECORD(ENEMYZENBEL_DEFAULTABILITY, abilityBase, value);
RECORD(ENEMYZENBEL, uid, zenbelId, settingAbility, defaultAbility, defaultItemAbility, level, attack, defense, agility, special);

}  // namespace Orvane
