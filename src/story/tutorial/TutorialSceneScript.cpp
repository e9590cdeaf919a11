/*
 * Binds the plate and the dialog to the life of their scene and drives the tutorial manager.
 * OnInitialize creates both, OnUpdate advances the dialog, and LateUpdate runs the manager before
 * the plate. Find returns the scene only once it is initialized, so callers can count on both
 * being there.
 */
#include "story/tutorial/TutorialSceneScript.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "data/TutorialSystemManager.h"
#include "tables/Accessor.h"
#include "tables/Scenes.h"
#include "tables/Tutorial.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane::Tutorial {

SCENE_SCRIPT(TutorialSceneScript);

TutorialSceneScript* TutorialSceneScript::Find() {
    auto* scene = Global::sceneController().FindSceneBase<TutorialSceneScript>(SCENES::Tutorial);
    return scene && scene->IsInitialized() ? scene : nullptr;
}

void TutorialSceneScript::OnInitialize() {
    tutorialPlate = std::make_unique<TutorialPlate>(*this);
    tutorialDialog = std::make_shared<TutorialDialog>(*this);
    tutorialDialog->Initialize();
}

void TutorialSceneScript::OnUnloadEventPre() {
    UISceneBase::OnUnloadEventPre();
    // Comes first because the manager's Reset may reach back into this scene through Find and
    // ResetUI.
    Singleton<TutorialSystemManager>::Instance().Reset();
    if (tutorialPlate) tutorialPlate->DestroyDuplicateObject();
    if (tutorialDialog) tutorialDialog->Release();
}

void TutorialSceneScript::OnUpdate() { tutorialDialog->Update(GetWorld().deltaTime); }

void TutorialSceneScript::LateUpdate() {
    if (!IsInitialized()) return;
    // The manager goes first, so that a control its tasks have just put up is aligned in the same
    // frame.
    Singleton<TutorialSystemManager>::Instance().Update();
    tutorialPlate->Update();
}

void TutorialSceneScript::ResetUI() {
    tutorialPlate->DestroyDuplicateObject();
    tutorialDialog->ForceClose();
}

void TutorialSceneScript::ResetLastDialogEventType() {
    if (tutorialDialog) tutorialDialog->lastEventType = TutorialDialog::EventType::No;
}

void TutorialSceneScript::OpenTutorialDialog(uint32_t dialogId, std::function<void()> onClosed, bool skipFinishCheck) {
    // Ids run from 0 to size - 1: with 40 rows, 39 opens and 40 calls onClosed before this
    // returns.
    if (dialogId < Accessor::TutorialHelpDialog.GetSize())
        tutorialDialog->OpenPages(dialogId, {.no = std::move(onClosed)}, skipFinishCheck);
    else if (onClosed) onClosed();
}

void TutorialSceneScript::OpenTutorialDialogYesNo(uint32_t dialogId, int rightMessageId, std::function<void()> onYes, int leftMessageId,
                                                  std::function<void()> onClosed) {
    // An id out of range counts as closed, never as a yes.
    if (dialogId < Accessor::TutorialHelpDialog.GetSize())
        tutorialDialog->OpenPages(dialogId, {std::move(onYes), std::move(onClosed), rightMessageId, leftMessageId});
    else if (onClosed) onClosed();
}

}  // namespace Orvane::Tutorial
