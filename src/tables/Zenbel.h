// Zenbel, the units that support a party.
#pragma once

#include "tables/Record.h"

namespace Orvane {

// Holds three separate groups of constants and no data, so it has neither a size assertion nor a
// table in Accessor.
struct ZENBELENUMERATION {
    // The groups reuse the same numbers, so a bare value needs its group: 5 is
    // AbilityPointTypeSpecial but AbilityCategoryCritical. Categories 15 to 30 run by stat (HP,
    // Attack, Defense, Agility), then by element (Fire, Water, Air, Earth): DefenseAir is 15 + 2 *
    // 4 + 2 = 25. TEXTURE orders elements Fire, Air, Water, Earth, so an element offset from one
    // list picks the wrong element in the other.
    CONSTANTS(AbilityPointTypeHP = 1, AbilityPointTypeAttack = 2, AbilityPointTypeDefense = 3, AbilityPointTypeAgility = 4,
              AbilityPointTypeSpecial = 5, EffectSizeS = 1, EffectSizeM = 2, EffectSizeL = 3, AbilityCategoryHP = 1,
              AbilityCategoryAttack = 2, AbilityCategoryDefense = 3, AbilityCategoryAgility = 4, AbilityCategoryCritical = 5,
              AbilityCategoryBadConditionResistanceRate = 6, AbilityCategoryElementAmountAll = 7, AbilityCategoryElementAmountFire = 8,
              AbilityCategoryElementAmountWater = 9, AbilityCategoryElementAmountAir = 10, AbilityCategoryElementAmountEarth = 11,
              AbilityCategoryExp = 12, AbilityCategoryBond = 13, AbilityCategorySulmet = 14, AbilityCategoryHPFire = 15,
              AbilityCategoryHPWater = 16, AbilityCategoryHPAir = 17, AbilityCategoryHPEarth = 18, AbilityCategoryAttackFire = 19,
              AbilityCategoryAttackWater = 20, AbilityCategoryAttackAir = 21, AbilityCategoryAttackEarth = 22,
              AbilityCategoryDefenseFire = 23, AbilityCategoryDefenseWater = 24, AbilityCategoryDefenseAir = 25,
              AbilityCategoryDefenseEarth = 26, AbilityCategoryAgilityFire = 27, AbilityCategoryAgilityWater = 28,
              AbilityCategoryAgilityAir = 29, AbilityCategoryAgilityEarth = 30, AbilityCategoryDamageReductionElementBlastSingle = 31,
              AbilityCategoryDamageReductionElementBlastAll = 32, AbilityCategoryDamageReductionReverseRush = 33,
              AbilityCategoryHPRaid = 34, AbilityCategoryHPAnt = 35, AbilityCategoryAttackRaid = 36, AbilityCategoryAttackAnt = 37,
              AbilityCategoryDefenseRaid = 38, AbilityCategoryDefenseAnt = 39, AbilityCategoryAgilityRaid = 40,
              AbilityCategoryAgilityAnt = 41, AbilityCategoryDamageReductionSkill = 42, AbilityCategoryDamageReductionCharacterSkill = 43,
              AbilityCategoryDamageReductionNormalAttack = 44, AbilityCategoryItemDrop = 45, AbilityCategoryAntCoin = 46,
              AbilityCategoryAttackFinalWave = 47, AbilityCategoryDefenseFinalWave = 48, AbilityCategoryAgilityFinalWave = 49,
              AbilityCategoryResistanceFlame = 50, AbilityCategoryResistanceFrostbite = 51, AbilityCategoryResistanceParalysis = 52,
              AbilityCategoryResistanceActionCancel = 53, AbilityCategoryResistanceDizziness = 54);
};

// The main row of a Zenbel. Its five status fields follow the order of AbilityPointTypeHP to
// AbilityPointTypeSpecial, and its other ids are plain numbers that nothing here checks against
// their tables.
struct ZENBEL {
    CONSTANTS(None = 0, BOW = 1270000100, CAT = 1270000200);

    uint32_t uid = 0;
    uint32_t defaultNameId = 0;
    int32_t growthId = 0;
    uint32_t hpStatus = 0;
    uint32_t attackStatus = 0;
    uint32_t defenseStatus = 0;
    uint32_t agilityStatus = 0;
    uint32_t specialStatus = 0;
    // A fixed three slots; unused ones keep 0, which is None in ZENBELREVERSERUSHABILITY.
    std::array<uint32_t, 3> reverseRushAbilities{};
    TableText iconTextureName;
    TableText wholeTextureName;
    uint32_t infoDescriptionId = 0;
    uint32_t emotionPattern = 0;
    uint16_t sortId = 0;
    uint8_t defaultRarity = 0;
    uint8_t forbidSale = 0;
    uint8_t paidItem = 0;
    uint8_t organizationLimit = 0;
};
// The 4-byte fields and the array end at 60; sortId and four single bytes bring it to 66, and
// alignment rounds up to 68.
static_assert(sizeof(ZENBEL) == 68);

struct ZENBELSTATUS_ABILITIES {
    uint32_t required_point = 0;
    uint32_t lottery_ability = 0;
};
static_assert(sizeof(ZENBELSTATUS_ABILITIES) == 8);

// One status with its default, its limits and the abilities tied to points.
struct ZENBELSTATUS {
    uint32_t uid = 0;
    uint32_t status_type = 0;
    uint32_t parameter_default = 0;
    uint32_t parameter_limit = 0;
    uint32_t ability_limit = 0;
    // Always eleven entries, whatever the row uses, so a reader has to tell filled entries from
    // zeroed ones.
    std::array<ZENBELSTATUS_ABILITIES, 11> abilities{};
};
// Five numbers take 20 bytes and the entries 11 * 8 = 88, giving 108. Changing the array length
// means changing this figure.
static_assert(sizeof(ZENBELSTATUS) == 108);

// Has no uid and so sits in a RowTable; patternID and level are separate fields, not one combined
// key.
struct ZENBELGROWTH {
    CONSTANTS(None = 0);

    uint32_t patternID = 0;
    uint32_t requiredExp = 0;
    uint32_t totalExp = 0;
    uint32_t hp = 0;
    uint8_t level = 0;
};
// 16 bytes plus the level byte make 17, padded to 20.
static_assert(sizeof(ZENBELGROWTH) == 20);

struct ZENBELRARITY {
    CONSTANTS(None = 0);

    uint32_t defaultLevelLimit = 0;
    uint8_t rarity = 0;
};
static_assert(sizeof(ZENBELRARITY) == 8);

struct ZENBELSET_DEFAULTABILITY {
    uint32_t abilityBase = 0;
    uint32_t value = 0;
};
static_assert(sizeof(ZENBELSET_DEFAULTABILITY) == 8);

// A preset Zenbel: zenbelId and level sit beside three ability pairs and three item abilities, two
// arrays of equal length but different element types.
struct ZENBELSET {
    CONSTANTS(None = 0);

    uint32_t uid = 0;
    uint32_t zenbelId = 0;
    uint32_t settingAbility = 0;
    std::array<ZENBELSET_DEFAULTABILITY, 3> defaultAbility{};
    std::array<uint32_t, 3> defaultItemAbility{};
    uint8_t level = 0;
    uint8_t levelLimit = 0;
};
// 12 + 3 * 8 + 3 * 4 = 48, then two bytes of levels, padded to 52.
static_assert(sizeof(ZENBELSET) == 52);

// Up to six sort keys share one isDescending flag, so a row can't mix directions between its keys.
struct ZENBELSORT {
    // These numbers belong to this record alone: Rarity is 4 here but 2 in ZENBELABILITYKITSORT.
    CONSTANTS(None = 0, Id = 1, Army = 2, Level = 3, Rarity = 4, ReceivedDate = 5, HP = 6, Attack = 7, Defense = 8, Agility = 9,
              Total = 10);

    uint32_t uid = 0;
    std::array<uint32_t, 6> multiSort{};
    int32_t messageId = 0;
    uint8_t isDescending = 0;
};
static_assert(sizeof(ZENBELSORT) == 36);

// Each setting is a row of its own, found by uid; the constants are row keys, not the values of
// the settings.
struct ZENBELCONSTANT {
    CONSTANTS(LevelLimit = 1000, StatusAbilitySlotNum = 2000, ItemAbilitySlotNum = 2100, StatusAbilityDefaultPoint = 2201,
              StatusAbilityGainPointPerLevelup = 2202, StatusAbilityGageLimit = 2203, StatusPointParameterCoefficient = 3000,
              AutoGrowthMeterLimit = 4000, AutoGrowthMeterVipAdditionalLimit = 4001, AutoGrowthMeterConsumePerZenbel = 4002,
              AutoGrowthMeterGainExp = 4003, AutoGrowthMeterGainStatusAbilityPoint = 4004, AutoGrowthMeterShorteningSecondsByQuest = 4005,
              AutoGrowthMeterShorteningSecondsByRaid = 4006, AutoGrowthMeterShorteningSecondsByAnt = 4007,
              AutoGrowthMeterEmptyEquivalentValue = 4008, ZenbelSlotNum = 5000, ZenbelSlotVipAdditionalNum = 5001,
              ZenbelEmotionUpdateTime = 6000, ZenbelEmotionOffsetTime = 6001, QuestBalloonMeterValue = 7000, QuestBalloonShowTime = 7001);

    uint32_t uid = 0;
    // Signed, unlike uid, so a setting may be negative.
    int32_t value = 0;
};
static_assert(sizeof(ZENBELCONSTANT) == 8);

struct ZENBELTUTORIAL {
    // Phases are ordered but not consecutive: 3 has no name and Finish is 100, so adding 1 to a
    // phase may not give a named one.
    CONSTANTS(None = 0, Start = 1, Setting = 2, UseGrowthItem = 4, Finish = 100);

    uint32_t uid = 0;
    uint32_t tutorialPhaseId = 0;
    uint32_t message = 0;
};
static_assert(sizeof(ZENBELTUTORIAL) == 12);

namespace Accessor {
// KeyedTable goes with the records that have a uid; growth and rarity have none and use RowTable.
extern const KeyedTable<ZENBELCONSTANT> ZenbelConstant;
extern const RowTable<ZENBELGROWTH> ZenbelGrowth;
extern const RowTable<ZENBELRARITY> ZenbelRarity;
extern const KeyedTable<ZENBELSET> ZenbelSet;
extern const KeyedTable<ZENBELSORT> ZenbelSort;
extern const KeyedTable<ZENBELSTATUS> ZenbelStatus;
extern const KeyedTable<ZENBELTUTORIAL> ZenbelTutorial;
extern const KeyedTable<ZENBEL> Zenbel;
}  // namespace Accessor

}  // namespace Orvane
