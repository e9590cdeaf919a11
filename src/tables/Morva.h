// Morva, the giants, with their cores and ranks.
#pragma once

#include "tables/Record.h"

namespace Orvane {

// Holds named numbers and no data field, so it has no RECORD and no table. The names share one
// scope and must differ, while the numbers repeat from group to group: MainCore, MorvaRank_D,
// StageRank_Rookie_1 and AttackTypeNormal are all 1. A bare number can therefore be turned back
// into a name only when the group is known.
struct MORVAENUMERATION {
    CONSTANTS(MainCore = 1, SubLawCore = 2, SubChaosCore = 3, MorvaRank_D = 1, MorvaRank_Dplus = 2, MorvaRank_C = 3, MorvaRank_Cplus = 4,
              MorvaRank_B = 5, MorvaRank_Bplus = 6, MorvaRank_A = 7, MorvaRank_Aplus = 8, MorvaRank_S = 9, MorvaRank_Splus = 10,
              MorvaRank_SS = 11, StageRank_None = 0, StageRank_Rookie_1 = 1, StageRank_Rookie_2 = 2, StageRank_Rookie_3 = 3,
              StageRank_Hope_1 = 4, StageRank_Hope_2 = 5, StageRank_Hope_3 = 6, StageRank_Ace_1 = 7, StageRank_Ace_2 = 8,
              StageRank_Ace_3 = 9, StageRank_Expert = 10, EventStateDuration = 0, EventStateAggregate = 1, EventStateRecordConfirm = 2,
              RescueTypeFriend = 0, RescueTypeGuild = 1, RescueTypeRandom = 2, AttackTypeNormal = 1, AttackTypeRescue = 2,
              MorvaRankingTypeCreator = 1, MorvaRankingTypeSuppression = 2, MorvaCreateRewardTreasureBoxTypeCopper = 1,
              MorvaCreateRewardTreasureBoxTypeSilver = 2, MorvaCreateRewardTreasureBoxTypeGold = 3, SpMissionConditionTypeMorvaCreate = 1,
              SpMissionConditionTypeMorvaSubjugation = 2, SpMissionConditionTypeCharacterDefeat = 3, SpMissionConditionTypeItemGet = 4);
};

struct MORVA {
    CONSTANTS(None = 0, Orvela = 140000, Orvela_Nova = 140001);

    uint32_t uid = 0;
    uint32_t baseCharacterUid = 0;
    uint32_t subLawCharacterUid = 0;
    uint32_t subChaosCharacterUid = 0;
    float raidProgressPosX = 0;
    float raidProgressPosY = 0;
    uint32_t optional_morva = 0;
    uint32_t teamAI = 0;
    // Each of the three skill lists has three fixed slots, 12 bytes a list. Slots that are not
    // filled hold 0 and still take their room in the row.
    std::array<uint32_t, 3> baseskill_main{};
    std::array<uint32_t, 3> baseskill_sub1{};
    std::array<uint32_t, 3> baseskill_sub2{};
    uint32_t granSkill = 0;
    TableText morvaBackGroundResourceName;
    TableText morvaChangeResourceName;
    TableText appearanceNameTextureName;
    TableText appearanceEpithetTextureName;
    TableText appearanceIconSpriteName;
    uint32_t bgm = 0;
    // The single bytes come after the 96 bytes of four-byte fields, so only one byte of padding is
    // needed to reach 100.
    uint8_t zodiacal = 0;
    uint8_t zodiacSign = 0;
    uint8_t morvaPreviewModeChange = 0;
};
// Stops the build when the size drifts from that of a row. Two fields of the same size can change
// places without changing the sum, so their order has to be kept by hand.
static_assert(sizeof(MORVA) == 100);

// Part of a core and not a table of its own. MORVACORE holds it by value, so it has to be declared
// first, and its 28 bytes lie inside each core row.
struct MORVACORE_CORRECTION {
    float hp = 0;
    float attack = 0;
    float defense = 0;
    float elementPower = 0;
    float agility = 0;
    float elementGain = 0;
    // The one integer among floats. It is as wide as they are, so making it a float would pass the
    // size check and still misread the number.
    int32_t initialElementAmount = 0;
};
static_assert(sizeof(MORVACORE_CORRECTION) == 28);

struct MORVACORE {
    // None is not 0 here, so a default record, with uid 0, does not equal None. Compare with the
    // constant and not with zero.
    CONSTANTS(None = 1000011);

    uint32_t uid = 0;
    uint32_t morva_type = 0;
    uint32_t core_type = 0;
    uint32_t optional_core = 0;
    uint32_t target_character = 0;
    uint32_t growthId = 0;
    MORVACORE_CORRECTION correction;
    uint16_t required_rarelity = 0;
    uint16_t lottery = 0;
    uint8_t rare = 0;
    uint8_t army = 0;
};
// 24 bytes of ids, 28 of correction, two 16-bit fields and two single bytes make 58, padded to 60.
static_assert(sizeof(MORVACORE) == 60);

struct MORVACOREGROWTH {
    CONSTANTS(None = 0);

    uint32_t patternID = 0;
    uint32_t requiredExp = 0;
    uint32_t hp = 0;
    uint32_t enemyExp = 0;
    uint32_t enemySulmet = 0;
    // From here on the values have 16 bits and end at 65535, while hp and the experience fields
    // above have 32.
    uint16_t attack = 0;
    uint16_t defense = 0;
    uint16_t elementPower = 0;
    uint16_t agility = 0;
    uint16_t elementGain = 0;
    uint16_t initialElementAmount = 0;
    uint8_t level = 0;
};
static_assert(sizeof(MORVACOREGROWTH) == 36);

struct MORVACORRECTIONPARAM {
    // No field stores these numbers, so a row does not say which of them it serves; that hangs on
    // its place in the table.
    CONSTANTS(HP = 0, Attack = 1, Defence = 2, ElementPow = 3, Agility = 4, SubHP = 5);

    float baseParamA = 0;
    float baseParamB = 0;
    float baseParamC = 0;
    float ParamA = 0;
    float ParamB = 0;
    float ParamC = 0;
    float RandMin = 0;
    float RandMax = 0;
};
static_assert(sizeof(MORVACORRECTIONPARAM) == 32);

struct MORVARANK {
    uint32_t uid = 0;
    uint32_t mainCoreConditionsHP = 0;
    uint32_t subCoreConditionsHP = 0;
    uint32_t coreConditionsParameter = 0;
    uint32_t recommendedLevel = 0;
    uint8_t rank = 0;
};
static_assert(sizeof(MORVARANK) == 24);

struct MORVASTAGERANK {
    uint32_t uid = 0;
    uint32_t userRankMin = 0;
    uint32_t userRankMax = 0;
    uint32_t createRankCorrection = 0;
    uint32_t StageRankName = 0;
    TableText stageRankIcon;
    uint8_t isMaxStageRank = 0;
};
static_assert(sizeof(MORVASTAGERANK) == 28);

struct MORVACONSTANT {
    // These are uids of rows and not the settings themselves: MorvaRankingDisplayNumber = 5000
    // picks a row, and the number to use is in that row's value.
    CONSTANTS(MorvaCoreAmountUsed = 1000, RescueAgainRequestRequiredTime = 2000, MorvaHpGlineQuestMainDenominator = 4000,
              MorvaHpGlineQuestSubDenominator = 4001, MorvaHpGlineRaidMainDenominator = 4002, MorvaHpGlineRaidSubDenominator = 4003,
              MorvaHpGlineGranwarsCharacterMainDenominator = 4004, MorvaHpGlineGranwarsCharacterSubDenominator = 4005,
              MorvaHpGlineGranwarsRaidMainDenominator = 4006, MorvaHpGlineGranwarsRaidSubDenominator = 4007,
              MorvaHpGlineMorvaQuestMainDenominator = 4008, MorvaHpGlineMorvaQuestSubDenominator = 4009,
              MorvaHpGlineVGMorvaQuestMainDenominator = 4010, MorvaHpGlineVGMorvaQuestSubDenominator = 4011,
              MorvaHpGlineVGMorvaQuestSub2Denominator = 4012, MorvaHpGlineVGQuestSubDenominator = 4013,
              MorvaHpGlineVGQuestSub2Denominator = 4014, MorvaRankingDisplayNumber = 5000,
              MorvaRankCalculateMainCoreHpStatusDenominator = 6000, MorvaRankCalculateSubCoreHpStatusDenominator = 6001,
              QuickBattleItemAmountUsed = 7000);

    uint32_t uid = 0;
    int32_t value = 0;
};
static_assert(sizeof(MORVACONSTANT) == 8);

namespace Accessor {
extern const KeyedTable<MORVACONSTANT> MorvaConstant;
// A RowTable, as the record has no uid. The records in a KeyedTable here each begin with one.
extern const RowTable<MORVACOREGROWTH> MorvaCoreGrowth;
extern const KeyedTable<MORVACORE> MorvaCore;
extern const RowTable<MORVACORRECTIONPARAM> MorvaCorrectionParam;
extern const KeyedTable<MORVARANK> MorvaRank;
extern const KeyedTable<MORVASTAGERANK> MorvaStageRank;
extern const KeyedTable<MORVA> Morva;
}  // namespace Accessor

}  // namespace Orvane
