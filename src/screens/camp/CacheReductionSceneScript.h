// Makes room on the device (scene 334), over the title.
#pragma once

#include "ui/parts/DialogScene.h"

namespace Orvane {

class CacheReductionSceneScript : public UISceneBase {
public:
    static void Show(uint32_t parentSceneId, Owner owner, std::function<void()> onClosed);

protected:
    void OnInitialize() override;

private:
    std::shared_ptr<DialogPartsBase> dialog;
    std::function<void()> onEnd;
};

}  // namespace Orvane
