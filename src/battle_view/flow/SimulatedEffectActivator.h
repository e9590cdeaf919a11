// Takes the mirror through turns that are not shown, and keeps of each character the last of the looks that outlast them.
#pragma once

#include "battle/Mirror.h"
#include "core/Ordered.h"

namespace Orvane::Battle {

class BattleDirection;

class SkippedLooks {
public:
    struct Looks {
        std::optional<int32_t> directionPattern, modeIndex;
        std::optional<bool> isIdle, isDown;
        std::string idleEvent;  // how it stands then
        CommonEffectType commonEffect{};
    };
    OrderedMap<Character*, Looks> byCharacter;

    void Apply(const BattleDirection& direction) const;  // once the actors are there
};

class SimulatedEffectActivator final : public ModelUpdateEffectActivator {
public:
    SimulatedEffectActivator(ViewModel& model, SkippedLooks& looks) : ModelUpdateEffectActivator(model), looks(looks) {}

    bool ChangeDirectionPattern(EffectChangeDirectionPattern& effect) override;
    bool DownMorva(EffectMorvaDown& effect) override;
    bool ChangeIdleCondition(EffectChangeIdleCondition& effect) override;
    bool ChangeMode(EffectChangeMode& effect) override;
    bool PlayCommonEffect(EffectPlayCommonEffect& effect) override;
    bool SwitchStatusEffect(EffectStatusEffectSwitch& effect) override;

private:
    SkippedLooks& looks;
};

}  // namespace Orvane::Battle
