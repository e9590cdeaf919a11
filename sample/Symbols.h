// What other features ask of how symbols are raised.
#pragma once

#include "sample/Player.h"

namespace Orvane::Sample {

void OfferBonuses(NwoSymbol& symbol);  // those that the next build brings, if the player takes them

}
