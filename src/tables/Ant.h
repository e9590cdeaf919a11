// The Ant courses.
#pragma once

#include "tables/Record.h"

namespace Orvane {

struct ANTBONUSCARD {
    CONSTANTS(None = 0);

    uint32_t uid = 0;
    // The array has a fixed length, so a card with fewer factors leaves zeros in the rest.
    std::array<uint32_t, 6> factors{};
    uint32_t descMsgId = 0;
    int32_t parameter = 0;
    uint8_t colorType = 0;
    uint8_t targetIconType = 0;
};
// The fields take 38 bytes, 4 + 24 + 4 + 4 + 1 + 1, padded to 40. Two more single bytes would fit
// without this check noticing.
static_assert(sizeof(ANTBONUSCARD) == 40);

// Has no `uid` field and is declared as a `RowTable` below, so the constants can't be matched
// against a member of the row.
struct ANTBONUSCARDICON {
    CONSTANTS(NONE = 0, ElementFire = 1, ElementWater = 2, ElementAir = 3, ElementEarth = 4, ElementAll = 5, StatusEffectTypeDebuff = 6,
              StatusEffectTypeBuff = 7);

    TableText spriteName;
};
static_assert(sizeof(ANTBONUSCARDICON) == 4);

struct ANTBONUSCARDSET {
    CONSTANTS(None = 0);

    uint32_t uid = 0;
    std::array<uint32_t, 5> cards{};
};
// One key and five cards of 4 bytes each, with no padding.
static_assert(sizeof(ANTBONUSCARDSET) == 24);

struct ANTCONSTANT {
    // Keys of rows, as in `ACHIEVEMENTCONSTANT`: `AntStaminaRequiredGem` is row 1002, not a price
    // of 1002. The keys are spread over blocks of a thousand, and those from 2000 to 2012 are all
    // coefficients of the rank calculation.
    CONSTANTS(AntStaminaNumMaxStamina = 1000, AntStaminaAmountUsed = 1001, AntStaminaRequiredGem = 1002,
              AntStaminaTodayRecoveryLimit = 1003, AntStaminaRecoveryNum = 1004, AntStaminaNumMaxBoost = 1005,
              RankCalculateAllStatusCoefficient = 2000, RankCalculateAttackStatusCoefficient = 2001,
              RankCalculateDefenseStatusCoefficient = 2002, RankCalculateAgilityStatusCoefficient = 2003,
              RankCalculateCriticalStatusCoefficient = 2004, RankCalculateProtectionStatusCoefficient = 2005,
              RankCalculateLearningStatusCoefficient = 2006, RankCalculateHpStatusCoefficient = 2007,
              RankCalculateCriticalDamageBoostRateCoefficient = 2008, RankCalculateBadConditionSuccessRateCoefficient = 2009,
              RankCalculateElementEffectRateGoodBoostCoefficient = 2010, RankCalculateElementEffectRateBadReductionCoefficient = 2011,
              RankCalculateElementEffectRateGoodReductionCoefficient = 2012, RankingDisplayNumber = 3000,
              CalculateScoreElementBonusProportion = 4000, AntItemCoinNumMax = 5000);

    uint32_t uid = 0;
    // A signed whole number for every constant, the coefficients included.
    int32_t value = 0;
};
static_assert(sizeof(ANTCONSTANT) == 8);

// This pair and the next three have the same layout but are separate types, so the compiler
// refuses one where another is expected.
struct ANTRANK_BEGINNERADJUSTEDVALUE {
    int32_t min = 0;
    int32_t max = 0;
};
static_assert(sizeof(ANTRANK_BEGINNERADJUSTEDVALUE) == 8);

struct ANTRANK_EASYADJUSTEDVALUE {
    int32_t min = 0;
    int32_t max = 0;
};
static_assert(sizeof(ANTRANK_EASYADJUSTEDVALUE) == 8);

struct ANTRANK_NORMALADJUSTEDVALUE {
    int32_t min = 0;
    int32_t max = 0;
};
static_assert(sizeof(ANTRANK_NORMALADJUSTEDVALUE) == 8);

struct ANTRANK_HARDADJUSTEDVALUE {
    int32_t min = 0;
    int32_t max = 0;
};
static_assert(sizeof(ANTRANK_HARDADJUSTEDVALUE) == 8);

struct ANTRANK {
    // The numbers rise from `D` to `Ssplus`, so ranks can be compared as numbers: `Aplus`, 8, lies
    // above `B`, 5. Zero is no rank.
    CONSTANTS(None = 0, D = 1, Dplus = 2, C = 3, Cplus = 4, B = 5, Bplus = 6, A = 7, Aplus = 8, S = 9, Splus = 10, SS = 11, Ssplus = 12);

    uint32_t uid = 0;
    uint32_t rankMsgId = 0;
    uint32_t partyRankThresholdHP = 0;
    uint32_t partyRankThreshold = 0;
    // Each of the four arrays holds three pairs of 8 bytes, 24 in all.
    std::array<ANTRANK_BEGINNERADJUSTEDVALUE, 3> beginnerAdjustedValue{};
    std::array<ANTRANK_EASYADJUSTEDVALUE, 3> easyAdjustedValue{};
    std::array<ANTRANK_NORMALADJUSTEDVALUE, 3> normalAdjustedValue{};
    std::array<ANTRANK_HARDADJUSTEDVALUE, 3> hardAdjustedValue{};
};
// Four numbers of 4 bytes and four arrays of 24 make 16 + 96 = 112, without padding.
static_assert(sizeof(ANTRANK) == 112);

struct ANTTUTORIAL {
    // The steps are mostly ten apart, with `Finish` far behind at 1000, so the numbers can't be
    // counted up one by one.
    CONSTANTS(None = 0, Start = 10, AntBeginnerStart = 20, AntBTutorial1 = 30, AntBTutorial2 = 40, AntTutorialBattlFinish = 50,
              AntPostBattle = 60, AntGacha1 = 70, AntGacha2 = 80, AntBeginnerFinish = 90, ReleaseLevelSelection = 100, Finish = 1000);

    uint32_t uid = 0;
    uint32_t next = 0;
    uint32_t tutorialPhaseId = 0;
    uint32_t functionReleaseMessage = 0;
};
static_assert(sizeof(ANTTUTORIAL) == 16);

namespace Accessor {
// The only table here that isn't keyed, as its rows have no `uid`.
extern const RowTable<ANTBONUSCARDICON> AntBonusCardIcon;
extern const KeyedTable<ANTBONUSCARDSET> AntBonusCardSet;
extern const KeyedTable<ANTBONUSCARD> AntBonusCard;
extern const KeyedTable<ANTCONSTANT> AntConstant;
extern const KeyedTable<ANTRANK> AntRank;
extern const KeyedTable<ANTTUTORIAL> AntTutorial;
}  // namespace Accessor

}  // namespace Orvane
