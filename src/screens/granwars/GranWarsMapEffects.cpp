/*
 * Reads the named effect templates from one asset and hangs running effects on places of the map.
 * Until loading has succeeded the table is empty and requests simply yield nothing. `Burst` lets
 * go of its effect at once, while `Lasting` keeps a reference and stops it on change or
 * destruction.
 */
#include "screens/granwars/GranWarsMapEffects.h"

#include "assets/Asset.h"
#include "assets/ResourceSystem.h"
#include "core/Global.h"
#include "engine/Log.h"

namespace Orvane {

void GranWarsMapEffects::Load() {
    Global::resourceSystem().RequestAsset(this, "granwars_effects", [this](std::shared_ptr<Asset> asset, const std::string& error) {
        const auto file = std::dynamic_pointer_cast<TextAsset>(asset);
        if (!file) return LogError("The war's map has no effects: " + error);
        try {
            templates = ReadEffects(file->bytes);
        } catch (const std::exception& damage) {
            LogError(damage.what());
        }
    });
}

RunningEffect* GranWarsMapEffects::Add(std::string_view name, SceneObject* place, bool lasts) const {
    constexpr float CampHeight = 90;  // 1 in the effects' own measure
    const auto found = templates.find(name);
    if (found == templates.end() || !place) return nullptr;
    SceneObject& object = place->AddChild("Effect");
    object.Place([](Placement& placement) { placement.scale = {CampHeight, CampHeight, CampHeight}; });
    return &object.Add<RunningEffect>(found->second, lasts);
}

void GranWarsMapEffects::Lasting::Show(const GranWarsMapEffects& effects, std::string_view newName, SceneObject* place) {
    // The same name is left running only if its effect exists. If `Add` gave none, perhaps because
    // the templates had not come yet, the next call with that name tries again.
    if (name == newName && (name.empty() || effect)) return;
    Stop();
    if (newName.empty()) return;
    effect = effects.Add(newName, place, true);
    name = newName;
}

void GranWarsMapEffects::Lasting::Stop() {
    if (effect) effect->Stop();
    effect = nullptr;
    name.clear();
}

}  // namespace Orvane
