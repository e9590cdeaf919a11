/*
 * Names the stored fields of the shop and exchange records to the RECORD macro, in header order.
 * The two exchange records look alike but differ in fields and order, so their lists can't be
 * copied from one to the other.
 */
#include "tables/Shop.h"

#include "core/Record.h"

namespace Orvane {

RECORD(SHOPCONSTANT, uid, value);
RECORD(SHOPSCHEDULE, uid, bannerTextureName, sortId);
RECORD(SHOPTYPE, uid, shopName, shopIconName, sortId, category);
RECORD(SHOPUIDECORATION, uid, image, newMarkOffset);
RECORD(EXPANSIONSHOP, uid, sortId, nameId, descriptionId, itemId, purchaseLimit, payNum, expansionType);
RECORD(ITEMCHANGE, uid, sortId, itemId, itemGetNum, changeItemId, releaseQuestId, premiseShopItem, startDate, endDate, changeCategory,
       changeNum, num, unlimited, resetNgFlag, characterLevel, characterRarelity, symbolLevel);
RECORD(EVENTITEMCHANGE, uid, sortId, itemId, itemGetNum, eventId, changeItemId, premiseShopItem, startDate, endDate, num, changeNum,
       unlimited, characterLevel, characterRarelity, symbolLevel);

}  // namespace Orvane
