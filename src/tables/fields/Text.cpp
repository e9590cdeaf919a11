/*
 * Describes the text records: formats, replacements, message files, fonts, word filters and tips.
 */
#include "tables/Text.h"

#include "tables/fields/Describe.h"

namespace Orvane {

// The three format records have equal lists, but each is a type of its own and so needs its own
// TypeOf.
FIELDS(DATETIMETOSTRINGFORMAT, formatEnumeration, formatMessageId)
FIELDS(SECONDSTOSTRINGFORMAT, formatEnumeration, formatMessageId)
FIELDS(TIMEUPTOSTRINGFORMAT, formatEnumeration, formatMessageId)
FIELDS(MESSAGEREPLACEMENTBUILDIN, from, to)
FIELDS(MESSAGEREPLACEMENTDOWNLOAD, from, to)
FIELDS(MESSAGERESOURCE, uid, filename, messageType, assetBundleName)
FIELDS(FONT, uid, materialName)
FIELDS(SMUTFILTER, uid, word)
FIELDS(NGNAME, uid, word)
FIELDS(TIPS, uid, titleId, textId, conditionOfQuest)
FIELDS(TIPSONLONGLOADING, uid, texturePath, titleId, tipsId, conditionOfChapter,
       fixedOnChengeChapter)

}  // namespace Orvane
