// The layer of the tutorial over every screen: it explains in a paged dialog, and shows the one control that the player
// is to use. It also keeps the whole tutorial going, after all screens have run their frame.
#pragma once

#include "story/tutorial/TutorialDialog.h"
#include "story/tutorial/TutorialPlate.h"
#include "ui/element/UISceneBase.h"

namespace Orvane::Tutorial {

class TutorialSceneScript : public UISceneBase {
public:
    static TutorialSceneScript* Find();  // none while its scene is not there

    std::unique_ptr<TutorialPlate> tutorialPlate;

    void ResetUI();
    bool IsPanelEnabled() const { return tutorialPlate && tutorialPlate->IsEnabled(); }
    // How the last dialog was answered.
    TutorialDialog::EventType GetLastDialogEventType() const {
        return tutorialDialog ? tutorialDialog->lastEventType : TutorialDialog::EventType::No;
    }
    void ResetLastDialogEventType();

    // A row of `TutorialHelpDialog`. A dialog that cannot open is told as closed at once.
    void OpenTutorialDialog(uint32_t dialogId, std::function<void()> onClosed, bool skipFinishCheck = false);
    void OpenTutorialDialogYesNo(uint32_t dialogId, int rightMessageId, std::function<void()> onYes, int leftMessageId,
                                 std::function<void()> onClosed);

protected:
    void OnInitialize() override;
    void OnUnloadEventPre() override;
    void OnUpdate() override;
    void LateUpdate() override;
    Schedule WhenToRun() const override { return {.update = Order::Scripts, .lateUpdate = Order::LateScripts}; }

private:
    std::shared_ptr<TutorialDialog> tutorialDialog;
};

}  // namespace Orvane::Tutorial
