// Where a player goes when a battle is over.
#pragma once

#include "core/Steps.h"

namespace Orvane::Battle {

class ShownViewModel;

namespace BattleExit {
Steps Leave(ShownViewModel& battle);  // frees what the battle held, then opens the next screen
}

}  // namespace Orvane::Battle
