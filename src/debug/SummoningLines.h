// What the server says about summonings, a line for each fact: the offers with their steps and chances, and who was drawn.
#pragma once

#include "net/records/Gacha.h"

namespace Orvane::SummoningLines {

std::vector<std::string> ListOffers(const List<NwoGachaParam>& offers);
// Ends at the first prize that the other lists lack.
std::vector<std::string> ListDraws(const List<NwoGachaResult>& draws, const List<NwoCharacter>& characters, const List<NwoSymbol>& symbols);

}  // namespace Orvane::SummoningLines
