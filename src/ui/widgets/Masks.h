// What changes how a picture or text on the same object is drawn.
#pragma once

#include "engine/Curve.h"
#include "engine/ui/Graphics.h"

namespace Orvane {

// Two colours across the whole graphic, or across each of its letters.
class Gradient : public ComponentOf<Gradient, MeshModifier> {
public:
    enum class Mode { Global, Local } gradientMode = Mode::Global;
    // Diagonals: letters only.
    enum class Dir { Vertical, Horizontal, DiagonalLeftToRight, DiagonalRightToLeft } gradientDir = Dir::Vertical;
    bool overwriteAllColor = false;  // else only what has the graphic's own colour
    Color vertex1{1, 1, 1, 1}, vertex2{0, 0, 0, 1};

    void Modify(std::span<Corner> corners) override;
};

// Draws the graphic on its object with a look of its own for as long as it is enabled.
class OwnLook : public Component {
protected:
    explicit OwnLook(const char* lookName) : lookName(lookName) {}
    void OnEnable() override;
    void OnDisable() override;
    std::shared_ptr<Look> look;  // none without a graphic

private:
    const char* lookName;
    std::shared_ptr<Look> before;
};

// A round hole that grows or shrinks, such as the tutorial's.
class PointMask : public ComponentOf<PointMask, OwnLook> {
public:
    PointMask() : ComponentOf("Hole") {}
    float beginMaskRange = 0, endMaskRange = 0, duration = 1;  // the ranges grow with the object
    Vector2 maskCenter;  // in the world
    std::shared_ptr<const Curve> animationCurve = Curve::Straight();

    void PlayScaling(Owner owner, std::function<void()> onScalingFinished);
    bool IsPlaying() const { return isPlaying; }
    float GetMaskRange(float progress) const;

protected:
    void Update() override;
    void LateUpdate() override;
    Schedule WhenToRun() const override { return {.update = Order::Scripts, .lateUpdate = Order::LateScripts}; }

private:
    float elapsed = 1e9f;
    bool isPlaying = false;
    std::function<void()> finished;
};

// Shows its graphic where a picture, laid over an area, is opaque.
class SoftMaskScript : public ComponentOf<SoftMaskScript, OwnLook> {
public:
    SoftMaskScript() : ComponentOf("SoftMask") {}
    Ref<SceneObject> MaskArea;  // none: its own
    std::shared_ptr<Texture> AlphaMask;

protected:
    void LateUpdate() override;
    Schedule WhenToRun() const override { return {.lateUpdate = Order::Layout + 1}; }
    void OnCopied(const CopyMap& copies) override { copies.Follow(MaskArea); }
};

// A picture of a file.
class FileTexture {
public:
    bool CreateSprite(const std::string& path);  // false: what was there stays
    std::shared_ptr<const Sprite> sprite;
};

// Pictures that a scene brings along, found by a part of their name.
class TextureContainer : public ComponentOf<TextureContainer> {
public:
    std::vector<std::shared_ptr<const Sprite>> textures;
    std::shared_ptr<const Sprite> GetTexture(std::string_view name) const;  // the first of them; none: there is no such
};

}  // namespace Orvane
