/*
 * Estimates the lowest and highest values of the Morva that two sides would make. The constructor
 * finds the growth pattern through the leader, sums up both sides with the daily buff, reads the
 * growth at their average level and puts both through the correction formula once for each end of
 * the random range. The arrays are all indexed by `MorvaForecast::Value`, so their order must
 * agree. `GetMorvaRank` then turns such a set of values into a rank.
 */
#include "data/MorvaForecast.h"

#include "core/MathUtility.h"
#include "data/Character.h"
#include "data/MorvaDailyBuff.h"
#include "data/MorvaRank.h"
#include "tables/Accessor.h"

namespace Orvane::Data {
namespace {

using Sums = std::array<float, MorvaForecast::Count>;

// Adds to `totalLevel` without resetting it, so that both sides can count into one sum. Only the
// first five sums are filled; `LawHp` and `ChaosHp` stay 0.
Sums SumUp(const MorvaUnits& side, const NwoRaidDailyBuff* dailyBuff, int32_t& totalLevel) {
    static constexpr std::array statuses{StatusType::HP, StatusType::Attack, StatusType::Defense, StatusType::ElementPower,
                                         StatusType::Agility};
    Sums sums{};
    for (const auto& unit : side) {
        if (!unit || !unit->isValid()) continue;
        // Must stand in the order of `statuses` and of `MorvaForecast::Value`, where element power
        // comes before agility.
        const std::array totals{unit->totalHp(), unit->totalAttack(), unit->totalDefence(), unit->totalElementPower(),
                                unit->totalAgility()};
        for (size_t i = 0; i < totals.size(); ++i) {
            sums[i] += float(totals[i]);
            sums[i] += MorvaDailyBuff::GetAppendValue(dailyBuff, statuses[i], *unit);
        }
        totalLevel += unit->level;
    }
    return sums;
}

// The first main core of the leader's Morva that is not rare decides. The result is null when
// there is none or when it has no growth id, and the forecast then stays at 0.
const MORVACOREGROWTH* FindGrowthOf(const Character& leader) {
    const uint32_t morva = leader.morvaId();
    for (const MORVACORE& core : Accessor::MorvaCore)
        if (core.morva_type == morva && core.core_type == MORVAENUMERATION::MainCore && !core.rare)
            return core.growthId ? Accessor::MorvaCoreGrowth.Find(core.growthId) : nullptr;
    return nullptr;
}

// Below its first row a pattern grows from nothing, above its last one in proportion.
Sums GetGrowth(uint32_t pattern, int32_t level) {
    // The rows of a pattern must come in rising level, because the search stops at the first one
    // that reaches `level`. Above the last row `upper` stays blank, which extends the line through
    // zero: with a last row of level 50 and 1000 HP, level 60 gives a rate of 10 / -50 = -0.2 and
    // so 1200 HP.
    MORVACOREGROWTH lower, upper;
    for (const MORVACOREGROWTH& row : Accessor::MorvaCoreGrowth) {
        if (row.patternID != pattern) continue;
        if (row.level >= level) {
            upper = row;
            break;
        }
        lower = row;
    }
    // Equal levels, as when the pattern has no rows, would divide by zero.
    const float rate = lower.level == upper.level ? 0 : float(level - lower.level) / float(upper.level - lower.level);
    auto at = [&](auto column) { return float(lower.*column) + (float(upper.*column) - float(lower.*column)) * rate; };
    using Row = MORVACOREGROWTH;
    const float hp = at(&Row::hp);
    // The two sub parts grow by the HP column as well.
    return {hp, at(&Row::attack), at(&Row::defense), at(&Row::elementPower), at(&Row::agility), hp, hp};
}

}  // namespace

MorvaForecast::MorvaForecast(const MorvaUnits& law, const MorvaUnits& chaos, const Character& leader, const NwoRaidDailyBuff* dailyBuff,
                             int32_t stageRank) {
    const MORVACOREGROWTH* growthRow = FindGrowthOf(leader);
    if (!growthRow) return;
    int32_t totalLevel = 0;
    const Sums ofLaw = SumUp(law, dailyBuff, totalLevel), ofChaos = SumUp(chaos, dailyBuff, totalLevel);
    // The average is over eight places, so missing units lower it: seven units of level 80 give
    // 560 / 8 = 70. An empty party still counts as level 1.
    const Sums growth = GetGrowth(growthRow->patternID, std::max(1, totalLevel / 8));
    const auto rankCorrection = float(RowOrEmpty(Accessor::MorvaStageRank, uint32_t(stageRank)).createRankCorrection);
    for (int i = 0; i < Count; ++i) {
        const MORVACORRECTIONPARAM row = Accessor::MorvaCorrectionParam[std::min<uint32_t>(uint32_t(i), MORVACORRECTIONPARAM::SubHP)];
        // The main part draws on both sides together, a sub part only on the HP of its own side.
        const float ofParty = i == LawHp ? ofLaw[Hp] : i == ChaosHp ? ofChaos[Hp] : ofLaw[size_t(i)] + ofChaos[size_t(i)];
        const float base = row.baseParamC * (row.baseParamA * growth[size_t(i)] + row.baseParamB * ofParty);
        auto correct = [&](float chance) {
            // With a base of 1000, `ParamA` 1, `ParamC` 0.5, `ParamB` 0.25, a chance of 1 and a
            // rank correction of 0.25 this is 1000 * (1 + 0.5 * 0.5) = 1250.
            return Truncate(base * (row.ParamA + row.ParamC * (row.ParamB * chance * chance + rankCorrection)));
        };
        lowest[size_t(i)] = correct(row.RandMin);
        highest[size_t(i)] = correct(row.RandMax);
    }
}

uint8_t GetMorvaRank(const MorvaForecast::Values& values) {
    // The tables go in as functions, because `FindMorvaRank` also serves callers that do not read
    // them through `Accessor`.
    return FindMorvaRank(
        values, [](uint32_t uid) { return RowOrEmpty(Accessor::Constant, uid).value; },
        [](uint32_t uid) { return RowOrEmpty(Accessor::MorvaConstant, uid).value; }, Accessor::MorvaRank);
}

}  // namespace Orvane::Data
