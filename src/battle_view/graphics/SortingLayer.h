// What lies over what on the stage, whatever its depth. The lowest first.
#pragma once

#include "engine/ui/Camera.h"

namespace Orvane::SortingLayer {

inline constexpr int Stage = 0, Shadow = 1, Default = WorldGroup::UsualLayer, BattleOrtho = 3, Effect = 4, HitEffect = 5;

inline int Find(std::string_view name) {
    return name == "BattleOrtho" ? BattleOrtho : name == "Effect" ? Effect : name == "HitEffect" ? HitEffect : Default;
}

}  // namespace Orvane::SortingLayer
