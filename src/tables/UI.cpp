/*
 * Lists the fields of the six screen records in the order in which UI.h declares them, for code
 * that reaches rows through a TypeInfo.
 */
#include "tables/UI.h"

#include "core/Record.h"

namespace Orvane {

RECORD(ICONLISTSETTING, uid, scene, defaultSort);
RECORD(UIATTENDANTCHARACTER, character);
RECORD(UICOMMONGLOBALMENUSETTINGS, visibleSceneId, statusFlag);
RECORD(UICOMMONHEADERSETTINGS, visibleSceneId);
RECORD(UICOMMONTITLEGUIDESETTINGS, uid, titleMsgId, guideMsgId, guideAnimName);
RECORD(UISHORTAGEDIALOG, titleId, topId, changeEffectName, unitTitleMessage, unitMessage);

}  // namespace Orvane
