// A unit's experience rises before the player's eyes, a level in a second. The first new level leads to the last one at once.
//
//     ExpRoll roll(model.unit, model.gainedExp);
//     if (roll.Update(deltaTime) == ExpRoll::Rolls) return ShowBar(model.GetExpBar(roll.GetRest()));
#pragma once

#include "engine/Std.h"

namespace Orvane {

namespace Data {
class Character;
}

class ExpRoll {
public:
    ExpRoll(std::shared_ptr<Data::Character> unit, int32_t gain);

    enum State { Rolls, LevelUp, Ends };  // `Ends`: without a new level
    State Update(float deltaTime);
    State Skip();
    float GetRest() const { return rolled - std::floor(rolled); }  // of a point

    const int32_t originLevel;

private:
    std::shared_ptr<Data::Character> unit;
    int32_t begin, gain;
    float rolled = 0;
};

}  // namespace Orvane
