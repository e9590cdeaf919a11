#include "engine/Log.h"
#include "screens/rod/RodTopSceneScript.h"

namespace Orvane {

void AddRodSelectParty(RodTopSceneScript&) { Pending("lets players choose their parties for the league"); }

}  // namespace Orvane
