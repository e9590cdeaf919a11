// Factors that take hit points: by a power, by a share of them, or all.
#include "battle/Model.h"
#include "battle/Progress.h"
#include "battle/actions/Action.h"
#include "battle/actors/Morva.h"
#include "battle/factors/Placing.h"
#include "battle/skills/Damage.h"
#include "battle/skills/TargetUtility.h"
#include "tables/Battle.h"

namespace Orvane::Battle {
namespace {

// --- By a power, as the skill itself strikes

class AbstractAttackFactor : public Factor, public IAttacker {
public:
    using Factor::Factor;
    bool IsTriggerTypeMatched(FactorTriggerType trigger) const override { return trigger == FactorTriggerType::AfterHitOnSkill; }
    // While the action has a taunter, a factor with a target type of its own strikes the skill's
    // EnemySingle list instead of the list passed in. One that is SameAsSkill already follows the
    // skill and is left alone, as is any list when the skill has no EnemySingle one.
    std::vector<Character*> AdjustTargetList(std::vector<Character*> list) override {
        if (!currentAction || !currentAction->targetInfo->taunter || data.targetType() == TargetType::SameAsSkill) return list;
        const auto* single = currentAction->targetInfo->GetTargetListByType(TargetType::EnemySingle);
        return single ? *single : list;
    }
    // A missed action still leaves an effect behind, marked as having none, and no damage is
    // worked out for it.
    void CreateEffectOnActionMissed(Character& self, Character& target) override {
        EffectAttack* effect = CreateCommandEffect(currentCommand());
        SetupCommandEffect(*effect, &self, &target);
        effect->isNoEffect = true;
    }
    // The factor hands itself over as the attacker, and the processor works through its overrides.
    // Several of those use currentAction without a check, so the test here has to come before the
    // call.
    bool Activate(Character& self, Character& target) override {
        return currentAction && AttackProcessor::Attack(*this, self, target, currentOriginalTarget, *currentEffectContainer);
    }

    Action& action() override { return *currentAction; }
    bool isAccumulable() const override { return true; }
    EffectAttack* CreateCommandEffect(Command&) override {
        EffectAttack* effect = CreateEffect();
        effect->messageOnActivate = data->messageOnBegin;
        return effect;
    }
    bool CanAttack(Character&) override { return true; }
    bool DetermineSuccess(Character*, Character&) override { return true; }
    bool CalculateHit(Character& target) override { return currentAction->CalculateHit(target); }
    bool DetermineCritical(Character& agent, Character& target) override {
        return AttackProcessor::DetermineCritical(*currentAction, agent, target);
    }
    int32_t FixDamageAmount(int32_t damageAmount, Character*, Character&) override { return damageAmount; }
    void OnAttacked(Character& attacked, int32_t damageAmount, bool isHit) override {
        currentAction->OnAttacked(attacked, damageAmount, isHit);
    }

protected:
    virtual EffectAttack* CreateEffect() { return arena.New<EffectAttack>(); }
};

// Hits whom the skill has hit, and those for whom it never rolled.
class AttackFactor : public AbstractAttackFactor {
public:
    using AbstractAttackFactor::AbstractAttackFactor;
    bool isAttacked() const override { return true; }
    int32_t CalculatePower(Character&, Character&) override { return data.GetIntParameter(0); }
    // The skill's recorded roll is looked up rather than made again, so the factor cannot miss a
    // target that the skill has hit, or the reverse. Targets are matched by address.
    bool CalculateHit(Character& target) override {
        const auto& rolls = currentAction->targetInfo->isHitByTarget;
        auto roll = std::find_if(rolls.begin(), rolls.end(), [&](auto& known) { return known.first == &target; });
        return roll == rolls.end() || roll->second;
    }
};

// --- All of them. Who resists takes the whole skill's power in one critical hit instead.

class FatalWoundFactor : public AbstractAttackFactor {
public:
    using AbstractAttackFactor::AbstractAttackFactor;
    bool Activate(Character& self, Character& target) override { return Wound(self, target); }
    bool CanAttack(Character& target) override { return currentAction && target.status->hp > 0; }
    // The boost is added to the base rate, not multiplied: 0.3 with a boost of 0.1 gives 0.4. The
    // agent is dereferenced, so it must not be null here.
    bool DetermineSuccess(Character* agent, Character& target) override {
        return GetRandom(agent, &target)
            ->RandBoolWithRate(data.GetFloatParameter(0) + CalculateSuccessRateBoost(*agent, target, currentAction));
    }
    bool DetermineCritical(Character&, Character&) override { return true; }
    int32_t CalculatePower(Character&, Character&) override {
        const Data::Skill& row = currentAction->skill->currentData();
        // The count is held to the powers that the row really lists. Three hits with powers 50 and
        // 30 give 80, and two hits with 50, 30 and 20 give 80 as well.
        const size_t hits = std::min<size_t>(row->numberOfHits, row->powerOnHits.size());
        return std::accumulate(row->powerOnHits.begin(), row->powerOnHits.begin() + ptrdiff_t(hits), 0);
    }

protected:
    EffectAttack* CreateEffect() override { return arena.New<EffectFatalWound>(); }
    // Works in two ways. A target with resistance goes through the ordinary attack, where
    // DetermineCritical and CalculatePower of this class shape the blow. Any other target is
    // killed outright or left unharmed, without a damage calculation. CanAttack and
    // DetermineSuccess are virtual, so a derived factor can change who dies and keep the rest.
    bool Wound(Character& self, Character& target) {
        if (currentAction && target.status->effectHandler->HasInstantDeathResistance()) {
            currentAction->isCalculatingFatalWound = true;
            // The qualified call matters: a plain Activate would be dispatched back to Wound and
            // recurse without end. The flag around it is up for this one attack and has to come
            // down again, because the action goes on to other targets and factors.
            const bool isAttacked = AbstractAttackFactor::Activate(self, target);
            currentAction->isCalculatingFatalWound = false;
            return isAttacked;
        }
        // Added before any test, so that a refusal shows too: isNoEffect for a target that cannot
        // be attacked, isFailure for a lost roll.
        auto* effect = AddCommandEffect<EffectFatalWound>(&self, &target);
        // CanAttack also turns away a null currentAction, which the OnAffected call at the end
        // relies on. An override has to keep that test.
        if (!CanAttack(target)) {
            effect->isNoEffect = true;
            return false;
        }
        if (!DetermineSuccess(&self, target)) {
            effect->isFailure = true;
            return false;
        }
        effect->isInstantDeath = true;
        target.DieInstantly(&self, &currentCommand());
        // Read only after DieInstantly, since the result is what counts: the target is registered
        // as dead just when its hit points are really empty. The wound is reported as a success
        // either way.
        effect->hpLeft = target.status->hp;
        if (target.status->IsHPEmpty()) currentCommand().RegisterDead(&target);
        currentAction->OnAffected(target);
        return true;
    }
};

// Of all parts of a Morva that a condition chooses.
class FatalWoundWithConditionFactor : public FatalWoundFactor {
public:
    using FatalWoundFactor::FatalWoundFactor;
    void Setup() override {
        FatalWoundFactor::Setup();
        // Built after the base setup, from the parameter at index 1. It may be null, which
        // Activate allows for.
        factorOnSuccess = CreateInnerFactor(FactorOnSuccess);
    }
    bool Activate(Character& self, Character& target) override {
        if (!currentAction) return false;
        if (target.isMorva()) CreateComplexCommandEffect();
        bool isSuccess = false;
        // The |= does not short-circuit, so Wound runs for each part visited even after one has
        // succeeded. With results false, true, false the whole is a success, and the inner factor
        // then runs once, on the original target and not on the part.
        TargetUtility::ProcessActiveMorvaParts(target, {}, [&](Character& part) { isSuccess |= Wound(self, part); });
        if (isSuccess && factorOnSuccess) ActivateFactor(*factorOnSuccess, self, target);
        return isSuccess;
    }
    // Replaces the random roll of the base: a part that matches the condition is sure to succeed,
    // and with no condition nobody does.
    bool DetermineSuccess(Character*, Character& target) override {
        Condition* condition = ConditionAt(Victims);
        return condition && condition->IsCharacterMatched(&target);
    }
    int32_t FixDamageAmount(int32_t damageAmount, Character*, Character& target) override {
        if (!target.isMorva()) return damageAmount;
        // Being down is tested first, so main and other parts share one rate while the Morva is
        // down, and the difference between them counts only while it stands. The direct kill in
        // Wound never asks for this amount; it concerns the attack made on a resistant target.
        const uint32_t rate = target.morvaPart->morva->isDown() ? BATTLECONSTANT::EngravedMarkDamageBoostRateMorvaMainPartOnMorvaDown
                              : target.morvaPart->isMain()      ? BATTLECONSTANT::EngravedMarkDamageBoostRateMorvaMainPart
                                                                : BATTLECONSTANT::EngravedMarkDamageBoostRateMorvaSubPart;
        return std::max(Truncate(float(damageAmount) * Constant::Rate(rate)), 0);
    }

private:
    Factor* factorOnSuccess = nullptr;
    enum { Victims, FactorOnSuccess };
};

// Kills without a roll and, unlike the wounds above, without needing an action, because it may
// also be triggered as the battle sets things up.
class InstantDeathFactor : public Factor {
public:
    using Factor::Factor;
    bool IsTriggerTypeMatched(FactorTriggerType trigger) const override {
        return trigger == FactorTriggerType::Initialized || trigger == FactorTriggerType::AfterHitOnSkill;
    }
    bool Activate(Character& self, Character& target) override {
        auto* effect = AddCommandEffect<EffectInstantDeath>(&self, &target);
        const bool isInitializing = self.model.stateId() == StateId::WaveBegin;
        // Any one of three reasons is enough against a living target: the wave is beginning,
        // parameter 0 is set, or there is no resistance. A resistant target therefore dies at the
        // start of a wave, but later only if the parameter is set.
        const bool isDying = target.IsAlive() && target.status->hp > 0 &&
                             (isInitializing || data.GetBoolParameter(0) || !target.status->effectHandler->HasInstantDeathResistance());
        if (!isDying) {
            effect->isNoEffect = true;
            return false;
        }
        target.DieInstantly(&self, &currentCommand());
        effect->hpLeft = target.status->hp;
        if (target.status->IsHPEmpty()) currentCommand().RegisterDead(&target);
        effect->isDeadOnInitialized = isInitializing;
        // The |= can only set the mark. A death later in the battle leaves an earlier mark as it
        // was.
        target.isSlave |= isInitializing;
        // There may be no action when the trigger is Initialized, hence the test.
        if (currentAction) currentAction->OnAffected(target);
        return true;
    }
};

// --- By a share. It never kills.

class DamageByRateFactor : public Factor, public IDamager {
public:
    // One class serves two categories, and the table at the end chooses with isRolled. Without the
    // roll the SuccessRate parameter is never read, so a row need not have it.
    DamageByRateFactor(Arena& arena, Data::Factor data, bool isRolled) : Factor(arena, data), isRolled(isRolled) {}
    bool IsTriggerTypeMatched(FactorTriggerType trigger) const override { return trigger == FactorTriggerType::AfterHitOnSkill; }
    bool Activate(Character& self, Character& target) override {
        const int32_t maximum = data.GetIntParameter(Maximum);
        // The share is of the maximum hit points, not of those left. At a rate of 0.25, a maximum
        // of 1001 gives 250 after truncation; a cap of 200 lowers that to 200, and a cap of 0
        // means none.
        int32_t amount = Truncate(data.GetFloatParameter(Rate) * float(target.status->hpMax()));
        if (maximum >= 1) amount = MathUtility::Clamp(amount, 0, maximum);
        return DamageProcessor::Damage(*this, amount, &self, target, currentOriginalTarget, *currentEffectContainer);
    }
    bool isAccumulable() const override { return true; }
    EffectAttack* CreateCommandEffect(Command&) override {
        auto* effect = arena.New<EffectAttack>();
        effect->messageOnActivate = data->messageOnBegin;
        effect->isDisabledOnFailure = isRolled;
        return effect;
    }
    bool CanAttack(Character& target) override { return !target.status->IsHPEmpty(); }
    bool DetermineSuccess(Character* agent, Character& target) override {
        // Returns before GetRandom, so the sure variant draws no random number and adds no change
        // of direction.
        if (!isRolled) return true;
        if (!GetRandom(agent, &target)->RandBoolWithRate(data.GetFloatParameter(SuccessRate))) return false;
        // Reached only after a won roll: the agent's own directions are switched to pattern 1 by a
        // side effect of the command, set to apply before the play.
        auto* effect = arena.New<EffectChangeDirectionPattern>();
        effect->Set(agent, agent);
        effect->pattern = 1;
        effect->isSkillDirection = effect->isAppliedOnBeforePlay = true;
        currentCommand().AddSideEffect(effect);
        return true;
    }
    bool CalculateHit(Character&) override { return true; }
    // The cap in Activate limits the share; this second limit depends on the target's hit points
    // and is what keeps it alive.
    int32_t FixDamageAmount(int32_t damageAmount, Character*, Character& target) override {
        return DamageProcessor::ClampDamageAmountToSurvive(damageAmount, target);
    }
    void OnAttacked(Character& attacked, int32_t damageAmount, bool) override {
        if (currentAction) currentAction->OnDamaged(attacked, damageAmount);
    }

private:
    // Indexes into the row's parameters. Their order has to agree with the parameter strings in
    // the table at the end, such as "%i%" for rate, maximum and success rate.
    enum { Rate, Maximum, SuccessRate };
    const bool isRolled;
};

// --- What an earlier effect has stored

class AttackByAccumulatedDamageFactor : public Factor {
public:
    using Factor::Factor;
    bool isAttacked() const override { return true; }
    // Nothing happens on activation, because the damage is dealt by the action that CreateAction
    // makes, against the target that CreateActionTarget finds.
    bool Activate(Character&, Character&) override { return false; }
    Action* CreateAction(Skill& skill, ActionTiming timing, bool createsCommandOnFailure) override;
    ActionTarget* CreateActionTarget(Action& action) override;

    static IDamageAccumulator* GetDamageAccumulator(const Character& causer, const Character& bearer) {
        // Both tests matter: the store must be this causer's own, and it must hold at least 1, so
        // an empty one is passed over as if it were not there.
        return bearer.status->effects().damageAccumulators.Find(
            [&](IDamageAccumulator& one) { return one.causer() == &causer && one.damageAmount() >= 1; });
    }
};

// Aims at whoever bears the publisher's stored damage, whatever target type was asked for. The
// empty overrides keep a taunter or scapegoat from being chosen here in place of the bearer, and
// the hit count is fixed at one.
class AttackByAccumulatedDamageActionTarget : public ActionTarget {
public:
    using ActionTarget::ActionTarget;

protected:
    TargetType ModifyTargetType(ActionParameterCalculatorContainer&, TargetType) override { return type = TargetType::EnemySingle; }
    void SelectTaunter() override {}
    void SetSingleScapegoat(Character*) override {}
    Character* GetSkillTarget() override { return GetBearer(); }
    std::optional<Targets> CreateTargetListInternal(TargetType) override {
        return GetBearer() ? std::optional(Targets{GetBearer()}) : std::nullopt;
    }
    int32_t EstimateNumberOfHits() override { return 1; }
    int32_t CalculateNumberOfHits(Character*) override { return 1; }
    void CloneTargetListByHit() override {}

private:
    Character* GetBearer() {
        // A bearer once found is kept, so all later questions get the same character. A search
        // that finds nobody is not remembered and runs again at the next call.
        if (bearer) return bearer;
        for (const Character* enemy : opposingTeam().survivorsOnField)
            if (const auto* accumulator = AttackByAccumulatedDamageFactor::GetDamageAccumulator(action.publisher, *enemy)) {
                if (action.skill->CanTarget(accumulator->bearer())) bearer = accumulator->bearer();  // of a Morva, one part
                break;
            }
        return bearer;
    }
    Character* bearer = nullptr;
};

// Pays out the stored damage in a single blow. It is its own damager, so the overrides below
// answer DamageProcessor, while Attack supplies the amount.
class AttackByAccumulatedDamageAction : public Action, public IDamager {
public:
    AttackByAccumulatedDamageAction(Skill& skill, ActionTiming timing, bool createsCommandOnFailure, const Data::Factor& row)
        : Action(skill, timing, createsCommandOnFailure), row(row) {
        // StatusEffectWithReaction::IsReactable turns such an action away.
        isReactable = false;
    }
    bool isAccumulable() const override { return false; }
    EffectAttack* CreateCommandEffect(Command&) override { return model.arena.New<EffectAttack>(); }
    bool CanAttack(Character& target) override { return target.IsAlive(); }
    bool DetermineSuccess(Character*, Character&) override { return true; }
    bool CalculateHit(Character& target) override {
        // The chance to hit is what avoidance leaves over: an avoidance of 0.1 hits at a rate of
        // 0.9. The roll uses the target's random source.
        return target.random().RandBoolWithRate(1.0f - AttackProcessor::CalculateAvoidance(this, target));
    }
    int32_t FixDamageAmount(int32_t damageAmount, Character*, Character&) override {
        const int32_t maximum = row.GetIntParameter(Maximum);
        return maximum >= 1 ? std::min(damageAmount, maximum) : damageAmount;
    }
    void OnAttacked(Character& attacked, int32_t damageAmount, bool isHit) override {
        Action::OnAttacked(attacked, damageAmount, isHit);
        // Told after the base has handled the attack, and whether or not it hit. It is the
        // accumulator that Attack looked up, so that member must be set before the damage is
        // dealt.
        if (accumulator) accumulator->OnAttacked(*this);
    }

protected:
    void Attack(int, int32_t, Character&, Character& originalTarget, IEffectContainer& container) override {
        accumulator = AttackByAccumulatedDamageFactor::GetDamageAccumulator(publisher, originalTarget);
        const float rate = row.GetFloatParameter(Rate);
        int32_t amount = accumulator ? accumulator->damageAmount() : 0;
        // A rate of 0 means the full amount, not none. With 3000 stored, a rate of 1.5 gives 4500,
        // which FixDamageAmount then lowers to a maximum of 4000, if that is set. Without an
        // accumulator the amount is 0 and still goes through Damage.
        if (rate > 0) amount = Truncate(float(amount) * rate);
        DamageProcessor::Damage(*this, std::max(amount, 0), &publisher, originalTarget, &originalTarget, container);
    }

private:
    const Data::Factor row;
    IDamageAccumulator* accumulator = nullptr;
    enum { Rate, Maximum };
};

Action* AttackByAccumulatedDamageFactor::CreateAction(Skill& skill, ActionTiming timing, bool createsCommandOnFailure) {
    return arena.Make<AttackByAccumulatedDamageAction>(skill, timing, createsCommandOnFailure, data);
}
ActionTarget* AttackByAccumulatedDamageFactor::CreateActionTarget(Action& action) {
    return arena.New<AttackByAccumulatedDamageActionTarget>(action);
}

using Category = FACTORCATEGORY;
// Ties each category to the class that carries it out. Where a string follows, its signs stand in
// the order of the parameters, % for one read as a float and i for an integer, so a change to a
// class's indexes needs the same change here.
const FactorCategories attacks{
    {Category::Attack, Makes<AttackFactor>, "i"},
    {Category::FatalWound, Makes<FatalWoundFactor>, "%"},
    {Category::FatalWoundWithCondition, Makes<FatalWoundWithConditionFactor>},
    {Category::InstantDeath, Makes<InstantDeathFactor>},
    {Category::DamageByRate, Makes<DamageByRateFactor, false>, "%i"},
    {Category::DamageByRateWithDecision, Makes<DamageByRateFactor, true>, "%i%"},
    {Category::AttackByAccumulatedDamage, Makes<AttackByAccumulatedDamageFactor>, "%i"},
};

}  // namespace
}  // namespace Orvane::Battle
