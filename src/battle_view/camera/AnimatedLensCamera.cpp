/*
 * Reads a camera's lens from the scale of its scene object at every update: x is the near plane, y
 * the far plane unless nearFarEdit replaces both, and z the horizontal angle in degrees.
 */
#include "battle_view/camera/AnimatedLensCamera.h"

#include "engine/World.h"
#include "engine/ui/Graphics.h"

namespace Orvane::Battle {

void AnimatedLensCamera::OnCreate() { renderCamera = GetSceneObject()->GetBelow<Camera>(); }

void AnimatedLensCamera::Update() {
    if (!renderCamera) return;
    const Vector3 lens = GetSceneObject()->GetPlacement().scale;
    renderCamera->zNear = nearFarEdit ? nearClip : lens.x;
    renderCamera->zFar = nearFarEdit ? farClip : lens.y;
    const Vector2 screen = GetScreen(GetWorld()).size;
    // Converts the horizontal angle to a vertical one: 90 degrees on a 16:9 screen gives 2 *
    // atan(0.5625), about 58.7 degrees.
    renderCamera->fieldOfView = 2 * std::atan(screen.y / screen.x * std::tan(lens.z * Degree / 2)) / Degree;
}

}  // namespace Orvane::Battle
