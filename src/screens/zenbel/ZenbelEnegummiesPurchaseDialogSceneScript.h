// Sells gummies for gems, as many as the player wants (scene 287).
#pragma once

#include "ui/parts/DialogScene.h"

namespace Orvane {

class EnegummiesPurchaseDialog : public DialogPartsBase {
public:
    explicit EnegummiesPurchaseDialog(UISceneBase& scene);

    uint32_t itemId = 0;
    std::function<void()> onFinished;

protected:
    void OnOpen() override;

private:
    void SetCount(int64_t newCount);
    void Buy();
    void GoToGems();
    void Finish() { std::exchange(onFinished, {})(); }

    int64_t price = 0, count = 1;
    bool isBuying = false;
};

class ZenbelEnegummiesPurchaseDialogSceneScript : public DialogSceneScript<EnegummiesPurchaseDialog> {
public:
    // Whether anything was bought or not.
    static void Open(uint32_t itemId, uint32_t ownerSceneId, Owner owner, std::function<void()> onFinished);

protected:
    void OnPreAwake() override;
};

}  // namespace Orvane
