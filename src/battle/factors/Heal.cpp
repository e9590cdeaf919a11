// Heals, at once and at every turn's end, what changes them, and resurrection.
#include "battle/Model.h"
#include "battle/Progress.h"
#include "battle/actions/Action.h"
#include "battle/command/Effect.h"
#include "battle/factors/Placing.h"
#include "battle/skills/Damage.h"
#include "battle/skills/TargetUtility.h"
#include "core/ListUtility.h"

namespace Orvane::Battle {
namespace {

// --- At once

class HealFactor : public Factor, public IHealer {
public:
    using Factor::Factor;
    bool IsTriggerTypeMatched(FactorTriggerType trigger) const override { return trigger == FactorTriggerType::AfterHitOnSkill; }
    // Passes itself as the healer, so that the classes below differ mainly in the amount they
    // calculate.
    bool Activate(Character& self, Character& target) override {
        return HealProcessor::Heal(*this, &self, target, currentOriginalTarget, *currentEffectContainer, currentAction);
    }
    EffectHeal* CreateHealCommandEffect(Command&) override { return arena.New<EffectHeal>(); }
    // Someone with no hp left gets nothing from a heal; bringing them back is the work of
    // ResurrectionFactor.
    bool CanHeal(Character& target) override { return target.status->hp > 0; }
    // A heal makes no roll of its own and cannot miss.
    bool DetermineSuccess(Character*, Character&) override { return true; }
    // The change is reported either way: to the action if there is one, otherwise straight to the
    // target's status.
    void OnHealed(Character& target, int32_t) override {
        if (currentAction) currentAction->OnAffected(target);
        else target.status->OnChangedWithoutAction();
    }
};

class HealFixedAmountFactor : public HealFactor {
public:
    using HealFactor::HealFactor;
    // The number from the data as it stands; neither healer nor target changes it.
    int32_t CalculateHealAmount(Character*, Character&) override { return data.GetIntParameter(0); }
};

class HealRateFactor : public HealFactor {
public:
    using HealFactor::HealFactor;
    // The rate is measured against the target, so the same factor gives different characters
    // different amounts.
    int32_t CalculateHealAmount(Character*, Character& target) override {
        return HealProcessor::CalculateHealAmountByRate(data.GetFloatParameter(0), target);
    }
};

class HealPowerFactor : public HealFactor {
public:
    // The growth comes from the table at the end. An empty one serves the plain heal, one by
    // SingleStatistics the heal that grows.
    HealPowerFactor(Arena& arena, Data::Factor data, Growth power) : HealFactor(arena, data), power(power) {}
    Growth growth() const override { return power; }
    // Two steps: the grown power is boosted for this agent, target and action, then turned into an
    // amount with the agent. The agent is dereferenced, so it must not be null here, though the
    // parameter is a pointer.
    int32_t CalculateHealAmount(Character* agent, Character& target) override {
        int32_t boosted = HealProcessor::CalculateHealPower(GrowValue(power, agent, &target, currentAction), *agent, target, currentAction);
        return HealProcessor::CalculateHealAmountByPower(boosted, *agent);
    }

private:
    const Growth power;
};

// By a value of a character. One grows with its rate, the other shrinks with the value itself.
class HealRateByStatusFactor : public HealFactor {
public:
    HealRateByStatusFactor(Arena& arena, Data::Factor data, Growth rate) : HealFactor(arena, data), rate(rate) {}
    Growth growth() const override { return rate; }
    // Uses the effect of the base and adds the mark for failure, which the other heals at once
    // leave as it is.
    EffectHeal* CreateHealCommandEffect(Command& command) override {
        EffectHeal* effect = HealFactor::CreateHealCommandEffect(command);
        effect->isDisabledOnFailure = true;
        return effect;
    }
    // By StatusRate the growth gives the heal rate directly. Otherwise the quantity is placed
    // between the two limits and the rate is read off there; the result is again a rate of the
    // target.
    int32_t CalculateHealAmount(Character* agent, Character& target) override {
        if (rate.source == GrowthSource::StatusRate)
            return HealProcessor::CalculateHealAmountByRate(GrowRate(rate, agent, &target, currentAction), target);
        int32_t quantity = GetQuantity(rate, agent, &target, currentAction);
        // The rates go in with the one from place 5 before the one from place 3. Swapping them
        // would turn the slope round.
        float chosen = MathUtility::LerpWithRateRange(quantity, data.GetIntParameter(LowerLimit), data.GetIntParameter(UpperLimit),
                                                      data.GetFloatParameter(RateAtUpperLimit), data.GetFloatParameter(RateAtLowerLimit));
        return HealProcessor::CalculateHealAmountByRate(chosen, target);
    }

private:
    const Growth rate;
    // Places 2 to 5, limits and rates in turn. Place 2 is also the last number of the Growth in
    // this class's table rows, so the two have to move together.
    enum { LowerLimit = 2, RateAtLowerLimit, UpperLimit, RateAtUpperLimit };
};

class ResurrectionFactor : public Factor {
public:
    using Factor::Factor;
    bool IsTriggerTypeMatched(FactorTriggerType trigger) const override { return trigger == FactorTriggerType::AfterHitOnSkill; }
    // The command effect is added before the check, so a resurrection that does nothing still
    // appears in the command, marked as having no effect.
    bool Activate(Character& self, Character& target) override {
        auto* effect = AddCommandEffect<EffectResurrect>(&self, &target);
        // Whom this very command has killed falls with it: mirrors hear of its dead last.
        if (target.IsAlive() || ListUtility::Contains(currentCommand().deadList, &target)) {
            effect->isNoEffect = true;
            return false;
        }
        // Reached for a target that is dead, but not through this command. The action hears of it
        // after the target is back, so it sees the new state.
        target.Resurrect(&currentCommand());
        if (currentAction) currentAction->OnAffected(target);
        return true;
    }
};

// --- At every turn's end

class StatusEffectContinuousHeal : public StatusEffect, public IHealer {
public:
    using StatusEffect::StatusEffect;
    // Nothing to register: the effect works through OnTurnEnd alone.
    void BeginInternal() override {}
    // The condition is asked again each turn and of the bearer; without one the heal takes place.
    // No action is running, so the heal is written to the state command and a null action is
    // passed. Each part that ProcessActiveMorvaParts hands over is healed on its own, as its own
    // original target.
    void OnTurnEnd() override {
        Condition* condition = sourceFactor->condition;
        if (!enabled || !character->isOnField || (condition && !condition->IsCharacterMatched(character))) return;
        IEffectContainer& container = GetEffectContainer(*model().stateCommand());
        TargetUtility::ProcessActiveMorvaParts(
            *character, appliesTo, [&](Character& part) { HealProcessor::Heal(*this, causer, part, &part, container, nullptr); });
    }
    EffectHeal* CreateHealCommandEffect(Command&) override { return model().arena.New<EffectHeal>(); }
    bool CanHeal(Character& target) override { return target.status->hp > 0; }
    bool DetermineSuccess(Character*, Character&) override { return true; }
    // These heals run without an action, so the status itself is told.
    void OnHealed(Character& target, int32_t) override { target.status->OnChangedWithoutAction(); }
};

struct StatusEffectContinuousHealRate : StatusEffectContinuousHeal {
    using StatusEffectContinuousHeal::StatusEffectContinuousHeal;
    // Filled in by ContinuousHealRateFactor when it makes the effect; later boosts do not change
    // it.
    float rate = 0;
    int32_t CalculateHealAmount(Character*, Character& target) override { return HealProcessor::CalculateHealAmountByRate(rate, target); }
    // Whole percent with the rest cut off and no sign: 0.155 gives "15".
    std::optional<std::string> CreateParameterText(int) const override { return std::to_string(Truncate(rate * 100)); }
};

struct StatusEffectContinuousHealPower : StatusEffectContinuousHeal {
    using StatusEffectContinuousHeal::StatusEffectContinuousHeal;
    int32_t power = 0;
    // The target stands where HealPowerFactor passes the agent, so the causer is not needed at
    // turn's end. What the causer adds is already in the stored power.
    int32_t CalculateHealAmount(Character*, Character& target) override { return HealProcessor::CalculateHealAmountByPower(power, target); }
    std::optional<std::string> CreateParameterText(int) const override { return std::to_string(power); }
};

// Heals nobody, but tells how much the other does.
struct ContinuousHealForView : StatusEffectForView {
    // Takes the text once, when the view is made, so the view does not need the original to answer
    // later.
    explicit ContinuousHealForView(const StatusEffect& original) : StatusEffectForView(original), amount(original.CreateParameterText(0)) {}
    const std::optional<std::string> amount;
    std::optional<std::string> CreateParameterText(int) const override { return amount; }
};

// Rate and power stay what they were when the effect was made.
struct ContinuousHealFactor : StatusEffectFactor {
    using StatusEffectFactor::StatusEffectFactor;
    // One view serves both kinds, since each original writes its own parameter text.
    StatusEffect* CreateStatusEffectForView(StatusEffect& effect) override { return arena.New<ContinuousHealForView>(effect); }
};

class ContinuousHealRateFactor : public ContinuousHealFactor {
public:
    using ContinuousHealFactor::ContinuousHealFactor;
    StatusEffect* CreateStatusEffect(Character& self, Character& target) override {
        auto* effect = arena.New<StatusEffectContinuousHealRate>(*this, target);
        // The boost is added to the rate, not multiplied with it: 0.1 and 0.05 make 0.15. The
        // floor keeps reductions from turning the heal into a loss: 0.1 with -0.25 gives 0, not
        // -0.15.
        effect->rate =
            std::max(data.GetFloatParameter(0) + HealProcessor::CalculateContinuousHealRateBoostByCauser(self, target, *this), 0.0f);
        return effect;
    }
};

class ContinuousHealByPowerFactor : public ContinuousHealFactor {
public:
    using ContinuousHealFactor::ContinuousHealFactor;
    StatusEffect* CreateStatusEffect(Character& self, Character& target) override {
        auto* effect = arena.New<StatusEffectContinuousHealPower>(*this, target);
        // The boosts of the causer and the current action go in here, while the action is still at
        // hand; at turn's end there is none.
        effect->power = HealProcessor::CalculateHealPower(data.GetIntParameter(0), self, target, currentAction);
        return effect;
    }
};

// --- What changes them

struct StatusEffectContinuousHealRateBoost
    : Lending<IContinuousHealRateBoostable, &ActionParameterCalculatorContainer::continuousHealRateBoostCalculators> {
    using Lending::Lending;
    // The condition is asked of the factor that makes the heal, not of a character. Without a
    // condition the boost holds for any such factor; a mismatch gives 0, which adds nothing.
    float CalculateHealRateBoost(Character*, Character*, Factor& factor) override {
        return sourceFactor->condition && !factor.IsMatch(sourceFactor->condition) ? 0.0f : row().GetFloatParameter(0);
    }
};

// The sign lets one class serve boost and reduction, so the data holds positive rates for both:
// 0.2 becomes 0.2 or -0.2.
template <int sign>
struct HealPowerBoostStatusEffect : Lending<IHealPowerBoostable, &ActionParameterCalculatorContainer::healPowerBoostCalculators> {
    using Lending::Lending;
    // A missing condition counts as met. Otherwise agent, target and action decide together, so
    // the same effect can count for one target and not for the next.
    float CalculateHealPowerBoost(Action* action, Character* agent, Character* target) override {
        if (sourceFactor->targetCondition && !sourceFactor->targetCondition->IsTargetMatched(agent, target, action)) return 0;
        return row().GetFloatParameter(0) * sign;
    }
};

template <int sign>
struct HealTakenAmountBoostStatusEffect
    : Lending<IHealTakenAmountBoostable, &ActionParameterCalculatorContainer::healTakenAmountBoostCalculators> {
    using Lending::Lending;
    // None of the arguments matter: the rate is the same whoever heals and by whatever action.
    float CalculateHealTakenAmountBoost(Action*, Character*, Character*) override { return row().GetFloatParameter(0) * sign; }
};

using Category = FACTORCATEGORY;
using P = StatusEffectFactor::Places;
// In the rows that place a status effect the amount is at 0, so their own places begin at 1. The
// order after that differs: the condition is at 2 for ContinuousHealRate but at 1 for
// ContinuousHealByPower, with the duration the other way round.
const FactorCategories heals{
    {Category::HealFixedAmount, Makes<HealFixedAmountFactor>, "i"},
    {Category::HealRate, Makes<HealRateFactor>, "%"},
    {Category::HealStatusBased, Makes<HealPowerFactor, Growth{}>, "i"},
    {Category::HealPowerByStatisticsValue, Makes<HealPowerFactor, Growth{GrowthSource::SingleStatistics, 0, 4}>, "    iiii"},
    {Category::HealRateByStatusValue, Makes<HealRateByStatusFactor, Growth{GrowthSource::StatusValue, 0, 2}>, "  i%i%"},
    {Category::HealRateByStatusValueRate, Makes<HealRateByStatusFactor, Growth{GrowthSource::StatusRate, 0, 2}>, "  %%%%"},
    {Category::ContinuousHealRate, Makes<ContinuousHealRateFactor, P{.turnDuration = 1, .unremovability = 3, .condition = 2}>, "%"},
    {Category::ContinuousHealByPower, Makes<ContinuousHealByPowerFactor, P{.turnDuration = 2, .unremovability = 3, .condition = 1}>, "i"},
    {Category::ContinuousHealRateBoost,
     Places<StatusEffectContinuousHealRateBoost, P{.turnDuration = 2, .unremovability = 3, .condition = 1}>, "%"},
    {Category::HealPowerBoostRateStatusEffect, Places<HealPowerBoostStatusEffect<1>, P{.turnDuration = 1, .unremovability = 2}>, "%"},
    {Category::HealPowerReductionRateStatusEffect, Places<HealPowerBoostStatusEffect<-1>, P{.turnDuration = 1, .unremovability = 2}>, "%"},
    {Category::HealTakenAmountBoostStatusEffect, Places<HealTakenAmountBoostStatusEffect<1>, P{.turnDuration = 1, .unremovability = 2}>,
     "%"},
    {Category::HealTakenAmountReductionStatusEffect,
     Places<HealTakenAmountBoostStatusEffect<-1>, P{.turnDuration = 1, .unremovability = 2}>, "%"},
    {Category::Resurrection, Makes<ResurrectionFactor>},
};

}  // namespace
}  // namespace Orvane::Battle
