#include "story/ScenarioPlayer.h"

#include "engine/Log.h"

namespace Orvane {

void ScenarioPlayer::Release() { Pending("ends the story"); }

}  // namespace Orvane
