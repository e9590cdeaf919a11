// The guild league, as other features tell of it.
#pragma once

#include "net/records/Rod.h"

namespace Orvane::Sample {

struct Player;
NwoRodNotice GetLeagueNotice(const Player& player);
bool IsBeingMatched(const Player& player, int32_t guild);  // and takes nobody in

}  // namespace Orvane::Sample
