// What floats in the air of a scene, by name: `air:snow`.
#pragma once

#include "engine/Std.h"

namespace Orvane {

class SceneObject;

inline constexpr const char* AirKinds = "none|motes|embers|snow|petals|bubbles|sparks";
void FillWithAir(SceneObject& object, std::string_view kind);

}  // namespace Orvane
