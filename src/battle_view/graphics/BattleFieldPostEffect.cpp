/*
 * Switches named lenses on the camera that shares its scene object; that camera has to exist, as
 * it is used unchecked. Instance finds the effect on the current map camera, and LensFlare uses it
 * to pass on the place and brightness of a light.
 */
#include "battle_view/graphics/BattleFieldPostEffect.h"

#include "battle_view/camera/BattleCamera.h"
#include "battle_view/direction/BattleDirection.h"
#include "engine/World.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Graphics.h"
#include "engine/ui/Lens.h"

namespace Orvane {

// Null without a direction, a camera or this component on it, so callers have to test it, as
// LensFlare::Show does.
BattleFieldPostEffect* BattleFieldPostEffect::Instance() {
    const auto* direction = Battle::BattleDirection::Instance();
    const Camera* camera = direction && direction->camera ? direction->camera->GetCurrentMapCamera() : nullptr;
    return camera ? camera->GetSceneObject()->Get<BattleFieldPostEffect>() : nullptr;
}

void BattleFieldPostEffect::Switch(std::string_view name, bool enable, const std::array<float, 4>& value) const {
    auto& camera = *GetSceneObject()->Get<Camera>();
    if (enable) SetLens(camera, name, value);
    else ResetLens(camera, name);
}

void BattleFieldPostEffect::SwitchFlare(bool enable) {
    hasFlare = enable;
    // Turning it off clears the lens at once. Turning it on shows nothing until the next
    // ShowFlare.
    if (!enable) ShowFlare({}, 0);
}
void BattleFieldPostEffect::SwitchBloom(bool enable) const { Switch("bloom", enable, {0.6f, 0.72f, 0, 0}); }
void BattleFieldPostEffect::SwitchAntialiasing(bool enable) const { Switch("edges", enable, {1, 0, 0, 0}); }
// Deeper shadows, warmer lights, fuller colours.
void BattleFieldPostEffect::SwitchColorCorrection(bool enable) const { Switch("curve", enable, {1.04f, 1.08f, 1.12f, 1.12f}); }

void BattleFieldPostEffect::ShowFlare(Vector3 light, float brightness) const {
    const Vector3 seen = GetSceneObject()->Get<Camera>()->Project(light);
    const Vector2 screen = GetScreen(GetWorld()).size;
    // A light behind the camera is projected too, so its depth is tested or the flare would show
    // on the wrong side. The place is given as a share of the screen: x 960 of 1920 is 0.5. If one
    // condition fails, the lens is reset.
    Switch("flare", hasFlare && brightness > 0 && seen.z > 0, {seen.x / screen.x, seen.y / screen.y, brightness, 0});
}

void LensFlare::Show(float shown) const {
    if (const BattleFieldPostEffect* effect = BattleFieldPostEffect::Instance()) effect->ShowFlare(GetSceneObject()->GetPosition(), shown);
}

}  // namespace Orvane
