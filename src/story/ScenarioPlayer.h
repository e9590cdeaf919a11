// The story player.
#pragma once

#include "engine/Std.h"

namespace Orvane {

enum class PlayTiming;

class ScenarioPlayer {
public:
    // Calls back when the story has ended, also when it cannot be played.
    void PlayOnCurrentScene(uint32_t scenarioId, PlayTiming timing, std::function<void()> onEnd);
    bool PlayWithChangeScene(uint32_t scenarioId, PlayTiming timing);  // false: it does not begin
    void Release();
};

}  // namespace Orvane
