// Items of every kind.
#pragma once

#include "tables/Record.h"

namespace Orvane {

// Which table holds the items of a category.
struct ITEMCATEGORYTABLE {
    // A numbering of its own, not that of ITEMCATEGORY: stacked enemy items are 3 here and 4
    // there. The two must not be compared or cast into each other.
    CONSTANTS(None = 0, ItemNumeric = 1, Symbol = 2, ItemStackEnemy = 3, ItemStackExchange = 4, ItemStack = 5, ItemConsumable = 6,
              ItemStackSymbolFragment = 7, Character = 8, Stamp = 9, ItemSet = 10, CharacterStrengthening = 11, SymbolSet = 12, Zenbel = 13,
              ZenbelAbilityKit = 14, ItemSpecial = 15, ZenbelSet = 16);
};

// Kinds of items, and the lists that show them.
struct ITEMENUMERATION {
    // Several separate groups share this list, so a value means something only together with its
    // group: 1 is ItemTypeAntCoin, Percentage and HealTypeItem alike. Groups may also have gaps,
    // as the special types go from 1 to 3.
    CONSTANTS(CampItemListTypeNone = 0, CampItemListTypeValuables = 1, CampItemListTypeReinforce = 2, CampItemListTypeLimited = 3,
              ItemTypeNone = 0, ItemTypeAntCoin = 1, ItemSpecialTypeZenbelGummy = 1, ItemSpecialTypeTypeSphere = 3,
              ConsumableTypeStaminaHeal = 1, ConsumableTypeRaidStaminaHeal = 2, Percentage = 1, FixedValue = 2, HealTypeItem = 1,
              HealTypeStarGem = 2);
};

struct ITEMCATEGORY {
    // The values are not contiguous: they jump from 15 to 20, from 25 to 30 and then to 40. An
    // array indexed by category needs 41 places or a mapping.
    CONSTANTS(None = 0, Numeric = 1, WeaponSymbol = 2, SoulSymbol = 3, StackEnemy = 4, StackExchange = 5, Stack = 6, Consumable = 7,
              StackWeaponSymbolFragment = 8, StackSoulSymbolFragment = 9, ItemSet = 10, SymbolSet = 11, Zenbel = 12, ZenbelAbilityKit = 13,
              ItemSpecial = 14, ZenbelSet = 15, CharacterNone = 20, Character = 21, CharacterNpc = 22, CharacterEnemy = 23,
              CharacterCoreEnemy = 24, CharacterMorva = 25, Stamp = 30, CharacterStrengthening = 40);

    uint32_t uid = 0;
    TableText table;
    int32_t tableId = 0;
};
static_assert(sizeof(ITEMCATEGORY) == 12);

struct ITEMCHARACTER {
    CONSTANTS(None = 0);

    uint32_t uid = 0;
    uint32_t characterId = 0;
    int32_t itemIcon = 0;
    uint8_t forbidDistribution = 0;
};
// The single flag byte after three four-byte members brings three bytes of padding: 13 becomes 16.
static_assert(sizeof(ITEMCHARACTER) == 16);

struct ITEMCONSTANT {
    CONSTANTS(MaxDisplayTypeIcon = 1001, MaxDisplayTypeWindow = 1002, MaxDisplayDigitCashIcon = 1003, MaxDisplayDigitItemIcon = 1004,
              UseItemStarScroll = 2001);

    uint32_t uid = 0;
    int32_t value = 0;
};
static_assert(sizeof(ITEMCONSTANT) == 8);

struct ITEMCONSUMABLE {
    // The tickets follow a pattern: 700000200, plus 10 for each step through fire, water, air,
    // earth and all, plus 0, 1 or 2 for the size. ExpTicketAirLarge is thus 700000200 + 20 + 2 =
    // 700000222. None is 700000000, so a uid left at 0 does not equal it.
    CONSTANTS(None = 700000000, StaminaHeal = 700000001, StaminaHealHalf = 700000002, RaidStaminaHealAll = 700000100,
              RaidStaminaHeal = 700000101, ExpTicketFireSmall = 700000200, ExpTicketFire = 700000201, ExpTicketFireLarge = 700000202,
              ExpTicketWaterSmall = 700000210, ExpTicketWater = 700000211, ExpTicketWaterLarge = 700000212, ExpTicketAirSmall = 700000220,
              ExpTicketAir = 700000221, ExpTicketAirLarge = 700000222, ExpTicketEarthSmall = 700000230, ExpTicketEarth = 700000231,
              ExpTicketEarthLarge = 700000232, ExpTicketAllSmall = 700000240, ExpTicketAll = 700000241, ExpTicketAllLarge = 700000242,
              GachaOnechance = 700001001);

    uint32_t uid = 0;
    uint32_t sortId = 0;
    int32_t name = 0;
    int32_t itemIcon = 0;
    int32_t text = 0;
    uint32_t max = 0;
    // Held as table text and not as a number, so it cannot be compared with a time as it stands.
    TableText itemEndDate;
    // Sixteen bits wide, so 65535 is the largest value a row can hold; a larger one would wrap
    // when stored.
    uint16_t value = 0;
    uint8_t consumableType = 0;
    uint8_t rarelity = 0;
    uint8_t type = 0;
    uint8_t itemListType = 0;
    uint8_t forbidDistribution = 0;
};
// Seven four-byte members make 28, value brings 30 and the five single bytes 35, padded to 36. One
// more byte-sized member at the end would fit without changing the size, so this check would not
// notice it.
static_assert(sizeof(ITEMCONSUMABLE) == 36);

struct ITEMICON {
    // Some numbers match item uids elsewhere: morwaCore equals ITEMSTACK's MorvaCore, and
    // cashPoint equals ITEMNUMERIC's CashPointFree. Others do not: sulmet_S is 110000004, while
    // Sulmet is 100000004. An icon's uid therefore cannot be taken from an item's uid in general.
    CONSTANTS(none = 0, sulmet_S = 110000004, sulmet_L = 110000005, morwaCore = 600000001, cashPoint = 100000002);

    uint32_t uid = 0;
    TableText fileName;
    TableText dropItemFileName;
};
static_assert(sizeof(ITEMICON) == 12);

struct ITEMLEVELUPRARELITY {
    uint32_t level = 0;
    // Five costs per level, at indexes 0 to 4. A rarity has to be brought into that range before
    // it is used as an index, since std::array's operator[] does not promise a check.
    std::array<uint32_t, 5> rarelityCost{};
};
static_assert(sizeof(ITEMLEVELUPRARELITY) == 24);

struct ITEMNUMERIC {
    // None is the base of the range and not zero, so testing a uid against 0 does not detect it.
    CONSTANTS(None = 100000000, CashPoint = 100000001, CashPointFree = 100000002, CashPointPaid = 100000003, Sulmet = 100000004);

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
// Seven four-byte members and three bytes make 31, padded to 32.
static_assert(sizeof(ITEMNUMERIC) == 32);

struct ITEMSET {
    CONSTANTS(None = 1000000000);

    uint32_t uid = 0;
    int32_t name = 0;
    int32_t description = 0;
    int32_t itemIcon = 0;
    uint8_t itemListType = 0;
    uint8_t forbidDistribution = 0;
};
static_assert(sizeof(ITEMSET) == 20);

// An element of ITEMSETCONTENTS::symbolBonusList. The four-byte value sets the alignment, so the 6
// bytes used become 8.
struct ITEMSETCONTENTS_SYMBOLBONUSLIST {
    uint32_t value = 0;
    uint8_t bonusType = 0;
    uint8_t isFixed = 0;
};
static_assert(sizeof(ITEMSETCONTENTS_SYMBOLBONUSLIST) == 8);

// Has the same layout as ITEMSETCONTENTS_SYMBOLPARAM but is a type of its own, so the compiler
// keeps the two from being mixed up.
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

// One entry of a set. It has no uid of its own, and itemSetId may repeat, since a set with several
// items needs a row for each.
struct ITEMSETCONTENTS {
    uint32_t itemSetId = 0;
    uint32_t itemId = 0;
    uint32_t num = 0;
    // Three elements are present in each row, used or not, and start out as zeros.
    std::array<ITEMSETCONTENTS_SYMBOLBONUSLIST, 3> symbolBonusList{};
    ITEMSETCONTENTS_CHARACTERPARAM characterParam;
    ITEMSETCONTENTS_SYMBOLPARAM symbolParam;
    uint16_t zenbelLevel = 0;
};
// 12 for the ids and num, 3 * 8 for the bonuses, 4 + 4 for the two parameters and 2 for the level
// make 46, padded to 48.
static_assert(sizeof(ITEMSETCONTENTS) == 48);

struct ITEMSPECIAL {
    // Type spheres are 1400000200, plus 10 for each kind from Attack on, plus 1 for S or 2 for L:
    // TypeSphere_Power_L is 1400000200 + 30 + 2 = 1400000232. A new kind needs its own block of
    // ten.
    CONSTANTS(None = 1400000000, ZenbelGummy0 = 1400000001, ZenbelGummy1 = 1400000002, ZenbelGummy2 = 1400000003, ZenbelGummy3 = 1400000004,
              ZenbelCandyCrescent = 1400000101, ZenbelCandyHalf = 1400000102, ZenbelCandyFull = 1400000103,
              TypeSphere_Attack_S = 1400000201, TypeSphere_Attack_L = 1400000202, TypeSphere_Defence_S = 1400000211,
              TypeSphere_Defence_L = 1400000212, TypeSphere_Agility_S = 1400000221, TypeSphere_Agility_L = 1400000222,
              TypeSphere_Power_S = 1400000231, TypeSphere_Power_L = 1400000232, TypeSphere_Support_S = 1400000241,
              TypeSphere_Support_L = 1400000242, TypeSphere_Skill_S = 1400000251, TypeSphere_Skill_L = 1400000252);

    uint32_t uid = 0;
    uint32_t sortId = 0;
    int32_t name = 0;
    int32_t description = 0;
    uint32_t max = 0;
    int32_t itemIcon = 0;
    // Five plain numbers whose meaning the record itself does not state; unused ones start as
    // zeros.
    std::array<uint32_t, 5> optionValue{};
    uint8_t rarelity = 0;
    uint8_t itemListType = 0;
    uint8_t type = 0;
    uint8_t forbidDistribution = 0;
};
// Six four-byte members, five options and four single bytes make 24 + 20 + 4 = 48. There is no
// padding left, so another member makes the record grow.
static_assert(sizeof(ITEMSPECIAL) == 48);

struct ITEMSTACK {
    CONSTANTS(None = 600000000, MorvaCore = 600000001, StarScroll = 600000200, LimitedDoll = 600000400, PlatinumDoll = 600000401);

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

// Member for member the same as ITEMSTACK, yet a separate type with its own table and range of
// uids. A field added to one is not added to the other.
struct ITEMSTACKENEMY {
    CONSTANTS(None = 400000000);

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

// Unlike the other stack records, this one has an itemType and no forbidDistribution, so code
// shared between them cannot rely on that flag.
struct ITEMSTACKEXCHANGE {
    CONSTANTS(None = 500000000, GuildMedal = 500000002, GachaMedal = 500000005, AdventMedal = 500000007);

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
    // The unique fragments are 806100000 plus their two-digit number: 06 is 806100006. The named
    // numbers jump from 20 to 51 and from 54 to 92, so do not loop over them as one range. None is
    // 0 here, not the base of a range.
    CONSTANTS(None = 0, UNIVERSAL_WEAPON_SYMBOL_FRAGMENT = 805000000, UNIVERSAL_UNIQUE_01_FRAGMENT = 806100001,
              UNIVERSAL_UNIQUE_02_FRAGMENT = 806100002, UNIVERSAL_UNIQUE_03_FRAGMENT = 806100003, UNIVERSAL_UNIQUE_04_FRAGMENT = 806100004,
              UNIVERSAL_UNIQUE_05_FRAGMENT = 806100005, UNIVERSAL_UNIQUE_06_FRAGMENT = 806100006, UNIVERSAL_UNIQUE_07_FRAGMENT = 806100007,
              UNIVERSAL_UNIQUE_08_FRAGMENT = 806100008, UNIVERSAL_UNIQUE_09_FRAGMENT = 806100009, UNIVERSAL_UNIQUE_10_FRAGMENT = 806100010,
              UNIVERSAL_UNIQUE_11_FRAGMENT = 806100011, UNIVERSAL_UNIQUE_12_FRAGMENT = 806100012, UNIVERSAL_UNIQUE_13_FRAGMENT = 806100013,
              UNIVERSAL_UNIQUE_14_FRAGMENT = 806100014, UNIVERSAL_UNIQUE_15_FRAGMENT = 806100015, UNIVERSAL_UNIQUE_16_FRAGMENT = 806100016,
              UNIVERSAL_UNIQUE_17_FRAGMENT = 806100017, UNIVERSAL_UNIQUE_18_FRAGMENT = 806100018, UNIVERSAL_UNIQUE_19_FRAGMENT = 806100019,
              UNIVERSAL_UNIQUE_20_FRAGMENT = 806100020, UNIVERSAL_UNIQUE_51_FRAGMENT = 806100051, UNIVERSAL_UNIQUE_52_FRAGMENT = 806100052,
              UNIVERSAL_UNIQUE_53_FRAGMENT = 806100053, UNIVERSAL_UNIQUE_54_FRAGMENT = 806100054, UNIVERSAL_UNIQUE_92_FRAGMENT = 806100092,
              UNIVERSAL_SOUL_SYMBOL_FRAGMENT = 905000000);

    uint32_t uid = 0;
    uint32_t sortId = 0;
    uint32_t nameId = 0;
    uint32_t infoId = 0;
    uint32_t iconId = 0;
    uint8_t rarelity = 0;
    // Separate from forbidDistribution, so one may be set without the other.
    uint8_t forbidTrade = 0;
    uint8_t forbidDistribution = 0;
};
// Five four-byte members and three flags make 23, padded to 24.
static_assert(sizeof(ITEMSTACKSYMBOLFRAGMENT) == 24);

struct ITEMZENBELABILITYKIT {
    CONSTANTS(None = 0);

    uint32_t uid = 0;
    uint32_t sortId = 0;
    // Unsigned, while description beside it is signed; in ITEMSTACK and ITEMSPECIAL both are
    // signed.
    uint32_t name = 0;
    int32_t description = 0;
    uint32_t abilityBaseId = 0;
    uint32_t value = 0;
    uint8_t rarelity = 0;
};
static_assert(sizeof(ITEMZENBELABILITYKIT) == 28);

namespace Accessor {
extern const KeyedTable<ITEMCATEGORY> ItemCategory;
extern const KeyedTable<ITEMCHARACTER> ItemCharacter;
extern const KeyedTable<ITEMCONSTANT> ItemConstant;
extern const KeyedTable<ITEMCONSUMABLE> ItemConsumable;
extern const KeyedTable<ITEMICON> ItemIcon;
extern const KeyedTable<ITEMZENBELABILITYKIT> ItemZenbelAbilityKit;
// Rows here start with level and have no uid, hence a RowTable.
extern const RowTable<ITEMLEVELUPRARELITY> ItemLevelupRarelity;
extern const KeyedTable<ITEMNUMERIC> ItemNumeric;
// A RowTable as well: the uid of a set finds its ITEMSET row in ItemSet, while its contents are
// the rows here that carry the same itemSetId.
extern const RowTable<ITEMSETCONTENTS> ItemSetContents;
extern const KeyedTable<ITEMSET> ItemSet;
extern const KeyedTable<ITEMSPECIAL> ItemSpecial;
extern const KeyedTable<ITEMSTACKENEMY> ItemStackEnemy;
extern const KeyedTable<ITEMSTACKEXCHANGE> ItemStackExchange;
extern const KeyedTable<ITEMSTACKSYMBOLFRAGMENT> ItemStackSymbolFragment;
extern const KeyedTable<ITEMSTACK> ItemStack;
}  // namespace Accessor

}  // namespace Orvane
