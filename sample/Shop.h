// What other features ask of the shop.
#pragma once

#include "sample/Player.h"

namespace Orvane::Sample {

bool HasNewSymbols(const Player& player);  // today's, of which the player has not heard yet

uint32_t GetShopDecoration(const Player& player);  // of its tile in the main menu

}  // namespace Orvane::Sample
