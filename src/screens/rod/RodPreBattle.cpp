#include "engine/Log.h"
#include "screens/rod/RodBattlePhaseSceneScript.h"

namespace Orvane {

void AddRodPreBattle(RodBattlePhaseSceneScript&) { Pending("shows both parties before they fight in the league"); }

}  // namespace Orvane
