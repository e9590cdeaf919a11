// Why somebody can let loose now: points fly from what their side has of their element to the star that has appeared.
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
