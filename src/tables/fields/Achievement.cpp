/*
 * Names the fields of four achievement records through FIELDS, one call per record; unlike the
 * RECORD lists, these calls end without a semicolon.
 */
#include "tables/Achievement.h"

#include "tables/fields/Describe.h"

namespace Orvane {

FIELDS(ACHIEVEMENT, uid, parameters, sortId, termType, category, descriptionMessageId, trophy,
       startDate, endDate, itemId, itemNum, translation, isNumerator)
FIELDS(ACHIEVEMENTCATEGORY, uid, unitType)
FIELDS(ACHIEVEMENTCONSTANT, uid, value)
FIELDS(ACHIEVEMENTRECEIVEDVOICE, priority, termType, trophy, voice, randomAppend, isComplete)

}  // namespace Orvane
