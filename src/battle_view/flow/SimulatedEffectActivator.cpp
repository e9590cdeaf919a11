/*
 * Records how each character last looked while turns run unseen, and later puts these looks on the
 * actors. The activator's overrides write into the `SkippedLooks` they were given; those that also
 * change the mirror then hand over to the base class, the others just report that they are done. A
 * later effect overwrites an earlier one, and an optional that no effect has set makes `Apply`
 * leave that side of the actor alone. `Apply` needs a direction that already has its actors.
 */
#include "battle_view/flow/SimulatedEffectActivator.h"

#include "battle/Controller.h"
#include "battle/actors/Character.h"
#include "battle/actors/Morva.h"
#include "battle_view/actors/BattleActor.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/direction/CommandExecutor.h"
#include "battle_view/direction/DirectionEffectActivator.h"
#include "battle_view/effects/BattleEffect.h"
#include "battle_view/effects/EffectPlayer.h"
#include "tables/Battle.h"

namespace Orvane::Battle {

bool SimulatedEffectActivator::ChangeDirectionPattern(EffectChangeDirectionPattern& effect) {
    // A pattern that belongs to a skill's direction is not kept. Of the others the last one stays:
    // 1 and then 3 leaves 3.
    if (effect.isSuccess() && !effect.isSkillDirection) looks.byCharacter[effect.target].directionPattern = effect.pattern;
    return true;
}

bool SimulatedEffectActivator::DownMorva(EffectMorvaDown& effect) {
    // The end is recorded as well as the beginning, so one who went down and rose again is not
    // laid down by `Apply`.
    looks.byCharacter[effect.target].isDown = effect.isBegun;
    return ModelUpdateEffectActivator::DownMorva(effect);
}

bool SimulatedEffectActivator::ChangeIdleCondition(EffectChangeIdleCondition& effect) {
    if (!effect.isSuccess()) return true;
    SkippedLooks::Looks& kept = looks.byCharacter[effect.target];
    kept.isIdle = effect.isEnabled;
    // An action id above 0 decides the event's name; with 0 or less the name that the effect
    // carries is taken.
    kept.idleEvent = effect.actionId > 0 ? GetActionEventName(effect.actionId) : std::string(effect.eventName);
    return true;
}

bool SimulatedEffectActivator::ChangeMode(EffectChangeMode& effect) {
    if (effect.isSuccess()) looks.byCharacter[effect.target].modeIndex = effect.modeIndex;
    return ModelUpdateEffectActivator::ChangeMode(effect);
}

bool SimulatedEffectActivator::PlayCommonEffect(EffectPlayCommonEffect& effect) {
    // Only the last one is kept, whether it loops or not; `Apply` sorts out those that do not
    // last.
    if (effect.isSuccess()) looks.byCharacter[effect.target].commonEffect = effect.type;
    return true;
}

bool SimulatedEffectActivator::SwitchStatusEffect(EffectStatusEffectSwitch& effect) {
    // Shares `modeIndex` with `ChangeMode`, so whichever of the two came last decides the mode.
    if (effect.isSuccess()) looks.byCharacter[effect.target].modeIndex = effect.modeIndex;
    return ModelUpdateEffectActivator::SwitchStatusEffect(effect);
}

namespace {

void LayDown(const Character& character, BattleActor& actor) {
    // Without a down processor, or with one that is not down, the full fall is shown.
    const bool isSmall = character.downProcessor && character.downProcessor->isDown && character.downProcessor->isSmall;
    actor.condition.SetCondition(true, isSmall ? ActorCondition::Condition::DownSmall : ActorCondition::Condition::Down);
    actor.SendFsmEventInTheStateOfChangingStaticVisual(
        GetActionEventName(isSmall ? BATTLEDIRECTIONACTION::BeginDownSmall : BATTLEDIRECTIONACTION::BeginDown));
    actor.fsm.currentState = ActorFsm::State::Down;
}

// Only what has a loop lasts.
bool IsLoop(const BattleDirection& direction, CommonEffectType type) {
    const auto* effects = direction.effect->GetCommonEffectResource();
    // The empty type is what `Looks` starts with: no common effect was recorded.
    if (!effects || type == CommonEffectType{}) return false;
    const Resource::LoopSetting& loop = effects->GetEffectResource(type).loop;
    return loop.isEnabled && EffectPlayInfo::IsLoop(EffectPlayInfo::EffectType(loop.effectType));
}

}  // namespace

void SkippedLooks::Apply(const BattleDirection& direction) const {
    for (const auto& [character, looks] : byCharacter) {
        BattleActor* actor = direction.GetActorFromCharacter(character);
        // One who was recorded need not have an actor now; those looks are dropped.
        if (!actor) continue;
        if (character->isDead) {
            if (looks.isDown) actor->effectPlayer->StopAllEffect();
            // The dead get none of the looks below, or they would stand, lie or glow again.
            continue;
        }
        if (looks.directionPattern) actor->effectPlayer->SetDirectionPattern(*looks.directionPattern);
        if (looks.isIdle) actor->SetIdleCondition(*looks.isIdle, looks.idleEvent);
        if (looks.isDown.value_or(false)) LayDown(*character, *actor);
        if (looks.modeIndex) {
            // The index is set before the actor's state machine is sent to its initialising, so
            // that this already finds the new mode.
            actor->modeIndex = *looks.modeIndex;
            actor->fsm.ToTransitionInitialize();
        }
        if (IsLoop(direction, looks.commonEffect)) actor->effectPlayer->ActivateDirectionEffectWithoutReserved(looks.commonEffect, 0);
    }
    // Goes over everyone in the mirror, not only those in `byCharacter`: conditions come from the
    // characters themselves, even where no look was recorded.
    for (const Character* character : direction.viewModel().characterController->characters)  // the other side may come back
        DirectionEffectActivator(*direction.commandExecutor).UpdateActorCondition(character);
}

}  // namespace Orvane::Battle
