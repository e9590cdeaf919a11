// Symbols, the weapons and souls that units carry.
#pragma once

#include "tables/Record.h"

namespace Orvane {

// Kinds of symbols, and backgrounds of their cards.
struct SYMBOLENUMERATION {
    CONSTANTS(SymbolTypeWeapon = 2, SymbolTypeSoul = 3, CardBgTypeDefault = 0, CardBgTypeWeaponUnique = 1);
};

// Apart from the texts, rows are the bytes of the file as they stand, so the order and width of
// the fields are the file's format. The uid must stay first, because the index of a keyed table
// reads a row's first four bytes.
struct SYMBOL {
    CONSTANTS(None = 0, UNIVERSAL_WEAPON_SYMBOL = 205000000, UNIVERSAL_SOUL_SYMBOL = 305000000);

    uint32_t uid = 0;
    // A 64-bit field starts at a multiple of 8, so four unused bytes follow uid.
    uint64_t creationStartUnixTime = 0;
    uint64_t creationEndUnixTime = 0;
    uint32_t sortId = 0;
    uint32_t nameId = 0;
    uint32_t iconId = 0;
    uint32_t fragment = 0;
    uint32_t growthId = 0;
    std::array<uint32_t, 2> universal_fragment{};
    uint32_t slotGroupId = 0;
    uint32_t bonusGroupId = 0;
    uint32_t specialRarelityPattern = 0;
    uint32_t equipCondition = 0;
    // In the file this is the offset of a text; loading puts the text's number in the pool in its
    // place.
    TableText creationStartDate;
    TableText creationEndDate;
    uint32_t msgAbilityId = 0;
    uint32_t msgInfoDescriptionId = 0;
    uint32_t msgIllustrator = 0;
    uint32_t msgLimitedTitle = 0;
    uint32_t msgLimitedTime = 0;
    uint32_t msgLimitedDescription = 0;
    uint8_t rarelity = 0;
    uint8_t forbidSale = 0;
    uint8_t forbidDisassembly = 0;
    uint8_t paidItem = 0;
    uint8_t forbidUniversalFragment = 0;
    uint8_t forbidDistribution = 0;
};
// The fields end at byte 106, and the alignment of 8 rounds the row up to 112.
static_assert(sizeof(SYMBOL) == 112);

struct SYMBOLGROWTH_LIMITEDABILITIES {
    uint32_t usually = 0;
    uint32_t overwrite = 0;
};
static_assert(sizeof(SYMBOLGROWTH_LIMITEDABILITIES) == 8);

// Byte 2 is the level here but the factorNumber in the two limited kinds below, so these types
// can't stand in for each other despite their equal size.
struct SYMBOLGROWTH_PARAMETERTEXTS {
    uint16_t parameterText = 0;
    uint8_t level = 0;
    uint8_t factorNumber = 0;
};
static_assert(sizeof(SYMBOLGROWTH_PARAMETERTEXTS) == 4);

// Three bytes of fields; the two-byte alignment adds a fourth, which the array in SYMBOLGROWTH
// counts on.
struct SYMBOLGROWTH_LIMITEDUSUALLYPARAMETERTEXTS {
    uint16_t parameterText = 0;
    uint8_t factorNumber = 0;
};
static_assert(sizeof(SYMBOLGROWTH_LIMITEDUSUALLYPARAMETERTEXTS) == 4);

struct SYMBOLGROWTH_LIMITEDOVERWRITEPARAMETERTEXTS {
    uint16_t parameterText = 0;
    uint8_t factorNumber = 0;
};
static_assert(sizeof(SYMBOLGROWTH_LIMITEDOVERWRITEPARAMETERTEXTS) == 4);

// This table goes by place in the file, so SymbolGrowth[5] is the sixth row, whatever its
// patternID.
struct SYMBOLGROWTH {
    CONSTANTS(None = 0);

    uint32_t patternID = 0;
    std::array<uint32_t, 5> abilities{};
    std::array<SYMBOLGROWTH_LIMITEDABILITIES, 3> limitedAbilities{};
    uint16_t hp = 0;
    uint16_t attack = 0;
    uint16_t defense = 0;
    uint16_t agility = 0;
    uint16_t elementPower = 0;
    uint16_t hpAntBonus = 0;
    uint16_t attackAntBonus = 0;
    uint16_t defenseAntBonus = 0;
    uint16_t agilityAntBonus = 0;
    uint16_t criticalRateAntBonus = 0;
    uint16_t badConditionResistanceRateAntBonus = 0;
    uint16_t elementGainValueAntBonus = 0;
    uint16_t hpMorvaBonus = 0;
    uint16_t attackMorvaBonus = 0;
    uint16_t defenseMorvaBonus = 0;
    uint16_t agilityMorvaBonus = 0;
    uint16_t criticalRateMorvaBonus = 0;
    uint16_t badConditionResistanceRateMorvaBonus = 0;
    uint16_t elementGainValueMorvaBonus = 0;
    // Starts at byte 86: these entries need only an alignment of 2, so no gap follows the 19
    // two-byte numbers before them.
    std::array<SYMBOLGROWTH_PARAMETERTEXTS, 10> parameterTexts{};
    std::array<SYMBOLGROWTH_LIMITEDUSUALLYPARAMETERTEXTS, 5> limitedUsuallyParameterTexts{};
    std::array<SYMBOLGROWTH_LIMITEDOVERWRITEPARAMETERTEXTS, 5> limitedOverwriteParameterTexts{};
    uint8_t level = 0;
    uint8_t singleActivate = 0;
};
static_assert(sizeof(SYMBOLGROWTH) == 168);

struct SYMBOLOPTIONBONUS {
    CONSTANTS(None = 0, Hp = 1, Attack = 2, Defense = 3, Agility = 4, CriticalRate = 5, BadConditionResistanceRate = 6,
              ElementGainRate = 7);

    uint32_t uid = 0;
    uint32_t statusType = 0;
    uint32_t nameId = 0;
    TableText Iconfile;
    uint8_t unconditional = 0;
};
static_assert(sizeof(SYMBOLOPTIONBONUS) == 20);

struct SYMBOLRARELITY_NUMERIC {
    uint32_t costFragment = 0;
    uint32_t costSulmet = 0;
    uint32_t obtainFragment = 0;
    uint32_t obtainSulmet = 0;
};
static_assert(sizeof(SYMBOLRARELITY_NUMERIC) == 16);

struct SYMBOLRARELITY {
    CONSTANTS(NONE = 0, UNIQUE_WEAPON_SYMBOL = 1000);

    uint32_t uid = 0;
    // Places run from 0 to 10. The 11 entries of 16 bytes take 176 of the row's 184.
    std::array<SYMBOLRARELITY_NUMERIC, 11> numeric{};
    uint32_t zenbelMeterValue = 0;
};
static_assert(sizeof(SYMBOLRARELITY) == 184);

struct SYMBOLSET_SYMBOLBONUSLIST {
    uint32_t value = 0;
    uint8_t bonusType = 0;
    uint8_t isFixed = 0;
};
static_assert(sizeof(SYMBOLSET_SYMBOLBONUSLIST) == 8);

struct SYMBOLSET {
    uint32_t uid = 0;
    uint32_t symbolId = 0;
    // No field tells how many of the three are in use.
    std::array<SYMBOLSET_SYMBOLBONUSLIST, 3> symbolBonusList{};
    uint16_t level = 0;
};
// 4 + 4 + 3 * 8 + 2 make 34, rounded up to 36.
static_assert(sizeof(SYMBOLSET) == 36);

struct SYMBOLSHOP {
    CONSTANTS(None = 0);

    uint32_t uid = 0;
    uint32_t sortId = 0;
    uint32_t itemId = 0;
    uint32_t price = 0;
    uint32_t releaseQuestId = 0;
    std::array<uint32_t, 5> lotteryList{};
    TableText startDate;
    TableText endDate;
    uint8_t num = 0;
};
static_assert(sizeof(SYMBOLSHOP) == 52);

struct SYMBOLSORT {
    // The numbers have gaps: 1 and 14 have no name, so don't count through them.
    CONSTANTS(None = 0, Id = 2, ReceiveDate = 3, Rarity = 4, Level = 5, HP = 6, Attack = 7, Defense = 8, Agility = 9, ElementPower = 10,
              Total = 11, Price = 12, Type = 13, FragmentRarity = 15, FragmentNum = 16, FragmentType = 17);

    uint32_t uid = 0;
    std::array<uint32_t, 6> mulchSort{};
    int32_t messageId = 0;
    uint8_t isDescending = 0;
};
static_assert(sizeof(SYMBOLSORT) == 36);

struct SYMBOLICON {
    CONSTANTS(None = 0);

    uint32_t uid = 0;
    TableText iconSpriteName;
    TableText cardSpriteName;
    TableText cardAssetBundle;
    uint8_t bigCardSprite = 0;
    uint8_t cardBgType = 0;
};
static_assert(sizeof(SYMBOLICON) == 20);

struct SYMBOLCONSTANT {
    // These are uids of rows, not the limits themselves; the number to use is the value of the row
    // with that uid.
    CONSTANTS(SymbolLevelMax = 1000, SymbolOptionBonusSlotMax = 2000);

    uint32_t uid = 0;
    int32_t value = 0;
};
static_assert(sizeof(SYMBOLCONSTANT) == 8);

namespace Accessor {
extern const KeyedTable<SYMBOLCONSTANT> SymbolConstant;
// The one table here that goes by place; in the others the number in brackets is a uid.
extern const RowTable<SYMBOLGROWTH> SymbolGrowth;
extern const KeyedTable<SYMBOLICON> SymbolIcon;
extern const KeyedTable<SYMBOLOPTIONBONUS> SymbolOptionBonus;
extern const KeyedTable<SYMBOLRARELITY> SymbolRarelity;
extern const KeyedTable<SYMBOLSET> SymbolSet;
extern const KeyedTable<SYMBOLSHOP> SymbolShop;
extern const KeyedTable<SYMBOLSORT> SymbolSort;
extern const KeyedTable<SYMBOL> Symbol;
}  // namespace Accessor

}  // namespace Orvane
