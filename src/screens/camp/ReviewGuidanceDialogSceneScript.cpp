/*
 * Opens the dialog over the current scene, passes the pressed button to one callback and reports
 * the finished closing to the other.
 */
#include "screens/camp/ReviewGuidanceDialogSceneScript.h"

#include "core/Promised.h"
#include "scenes/ReviewGuidanceDialog.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::ReviewGuidanceDialog;

SCENE_SCRIPT(ReviewGuidanceDialogSceneScript);

void ReviewGuidanceDialogSceneScript::OpenDialog(Owner owner, DialogCallback onClick, std::function<void()> onClose) {
    // Takes a copy of `owner`; the next statement moves it away, so the two cannot change places.
    const auto closed = Promised(owner, std::move(onClose));
    const auto answered = Promised(std::move(owner), std::move(onClick), DialogButton::Negative);
    OpenOver<ReviewGuidanceDialogSceneScript>(SceneId, Global::sceneController().currentSceneId,
                                              [=](ReviewGuidanceDialogSceneScript& screen) {
                                                  // A dialog already on show keeps the callbacks of
                                                  // whoever opened it; the new ones are not put in
                                                  // their place.
                                                  if (screen.dialog->IsShow()) return;
                                                  screen.onClick = answered;
                                                  screen.onClose = closed;
                                                  screen.dialog->Open();
                                              });
}

void ReviewGuidanceDialogSceneScript::OnInitialize() {
    dialog = std::make_shared<DialogPartsBase>(*this, Canvas_uiDialogEvaluationStore01, AnimGrp_uiDialogEvaluationStore01_Dialogset,
                                               Btn_Dialog_BtnDenialL);
    dialog->OnClick(Btn_Dialog_BtnDenialR, [this] { Answer(DialogButton::Positive); });
    dialog->OnClick(Btn_Dialog_BtnDenialL, [this] { Answer(DialogButton::Negative); });
}

void ReviewGuidanceDialogSceneScript::Answer(DialogButton button) {
    // The callback is taken out of the member before it is called, so whatever it captured is
    // released afterwards. The answer goes out first, and closing starts only when the callback
    // has returned.
    std::exchange(onClick, {})(button);
    dialog->Close(this, [this] { std::exchange(onClose, {})(); });
}

}  // namespace Orvane
