/*
 * On start, lowers its object's x on screens relatively taller than 16:9; at 4:3 by 0.75 - 0.5625
 * = 0.1875 of slideSize.
 */
#include "ui/widgets/ChangeDirectionAdjust.h"

#include "engine/ui/Graphics.h"

namespace Orvane {

void ChangeDirectionAdjust::OnStart() {
    constexpr float Usual = 9.f / 16;
    const Vector2 screen = GetScreen(GetWorld()).size;
    const float more = screen.y / screen.x - Usual;
    if (more > 0) GetSceneObject()->Place([&](Placement& place) { place.position.x -= more * slideSize; });
}

}  // namespace Orvane
