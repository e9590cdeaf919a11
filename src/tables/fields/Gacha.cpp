/*
 * Describes the gacha records field by field; nothing runs here beyond handing out tables built at
 * compile time.
 */
#include "tables/Gacha.h"

#include "tables/fields/Describe.h"

namespace Orvane {

FIELDS(GACHACONSTANT, uid, value)
FIELDS(GACHASCHEDULE, uid, bgResourceName, bgSymbolResourceName, unitMessageId, limited_time,
       nextSchedule, name, isAntGacha, round)
FIELDS(GACHASTEPUPSET_SETTING, schedule, num)
FIELDS(GACHASTEPUPSET, uid, debug_name, setting)
FIELDS(GACHAUIDECORATION, uid, image, newMarkOffset, isMaximumPriority)

}  // namespace Orvane
