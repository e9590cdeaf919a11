// Sells paid points over the current screen.
#pragma once

#include "screens/shop/CashPointList.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

class CashPointDialogSceneScript : public UISceneBase {
public:
    // With `showAllItem` also what does not help somebody who has too few points: the pass, for instance.
    static void ShowDialog(uint32_t ownerSceneId, Owner owner, std::function<void(bool isPurchased)> onClosed, bool showAllItem);

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    void OnUpdate() override;

private:
    void AskForProducts();
    void Open();
    void Buy(const StarGemData& product);
    void Close();

    std::shared_ptr<DialogPartsBase> dialog;
    std::optional<CashPointList> list;
    std::function<void(bool isPurchased)> onClosed;  // while it is wanted
    bool showAllItem = false;
    bool isPurchased = false;
    bool isBuyingStarGem = false;
};

}  // namespace Orvane
