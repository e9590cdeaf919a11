// Damage and heals: how much, and what it does to hit points, statistics and the command.
#pragma once

#include "battle/Calculators.h"

namespace Orvane::Battle {

struct EffectAttack;
struct EffectHeal;

// What DamageProcessor::Damage asks of a source of damage. The agent comes as a pointer here, so
// an implementation has to allow for null before it reads from it.
struct IDamager {
    virtual bool isAccumulable() const = 0;
    virtual EffectAttack* CreateCommandEffect(Command& command) = 0;
    virtual bool CanAttack(Character& target) = 0;
    virtual bool DetermineSuccess(Character* agent, Character& target) = 0;
    virtual bool CalculateHit(Character& target) = 0;
    virtual int32_t FixDamageAmount(int32_t damageAmount, Character* agent, Character& target) = 0;
    virtual void OnAttacked(Character& attacked, int32_t damageAmount, bool isHit) = 0;
};

// Adds what an attack needs beyond plain damage: its action, its power and whether it is critical.
// These take the agent by reference, so there must be one. As it is also an IDamager, the same
// object can be handed to DamageProcessor::Damage.
struct IAttacker : IDamager {
    virtual Action& action() = 0;
    virtual bool DetermineCritical(Character& agent, Character& target) = 0;
    virtual int32_t CalculatePower(Character& agent, Character& target) = 0;
};

// Not related to IDamager, though DetermineSuccess has the same signature in both. A class that
// implements both interfaces would answer both with one override.
struct IHealer {
    virtual EffectHeal* CreateHealCommandEffect(Command& command) = 0;
    virtual bool CanHeal(Character& target) = 0;
    virtual bool DetermineSuccess(Character* agent, Character& target) = 0;
    virtual int32_t CalculateHealAmount(Character* agent, Character& target) = 0;
    virtual void OnHealed(Character& target, int32_t healAmount) = 0;
};

// All of it in single precision, in the order in which it stands.
namespace AttackProcessor {
bool Attack(IAttacker& attacker, Character& agent, Character& target, Character* originalTarget, IEffectContainer& effectContainer);

// An estimate needs no action and leaves out what only an action can tell.
int32_t CalculateDamage(Action* action, Character& agent, Character* target, int32_t originalPower, bool isCritical, bool isInvincible,
                        bool isEstimate);
bool DetermineCritical(Action& action, Character& agent, Character& target);
// The rate as a number, from the same arguments with which DetermineCritical gives a yes or no.
float CalculateCriticalRate(Action& action, Character& agent, Character& target);
float CalculateReceivingDamageRate(Skill* skill, Action* action, Character* agent, Character& target);
float CalculateDealingDamageRateAgainstMorva(const Character& agent, const Character& target);
bool DetermineIgnorableArmor(ArmorType type, ActionParameterCalculatorContainer& calculators, Action* action, Character* agent,
                             Character* target);
float CalculateAvoidance(Action* action, Character& character);
}  // namespace AttackProcessor

// Of an amount that is known already.
namespace DamageProcessor {
// The amount is an argument, so an IDamager is enough and no power is asked for.
bool Damage(IDamager& damager, int32_t damageAmount, Character* agent, Character& target, Character* originalTarget,
            IEffectContainer& effectContainer);
// The target is const: its hit points stay as they are, and the caller has to use the amount
// returned.
int32_t ClampDamageAmountToSurvive(int32_t damageAmount, const Character& target);
int32_t CalculateBadConditionDamageAmount(Character& target, float damageRate, int32_t maximumDamage);
}  // namespace DamageProcessor

namespace HealProcessor {
bool Heal(IHealer& healer, Character* agent, Character& target, Character* originalTarget, IEffectContainer& effectContainer,
          Action* currentAction);
int32_t CalculateHealPower(int32_t power, Character& agent, Character& target, Action* action);
int32_t CalculateHealAmountByPower(int32_t power, const Character& agent);
// Takes no agent, unlike the amount by power: the rate and the target are its only arguments.
int32_t CalculateHealAmountByRate(float rate, const Character& target);
float CalculateContinuousHealRateBoostByCauser(Character& agent, Character& target, Factor& factor);
}  // namespace HealProcessor

}  // namespace Orvane::Battle
