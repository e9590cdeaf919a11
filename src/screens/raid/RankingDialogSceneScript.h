// The first places of a past season, over the ranking (scene 292).
#pragma once

#include "core/Promised.h"
#include "engine/Log.h"

namespace Orvane {

class RankingDialogSceneScript {
public:
    // `onOpened` runs also when it cannot be opened.
    static void Open(uint32_t /*season*/, uint32_t /*seasonId*/, int32_t /*raidType*/, Owner owner, std::function<void()> onOpened) {
        Pending("shows who was best in a past season of raids");
        Promised(std::move(owner), std::move(onOpened))();
    }
};

}  // namespace Orvane
