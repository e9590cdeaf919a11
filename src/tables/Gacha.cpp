/*
 * Names the fields of the gacha records in struct order, uid first where there is one, nested
 * setting before its owner.
 */
#include "tables/Gacha.h"

#include "core/Record.h"

namespace Orvane {

RECORD(GACHACONSTANT, uid, value);
RECORD(GACHASCHEDULE, uid, bgResourceName, bgSymbolResourceName, unitMessageId, limited_time, nextSchedule, name, isAntGacha, round);
RECORD(GACHASTEPUPSET_SETTING, schedule, num);
RECORD(GACHASTEPUPSET, uid, debug_name, setting);
RECORD(GACHAUIDECORATION, uid, image, newMarkOffset, isMaximumPriority);

}  // namespace Orvane
