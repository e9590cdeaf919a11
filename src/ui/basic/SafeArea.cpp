/*
 * Sets the anchors, scale and pivot of a panel from the screen's safe area. While the mask is on,
 * the area is first cut to the mask's ratio and the panel scaled; without it, scaling happens just
 * in `scaleMode`. LateUpdate compares the mask's state with the one last fitted and fits again
 * when it differs.
 */
#include "ui/basic/SafeArea.h"

#include "engine/World.h"
#include "engine/ui/Graphics.h"
#include "ui/basic/ScreenMask.h"

namespace Orvane {

Rect SafeArea::FitScreenRatio(Rect area, Vector2 screen) {
    constexpr float ratio = ScreenMask::ScreenRatio;
    if (area.width / area.height == ratio && area.x <= 0 && area.y <= 0) return area;
    if (area.width / area.height > ratio) {
        // Too wide: the height stays and the sides are cut. At 16:9, an area of 2400 x 1080 at x =
        // 0 becomes 1920 wide at x = 240.
        const float width = area.height * ratio;
        return {area.x + (area.width - width) / 2, area.y, width, area.height};
    }
    const float height = area.width / ratio;
    // Too high: above a large enough lower margin the result is centred in the area, otherwise in
    // the whole screen, where 1080 of 1440 start at y = 180.
    const bool hasRoomBelow = area.y > ScreenMask::ScreenMaskUDSize;
    return {area.x, hasRoomBelow ? area.y + (area.height - height) / 2 : (screen.y - height) / 2, area.width, height};
}

void SafeArea::LateUpdate() {
    if (isMasked != ScreenMask::IsOn(GetWorld())) Fit();
}

void SafeArea::Fit() {
    isMasked = ScreenMask::IsOn(GetWorld());
    const Vector2 screen = GetScreen(GetWorld()).size;
    Rect area = GetScreen(GetWorld()).safeArea;
    float scale = 1, addedHeight = 0;
    Vector2 pivot{0.5f, 0.5f};
    if (isMasked) {
        area = FitScreenRatio(area, screen);
        // The larger share wins: 1600 x 900 on a screen of 2000 x 1000 gives max(0.8, 0.9) = 0.9.
        // An area that spans the screen in one direction gives 1 and stays as it is.
        scale = std::max(area.width / screen.x, area.height / screen.y);
        // As much larger as it is scaled down.
        const Vector2 size = area.Size() * (1 / scale);
        if (scale != 1) area = {std::floor(screen.x / 2) - size.x / 2, std::floor(screen.y / 2) - area.height / 2, size.x, size.y};
    } else if (scaleMode && (area.width < screen.x || area.height < screen.y)) {
        scale = std::max(area.width / screen.x, area.height / screen.y);
        if (const SceneObject* parent = GetSceneObject()->GetParent())
            addedHeight = parent->GetPlacement().sizeDelta.y * (area.y / screen.y);
        pivot = {area.Center().x / screen.x, 1 - area.Center().y / screen.y};
    }
    GetSceneObject()->Place([&](Placement& place) {
        place.anchorMin = {area.x / screen.x, area.y / screen.y};
        place.anchorMax = {area.XMax() / screen.x, area.YMax() / screen.y};
        place.pivot = pivot;
        place.position = {};
        place.sizeDelta = {0, addedHeight};
        place.scale = {scale, scale, 1};
    });
}

}  // namespace Orvane
