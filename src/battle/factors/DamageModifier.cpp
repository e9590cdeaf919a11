// What changes the numbers of an attack: for one skill, or for a character for some turns.
#include "battle/Model.h"
#include "battle/actions/Action.h"
#include "battle/actors/Team.h"
#include "battle/effects/Support.h"
#include "battle/factors/Placing.h"

namespace Orvane::Battle {
namespace {

using Calculators = ActionParameterCalculatorContainer;
constexpr int Rate = 1;  // of the status effects, behind their condition

// --- Damage dealt, critical hits

struct DamageBoostFactor : SkillLending<IDamageBoostable, &Calculators::damageBoostCalculators> {
    using SkillLending::SkillLending;
    // A failed condition gives 0, which adds nothing to a sum. The same convention holds for the
    // other rates in this file.
    float CalculateDamageBoostRate(Action* action, Character* agent, Character* target) override {
        return IsTargetMatched(agent, target, action) ? data.GetFloatParameter(0) : 0.0f;
    }
};
// The lasting counterpart of DamageBoostFactor. Its condition takes parameter 0, which moves the
// rate to 1.
struct DamageBoostStatusEffect : Lending<IDamageBoostable, &Calculators::damageBoostCalculators> {
    using Lending::Lending;
    float CalculateDamageBoostRate(Action* action, Character* agent, Character* target) override {
        return IsConditionMatched(agent, target, action) ? row().GetFloatParameter(Rate) : 0.0f;
    }
};

// Serves fixed and grown rates alike; the growth handed to the constructor decides which rules
// apply.
struct CriticalRateBoostFactor : SkillLending<ICriticalRateBoostable, &Calculators::criticalRateBoostCalculators> {
    CriticalRateBoostFactor(Arena& arena, Data::Factor data, Growth rate) : SkillLending(arena, data), rate(rate) {}
    const Growth rate;
    Growth growth() const override { return rate; }
    float CalculateCriticalBoostRate(Action* action, Character* agent, Character* target) override {
        // One that grows works where its condition does not hold.
        const bool isGrown = rate.source != GrowthSource::None;
        // A grown rate without a condition goes on to the calculation, and so does one whose
        // condition fails. A fixed rate goes on just when its condition matches.
        if (isGrown ? targetCondition && IsTargetMatched(agent, target, action) : !IsTargetMatched(agent, target, action)) return 0;
        // The parameter behind the start of the growth names the character whose values are
        // compared. If there is none in this attack, there is nothing to grow from and the boost
        // is 0.
        if (isGrown &&
            !ComparisonUtility::GetComparisonCharacter(ComparisonTarget(data.GetIntParameter(rate.at + 1)), agent, target, action))
            return 0;
        return GrowRate(rate, agent, target, action);
    }
};
template <int sign>
struct CriticalRateBoostStatusEffect : Lending<ICriticalRateBoostable, &Calculators::criticalRateBoostCalculators> {
    using Lending::Lending;
    float CalculateCriticalBoostRate(Action* action, Character* agent, Character* target) override {
        if (!IsConditionMatched(agent, target, action)) return 0;
        return row().GetFloatParameter(Rate) * sign;
    }
};

// Concerns the extra damage of a critical hit, not its chance, and therefore lends itself to a
// separate list.
struct CriticalDamageRateBoostFactor : SkillLending<ICriticalDamageRateBoostable, &Calculators::criticalDamageRateBoostCalculators> {
    using SkillLending::SkillLending;
    float CalculateCriticalDamageBoostRate(Action* action, Character* agent, Character* target) override {
        return IsTargetMatched(agent, target, action) ? data.GetFloatParameter(0) : 0.0f;
    }
};
struct CriticalDamageRateBoostStatusEffect : Lending<ICriticalDamageRateBoostable, &Calculators::criticalDamageRateBoostCalculators> {
    using Lending::Lending;
    float CalculateCriticalDamageBoostRate(Action* action, Character* agent, Character* target) override {
        return IsConditionMatched(agent, target, action) ? row().GetFloatParameter(Rate) : 0.0f;
    }
};

// Answers yes or no instead of giving a rate. The publisher of the action stands in as the agent,
// as the interface passes just the target.
struct FixedCriticalAttackFactor : SkillLending<ICriticalAttackFixable, &Calculators::criticalAttackFixers> {
    using SkillLending::SkillLending;
    bool DetermineFixAttackCritical(Action* action, Character* target) override {
        return IsTargetMatched(&action->publisher, target, action);
    }
};
struct StatusEffectFixedAttack : Lending<IAttackFixable, &Calculators::attackFixers> {
    using Lending::Lending;
    bool DetermineFixAttack(Action* action, Character* target) override { return IsConditionMatched(&action->publisher, target, action); }
};

// --- What protects the target, and is ignored

struct ArmorIgnoreFactor : SkillLending<IArmorIgnorable, &Calculators::armorIgnorers> {
    using SkillLending::SkillLending;
    // Takes this factor out of the continuous skill's list again, so that the skill does not go on
    // asking it.
    void OnUnsetContinuousSkill(ContinuousSkill& skill, int32_t) override { skill.actionParameterCalculators.armorIgnorers.Remove(this); }
    ArmorType armorType() const override { return ArmorType(data.GetIntParameter(0)); }
    // The parent hears of the result in both cases, also when the armor is not ignored.
    bool DetermineIgnorableArmor(Action* action, Character* agent, Character* target) override {
        const bool isIgnored = IsTargetMatched(agent, target, action);
        NotifyParentFactor(isIgnored);
        return isIgnored;
    }
    // A limit exists if a parent operation listens to the notifications sent by
    // DetermineIgnorableArmor.
    bool hasActivationCountLimit() const override { return parentOperation && parentOperation->onNotifyParentFactor; }
    // Without a parent the priority is Infinity. With one it comes from the parent's function, or
    // is -1 if the parent has none.
    int32_t priority() const override {
        if (!parentOperation) return Infinity;
        return parentOperation->intFunction ? parentOperation->intFunction() : -1;
    }
};
// The armor type sits at 0 here and the condition at 1, so the shared Rate position does not apply
// to this effect.
struct ArmorIgnoreStatusEffect : Lending<IArmorIgnorable, &Calculators::armorIgnorers> {
    using Lending::Lending;
    ArmorType armorType() const override { return ArmorType(row().GetIntParameter(0)); }
    bool DetermineIgnorableArmor(Action* action, Character* agent, Character* target) override {
        return IsConditionMatched(agent, target, action);
    }
    bool hasActivationCountLimit() const override { return false; }
    // The priority follows the turns that are left, so it changes while the effect lasts.
    int32_t priority() const override { return continuationTurn(); }
};

// --- How the elements meet

template <class Base, int ignoreSource>
struct ModifiesEffectivity : Base {
    using Base::Base;
    // Lets the skill factor and the status effect share the code below: one returns its own data,
    // the other the row of its effect.
    virtual const Data::Factor& factorRow() const = 0;
    bool IsActivatedOnAttack() const override { return factorRow().GetBoolParameter(IsForAttacks); }
    // The flag makes the modifier apply to whatever effectivity was found; otherwise the found one
    // must equal the configured one.
    bool Targets(AttackEffectivity original, Character*, Character*) override {
        return factorRow().GetBoolParameter(ignoreSource) || int32_t(original) == factorRow().GetIntParameter(Original);
    }
    // Replaces the effectivity outright, without regard to the former value.
    AttackEffectivity ModifyAttackEffectivity(AttackEffectivity, Character*, Character*) override {
        return AttackEffectivity(factorRow().GetIntParameter(Modified));
    }
    int32_t priority() const override { return factorRow().GetIntParameter(Priority); }
    // These four positions are the same for both users. The flag to ignore the source is not,
    // which is why it is a template argument.
    enum { Original, Modified, IsForAttacks, Priority };
};
// With no duration to store, the flag to ignore the source follows directly at 4.
struct ModifyAttackEffectivityFactor
    : ModifiesEffectivity<SkillLending<IAttackEffectivityModifiable, &Calculators::attackEffectivityModifiers>, 4> {
    using ModifiesEffectivity::ModifiesEffectivity;
    const Data::Factor& factorRow() const override { return data; }
};
// Positions 4 and 5 hold the duration and the unremovability, which pushes the flag to 6.
struct AttackEffectivityModificationStatusEffect
    : ModifiesEffectivity<Lending<IAttackEffectivityModifiable, &Calculators::attackEffectivityModifiers>, 6> {
    using ModifiesEffectivity::ModifiesEffectivity;
    const Data::Factor& factorRow() const override { return row(); }
};

// --- Damage received

class DamageReductionFactor : public StatusEffectFactor {
public:
    // The limit of reduced hits stands between the duration and the flags; that the reduction can't be ignored,
    // behind unremovability.
    DamageReductionFactor(Arena& arena, Data::Factor data, Places places, Growth rate, int countLimit, bool isBoost = false)
        : StatusEffectFactor(arena, data, places), rate(rate), countLimit(countLimit), isBoost(isBoost) {}
    const Growth rate;
    // The position of the limit in the row, not the limit itself.
    const int countLimit;
    const bool isBoost;  // the victim takes more

    Growth growth() const override { return rate; }
    // Unlike in BuffFactor, the value is taken for grown reductions too.
    void OverwriteParamater(int32_t value) override { overwritten = value; }
    StatusEffect* CreateStatusEffect(Character& self, Character& target) override;
    void SetupStatusEffect(StatusEffect& effect, Character& self) override;
    // A boost of received damage cannot be ignored. For a reduction the flag behind unremovability
    // decides, at 5 or 9 depending on the places.
    bool IsIgnorable() const { return !isBoost && !data.GetBoolParameter(places.unremovability + 1); }
    // The victim bears the effect, so it stands first, as self, in the condition and the growth,
    // and the attacker second.
    float CalculateRate(Action* action, Character* attacker, Character* victim) {
        if (!action || (condition && !condition->IsTargetMatched(victim, attacker, action))) return 0;
        // Comes after the condition but before any growth. The value is in thousandths: 250 gives
        // 0.25.
        if (overwritten) return float(overwritten) / 1000.0f;
        // A growth by rate needs the character to compare with. Without one the hit is not
        // reduced.
        if (rate.source == GrowthSource::StatusRate &&
            !ComparisonUtility::GetComparisonCharacter(ComparisonTarget(data.GetIntParameter(rate.at + 1)), victim, attacker, action))
            return 0;
        // Growth by status effects is measured with this factor's own action, the other kinds with
        // the action of the present hit.
        float reduction = GrowRate(rate, victim, attacker, rate.source == GrowthSource::StatusEffects ? currentAction : action);
        // A boost is a negative reduction, so both fit into the same list: 0.3 becomes -0.3.
        return isBoost ? -reduction : reduction;
    }
    // The limit is shown as a plain whole number; other parameters keep the formatting of the base
    // class.
    std::optional<std::string> CreateParameterText(int index) const override {
        return index == countLimit ? std::to_string(data.GetIntParameter(index)) : StatusEffectFactor::CreateParameterText(index);
    }

private:
    int32_t overwritten = 0;  // by a Zenbel's ability; 0: not
};

// Reduces so many hits, also those that it did not reach.
struct StatusEffectDamageReduction : Lending<IDamageReducible, &Calculators::damageReductionCalculators> {
    using Lending::Lending;
    // Counts the calls of CalculateDamageReductionRate and starts again at 0 with each setup.
    int32_t reductionHitCount = 0;
    // Valid because CreateStatusEffect of DamageReductionFactor is what makes this effect here.
    DamageReductionFactor& factor() const { return static_cast<DamageReductionFactor&>(*sourceFactor); }

    // Asking for the rate uses up a hit, so this must not be called just to look at the value.
    float CalculateDamageReductionRate(Action* action, Character* attacker, Character* victim) override {
        const float rate = factor().CalculateRate(action, attacker, victim);
        const int32_t limit = row().GetIntParameter(factor().countLimit);
        // Counted even if the rate is 0, for instance because the condition failed.
        ++reductionHitCount;
        if (limit != Infinity && reductionHitCount > limit) return 0;
        // With a limit of 2, the first hit is reduced, and the second is reduced and ends the
        // effect. The rate was worked out beforehand, so the last hit still gets it. A third
        // request would return 0 above.
        if (reductionHitCount >= limit) EndAt(action ? action->command() : *model().stateCommand());
        return rate;
    }
    // The row is checked first, as the factor is needed just for a valid one.
    bool IsIgnorable(Action*, Character*, Character*) override { return data.IsValid() && factor().IsIgnorable(); }

private:
    // Gathers what the ending produces in one complex effect, which is attached to the command as
    // a side effect before End fills it.
    void EndAt(Command& command) {
        auto* complex = model().arena.New<EffectComplex>(command);
        command.AddSideEffect(complex);
        End(complex);
    }
};

StatusEffect* DamageReductionFactor::CreateStatusEffect(Character&, Character& target) {
    return arena.New<StatusEffectDamageReduction>(*this, target);
}
// Setting up the effect again gives it its full number of hits back.
void DamageReductionFactor::SetupStatusEffect(StatusEffect& effect, Character& self) {
    StatusEffectFactor::SetupStatusEffect(effect, self);
    static_cast<StatusEffectDamageReduction&>(effect).reductionHitCount = 0;
}

// Several stand at once and end after an action, by a condition or in time; an end may start a factor.
class OverlappableDamageReductionFactor : public StatusEffectFactor {
public:
    // Positions in the row that vary between the kinds of this factor; -1 stands for a parameter
    // that the kind does not have.
    struct More {
        int endCondition = -1;
        int factorOnEnd = -1;
        int isReductionOverlappable = -1;  // a flag; `Always`: each of them reduces
        // Has no default, so a new entry in the table must name it.
        int unignorability;
        bool isOneTime = false;
    };
    // Differs from -1, which means no flag, and is negative so that it is not read as a position.
    static constexpr int Always = -2;
    OverlappableDamageReductionFactor(Arena& arena, Data::Factor data, Places places, More more)
        : StatusEffectFactor(arena, data, places), more(more) {}
    const More more;
    // Null if the kind has no such parameter; the effect checks this before starting it.
    Factor* factorOnEnd = nullptr;

    // The inner factor is made once here and shared by the effects that this factor creates.
    void Setup() override {
        StatusEffectFactor::Setup();
        if (more.factorOnEnd >= 0) factorOnEnd = CreateInnerFactor(more.factorOnEnd);
    }
    StatusEffect* CreateStatusEffect(Character& self, Character& target) override;
    void SetupStatusEffect(StatusEffect& effect, Character& self) override;
};

// Reduces damage until its limit is used up or its end condition is met. The limit does the
// counting and is configured by SetupStatusEffect of the factor.
class StatusEffectOverlappableDamageReduction : public Lending<IDamageReducible, &Calculators::damageReductionCalculators> {
public:
    using Lending::Lending;
    ActivationLimit limit{*this};
    OverlappableDamageReductionFactor& factor() const { return static_cast<OverlappableDamageReductionFactor&>(*sourceFactor); }

    float CalculateDamageReductionRate(Action* action, Character* attacker, Character* victim) override {
        // Neither case touches the limit, so a hit on someone else costs nothing.
        if (!limit.IsActivatable() || !Targets(victim)) return 0;
        // Evaluated before Use, so that the answer reflects the state before this hit is counted.
        const bool isConditionMatched = IsConditionMatched(victim, attacker, action);
        // Use must stay first in this chain: it has to run for hits without an action or a
        // direction too. What follows just decides whether a special direction is shown.
        if (limit.Use(action, attacker, victim) && action && factor().places.hasDirection >= 0 &&
            row().GetBoolParameter(factor().places.hasDirection)) {
            auto* effect = model().arena.New<EffectChangeDirectionPattern>();
            effect->Set(attacker, victim);
            effect->pattern = 1;
            // Marked for the time before the hit, so the direction can change while the attack is
            // under way.
            effect->isSkillDirection = effect->isAppliedOnBeforeHit = true;
            action->command().AddSideEffect(effect);
        }
        // The hit has gone through the limit by now, even where the condition fails and the rate
        // is 0.
        return isConditionMatched ? row().GetFloatParameter(Rate) : 0.0f;
    }
    bool IsIgnorable(Action*, Character*, Character*) override {
        return data.IsValid() && !row().GetBoolParameter(factor().more.unignorability);
    }

    void BeginInternal() override {
        Lending::BeginInternal();
        // The effect may begin more than once, and a second subscription would make it react twice
        // to the same event.
        if (isListening) return;
        isListening = true;
        character->team.onMemberDiedOrResurrectedEvent.push_back([this](Character& member, bool, Command* command) {
            // The callback remains in the team's list after the effect has ended, hence the test
            // of enabled. The condition is put to the member concerned, who need not be the
            // bearer.
            if (enabled && limit.endCondition && limit.endCondition->IsTargetMatched(&member, &member, nullptr)) End(command);
        });
    }
    // Ending is left to this point rather than done during the calculation of damage. If the limit
    // was used up, the follow-up factor starts with the causer as self and the bearer as target.
    void OnStatusChangedInternal(Action* action) override {
        if (!limit.EndIfUsedUp(action) || !factor().factorOnEnd) return;
        IEffectContainer* container = action ? &action->command() : model().stateCommand();
        factor().factorOnEnd->TryActivateSingleTargetWithoutTrigger(*causer, *character, action, container);
    }
    void OnTurnEnd() override { limit.OnTurnEnd(); }
    // Tests the same end condition on the bearer when it goes down, and reports the end to the
    // command that is passed in.
    void OnDownBegin(Command* command) override {
        if (limit.endCondition && limit.endCondition->IsTargetMatched(character, character, nullptr)) End(command);
    }

private:
    bool isListening = false;
};

StatusEffect* OverlappableDamageReductionFactor::CreateStatusEffect(Character&, Character& target) {
    return arena.New<StatusEffectOverlappableDamageReduction>(*this, target);
}
// The limit is set here and not on creation, so a repeated setup starts it afresh.
void OverlappableDamageReductionFactor::SetupStatusEffect(StatusEffect& effect, Character& self) {
    StatusEffectFactor::SetupStatusEffect(effect, self);
    ActivationLimit& limit = static_cast<StatusEffectOverlappableDamageReduction&>(effect).limit;
    // A one-time reduction passes 1 as its limit, the other kinds pass 0.
    limit.Initialize(more.isOneTime ? 1 : 0);
    // The position is tested before the row is read, so a kind without the flag counts as not
    // overlappable.
    limit.isEffectOverlappable = more.isReductionOverlappable == Always ||
                                 (more.isReductionOverlappable >= 0 && data.GetBoolParameter(more.isReductionOverlappable));
    if (more.endCondition >= 0) limit.endCondition = ConditionAt(more.endCondition);
}

using Category = FACTORCATEGORY;
using P = StatusEffectFactor::Places;
using S = GrowthSource;
using Reductions = OverlappableDamageReductionFactor;
// Condition at 0 and rate at 1, matching the constant Rate that these effects read.
constexpr P Conditional{.turnDuration = 2, .unremovability = 3, .condition = 0};
// Position 7, left free between duration and unremovability, holds the limit of hits, and 9 the
// flag against being ignored.
constexpr P GrownReduction{.turnDuration = 6, .unremovability = 8};
// The positions here must agree with those the classes read themselves. In the first overlappable
// kind, for example, condition, rate, end condition and factor on end fill 0 to 3, the direction
// 4, the overlap limit 5, and the flags follow the duration at 6.
const FactorCategories damageModifiers{
    {Category::DamageBoost, Makes<DamageBoostFactor>, "%"},
    {Category::DamageBoostStatusEffect, Places<DamageBoostStatusEffect, Conditional>, " %"},
    {Category::CriticalRateBoost, Makes<CriticalRateBoostFactor, Growth{}>, "%"},
    {Category::CriticalRateBoostByStatusValue, Makes<CriticalRateBoostFactor, Growth{S::StatusValue, 0, 2}>, "  s%s%"},
    {Category::CriticalRateBoostByStatusValueRate, Makes<CriticalRateBoostFactor, Growth{S::StatusRate, 0, 2}>, "  %%%%"},
    {Category::CriticalRateBoostStatusEffect, Places<CriticalRateBoostStatusEffect<1>, Conditional>, " %"},
    {Category::CriticalRateReductionStatusEffect, Places<CriticalRateBoostStatusEffect<-1>, Conditional>, " %"},
    {Category::CriticalDamageRateBoost, Makes<CriticalDamageRateBoostFactor>, "%"},
    {Category::CriticalDamageRateBoostStatusEffect, Places<CriticalDamageRateBoostStatusEffect, Conditional>, " %"},
    {Category::FixedCriticalAttack, Makes<FixedCriticalAttackFactor>},
    {Category::FixedAttackStatusEffect, Places<StatusEffectFixedAttack, P{.turnDuration = 1, .unremovability = 2, .condition = 0}>},
    {Category::ArmorIgnore, Makes<ArmorIgnoreFactor>},
    {Category::ArmorIgnoreStatusEffect, Places<ArmorIgnoreStatusEffect, P{.turnDuration = 2, .unremovability = 3, .condition = 1}>},
    {Category::ModifyAttackEffectivity, Makes<ModifyAttackEffectivityFactor>},
    {Category::ModifyAttackEffectivityStatusEffect,
     Places<AttackEffectivityModificationStatusEffect, P{.turnDuration = 4, .unremovability = 5}>},

    {Category::ReceivingDamageReductionStatusEffect,
     Makes<DamageReductionFactor, P{.turnDuration = 2, .unremovability = 4, .condition = 0}, Growth{S::None, 0, 1}, 3>, " %"},
    {Category::ReceivingDamageBoostStatusEffect,
     Makes<DamageReductionFactor, P{.turnDuration = 2, .unremovability = 4, .condition = 0}, Growth{S::None, 0, 1}, 3, true>, " %"},
    {Category::ReceivingDamageReductionStatusEffectByStatusValueRate,
     Makes<DamageReductionFactor, GrownReduction, Growth{S::StatusRate, 0, 2}, 7>, "  s%s%"},
    {Category::ReceivingDamageReductionByTeamStatusValueStatusEffect,
     Makes<DamageReductionFactor, GrownReduction, Growth{S::TeamStatus, 0, 2}, 7>, "  i%i%"},
    {Category::ReceivingDamageReductionStatusEffectByStatusEffect,
     Makes<DamageReductionFactor, GrownReduction, Growth{S::StatusEffects, 0, 2}, 7>, "  i%i%"},

    {Category::ReceivingDamageReductionStatusEffectOverlappable,
     Makes<Reductions, P{.turnDuration = 6, .unremovability = 7, .individuality = 8, .overlapLimit = 5, .condition = 0, .hasDirection = 4},
           Reductions::More{.endCondition = 2, .factorOnEnd = 3, .unignorability = 9}>,
     " %"},
    {Category::ReceivingDamageReductionOneTimeStatusEffectOverlappable,
     Makes<Reductions, P{.turnDuration = 6, .unremovability = 7, .overlapLimit = 5, .condition = 0, .hasDirection = 4},
           Reductions::More{.factorOnEnd = 3, .isReductionOverlappable = 2, .unignorability = 8, .isOneTime = true}>,
     " %"},
    {Category::ReceivingDamageReductionOverlappableStatusEffectOverlappedReduction,
     Makes<Reductions, P{.turnDuration = 5, .unremovability = 6, .individuality = 7, .overlapLimit = 4, .condition = 0, .hasDirection = 3},
           Reductions::More{.endCondition = 2, .isReductionOverlappable = Reductions::Always, .unignorability = 8}>,
     " %"},
};

}  // namespace
}  // namespace Orvane::Battle
