// What other features ask of how characters grow.
#pragma once

#include "sample/Player.h"

namespace Orvane {
struct QUEST;
}

namespace Orvane::Sample {

// The biography quest, or the chapter of the hero, after which a line may take its other forms. Answers the line, or none.
const NwoCharacterBase* OpenFateBranch(Player& player, const QUEST& quest);

uint32_t SharedLine(uint32_t baseId);  // whose record a linked line shares
NwoCharacterBase& FindLine(Player& player, uint32_t baseId);  // what is known of it; a new one, if nothing is

// Two forms of a line share a bonus, which grows with their potential. It is told with a staging: `isShown` when the client plays one now.
const NwoCharacterBase& UpdateDestiny(Player& player, uint32_t baseId, bool isShown);

void TakeBoost(Player& player, NwoCharacter& unit);  // what its line has of it in this form

void Renew(List<NwoCharacterBase>& told, const NwoCharacterBase& line);  // in place of what a reply said of it before

}  // namespace Orvane::Sample
