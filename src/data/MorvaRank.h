// The rank that a Morva's values are worth, for whoever has the tables: the client and its sample server.
#pragma once

#include "data/MorvaForecast.h"
#include "tables/Morva.h"
#include "tables/System.h"

namespace Orvane::Data {

// `getConstant(uid)` and `getMorvaConstant(uid)` answer a value; `ranks` are the rows of `MorvaRank`, from the highest down.
template <class GetConstant, class GetMorvaConstant, class Ranks>
uint8_t FindMorvaRank(const MorvaForecast::Values& values, const GetConstant& getConstant, const GetMorvaConstant& getMorvaConstant,
                      const Ranks& ranks) {
    const auto offset = float(getConstant(CONSTANT::RankCalculateHpOffsetValue));
    const float denominator = float(getConstant(CONSTANT::RankCalculateHpStatusDenominator)) / 1000.0f;
    const float main = float(getMorvaConstant(MORVACONSTANT::MorvaRankCalculateMainCoreHpStatusDenominator)) / 1000.0f;
    const float sub = float(getMorvaConstant(MORVACONSTANT::MorvaRankCalculateSubCoreHpStatusDenominator)) / 1000.0f;
    // HP on the scale of the other values.
    auto scale = [&](int32_t hp, float factor) { return (float(hp) - offset * factor) / (denominator * factor); };

    using Forecast = MorvaForecast;
    const float worth = (scale(values[Forecast::Hp], main) + scale(values[Forecast::LawHp], sub) + scale(values[Forecast::ChaosHp], sub) +
                         float(values[Forecast::Attack]) + float(values[Forecast::Defence]) + float(values[Forecast::Agility])) /
                        6.0f;
    for (const MORVARANK& row : ranks) {
        // Added up as above: whoever has just what it asks for reaches it.
        const float subHp = scale(int32_t(row.subCoreConditionsHP), sub), parameter = float(int32_t(row.coreConditionsParameter));
        const float needed = (scale(int32_t(row.mainCoreConditionsHP), main) + subHp + subHp + parameter + parameter + parameter) / 6.0f;
        if (needed <= worth) return row.rank;
    }
    return MORVAENUMERATION::MorvaRank_D;
}

}  // namespace Orvane::Data
