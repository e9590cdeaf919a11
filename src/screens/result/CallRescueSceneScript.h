// After a lost raid the player asks others to go on with the giant: friends, whole guilds, and whoever is about.
#pragma once

#include "engine/Object.h"

namespace Orvane {

namespace Battle {
class Result;
}

namespace CallRescueSceneScript {
// With those whom the battle's result offers. `onEnd` comes when the player has asked or declined.
void Open(const Battle::Result& result, Owner owner, std::function<void()> onEnd);
}

}  // namespace Orvane
