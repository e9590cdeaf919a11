// The menu of the battle's cheats, and whatever they do.
#pragma once

namespace Orvane::BattleCheater {

void Load();  // or shows it again
bool CanLoad();  // a battle is on the screen

}  // namespace Orvane::BattleCheater
