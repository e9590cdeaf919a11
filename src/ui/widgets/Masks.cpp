/*
 * Changes how graphics are drawn, and loads or finds pictures for them. Gradient tints the corners
 * of a mesh, while the two masks give their graphic a look of its own and write its values anew in
 * every LateUpdate. OwnLook creates that look when enabled and puts the former one back when
 * disabled, so the masks do nothing while there is none.
 */
#include "ui/widgets/Masks.h"

#include "core/Owned.h"
#include "engine/Files.h"
#include "engine/World.h"

namespace Orvane {

void Gradient::Modify(std::span<Corner> corners) {
    const auto* graphic = GetSceneObject()->Get<Graphic>();
    if (!graphic || corners.empty()) return;
    constexpr float Epsilon = 0.003f;
    auto isOwnColor = [own = graphic->color](const Color& color) {
        return std::abs(color.r - own.r) < Epsilon && std::abs(color.g - own.g) < Epsilon && std::abs(color.b - own.b) < Epsilon &&
               std::abs(color.a - own.a) < Epsilon;
    };
    // A share of 1 is vertex1, and 0 is vertex2.
    auto mix = [&](float share) {  // of the first colour
        return Color{Lerp(vertex2.r, vertex1.r, share), Lerp(vertex2.g, vertex1.g, share), Lerp(vertex2.b, vertex1.b, share),
                     Lerp(vertex2.a, vertex1.a, share)};
    };
    auto tint = [&](Corner& corner, Color color) {
        if (!overwriteAllColor && !isOwnColor(corner.color)) return;
        corner.color = {corner.color.r * color.r, corner.color.g * color.g, corner.color.b * color.b, corner.color.a * color.a};
    };
    if (gradientMode == Mode::Local) {
        // One row for each direction, in the order of Dir, and one column for each of a letter's
        // four corners.
        constexpr float shares[][4] = {{1, 1, 0, 0}, {1, 0, 0, 1}, {1, 0.5f, 0, 0.5f}, {0.5f, 1, 0.5f, 0}};
        for (size_t i = 0; i < corners.size(); ++i) tint(corners[i], mix(shares[int(gradientDir)][i % 4]));
        return;
    }
    const bool across = gradientDir == Dir::Horizontal;
    auto along = [&](const Corner& corner) { return across ? corner.position.x : corner.position.y; };
    const auto [low, high] = std::ranges::minmax_element(corners, {}, along);
    const float start = along(*low), length = along(*high) - start;
    for (Corner& corner : corners) {
        // Between 10 and 30, a corner at 15 has the share 0.25. Horizontally this is turned to
        // 0.75, so that vertex1 belongs to the lowest x. Without any length, a division by zero is
        // avoided.
        const float share = length > 0 ? (along(corner) - start) / length : 1;
        tint(corner, mix(across ? 1 - share : share));
    }
}

void OwnLook::OnEnable() {
    auto* graphic = GetSceneObject()->Get<Graphic>();
    if (!graphic) return;
    if (graphic->look != look) before = graphic->look;  // else it was copied with this one
    // A new look each time, so that a copied object does not write its values into the look of the
    // one it came from.
    graphic->look = look = std::make_shared<Look>();
    look->name = lookName;
    // Fills in the values at once, so that the new look need not wait for the next LateUpdate.
    LateUpdate();
}

void OwnLook::OnDisable() {
    // A look that somebody else has set meanwhile is left alone.
    if (auto* graphic = GetSceneObject()->Get<Graphic>(); graphic && graphic->look == look) graphic->look = before;
}

float PointMask::GetMaskRange(float progress) const {
    return duration <= 0 ? endMaskRange
                         : Lerp(beginMaskRange, endMaskRange, animationCurve ? animationCurve->Evaluate(progress) : progress);
}

void PointMask::PlayScaling(Owner owner, std::function<void()> onScalingFinished) {
    elapsed = 0;
    isPlaying = true;
    finished = Owned(std::move(owner), std::move(onScalingFinished));
}

void PointMask::Update() {
    if (!isPlaying) return;
    elapsed += GetWorld().deltaTime;
    if (elapsed < duration) return;
    isPlaying = false;
    // Emptied before the call, so that the callback may start another PlayScaling without losing
    // the new callback.
    if (auto callback = std::exchange(finished, nullptr)) callback();
}

void PointMask::LateUpdate() {
    if (!look) return;
    // The length of one local unit in the world, since the centre is given in the world and the
    // range is not.
    const float scale = GetSceneObject()->GetWorldMatrix().TransformVector({1, 0}).Length();
    // Before the first PlayScaling the elapsed time is huge, which shows the end range.
    look->values["circle"] = {maskCenter.x, maskCenter.y, scale * GetMaskRange(duration > 0 ? Clamp01(elapsed / duration) : 1), 2};
}

void SoftMaskScript::LateUpdate() {
    if (!look) return;
    look->mask = AlphaMask;
    const SceneObject& area = MaskArea ? *MaskArea : *GetSceneObject();
    const Rect rect = area.GetRect();
    const Vector3 low = area.GetWorldMatrix().TransformPoint({rect.x, rect.y}),
                  high = area.GetWorldMatrix().TransformPoint({rect.XMax(), rect.YMax()});
    const float width = high.x - low.x, height = high.y - low.y;
    if (width == 0 || height == 0) return;
    // Scale and offset that map the world to 0 to 1 across the area: from 100 with a width of 50,
    // 125 becomes 2.5 - 2 = 0.5.
    look->values["area"] = {1 / width, 1 / height, -low.x / width, -low.y / height};
}

bool FileTexture::CreateSprite(const std::string& path) {
    const auto bytes = ReadFile(path);
    // Read and decoded before anything is replaced, so a failure keeps the former sprite.
    const auto texture = bytes ? Texture::Decode(*bytes) : nullptr;
    if (!texture) return false;
    auto made = std::make_shared<Sprite>();
    made->name = path;
    made->texture = texture;
    made->area = {0, 0, float(texture->width), float(texture->height)};
    sprite = std::move(made);
    return true;
}

std::shared_ptr<const Sprite> TextureContainer::GetTexture(std::string_view name) const {
    const auto found =
        std::ranges::find_if(textures, [name](const auto& picture) { return picture && picture->name.find(name) != std::string::npos; });
    return found != textures.end() ? *found : nullptr;
}

}  // namespace Orvane
