/*
 * Reads effects ahead of their showing, by letting them call back into an EffectActivator that
 * collects instead of applying. One extractor walks a whole command with its linked ones and
 * gathers totals, targets, cut-ins and drops. The other handles a single effect: it hands target
 * information to the acting actor and reserves looks on the target. Both also set skill patterns
 * on actors early, each for its own timing flag. Nothing here changes hit points or status;
 * DirectionEffectActivator does that when the effect is carried out.
 */
#include "battle_view/direction/DirectionParameters.h"

#include "battle/actors/Character.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle/factors/StatusEffectFactor.h"
#include "battle_view/actors/BattleActor.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/direction/CommandExecutor.h"
#include "battle_view/effects/EffectPlayer.h"

namespace Orvane::Battle {

// The search keeps the order of first arrival: adding A, B and A again leaves A, B, and the last
// call returns false.
bool AddOnce(Actors& actors, BattleActor* actor) {
    if (!actor || std::find(actors.begin(), actors.end(), actor) != actors.end()) return false;
    actors.push_back(actor);
    return true;
}

int GetPartIndex(const Character& character) { return character.morvaPart ? character.morvaPart->partIndex() : 0; }

// Looks at who is aimed at, so after an overwrite it tells of the covered actor and not of the one
// who took the blow. A part that is not found counts as unbroken. The actor must still exist.
bool TargetInformation::DeadOrBrokenCheck() const {
    const BattleActorMorvaPart* part = actor->GetMorvaPart(morvaPartIndex);
    return actor->isDead || (part && part->isBroken);
}

Vector3 TargetInformation::GetHitEffectPosition() const { return actor->GetHitEffectPosition(morvaPartIndex, causer.Get()); }

// --- The whole command

void CommandDirectionParameterExtractor::ExtractParameter(Command* command) {
    if (!command) return;
    Clear();
    originalCommand = command;
    // Cut-ins and drops are kept as pointers into the command's effects, so these must live as
    // long as the results are used.
    Visit(*command);
    originalCommand = currentCommand = nullptr;
}

void CommandDirectionParameterExtractor::Clear() {
    dropItemEffectsByCharacter.clear();
    cutInEffects.clear();
    directionTargets.clear();
    hitTargets.clear();
    agents.clear();
    totalDamage = 0;
    needsTurnBeginDirection = isActivatedFatalWound = false;
}

// Goes through a command's own effects first and its linked commands after, so currentCommand need
// not be restored on the way back. The links must not form a circle, or the recursion would not
// end.
void CommandDirectionParameterExtractor::Visit(Command& command) {
    currentCommand = &command;
    for (int i = 0; i < int(command.effectList.size()); ++i) {
        // Both ends count: with begin 2 and end 4, the effects 2, 3 and 4 are hits.
        isActivatingHitEffect = command.numberOfHitEffect() > 0 && i >= command.effectIndexOfHitBegin && i <= command.effectIndexOfHitEnd;
        // There is no lower bound: with an end of 3, the effects 0 to 3 belong to the skill.
        // InvalidIndex means that none do.
        isActivatingSkillEffect = command.effectIndexOfSkillEffectEnd != Command::InvalidIndex && i <= command.effectIndexOfSkillEffectEnd;
        command.effectList[size_t(i)]->Activate(*this);
    }
    for (Command* linked : command.linkedCommandList) Visit(*linked);
}

// The pointer leads into this extractor's own list and is good only until the next Clear or
// extraction.
const std::vector<EffectDropItem*>* CommandDirectionParameterExtractor::GetDropItemList(const Character* character) const {
    for (const auto& [dropper, effects] : dropItemEffectsByCharacter)
        if (dropper == character) return &effects;
    return nullptr;
}

void CommandDirectionParameterExtractor::AddActor(Actors& actors, Character* character) {
    AddOnce(actors, direction.GetActorFromCharacter(character));
}

void CommandDirectionParameterExtractor::AddTotalDamage(const EffectAttack& effect) {
    // Linked commands add nothing to the total, nor do effects after the skill part.
    if (currentCommand != originalCommand || !isActivatingSkillEffect) return;
    // Damage to the agent's own side is left out. Without an agent no side can be told, and all
    // damage counts.
    if (currentCommand->agent && currentCommand->agent->IsFriend(effect.target)) return;
    totalDamage += effect.damageAmount;
}

// Only the main command gives targets. Who takes the blow is listed first and those it was meant
// for after; hitTargets gets only the taker, and only within the hit range.
void CommandDirectionParameterExtractor::SetDirectionTargets(const Effect& effect) {
    if (currentCommand != originalCommand) return;
    AddActor(directionTargets, effect.target);
    if (isActivatingHitEffect) AddActor(hitTargets, effect.target);
    if (currentCommand->singleScapegoat) AddActor(directionTargets, currentCommand->target);
    if (effect.originalTarget != effect.target) AddActor(directionTargets, effect.originalTarget);
}

void CommandDirectionParameterExtractor::SetScapegoat(const Effect& effect) {
    BattleActor* covered = direction.GetActorFromCharacter(effect.originalTarget);
    if (!covered) return;
    BattleActor* scapegoat = direction.GetActorFromCharacter(effect.target);
    // A scapegoat for this one target goes before the team's. The list only tells whether the
    // target is covered; who covers it is taken from the effect itself. If neither applies, the
    // covered actor is left as it was.
    for (const auto& [target, coverer] : currentCommand->singleScapegoatByTarget)
        if (target == effect.originalTarget) return covered->SetSingleScapegoatByTarget(scapegoat);
    if (currentCommand->teamScapegoat) covered->SetTeamScapegoat(scapegoat);
}

bool CommandDirectionParameterExtractor::Attack(EffectAttack& effect) {
    AddTotalDamage(effect);
    SetDirectionTargets(effect);
    SetScapegoat(effect);
    // Unlike the targets, agents are gathered from linked commands too, but only those on the side
    // of the command's agent.
    if (currentCommand->agent && currentCommand->agent->IsFriend(effect.agent)) AddActor(agents, effect.agent);
    return true;
}

bool CommandDirectionParameterExtractor::FatalWound(EffectFatalWound& effect) {
    isActivatedFatalWound |= effect.isSuccess();
    AddTotalDamage(effect);
    SetDirectionTargets(effect);
    SetScapegoat(effect);
    return true;
}

bool CommandDirectionParameterExtractor::Heal(EffectHeal& effect) {
    SetDirectionTargets(effect);
    return true;
}

bool CommandDirectionParameterExtractor::StatusEffectBegin(EffectStatusEffectBegin& effect) {
    // Successful effects whose data has a message on begin ask for the turn begin direction. The
    // |= keeps an earlier yes, so one such effect anywhere in the command is enough.
    needsTurnBeginDirection |= effect.isSuccess() && Data::StatusEffect(effect.statusEffectId)->messageOnBegin != 0;
    SetDirectionTargets(effect);
    return true;
}

bool CommandDirectionParameterExtractor::ActivateCutIn(EffectCutInActivate& effect) {
    // Compared by address: the same effect is listed once, while two separate effects are both
    // kept.
    if (std::find(cutInEffects.begin(), cutInEffects.end(), &effect) == cutInEffects.end()) cutInEffects.push_back(&effect);
    return true;
}

bool CommandDirectionParameterExtractor::DropItem(EffectDropItem& effect) {
    // Groups the drops under the effect's agent, who is the one that drops. Later drops of the
    // same character join its first entry.
    for (auto& [dropper, effects] : dropItemEffectsByCharacter)
        if (dropper == effect.agent) {
            effects.push_back(&effect);
            return true;
        }
    dropItemEffectsByCharacter.push_back({effect.agent, {&effect}});
    return true;
}

bool CommandDirectionParameterExtractor::ChangeDirectionPattern(EffectChangeDirectionPattern& effect) {
    BattleActor* target = direction.GetActorFromCharacter(effect.target);
    // Done while reading, so that the skill starts with the right pattern. Patterns without this
    // flag wait for the hit or for the effect itself.
    if (target && effect.isSuccess() && effect.isAppliedOnBeforePlay && effect.isSkillDirection)
        target->skillDirectionPattern = effect.pattern;
    return true;
}

bool CommandDirectionParameterExtractor::PlayCommonEffect(EffectPlayCommonEffect& effect) {
    BattleActor* target = direction.GetActorFromCharacter(effect.target);
    // The counterpart of DirectionEffectActivator::PlayCommonEffect, which plays only timing None.
    // Together they show each successful effect one way or the other.
    if (target && effect.isSuccess() && effect.timing != CommonEffectTiming::None)
        target->effectPlayer->ReserveDirectionEffectWithTiming(effect.type, effect.timing);
    return true;
}

// --- The effect that comes next

// Somebody else takes the blow, but all look at the one covered.
bool EffectDirectionParameterExtractor::IsCovered(const Effect& effect) const {
    const Command& command = *commandExecutor.command;
    // A team scapegoat covers whoever the blow was meant for; single ones cover only the targets
    // listed.
    bool isCovered = command.teamScapegoat != nullptr;
    for (const auto& [target, scapegoat] : command.singleScapegoatByTarget) isCovered |= target == effect.originalTarget;
    return isCovered;
}

void EffectDirectionParameterExtractor::Add(const Character* agent, const Character* target, bool isHit, const EffectAttack* attack,
                                            bool isCritical) {
    BattleDirection& direction = commandExecutor.direction;
    BattleActor* causer = direction.GetActorFromCharacter(agent);
    BattleActor* actor = direction.GetActorFromCharacter(target);
    // Target information needs both ends in the view, so an effect without an agent or a target
    // adds none.
    if (!causer || !actor) return;
    TargetInformation information(actor, GetPartIndex(*target), causer, isHit);
    // Without an attack damageAmount stays at InvalidDamageAmount, and isAttacked() is false. That
    // is how a heal differs from an attack that did 0 damage.
    if (attack) {
        information.damageAmount = attack->damageAmount;
        information.isCritical = isCritical;
        BattleActor* covered = direction.GetActorFromCharacter(attack->originalTarget);
        // If B takes a blow meant for A, actor becomes A while originalActor stays B. A is also
        // made a playing actor, since the effect names it only as the original target.
        if (covered && IsCovered(*attack)) {
            commandExecutor.AddPlayingActor(covered);
            information.OverwriteDirectionTarget(covered, GetPartIndex(*attack->originalTarget));
        }
    }
    causer->AddTargetInformation(information);
}

// Characters off the field get no reservation. Failed effects are passed on too, with their
// outcome.
void EffectDirectionParameterExtractor::ReserveEffect(CommonEffectType type, const Effect& effect) {
    if (!effect.target || !effect.target->isOnField) return;
    if (BattleActor* actor = commandExecutor.direction.GetActorFromCharacter(effect.target))
        actor->effectPlayer->ReserveDirectionEffect(type, effect.isSuccess());
}

bool EffectDirectionParameterExtractor::Attack(EffectAttack& effect) {
    const BattleActor* target = commandExecutor.direction.GetActorFromCharacter(effect.target);
    // The same test as in DirectionEffectActivator::Attack, so a blow that will not be shown
    // leaves no target information either.
    if (target && !target->GetSceneObject()->IsActive()) return true;  // it has fallen beside whom the blow is for
    Add(effect.agent, effect.target, !effect.isMiss, &effect, effect.isCritical);
    return true;
}

bool EffectDirectionParameterExtractor::FatalWound(EffectFatalWound& effect) {
    ReserveEffect(CommonEffectType::FatalWound, effect);
    // A successful wound that is not an instant death is marked critical, which brings the
    // critical look and sound in the converters.
    if (effect.isSuccess()) Add(effect.agent, effect.target, true, &effect, !effect.isInstantDeath);
    return true;
}

bool EffectDirectionParameterExtractor::Heal(EffectHeal& effect) {
    ReserveEffect(CommonEffectType::Heal, effect);
    // A heal cannot miss, so it is always a hit.
    Add(effect.agent, effect.target, true);
    return true;
}

bool EffectDirectionParameterExtractor::StatusEffectBegin(EffectStatusEffectBegin& effect) {
    ReserveEffect(CommonEffectType(Data::StatusEffect(effect.statusEffectId)->commonEffectType), effect);
    Add(effect.agent, effect.target, effect.isSuccess());
    return true;
}

bool EffectDirectionParameterExtractor::RemoveStatusEffect(EffectRemoveStatusEffect& effect) {
    Add(effect.agent, effect.target, effect.isSuccess());
    return true;
}

bool EffectDirectionParameterExtractor::TeamStatusEffectBegin(EffectTeamStatusEffectBegin& effect) {
    // One entry for each survivor on the field, all with the same outcome.
    for (const Character* survivor : effect.targetTeam->survivorsOnField) Add(effect.agent, survivor, effect.isSuccess());
    return true;
}

bool EffectDirectionParameterExtractor::ContinuousDamage(EffectContinuousDamage& effect) {
    // Only the look is reserved; no target information is added, so the agent is told of no
    // target.
    ReserveEffect(CommonEffectType::Hit, effect);
    return true;
}

bool EffectDirectionParameterExtractor::ChangeDirectionPattern(EffectChangeDirectionPattern& effect) {
    BattleActor* target = commandExecutor.direction.GetActorFromCharacter(effect.target);
    // Set just ahead of the hit; patterns due before the whole command were set by the other
    // extractor.
    if (target && effect.isSuccess() && effect.isAppliedOnBeforeHit && effect.isSkillDirection)
        target->skillDirectionPattern = effect.pattern;
    return true;
}

}  // namespace Orvane::Battle
