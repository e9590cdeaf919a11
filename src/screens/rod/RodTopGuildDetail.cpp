#include "engine/Log.h"
#include "screens/rod/RodTopSceneScript.h"

namespace Orvane {

void AddRodGuildDetail(RodTopSceneScript&) { Pending("shows a guild of the league's ranking"); }

}  // namespace Orvane
