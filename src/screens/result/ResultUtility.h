// The rules of what follows a battle.
#pragma once

namespace Orvane::ResultUtility {

bool IsPossibleToRestart();          // the selected quest, at once
bool IsPossibleToRestartAtResult();  // the same when it has just been won

}  // namespace Orvane::ResultUtility
