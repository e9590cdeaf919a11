// Its publisher strikes first, then every other member who can take part.
#pragma once

#include "battle/actions/Action.h"

namespace Orvane::Battle {

class CommanderAction : public Action {
public:
    explicit CommanderAction(Skill& skill);
    bool isParticipatory() const override { return true; }
    std::vector<Character*> Participants() const;  // the publisher first

protected:
    ActionTarget* CreateActionTarget() override;
    ActionAttacker* CreateActionAttacker() override;
    bool IsFixedHit(Character&) override { return true; }
    void PrepareHits() override;
    void Attack(int hitIndex, int32_t power, Character& target, Character& originalTarget, IEffectContainer& container) override;
    void NotifyActionDone() override;

private:
    std::vector<Character*> targets;
};

}  // namespace Orvane::Battle
