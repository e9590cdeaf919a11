// Packages that are paid for with money, over the home screen, the shop or the summoning.
#pragma once

#include "screens/icons/IconSetSceneScript.h"
#include "screens/menus/Banner.h"
#include "screens/shop/ShopUtility.h"
#include "ui/lists/UIListView.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

class ShopRecommendDialogSceneScript : public UISceneBase, public IUsingDetail, public IUsingDetailAttachedItemDetail {
public:
    void Open(std::function<void()> onClosed);
    bool IsOpen() const { return dialog->IsShow(); }
    bool RequestOpenDetail(std::function<void()> openDetail) override;
    void ClosedDetail() override;
    bool usingItemDetail() const override { return true; }

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    void OnUpdate() override;

private:
    void TakeOffers();
    void FillOffer(int index, int copy);
    void ShowTime(int index, int copy) const;
    void Select(int index);
    void FillProduct(int panel, const StarGemData& product);
    void LoadPicture(uint64_t image, int copy, const Text& address);
    void PressProduct(int panel);
    void MarkSeen(const NwoCashPurchase& offer) {
        seen.Add(0, ShopProductType::None, offer.package_category_id, offer.next_purchaseable_date);
    }

    std::shared_ptr<DialogPartsBase> dialog;
    std::optional<UIListView> list;
    std::vector<NwoCashPurchase> offers;
    std::vector<StarGemData> products;  // of the selected offer
    std::map<UIElement::Key, std::shared_ptr<Banner>> pictures;  // that the server names, by where they stand
    SeenProducts seen{Data::LocalSaveKey::ShopNewItemPackageList};
    std::function<void()> onClosed;
    IconBase::DetailHost below;  // the screen that makes room as well
    int selectedIndex = 0;
    bool isBuyingStarGem = false;
    float secondsShown = 0;
};

}  // namespace Orvane
