// A team's backups storm in: everyone who stands then strikes once.
#pragma once

#include "battle/actions/Action.h"

namespace Orvane::Battle {

class ReverseRushAction : public Action {
public:
    explicit ReverseRushAction(ReverseRush& reverseRush);
    ReverseRush& reverseRush;
    bool isParticipatory() const override { return true; }

protected:
    ActionTarget* CreateActionTarget() override;
    ActionAttacker* CreateActionAttacker() override;
    ActionElement* CreateActionElement() override;
    int32_t GetPowerOfHit(int hitIndex) const override;
};

}  // namespace Orvane::Battle
