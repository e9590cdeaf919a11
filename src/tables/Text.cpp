/*
 * Lists the fields of the text records, in the order in which Text.h declares them, for the type
 * descriptions that TableList() hands out. A field added or renamed there has to follow here.
 */
#include "tables/Text.h"

#include "core/Record.h"

namespace Orvane {

RECORD(DATETIMETOSTRINGFORMAT, formatEnumeration, formatMessageId);
RECORD(SECONDSTOSTRINGFORMAT, formatEnumeration, formatMessageId);
RECORD(TIMEUPTOSTRINGFORMAT, formatEnumeration, formatMessageId);
RECORD(MESSAGEREPLACEMENTBUILDIN, from, to);
RECORD(MESSAGEREPLACEMENTDOWNLOAD, from, to);
RECORD(MESSAGERESOURCE, uid, filename, messageType, assetBundleName);
RECORD(FONT, uid, materialName);
RECORD(SMUTFILTER, uid, word);
RECORD(NGNAME, uid, word);
RECORD(TIPS, uid, titleId, textId, conditionOfQuest);
RECORD(TIPSONLONGLOADING, uid, texturePath, titleId, tipsId, conditionOfChapter, fixedOnChengeChapter);

}  // namespace Orvane
