// The shop (scene 47): symbols, exchange, more room, and what is paid for with money.
#pragma once

#include "net/records/Notice.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/menus/OutGameBottomMenuSceneScript.h"
#include "screens/shop/ShopUtility.h"
#include "ui/atlas/ResourceCacheSubdivisional.h"

namespace Orvane {

// Forward declarations are enough, as this header holds just shared pointers to them.
class ShopBannerManager;
class ShopView;

class ShopSceneScript : public UISceneBase,
                        public IBackButton,
                        public IBottomMennuTabEx,
                        public IUsingDetail,
                        public IUsingDetailAttachedItemDetail {
public:
    ShopSceneScript();
    ~ShopSceneScript() override;

    // Filled in from outside before the screen enters. The type and category are read on every
    // entry and stay as they are, while openRecommendDialog is cleared once used.
    struct Beginning {
        ShopProductType type = ShopProductType::None;  // none: the choice of exchange shops
        int32_t productCategory = -1;
        bool openRecommendDialog = false;
    } beginning;

    void OnBackEvent() override;
    BottomMenuTabs CreateBottomMenuTabSetting() override;
    int GetFirstActiveTabIndex() override;
    void OnOpened() override;
    bool usingItemDetail() const override { return true; }

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    bool IsInEventStart() override;
    void OnInEventPreStart() override;
    void OnInEventPost() override;
    void OnOutEventPre() override;
    void OnOutEventPost() override;
    void OnUpdate() override;

private:
    void AskForOffers(std::shared_ptr<void> entry);
    template <class Api, class Take>
    void Ask(std::shared_ptr<void> entry, Take take);
    void ShowBanner();
    // False means the view refused the change and the notice flag was left alone; the caller may
    // then choose another state.
    bool Show(ShopProductType type, int32_t productCategory = ShopData::DefaultProductCategory);

    void PressProduct(const ProductData& product);
    // When this returns false the player has already been shown a dialog, so the caller just
    // stops.
    bool ConfirmBuyable(const ProductData& product);
    void BuyGems(const StarGemData& product);

    ShopList shops;
    ResourceCacheSubdivisional pictures;  // of the events' shops
    // Seconds spent waiting for pictures, in unscaled time.
    float waited = 0;
    // Null until the first entry is prepared, then kept.
    std::shared_ptr<ShopView> view;
    std::shared_ptr<ShopBannerManager> banners;
    List<NwoBanner> bannerList;
    bool hasPackages = false;
    // True from the press until the purchase reports its end, whatever that end is.
    bool isBuyingStarGem = false;
};

}  // namespace Orvane
