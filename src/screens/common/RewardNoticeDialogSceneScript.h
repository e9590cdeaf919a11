// Tells the player what their place in a ranking has earned (scene 264).
#pragma once

#include "screens/common/RewardNoticeDialogData.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

class RewardNoticeDialogSceneScript : public UISceneBase {
public:
    // Loads the dialog when it is not there. `onClosed` comes also when it cannot be shown.
    static void OpenRewardNoticeDialog(const RewardNoticeDialogData& data, Owner owner, std::function<void()> onClosed);

protected:
    void OnInitialize() override;

private:
    void Setup(const RewardNoticeDialogData& data);

    std::shared_ptr<DialogPartsBase> dialog;
};

}  // namespace Orvane
