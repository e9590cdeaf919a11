#include "battle_view/graphics/WipeControl.h"

#include "engine/World.h"
#include "engine/ui/Fingerprint.h"

namespace Orvane {

void WipeControl::MoveTo(float from, float to) {
    rate = from;
    goal = to;
}

void WipeControl::Update() {
    const float step = GetWorld().deltaTime / (rate < 1 ? CoverTime : RevealTime);
    rate = std::min(goal, rate + step);
}

size_t WipeControl::Describe() const { return Fingerprint(rate).Get(); }

// Three bands, slanted, one running after the other: gold, blue, night.
void WipeControl::Build(std::vector<Mesh>& meshes) {
    if (!IsSeen()) return;
    const Rect area = GetSceneObject()->GetRect();
    const float slant = area.height * 0.35f, way = area.width + slant;
    const auto ease = [](float t) { return t * t * (3 - 2 * t); };
    constexpr std::array bands{Color{0.886f, 0.706f, 0.341f, 1}, Color{0.165f, 0.239f, 0.486f, 1}, Color{0.078f, 0.102f, 0.259f, 1}};
    Mesh& mesh = meshes.emplace_back();
    for (size_t i = 0; i < bands.size(); ++i) {
        const float lead = 0.12f * float(bands.size() - 1 - i);  // gold comes first and goes last
        const float right = ease(Clamp01(rate * (1 + 0.24f) - 0.24f + lead)), left = ease(Clamp01((rate - 1) * (1 + 0.24f) - lead));
        const auto first = uint16_t(mesh.corners.size());
        const float from = area.x - slant + left * way, to = area.x - slant + right * way;
        mesh.corners.push_back({{from, area.y}, {}, bands[i]});
        mesh.corners.push_back({{to, area.y}, {}, bands[i]});
        mesh.corners.push_back({{to + slant, area.YMax()}, {}, bands[i]});
        mesh.corners.push_back({{from + slant, area.YMax()}, {}, bands[i]});
        for (int corner : {0, 1, 2, 0, 2, 3}) mesh.indices.push_back(uint16_t(first + corner));
    }
}

}  // namespace Orvane
