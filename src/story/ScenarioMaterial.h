// Other ways to draw somebody: turned to stone, as a glow behind them, falling to ashes. A resource says how:
//
//     {"look": "Fill", "color": [1, 0.85, 0.4, 0.6], "grows": 1.06}
#pragma once

#include "engine/Math.h"
#include "engine/Object.h"

namespace Orvane {

class Asset;
class Graphic;
struct Look;

struct ScenarioMaterial {
    std::string look = "Figure";
    std::array<float, 4> color{1, 1, 1, 1};
    float gray = 0;
    float grows = 1;    // how much larger a glow is than whom it stands behind
    float burnsIn = 0;  // seconds until nothing is left; 0: it lasts

    static std::shared_ptr<const ScenarioMaterial> Read(const std::shared_ptr<Asset>& asset);  // none: it is something else
    std::shared_ptr<Look> MakeLook() const;
};

// Puts one on a picture, and carries it on.
class ScenarioMaterialController {
public:
    explicit ScenarioMaterialController(Graphic& sourceImage);
    void Attach(const ScenarioMaterial& material);
    void Update(float deltaTime);

private:
    Ref<Graphic> sourceImage;
    std::shared_ptr<Look> look;
    float elapsedTime = 0, animationTime = 0;
};

}  // namespace Orvane
