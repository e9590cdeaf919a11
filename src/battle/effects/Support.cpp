/*
 * Lets status effects limit how often they work, deal damage, publish skills, answer actions and
 * keep a bearer alive. The work is often split in two: one call notes what happened and a later
 * one acts on it, as Use does for EndIfUsedUp and DetermineImmortality for
 * OnStatusChangedInternal. The pieces hang on the life of StatusEffect, so an overridden
 * EndInternal calls the base before its own cleanup.
 */
#include "battle/effects/Support.h"

#include "battle/Controller.h"
#include "battle/Model.h"
#include "battle/actors/Character.h"
#include "battle/command/Effect.h"
#include "battle/factors/StatusEffectFactor.h"
#include "core/ListUtility.h"

namespace Orvane::Battle {

void ActivationLimit::Initialize(int32_t newLimit) {
    limit = newLimit;
    count = 0;
    activatedActions.clear();
    shouldEndOnActionDone = false;
}

bool ActivationLimit::IsActivatable() const {
    return isEffectOverlappable || effect.sourceFactor->FindStatusEffectShouldRemove(*effect.character) == &effect;
}

bool ActivationLimit::IsOver(Action* action) {
    if (limit == 0) return false;
    // With a limit of 2, an action with three hits raises the count once, to 1, and a second
    // action raises it to 2, which is over. A null action cannot be recognised again, so each such
    // call counts.
    if (!action || !ListUtility::Contains(activatedActions, action)) {
        if (action) activatedActions.push_back(action);
        ++count;
    }
    return count >= limit;
}

bool ActivationLimit::Use(Action* action, Character* self, Character* target) {
    // IsOver stands first because it also counts, so the use is recorded even when endCondition is
    // what ends the effect. With a limit of 0 nothing is counted and endCondition alone decides.
    if (!IsOver(action) && !(endCondition && endCondition->IsTargetMatched(self, target, action))) return false;
    if (action) shouldEndOnActionDone = true;
    else effect.End(effect.character->model.stateCommand());
    return true;
}

bool ActivationLimit::EndIfUsedUp(Action* action) {
    // The flag is cleared before End runs, so a call that comes back here during the ending finds
    // nothing left to do.
    if (!std::exchange(shouldEndOnActionDone, false)) return false;
    effect.End(action ? &action->command() : effect.character->model.stateCommand());
    return true;
}

EffectAttack* StatusEffectDamageAttacker::CreateCommandEffect(Command&) {
    if (kind == Kind::Plain) return model.arena.New<EffectAttack>();
    auto* effect = model.arena.New<EffectContinuousDamage>();
    effect->isHitEffectEnabled = kind == Kind::ContinuousWithHitEffect;
    return effect;
}

bool StatusEffectDamageAttacker::CanAttack(Character& target) { return target.IsAlive(); }

void StatusEffectDamageAttacker::OnAttacked(Character& attacked, int32_t damageAmount, bool isHit) {
    if (kind != Kind::Plain) return;  // its effect tells everyone, once all parts are done
    if (currentAction) currentAction->OnAttacked(attacked, damageAmount, isHit);
    else attacked.status->OnChangedWithoutAction();
}

// One whose skill would still have acted this turn starts at once.
void StatusEffectContinuousPublishAction::BeginInternal() {
    character->status->effects().actionPublishers.Add(this);
    const Action* cause = sourceFactor->currentAction;
    if ((cause && cause->skill->timing() == ActionTiming::ReverseRush) || !reactionSkill.sourceSkill) return;
    // Without a current effect container there is no command to pass, and Publish then skips its
    // check of the battle state.
    if (reactionSkill.sourceSkill->timing() < reactionSkill.timing())
        Publish(*character, sourceFactor->currentEffectContainer ? &sourceFactor->currentCommand() : nullptr);
}

void StatusEffectContinuousPublishAction::EndInternal(IEffectContainer* container) {
    StatusEffect::EndInternal(container);
    // An action that is not yet done must not outlive the effect that published it.
    if (actionPublished && !actionPublished->isDone) model().characterController->actionContainer.AbortByAction(*actionPublished, nullptr);
}

void StatusEffectContinuousPublishAction::Publish(Character& publisher, const Command* command) {
    if (!enabled || &publisher != character || (command && command->stateId != StateId::RunCommand)) return;
    if (sourceFactor->condition && !sourceFactor->condition->IsTargetMatched(character, character, nullptr)) return;
    actionPublished = reactionSkill.PublishActionWithoutSelection(false, nullptr);
    if (actionPublished) actionPublished->isReactable = isReactable();
}

StatusEffectWithReaction::StatusEffectWithReaction(StatusEffectFactor& factor, Character& target, uint32_t skillId, Skill* sourceSkill)
    : StatusEffect(factor, target), reactionSkill(target.model.arena.Make<ReactionSkill>(target, skillId, sourceSkill)) {}

Reaction* StatusEffectWithReaction::CreateReactionInternal(Action& action) {
    return model().arena.New<Reaction>(*reactionSkill, action, reactionOrder());
}

bool StatusEffectWithReaction::IsReactable(const Action& action) const {
    return action.isReactable && !ListUtility::Contains(unreactableActions, &action);
}

Reaction* StatusEffectWithReaction::CreateReaction(Action& action, Character* target) {
    reactionSkill->continuousUseCount = 1;
    if (target) reactionSkill->target = target;
    Reaction* reaction = CreateReactionInternal(action);
    reaction->Initialize();
    action.AddReaction(reaction);
    // IsReactable refuses this action from now until OnTurnEnd clears the list. Nothing here
    // repeats that check, so a caller has to ask first.
    unreactableActions.push_back(&action);
    return reaction;
}

void StatusEffectGuts::BeginInternal() {
    isSaved = false;
    character->status->effectHandler->AddImmortality(this);
}

void StatusEffectGuts::EndInternal(IEffectContainer* container) {
    StatusEffect::EndInternal(container);
    isSaved = false;
    character->status->effects().immortalities.Remove(this);
}

bool StatusEffectGuts::DetermineImmortality(Character& target, IEffectContainer* container) {
    if (activationCount >= 1 || !Targets(&target)) return false;
    if (isSaved) return true;
    if (&target == character) {  // another part of its Morva is saved without a roll
        // A failed roll leaves the count at 0, so a later deadly hit rolls again, while a won roll
        // uses up the one activation.
        if (!character->random().RandBoolWithRate(successRate())) return false;
        ++activationCount;
        isSaved = true;
    }
    target.status->effectHandler->TellSaved(*character, container);
    return true;
}

// The step from 0 to 1 is reported once: the first call compares 0 with 1 and stores 1, the next
// compares 1 with 1. EndOnOverActivationCountLimit runs at every later change too, so an override
// must bear repeated calls.
void StatusEffectGuts::OnStatusChangedInternal(Action* action) {
    isSaved = false;
    // Noted first: what answers may change the status again.
    if (std::exchange(previousActivationCount, activationCount) < activationCount) OnActivatedGuts(action);
    if (activationCount >= 1) EndOnOverActivationCountLimit(action);
}

Command* StatusEffectGuts::CommandOf(Action* action) const { return action ? &action->command() : model().stateCommand(); }

}  // namespace Orvane::Battle
