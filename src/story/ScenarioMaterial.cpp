/*
 * Turns a story's drawing resource into a Look, puts it on a picture and, for one that burns away,
 * advances it over time.
 */
#include "story/ScenarioMaterial.h"

#include "assets/Asset.h"
#include "core/Record.h"
#include "engine/ui/Graphics.h"

namespace Orvane {

RECORD(ScenarioMaterial, look, color, gray, grows, burnsIn);

std::shared_ptr<const ScenarioMaterial> ScenarioMaterial::Read(const std::shared_ptr<Asset>& asset) {
    return ReadAsset<ScenarioMaterial>(asset);
}

std::shared_ptr<Look> ScenarioMaterial::MakeLook() const {
    // A new Look for each call, so burning one picture leaves others with the same material as
    // they are.
    auto made = std::make_shared<Look>(Look{look, {}, nullptr});
    if (look == "Fill") made->values["color"] = color;
    else made->values["gray"] = {gray, 0, 0, 0};
    return made;
}

ScenarioMaterialController::ScenarioMaterialController(Graphic& sourceImage) : sourceImage(&sourceImage) {}

void ScenarioMaterialController::Attach(const ScenarioMaterial& material) {
    look = material.MakeLook();
    animationTime = material.burnsIn;
    elapsedTime = 0;
    if (!sourceImage) return;
    sourceImage->look = look;
    sourceImage->color = sourceImage->color * Color{material.color[0], material.color[1], material.color[2], material.color[3]};
}

void ScenarioMaterialController::Update(float deltaTime) {
    if (!look || animationTime <= 0 || elapsedTime >= animationTime) return;
    elapsedTime += deltaTime;
    constexpr float Flakes = 7;  // in a unit of the figure
    // The picture holds the same Look, so the value reaches it from here. With burnsIn 2, half a
    // second gives 0.25.
    look->values["burnt"] = {Clamp01(elapsedTime / animationTime), Flakes, 0, 0};
}

}  // namespace Orvane
