// The shop's rules: what products are, who can buy them, and what the player has not seen yet.
#pragma once

#include "data/LocalSaveKey.h"
#include "engine/Math.h"
#include "screens/shop/ShopData.h"

namespace Orvane {

namespace ShopUtility {

enum Category : uint8_t { Nothing, Symbols, Exchange, CashPoints, Expansion };
Category GetCategoryFromType(ShopProductType type);

// --- What the server offers, with the rows of the shop tables

ShopData ConvertNwoShopListToShopData(const List<NwoShop>& list, int32_t productCategory, int32_t endUnixTime);
ProductData ConvertNwoShopToProductData(const NwoShop& shop, std::string endDate);
std::string GetEndDate(const NwoShop& shop, int32_t endUnixTime);
int32_t GetExpansionSize(int32_t productId);

bool IsRemainingPurchaseTimes(const ProductData& product);
int64_t GetCurrencyCount(uint32_t itemId);
bool CheckBuyableItem(const ProductData& product);  // the player can pay for one
int64_t GetRoom(uint32_t itemId);                   // for how many more

// --- What is paid for with money

// One of each offer, in order.
std::vector<StarGemData> ConvertNwoCashPurchaseListToStarGemData(const List<NwoCashPurchase>& list);
std::vector<StarGemData> ConvertNwoCashPurchaseToStarGemDataListInPackage(const NwoCashPurchase& purchase);  // all of one
std::vector<StarGemData> GetProductsForSale();  // of the list that the server has sent last

std::string ToTimeText(int64_t seconds);       // days, at last hours and minutes
std::string GetRemainText(int64_t timeLimit);  // until then; a begun minute counts

Color GetTimeColor(int64_t timeLimit);  // what ends within a day warns

}  // namespace ShopUtility

// All shops of which the server has told.
class ShopList {
public:
    void Add(const List<NwoShop>& list, int32_t productCategory = ShopData::DefaultProductCategory, int32_t endTime = 0);
    ShopData* Find(ShopProductType type, int32_t productCategory);
    void ReplaceProduct(int32_t productId, const Maybe<NwoShop>& left);
    std::vector<const ShopData*> GetShopList(int32_t category) const;  // by their place

private:
    std::list<ShopData> shops;
};

void ClearNewItemFlag();  // what stands in the shop's lists is new again

// The products that the player has seen, from one visit to the next.
class SeenProducts {
public:
    explicit SeenProducts(Data::LocalSaveKey key) : key(key) {}
    void Load();
    void Save() const;
    bool IsNew(uint32_t itemId, ShopProductType type, int32_t productId) const;
    void Add(uint32_t itemId, ShopProductType type, int32_t productId, int64_t nextPurchaseableDate = 0);  // new again from then on

private:
    struct Entry {
        std::string product;
        uint32_t itemId;
        int64_t nextPurchaseableDate;
    };
    const Data::LocalSaveKey key;
    std::vector<Entry> entries;
};

}  // namespace Orvane
