// What a battle has brought, on the screens of its kind.
#pragma once

#include "engine/Object.h"

namespace Orvane {

namespace Battle {
class Result;
}

namespace ResultScreens {

void Show(Battle::Result& result, Owner owner, std::function<void()> onEnd);
bool LeaveQuest();  // whether the player chose there where to go from the quest

}  // namespace ResultScreens
}  // namespace Orvane
