// What the shops sell.
#pragma once

#include "net/records/Shop.h"
#include "screens/icons/IconData.h"
#include "screens/shop/Shop.h"

namespace Orvane {

// A product that is paid for with money, and what its offer adds to it.
struct StarGemData : NwoCashProduct {
    bool isInvisibleCashpointShortage = false;  // not among what is offered to somebody who has too few points
    int64_t timeLimit = 0;                      // the end of the sale; 0: none
    std::string nextPurchaseableDate;
    bool isCampaign = false;
    int32_t priority = 0;
    int32_t shortageViewType = 0;
    bool isFirstPressLimited = false;

    bool isLimited() const { return timeLimit > 0; }
    bool enableInfoButton() const { return details_button != 0; }
    bool IsSoldOut() const { return limit > 0 && purchase_count >= limit; }
    bool IsActivePass() const;  // one pass at a time
};

// What one purchase brings.
struct ProductItemData {
    uint32_t itemId = 0;
    int32_t level = 0, rarity = 0;
    int64_t itemNum = 1;

    std::string GetName() const;
    std::string GetNote() const;  // how many the player has, or what is in it
    bool IsSet() const;           // of several things: nobody ever has one
    IconData GetIcon() const;
};

struct ProductData {
    ShopProductType type{};
    int32_t productId = 0;
    ProductItemData productData;
    uint32_t currencyId = 0;
    int32_t price = 0;
    bool purchaseUnlimited = false;
    int32_t purchaseRemainingTimes = 0;
    std::string timeLimit;
    uint32_t sortId = 0;
};

struct ShopData {
    static constexpr int32_t DefaultProductCategory = -1;

    ShopProductType type{};
    std::vector<ProductData> products;
    int32_t productCategory = DefaultProductCategory;  // tells several shops of a type apart
    int32_t endTime = 0;
};

}  // namespace Orvane
