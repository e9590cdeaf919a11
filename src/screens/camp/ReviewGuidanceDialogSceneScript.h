// Asks the player to rate the game in the store (scene 335).
#pragma once

#include "core/DialogTypes.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

class ReviewGuidanceDialogSceneScript : public UISceneBase {
public:
    // `onClick` hears the answer at once, `onClose` when the dialog has gone. Where it cannot open, nobody has agreed.
    static void OpenDialog(Owner owner, DialogCallback onClick, std::function<void()> onClose);

protected:
    void OnInitialize() override;

private:
    void Answer(DialogButton button);

    std::shared_ptr<DialogPartsBase> dialog;
    std::function<void(DialogButton)> onClick;
    std::function<void()> onClose;
};

}  // namespace Orvane
