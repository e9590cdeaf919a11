// From where battles are seen, and how the camera shakes.
#pragma once

#include "assets/BattleResources.h"

namespace Orvane::Battle {

// Those of a special battle have a name; one that nobody knows is as the usual one.
const Resource::CameraSettingsBattleResource& GetCameraSettings(std::string_view cameraTemplate = {});
const Resource::CameraShakeBattleResource& GetCameraShakes();  // "hit" "blow" "quake" "giant"

}  // namespace Orvane::Battle
