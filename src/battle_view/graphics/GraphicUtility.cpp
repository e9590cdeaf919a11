/*
 * Fits a camera to screens that are not 16:9, by a viewport in fractions of the screen and a zoom.
 * ModifyProjection sets both, and the mode decides which of them gives way.
 */
#include "battle_view/graphics/GraphicUtility.h"

#include "engine/ui/Camera.h"
#include "engine/ui/Graphics.h"

namespace Orvane::GraphicUtility {
namespace {

constexpr float Usual = 16.f / 9;

// Only EB on a narrower area gets bars: 1024 by 768 leaves a height of 576, so the picture starts
// at 96 / 768 = 0.125 and is 0.75 high.
Rect CalcViewport(ProjectionMode mode, const Rect& area, Vector2 screen) {
    const float aspect = area.width / area.height;
    if (aspect == Usual) return {area.x / screen.x, area.y / screen.y, area.width / screen.x, area.height / screen.y};
    if (aspect > Usual || mode != ProjectionMode::EB) return {0, 0, 1, 1};
    const float height = area.width / Usual;
    return {area.x / screen.x, ((area.height - height) / 2 + area.y) / screen.y, area.width / screen.x, height / screen.y};
}

}  // namespace

// At 4:3 Battle gives 0.75 and EB 1; at 2:1 Battle gives 1 and EB 1.125.
float GetProjectionScale(ProjectionMode mode, Vector2 screen) {
    const float aspect = screen.x / screen.y;
    const bool isNarrow = aspect < Usual;
    switch (mode) {
        case ProjectionMode::Battle: return isNarrow ? aspect / Usual : 1;
        case ProjectionMode::EB:
        case ProjectionMode::AppearOrDead: return isNarrow ? 1 : aspect / Usual;
        case ProjectionMode::MorvaChange: break;
    }
    return 1;
}

Rect GetViewportRect(ProjectionMode mode, const Screen& screen) {
    const Rect& safe = screen.safeArea;
    if (safe.Size() == screen.size) return CalcViewport(mode, {0, 0, screen.size.x, screen.size.y}, screen.size);
    // Starts at 0 instead of safe.y, so the strip before the safe area is drawn on too.
    return CalcViewport(mode, {safe.x, 0, safe.width, safe.height + safe.y}, screen.size);
}

float ModifyProjection(Camera& camera, ProjectionMode mode) {
    const Screen& screen = GetScreen(camera.GetWorld());
    camera.viewport = GetViewportRect(mode, screen);
    return camera.zoom = GetProjectionScale(mode, screen.size);
}

}  // namespace Orvane::GraphicUtility
