/*
 * Lists the fields of the achievement records for `RECORD`, in the order in which their structs
 * declare them.
 */
#include "tables/Achievement.h"

#include "core/Record.h"

namespace Orvane {

RECORD(ACHIEVEMENT, uid, parameters, sortId, termType, category, descriptionMessageId, trophy, startDate, endDate, itemId, itemNum,
       translation, isNumerator);
RECORD(ACHIEVEMENTCATEGORY, uid, unitType);
RECORD(ACHIEVEMENTCONSTANT, uid, value);
RECORD(ACHIEVEMENTRECEIVEDVOICE, priority, termType, trophy, voice, randomAppend, isComplete);

}  // namespace Orvane
