#include "story/ScenarioPlayer.h"

#include "engine/Log.h"

namespace Orvane {

void ScenarioPlayer::PlayOnCurrentScene(uint32_t, PlayTiming, std::function<void()> onEnd) {
    Pending("plays a story over the screen");
    onEnd();
}
bool ScenarioPlayer::PlayWithChangeScene(uint32_t, PlayTiming) {
    Pending("plays a story on a screen of its own");
    return false;
}
void ScenarioPlayer::Release() { Pending("ends the story"); }

}  // namespace Orvane
