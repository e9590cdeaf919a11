/*
 * Turns a material type and the model's control values into tint, greyness and burning. Nothing is
 * kept between calls, so the pulsing looks move only as far as AnimationTime does.
 */
#include "battle_view/graphics/Materials.h"

namespace Orvane {
namespace {

constexpr Color Gold{1, 0.75f, 0.3f, 1}, Violet{0.5f, 0.3f, 0.9f, 1}, Moon{0.75f, 0.85f, 1, 1}, Sun{1, 0.92f, 0.7f, 1};

// Gray is usual. What is darker keeps most of its light: stages at dusk leave figures little to lose.
float Tint(float value) { return value < 0.5f ? 1 - (1 - 2 * value) * (1 - 2 * value) : value * 2; }
// A channel of 0.25 becomes 0.75, 0.5 becomes 1 and 0.75 becomes 1.5; alpha passes unchanged.
Color Tint(Color color) { return {Tint(color.r), Tint(color.g), Tint(color.b), color.a}; }

// Comes and goes over the picture.
Color Glow(Color color, float time) {
    // Swings between 0.15 and 0.75, so the picture is always brightened, never darkened.
    const float strength = 0.45f + 0.3f * std::sin(time * 12);
    return {1 + color.r * strength, 1 + color.g * strength, 1 + color.b * strength, 1};
}

// Lies over the picture, which is still to be known below it.
Color Wash(Color color, float time) {
    // The share of the wash swings between 0.5 and 0.8.
    return Lerp(Color(), Color{0.35f + 1.3f * color.r, 0.35f + 1.3f * color.g, 0.35f + 1.3f * color.b, 1},
                0.65f + 0.15f * std::sin(time * 12));
}

}  // namespace

Appearance GetAppearance(MaterialType type, const MaterialControl& control) {
    const Color apply = Tint(control.applyColor);
    switch (type) {
        // The tint stays at 1, so the dead ignore applyColor; deadWeight alone burns them away.
        case MaterialType::PlayerDead: return {{1, 1, 1, 1}, 0, control.deadWeight, Moon};
        case MaterialType::EnemyDead: return {{1, 1, 1, 1}, 0, control.deadWeight, Sun};
        case MaterialType::BuffUp: return {Glow(Gold, control.AnimationTime), 0, 0, {}};
        case MaterialType::BuffDown: return {Glow(Violet, control.AnimationTime), 0, 0, {}};
        // Takes the raw applyColor, as Wash does its own scaling.
        case MaterialType::ChamaeleonAttribute: return {Wash(control.applyColor, control.AnimationTime), 0, 0, {}};
        // Only the alpha of applyColor counts here.
        case MaterialType::ChamaeleonAppear: return {{1, 1, 1, control.applyColor.a}, 0, 0, {}};
        case MaterialType::Harden: return {Lerp(Color(), Color{0.85f, 0.82f, 0.78f, 1}, control.weight), control.weight, 0, {}};
        case MaterialType::VarozavevBackLight: return {Lerp(Color(), Color{0.25f, 0.25f, 0.45f, 1}, control.ShadowRatio), 0, 0, {}};
        case MaterialType::CharacterDrawGray: return {apply, control.grayScaleMode ? 1.f : 0.f, 0, {}};
        case MaterialType::Phantom: return {apply * Color{0.85f, 0.95f, 1.15f, 1}, 0.35f, control.deadWeight, Moon};
        // Types without a case of their own are drawn with the plain tint.
        default: return {apply, 0, 0, {}};
    }
}

}  // namespace Orvane
