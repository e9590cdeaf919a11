/*
 * Lists the fields of the records in System.h by name, so that the table loader can find their
 * texts.
 */
#include "tables/System.h"

#include "core/Record.h"

namespace Orvane {

RECORD(CONSTANT, uid, value);
RECORD(WEBAPICONTROLCODE, uid, sceneId, errorDialogType, isErrorCodeVisible);
RECORD(SYSTEMRELEASEFLAG, releaseMessageId, releaseLevel);
RECORD(OUTGAMETEXTUREASSETBUNDLE, uid, assetBundleName);
RECORD(MOVIETYPE, movieTypeMessageId);
RECORD(MOVIE, uid, titleName, resourceName, movieType);

}  // namespace Orvane
