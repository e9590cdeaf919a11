// What lies over what on the stage, whatever its depth. The lowest first.
#pragma once

#include "engine/ui/Camera.h"

namespace Orvane {

namespace SortingLayer {
inline constexpr int Stage = 0, Shadow = 1, Default = WorldGroup::UsualLayer, BattleOrtho = 3, Effect = 4, HitEffect = 5;
}

}  // namespace Orvane
