// Shops and exchanges.
#pragma once

#include "tables/Record.h"

namespace Orvane {

struct SHOPCONSTANT {
    uint32_t uid = 0;
    int32_t value = 0;
};
static_assert(sizeof(SHOPCONSTANT) == 8);

struct SHOPSCHEDULE {
    uint32_t uid = 0;
    TableText bannerTextureName;
    int16_t sortId = 0;
};
static_assert(sizeof(SHOPSCHEDULE) == 12);

struct SHOPTYPE {
    uint32_t uid = 0;
    uint32_t shopName = 0;
    TableText shopIconName;
    int16_t sortId = 0;
    uint8_t category = 0;
};
static_assert(sizeof(SHOPTYPE) == 16);

struct SHOPUIDECORATION {
    uint32_t uid = 0;
    TableText image;
    std::array<int32_t, 2> newMarkOffset{};
};
static_assert(sizeof(SHOPUIDECORATION) == 16);

struct EXPANSIONSHOP {
    uint32_t uid = 0;
    uint32_t sortId = 0;
    int32_t nameId = 0;
    int32_t descriptionId = 0;
    uint32_t itemId = 0;
    uint16_t purchaseLimit = 0;
    uint16_t payNum = 0;
    uint8_t expansionType = 0;
};
static_assert(sizeof(EXPANSIONSHOP) == 28);

struct ITEMCHANGE {
    uint32_t uid = 0;
    uint32_t sortId = 0;
    uint32_t itemId = 0;
    uint32_t itemGetNum = 0;
    uint32_t changeItemId = 0;
    uint32_t releaseQuestId = 0;
    uint32_t premiseShopItem = 0;
    TableText startDate;
    TableText endDate;
    uint16_t changeCategory = 0;
    uint16_t changeNum = 0;
    uint8_t num = 0;
    uint8_t unlimited = 0;
    uint8_t resetNgFlag = 0;
    uint8_t characterLevel = 0;
    uint8_t characterRarelity = 0;
    uint8_t symbolLevel = 0;
};
static_assert(sizeof(ITEMCHANGE) == 48);

struct EVENTITEMCHANGE {
    uint32_t uid = 0;
    uint32_t sortId = 0;
    uint32_t itemId = 0;
    uint32_t itemGetNum = 0;
    uint32_t eventId = 0;
    uint32_t changeItemId = 0;
    uint32_t premiseShopItem = 0;
    TableText startDate;
    TableText endDate;
    uint16_t num = 0;
    uint16_t changeNum = 0;
    uint8_t unlimited = 0;
    uint8_t characterLevel = 0;
    uint8_t characterRarelity = 0;
    uint8_t symbolLevel = 0;
};
static_assert(sizeof(EVENTITEMCHANGE) == 44);

}  // namespace Orvane
