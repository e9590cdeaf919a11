/*
 * Works out levels, experience and stamina from the growth tables. Player ranks, character levels
 * and Zenbel levels mostly go through FindGrowth, which finds the rows around a level and computes
 * from them, while bond levels and Morva ranks read their rows directly. Raid stamina is computed
 * from the last stored value and the time passed since, so it needs no timer.
 */
#include "data/DataUtility.h"
#include "data/Growth.h"
#include "net/GlobalData.h"
#include "net/Utility.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/CharacterGrowth.h"
#include "tables/Morva.h"
#include "tables/System.h"
#include "tables/Zenbel.h"

namespace Orvane {
namespace DataUtility {

// All players share one curve, so the search starts at row 1 and spans the whole table. Characters
// and Zenbels start instead at the row that their growthId names.
static GrowthRows<USERGROWTH> FindUserGrowth(int32_t playerRank) {
    return FindGrowth(Accessor::UserGrowth, Accessor::UserGrowth.Find(1), playerRank, GrowthPattern::WholeTable);
}

int32_t GetPlayerRankExpForRankUp(int32_t playerRank) { return FindUserGrowth(playerRank).TotalExp(playerRank); }

bool IsPlayerRankMax(int32_t playerRank) {
    auto rows = FindUserGrowth(playerRank);
    // Equal levels on both ends mean that no step is left between them. When no rows are found,
    // the rank does not count as the maximum.
    return rows && rows.from->level == rows.to->level;
}

// The column is a pointer to a member, so one lookup serves all three limits; without rows the
// limit is 0.
template <class Column>
static int32_t RankMaximum(int32_t playerRank, Column column) {
    auto rows = FindUserGrowth(playerRank);
    return rows ? rows.Value(column) : 0;
}
int32_t GetPlayerMaxStamina(int32_t playerRank) { return RankMaximum(playerRank, &USERGROWTH::maxStamina); }
int32_t GetPlayerMaxFollow(int32_t playerRank) { return RankMaximum(playerRank, &USERGROWTH::maxFollow); }
int32_t GetPlayerMaxGuild(int32_t playerRank) { return RankMaximum(playerRank, &USERGROWTH::maxGuild); }

// Unlike the total, this one starts from the table's first row and rounds each rank on its own.
uint32_t GetRankNextExp(uint32_t rank) {
    const auto& table = Accessor::UserGrowth;
    const USERGROWTH* lower = table.begin();
    if (lower == table.end()) return 0;
    uint32_t lowerLevel = 1;
    const USERGROWTH* row = table.begin();
    // Relies on rows sorted by level: afterwards lower is the last row at or below the rank and
    // row is the first above it.
    for (; row != table.end() && row->level <= rank; ++row) {
        lower = row;
        lowerLevel = row->level;
    }
    // An exact match needs no interpolation, and beyond the last row or before the first there is
    // nothing to interpolate with.
    if (lowerLevel == rank || row == table.end() || row == table.begin()) return lower->requiredExp;
    float perLevel = float(row->requiredExp - lower->requiredExp) / float(row->level - lowerLevel);
    // With rows at level 10 (100 exp) and level 20 (200 exp), rank 13 gives 100 + 3 * 10 = 130.
    return lower->requiredExp + Truncate<uint32_t>(float(rank - lowerLevel) * perLevel);
}

int32_t CalculateTotalExp(uint32_t characterUid, int32_t level) {
    if (level <= 1) return 0;
    const auto& table = Accessor::CharacterGrowth;
    return FindGrowth(table, table.Find(uint32_t(RowOrEmpty(Accessor::Character, characterUid).growthId)), level).TotalExp(level);
}

int32_t CalculateTotalExpZenbel(uint32_t zenbelUid, int32_t level) {
    if (level <= 1) return 0;
    const auto& table = Accessor::ZenbelGrowth;
    return FindGrowth(table, table.Find(uint32_t(RowOrEmpty(Accessor::Zenbel, zenbelUid).growthId)), level).TotalExp(level);
}

static const CHARACTERBASEGROWTH& BondRow(int32_t level) { return RowOrEmpty(Accessor::CharacterBaseGrowth, uint32_t(level)); }
// Takes the row count less one as the highest level, so 51 rows give 50; adding a row moves the
// cap.
int32_t GetMaxBondLevel() { return int32_t(Accessor::CharacterBaseGrowth.GetSize()) - 1; }
int32_t GetExpForMaxBondLevel() { return int32_t(BondRow(GetMaxBondLevel()).totalExp); }
int32_t GetExpForMaxBondLevelLoop() { return int32_t(BondRow(GetMaxBondLevel()).requiredExp); }

int32_t GetExpForBondLevelUp(int32_t level) {
    if (level < 2) return 0;
    int32_t beyond = level - GetMaxBondLevel();
    if (beyond <= 0) return int32_t(BondRow(level).totalExp);
    // If the table ends at level 50 with a total of 1000 and a last step of 80, level 53 needs
    // 1000 + 3 * 80 = 1240. Very large levels wrap around instead of overflowing as signed
    // integers.
    return WrappingAdd(GetExpForMaxBondLevel(), WrappingMultiply(beyond, GetExpForMaxBondLevelLoop()));
}

int32_t GetMorvaRankFromExp(int64_t exp) {
    for (uint32_t rank = 1; rank <= 10; ++rank) {
        const MORVASTAGERANK* row = Accessor::MorvaStageRank.Find(rank);
        // Both bounds are inclusive. Missing rows are skipped, and experience that falls in no
        // range gives 0.
        if (row && exp >= row->userRankMin && exp <= row->userRankMax) return int32_t(rank);
    }
    return 0;
}

int32_t GetPlayerStageRankExpForRankUp(int32_t stageRank) {
    return int32_t(RowOrEmpty(Accessor::MorvaStageRank, uint32_t(stageRank)).userRankMin);
}

}  // namespace DataUtility

namespace RaidUtility {

int32_t CalcRaidStamina(int32_t staminaLastChanged, int32_t passedTime, int32_t staminaHealSpan) {
    // Stamina above the maximum is kept, not cut down to it.
    if (isMax(staminaLastChanged)) return staminaLastChanged;
    // Only whole spans count: from 1, with 7000 seconds passed and a span of 3000, the result is 1
    // + 2 = 3. A span of 0 is raised to 1 to avoid dividing by zero.
    return std::min(staminaLastChanged + passedTime / std::max(staminaHealSpan, 1), MaxRaidStamina);
}

int32_t CalcRaidStamina() {
    const NwoUser& user = GlobalData::Instance().user_data;
    // A last change that lies ahead of the server's clock counts as no time passed, so stamina
    // can't shrink.
    int64_t passed = std::max<int64_t>(0, WebNetwork::Utility::NowServerDateTime().seconds - user.raid_stamina_last_change_time);
    return CalcRaidStamina(user.raid_stamina, int32_t(passed), RowOrEmpty(Accessor::Constant, CONSTANT::UserRaidStaminaHealTime).value);
}

}  // namespace RaidUtility
}  // namespace Orvane
