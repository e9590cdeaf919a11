// The guild league, as other features tell of it.
#pragma once

#include "net/records/Rod.h"

namespace Orvane::Sample {

struct Player;
NwoRodNotice GetLeagueNotice(const Player& player);

}  // namespace Orvane::Sample
