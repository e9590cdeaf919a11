// From where battles are seen, and how the camera shakes.
#pragma once

#include "assets/BattleResources.h"

namespace Orvane::Battle {

const Resource::CameraSettingsBattleResource& GetCameraSettings();
const Resource::CameraShakeBattleResource& GetCameraShakes();  // "hit" "blow" "quake" "giant"

}  // namespace Orvane::Battle
