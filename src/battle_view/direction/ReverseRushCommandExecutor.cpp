/*
 * Carries out a reverse rush, in which several actors charge one after another for a single
 * command. The charge moves on by itself in `Update`; the later phases, namely the remaining hit
 * effects, deaths, buffs and linked commands, are started by calls from outside. `currentState`
 * tells which phase runs, and Idle means that the executor waits for the next call. An extractor
 * finds out beforehand which side the command's messages concern, so that buffs can be activated
 * one side at a time.
 */
#include "battle_view/direction/ReverseRushCommandExecutor.h"

#include "battle/actors/Character.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle_view/actors/BattleActor.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/direction/DirectionEffectActivator.h"

namespace Orvane::Battle {

// --- Which side a message concerns

void ReverseRushDirectionParameterExtractor::ExtractParameter(const Command& command) {
    Clear();
    ActivateEffects(command.effectList);
}

// An effect counts for a side only if it has a target and a message to show. The handlers below
// differ in the effect they take, not in what they do with it.
bool ReverseRushDirectionParameterExtractor::Focus(const Effect& effect) {
    if (effect.target && !effect.GetMessageOnActivate().empty())
        (effect.target->team.isPlayerTeam() ? hasPlayerTeamFocusDirection : hasEnemyTeamFocusDirection) = true;
    return true;
}

bool ReverseRushDirectionParameterExtractor::Heal(EffectHeal& effect) { return Focus(effect); }
bool ReverseRushDirectionParameterExtractor::StatusEffectBegin(EffectStatusEffectBegin& effect) { return Focus(effect); }
bool ReverseRushDirectionParameterExtractor::RemoveStatusEffect(EffectRemoveStatusEffect& effect) { return Focus(effect); }
bool ReverseRushDirectionParameterExtractor::ModifyElementAmount(EffectModifyElementAmount& effect) { return Focus(effect); }
bool ReverseRushDirectionParameterExtractor::ModifyElementAmounts(EffectModifyElementAmounts& effect) { return Focus(effect); }
bool ReverseRushDirectionParameterExtractor::TeamStatusEffectBegin(EffectTeamStatusEffectBegin& effect) { return Focus(effect); }
bool ReverseRushDirectionParameterExtractor::ModifySkillCooldownTurn(EffectModifySkillCooldownTurn& effect) { return Focus(effect); }
bool ReverseRushDirectionParameterExtractor::ModifyStatusEffectDurationTurn(EffectModifyStatusEffectDurationTurn& effect) {
    return Focus(effect);
}
bool ReverseRushDirectionParameterExtractor::ModifyReverseRushLevel(EffectModifyReverseRushLevel& effect) { return Focus(effect); }

// --- The charge

void ReverseRushDirectionCommandExecutor::InitializeActiveCommand() {
    DirectionCommandExecutor::InitializeActiveCommand();
    // Runs after the base class has set up the command, as it reads that command's effects.
    commandExtractor.ExtractParameter(*command);
}

void ReverseRushDirectionCommandExecutor::PlayEvent() {
    currentState = State::Attack;
    // `Play` counts up before it reads, so -1 makes the first attacker number 0.
    attackerNumber = -1;
    attacker = extractor.agents;
}

void ReverseRushDirectionCommandExecutor::Update(float deltaTime) {
    if (!isPlaying) return;
    switch (currentState) {
        case State::Attack:
            // The next one sets off as soon as the current one is no longer in action, which need
            // not mean that its animation is over; `IsActorsPlaying` asks for that.
            if (!agentActor || !agentActor->isInAction()) Play();
            break;
        case State::Dead:
            if (!IsAnyonePlayingBut(nullptr)) currentState = State::Idle;
            break;
        case State::Linked: DirectionCommandExecutor::Update(deltaTime); break;
        case State::Idle: break;  // the staging goes on by itself
    }
}

// Sends the next attacker off. With three of them the number runs 0, 1, 2; at 3 there is no actor
// and the charge goes Idle. An attacker that no longer exists ends it in the same way.
void ReverseRushDirectionCommandExecutor::Play() {
    ++attackerNumber;
    agentActor = size_t(attackerNumber) < attacker.size() ? attacker[size_t(attackerNumber)].Get() : nullptr;
    if (!agentActor) {
        currentState = State::Idle;
        return;
    }
    UpdateTargetList();
    agentActor->targetInfo.directionTargets = agentActor->targetInfo.hitTargets = extractor.directionTargets;
    agentActor->SendFsmEvent(GetActionEventName(command->actionId));
    AddPlayingActor(agentActor.Get());
}

void ReverseRushDirectionCommandExecutor::UpdateTargetList() {
    if (currentState == State::Linked) return DirectionCommandExecutor::UpdateTargetList();
    if (!agentActor) return;
    // Each attacker has one effect, counted from the beginning of the hits: if they begin at 5,
    // the third attacker, number 2, uses effect 7.
    currentEffectIndex = command->effectIndexOfHitBegin + attackerNumber;
    agentActor->ClearTargetInformationList();
    CollectInformationBeforeHit();
    agentActor->UpdateMainTarget();
}

void ReverseRushDirectionCommandExecutor::ActivateEffect(BattleActor& actor) {
    if (GetPlayingLinkedExecutor()) return DirectionCommandExecutor::ActivateEffect(true);
    // The place in `attacker` is the number of the hit, so a blow finds its own effect even if a
    // later actor has already set off. An actor that is not in the list activates nothing.
    for (size_t i = 0; i < attacker.size(); ++i)
        if (attacker[i] == &actor) return ActivateHit(true, int(i), 0);
}

void ReverseRushDirectionCommandExecutor::ActivateEffect(bool keepsTargetList) {
    // Outside a linked command the target list is kept whatever the caller asks, because
    // `UpdateTargetList` has set it up for the attacker.
    DirectionCommandExecutor::ActivateEffect(keepsTargetList || !GetPlayingLinkedExecutor());
}

bool ReverseRushDirectionCommandExecutor::IsActorsPlaying() const {
    return std::any_of(attacker.begin(), attacker.end(), [](const auto& actor) { return actor && actor->isPlaying(); });
}

// --- What follows

void ReverseRushDirectionCommandExecutor::ActivateEffectsUntilHitEnd() {
    if (!isPlaying) return;
    currentEffectIndex = 0;
    ActivateUntil(command->effectIndexOfHitEnd + 1);
}

void ReverseRushDirectionCommandExecutor::PermitDeadDirection(const Character* character) {
    BattleActor* actor = GetActorFromCharacter(character);
    if (!actor) return;
    actor->OnFinalHit();
    actor->SendFsmEventByOrvaneEvent(OrvaneEvent::Dead);
}

void ReverseRushDirectionCommandExecutor::BeginDeadDirection() {
    if (!isPlaying) return;
    currentState = State::Dead;
    for (const Character* dead : command->deadList) PermitDeadDirection(dead);
    // The parts of a Morva come beside the dead list, and either pointer may be null.
    for (const MorvaPart* part : {command->overGLinePart, command->overSmallGLinePart})
        if (part) PermitDeadDirection(&part->character);
}

void ReverseRushDirectionCommandExecutor::ActivateBuffEffects(TeamId id) {
    // Begins behind the last hit: with the hits ending at 7 and 12 effects in all, it looks at 8
    // to 11. When nothing plays, the start value keeps the loop from running at all, and `command`
    // is not touched.
    for (int i = isPlaying ? command->effectIndexOfHitEnd + 1 : INT32_MAX; i < int(command->effectList.size()); ++i) {
        // Cleared for each effect, or the side found for one would also count for those after it.
        effectExtractor.Clear();
        command->effectList[size_t(i)]->Activate(effectExtractor);
        if (effectExtractor.HasFocusDirection(id)) Activate(i, *effectActivator);
    }
}

// Hands over to the base class: in Linked, `Update` and `UpdateTargetList` take its way.
void ReverseRushDirectionCommandExecutor::EndDirection() { currentState = isPlaying ? State::Linked : State::Idle; }

void ReverseRushDirectionCommandExecutor::OnCommandExecutionEnd(bool isAborted) {
    // The team is fetched before the base class ends the command, so that nothing has to be read
    // through `command` afterwards. The rush counts as used even if it was aborted.
    Team& team = command->agent->team;
    DirectionCommandExecutor::OnCommandExecutionEnd(isAborted);
    team.reverseRushes.OnUsed();
    currentState = State::Idle;
}

}  // namespace Orvane::Battle
