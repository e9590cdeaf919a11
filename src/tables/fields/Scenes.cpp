/*
 * Describes the scene records and the settings kept per scene as compile-time tables.
 */
#include "tables/Scenes.h"

#include "tables/fields/Describe.h"

namespace Orvane {

// Several of these begin with sceneId or another field instead of uid, so the first field has no
// fixed name.
FIELDS(SCENES, uid, sceneGroup, sceneName, assetBundleName, loadedActivate)
FIELDS(SCENEGROUP, flagValue, DisableUnload)
FIELDS(PLAYBGMSCENETRANSITION, sceneId, bgmId)
FIELDS(UIBACKGROUNDENABLED, enabledSceneId)
FIELDS(UIBACKGROUNDSETTINGS, sceneId, bgSceneId, status)
FIELDS(REFRESHONRESUMESETTINGS, sceneId)
FIELDS(SPRITEATLASRELEASESETTINGS, sceneId, spriteAtlasName, executeType)
FIELDS(DOWNLOADSETTINGS, sceneId, downloadType, executeType)

}  // namespace Orvane
