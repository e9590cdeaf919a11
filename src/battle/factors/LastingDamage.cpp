// Damage that comes later: at turns' ends, on heals, thrown back, stored; avoidance; and answers with a skill.
#include "battle/Model.h"
#include "battle/Progress.h"
#include "battle/actions/Action.h"
#include "battle/actors/Elements.h"
#include "battle/actors/Morva.h"
#include "battle/effects/Support.h"
#include "battle/factors/Placing.h"
#include "battle/skills/TargetUtility.h"

namespace Orvane::Battle {
namespace {

// --- By a rate of the maximum. It never kills.

class StatusEffectDamage : public StatusEffect {
public:
    using Attacker = StatusEffectDamageAttacker;
    StatusEffectDamage(StatusEffectFactor& factor, Character& target, Attacker::Kind kind)
        : StatusEffect(factor, target), attacker(target.model, kind) {}
    void BeginInternal() override {}

protected:
    // The rate is taken of the target's maximum HP and cut to a whole number, then capped, but
    // only if Maximum is at least 1. With 2000 HP and a rate of 0.25 the amount is 500; a Maximum
    // of 300 makes it 300, and a Maximum of 0 leaves it at 500.
    void Damage(Character& target, IEffectContainer& container, Action* action) {
        const int32_t maximum = sourceFactor->data.GetIntParameter(Maximum);
        int32_t amount = Truncate(float(target.status->hpMax()) * sourceFactor->data.GetFloatParameter(Rate));
        if (maximum >= 1) amount = MathUtility::Clamp(amount, 0, maximum);
        // The attacker is one member used again for each hit, so the action is set every time,
        // null included. Otherwise a hit without an action could still carry the action of an
        // earlier one.
        attacker.currentAction = action;
        DamageProcessor::Damage(attacker, amount, causer, target, &target, container);
    }

private:
    Attacker attacker;
    enum { Rate, Maximum };
};

class StatusEffectContinuousDamage : public StatusEffectDamage {
public:
    StatusEffectContinuousDamage(StatusEffectFactor& factor, Character& target)
        : StatusEffectDamage(factor, target, Attacker::Kind::ContinuousWithHitEffect) {}
    // Each active part that the effect applies to takes damage reckoned from its own maximum HP,
    // and all of it goes into one container. Nothing is dealt while the effect is disabled or its
    // bearer is off the field. The steps go in rounds: first all the damage, then the elements,
    // then the command's work on what was damaged, and last the notice to each part.
    void OnTurnEnd() override {
        // A party that has just risen is spared.
        if (!enabled || !character->isOnField || (model().progress->isContinueProcess && character->team.isPlayerTeam())) return;
        Command& command = *model().stateCommand();
        IEffectContainer& container = GetEffectContainer(command);
        // The parts are kept for the last loop, because their statuses hear of the change only
        // after every part has been hit and the command has dealt with it.
        std::vector<Character*> damaged;
        TargetUtility::ProcessActiveMorvaParts(*character, appliesTo, [&](Character& part) {
            Damage(part, container, nullptr);
            damaged.push_back(&part);
        });
        // This runs once for the whole turn's end, not once for each part, and is left out when
        // there is no causer.
        if (causer) ElementModifier(model()).RunElementModification(*causer, command, command);
        command.ProcessOnDamaged();
        for (Character* part : damaged) part->status->OnChangedWithoutAction();
    }
};

// Of several, the one with the highest rate stays.
class StatusEffectDamageOnTakenHeal : public OneOfAKind<StatusEffectDamage> {
public:
    StatusEffectDamageOnTakenHeal(StatusEffectFactor& factor, Character& target) : OneOfAKind(factor, target, Attacker::Kind::Plain) {}
    // Effects of the same category share a key, so they compete on one target, and the priority
    // below decides between them.
    uint32_t uniqueKey() const override { return sourceFactor->data->category; }
    // Parameter 0 is the rate that Damage reads as a float. The factor's DetermineSuccess passes
    // the same integer, and the two must stay alike, or the check before placing and the choice
    // between effects would disagree.
    int32_t overwritePriority() const override { return sourceFactor->data.GetIntParameter(0); }
    // The size of the heal is not used: the damage comes from the bearer's maximum HP. A heal
    // without a healer does nothing. If the heal came without an action, the command of the
    // current state takes the damage instead.
    void OnTakenHealInternal(int32_t, Character* healer, Action* action) override {
        if (!healer) return;
        Command& command = action ? action->command() : *model().stateCommand();
        // The damage goes into a complex of its own, added as a side effect, so it stays apart
        // from the command's direct effects.
        auto* complex = model().arena.New<EffectComplex>(command);
        command.AddSideEffect(complex);
        Damage(*character, *complex, action);
    }
};
struct DamageOnTakenHealStatusEffectFactor : PlacingFactor<StatusEffectDamageOnTakenHeal> {
    using PlacingFactor::PlacingFactor;
    // The question of overwriting comes first; if the effect already there may not be replaced,
    // the base check is not run at all.
    bool DetermineSuccess(Character& self, Character& target) override {
        return target.status->effectHandler->CanOverwriteStatusEffect(data->category, 0, data.GetIntParameter(0)) &&
               PlacingFactor::DetermineSuccess(self, target);
    }
};

// Heals its bearer by what it deals.
class StatusEffectDrain : public StatusEffect, public IHealer {
public:
    using StatusEffect::StatusEffect;
    int32_t healPower = 0;
    void BeginInternal() override {}
    // The total of the action is stored before Heal is called, since CalculateHealAmount reads it
    // as its upper limit. An action that dealt nothing heals nothing.
    void OnActionDoneInternal(Action& action, Character&) override {
        currentTotalDamage = action.CalculateTotalDamageOfAction();
        if (currentTotalDamage > 0) HealProcessor::Heal(*this, causer, *character, character, action.command(), &action);
    }
    EffectHeal* CreateHealCommandEffect(Command&) override { return model().arena.New<EffectHeal>(); }
    // A bearer whose HP is already 0 gets nothing back, so draining does not raise the fallen.
    bool CanHeal(Character& target) override { return target.status->hp > 0; }
    bool DetermineSuccess(Character*, Character&) override { return true; }
    // The power sets the heal and the damage dealt caps it: if the power gives 800 and the action
    // dealt 500, the result is 500; if the power gives 200, it is 200. The lower bound keeps a
    // negative result from taking HP away.
    int32_t CalculateHealAmount(Character* agent, Character&) override {
        return MathUtility::Clamp(HealProcessor::CalculateHealAmountByPower(healPower, *agent), 0, currentTotalDamage);
    }
    void OnHealed(Character&, int32_t) override {}

private:
    int32_t currentTotalDamage = 0;
};
struct DrainFactor : StatusEffectFactor {
    using StatusEffectFactor::StatusEffectFactor;
    StatusEffect* CreateStatusEffect(Character& self, Character& target) override {
        auto* effect = arena.New<StatusEffectDrain>(*this, target);
        // The power is reckoned once, as the effect is placed, from the one who places it and the
        // target. Each later heal starts from this stored number.
        effect->healPower = HealProcessor::CalculateHealPower(data.GetIntParameter(0), self, target, nullptr);
        return effect;
    }
};

// --- Stored until a skill sets it free

class DamageAccumulationStatusEffect : public Lending<IDamageAccumulator, &StatusEffectContainer::damageAccumulators> {
public:
    DamageAccumulationStatusEffect(StatusEffectFactor& factor, Character& target) : Lending(factor, target) {
        isDurationTurnModifiable = false;
    }
    int32_t stored = 0;
    // The accessor hides the base's field of the same name, so the field has to be named with its
    // class; without that the function would name itself.
    Character* causer() const override { return StatusEffect::causer; }
    Character* bearer() const override { return character; }
    int32_t damageAmount() const override { return stored; }
    // The end is wrapped in a complex and added as a side effect of the action's command. This
    // method leaves the stored amount as it is.
    void OnAttacked(Action& action) override {
        auto* complex = model().arena.New<EffectComplex>(action.command());
        action.command().AddSideEffect(complex);
        End(complex);
    }
    // Damage is added only if it has a damager, is marked as accumulable and comes from another
    // team. After 300 from an enemy, 200 from a teammate and 100 with no damager, stored is 300.
    // The sum goes through WrappingAdd, because plain signed overflow is undefined in C++.
    void OnTakenDamageInternal(int32_t amount, Character* damager, Action*, bool isAccumulable) override {
        if (damager && isAccumulable && damager->team.id != character->team.id) stored = WrappingAdd(stored, amount);
    }
    // When a part of a Morva other than the main one goes down, the store moves to the main part,
    // so the damage gathered so far is not lost with the fallen part. For a main part, or a
    // character that is no Morva, nothing moves. Without a command the move still happens, but no
    // effect records it.
    void OnDownBegin(Command* command) override {
        if (!character->isMorva() || character->morvaPart->isMain()) return;
        Character& main = character->morvaPart->morva->mainPart->character;
        if (command) {
            auto* effect = model().NewEffect<EffectChangeStatusEffectCharacter>(*command, character, character);
            effect->moved = twin;
            effect->character = &main;
        }
        // This comes after the effect above, which has to be made while character is still the
        // part that goes down.
        ChangeCharacter(&main);
    }
};
struct DamageAccumulationStatusEffectFactor : PlacingFactor<DamageAccumulationStatusEffect> {
    using PlacingFactor::PlacingFactor;
    // The search is done anew at each activation and kept in isThere for DetermineSuccess. It has
    // to come before the base method, so that no answer from an earlier target is used. A disabled
    // effect of the same id does not count as present.
    bool Activate(Character& self, Character& target) override {
        const auto& effects = target.status->statusEffects();
        isThere = std::any_of(effects.begin(), effects.end(),
                              [&](StatusEffect* effect) { return effect->enabled && effect->data.uid == statusEffectId(); });
        return PlacingFactor::Activate(self, target);
    }
    bool DetermineSuccess(Character& self, Character& target) override { return !isThere && PlacingFactor::DetermineSuccess(self, target); }
    // The store starts empty each time an effect is set up, whatever the base method did before.
    void SetupStatusEffect(StatusEffect& effect, Character& self) override {
        PlacingFactor::SetupStatusEffect(effect, self);
        static_cast<DamageAccumulationStatusEffect&>(effect).stored = 0;
    }

private:
    bool isThere = false;  // one of a kind on each target
};

struct StatusEffectInstantDeathResistance : Lending<IInstantDeathResistance, &StatusEffectContainer::instantDeathResistances> {
    using Lending::Lending;
    bool hasInstantDeathResistance() const override { return enabled; }
};

// --- Avoiding hits

struct StatusEffectAvoidance : Lending<IAvoidable, &StatusEffectContainer::avoidances> {
    using Lending::Lending;
    Traits traits() const override { return {.isAvoidance = true}; }
    // Gives 0, which is no avoidance, when the condition fails or there is no action; the action's
    // skill is read only after that test. Skills of the types ElementBlast and ReverseRush are not
    // avoided through this effect, and the others get the rate in parameter 0.
    float CalculateAvoidanceRate(Action* action, Character* target) override {
        if (!IsConditionMatched(target, target, action) || !action) return 0;
        const SkillType type = action->skill->currentData().type();
        return type == SkillType::ElementBlast || type == SkillType::ReverseRush ? 0.0f : row().GetFloatParameter(0);
    }
};

// --- Answers

// What throws damage back strikes once, for what it was told.
class DamageReflectionAction : public Reaction, public IDamager {
public:
    DamageReflectionAction(Skill& skill, Action& sourceAction, int32_t damageAmount)
        : Reaction(skill, sourceAction, ReactionOrder::DamageReflection), damageAmount(damageAmount) {}
    bool isAccumulable() const override { return true; }
    EffectAttack* CreateCommandEffect(Command&) override { return model.arena.New<EffectAttack>(); }
    bool CanAttack(Character& target) override { return target.IsAlive(); }
    bool DetermineSuccess(Character*, Character&) override { return true; }
    // Damage thrown back can itself be avoided: an avoidance of 0.3 leaves a hit rate of 0.7.
    bool CalculateHit(Character& target) override {
        return target.random().RandBoolWithRate(1.0f - AttackProcessor::CalculateAvoidance(this, target));
    }
    // Cuts the amount by the target's rate: 400 at a rate of 0.25 becomes 300. A rate above 1
    // would turn it negative, so the result is held at 0 or more.
    int32_t FixDamageAmount(int32_t amount, Character*, Character& target) override {
        return Truncate(
            std::max(float(amount) * (1.0f - AttackProcessor::CalculateReceivingDamageRate(nullptr, this, nullptr, target)), 0.0f));
    }
    void OnAttacked(Character& attacked, int32_t amount, bool) override { OnAttackedWithoutReaction(attacked, amount, true); }

protected:
    // Both counts are fixed at 1, because Attack deals the whole amount each time it is called;
    // several hits would multiply the damage.
    struct OneHit : ActionTarget {
        using ActionTarget::ActionTarget;
        int32_t EstimateNumberOfHits() override { return 1; }
        int32_t CalculateNumberOfHits(Character*) override { return 1; }
    };
    ActionTarget* CreateActionTarget() override { return model.arena.New<OneHit>(*this); }
    // Deals the amount given at construction instead of reckoning one from the skill. It goes to
    // the original target, and the unnamed parameters are ignored.
    void Attack(int, int32_t, Character&, Character& originalTarget, IEffectContainer& container) override {
        DamageProcessor::Damage(*this, damageAmount, &publisher, originalTarget, &originalTarget, container);
    }

private:
    const int32_t damageAmount;
};

class StatusEffectDamageReflection : public StatusEffectWithReaction {
public:
    using StatusEffectWithReaction::StatusEffectWithReaction;
    // Throws damage back at the one who acted. The action must allow reactions and come from
    // someone who is no friend and can be targeted, and this effect of it must be an attack that
    // is open to reactions. The bearer must be active as well.
    void OnSelfAffectedByAction(Action& action, ActionEffect& effect) override {
        StatusEffect::OnSelfAffectedByAction(action, effect);
        if (!enabled || !IsReactable(action) || character->IsFriend(&action.publisher) || !action.publisher.IsTargetable() ||
            !effect.isAttacked || !effect.isReactable || !character->IsActive())
            return;
        // The amount must be stored before CreateReaction, since CreateReactionInternal is given
        // only the action and takes the number from this field. Damage of 1000 at a rate of 0.25
        // gives 250.
        damageAmount = Truncate(float(effect.damage) * sourceFactor->data.GetFloatParameter(0));
        CreateReaction(action, &action.publisher);
    }

protected:
    ReactionOrder reactionOrder() const override { return ReactionOrder::DamageReflection; }
    Reaction* CreateReactionInternal(Action& action) override {
        return model().arena.New<DamageReflectionAction>(*reactionSkill, action, damageAmount);
    }

private:
    int32_t damageAmount = 0;
};

// Follows a friend's attack.
class StatusEffectAttackLink : public StatusEffectWithReaction {
public:
    using StatusEffectWithReaction::StatusEffectWithReaction;
    // Listens to what befalls the bearer's enemies, so it starts when a friend other than the
    // bearer attacks one of them. With linked set, that friend must be the linked character;
    // without it any friend will do.
    void OnEnemyAffectedByAction(Action& action, ActionEffect& effect) override {
        const Character& publisher = action.publisher;
        const bool isFollowed = character->IsFriend(&publisher) && &publisher != character && (!linked || linked->character == &publisher);
        // No target is handed to the reaction. It gets the factor's condition to choose by
        // instead.
        if (IsReactable(action) && isFollowed && effect.isAttacked && effect.affected->IsTargetable() && character->IsActive())
            CreateReaction(action, nullptr)->targetCondition = sourceFactor->condition;
    }

protected:
    ReactionOrder reactionOrder() const override { return ReactionOrder::AttackLink; }
};

// With true the effect answers an effect that is an attack; with false it answers an action that
// attacked nobody. The parameter also decides whose being affected is listened to.
template <bool answersAttacks>  // else what is none
class StatusEffectCounter : public StatusEffectWithReaction {
public:
    using StatusEffectWithReaction::StatusEffectWithReaction;
    void OnSelfAffectedByAction(Action& action, ActionEffect& effect) override {
        StatusEffect::OnSelfAffectedByAction(action, effect);
        Answer(action, effect);
    }
    // A Morva also answers attacks on its friends, while any other bearer answers only those on
    // itself.
    void OnFriendAffectedByAction(Action& action, ActionEffect& effect) override {
        StatusEffect::OnFriendAffectedByAction(action, effect);
        if (character->isMorva() || !answersAttacks) Answer(action, effect);
    }
    // Needed for actions such as an enemy's heal of its own side, which may affect nobody on the
    // bearer's side.
    void OnEnemyAffectedByAction(Action& action, ActionEffect& effect) override {
        if (!answersAttacks) Answer(action, effect);
    }

protected:
    ReactionOrder reactionOrder() const override { return ReactionOrder::Counter; }

private:
    void Answer(Action& action, ActionEffect& effect) {
        // The one who acted must be an enemy that can be targeted, because the reaction is aimed
        // at it.
        if (!enabled || !IsReactable(action) || !action.publisher.IsEnemy(character) || !action.publisher.IsTargetable()) return;
        // The two modes look at different scopes. For attacks, this one effect must be an attack.
        // Otherwise the whole action must hold none, so an enemy skill that strikes one character
        // and weakens another is not answered as an action without attack.
        if (answersAttacks ? !effect.isAttacked : action.IsAttacked()) return;
        // With no condition everyone matches. It is tested with the acting enemy and the one
        // affected, not with the bearer.
        Condition* condition = sourceFactor->condition;
        if (character->IsActive() && (!condition || condition->IsTargetMatched(&action.publisher, effect.affected, &action)))
            CreateReaction(action, &action.publisher);
    }
};

// The skill that answers follows from the one that placed the effect.
template <class Effect>
class ReactionFactor : public StatusEffectFactor {
public:
    using StatusEffectFactor::StatusEffectFactor;
    // The answering skill lies at a fixed distance from the placing one: 1200 with 3 in parameter
    // 0 gives 1203.
    uint32_t GetFollowingSkillId(uint32_t original) const override { return original + data.GetUint32Parameter(0); }
    // The skill is taken from the effect placed on the owner, so an owner without it gets null.
    // The cast is not checked at run time: every Effect given to this template must derive from
    // StatusEffectWithReaction.
    Skill* GetFollowingSkill(Character& owner) const override {
        auto* effect = static_cast<StatusEffectWithReaction*>(FindInstance(owner));
        return effect ? effect->reactionSkill : nullptr;
    }
    // Without a current action there is no skill to derive the id from, so nothing is made.
    StatusEffect* CreateStatusEffect(Character&, Character& target) override {
        if (!currentAction) return nullptr;
        return arena.New<Effect>(*this, target, GetFollowingSkillId(currentAction->skill->id()), currentAction->skill);
    }
};

using Category = FACTORCATEGORY;
using P = StatusEffectFactor::Places;
struct ReflectionFactor : ReactionFactor<StatusEffectDamageReflection> {
    using ReactionFactor::ReactionFactor;
    bool HasIndividuality() const override { return true; }
    // Parameter 0 is the rate here, so the sum in the base cannot serve. The pairs lie 500 apart
    // and the type of the original gives the direction: 1600 of type ElementBlast leads to 1100,
    // and 1100 of another type leads to 1600.
    uint32_t GetFollowingSkillId(uint32_t original) const override {
        return Data::Skill(original).type() == SkillType::ElementBlast ? original - 500 : original + 500;
    }
};
// The numbers in P are positions of parameters, not values, and must agree with what the classes
// read. For ContinuousDamage 0 and 1 are Rate and Maximum, so the duration stands at 2. A position
// changed on one side has to be changed on the other.
const FactorCategories lastingDamages{
    {Category::ContinuousDamage, Places<StatusEffectContinuousDamage, P{.turnDuration = 2, .unremovability = 3}>, "%i"},
    {Category::DamageOnTakenHealStatusEffect, Makes<DamageOnTakenHealStatusEffectFactor, P{.turnDuration = 2, .unremovability = 3}>, "%i"},
    {Category::Drain, Makes<DrainFactor, P{.turnDuration = 1, .unremovability = 2}>, "i"},
    {Category::DamageAccumulationStatusEffect,
     Makes<DamageAccumulationStatusEffectFactor, P{.turnDuration = 0, .unremovability = 1, .individuality = 2}>},
    {Category::InstantDeathResistance, Places<StatusEffectInstantDeathResistance, P{.turnDuration = 0, .unremovability = 1}>},
    {Category::Avoidance, Places<StatusEffectAvoidance, P{.turnDuration = 2, .unremovability = 3, .condition = 1, .notifiesActor = true}>,
     "%"},
    {Category::DamageReflection, Makes<ReflectionFactor, P{.turnDuration = 1, .unremovability = 2}>, "%"},
    {Category::AttackLink, Makes<ReactionFactor<StatusEffectAttackLink>, P{.turnDuration = 2, .unremovability = 3, .condition = 1}>},
    {Category::Counter,
     Makes<ReactionFactor<StatusEffectCounter<true>>, P{.turnDuration = 2, .unremovability = 3, .condition = 1, .notifiesActor = true}>},
    {Category::CounterOnActionWithoutAttack,
     Makes<ReactionFactor<StatusEffectCounter<false>>, P{.turnDuration = 2, .unremovability = 3, .condition = 1, .notifiesActor = true}>},
};

}  // namespace
}  // namespace Orvane::Battle
