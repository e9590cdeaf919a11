// Shows or hides the battle around a cut-in.
#pragma once

#include "engine/Object.h"

namespace Orvane::Battle {

class BattleActor;

namespace ProtoBattleUtility {
// Whoever is dead stays hidden; those who are ignored stay as they are.
void SetActiveScene(bool isFieldActive, bool isCharacterActive, const std::vector<Ref<BattleActor>>& ignoreActors);
}  // namespace ProtoBattleUtility

}  // namespace Orvane::Battle
