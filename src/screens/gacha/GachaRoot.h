// How other screens lead to the summoning.
#pragma once

#include "engine/Std.h"

namespace Orvane::GachaRoot {

void ChangeGachaScene(uint32_t gachaId, uint32_t backTargetSceneId, bool readDecoration);

}
