// The shop's lists, of which one is seen: what one of its shops sells, the choice of those that barter, or what is paid for with money.
#pragma once

#include "screens/shop/CashPointList.h"
#include "screens/shop/ShopUtility.h"
#include "ui/lists/UIListView.h"

namespace Orvane {

class ResourceCacheSubdivisional;

class ShopView : public Object {
public:
    static constexpr int32_t ExchangeShops = ShopUtility::Exchange;

    ShopView(UISceneBase& screen, ShopList& shops, const ResourceCacheSubdivisional& pictures);

    bool ChangeCurrentState(ShopProductType type, int32_t productCategory, bool changesTab);  // false: there is no such shop
    void ChangeCurrentState(int32_t category, bool changesTab);                               // to the choice of its shops
    bool BackEvent();  // from a shop to that choice; false: there is nowhere to go back to

    enum Tab { ExchangeTab, SymbolTab, CashPointTab, ExpansionTab };
    int GetTab() const;
    bool IsInExchangeShop() const { return shown && category == ShopUtility::Exchange; }

    void UpdateCashPoints(bool resetsPosition);  // after the server has sent its offers
    void ReplaceProduct(int32_t productId, const Maybe<NwoShop>& left);  // after a purchase
    void UpdatePossessions();
    void Update(float deltaTime);
    void Leave();  // what was shown has been seen

    std::function<void(const ProductData& product)> onPressProduct;
    std::function<void(const StarGemData& product)> onPressCashPoint;

private:
    void PressProduct(int copy);
    SeenProducts* GetSeen(ShopProductType type);
    void MarkShown();
    void Show(ShopProductType type, int32_t shownCategory, uint32_t title);
    void ShowTabs(bool hadTabs, bool changesTab) const;
    void ShowCashPoints();
    void FillShop(int tile, const ShopData& shop);
    void FillProduct(int copy, const ProductData& product);
    void ShowShopTimes() const;
    void ShowPossessions(std::vector<uint32_t> itemIds);

    UISceneBase& screen;
    ShopList& shops;
    const ResourceCacheSubdivisional& pictures;
    std::vector<const ShopData*> choice;
    ShopData* shown = nullptr;        // whose products are seen
    int32_t category = 0;
    std::set<ShopProductType> greeted;
    std::vector<uint32_t> possessions;  // what is paid with here
    std::vector<int64_t> owned;         // of each, as it is seen
    SeenProducts seenSymbols, seenExchange;
    UIListView products;
    CashPointList cashPoints;
    float secondsShown = 0;
};

}  // namespace Orvane
