// Battles and cut-ins are made for a screen of 16:9. Others show more or less of them, or leave bars.
#pragma once

#include "engine/Math.h"

namespace Orvane {

class Camera;
struct Screen;

namespace GraphicUtility {

enum class ProjectionMode { Battle, EB, AppearOrDead, MorvaChange };

float GetProjectionScale(ProjectionMode mode, Vector2 screen);
Rect GetViewportRect(ProjectionMode mode, const Screen& screen);  // in fractions of the screen
// Each frame, since the screen may change. Answers with the scale.
float ModifyProjection(Camera& camera, ProjectionMode mode);

}  // namespace GraphicUtility
}  // namespace Orvane
