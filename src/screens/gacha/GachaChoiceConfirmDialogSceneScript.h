// "Is it this one?", before a draw whose prize the player has chosen (scene 294).
#pragma once

#include "screens/icons/IconData.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

class GachaChoiceConfirmDialog : public DialogPartsBase {
public:
    explicit GachaChoiceConfirmDialog(UISceneBase& scene);
    void Show(const IconData& prize, std::function<void()> onDecide);

private:
    std::function<void()> onDecide;
};

class GachaChoiceConfirmDialogSceneScript : public DialogSceneScript<GachaChoiceConfirmDialog> {
public:
    static void OpenDialog(uint32_t ownerSceneId, IconData prize, std::function<void()> onDecide);  // told when it has gone
};

}  // namespace Orvane
