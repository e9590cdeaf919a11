/*
 * Describes the settings records of common interface parts, such as menus, headers, title guides
 * and the shortage dialog, as compile-time tables.
 */
#include "tables/UI.h"

#include "tables/fields/Describe.h"

namespace Orvane {

FIELDS(ICONLISTSETTING, uid, scene, defaultSort)
FIELDS(UIATTENDANTCHARACTER, character)
FIELDS(UICOMMONGLOBALMENUSETTINGS, visibleSceneId, statusFlag)
FIELDS(UICOMMONHEADERSETTINGS, visibleSceneId)
FIELDS(UICOMMONTITLEGUIDESETTINGS, uid, titleMsgId, guideMsgId, guideAnimName)
FIELDS(UISHORTAGEDIALOG, titleId, topId, changeEffectName, unitTitleMessage, unitMessage)

}  // namespace Orvane
