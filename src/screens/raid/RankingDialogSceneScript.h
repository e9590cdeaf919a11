// The first places of a past season, over the ranking (scene 292).
#pragma once

#include "engine/Std.h"

namespace Orvane {

class RankingDialogSceneScript {
public:
    static void Open(uint32_t season, uint32_t seasonId, int32_t raidType, std::function<void()> onOpened);
};

}  // namespace Orvane
