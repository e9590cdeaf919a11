/*
 * Describes constants, web API control codes, release flags, texture bundles and movies as
 * compile-time tables.
 */
#include "tables/System.h"

#include "tables/fields/Describe.h"

namespace Orvane {

FIELDS(CONSTANT, uid, value)
FIELDS(WEBAPICONTROLCODE, uid, sceneId, errorDialogType, isErrorCodeVisible)
FIELDS(SYSTEMRELEASEFLAG, releaseMessageId, releaseLevel)
FIELDS(OUTGAMETEXTUREASSETBUNDLE, uid, assetBundleName)
FIELDS(MOVIETYPE, movieTypeMessageId)
FIELDS(MOVIE, uid, titleName, resourceName, movieType)

}  // namespace Orvane
