#include "engine/Log.h"
#include "screens/rod/RodTopSceneScript.h"

namespace Orvane {

void AddRodRanking(RodTopSceneScript&) { Pending("ranks the league's guilds"); }

}  // namespace Orvane
