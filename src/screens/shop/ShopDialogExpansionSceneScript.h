// Asks whether the player wants more room for characters or symbols.
#pragma once

#include "screens/shop/ShopData.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

class ShopDialogExpansionSceneScript : public UISceneBase {
public:
    static void OpenDialog(const ProductData& product, uint32_t ownerSceneId, Owner owner, std::function<void()> onDecided);

protected:
    void OnInitialize() override;

private:
    void Show(const ProductData& product);

    std::shared_ptr<DialogPartsBase> dialog;
    std::function<void()> onDecided;
};

}  // namespace Orvane
