// Why somebody can let loose: points fly from what their side has of their element to the star, when it appears and when
// it is chosen.
#pragma once

#include "battle_view/hud/BattleUISceneScript.h"

namespace Orvane::Battle::UI {

class ElementPoints : public Object {
public:
    explicit ElementPoints(BattleUISceneScript& screen);

    void Fly(Element element, const UIElementObject& star);
    void Update(float deltaTime);

private:
    struct Point {
        UIElementObject from, to;
        std::string_view look;
        float timeElapsed = 0;  // below 0: it waits for those before it
        bool isFlying = false;
    };
    BattleUISceneScript& screen;
    std::array<Point, 12> points;
};

}  // namespace Orvane::Battle::UI
