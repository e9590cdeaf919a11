/*
 * Copies a look's values into a map that others may write to, and gives the graphic a fresh look
 * in any frame where the two differ.
 */
#include "engine/ui/MaterialController.h"

#include "engine/World.h"
#include "engine/draw/Looks.h"
#include "engine/ui/Graphics.h"

namespace Orvane {

void MaterialController::OnCreate() {
    const auto* graphic = GetSceneObject()->Get<Graphic>();
    if (!graphic || !graphic->look) return;
    // The usual values go in first, so the look's own replace them and names it leaves out still
    // exist.
    for (const auto& [name, usual] : FindLookCode(graphic->look->name).values) values[name] = usual;
    for (const auto& [name, value] : graphic->look->values) values[name] = value;
}

std::array<float, 4>& MaterialController::operator[](std::string_view name) {
    const auto found = values.find(name);
    if (found == values.end()) throw std::invalid_argument("the look has no value " + std::string(name));
    return found->second;
}

// Looks may be shared, so it has one of its own.
void MaterialController::LateUpdate() {
    auto* graphic = GetSceneObject()->Get<Graphic>();
    if (!graphic || !graphic->look) return;
    // Counts seconds in the first number, so such a look is replaced whenever time passes.
    if (const auto time = values.find("time"); time != values.end()) time->second[0] += GetWorld().deltaTime;
    if (graphic->look->values != values) graphic->look = std::make_shared<Look>(Look{graphic->look->name, values, graphic->look->mask});
}

}  // namespace Orvane
