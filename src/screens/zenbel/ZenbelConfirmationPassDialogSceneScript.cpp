/*
 * Registers itself with the dialog manager as the pass dialog and shows a message there on
 * request. Open does not touch the scene itself: it queues a callback, which receives the
 * registered dialog, fills in the text and shows it. The two buttons close it with a positive or a
 * negative answer.
 */
#include "screens/zenbel/ZenbelConfirmationPassDialogSceneScript.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/Owned.h"
#include "scenes/ZenbelConfirmationPassDialog.h"
#include "tables/Sound.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::ZenbelConfirmationPassDialog;

SCENE_SCRIPT(ZenbelConfirmationPassDialogSceneScript);

ZenbelConfirmationPassDialogSceneScript::ZenbelConfirmationPassDialogSceneScript()
    : DialogBase(Canvas_uiDialogPass01, Canvas_uiDialogPass01, Btn_Dialog_BtnRETURN) {}

void ZenbelConfirmationPassDialogSceneScript::Open(std::string message, Owner owner, DialogCallback onClick) {
    // The message and the callback move into the request, because Open returns without waiting for
    // the answer.
    Global::dialogManger().Request(DialogManager::Kind::Pass, [message = std::move(message),
                                                               onClick = Owned(std::move(owner), std::move(onClick))](DialogBase& dialog) {
        dialog.GetElement(TxtLabel_Dialog_TextContent).SetText(message);
        // The cast relies on this class being the one registered as Kind::Pass; another dialog
        // under that kind would break it.
        static_cast<ZenbelConfirmationPassDialogSceneScript&>(dialog).Show(SOUNDCUE::SE_popup, onClick, {});
    });
}

// Registration and removal belong together: the manager is given a reference to this scene, which
// must not be kept past the unloading.
void ZenbelConfirmationPassDialogSceneScript::OnPreAwake() { Global::dialogManger().Register(DialogManager::Kind::Pass, *this); }
void ZenbelConfirmationPassDialogSceneScript::OnUnloadEventPre() { Global::dialogManger().Unregister(DialogManager::Kind::Pass); }

void ZenbelConfirmationPassDialogSceneScript::OnInitialize() {
    DialogBase::OnInitialize();
    panel->OnClick(Btn_Dialog_BtnSHOP, [this] { CloseDialog(DialogButton::Positive); });
    panel->OnClick(Btn_Dialog_BtnRETURN, [this] { CloseDialog(DialogButton::Negative); });
}

}  // namespace Orvane
