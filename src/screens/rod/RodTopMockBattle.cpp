#include "engine/Log.h"
#include "screens/rod/RodTopSceneScript.h"

namespace Orvane {

void AddRodMockBattle(RodTopSceneScript&) { Pending("lets members of a guild practise"); }

}  // namespace Orvane
