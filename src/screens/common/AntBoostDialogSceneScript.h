// The player says how many times at once a quest is played, or a battle of the Ant courses. The choice is kept.
#pragma once

#include "core/DialogTypes.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

class BoostDialog : public DialogPartsBase {
public:
    explicit BoostDialog(UISceneBase& scene);
    void Setup(ConfirmationParam::Change type);

protected:
    void OnClose() override;  // keeps the number

private:
    void SetBoostNum(int32_t num);

    const struct BoostKind* kind = nullptr;
    int32_t boostNum = 0;
};

class AntBoostDialogSceneScript : public DialogSceneScript<BoostDialog> {
public:
    using DialogType = ConfirmationParam::Change;
    static void OpenDialog(uint32_t parentSceneId, DialogType type, Owner owner, std::function<void()> onClosed);
};

}  // namespace Orvane
