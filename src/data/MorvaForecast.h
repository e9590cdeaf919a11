// What the Morva is likely to be worth that the server would make of two sides of a party.
#pragma once

#include "engine/Std.h"

namespace Orvane {
struct NwoRaidDailyBuff;
}

namespace Orvane::Data {

class Character;
using MorvaUnits = std::vector<std::shared_ptr<Character>>;  // four of a side; some may be missing

struct MorvaForecast {
    // Named as the rows of `MorvaCorrectionParam`; the sub parts share the last.
    enum Value { Hp, Attack, Defence, ElementPower, Agility, LawHp, ChaosHp, Count };
    using Values = std::array<int32_t, Count>;

    Values lowest{}, highest{};  // all 0 for a leader without a Morva

    // In a raid, its buff of the day counts and the player's stage rank.
    MorvaForecast(const MorvaUnits& law, const MorvaUnits& chaos, const Character& leader, const NwoRaidDailyBuff* dailyBuff = nullptr,
                  int32_t stageRank = 1);
};

uint8_t GetMorvaRank(const MorvaForecast::Values& values);  // `MORVAENUMERATION::MorvaRank_D` and up

}  // namespace Orvane::Data
