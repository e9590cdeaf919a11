// Shops and exchanges.
#pragma once

#include "tables/Record.h"

namespace Orvane {

// Kinds of offers in the shops.
struct SHOPENUMERATION {
    // Some groups start at 0 and others at 1. A field left at zero therefore reads as
    // DetailsButtonNone or GemShopStarGemTab, but matches none of the BandType or ShortageViewType
    // names. The two Add values are both 100, so they can't tell the two kinds of box apart;
    // CharacterBoxExpansion (1) and SymbolBoxExpansion (2) can.
    CONSTANTS(BandTypeNormal = 1, BandTypeVip = 2, BandTypeItemSet = 3, BandTypeItemPackage = 4, DetailsButtonNone = 0,
              DetailsButtonInput = 1, DetailsButtonAuto = 2, ShortageViewTypeDisable = 1, ShortageViewTypeInvisible = 2,
              GemShopStarGemTab = 0, GemShopStarGemDialog = 1, GemShopPackageDialog = 2, CharacterBoxExpansion = 1, SymbolBoxExpansion = 2,
              AddCharacterBoxExpansion = 100, AddSymbolBoxExpansion = 100);
};

struct SHOPCONSTANT {
    CONSTANTS(OncePurchaseMaxNum = 1);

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
    // Grouped by thousands, with the exchanges running from 2000 to 2006. These are too large for
    // the one-byte category field, which has numbers of its own.
    CONSTANTS(None = 0, PurchaseSymbol = 1000, ExchangeConstant = 2000, ExchangeEvent = 2001, ExchangeGachaPoint = 2002,
              ExchangeCrest = 2003, ExchangeGuildMedal = 2004, ExchangeAnt = 2005, ExchangeAdvent = 2006, CashPoint = 3000,
              Expansion = 4000);

    uint32_t uid = 0;
    // A number, although the icon's name beside it is text.
    uint32_t shopName = 0;
    TableText shopIconName;
    int16_t sortId = 0;
    uint8_t category = 0;
};
static_assert(sizeof(SHOPTYPE) == 16);

struct SHOPUIDECORATION {
    CONSTANTS(NONE = 0, Recommend = 3);

    uint32_t uid = 0;
    TableText image;
    // Two signed numbers, so the mark can be shifted either way on both axes.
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

// Close to EVENTITEMCHANGE, but not interchangeable with it: this one has releaseQuestId,
// changeCategory and resetNgFlag, the other has eventId.
struct ITEMCHANGE {
    CONSTANTS(None = 0);

    uint32_t uid = 0;
    uint32_t sortId = 0;
    uint32_t itemId = 0;
    uint32_t itemGetNum = 0;
    uint32_t changeItemId = 0;
    uint32_t releaseQuestId = 0;
    uint32_t premiseShopItem = 0;
    // Both dates are text and must be parsed before they are compared with a clock.
    TableText startDate;
    TableText endDate;
    uint16_t changeCategory = 0;
    uint16_t changeNum = 0;
    // Only one byte here, against 16 bits in EVENTITEMCHANGE. A count of 300 fits there but would
    // wrap to 300 - 256 = 44 in this field.
    uint8_t num = 0;
    uint8_t unlimited = 0;
    uint8_t resetNgFlag = 0;
    uint8_t characterLevel = 0;
    uint8_t characterRarelity = 0;
    uint8_t symbolLevel = 0;
};
static_assert(sizeof(ITEMCHANGE) == 48);

struct EVENTITEMCHANGE {
    CONSTANTS(None = 0);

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
// Nine 4-byte fields, two of 2 bytes and four of 1 byte make exactly 44, with no padding. Even one
// more byte would raise the size to 48 and stop the build.
static_assert(sizeof(EVENTITEMCHANGE) == 44);

namespace Accessor {
// These records all carry a uid, hence a KeyedTable for each.
extern const KeyedTable<EVENTITEMCHANGE> EventItemChange;
extern const KeyedTable<EXPANSIONSHOP> ExpansionShop;
extern const KeyedTable<ITEMCHANGE> ItemChange;
extern const KeyedTable<SHOPCONSTANT> ShopConstant;
extern const KeyedTable<SHOPSCHEDULE> ShopSchedule;
extern const KeyedTable<SHOPTYPE> ShopType;
extern const KeyedTable<SHOPUIDECORATION> ShopUIDecoration;
}  // namespace Accessor

}  // namespace Orvane
