// What cameras do with their finished picture. Each of them is a value of the look "Lens", and ends with whoever set it:
//
//     SetLens(camera, "bloom", {1, 0.6f, 0, 0});
//     ResetLens(camera, "bloom");
//
// Without any, no picture is made and nothing is drawn.
#pragma once

#include "engine/Math.h"

namespace Orvane {

class Camera;
struct Look;

void SetLens(Camera& camera, std::string_view name, const std::array<float, 4>& value);
void ResetLens(Camera& camera, std::string_view name);
const Look* GetLens(const Camera& camera);  // none: it has nothing to do

// Only this part of the screen shows what the camera sees; the rest stays as it was.
void SetWindow(Camera& camera, const Rect& part);

}  // namespace Orvane
