/*
 * Works out and applies damage and healing. Attack, Damage and Heal share one course: they add a
 * command effect first, ask whether the target can be affected and whether it succeeds, then
 * change the hit points and write the outcome into the effect. The formulas stand apart, so
 * CalculateDamage can also estimate a blow that isn't struck. Boosts come from the calculators of
 * the attacker, the target and the skill in use. Since asking a calculator may use it up, the
 * order and number of the questions are part of the result.
 */
#include "battle/skills/Damage.h"

#include "battle/Model.h"
#include "battle/Progress.h"
#include "battle/actions/Action.h"
#include "battle/actors/Character.h"
#include "battle/actors/Morva.h"
#include "battle/command/Effect.h"
#include "battle/skills/Skill.h"
#include "core/ListUtility.h"
#include "data/ElementUtility.h"
#include "tables/Battle.h"

namespace Orvane::Battle {
namespace {

using Calculators = ActionParameterCalculatorContainer;

// Null when there is no skill or it has no continuous skills, so that its current one is never
// asked for in vain. Callers have to check.
Calculators* CalculatorsOf(Skill* skill) {
    return skill && !skill->continuousSkills.empty() ? &skill->currentContinuousSkill().actionParameterCalculators : nullptr;
}

// What both the attacker and the skill it uses have to say.
struct Sides {
    Calculators* agent;
    Calculators* skill;
    Sides(Character& character, Action* action)
        : agent(character.actionParameterCalculators), skill(CalculatorsOf(action ? action->skill : nullptr)) {}

    // Adds up what both have to say, the skill being asked before the agent. Whoever is absent
    // adds 0.
    template <class Ask>
    float SkillFirst(Ask ask) const {
        return (skill ? ask(*skill) : 0.0f) + (agent ? ask(*agent) : 0.0f);
    }
    // Stops at the first yes: when the agent's calculators already agree, the skill's are not
    // asked and so spend nothing.
    template <class Ask>
    bool AgentThenSkill(Ask ask) const {
        return (agent && ask(*agent)) || (skill && ask(*skill));
    }
};

}  // namespace

namespace AttackProcessor {
namespace {

// One blow on its way. Who boosts or ignores something may count how often: ask for each factor once, in the
// order of `CalculateDamage`.
struct Blow {
    Action* action;
    Character& agent;
    Character& target;
    bool isEstimate;
    // Members are initialised in the order of their declaration, so this and the next one may use
    // the action, agent and target above. They must stay below them.
    Sides sides{agent, action};
    AttackEffectivity effectivity = agent.GetAttackEffectivityAgainst(target, action);
    const StatusValueContainer& own = agent.status->values;
    const StatusValueContainer& others = target.status->values;

    // Splits the value into its default and the change upon it, as only a drop is halved: a
    // default of 1000 lowered to 800 counts as 900, while one raised to 1200 counts in full.
    int32_t Attack() const {
        const StatusValue& attack = *own.GetStatusValueIntByType(StatusType::Attack);
        int32_t difference = attack.fixedValue - attack.fixedDefaultValue;
        if (difference < 0) difference = Truncate(float(difference) * 0.5f);  // debuffs count half
        return std::max(attack.fixedDefaultValue + difference, 0);
    }

    int32_t Defense() const {
        if (Ignores(ArmorType::None)) return 0;
        const StatusValue& defense = *others.GetStatusValueIntByType(StatusType::Defense);
        int32_t value = defense.fixedValue;
        const int32_t withoutBuffs = defense.GetFixedValueWithoutAppendant();
        // The ignorers of buffs are asked only if there is a buff to ignore, since asking may cost
        // them a use. Those that ignore all armor were asked above and leave nothing to work out.
        if (value > withoutBuffs && Ignores(ArmorType::BuffAppendant)) value = withoutBuffs;
        int32_t difference = value - defense.fixedDefaultValue;
        // A default of 1000 raised to 1200 counts as 1400, while one lowered to 900 stays 900.
        if (difference >= 1) difference *= 2;  // buffs count twice
        return std::max(defense.fixedDefaultValue + difference, 0);
    }

    // An attack of 1000 against a defense of 600 leaves 1000 - 300 = 700, and 700 * 0.12 + 1 = 85.
    // A defense twice the attack or more still gives 1, so the blow keeps a base to multiply.
    float StatusFactor() const {
        const int32_t attack = Attack();
        const int32_t defense = Defense();
        return std::max(float(attack) - 0.5f * float(defense), 0.0f) * 0.12f + 1.0f;
    }

    float ElementFactor() const { return float(WrappingMultiply(own.elementPower(), agent.GetElementAmountTruncated())) * 0.01f; }

    // The rate is a share to be added to 1. An estimate stops at the status values, because it may
    // have no action and must not use up any calculator.
    float DealingRate() const {
        float rate = own.GetRate(StatusType::DealingDamageBoostRate);
        if (isEstimate) return rate;
        auto boost = [&](Calculators& calculators) {
            return calculators.damageBoostCalculators.Sum(
                [&](IDamageBoostable& one) { return one.CalculateDamageBoostRate(action, &agent, &target); });
        };
        if (sides.skill) rate += boost(*sides.skill);
        if (sides.agent) rate += boost(*sides.agent);
        return rate;
    }

    float ReductionRate() const {
        float rate = others.GetRate(StatusType::ReceivingDamageReductionRate);
        if (isEstimate) return rate;
        // The action can be dereferenced here: CalculateDamage lets a null one through only for
        // estimates, which have returned by now.
        rate += CalculateReceivingDamageRate(action->skill, action, &agent, target);
        // Against a resisting target its own reduction adds to the rate and the attacker's boost
        // takes away from it. The weak case is handled in Power instead.
        if (effectivity == AttackEffectivity::Resist)
            rate += others.GetRate(StatusType::ElementEffectRateBadReduction) - own.GetRate(StatusType::ElementEffectRateBadBoost);
        return rate;
    }

    // Dealing and reduction are set off against each other before they become a factor: 0.3
    // dealing and 0.5 reduction give 0.8. The two are fetched in statements of their own to fix
    // which is asked first. Neither factor can fall below 0.
    float DamageRate() const {
        const float dealing = DealingRate();
        const float reduction = ReductionRate();
        return std::max(dealing + 1.0f - reduction, 0.0f) * std::max(CalculateDealingDamageRateAgainstMorva(agent, target), 0.0f);
    }

    // The boosts of all sources are added up before they multiply, and the result is cut to a
    // whole number before the battle coefficient comes in. Estimates keep the original power.
    int32_t Power(int32_t original) const {
        if (isEstimate) return original;
        float boost = sides.SkillFirst([&](Calculators& calculators) {
            return calculators.powerBoostCalculators.SumFromLast(
                [&](ISkillPowerBoostable& one) { return one.CalculateSkillPowerBoostRate(action, &agent, &target); });
        });
        if (effectivity == AttackEffectivity::Weak)
            boost += own.GetRate(StatusType::ElementEffectRateGoodBoost) - others.GetRate(StatusType::ElementEffectRateGoodReduction);
        return Truncate(float(original) * MathUtility::AdjustFloatingPointPrecision(std::max(boost + 1.0f, 0.0f)));
    }

    float EffectRate() const {
        switch (effectivity) {
            case AttackEffectivity::Weak: return ElementUtility::EffectRateGood();
            case AttackEffectivity::Resist: return ElementUtility::EffectRateBad();
            default: return ElementUtility::EffectRateNormal();
        }
    }

    // This is the whole factor and not just the extra share, hence the 1. It is asked only for
    // critical blows, so boosts of critical damage are left alone by the others.
    float CriticalRate() const {
        float boost = own.GetRate(StatusType::CriticalPowerBoostRate);
        auto sum = [&](Calculators& calculators) {
            return calculators.criticalDamageRateBoostCalculators.Sum(
                [&](ICriticalDamageRateBoostable& one) { return one.CalculateCriticalDamageBoostRate(action, &agent, &target); });
        };
        if (sides.skill) boost += sum(*sides.skill);
        if (sides.agent) boost += sum(*sides.agent);
        return boost + (Constant::Rate(BATTLECONSTANT::CriticalDamageBoostRate) + 1.0f);
    }

private:
    // An estimate ignores no armor, as finding out could use up a limited ignorer.
    bool Ignores(ArmorType type) const {
        return !isEstimate && sides.AgentThenSkill([&](Calculators& calculators) {
            return DetermineIgnorableArmor(type, calculators, action, &agent, &target);
        });
    }
};

}  // namespace

int32_t CalculateDamage(Action* action, Character& agent, Character* target, int32_t originalPower, bool isCritical, bool isInvincible,
                        bool isEstimate) {
    // An action may only be missing from an estimate of a blow that isn't critical, since that is
    // the one path that never looks into it. An invincible target returns before any calculator is
    // asked.
    if (!target || isInvincible || (!action && !(isEstimate && !isCritical))) return 0;
    const Blow blow{action, agent, *target, isEstimate};
    // These stand in statements of their own because C++ leaves the order within one expression
    // largely open, and the calculators must be asked in this one.
    const float status = blow.StatusFactor();
    const float rate = blow.DamageRate();
    const float power = float(blow.Power(originalPower)) * Constant::Rate(BATTLECONSTANT::BattleCoefficient);

    // With an element factor of 15, a status factor of 85, a power of 100 after the coefficient
    // and both rates at 1, this gives 100 * (15 + 85) = 10000. The grouping matters, since float
    // rounding can shift the truncated result by one.
    float damage = rate * (blow.EffectRate() * (power * (blow.ElementFactor() + status)));
    if (isCritical) damage *= blow.CriticalRate();
    if (agent.IsBrokenSubPart()) damage *= Constant::Rate(BATTLECONSTANT::DamageBoostRateOfNormalAttackOnPartBroken);
    return std::max(Truncate(damage), 0);
}

// Adds up reductions in two groups, those that can be ignored and those that can't. With 0.1 fixed
// and 0.2 ignorable the rate is 0.3, or 0.1 when the agent or the skill ignores reductions. The
// agent may be null, and then only the skill can ignore them.
float CalculateReceivingDamageRate(Skill* skill, Action* action, Character* agent, Character& target) {
    Calculators* ofSkill = CalculatorsOf(skill);
    auto sum = [&](Calculators* calculators, bool isIgnorable) {
        if (!calculators) return 0.0f;
        return calculators->damageReductionCalculators.SumFromLast([&](IDamageReducible& one) {
            // Both groups go through the same list, so IsIgnorable is asked in either pass, but a
            // reducer's rate only in the pass it belongs to.
            return one.IsIgnorable(action, agent, &target) == isIgnorable ? one.CalculateDamageReductionRate(action, agent, &target) : 0.0f;
        });
    };
    const float fixed = sum(ofSkill, false) + sum(target.actionParameterCalculators, false);
    const float ignorable = sum(ofSkill, true) + sum(target.actionParameterCalculators, true);
    auto ignores = [&](Calculators* calculators) {
        return calculators && DetermineIgnorableArmor(ArmorType::DamageReduction, *calculators, action, agent, &target);
    };
    // Ignorers are asked only when there is something above 0 to ignore, the agent's before the
    // skill's, and the skill's not at all if the agent's agree.
    if (!(ignorable > 0) || (agent && ignores(agent->actionParameterCalculators)) || ignores(ofSkill)) return fixed;
    return fixed + ignorable;
}

// A factor for the whole blow, 1 against anyone but a giant. The bonuses within each half are
// added, then the halves multiply: a rate of 1.5, a down factor of 1.2 and a bonus of 0.3 for
// broken parts give 1.5 * 1.5 = 2.25.
float CalculateDealingDamageRateAgainstMorva(const Character& agent, const Character& target) {
    if (!target.isMorva()) return 1;
    float rate = 1;
    if (agent.isMorva()) {
        rate = Constant::Rate(BATTLECONSTANT::DamageBoostRateFromMorvaToMorva);
        if (target.morvaPart->isMain()) rate += Constant::Rate(BATTLECONSTANT::DamageBoostRateFromMorvaToMainCore);
    } else if (target.morvaPart->isSub()) {
        rate = Constant::Rate(BATTLECONSTANT::DamageBoostRateFromCharacterToSubCore);
    }
    float down = 1;
    if (target.morvaPart->morva->isDown())
        down = Constant::Rate(agent.isMorva() ? BATTLECONSTANT::DamageBoostRateFromMorvaOnMorvaDown
                                              : BATTLECONSTANT::DamageBoostRateFromCharacterOnMorvaDown);
    // Applies whether or not the giant is down, on top of the 1 or of the constant chosen above.
    if (target.morvaPart->morva->IsAllSubPartsBroken()) down += Constant::Rate(BATTLECONSTANT::DamageBoostRateBonusOnAllSubPartsBroken);
    return rate * down;
}

float CalculateCriticalRate(Action& action, Character& agent, Character& target) {
    const Sides sides(agent, &action);
    auto isFixed = [&](Calculators& calculators) {
        return calculators.criticalAttackFixers.Any(
            [&](ICriticalAttackFixable& one) { return one.DetermineFixAttackCritical(&action, &target); });
    };
    // One fixer that agrees settles it, and no boost is asked after that.
    if (sides.AgentThenSkill(isFixed)) return 1;
    auto boost = [&](Calculators& calculators) {
        return calculators.criticalRateBoostCalculators.Sum(
            [&](ICriticalRateBoostable& one) { return one.CalculateCriticalBoostRate(&action, &agent, &target); });
    };
    // The boosts add to the basic rate instead of multiplying it. Nothing bounds the sum here, so
    // it may leave the range from 0 to 1.
    float rate = agent.status->values.GetRate(StatusType::CriticalRateBoost);
    if (sides.agent) rate += boost(*sides.agent);
    if (sides.skill) rate += boost(*sides.skill);
    return Constant::Rate(BATTLECONSTANT::CriticalRate) + rate;
}

bool DetermineCritical(Action& action, Character& agent, Character& target) {
    return action.random().RandBoolWithRate(CalculateCriticalRate(action, agent, target));
}

// Those that count their uses are asked last.
bool DetermineIgnorableArmor(ArmorType type, Calculators& calculators, Action* action, Character* agent, Character* target) {
    auto& ignorers = calculators.armorIgnorers;
    if (ignorers.IsEmpty()) return false;
    // Sorts the container's own entries in place, lower priority first, so the new order outlasts
    // this call.
    InsertionSort(ignorers.entries,
                  [](const IArmorIgnorable* a, const IArmorIgnorable* b) { return a->priority() > b->priority() ? 1 : -1; });
    for (bool isLimited : {false, true})
        if (ignorers.Any([&](IArmorIgnorable& one) {
                // The type and the limit are tested first, so that an ignorer meant for other
                // armor, or for the other pass, is never asked to decide and spends no use.
                return one.armorType() == type && one.hasActivationCountLimit() == isLimited &&
                       one.DetermineIgnorableArmor(action, agent, target);
            }))
            return true;
    return false;
}

float CalculateAvoidance(Action* action, Character& character) {
    return character.status->effects().avoidances.Sum([&](IAvoidable& one) { return one.CalculateAvoidanceRate(action, &character); });
}

// Returns whether the attack was carried out, not whether it hit: a miss and an invincible target
// both give true. Only a target that can't be attacked or a failed attempt gives false, and then
// OnAttacked isn't called.
bool Attack(IAttacker& attacker, Character& agent, Character& target, Character* originalTarget, IEffectContainer& effectContainer) {
    Action& action = attacker.action();
    EffectAttack* effect = attacker.CreateCommandEffect(action.command());
    effect->Set(&agent, &target);
    effect->originalTarget = originalTarget;
    effect->publisher = &agent;
    // Added before anything is decided, so that a blow without effect or success is recorded too.
    // From here on the effect is filled in through the pointer.
    effectContainer.AddEffect(effect);
    if (!attacker.CanAttack(target)) {
        effect->isNoEffect = true;
        return false;
    }
    if (!attacker.DetermineSuccess(&agent, target)) {
        effect->isFailure = true;
        return false;
    }
    const bool isHit = attacker.CalculateHit(target);
    int32_t damage = 0;
    bool isCritical = false;
    bool isInvincible = false;
    if (isHit) {
        const int32_t power = attacker.CalculatePower(agent, target);
        isInvincible = target.status->effectHandler->IsInvincible();
        effect->effectivity = agent.GetAttackEffectivityAgainst(target, &action);
        // Has to be settled before the damage, which takes the critical factor only if this is
        // true.
        isCritical = attacker.DetermineCritical(agent, target);
        // FixDamageAmount has the last word, even over the 0 that an invincible target gets from
        // CalculateDamage.
        damage = attacker.FixDamageAmount(CalculateDamage(&action, agent, &target, power, isCritical, isInvincible, false), &agent, target);
        const int32_t before = target.status->hp;
        target.TakeDamageByAction(damage, &agent, action, effect->effectivity);
        effect->hpLeft = target.status->hp;
        // Only a blow that takes the target from above 0 to below 1 registers the death, so
        // hitting someone already down doesn't register it again.
        if (before > 0 && target.status->hp < 1) action.command().RegisterDead(&target);
        agent.CauseDamage(damage, target, isCritical, effect->effectivity);
    }
    attacker.OnAttacked(target, damage, isHit);
    effect->SetDamage(damage, isCritical, !isHit);
    // The agent stands in as publisher while the blow is worked out; now the action's own
    // publisher takes over.
    effect->publisher = &action.publisher;
    effect->isNoEffect = isInvincible;
    return true;
}

}  // namespace AttackProcessor

namespace DamageProcessor {

// Like Attack, but for an amount that is already known: no power, critical or element comes into
// it, and the agent may be null. The return value follows the same rule.
bool Damage(IDamager& damager, int32_t damageAmount, Character* agent, Character& target, Character* originalTarget,
            IEffectContainer& effectContainer) {
    Command& command = effectContainer.command();
    EffectAttack* effect = damager.CreateCommandEffect(command);
    effect->Set(agent, &target);
    effect->originalTarget = originalTarget;
    effect->publisher = agent;
    effectContainer.AddEffect(effect);
    if (!damager.CanAttack(target)) {
        effect->isNoEffect = true;
        return false;
    }
    if (!damager.DetermineSuccess(agent, target)) {
        effect->isFailure = true;
        return false;
    }
    const bool isHit = damager.CalculateHit(target);
    int32_t damage = 0;
    bool isInvincible = false;
    if (isHit) {
        isInvincible = target.status->effectHandler->IsInvincible();
        // An invincible target sends 0 into FixDamageAmount, which may still change it. The result
        // is then kept from going negative, as that would heal.
        damage = std::max(damager.FixDamageAmount(isInvincible ? 0 : damageAmount, agent, target), 0);
        target.TakeDamage(damage, agent, agent, &command, AttackEffectivity::Normal, damager.isAccumulable());
        effect->hpLeft = target.status->hp;
        if (target.status->hp < 1) command.RegisterDead(&target);
        // Damage to oneself or an ally lowers hit points but is not credited to the agent.
        if (agent && agent->IsEnemy(&target)) agent->CauseDamage(damage, target, false, AttackEffectivity::Normal);
    }
    damager.OnAttacked(target, damage, isHit);
    effect->SetDamage(damage, false, !isHit);
    effect->isNoEffect = isInvincible;
    return true;
}

// Leaves at least 1 hit point to a target that has any: with 500 left, 400 stays 400, while 500
// and 600 both become 499.
int32_t ClampDamageAmountToSurvive(int32_t damageAmount, const Character& target) {
    return damageAmount < target.status->hp ? damageAmount : target.status->hp - 1;
}

// Damage as a share of the maximum hit points, with separate boosts for the amount and its limit.
// For 10000 hit points, a rate of 0.1 and a boost of 0.5 it is 1500; a maximum of 1000 with a
// limit boost of 0.25 holds it at 1250. A maximum below 1 means no limit.
int32_t CalculateBadConditionDamageAmount(Character& target, float damageRate, int32_t maximumDamage) {
    const auto& boosts = target.actionParameterCalculators->badConditionDamageBoostCalculators;
    const float boost =
        1.0f + boosts.Sum([&](IBadConditionDamageBoostable& one) { return one.CalculateBadConditionDamageBoostRate(nullptr, &target); });
    const float limitBoost = 1.0f + boosts.Sum([&](IBadConditionDamageBoostable& one) {
        return one.CalculateBadConditionDamageLimitBoostRate(nullptr, &target);
    });
    const int32_t amount = Truncate(boost * (float(target.status->hpMax()) * damageRate));
    return maximumDamage < 1 ? amount : MathUtility::Clamp(amount, 0, Truncate(float(maximumDamage) * limitBoost));
}

}  // namespace DamageProcessor

namespace HealProcessor {

bool Heal(IHealer& healer, Character* agent, Character& target, Character* originalTarget, IEffectContainer& effectContainer,
          Action* currentAction) {
    EffectHeal* effect = healer.CreateHealCommandEffect(effectContainer.command());
    effect->Set(agent, &target);
    effect->originalTarget = originalTarget;
    effectContainer.AddEffect(effect);
    if (!healer.CanHeal(target)) {
        effect->isNoEffect = true;
        return false;
    }
    // Without success the amount isn't calculated at all. Both a failed attempt and an amount of 0
    // end as a failure.
    int32_t amount = healer.DetermineSuccess(agent, target) ? healer.CalculateHealAmount(agent, target) : 0;
    if (amount <= 0) {
        effect->isFailure = true;
        return false;
    }
    float boost = 1.0f + target.actionParameterCalculators->healTakenAmountBoostCalculators.Sum([&](IHealTakenAmountBoostable& one) {
        return one.CalculateHealTakenAmountBoost(currentAction, agent, &target);
    });
    // The target's boost comes after the check for failure, so a heal that it brings down to 0
    // still counts as carried out. A boost below -1 can't turn healing into damage.
    amount = Truncate(float(amount) * std::max(boost, 0.0f));
    // The agent is told before the hit points change, the other way round from Attack, so here it
    // still sees the target as it was before the heal.
    if (agent) agent->CauseHeal(amount, target, currentAction);
    target.TakeHeal(amount, agent, currentAction);
    effect->healAmount = amount;
    effect->hpLeft = target.status->hp;
    effectContainer.command().FixCurrentEffect();  // what the heal itself brought about
    healer.OnHealed(target, amount);
    return true;
}

int32_t CalculateHealPower(int32_t power, Character& agent, Character& target, Action* action) {
    const Sides sides(agent, action);
    auto boost = [&](Calculators& calculators) {
        return calculators.healPowerBoostCalculators.Sum(
            [&](IHealPowerBoostable& one) { return one.CalculateHealPowerBoost(action, &agent, &target); });
    };
    // Boosts of the agent and the skill are added up, not multiplied: 0.25 from each makes a power
    // of 200 into 300.
    float rate = 1.0f + (sides.agent ? boost(*sides.agent) : 0.0f);
    if (sides.skill) rate += boost(*sides.skill);
    return std::max(Truncate(float(power) * rate), 0);
}

// The target plays no part in this. With a coefficient of 1, a power of 100, a resilience of 500
// and an element product of 900, it is 100 * (30 + 1 + 9) = 4000.
int32_t CalculateHealAmountByPower(int32_t power, const Character& agent) {
    const StatusValueContainer& values = agent.status->values;
    const int32_t elementPower = WrappingMultiply(values.elementPower(), agent.GetElementAmountTruncated());
    return std::max(Truncate((float(power) * Constant::Rate(BATTLECONSTANT::BattleCoefficient)) *
                             ((float(values.resilience()) * 0.06f + 1.0f) + float(elementPower) * 0.01f)),
                    0);
}

int32_t CalculateHealAmountByRate(float rate, const Character& target) { return Truncate(float(target.status->hpMax()) * rate); }

// A share to be added to a rate, drawn only from the agent's calculators; those of the skill and
// the target are not asked.
float CalculateContinuousHealRateBoostByCauser(Character& agent, Character& target, Factor& factor) {
    return agent.actionParameterCalculators->continuousHealRateBoostCalculators.Sum(
        [&](IContinuousHealRateBoostable& one) { return one.CalculateHealRateBoost(&agent, &target, factor); });
}

}  // namespace HealProcessor

}  // namespace Orvane::Battle
