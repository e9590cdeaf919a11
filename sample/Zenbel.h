// What other features ask of Zenbel.
#pragma once

#include "sample/Player.h"

namespace Orvane::Sample {

NwoZenbel& FindZenbel(Player& player, uint32_t id);  // refuses one that the player does not own

// What its level and its points have brought it: skill points, and abilities, which are marked as new.
void LearnAbilities(NwoZenbel& zenbel);

// The places for what it wears, which begin with what it was born with. Abilities there are as good as it knows them.
void RenewPlaces(NwoZenbel& zenbel);

// Those that they stand in, which are worth more now.
List<NwoParty> GetPartiesOf(Player& player, const List<NwoZenbel>& grown);

// Time at the bowl goes by faster for whoever has fought: by the seconds that the constant says, for each run.
void EatAfterBattle(Player& player, uint32_t constant, int32_t runs, List<NwoZenbelMeterConsumeResult>& told);

}  // namespace Orvane::Sample
