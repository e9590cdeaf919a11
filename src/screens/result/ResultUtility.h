// The rules of what follows a battle.
#pragma once

namespace Orvane::ResultUtility {

bool IsPossibleToRestart();  // the selected quest, at once

}  // namespace Orvane::ResultUtility
