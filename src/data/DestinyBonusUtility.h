// Who is of one line, how far the player's destiny bonus of it has come, and from which two of its forms.
#pragma once

#include "engine/Std.h"

namespace Orvane {
struct NwoCharacterBase;
namespace Data {
class Character;
struct CharacterState;
}  // namespace Data
}  // namespace Orvane

namespace Orvane::DestinyBonusUtility {

bool AreOfOneLine(const Data::Character& unit, const Data::Character& other);  // the same one, or another form of it

// Those of the three forms that the player has raised highest, in the order of the forms; later forms win ties. Where one is
// missing there is none, or without `nullable` a new unit in its place. Both are none when the player has no form at all.
using EvolutionCharacters = std::array<std::shared_ptr<Data::Character>, 2>;
EvolutionCharacters GetEvolutionCharacterFromBaseId(uint32_t baseId, bool nullable);
EvolutionCharacters GetEvolutionCharacter(uint32_t characterId, bool nullable);

// What the server says of the line, if anything. A linked line shares the record of the one that it belongs to.
const NwoCharacterBase* FindRecord(uint32_t baseId);
int32_t GetDestinyBonusLevelFromBaseId(uint32_t baseId);
int32_t GetDestinyBonusStatusFromBaseId(uint32_t baseId);

// The bonus that one of the player's units has once it has become so, and another has left for it.
void Foretell(Data::CharacterState& changed, int32_t leavingId = 0);

}  // namespace Orvane::DestinyBonusUtility
