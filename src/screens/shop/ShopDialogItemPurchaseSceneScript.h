// How many of a product the player wants, and what that costs.
#pragma once

#include "screens/common/HoldToRepeat.h"
#include "screens/shop/ShopData.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

class ShopDialogItemPurchaseSceneScript : public UISceneBase {
public:
    // `onDecided` is not called when the player wants none.
    static void OpenDialog(const ProductData& product, uint32_t ownerSceneId, Owner owner, std::function<void(int32_t num)> onDecided);

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    void OnUpdate() override;

private:
    void Open();
    int32_t GetMost() const;
    bool Choose(int32_t wanted);  // or as near to it as can be had; false: that is another number, or none

    std::shared_ptr<DialogPartsBase> dialog;
    ProductData product;
    int32_t most = 0, purchaseNum = 0;
    std::function<void(int32_t)> onDecided;
    HoldToRepeat hold;
};

}  // namespace Orvane
