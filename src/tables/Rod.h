// The Rod league.
#pragma once

#include "tables/Record.h"

namespace Orvane {

struct RODBATTLEBONUS_PARAMETERTEXTS {
    uint16_t parameterText = 0;
    uint8_t factorNumber = 0;
};
// Three bytes of fields, padded to 4 because the 16-bit field needs an even address.
static_assert(sizeof(RODBATTLEBONUS_PARAMETERTEXTS) == 4);

struct RODBATTLEBONUS {
    CONSTANTS(None = 0);

    uint32_t uid = 0;
    std::array<uint32_t, 6> factors{};
    uint32_t overwriteTargetCondition = 0;
    TableText statusEffectSpriteName;
    uint32_t descriptionId = 0;
    std::array<RODBATTLEBONUS_PARAMETERTEXTS, 4> parameterTexts{};
    uint8_t flagColor = 0;
    uint8_t flagShape = 0;
};
// The four parameterTexts end at byte 56 and the two flags at 58, which is padded to 60.
static_assert(sizeof(RODBATTLEBONUS) == 60);

struct RODBATTLEBONUSSET {
    CONSTANTS(None = 0);

    // The row is these six numbers and nothing else, so it carries no uid by which it could be
    // found.
    std::array<uint32_t, 6> bonus{};
};
static_assert(sizeof(RODBATTLEBONUSSET) == 24);

struct RODCONSTANT {
    // Uids of rows in RodConstant and not amounts: BattleTimeLimitClient = 3000 finds the row
    // whose value is the limit.
    CONSTANTS(EntryConditionMemberCount = 1000, EntryConditionLastLoginAt = 1001, CountAttackPrivilege = 2000, BattleTimeLimitClient = 3000,
              BattleTimeLimitServer = 3001, RankingDisplayNumber = 4000, RankingDisplayMaxNumber = 4001, GuildPointMaxNumber = 5000,
              SeasonBattlePointMaxNumber = 5100, SeasonBattlePointMaxNumberTotalResultPoint = 5101,
              SeasonBattlePointMaxNumberResultPoint = 5102, SeasonBattlePointMaxNumberTotalGuildResultPoint = 5103,
              DifferencePowerWarningThreshold = 6000);

    uint32_t uid = 0;
    // Unsigned, while the value in MORVACONSTANT and QUESTCONSTANT is signed. A negative number in
    // a row would be read as a very large one.
    uint32_t value = 0;
};
static_assert(sizeof(RODCONSTANT) == 8);

struct RODEVENT {
    CONSTANTS(None = 0);

    uint32_t uid = 0;
    uint32_t battleBonusSet = 0;
    uint32_t battleField = 0;
    uint32_t timeScheduleGroup = 0;
    uint32_t battleTurn = 0;
};
static_assert(sizeof(RODEVENT) == 20);

struct RODLEAGUE {
    // A default uid of 0 is None; StartLeadue is 1.
    CONSTANTS(None = 0, StartLeadue = 1);

    uint32_t uid = 0;
    // Signed, as are the two rank thresholds below, so negative limits are possible.
    std::array<int32_t, 4> sectionThreshold{};
    int32_t rankDownThreshold = 0;
    int32_t rankUpThreshold = 0;
    TableText leagueName;
    uint32_t rewardParam = 0;
    TableText leagueIcon;
    uint8_t section = 0;
};
static_assert(sizeof(RODLEAGUE) == 44);

struct RODREWARDPARAMETER_GUILDREWARDLIST {
    uint16_t point = 0;
    uint8_t rate = 0;
};
static_assert(sizeof(RODREWARDPARAMETER_GUILDREWARDLIST) == 4);

struct RODREWARDPARAMETER {
    CONSTANTS(None = 0);

    uint16_t attacklReward = 0;
    uint16_t personalRewardParPoint = 0;
    std::array<RODREWARDPARAMETER_GUILDREWARDLIST, 6> guildRewardList{};
};
// The widest field has 16 bits, so the size only has to be even: 2 + 2 + 6 x 4 = 28.
static_assert(sizeof(RODREWARDPARAMETER) == 28);

namespace Accessor {
extern const RowTable<RODBATTLEBONUSSET> RodBattleBonusSet;
extern const KeyedTable<RODBATTLEBONUS> RodBattleBonus;
extern const KeyedTable<RODCONSTANT> RodConstant;
extern const KeyedTable<RODEVENT> RodEvent;
extern const KeyedTable<RODLEAGUE> RodLeague;
extern const RowTable<RODREWARDPARAMETER> RodRewardParameter;
}  // namespace Accessor

}  // namespace Orvane
