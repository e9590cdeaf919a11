#include "screens/rod/RodBattlePhaseSceneScript.h"

#include "engine/Log.h"

namespace Orvane {

void RodBattlePhaseSceneScript::NotifyRodSystemCommand() { Pending("looks again at the league's match"); }

}  // namespace Orvane
