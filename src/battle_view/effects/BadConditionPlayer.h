// Shows the bad condition of an actor, and lets it be heard when it begins.
#pragma once

#include "data/Enumerations.h"

namespace Orvane::Battle {

class BattleActor;

class BadConditionPlayer {
public:
    explicit BadConditionPlayer(BattleActor& actor) : actor(actor) {}
    BadConditionType badConditionType = BadConditionType::None;
    bool isBadCondition() const { return badConditionType != BadConditionType::None; }
    void SetBadCondition(BadConditionType type);

private:
    BattleActor& actor;
};

}  // namespace Orvane::Battle
