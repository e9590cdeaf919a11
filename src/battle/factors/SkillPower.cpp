// The power of attacks: of one skill, or of all that a character uses for some turns.
#include "battle/actions/Action.h"
#include "battle/effects/Support.h"
#include "battle/factors/Placing.h"

namespace Orvane::Battle {
namespace {

using Calculators = ActionParameterCalculatorContainer;

// One that grows works where its condition does not hold.
class SkillPowerBoostFactor : public SkillLending<ISkillPowerBoostable, &Calculators::powerBoostCalculators> {
public:
    // `compared`: the parameter that must name somebody. -1: any.
    SkillPowerBoostFactor(Arena& arena, Data::Factor data, Growth rate, int compared)
        : SkillLending(arena, data), rate(rate), compared(compared) {}
    Growth growth() const override { return rate; }
    float CalculateSkillPowerBoostRate(Action* action, Character* agent, Character* target) override {
        const bool isGrown = rate.source != GrowthSource::None;
        // The null check comes only with growth: without a condition a growing rate works
        // everywhere, whereas a fixed rate leaves that case to IsTargetMatched.
        if (isGrown ? targetCondition && IsTargetMatched(agent, target, action) : !IsTargetMatched(agent, target, action)) return 0;
        // With compared at 1, parameter 1 has to lead to an actual character, otherwise the boost
        // is 0; -1 skips the look-up.
        if (compared >= 0 &&
            !ComparisonUtility::GetComparisonCharacter(ComparisonTarget(data.GetIntParameter(compared)), agent, target, action))
            return 0;
        // Growth by status effects is reckoned with the factor's own currentAction, other growth
        // with the action whose power is being worked out.
        return GrowRate(rate, agent, target, rate.source == GrowthSource::StatusEffects ? currentAction : action);
    }

private:
    const Growth rate;
    const int compared;
};

class SkillPowerBoostStatusEffectFactor : public StatusEffectFactor {
public:
    SkillPowerBoostStatusEffectFactor(Arena& arena, Data::Factor data, Places places, Growth rate)
        : StatusEffectFactor(arena, data, places), rate(rate) {}
    Growth growth() const override { return rate; }
    // CalculateRate takes its sign from this answer, so a further category that lowers power would
    // have to be named here as well, or it would raise it.
    bool IsAttackParameterBuff() const override { return data->category != FACTORCATEGORY::SkillPowerReductionStatusEffect; }
    StatusEffect* CreateStatusEffect(Character& self, Character& target) override;
    // The effect on the bearer calls this at each calculation, so a growing rate follows the state
    // of that moment and is not fixed when the effect is placed.
    float CalculateRate(Action* action, Character* agent, Character* target) {
        const bool isGrown = rate.source != GrowthSource::None;
        // One comparison serves both kinds. A fixed rate has isGrown false, so an unmatched
        // condition gives 0; a growing one has it true, so a matched condition gives 0.
        if (condition && condition->IsTargetMatched(agent, target, action) == isGrown) return 0;
        // Unlike in SkillPowerBoostFactor, growth by Statistics also uses the factor's own action
        // here.
        const bool usesOwnAction = rate.source == GrowthSource::StatusEffects || rate.source == GrowthSource::Statistics;
        const float boost = GrowRate(rate, agent, target, usesOwnAction ? currentAction : action);
        return IsAttackParameterBuff() ? boost : -boost;
    }

private:
    const Growth rate;
};
// The effect keeps no numbers and passes each question on to its factor. The cast relies on
// SkillPowerBoostStatusEffectFactor being the only one that creates it.
struct SkillPowerBoostStatusEffect : Lending<ISkillPowerBoostable, &Calculators::powerBoostCalculators> {
    using Lending::Lending;
    float CalculateSkillPowerBoostRate(Action* action, Character* agent, Character* target) override {
        return static_cast<SkillPowerBoostStatusEffectFactor*>(sourceFactor)->CalculateRate(action, agent, target);
    }
};
StatusEffect* SkillPowerBoostStatusEffectFactor::CreateStatusEffect(Character&, Character& target) {
    return arena.New<SkillPowerBoostStatusEffect>(*this, target);
}

// Several may stand, and end with their last use.
struct StatusEffectOverlappableSkillPowerBoost : Lending<ISkillPowerBoostable, &Calculators::powerBoostCalculators> {
    using Lending::Lending;
    ActivationLimit limit{*this};
    float CalculateSkillPowerBoostRate(Action* action, Character* agent, Character* target) override {
        // The limit is asked first and charged last: a use is counted only after target and
        // condition fit and the rate is not 0, so a calculation that gains nothing costs no use.
        if (!limit.IsActivatable() || !Targets(target) || !IsConditionMatched(target, agent, action)) return 0;
        const float rate = row().GetFloatParameter(Rate);
        if (rate != 0) limit.Use(action, agent, target);
        return rate;
    }
    void OnStatusChangedInternal(Action* action) override { limit.EndIfUsedUp(action); }
    void FinalizeEventInternal(Action* action) override { limit.EndIfUsedUp(action); }  // it may have changed nothing about its bearer
    void OnTurnEnd() override { limit.OnTurnEnd(); }
    enum { Rate = 1 };
};
struct SkillPowerBoostStatusEffectOverlappableFactor : PlacingFactor<StatusEffectOverlappableSkillPowerBoost> {
    using PlacingFactor::PlacingFactor;
    // The base sets the effect up first, then the limit gets its numbers. Activate calls this for
    // a new effect and again for one it refreshes, so a refresh initializes the limit anew.
    void SetupStatusEffect(StatusEffect& effect, Character& self) override {
        PlacingFactor::SetupStatusEffect(effect, self);
        ActivationLimit& limit = static_cast<StatusEffectOverlappableSkillPowerBoost&>(effect).limit;
        limit.Initialize(data.GetIntParameter(MostActivations));
        limit.isEffectOverlappable = data.GetBoolParameter(IsBoostOverlappable);
    }
    // MostActivations follows as 3. The flag at 2 concerns the boosts, whereas the number of
    // effects that may stand comes from the overlap limit at 4.
    enum { IsBoostOverlappable = 2, MostActivations };
};

using Category = FACTORCATEGORY;
using P = StatusEffectFactor::Places;
using S = GrowthSource;
template <Growth rate, int compared = -1>
constexpr FactorMaker OfSkill = Makes<SkillPowerBoostFactor, rate, compared>;
template <P places, Growth rate>
constexpr FactorMaker Lasting = Makes<SkillPowerBoostStatusEffectFactor, places, rate>;
constexpr P Plain{.turnDuration = 2, .unremovability = 3, .condition = 0};
// A growth whose last index is 2 goes with a duration at 6, and one with 3 goes with a duration at
// 7, so the four parameters in between stay free for the growth. Growth by Statistics has no
// condition among its places and is written out in its row.
constexpr P Grown{.turnDuration = 6, .unremovability = 7}, GrownWithCondition{.turnDuration = 7, .unremovability = 8, .condition = 0};
const FactorCategories skillPowers{
    {Category::SkillPowerBoost, OfSkill<Growth{}>, "%"},
    {Category::SkillPowerBoostByStatusValue, OfSkill<Growth{S::StatusValue, 0, 2}, 1>, "  s%s%"},
    {Category::SkillPowerBoostByStatusValueRate, OfSkill<Growth{S::StatusRate, 0, 2}, 1>, "  %%%%"},
    {Category::SkillPowerBoostByStatisticsValue, OfSkill<Growth{S::Statistics, 0, 3}, 2>, "   i%i%"},
    {Category::SkillPowerBoostByStatusEffectCount, OfSkill<Growth{S::StatusEffects, 0, 2}>, "  i%i%"},
    {Category::SkillPowerBoostByTeamStatusValue, OfSkill<Growth{S::TeamStatus, 0, 2, 6}>, "  i%i%"},
    {Category::SkillPowerBoostByTeamStatusValueRate, OfSkill<Growth{S::TeamStatusRate, 0, 2}>, "  %%%%"},

    {Category::SkillPowerBoostStatusEffect,
     Lasting<P{.turnDuration = 2, .unremovability = 3, .condition = 0, .notifiesActor = true}, Growth{S::None, 0, 1}>, " %"},
    {Category::SkillPowerReductionStatusEffect, Lasting<Plain, Growth{S::None, 0, 1}>, " %"},
    {Category::SkillPowerBoostStatusEffectByStatusValue, Lasting<Grown, Growth{S::StatusValue, 0, 2}>, "  i%i%"},
    {Category::SkillPowerBoostStatusEffectByStatusValueRate, Lasting<Grown, Growth{S::StatusRate, 0, 2}>, "  %%%%"},
    {Category::SkillPowerBoostByStatisticsValueStatusEffect,
     Lasting<P{.turnDuration = 7, .unremovability = 8}, Growth{S::Statistics, 0, 3}>, "   i%i%"},
    {Category::SkillPowerBoostByStatusEffectCountStatusEffect, Lasting<Grown, Growth{S::StatusEffects, 0, 2}>, "  i%i%"},
    {Category::SkillPowerBoostByTeamStatusValueStatusEffect, Lasting<GrownWithCondition, Growth{S::TeamStatus, 1, 3}>, "   i%i%"},
    {Category::SkillPowerBoostByTeamStatusValueRateStatusEffect, Lasting<GrownWithCondition, Growth{S::TeamStatusRate, 1, 3}>, "   %%%%"},
    {Category::SkillPowerBoostStatusEffectOverlappable,
     Makes<SkillPowerBoostStatusEffectOverlappableFactor,
           P{.turnDuration = 5, .unremovability = 6, .individuality = 7, .overlapLimit = 4, .condition = 0}>,
     " %"},
};

}  // namespace
}  // namespace Orvane::Battle
