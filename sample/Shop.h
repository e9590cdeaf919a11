// What other features ask of the shop.
#pragma once

#include "sample/Player.h"

namespace Orvane::Sample {

bool HasNewSymbols(const Player& player);  // today's, of which the player has not heard yet

}  // namespace Orvane::Sample
