#include "engine/Log.h"
#include "screens/rod/RodBattlePhaseSceneScript.h"

namespace Orvane {

void AddRodLog(RodBattlePhaseSceneScript&) { Pending("tells who struck whom in the league"); }

}  // namespace Orvane
