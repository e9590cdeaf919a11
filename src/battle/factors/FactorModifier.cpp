// What changes other factors: their chances, their limits and conditions, whether they act at all; and factors
// that a character is lent.
#include "battle/Model.h"
#include "battle/actions/Action.h"
#include "battle/effects/Support.h"
#include "battle/factors/Placing.h"

namespace Orvane::Battle {
namespace {

using Calculators = ActionParameterCalculatorContainer;

// --- Their chances

class FactorSuccessRateBoostFactor : public SkillLending<IFactorSuccessRateBoostable, &Calculators::factorSuccessRateBoostCalculators> {
public:
    // The growth comes from the table at the end of the file. `{None, 0, 1}` makes parameter 1 the
    // boost itself, while `{StatusEffects, 1, 3}` reads what to count from parameters 1 and 2 and
    // its limits from 3 to 6.
    FactorSuccessRateBoostFactor(Arena& arena, Data::Factor data, Growth rate) : SkillLending(arena, data), rate(rate) {}
    Growth growth() const override { return rate; }
    // `factor` is the one whose chance is being worked out. Conditions are checked in that
    // factor's current action, not in an action of this one.
    float CalculateFactorSuccessRateBoost(Factor& factor, Character* self, Character* target) override {
        // Without a condition in the first parameter the boost applies whatever the factor is.
        if (Condition* condition = ConditionAt(0); condition && !factor.IsMatch(condition)) return 0;
        return IsTargetMatched(self, target, factor.currentAction) ? GrowRate(rate, self, target, factor.currentAction) : 0.0f;
    }

private:
    const Growth rate;
};

// The first parameter chooses the factors, the condition of its places the characters.
template <class Interface, auto list>
struct ActsOnFactors : Lending<Interface, list> {
    using Lending<Interface, list>::Lending;

protected:
    // A row that names no condition chooses all factors, so an empty first parameter widens the
    // effect rather than turning it off.
    bool Chooses(Factor& factor) const {
        Condition* condition = this->sourceFactor->ConditionAt(0);
        return !condition || factor.IsMatch(condition);
    }
};

struct FactorSuccessRateBoostStatusEffect : ActsOnFactors<IFactorSuccessRateBoostable, &Calculators::factorSuccessRateBoostCalculators> {
    using ActsOnFactors::ActsOnFactors;
    // Both checks must pass: the factor against the first parameter, then the characters against
    // the condition of the places. A mismatch adds 0 and leaves the sum as it was.
    float CalculateFactorSuccessRateBoost(Factor& factor, Character* self, Character* target) override {
        return Chooses(factor) && IsConditionMatched(self, target, factor.currentAction) ? row().GetFloatParameter(Rate) : 0.0f;
    }
    enum { Rate = 1 };
};

// The same boost, but it can be given only a limited number of times. Asking for the boost is what
// uses it up, so a calculation here changes state and must not be repeated just to look at the
// number.
struct StatusEffectOverlappableFactorSuccessRateBoost : FactorSuccessRateBoostStatusEffect {
    using FactorSuccessRateBoostStatusEffect::FactorSuccessRateBoostStatusEffect;
    ActivationLimit limit{*this};
    float CalculateFactorSuccessRateBoost(Factor& factor, Character* self, Character* target) override {
        // With the limit used up the effect may still be in place until the action is done; it
        // then gives 0.
        const float boost =
            limit.IsActivatable() ? FactorSuccessRateBoostStatusEffect::CalculateFactorSuccessRateBoost(factor, self, target) : 0.0f;
        // This return comes before `Use`, so that factors or characters that do not match cost no
        // activation. A rate of zero or below gives nothing either.
        if (boost <= 0) return 0;
        limit.Use(factor.currentAction, self, target);
        return boost;
    }
    // The effect is ended here and not in the calculation that used the last activation.
    void OnActionDoneInternal(Action& action, Character&) override { limit.EndIfUsedUp(&action); }
    void OnTurnEnd() override { limit.OnTurnEnd(); }
};
struct FactorSuccessRateBoostStatusEffectOverlappableFactor : PlacingFactor<StatusEffectOverlappableFactorSuccessRateBoost> {
    using PlacingFactor::PlacingFactor;
    // The cast relies on `PlacingFactor` making effects of the type in its template argument. The
    // limit can be set only here, because its number stands in the row, at parameter 3.
    void SetupStatusEffect(StatusEffect& effect, Character& self) override {
        PlacingFactor::SetupStatusEffect(effect, self);
        static_cast<StatusEffectOverlappableFactorSuccessRateBoost&>(effect).limit.Initialize(data.GetIntParameter(MostActivations));
    }
    enum { MostActivations = 3 };
};

// One class serves boost and reduction: a row rate of 0.2 gives 0.2 with `sign` 1 and -0.2 with
// `sign` -1. Rows of both categories therefore hold the amount without its direction.
template <int sign>
struct FactorResistanceRateBoostStatusEffect
    : ActsOnFactors<IFactorResistanceRateBoostable, &Calculators::factorResistanceRateBoostCalculators> {
    using ActsOnFactors::ActsOnFactors;
    float CalculateFactorResistanceRateBoost(Factor& factor, Character* self, Character* target) override {
        if (!Chooses(factor) || !IsConditionMatched(self, target, factor.currentAction)) return 0;
        return row().GetFloatParameter(Rate) * sign;
    }
    // The rate stands at 2 because `Resistance` places the success rate at 1.
    enum { Rate = 2 };
};

// --- Their limits and conditions. What let a factor pass is used up when that factor acted.

class PassedFactors {
public:
    // The same factor may be added more than once in an action; `HasActed` asks only whether one
    // of them acted, so duplicates do no harm.
    void Add(Factor& factor) { factors.push_back(&factor); }
    bool HasActed(Character& character) {  // and forgets them
        const auto& counts = character.statistics.GetStatisticsByPeriod(Period::Action).activationCountByFactor;
        // The list is emptied whatever the answer is, so a factor that was let pass but did not
        // act cannot use up the effect in a later event.
        const auto asked = std::exchange(factors, {});
        return std::any_of(asked.begin(), asked.end(), [&](const Factor* factor) { return counts.Of(factor) > 0; });
    }

private:
    std::vector<Factor*> factors;
};

struct FactorActivationCountBoostStatusEffect
    : ActsOnFactors<IFactorActivationCountBoostable, &StatusEffectContainer::factorActivationCountBoosters> {
    // A set flag at parameter 5 fixes the duration, hence the negation.
    FactorActivationCountBoostStatusEffect(StatusEffectFactor& factor, Character& target) : ActsOnFactors(factor, target) {
        isDurationTurnModifiable = !factor.data.GetBoolParameter(IsDurationFixed);
    }
    int32_t activationCount = 0;
    // Saying yes costs nothing yet: the factor is only noted, and `FinalizeEventInternal` counts
    // the use once it has really acted.
    bool DetermineFactorActivationCountBoost(Factor& factor, Character*, Period) override {
        if (!Chooses(factor)) return false;
        boosted.Add(factor);
        return true;
    }
    void FinalizeEventInternal(Action* action) override {
        // `HasActed` has to come first: it clears the notes, and the count rises only if it is
        // true. Several factors acting in one event count once. With parameter 2 at 2, the first
        // such event gives 1 and the effect stays, the second gives 2 and ends it. Outside an
        // action the state command takes the ending.
        if (boosted.HasActed(*character) && ++activationCount >= row().GetIntParameter(MostActivations))
            End(action ? &action->command() : model().stateCommand());
    }

private:
    PassedFactors boosted;
    enum { MostActivations = 2, IsDurationFixed = 5 };
};
struct FactorActivationCountBoostStatusEffectFactor : PlacingFactor<FactorActivationCountBoostStatusEffect> {
    using PlacingFactor::PlacingFactor;
    void SetupStatusEffect(StatusEffect& effect, Character& self) override {
        PlacingFactor::SetupStatusEffect(effect, self);
        // Uses are counted afresh from each setup, so those counted earlier do not shorten the
        // effect.
        static_cast<FactorActivationCountBoostStatusEffect&>(effect).activationCount = 0;
    }
};

struct StatusEffectIgnoreFactorCondition : ActsOnFactors<IFactorConditionIgnorable, &StatusEffectContainer::factorConditionIgnorers> {
    StatusEffectIgnoreFactorCondition(StatusEffectFactor& factor, Character& target) : ActsOnFactors(factor, target) {
        isDurationTurnModifiable = false;
    }
    bool DetermineIgnorableTriggerCondition(Factor& factor) override { return Ignores(TriggerCondition, factor); }
    bool DetermineIgnorableTargetCondition(Factor& factor) override { return Ignores(TargetCondition, factor); }
    bool DetermineIgnorableActivationCountLimit(Factor& factor, Period) override { return Ignores(ActivationCountLimit, factor); }
    // One use is enough: the effect ends at the first event in which a factor that it let pass has
    // acted, whichever of the three flags applied.
    void FinalizeEventInternal(Action* action) override {
        if (ignored.HasActed(*character)) End(action ? &action->command() : model().stateCommand());
    }

private:
    bool Ignores(int flag, Factor& factor) {
        // The flag and the choice are tested before the factor is noted. Noting one that was
        // refused would let its ordinary activation end the effect.
        if (!row().GetBoolParameter(flag) || !Chooses(factor)) return false;
        ignored.Add(factor);
        return true;
    }
    PassedFactors ignored;
    // These are parameter indexes 1, 2 and 3, passed to `Ignores` as the flag to read.
    enum { TriggerCondition = 1, TargetCondition, ActivationCountLimit };
};

// --- Whether they act

class FactorInvalidationFactor : public StatusEffectFactor {
public:
    using StatusEffectFactor::StatusEffectFactor;
    StatusEffect* CreateStatusEffect(Character& self, Character& target) override;
    bool Invalidates(Factor& factor, Character& self, Action* action) {
        // The bearer is compared with itself, as both owner and target; without this condition no
        // bearer is ruled out.
        if (Condition* bearer = ConditionAt(Bearer); bearer && !bearer->IsTargetMatched(&self, &self, action)) return false;
        if (condition && !factor.IsMatch(condition, false)) return false;
        // The draw comes last, so that a factor that does not match takes no random number and
        // leaves the sequence as it was. Each call that gets here draws anew, so asking twice
        // about one factor can give two answers.
        return GetRandom(&self, &self)
            ->RandBoolWithRate(data.GetFloatParameter(SuccessRate) + CalculateSuccessRateBoost(self, self, currentAction));
    }

private:
    enum { Bearer = 1, SuccessRate };
};
struct StatusEffectFactorInvalidation : Lending<IFactorInvalidator, &StatusEffectContainer::factorInvalidators> {
    using Lending::Lending;
    bool targetsSoulSymbol() const override { return row().GetBoolParameter(CoversSoulSymbols); }
    bool DetermineInvalidateFactor(Factor& factor, Character* self, Action* action) override {
        // The cast holds because `FactorInvalidationFactor::CreateStatusEffect` makes this effect
        // with itself as the source.
        return static_cast<FactorInvalidationFactor*>(sourceFactor)->Invalidates(factor, *self, action);
    }
    enum { CoversSoulSymbols = 5 };
};
// Defined down here because it needs the complete effect class, which in turn calls `Invalidates`.
StatusEffect* FactorInvalidationFactor::CreateStatusEffect(Character&, Character& target) {
    return arena.New<StatusEffectFactorInvalidation>(*this, target);
}

// --- Lent ones

// To the character itself, or to its skills that the second parameter chooses.
class EquipFactorStatusEffectFactor : public StatusEffectFactor {
public:
    EquipFactorStatusEffectFactor(Arena& arena, Data::Factor data, Places places, bool isForSkills, int endsOnUse)
        : StatusEffectFactor(arena, data, places), isForSkills(isForSkills), endsOnUse(endsOnUse) {}
    // `Skills` is meaningful only with `isForSkills`. In the other categories parameter 1 is the
    // turn duration, so it must not be read as a condition there.
    enum { Lent, Skills };
    const bool isForSkills;
    const int endsOnUse;  // a flag; -1: none
    Factor* equipFactor = nullptr;

    void Setup() override {
        StatusEffectFactor::Setup();
        // This is null if the row names no usable factor; `CreateStatusEffect` then makes no
        // effect.
        equipFactor = FactorFactory::CreateById(arena, data.GetUint32Parameter(Lent));
    }
    // The index is ignored: the lent factor is the only inner one.
    Factor* GetInnerFactor(int) const override { return equipFactor; }
    StatusEffect* CreateStatusEffect(Character& self, Character& target) override;
};

// Lends the factor from `BeginInternal` to `EndInternal`. The lent factor reaches back through
// `parentOperation`, to read the remaining turns and, where the row asks for it, to report its
// use.
class EquipFactorStatusEffect : public StatusEffect {
public:
    EquipFactorStatusEffect(EquipFactorStatusEffectFactor& factor, Character& target, Factor& equipFactor)
        : StatusEffect(factor, target), equipFactor(equipFactor) {
        parentOperation.intFunction = [this] { return continuationTurn(); };
        // The test for -1 comes first, as that is no parameter index. Without the flag the
        // callback stays empty, which `NotifyParentFactor` checks for.
        if (factor.endsOnUse >= 0 && factor.data.GetBoolParameter(factor.endsOnUse))
            parentOperation.onNotifyParentFactor = [this](bool flag) { isUsed |= flag; };
        // The factor keeps a pointer to a member of this effect, and the lambdas hold `this`, so
        // the effect must not be moved or copied while the factor is in use.
        equipFactor.parentOperation = &parentOperation;
    }
    EquipFactorStatusEffectFactor& factor() const { return static_cast<EquipFactorStatusEffectFactor&>(*sourceFactor); }

    void BeginInternal() override {
        // A use reported before the effect begins must not end it.
        isUsed = false;
        factor().isForSkills
            ? character->EquipSkillWithFactor(&equipFactor, sourceFactor->ConditionAt(EquipFactorStatusEffectFactor::Skills))
            : character->status->AddFactor(&equipFactor);
    }
    void EndInternal(IEffectContainer* container) override {
        StatusEffect::EndInternal(container);
        // Has to mirror `BeginInternal`: what was given to skills is taken from skills, and what
        // was added to the status is removed there.
        factor().isForSkills ? character->UnequipSkillWithFactor(&equipFactor) : character->status->RemoveFactor(&equipFactor);
    }
    void OnActionDoneInternal(Action& action, Character&) override { EndIfUsed(&action); }
    void OnStatusChangedInternal(Action* action) override { EndIfUsed(action); }

private:
    // The callback only sets `isUsed`; ending waits for the action or status change to be done, so
    // the factor is not taken away while it is still reporting its use.
    void EndIfUsed(Action* action) {
        if (isUsed) End(action ? &action->command() : model().stateCommand());
    }
    Factor& equipFactor;
    ParentOperation parentOperation;
    bool isUsed = false;
};
StatusEffect* EquipFactorStatusEffectFactor::CreateStatusEffect(Character&, Character& target) {
    // Of those on skills that stack, each brings one of its own; others share one and its limits.
    const bool isShared = !isForSkills || places.overlapLimit < 0;
    Factor* equipped = isShared ? equipFactor : FactorFactory::CreateById(arena, data.GetUint32Parameter(Lent));
    return equipped ? arena.New<EquipFactorStatusEffect>(*this, target, *equipped) : nullptr;
}

using Category = FACTORCATEGORY;
using P = StatusEffectFactor::Places;
// The numbers are parameter indexes, not values: the turn duration is read from parameter 4.
// Parameters 0 and 2 are left to the choice of factors and to `Rate`.
constexpr P Resistance{.turnDuration = 4, .unremovability = 5, .successRate = 1, .condition = 3};
// Indexes here must agree with the enums of the classes, and a letter's position in the text is
// the parameter it shows: "  i" shows parameter 2, the `MostActivations` of the count boost. For
// the lent factors, the last two arguments are `isForSkills` and `endsOnUse`, so `false, 3` lends
// to the character and reads the flag at 3.
const FactorCategories factorModifiers{
    {Category::FactorSuccessRateBoost, Makes<FactorSuccessRateBoostFactor, Growth{GrowthSource::None, 0, 1}>, " %"},
    {Category::FactorSuccessRateBoostByStatusEffect, Makes<FactorSuccessRateBoostFactor, Growth{GrowthSource::StatusEffects, 1, 3}>,
     "   i%i%"},
    {Category::FactorSuccessRateBoostStatusEffect,
     Places<FactorSuccessRateBoostStatusEffect, P{.turnDuration = 3, .unremovability = 4, .condition = 2}>, " %"},
    {Category::FactorSuccessRateBoostStatusEffectOverlappable,
     Makes<FactorSuccessRateBoostStatusEffectOverlappableFactor,
           P{.turnDuration = 5, .unremovability = 6, .overlapLimit = 4, .condition = 2}>,
     " %"},
    {Category::FactorResistanceRateBoostStatusEffect, Places<FactorResistanceRateBoostStatusEffect<1>, Resistance>, "  %"},
    {Category::FactorResistanceRateReductionStatusEffect, Places<FactorResistanceRateBoostStatusEffect<-1>, Resistance>, "  %"},
    {Category::FactorActivationCountBoostStatusEffect,
     Makes<FactorActivationCountBoostStatusEffectFactor, P{.turnDuration = 3, .unremovability = 4, .condition = 0}>, "  i"},
    {Category::IgnoreFactorCondition, Places<StatusEffectIgnoreFactorCondition, P{.turnDuration = 4, .unremovability = 5, .condition = 0}>},
    {Category::FactorInvalidation, Makes<FactorInvalidationFactor, P{.turnDuration = 3, .unremovability = 4, .condition = 0}>},
    {Category::EquipFactorStatusEffect, Makes<EquipFactorStatusEffectFactor, P{.turnDuration = 1, .unremovability = 2}, false, 3>},
    {Category::EquipFactorStatusEffectOverlappable,
     Makes<EquipFactorStatusEffectFactor, P{.turnDuration = 1, .unremovability = 2, .overlapLimit = 3}, false, -1>},
    {Category::EquipSkillWithFactorStatusEffect,
     Makes<EquipFactorStatusEffectFactor, P{.turnDuration = 3, .unremovability = 4, .notifiesActor = true}, true, -1>},
    {Category::EquipSkillWithFactorStatusEffectOverlappable,
     Makes<EquipFactorStatusEffectFactor, P{.turnDuration = 3, .unremovability = 4, .overlapLimit = 5, .notifiesActor = true}, true, 6>},
};

}  // namespace
}  // namespace Orvane::Battle
