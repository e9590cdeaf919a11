/*
 * Describes the shop, expansion and item exchange records as compile-time tables.
 */
#include "tables/Shop.h"

#include "tables/fields/Describe.h"

namespace Orvane {

// ITEMCHANGE and EVENTITEMCHANGE share many names but not their order: num follows changeNum in
// the first and precedes it in the second, so neither list can be copied to the other.
FIELDS(SHOPCONSTANT, uid, value)
FIELDS(SHOPSCHEDULE, uid, bannerTextureName, sortId)
FIELDS(SHOPTYPE, uid, shopName, shopIconName, sortId, category)
FIELDS(SHOPUIDECORATION, uid, image, newMarkOffset)
FIELDS(EXPANSIONSHOP, uid, sortId, nameId, descriptionId, itemId, purchaseLimit, payNum,
       expansionType)
FIELDS(ITEMCHANGE, uid, sortId, itemId, itemGetNum, changeItemId, releaseQuestId, premiseShopItem,
       startDate, endDate, changeCategory, changeNum, num, unlimited, resetNgFlag, characterLevel,
       characterRarelity, symbolLevel)
FIELDS(EVENTITEMCHANGE, uid, sortId, itemId, itemGetNum, eventId, changeItemId, premiseShopItem,
       startDate, endDate, num, changeNum, unlimited, characterLevel, characterRarelity,
       symbolLevel)

}  // namespace Orvane
