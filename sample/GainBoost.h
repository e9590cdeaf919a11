// What a party brings home beyond the usual, because of what its symbols and its Zenbels promise. Every mode asks here.
//
//     coins += coins * GetGainBoost(player, battle.party, FACTORCATEGORY::AntCoinGainRateBoost) / 1000;
#pragma once

#include "engine/Std.h"

namespace Orvane::Sample {

struct OpenBattle;
struct Player;

// In thousandths, by the category of the factors that promise it. Party 0: whoever fights is in none.
int32_t GetGainBoost(const Player& player, int32_t party, uint32_t category);

// How many more of its tokens an event's favourites find who fight there.
int32_t GetTokenBoost(const Player& player, const OpenBattle& battle);

}  // namespace Orvane::Sample
