/*
 * Carries out the effects of a running command in the battle view. An operation usually updates
 * the mirror through the base class, then the actors and voices, and last hands the effect to the
 * HUD, whose result it returns. That order matters, because the later steps read state the mirror
 * has just taken on. Operations that only change looks, such as patterns, common and unique
 * effects and state events, leave the mirror alone. Effects that fail or do nothing often stop
 * early with true, before the HUD hears of them.
 */
#include "battle_view/direction/DirectionEffectActivator.h"

#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle/factors/StatusEffectFactor.h"
#include "battle_view/actors/BattleActor.h"
#include "battle_view/camera/BattleCamera.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/direction/CommandExecutor.h"
#include "battle_view/effects/EffectPlayer.h"
#include "battle_view/flow/VoicePlayer.h"
#include "battle_view/hud/Hud.h"

namespace Orvane::Battle {

DirectionEffectActivator::DirectionEffectActivator(DirectionCommandExecutor& commandExecutor)
    : ModelUpdateEffectActivator(commandExecutor.direction.viewModel()),
      commandExecutor(commandExecutor),
      direction(commandExecutor.direction) {}

// --- What many kinds do

BattleActor* DirectionEffectActivator::GetActor(const Character* character) const { return direction.GetActorFromCharacter(character); }
EffectActivator& DirectionEffectActivator::hud() const { return direction.hud().effectActivator(); }

// Keeps agent and target among the executor's playing actors. Either lookup can come back null and
// is passed on without a check here.
void DirectionEffectActivator::AddPlayingCharacters(const Effect& effect) {
    commandExecutor.AddPlayingActor(GetActor(effect.agent));
    commandExecutor.AddPlayingActor(GetActor(effect.target));
}

// Reads the bad condition from the character, so call it after the mirror has changed. A condition
// that is present but not enabled shows as None, just like no condition.
void DirectionEffectActivator::UpdateActorCondition(const Character* character) {
    BattleActor* actor = GetActor(character);
    if (!actor) return;
    const BadCondition* badCondition = character->status->badCondition();
    actor->SetBadCondition(badCondition && badCondition->enabled ? badCondition->badConditionType : BadConditionType::None);
}

// Units that only get ready do not show what the turn has already told.
void DirectionEffectActivator::ActivateDirectionEffect(CommonEffectType type, const Character* target, int pattern) {
    // The executor's command must be set before any effect gets here, as it is dereferenced
    // unchecked. Both tests are needed to stay silent: a ready timing in another state still shows
    // its effect.
    const Command& command = *commandExecutor.command;
    const bool isReady = command.timing == ActionTiming::ReadyPlayer || command.timing == ActionTiming::ReadyEnemy;
    if (command.stateId == StateId::RunCommand && isReady) return;
    if (BattleActor* actor = GetActor(target)) actor->effectPlayer->ActivateDirectionEffect(type, pattern);
}

void DirectionEffectActivator::SendFsmEvent(const Character* character, OrvaneEvent orvaneEvent) {
    BattleActor* actor = GetActor(character);
    if (!actor) return;
    // The actor learns of its final hit before the death event reaches its state machine, so
    // whatever that event starts already finds the hit noted.
    if (OrvaneEventUtility::IsDeadEvent(orvaneEvent)) actor->OnFinalHit();
    actor->SendFsmEventByOrvaneEvent(orvaneEvent);
}

// --- Damage and hit points

bool DirectionEffectActivator::Attack(EffectAttack& effect) {
    ModelUpdateEffectActivator::Attack(effect);
    AddPlayingCharacters(effect);
    if (BattleActor* target = GetActor(effect.target)) {
        // Returning here skips voice and HUD only. The mirror has already taken the attack above,
        // so the model stays right even when nothing is shown.
        if (!target->GetSceneObject()->IsActive()) return true;  // it has fallen beside whom the blow was for
        target->fsm.SetTakenDirectionPartIndex(GetPartIndex(*effect.target));
    }
    // Stands outside the actor check, so the voice is asked for even when the target has no actor
    // in the view.
    if (VoicePlayer* voices = direction.view.voicePlayer) voices->PlayDamage(effect.target, effect.damageAmount, effect.effectivity);
    return hud().Attack(effect);
}

bool DirectionEffectActivator::Heal(EffectHeal& effect) {
    ModelUpdateEffectActivator::Heal(effect);
    if (effect.isNoEffect) return true;
    // A disabled heal, or one without an agent, gets no look and no voice, but its characters
    // still count as playing and the HUD still shows it.
    if (effect.agent && !effect.isDisabled()) {
        ActivateDirectionEffect(CommonEffectType::Heal, effect.target);
        if (VoicePlayer* voices = direction.view.voicePlayer) voices->PlayHealedAnyone(effect.agent, effect.target);
    }
    AddPlayingCharacters(effect);
    return hud().Heal(effect);
}

bool DirectionEffectActivator::ModifyHp(EffectModifyHp& effect) {
    ModelUpdateEffectActivator::ModifyHp(effect);
    return effect.isNoEffect || hud().ModifyHp(effect);
}

bool DirectionEffectActivator::ContinuousDamage(EffectContinuousDamage& effect) {
    // Without a target the mirror is not touched, and the effect goes straight on to the HUD.
    if (effect.target) {
        // Must come before the mirror update: while the player's team is continuing, the damage is
        // dropped altogether, hit points included, and the caller gets false.
        if (effect.target->team.isPlayerTeam() && model.progress->isContinueProcess) return false;  // they have just risen
        ModelUpdateEffectActivator::ContinuousDamage(effect);
        SendFsmEvent(effect.target, OrvaneEvent::Dead);
        if (effect.isHitEffectEnabled) ActivateDirectionEffect(CommonEffectType::Hit, effect.target);
    }
    AddPlayingCharacters(effect);
    return hud().ContinuousDamage(effect);
}

bool DirectionEffectActivator::FatalWound(EffectFatalWound& effect) {
    ModelUpdateEffectActivator::FatalWound(effect);
    if (!effect.isSuccess()) return true;
    // An instant death leaves agent and target out of the playing actors, while look, voice and
    // HUD go on as for any other wound.
    if (!effect.isInstantDeath) AddPlayingCharacters(effect);
    ActivateDirectionEffect(CommonEffectType::FatalWound, effect.target);
    if (VoicePlayer* voices = direction.view.voicePlayer) voices->PlayDamage(effect.target, effect.damageAmount, effect.effectivity);
    return hud().FatalWound(effect);
}

bool DirectionEffectActivator::KillInstantly(EffectInstantDeath& effect) {
    ModelUpdateEffectActivator::KillInstantly(effect);
    // The short circuit gives true for a failed effect without calling the HUD.
    return !effect.isSuccess() || hud().KillInstantly(effect);
}

bool DirectionEffectActivator::Resurrect(EffectResurrect& effect) {
    ModelUpdateEffectActivator::Resurrect(effect);
    if (!effect.isSuccess()) return true;
    // isOnField is read after the mirror update, so the actor rises according to the new state and
    // not the old one.
    if (BattleActor* actor = GetActor(effect.target)) actor->Resurrect(effect.target->isOnField);
    return hud().Resurrect(effect);
}

bool DirectionEffectActivator::Escape(EffectEscape& effect) {
    ModelUpdateEffectActivator::Escape(effect);
    // Called on the character itself, not on its actor, and without a null check: an escape effect
    // must carry a target.
    effect.target->Escape();
    return hud().Escape(effect);
}

// --- Status effects

bool DirectionEffectActivator::StatusEffectBegin(EffectStatusEffectBegin& effect) {
    ModelUpdateEffectActivator::StatusEffectBegin(effect);
    if (effect.isSuccess() || effect.isDirectableOnNoEffect) {
        // Looks for the status effect the mirror has just added. If the factor is missing or
        // nothing is found, it returns false, and neither actor nor HUD shows anything.
        const StatusEffect* begun = effect.sourceFactor ? effect.sourceFactor->FindStatusEffectByFactor(*effect.target) : nullptr;
        if (!begun) return false;
        UpdateActorCondition(effect.target);
        // The pattern is the number of earlier layers: the first gives 0, the third 3 - 1 = 2. A
        // count of 0 would give -1 and is raised to 0. Status effects that do not overlap use 0.
        const int pattern =
            begun->isOverlappable ? std::max(StatusUtility::CountStatusEffectByFactor(*effect.sourceFactor, *effect.target) - 1, 0) : 0;
        const auto type = CommonEffectType(begun->data->commonEffectType);
        // The type is cast from a raw data value, so it is tested before use. An invalid one shows
        // no look, but the HUD is still told.
        if (IsValid(type)) ActivateDirectionEffect(type, effect.target, pattern);
    }
    return hud().StatusEffectBegin(effect);
}

bool DirectionEffectActivator::StatusEffectEnd(EffectStatusEffectEnd& effect) {
    ModelUpdateEffectActivator::StatusEffectEnd(effect);
    // Read again instead of simply cleared, as another bad condition may remain once this one has
    // ended.
    UpdateActorCondition(effect.target);
    return hud().StatusEffectEnd(effect);
}

bool DirectionEffectActivator::TeamStatusEffectBegin(EffectTeamStatusEffectBegin& effect) {
    ModelUpdateEffectActivator::TeamStatusEffectBegin(effect);
    return !effect.isSuccess() || hud().TeamStatusEffectBegin(effect);
}

// --- Looks

bool DirectionEffectActivator::ChangeDirectionPattern(EffectChangeDirectionPattern& effect) {
    BattleActor* actor = effect.isSuccess() ? GetActor(effect.target) : nullptr;
    if (!actor) return true;
    // A skill pattern goes to the actor, any other to its effect player. The extractors may have
    // set the same skill pattern before the command or the hit; here it is set whatever those
    // timing flags say.
    if (effect.isSkillDirection) actor->skillDirectionPattern = effect.pattern;
    else actor->effectPlayer->SetDirectionPattern(effect.pattern);
    return hud().ChangeDirectionPattern(effect);
}

bool DirectionEffectActivator::DownMorva(EffectMorvaDown& effect) {
    ModelUpdateEffectActivator::DownMorva(effect);
    if (BattleActor* actor = GetActor(effect.target)) {
        using Condition = ActorCondition::Condition;
        // Rising clears only the condition that matches the size. A small down that begins changes
        // nothing on the actor here.
        if (!effect.isBegun) {
            actor->condition.SetCondition(false, effect.isSmall ? Condition::DownSmall : Condition::Down);
        } else if (!effect.isSmall && actor->isBehavingMorva()) {
            actor->condition.SetCondition(true, Condition::Down);
            actor->fsm.currentState = ActorFsm::State::Down;
            // std::exchange reads the mark and clears it in one step, so one mark changes the
            // music once, however many down effects follow.
            if (std::exchange(actor->isDownMarked, false)) direction.ChangeMusicOfVorgathSecond(true);  // others fell, and it with them
        }
    }
    // Runs even when the target has no actor, and after the mirror update, since the default
    // camera is worked out from the view model.
    if (direction.camera) direction.camera->UpdateDefaultCamera(direction.viewModel(), effect.isRegenerated);
    return hud().DownMorva(effect);
}

bool DirectionEffectActivator::ChangeIdleCondition(EffectChangeIdleCondition& effect) {
    ModelUpdateEffectActivator::ChangeIdleCondition(effect);
    // An event name found for the action wins; the effect's own eventName serves only when that
    // one is empty.
    const std::string ofAction = GetActionEventName(effect.actionId);
    if (BattleActor* actor = GetActor(effect.target))
        actor->SetIdleCondition(effect.isEnabled, ofAction.empty() ? effect.eventName : ofAction);
    return hud().ChangeIdleCondition(effect);
}

bool DirectionEffectActivator::ChangeMode(EffectChangeMode& effect) {
    ModelUpdateEffectActivator::ChangeMode(effect);
    if (BattleActor* actor = GetActor(effect.target)) actor->modeIndex = effect.modeIndex;
    return hud().ChangeMode(effect);
}

bool DirectionEffectActivator::SwitchStatusEffect(EffectStatusEffectSwitch& effect) {
    ModelUpdateEffectActivator::SwitchStatusEffect(effect);
    if (BattleActor* actor = GetActor(effect.target)) actor->modeIndex = effect.modeIndex;
    return hud().SwitchStatusEffect(effect);
}

bool DirectionEffectActivator::PlayCommonEffect(EffectPlayCommonEffect& effect) {
    // An effect with another timing was reserved on the actor when the whole command was read.
    // Playing it here too would show it twice.
    if (!effect.isSuccess() || effect.timing != CommonEffectTiming::None) return true;
    if (BattleActor* actor = GetActor(effect.target)) actor->effectPlayer->ActivateDirectionEffectWithoutReserved(effect.type, 0);
    return hud().PlayCommonEffect(effect);
}

bool DirectionEffectActivator::PlayUniqueEffect(EffectPlayUniqueEffect& effect) {
    const BattleActor* agent = GetActor(effect.agent);
    BattleActor* target = GetActor(effect.target);
    // The index picks from the agent's list, but the effect plays on the target. With three
    // entries, 0 to 2 play; any other index shows nothing on the actor, and the HUD is told all
    // the same.
    if (agent && target && effect.index >= 0 && size_t(effect.index) < agent->effectPlayer->uniqueEffectList.size())
        target->effectPlayer->ActivateDirectionEffectByResource(agent->effectPlayer->uniqueEffectList[size_t(effect.index)], 0);
    return hud().PlayUniqueEffect(effect);
}

bool DirectionEffectActivator::SendFsmEvent(EffectSendFsmEvent& effect) {
    // Picks the private overload that takes a character, after casting the raw number to the event
    // type.
    SendFsmEvent(effect.target, OrvaneEvent(effect.orvaneEvent));
    return hud().SendFsmEvent(effect);
}

// --- What the HUD alone shows

#define HUD_ALONE(operation, Kind)                                    \
    bool DirectionEffectActivator::operation(Kind& effect) {          \
        ModelUpdateEffectActivator::operation(effect);                \
        return hud().operation(effect);                               \
    }
// Each line defines one override that updates the mirror and returns what the HUD returns. A new
// kind needs its declaration in the header as well, and one that must touch an actor has to be
// written out above instead.
HUD_ALONE(RemoveStatusEffect, EffectRemoveStatusEffect)
HUD_ALONE(ModifyElementAmount, EffectModifyElementAmount)
HUD_ALONE(ModifyElementAmounts, EffectModifyElementAmounts)
HUD_ALONE(ChangeElement, EffectChangeElement)
HUD_ALONE(TeamStatusEffectEnd, EffectTeamStatusEffectEnd)
HUD_ALONE(ModifyImmortality, EffectModifyImmortality)
HUD_ALONE(ModifySkillCooldownTurn, EffectModifySkillCooldownTurn)
HUD_ALONE(ModifyStatusEffectDurationTurn, EffectModifyStatusEffectDurationTurn)
HUD_ALONE(ModifyReverseRushLevel, EffectModifyReverseRushLevel)
HUD_ALONE(ModifyDeadlineTurn, EffectModifyDeadlineTurn)
HUD_ALONE(DecorateDamageDirection, EffectDecorateDamageDirection)
HUD_ALONE(PlayMessage, EffectPlayMessage)
HUD_ALONE(OpenOrCloseStatusEffectAddition, EffectStatusEffectAddition)
#undef HUD_ALONE

}  // namespace Orvane::Battle
