// Tells how few gems there are, and leads to where there are more (scene 157).
#pragma once

#include "ui/parts/DialogScene.h"

namespace Orvane {

class ShortageDialog : public DialogPartsBase {
public:
    explicit ShortageDialog(UISceneBase& scene);

protected:
    void OnOpen() override;
};

class GachaShortageDialogSceneScript : public DialogSceneScript<ShortageDialog> {
public:
    static void ShowDialog(uint32_t ownerSceneId);
};

}  // namespace Orvane
