// How lasting effects change what actions compute. Factors and status effects implement these and register
// with a character, or with one stage of a skill; the rules ask everyone registered and combine the answers.
#pragma once

#include "battle/Registry.h"
#include "battle/Types.h"

namespace Orvane::Battle {

// None of these interfaces has a virtual destructor, so an effect must not be deleted through one.
// Arena destroys what it made by its real type.
struct IDamageBoostable {
    virtual float CalculateDamageBoostRate(Action* action, Character* agent, Character* target) = 0;
};
struct ISkillPowerBoostable {
    virtual float CalculateSkillPowerBoostRate(Action* action, Character* agent, Character* target) = 0;
};
// The amount and whether the attack may disregard it are separate answers to the same three
// arguments.
struct IDamageReducible {
    virtual float CalculateDamageReductionRate(Action* action, Character* attacker, Character* victim) = 0;
    virtual bool IsIgnorable(Action* action, Character* attacker, Character* victim) = 0;
};
// The estimate gets no target, so it must be an upper bound that holds before one is known.
struct IAppendableNumberOfHits {
    virtual int32_t CalculateAppendNumberOfHits(Action* action, Character* target) = 0;
    virtual int32_t EstimateMaxAppendNumberOfHits(Action* action) = 0;
};
// DetermineIgnorableArmor is not const, so an effect may count its activations there. Asking
// limited effects last saves them for when no other one suffices.
struct IArmorIgnorable {
    virtual ArmorType armorType() const = 0;
    virtual bool DetermineIgnorableArmor(Action* action, Character* agent, Character* target) = 0;
    virtual bool hasActivationCountLimit() const = 0;  // asked last
    virtual int32_t priority() const = 0;              // the lowest is asked first
};
struct ICriticalRateBoostable {
    virtual float CalculateCriticalBoostRate(Action* action, Character* agent, Character* target) = 0;
};
struct ICriticalAttackFixable {
    virtual bool DetermineFixAttackCritical(Action* action, Character* target) = 0;
};
struct ICriticalDamageRateBoostable {
    virtual float CalculateCriticalDamageBoostRate(Action* action, Character* agent, Character* target) = 0;
};
// The answer is a whole type, not a difference, and the type so far is not passed in.
struct ITargetTypeModifiable {
    virtual TargetType ModifyTargetType(Action* action, Character* target) = 0;
};
struct IRandomTargetTypeModifiable {
    virtual int32_t GetRandomTargetCountDifference(Action* action, Character* target) = 0;
};
struct IHealPowerBoostable {
    virtual float CalculateHealPowerBoost(Action* action, Character* agent, Character* target) = 0;
};
struct IHealTakenAmountBoostable {
    virtual float CalculateHealTakenAmountBoost(Action* action, Character* healer, Character* healee) = 0;
};
struct IFactorSuccessRateBoostable {
    virtual float CalculateFactorSuccessRateBoost(Factor& factor, Character* self, Character* target) = 0;
};
struct IFactorResistanceRateBoostable {
    virtual float CalculateFactorResistanceRateBoost(Factor& factor, Character* self, Character* target) = 0;
};
// The order is the reverse of IArmorIgnorable's: of priorities 1, 3 and 3 the second 3 decides
// here. Targets sees the original effectivity, so an effect can hold back from some of them.
struct IAttackEffectivityModifiable {
    virtual bool IsActivatedOnAttack() const = 0;
    virtual bool Targets(AttackEffectivity original, Character* agent, Character* target) = 0;
    virtual AttackEffectivity ModifyAttackEffectivity(AttackEffectivity original, Character* agent, Character* target) = 0;
    virtual int32_t priority() const = 0;  // the highest decides; of equal ones the last
};
struct ISkillDataModifiable {
    // False: the consumption difference is added along with the others. True: the effect is a
    // waiver, of which one at most applies, and only while something is left to consume.
    virtual bool isIgnoredEffect() const = 0;
    virtual int32_t GetRequiredElementAmountDifference(Skill& skill) = 0;
    // True lets a caller leave this effect out of the consumption entirely, through the flag of
    // CalculateElementConsumption.
    virtual bool isConsumableWithoutConsumptionModification() const = 0;
    // Negative lowers the consumption. A chosen waiver is asked twice in one calculation, first to
    // find it and then to add it, so it must answer alike and spend nothing.
    virtual int32_t GetElementConsumptionDifference(Skill& skill) = 0;
    // Here a waiver counts its use; it is called on the chosen one alone, after its difference was
    // added.
    virtual void OnElementConsumptionIgnored() = 0;
    virtual int32_t GetCooldownTurnDifference(Skill& skill) = 0;
    virtual float GetElementGainDifference(Skill& skill) = 0;
    virtual std::optional<std::vector<int32_t>> GetRequiredLevels(Skill& skill) = 0;
    virtual bool needsInitialization() const = 0;
};
struct ISkillLock {
    virtual bool isLockEnabled() const = 0;
    virtual bool IsSkillLockable(Skill& skill) = 0;
};
struct IBadConditionDamageBoostable {
    virtual float CalculateBadConditionDamageBoostRate(Action* action, Character* target) = 0;
    virtual float CalculateBadConditionDamageLimitBoostRate(Action* action, Character* target) = 0;
};
struct IContinuousHealRateBoostable {
    virtual float CalculateHealRateBoost(Character* agent, Character* target, Factor& factor) = 0;
};
// Both are pure virtual, so an effect that changes only one must still answer the other, with what
// leaves it as it is.
struct IElementGainBoostable {
    virtual float CalculateElementGainRateBoost(Action* action, Character* target) = 0;
    virtual float CalculateElementGainValueBoost(Action* action, Character* target) = 0;
};
struct IAttackFixable {
    virtual bool DetermineFixAttack(Action* action, Character* target) = 0;
};

// One registry for each interface above. An effect with several interfaces has to stand in each
// matching registry, as each holds one interface alone.
struct ActionParameterCalculatorContainer {
    Registry<IDamageBoostable> damageBoostCalculators;
    Registry<ISkillPowerBoostable> powerBoostCalculators;
    Registry<IDamageReducible> damageReductionCalculators;
    Registry<IAppendableNumberOfHits> appendNumberOfHitsCalculators;
    Registry<IArmorIgnorable> armorIgnorers;
    Registry<ICriticalRateBoostable> criticalRateBoostCalculators;
    Registry<ICriticalAttackFixable> criticalAttackFixers;
    Registry<ICriticalDamageRateBoostable> criticalDamageRateBoostCalculators;
    Registry<ITargetTypeModifiable> targetTypeModifiers;
    Registry<IRandomTargetTypeModifiable> randomTargetTypeModifiers;
    Registry<IHealPowerBoostable> healPowerBoostCalculators;
    Registry<IHealTakenAmountBoostable> healTakenAmountBoostCalculators;
    Registry<IFactorSuccessRateBoostable> factorSuccessRateBoostCalculators;
    Registry<IFactorResistanceRateBoostable> factorResistanceRateBoostCalculators;
    Registry<IAttackEffectivityModifiable> attackEffectivityModifiers;
    Registry<ISkillDataModifiable> skillDataModifiers;
    Registry<ISkillLock> skillLocks;
    Registry<IBadConditionDamageBoostable> badConditionDamageBoostCalculators;
    Registry<IContinuousHealRateBoostable> continuousHealRateBoostCalculators;
    Registry<IElementGainBoostable> elementGainBoostCalculators;
    Registry<IAttackFixable> attackFixers;

    // Uses up one effect that lets the skill consume nothing, when there is something to consume.
    float CalculateElementConsumption(float consumption, Skill& skill, bool isIgnoreConsumptionWithoutComsumptionModification) const;
};

}  // namespace Orvane::Battle
