// What other features ask of symbols: how they are raised, and who wears them.
#pragma once

#include "sample/Player.h"

namespace Orvane::Sample {

void OfferBonuses(NwoSymbol& symbol);  // those that the next build brings, if the player takes them

// Whoever has taken another form puts down what is not meant for it. Tells each party and place to lend from that has changed.
void PutDownWhatIsNotMeant(Player& player, const NwoCharacter& unit, List<NwoParty>& parties, List<NwoLendElementCharacter>& lent);

}  // namespace Orvane::Sample
