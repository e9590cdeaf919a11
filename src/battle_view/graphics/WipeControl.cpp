/*
 * Sweeps three leaning bands across the screen and uncovers the end camera's picture behind them.
 * One rate, counted in sweeps, drives both: Update raises it, GetBands turns it into a place, and
 * Build and MoveCamera take their edges from there, so bands and picture stay together.
 */
#include "battle_view/graphics/WipeControl.h"

#include "battle_view/graphics/GraphicUtility.h"
#include "engine/World.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Fingerprint.h"
#include "engine/ui/Lens.h"

namespace Orvane {
namespace {

// Gold comes first.
constexpr std::array Colors{Color{0.078f, 0.102f, 0.259f, 1}, Color{0.165f, 0.239f, 0.486f, 1}, Color{0.886f, 0.706f, 0.341f, 1}};
constexpr Vector3 Near{0, 1.52f, 27.57f};  // from where the next stage is seen at first

float Ease(float t) { return t * t * (3 - 2 * t); }

}  // namespace

// On an area of 1000 by 500 each band is 130 wide and leans 175. The leftmost starts at -565,
// where all are out of sight, and ends at 1000, just past the right edge.
WipeControl::Bands WipeControl::GetBands() const {
    const Rect area = GetSceneObject()->GetRect();
    const float width = area.width * 0.13f, slant = area.height * 0.35f, whole = width * float(Colors.size());
    return {area.x - slant - whole + Ease(std::min(rate, 1.f)) * (area.width + slant + whole), width, slant};
}

void WipeControl::Update() {
    // Not held at 1, because the camera is still on its way when the bands are gone.
    rate += GetWorld().deltaTime / SweepTime;
    if (endCamera) MoveCamera(*endCamera);
}

// The edge of its picture lies under the bands, which lean less than they are wide.
void WipeControl::MoveCamera(Camera& camera) const {
    // 0.8 seconds are two sweeps, so the camera arrives at a rate of 2.
    constexpr float WayTime = 0.8f / SweepTime;
    const Rect area = GetSceneObject()->GetRect();
    const auto [left, width, slant] = GetBands();
    // In the example above this is left + 282.5, between 175 and 390, hence covered at every
    // height.
    const float edge = left + (slant + width * float(Colors.size())) / 2;
    SetWindow(camera, {0, 0, rate >= 1 ? 1 : Clamp01((edge - area.x) / area.width), 1});
    camera.GetSceneObject()->SetPosition(Lerp(Near, endPosition, Ease(Clamp01(rate / WayTime))));
    GraphicUtility::ModifyProjection(camera, GraphicUtility::ProjectionMode::Battle);
}

// Stays the same from 1 on, when there is nothing more to draw.
size_t WipeControl::Describe() const { return Fingerprint(std::min(rate, 1.f)).Get(); }

void WipeControl::Build(std::vector<Mesh>& meshes) {
    if (rate <= 0 || rate >= 1) return;
    const Rect area = GetSceneObject()->GetRect();
    const auto [left, width, slant] = GetBands();
    Mesh& mesh = meshes.emplace_back();
    for (size_t i = 0; i < Colors.size(); ++i) {
        // Corners are numbered through the whole mesh, so each band's two triangles count from its
        // own first corner.
        const auto first = uint16_t(mesh.corners.size());
        const float from = left + float(i) * width, to = from + width;
        mesh.corners.push_back({{from, area.y}, {}, Colors[i]});
        mesh.corners.push_back({{to, area.y}, {}, Colors[i]});
        mesh.corners.push_back({{to + slant, area.YMax()}, {}, Colors[i]});
        mesh.corners.push_back({{from + slant, area.YMax()}, {}, Colors[i]});
        for (int corner : {0, 1, 2, 0, 2, 3}) mesh.indices.push_back(uint16_t(first + corner));
    }
}

}  // namespace Orvane
