// The staging in which a Zenbel has learnt something, or does something better than before (scene 290):
//
//     PlayAbilityUp({.zenbelId = zenbel->uid, .abilities = gained}, this, [this](bool wantsToSet) { … });
#pragma once

#include "data/ZenbelAbility.h"
#include "engine/Object.h"

namespace Orvane {

struct AbilityUp {
    uint32_t zenbelId = 0;
    std::vector<Data::ZenbelAbility> abilities;
    bool isRaise = false;       // each by a stage; else they are new
    bool offersSetting = true;  // the player may go on to where abilities are set
};

void PlayAbilityUp(const AbilityUp& what, Owner owner, std::function<void(bool wantsToSet)> onEnd);

}  // namespace Orvane
