// Gachas.
#pragma once

#include "tables/Record.h"

namespace Orvane {

// What a draw costs, and the two histories.
struct GACHAENUMERATION {
    CONSTANTS(CostTypeFreeCashPoint = 1, CostTypePaidCashPoint = 2, CostTypeTicketOnly = 3, CostTypeAntCoin = 4,
              CostTypeFreeCashPointAndTicket = 5, CostTypePaidCashPointAndTicket = 6, HistoryTypeNormal = 1, HistoryTypeBox = 2);
};

struct GACHACONSTANT {
    // These read as row keys rather than amounts: HistoryListMax = 300 is a uid, and the limit
    // itself would be that row's value. Each topic starts a new hundred.
    CONSTANTS(RatioFixedPointDenominator = 100, RatioDisplayCountUnderPoint = 101, ThresholdSwitchRareEffect = 200, HistoryListMax = 300,
              StagingStartThreshold = 400, StagingFirstTimeInvalidSkip = 401, StagingFirstTimeAfterSkip = 402,
              StagingFirstTimeValidSkip = 403, SelectScheduleIdNumberOfDigits = 500, SelectScheduleIdNormalGacha = 501,
              SelectScheduleIdBoxGacha = 502, ExecuteSingle = 600, ExecuteMultipleNormal = 601, ExecuteMultipleFixed = 602,
              ExecuteMultipleLimit = 603, ExecuteMultipleFluctuationValue = 604, SpecifyRankingDisplayNumber = 700,
              SpecifyRankingDisplayStartTime = 701);

    uint32_t uid = 0;
    uint32_t value = 0;
};
static_assert(sizeof(GACHACONSTANT) == 8);

struct GACHASCHEDULE {
    CONSTANTS(GACHA_TUTORIAL_EP2 = 20000001);

    uint32_t uid = 0;
    TableText bgResourceName;
    TableText bgSymbolResourceName;
    uint32_t unitMessageId = 0;
    uint32_t limited_time = 0;
    uint32_t nextSchedule = 0;
    TableText name;
    uint8_t isAntGacha = 0;
    uint8_t round = 0;
};
// Seven four-byte members make 28, the two flags 30, and padding to a multiple of four gives 32.
static_assert(sizeof(GACHASCHEDULE) == 32);

// An element of GACHASTEPUPSET::setting. It has no uid, so it is reached through its set and not
// by a key.
struct GACHASTEPUPSET_SETTING {
    uint32_t schedule = 0;
    uint8_t num = 0;
};
static_assert(sizeof(GACHASTEPUPSET_SETTING) == 8);

struct GACHASTEPUPSET {
    uint32_t uid = 0;
    TableText debug_name;
    // The array always has ten elements, so a set with fewer steps still carries the rest, which
    // start out as zeros.
    std::array<GACHASTEPUPSET_SETTING, 10> setting{};
};
// 4 for uid, 4 for the text and 10 * 8 for the settings make 88. Changing the array's length moves
// this number by 8 per element.
static_assert(sizeof(GACHASTEPUPSET) == 88);

struct GACHAUIDECORATION {
    CONSTANTS(NONE = 0);

    uint32_t uid = 0;
    TableText image;
    std::array<int32_t, 2> newMarkOffset{};
    uint8_t isMaximumPriority = 0;
};
static_assert(sizeof(GACHAUIDECORATION) == 20);

namespace Accessor {
extern const KeyedTable<GACHACONSTANT> GachaConstant;
extern const KeyedTable<GACHASCHEDULE> GachaSchedule;
extern const KeyedTable<GACHASTEPUPSET> GachaStepupSet;
extern const KeyedTable<GACHAUIDECORATION> GachaUIDecoration;
}  // namespace Accessor

}  // namespace Orvane
