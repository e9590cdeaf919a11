/*
 * Names the stored fields of the scene records to the RECORD macro, in header order. The structs
 * that hold only constants have no entry, because they have no fields to list.
 */
#include "tables/Scenes.h"

#include "core/Record.h"

namespace Orvane {

RECORD(SCENES, uid, sceneGroup, sceneName, assetBundleName, loadedActivate);
RECORD(SCENEGROUP, flagValue, DisableUnload);
RECORD(PLAYBGMSCENETRANSITION, sceneId, bgmId);
RECORD(UIBACKGROUNDENABLED, enabledSceneId);
RECORD(UIBACKGROUNDSETTINGS, sceneId, bgSceneId, status);
RECORD(REFRESHONRESUMESETTINGS, sceneId);
RECORD(SPRITEATLASRELEASESETTINGS, sceneId, spriteAtlasName, executeType);
RECORD(DOWNLOADSETTINGS, sceneId, downloadType, executeType);

}  // namespace Orvane
