// What units and players gain as they rise.
#pragma once

#include "tables/Record.h"

namespace Orvane {

struct CHARACTERGROWTH {
    CONSTANTS(None = 0);

    // Stands beside level without a uid, so the row has no single id field of its own.
    uint32_t patternID = 0;
    uint32_t requiredExp = 0;
    uint32_t totalExp = 0;
    uint32_t hp = 0;
    uint32_t enemyExp = 0;
    uint32_t enemySulmet = 0;
    // From here the stats have 16 bits while hp has 32. A sum needs a wider type: 60000 + 10000
    // put back into uint16_t would become 4464.
    uint16_t attack = 0;
    uint16_t defense = 0;
    uint16_t elementPower = 0;
    uint16_t agility = 0;
    uint16_t elementGain = 0;
    uint16_t initialElementAmount = 0;
    // Tops out at 255 and sits last, where it costs only padding: 37 bytes become 40.
    uint8_t level = 0;
};
static_assert(sizeof(CHARACTERGROWTH) == 40);

struct CHARACTERBASEGROWTH {
    // Min and Max give the bounds 1 to 4, which leaves 0 for None.
    CONSTANTS(None = 0, Min = 1, Max = 4);

    uint32_t uid = 0;
    // Unlike the other growth rows with a pattern, this one also has a uid, which is why its table
    // is KeyedTable.
    uint32_t patternID = 0;
    uint32_t requiredExp = 0;
    uint32_t totalExp = 0;
    uint32_t rewardId = 0;
    uint8_t level = 0;
    uint8_t rewardNum = 0;
};
static_assert(sizeof(CHARACTERBASEGROWTH) == 24);

struct CHARACTERTYPEGROWTH {
    CONSTANTS(None = 0);

    uint32_t patternID = 0;
    uint32_t hp = 0;
    uint16_t attack = 0;
    uint16_t defense = 0;
    uint16_t agility = 0;
    uint16_t elementGain = 0;
    uint16_t criticalRate = 0;
    uint16_t criticalPowerBoostRate = 0;
    uint16_t elementEffectRateGoodBoost = 0;
    uint16_t elementEffectRateGoodReduction = 0;
    uint16_t elementEffectRateBadReduction = 0;
    uint16_t badConditionSuccessRate = 0;
    uint16_t badConditionResistanceRate = 0;
    uint8_t level = 0;
};
// The parts add up to 31 bytes, so one more byte field would leave the size at 32.
static_assert(sizeof(CHARACTERTYPEGROWTH) == 32);

struct CHARACTERRESISTANCEGROWTH {
    CONSTANTS(None = 0);

    uint32_t patternId = 0;
    uint8_t level = 0;
    // Bytes need no alignment, so the array starts at offset 5, straight after level.
    std::array<uint8_t, 20> badConditionResistanceRates{};
    std::array<uint8_t, 4> resistanceRates{};
};
// 4 + 1 + 20 + 4 = 29, padded to 32. The first array could grow from 20 to 23 entries and this
// check would still hold, although resistanceRates would have moved.
static_assert(sizeof(CHARACTERRESISTANCEGROWTH) == 32);

struct CHARACTERRARELITY_NEEDITEMS {
    uint32_t ItemId = 0;
    // One byte, so a single entry can ask for at most 255 pieces. The four-byte id before it pads
    // the entry to 8.
    uint8_t num = 0;
};
static_assert(sizeof(CHARACTERRARELITY_NEEDITEMS) == 8);

struct CHARACTERRARELITY_BREAKITEMS {
    uint32_t ItemId = 0;
    uint8_t num = 0;
};
static_assert(sizeof(CHARACTERRARELITY_BREAKITEMS) == 8);

struct CHARACTERRARELITY_POTENTIALITEMS {
    uint32_t ItemId = 0;
    uint8_t num = 0;
};
static_assert(sizeof(CHARACTERRARELITY_POTENTIALITEMS) == 8);

struct CHARACTERRARELITY {
    // Wider than the one-byte level of the growth rows. A limit above 255 could not be matched by
    // any row there.
    uint32_t lvMax = 0;
    // Three entries, as in breakItems and potentialItems, but of three distinct types; an entry of
    // one cannot be assigned to another.
    std::array<CHARACTERRARELITY_NEEDITEMS, 3> needItems{};
    uint32_t needSulmet = 0;
    std::array<CHARACTERRARELITY_BREAKITEMS, 3> breakItems{};
    std::array<CHARACTERRARELITY_POTENTIALITEMS, 3> potentialItems{};
    uint32_t potentialSulmet = 0;
    // Four amounts, held in addition to the single potentialSulmet above.
    std::array<uint32_t, 4> potentialSulmetList{};
    uint8_t rarelity = 0;
};
static_assert(sizeof(CHARACTERRARELITY) == 104);

struct CHARACTERPOTENTIAL {
    CONSTANTS(None = 0);

    // Only 16 bits here, although hp in CHARACTERGROWTH has 32.
    uint16_t hp = 0;
    uint16_t attack = 0;
    uint16_t defense = 0;
    uint16_t elementPower = 0;
    uint16_t agility = 0;
    uint16_t elementGain = 0;
    uint16_t initialElementAmount = 0;
};
// Seven 16-bit fields and nothing wider, so the row needs no padding and ends at 14.
static_assert(sizeof(CHARACTERPOTENTIAL) == 14);

struct CHARACTERPOTENTIALUP {
    uint32_t item = 0;
    TableText buttonSpriteName;
};
static_assert(sizeof(CHARACTERPOTENTIALUP) == 8);

struct CHARACTERABILITYUPITEM_NEEDITEMS {
    uint32_t itemId = 0;
    uint8_t num = 0;
};
static_assert(sizeof(CHARACTERABILITYUPITEM_NEEDITEMS) == 8);

struct CHARACTERABILITYUPITEM {
    CONSTANTS(None = 0);

    // Four slots rather than the three of CHARACTERRARELITY, so the loops need different limits.
    std::array<CHARACTERABILITYUPITEM_NEEDITEMS, 4> needItems{};
    uint32_t needSulmet = 0;
};
static_assert(sizeof(CHARACTERABILITYUPITEM) == 36);

struct CHARACTERDESTINYBONUS_VALUES {
    uint16_t hp = 0;
    uint16_t attack = 0;
    uint16_t defense = 0;
    uint16_t agility = 0;
};
static_assert(sizeof(CHARACTERDESTINYBONUS_VALUES) == 8);

struct CHARACTERDESTINYBONUS {
    CONSTANTS(None = 0);

    // Nine sets of four stats, 9 * 8 = 72 bytes. Valid indices are 0 to 8.
    std::array<CHARACTERDESTINYBONUS_VALUES, 9> values{};
};
static_assert(sizeof(CHARACTERDESTINYBONUS) == 72);

struct EVENTCHARACTERGROWTH_PARAMETERTEXTS {
    uint16_t parameterText = 0;
    uint8_t factorNum = 0;
};
static_assert(sizeof(EVENTCHARACTERGROWTH_PARAMETERTEXTS) == 4);

struct EVENTCHARACTERGROWTH {
    // Zero is called Norn in this struct, so code that expects None here will not compile.
    CONSTANTS(Norn = 0);

    uint32_t type = 0;
    std::array<uint32_t, 3> abilities{};
    uint32_t messageId = 0;
    uint16_t hp = 0;
    uint16_t attack = 0;
    uint16_t defense = 0;
    uint16_t agility = 0;
    // Each entry is three bytes of data padded to four, and five of them fill the row to exactly
    // 48.
    std::array<EVENTCHARACTERGROWTH_PARAMETERTEXTS, 5> parameterTexts{};
};
static_assert(sizeof(EVENTCHARACTERGROWTH) == 48);

struct USERGROWTH {
    CONSTANTS(NONE = 0);

    uint32_t patternID = 0;
    uint32_t requiredExp = 0;
    uint32_t totalExp = 0;
    uint16_t maxStamina = 0;
    uint16_t maxFollow = 0;
    uint16_t maxGuild = 0;
    uint8_t level = 0;
};
static_assert(sizeof(USERGROWTH) == 20);

namespace Accessor {
// Rows without a uid use RowTable; CHARACTERBASEGROWTH is the one exception in this group because
// it has one.
extern const RowTable<CHARACTERABILITYUPITEM> CharacterAbilityUpItem;
extern const KeyedTable<CHARACTERBASEGROWTH> CharacterBaseGrowth;
extern const RowTable<CHARACTERDESTINYBONUS> CharacterDestinyBonus;
extern const RowTable<CHARACTERGROWTH> CharacterGrowth;
extern const RowTable<CHARACTERPOTENTIALUP> CharacterPotentialUp;
extern const RowTable<CHARACTERPOTENTIAL> CharacterPotential;
extern const RowTable<CHARACTERRARELITY> CharacterRarelity;
extern const RowTable<CHARACTERRESISTANCEGROWTH> CharacterResistanceGrowth;
extern const RowTable<CHARACTERTYPEGROWTH> CharacterTypeGrowth;
extern const RowTable<EVENTCHARACTERGROWTH> EventCharacterGrowth;
extern const RowTable<USERGROWTH> UserGrowth;
}  // namespace Accessor

}  // namespace Orvane
