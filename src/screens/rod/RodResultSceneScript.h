// How the last league has ended for the player and the guild (scene 315, over the lobby).
#pragma once

#include "engine/Object.h"
#include "net/records/Rod.h"

namespace Orvane {

class RodResultSceneScript {
public:
    static void Open(const NwoRodRewardResult& result, Owner owner, std::function<void()> onClosed);
};

}  // namespace Orvane
