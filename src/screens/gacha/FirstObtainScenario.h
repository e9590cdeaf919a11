// Whoever was drawn for the first time may have something to tell. Each story is told once.
//
//     auto stories = PlayFirstObtainScenarios(draw.gachaResults);
//     co_yield stories;
#pragma once

#include "core/Steps.h"
#include "screens/gacha/GachaData.h"

namespace Orvane {

Steps PlayFirstObtainScenarios(std::vector<GachaResultData> results);

}  // namespace Orvane
