// Items of every kind.
#pragma once

#include "tables/Record.h"

namespace Orvane {

struct ITEMCATEGORY {
    uint32_t uid = 0;
    TableText table;
    int32_t tableId = 0;
};
static_assert(sizeof(ITEMCATEGORY) == 12);

struct ITEMCHARACTER {
    uint32_t uid = 0;
    uint32_t characterId = 0;
    int32_t itemIcon = 0;
    uint8_t forbidDistribution = 0;
};
static_assert(sizeof(ITEMCHARACTER) == 16);

struct ITEMCONSTANT {
    uint32_t uid = 0;
    int32_t value = 0;
};
static_assert(sizeof(ITEMCONSTANT) == 8);

struct ITEMCONSUMABLE {
    uint32_t uid = 0;
    uint32_t sortId = 0;
    int32_t name = 0;
    int32_t itemIcon = 0;
    int32_t text = 0;
    uint32_t max = 0;
    TableText itemEndDate;
    uint16_t value = 0;
    uint8_t consumableType = 0;
    uint8_t rarelity = 0;
    uint8_t type = 0;
    uint8_t itemListType = 0;
    uint8_t forbidDistribution = 0;
};
static_assert(sizeof(ITEMCONSUMABLE) == 36);

struct ITEMICON {
    uint32_t uid = 0;
    TableText fileName;
    TableText dropItemFileName;
};
static_assert(sizeof(ITEMICON) == 12);

struct ITEMLEVELUPRARELITY {
    uint32_t level = 0;
    std::array<uint32_t, 5> rarelityCost{};
};
static_assert(sizeof(ITEMLEVELUPRARELITY) == 24);

struct ITEMNUMERIC {
    uint32_t uid = 0;
    uint32_t sortId = 0;
    int32_t name = 0;
    int32_t detailedName = 0;
    int32_t description = 0;
    int32_t itemIcon = 0;
    TableText itemEndDate;
    uint8_t rarelity = 0;
    uint8_t itemListType = 0;
    uint8_t forbidDistribution = 0;
};
static_assert(sizeof(ITEMNUMERIC) == 32);

struct ITEMSET {
    uint32_t uid = 0;
    int32_t name = 0;
    int32_t description = 0;
    int32_t itemIcon = 0;
    uint8_t itemListType = 0;
    uint8_t forbidDistribution = 0;
};
static_assert(sizeof(ITEMSET) == 20);

struct ITEMSETCONTENTS_SYMBOLBONUSLIST {
    uint32_t value = 0;
    uint8_t bonusType = 0;
    uint8_t isFixed = 0;
};
static_assert(sizeof(ITEMSETCONTENTS_SYMBOLBONUSLIST) == 8);

struct ITEMSETCONTENTS_CHARACTERPARAM {
    uint16_t level = 0;
    uint16_t rarelity = 0;
};
static_assert(sizeof(ITEMSETCONTENTS_CHARACTERPARAM) == 4);

struct ITEMSETCONTENTS_SYMBOLPARAM {
    uint16_t level = 0;
    uint16_t rarelity = 0;
};
static_assert(sizeof(ITEMSETCONTENTS_SYMBOLPARAM) == 4);

struct ITEMSETCONTENTS {
    uint32_t itemSetId = 0;
    uint32_t itemId = 0;
    uint32_t num = 0;
    std::array<ITEMSETCONTENTS_SYMBOLBONUSLIST, 3> symbolBonusList{};
    ITEMSETCONTENTS_CHARACTERPARAM characterParam;
    ITEMSETCONTENTS_SYMBOLPARAM symbolParam;
    uint16_t zenbelLevel = 0;
};
static_assert(sizeof(ITEMSETCONTENTS) == 48);

struct ITEMSPECIAL {
    uint32_t uid = 0;
    uint32_t sortId = 0;
    int32_t name = 0;
    int32_t description = 0;
    uint32_t max = 0;
    int32_t itemIcon = 0;
    std::array<uint32_t, 5> optionValue{};
    uint8_t rarelity = 0;
    uint8_t itemListType = 0;
    uint8_t type = 0;
    uint8_t forbidDistribution = 0;
};
static_assert(sizeof(ITEMSPECIAL) == 48);

struct ITEMSTACK {
    uint32_t uid = 0;
    uint32_t sortId = 0;
    int32_t name = 0;
    int32_t description = 0;
    int32_t itemIcon = 0;
    TableText itemEndDate;
    uint8_t rarelity = 0;
    uint8_t itemListType = 0;
    uint8_t forbidDistribution = 0;
};
static_assert(sizeof(ITEMSTACK) == 28);

struct ITEMSTACKENEMY {
    uint32_t uid = 0;
    uint32_t sortId = 0;
    int32_t name = 0;
    int32_t description = 0;
    int32_t itemIcon = 0;
    TableText itemEndDate;
    uint8_t rarelity = 0;
    uint8_t itemListType = 0;
    uint8_t forbidDistribution = 0;
};
static_assert(sizeof(ITEMSTACKENEMY) == 28);

struct ITEMSTACKEXCHANGE {
    uint32_t uid = 0;
    uint32_t sortId = 0;
    int32_t name = 0;
    int32_t description = 0;
    int32_t itemIcon = 0;
    uint32_t itemType = 0;
    TableText itemEndDate;
    uint8_t rarelity = 0;
    uint8_t itemListType = 0;
};
static_assert(sizeof(ITEMSTACKEXCHANGE) == 32);

struct ITEMSTACKSYMBOLFRAGMENT {
    uint32_t uid = 0;
    uint32_t sortId = 0;
    uint32_t nameId = 0;
    uint32_t infoId = 0;
    uint32_t iconId = 0;
    uint8_t rarelity = 0;
    uint8_t forbidTrade = 0;
    uint8_t forbidDistribution = 0;
};
static_assert(sizeof(ITEMSTACKSYMBOLFRAGMENT) == 24);

struct ITEMZENBELABILITYKIT {
    uint32_t uid = 0;
    uint32_t sortId = 0;
    uint32_t name = 0;
    int32_t description = 0;
    uint32_t abilityBaseId = 0;
    uint32_t value = 0;
    uint8_t rarelity = 0;
};
static_assert(sizeof(ITEMZENBELABILITYKIT) == 28);

}  // namespace Orvane
