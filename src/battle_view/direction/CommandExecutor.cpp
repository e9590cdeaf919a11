/*
 * Turns one command into a shown action: it sends the agent its event, then applies the effects
 * one at a time as the state graph reports blows. `currentEffectIndex` walks over places, which
 * `orderedHitEffectIndices` maps to effects, while `isActivated` lets the different ways of
 * applying an effect overlap without applying it twice. `Update` watches for the end, applies what
 * is left, finishes the command in the model and starts the linked commands on child executors.
 * While a child plays, calls from outside are passed down to it.
 */
#include "battle_view/direction/CommandExecutor.h"

#include "battle/actors/Character.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle/skills/Skill.h"
#include "battle_view/actors/BattleActor.h"
#include "battle_view/camera/BattleCamera.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/direction/DirectionEffectActivator.h"
#include "battle_view/flow/VoicePlayer.h"
#include "battle_view/hud/Hud.h"

namespace Orvane::Battle {

DirectionCommandExecutor::DirectionCommandExecutor(BattleDirection& direction)
    : direction(direction),
      extractor(direction),
      effectActivator(std::make_unique<DirectionEffectActivator>(*this)),
      modelUpdateEffectActivator(direction.viewModel()) {}

// Defined here because the header only declares `DirectionEffectActivator`, and the `unique_ptr`
// needs the complete type to delete it.
DirectionCommandExecutor::~DirectionCommandExecutor() = default;

BattleActor* DirectionCommandExecutor::GetActorFromCharacter(const Character* character) const {
    return direction.GetActorFromCharacter(character);
}
void DirectionCommandExecutor::AddPlayingActor(BattleActor* actor) { AddOnce(playingActors, actor); }

// --- Its begin

bool DirectionCommandExecutor::Execute(Command* newCommand) {
    if (!newCommand || isPlaying) return false;
    isPlaying = true;
    command = newCommand;
    isFinishedInModel = false;
    // The extractor, the places and the activation flags must be ready before `PlayEvent`, which
    // reads the targets and already looks at the first effect.
    InitializeActiveCommand();
    MarkDeadAndDown();
    PlayEvent();
    return true;
}

void DirectionCommandExecutor::InitializeActiveCommand() {
    extractor.ExtractParameter(command);
    currentEffectIndex = 0;
    isActivated.assign(command->effectList.size(), false);
    // Places start out equal to effect indices: with hits beginning at 2 and three of them, the
    // list is 2, 3, 4. The sorts below reorder only this list, not the command's effects.
    orderedHitEffectIndices.resize(size_t(command->numberOfHitEffect()));
    std::iota(orderedHitEffectIndices.begin(), orderedHitEffectIndices.end(), command->effectIndexOfHitBegin);
}

// Each shows it when the last blow has landed.
void DirectionCommandExecutor::MarkDeadAndDown() {
    // This only marks the actors. The characters themselves die later, in `FinishInModel`.
    for (const Character* dead : command->deadList)
        if (BattleActor* actor = GetActorFromCharacter(dead)) {
            if (dead->isMorva()) actor->OnDeadWithMorvaPartIndex(GetPartIndex(*dead));
            else actor->OnDead();
            AddPlayingActor(actor);
        }
    auto partOf = [&](const MorvaPart* part) -> BattleActorMorvaPart* {
        BattleActor* actor = part ? GetActorFromCharacter(&part->character) : nullptr;
        return actor ? actor->GetMorvaPart(part->partIndex()) : nullptr;
    };
    if (BattleActorMorvaPart* part = partOf(command->overGLinePart)) part->isGLineOver = true;
    if (BattleActorMorvaPart* part = partOf(command->overSmallGLinePart)) part->isSmallGLineOver = true;
    if (BattleActor* down = GetActorFromCharacter(command->downCharacter)) down->isDownMarked = down->isBehavingMorva();
}

void DirectionCommandExecutor::PlayEvent() {
    agentActor = GetActorFromCharacter(command->agent);
    const std::string eventName = GetActionEventName(command->actionId);
    // Without an event or an actor nothing is sent. `Update` then finds no agent to wait for and
    // applies the effects through `OnActionEnd`.
    if (eventName.empty() || !agentActor) return CollectInformationBeforeHit();
    if (command->isChangingStaticVisual) {
        agentActor->SendFsmEventInTheStateOfChangingStaticVisual(eventName);
        return CollectInformationBeforeHit();
    }
    const int partIndex = GetPartIndex(*command->agent);
    if (command->timing == ActionTiming::ReadyPlayer || command->timing == ActionTiming::ReadyEnemy) {
        agentActor->SendFsmEventWithPartIndex(eventName, partIndex);
        CollectInformationBeforeHit();
        return EnableColorStrategy();
    }
    if (command->skill) {
        direction.hud().PlaySkillDirection(*command->skill);
        // The pattern counts from zero: a continuous count of 3 gives 2, and a count of 0 or 1
        // gives 0.
        if (command->skill->continuousSkills.size() > 1 && command->skill->data.type() == SkillType::ElementBlast)
            agentActor->skillDirectionPattern = std::max(command->skillContinuousCount - 1, 0);
    }
    BattleActor* target = GetActorFromCharacter(command->target);
    agentActor->SetMainTarget(target);
    if (target) {
        // The target learns who stands in for it, and the agent then aims at that one instead. The
        // target has to be among the playing actors, because `OnActionEnd` takes the scapegoat
        // away from those alone.
        BattleActor* scapegoat = GetActorFromCharacter(command->singleScapegoat);
        target->SetSingleScapegoat(scapegoat);
        AddPlayingActor(target);
        if (scapegoat) agentActor->SetMainTarget(scapegoat);
    }
    // The targets are set before the event goes out, so that they are there when the state graph
    // reacts to it.
    UpdateTargetList();
    agentActor->targetInfo.directionTargets = extractor.directionTargets;
    agentActor->targetInfo.hitTargets = extractor.hitTargets;
    agentActor->SendFsmEventWithPartIndex(eventName, partIndex);
    AddPlayingActor(agentActor.Get());
    EnableColorStrategy();
}

void DirectionCommandExecutor::EnableColorStrategy() {
    if (!direction.camera) return;
    BattleObstacleManager& obstacles = *direction.camera->obstacleManager;
    obstacles.SetParameter(agentActor.Get());
    obstacles.EnableObstacleControl(BattleObstacleManager::Strategy::ColorDarken);
}

// --- Its effects

int DirectionCommandExecutor::ToEffectIndex(int place) const {
    // With hits beginning at 2 and the order 4, 2, 3, place 2 gives effect 4 and place 3 gives
    // effect 2. Places before the hits (1) or after them (5) stand for themselves.
    const int hit = place - command->effectIndexOfHitBegin;
    return hit >= 0 && size_t(hit) < orderedHitEffectIndices.size() ? orderedHitEffectIndices[size_t(hit)] : place;
}

// Returns false if the effect at this place was applied before. The place must lie within the
// effect list. The flag is set before the effect runs, so a nested call cannot apply it a second
// time.
bool DirectionCommandExecutor::Activate(int place, EffectActivator& activator) {
    const auto index = size_t(ToEffectIndex(place));
    if (isActivated[index]) return false;
    isActivated[index] = true;
    command->effectList[index]->Activate(activator);
    return true;
}

// The destination itself is not applied. `isPlaying` is asked on each turn because `command` is
// null once the command has ended. The index has already moved on when information is collected,
// so that information concerns the following effect.
void DirectionCommandExecutor::ActivateUntil(int destination) {
    destination = std::min(destination, int(command->effectList.size()));
    while (isPlaying && currentEffectIndex < destination)
        if (Activate(currentEffectIndex++, *effectActivator)) CollectInformationBeforeHit();
}

// Passes the next effect to the extractor instead of an applying activator. Its flag in
// `isActivated` stays unset, so the effect still comes due later. Past the last effect nothing
// happens.
void DirectionCommandExecutor::CollectInformationBeforeHit() {
    if (size_t(currentEffectIndex) < command->effectList.size())
        command->effectList[size_t(ToEffectIndex(currentEffectIndex))]->Activate(effectExtractor);
}

void DirectionCommandExecutor::UpdateTargetList() {
    if (DirectionCommandExecutor* linked = GetPlayingLinkedExecutor()) return linked->UpdateTargetList();
    if (!isPlaying || !agentActor) return;
    agentActor->ClearTargetInformationList();
    CollectInformationBeforeHit();
    agentActor->UpdateMainTarget();
}

void DirectionCommandExecutor::ActivateEffectsBeforeHit() {
    if (DirectionCommandExecutor* linked = GetPlayingLinkedExecutor()) return linked->ActivateEffectsBeforeHit();
    if (!isPlaying) return;
    ActivateUntil(command->effectIndexOfHitBegin);
    UpdateTargetList();
}

void DirectionCommandExecutor::ActivateEffect(bool keepsTargetList) {
    if (DirectionCommandExecutor* linked = GetPlayingLinkedExecutor()) return linked->ActivateEffect(keepsTargetList);
    if (!isPlaying) return;
    ActivateUntil(command->effectIndexOfHitBegin);  // what nobody told of comes before the blow all the same
    // Steps over places that were applied already and stops after the first new one, so a single
    // call lands at most one blow. If place 2 was taken by `ActivateHit`, a call standing at 2
    // applies place 3.
    while (size_t(currentEffectIndex) < command->effectList.size() && !Activate(currentEffectIndex++, *effectActivator)) {
    }
    if (!keepsTargetList) UpdateTargetList();
}

// Lands one blow by its number among the hits, in their present order; a number out of range is
// ignored.
void DirectionCommandExecutor::ActivateHit(bool keepsTargetList, int hitIndex, int nextHitIndex) {
    if (DirectionCommandExecutor* linked = GetPlayingLinkedExecutor()) return linked->ActivateHit(keepsTargetList, hitIndex, nextHitIndex);
    if (!isPlaying || hitIndex < 0 || hitIndex >= command->numberOfHitEffect()) return;
    ActivateUntil(command->effectIndexOfHitBegin);
    Activate(command->effectIndexOfHitBegin + hitIndex, *effectActivator);
    if (!keepsTargetList) {
        // The index points at the next blow only while the targets are renewed, then goes behind
        // the hits. With hits at places 1 to 3, `hitIndex` 2 and `nextHitIndex` 0, place 3 is
        // applied, the agent is aimed by place 1, and the index ends at 4. Hits never told of are
        // caught by `ActivateAllOfTheEffectRest`, which starts again from 0.
        currentEffectIndex = command->effectIndexOfHitBegin + nextHitIndex;
        UpdateTargetList();
    }
    currentEffectIndex = command->effectIndexOfHitEnd + 1;
}

// Whatever has not been told of, wherever it stands.
void DirectionCommandExecutor::ActivateAllOfTheEffectRest() {
    currentEffectIndex = 0;
    ActivateUntil(int(command->effectList.size()));
}

void DirectionCommandExecutor::ActivateEffectsUntilHitEndWithoutDirection() { ActivateEffectsWithoutDirection(0); }
void DirectionCommandExecutor::ActivateEffectsUntilElementBlastTimelineEndWithoutDirection() {
    ActivateEffectsWithoutDirection(hitCountOutsideOfElementBlast);
}

// Applies everything up to the hits that are to remain. With the last hit at place 5 and
// `hitsLeft` 2, places up to 3 are applied and 4 and 5 are left for the state graph.
void DirectionCommandExecutor::ActivateEffectsWithoutDirection(int hitsLeft) {
    if (DirectionCommandExecutor* linked = GetPlayingLinkedExecutor()) return linked->ActivateEffectsWithoutDirection(hitsLeft);
    if (!isPlaying || currentEffectIndex > command->effectIndexOfHitEnd - hitsLeft) return;
    while (currentEffectIndex <= command->effectIndexOfHitEnd - hitsLeft) Activate(currentEffectIndex++, modelUpdateEffectActivator);
    UpdateTargetList();
    // The targets join the playing actors, so the command waits for them and resets them at its
    // end.
    for (const auto& target : extractor.directionTargets) AddPlayingActor(target.Get());
    if (command->target) direction.hud().UpdateHpByTeamId(command->target->team.id);
}

// Orders the hits by where their targets stand; the stable sort keeps several blows on one target
// in sequence. This must come before `SortHitEffectIndicesIntoOrderOfHitIncludeClone`, since it
// takes the first entries for the agent's own hits.
void DirectionCommandExecutor::SortHitEffectIndicesIntoOrderOfPlacement() {
    if (DirectionCommandExecutor* linked = GetPlayingLinkedExecutor()) return linked->SortHitEffectIndicesIntoOrderOfPlacement();
    const int originals = isPlaying ? command->numberOfOriginalHitEffect() : 0;
    if (originals <= 1) return;
    std::vector<int> sorted(orderedHitEffectIndices.begin(), orderedHitEffectIndices.begin() + originals);
    std::stable_sort(sorted.begin(), sorted.end(), [&](int a, int b) { return GetPlace(a) < GetPlace(b); });
    // Each following group repeats the order of the first. With six hits from effect 2, three of
    // them original and sorted to 3, 4, 2, the second group becomes 6, 7, 5.
    for (int i = 0; i < int(orderedHitEffectIndices.size()); ++i)
        orderedHitEffectIndices[size_t(i)] = i - i % originals + sorted[size_t(i % originals)];
    UpdateTargetList();
}

int DirectionCommandExecutor::GetPlace(int effectIndex) const {
    const Character* target = command->effectList[size_t(effectIndex)]->target;
    // An effect without a target counts as standing foremost.
    return target ? direction.GetOrderOfPlacement(*target) : 0;
}

// The first blow of the agent, the first of each double, the second of the agent …
void DirectionCommandExecutor::SortHitEffectIndicesIntoOrderOfHitIncludeClone() {
    if (DirectionCommandExecutor* linked = GetPlayingLinkedExecutor()) return linked->SortHitEffectIndicesIntoOrderOfHitIncludeClone();
    if (!isPlaying || !command->isHitCountAdditionByClone || orderedHitEffectIndices.empty()) return;
    // At least 1, or the inner loop would never advance. With three originals, 2, 3, 4, 5, 6, 7
    // becomes 2, 5, 3, 6, 4, 7. A second call would shuffle that result again, so it belongs once
    // to a command.
    const auto originals = size_t(std::max(command->numberOfOriginalHitEffect(), 1));
    std::vector<int> sorted;
    for (size_t hit = 0; hit < originals; ++hit)
        for (size_t i = hit; i < orderedHitEffectIndices.size(); i += originals) sorted.push_back(orderedHitEffectIndices[i]);
    orderedHitEffectIndices = std::move(sorted);
    UpdateTargetList();
}

// --- Its end

void DirectionCommandExecutor::Update(float deltaTime) {
    // This can pass `OnActionEnd` on several frames while the agent is out of its action but still
    // playing. That does no harm, as effects and the model's finish are each guarded to happen
    // once.
    if (!isPlaying) return;
    if (DirectionCommandExecutor* linked = GetPlayingLinkedExecutor()) return linked->Update(deltaTime);
    if (agentActor && agentActor->isInAction()) return;
    if (!OnActionEnd()) return;
    if (!agentActor || !agentActor->isPlaying()) OnCommandExecutionEnd(false);
}

bool DirectionCommandExecutor::IsAnyonePlayingBut(const BattleActor* ignored) const {
    return std::any_of(playingActors.begin(), playingActors.end(),
                       [&](const auto& actor) { return actor && actor.Get() != ignored && actor->isPlaying(); });
}

// False: somebody still reacts, or a linked command plays.
bool DirectionCommandExecutor::OnActionEnd() {
    if (IsAnyonePlayingBut(agentActor.Get())) return false;
    ActivateAllOfTheEffectRest();
    // Asked again, because the effects just applied may have set off new reactions.
    if (IsAnyonePlayingBut(agentActor.Get())) return false;
    FinishInModel();
    for (const auto& actor : playingActors)
        if (actor) actor->SetSingleScapegoat(nullptr);
    if (direction.camera) direction.camera->ForceUnlockObstacleControl();
    // A dead agent is spared here, as it may still be playing; `OnCommandExecutionEnd` takes it
    // too.
    DisableDeadActor(agentActor.Get());
    return !ExecuteLinkedCommand();
}

// As the battle itself did it: the linked commands find the dead dead, and may bring them back.
void DirectionCommandExecutor::FinishInModel() {
    // Reached from `OnActionEnd`, `OnCommandExecutionEnd` and `Abort`; the flag keeps deaths and
    // the skill's use from being counted twice for one command.
    if (std::exchange(isFinishedInModel, true)) return;
    for (Character* dead : command->deadList) dead->Die(command);
    if (command->skill) command->skill->OnUsed(command->skillCooldownTurn);
    effectActivator->OnCommandExecutionEnd();
    modelUpdateEffectActivator.OnCommandExecutionEnd();
    if (!command->deadList.empty()) direction.hud().UpdateTarget();
}

bool DirectionCommandExecutor::ExecuteLinkedCommand() {
    Command* linked = command->currentLinkedCommand();
    if (!linked) return false;
    // The same agent must finish playing before it acts again. The index does not move, so the
    // next frame tries the same linked command.
    if (agentActor && agentActor->isPlaying() && GetActorFromCharacter(linked->agent) == agentActor.Get()) return true;
    // The index advances before the linked command plays, so `Abort` does not run a started one
    // again. Executors are kept and reused by number, and being held by pointer they stay in place
    // when the list grows.
    const auto index = size_t(command->currentLinkedCommandIndex++);
    if (index >= linkedExecutorList.size()) linkedExecutorList.push_back(std::make_unique<DirectionCommandExecutor>(direction));
    currentLinkedCommandExecuter = linkedExecutorList[index].get();
    currentLinkedCommandExecuter->Execute(linked);
    return true;
}

const DirectionCommandExecutor& DirectionCommandExecutor::activeExecutor() const {
    const DirectionCommandExecutor* linked = GetPlayingLinkedExecutor();
    return linked ? linked->activeExecutor() : *this;
}

int DirectionCommandExecutor::GetNumberOfHitsLeft() const {
    if (const DirectionCommandExecutor* linked = GetPlayingLinkedExecutor()) return linked->GetNumberOfHitsLeft();
    if (!isPlaying || command->numberOfHitEffect() == 0) return 0;
    // With hits at places 2 to 4, an index of 0 or 2 gives 3 left, 3 gives 2, and 5 gives 0.
    return std::max(command->effectIndexOfHitEnd + 1 - std::max(currentEffectIndex, command->effectIndexOfHitBegin), 0);
}

DirectionCommandExecutor* DirectionCommandExecutor::GetPlayingLinkedExecutor() const {
    return currentLinkedCommandExecuter && currentLinkedCommandExecuter->isPlaying ? currentLinkedCommandExecuter : nullptr;
}

void DirectionCommandExecutor::DisableDeadActor(const BattleActor* ignored) {
    for (const Character* dead : command->deadList) {
        BattleActor* actor = GetActorFromCharacter(dead);
        if (actor && actor != ignored && actor->isDead && !actor->isFixedMorva()) actor->SetActive(false);
    }
}

void DirectionCommandExecutor::OnCommandExecutionEnd(bool isAborted) {
    // After an abort everything has been applied already, without being shown.
    if (!isAborted) ActivateAllOfTheEffectRest();
    FinishInModel();
    DisableDeadActor(nullptr);
    // Walks over a copy, so the list may change while actors are reset.
    for (const auto& actor : Actors(playingActors))
        if (actor) actor->ResetActor();
    isPlaying = false;
    command = nullptr;
    currentLinkedCommandExecuter = nullptr;
    agentActor = nullptr;
    playingActors.clear();
    if (direction.view.voicePlayer) direction.view.voicePlayer->ClearHandleByVictim();
    // Called last, when the executor is idle again, so that the listener may start another command
    // on it at once.
    if (onCommandExecutionEnd) onCommandExecutionEnd(isAborted);
}

void DirectionCommandExecutor::Abort() {
    if (!isPlaying) return;
    // The linked command ends first, then this one's remaining effects, its deaths, and finally
    // the linked commands that never began. This keeps the model in the order in which normal play
    // would have changed it.
    if (DirectionCommandExecutor* linked = GetPlayingLinkedExecutor()) linked->Abort();
    for (int i = 0; i < int(command->effectList.size()); ++i) Activate(i, modelUpdateEffectActivator);
    FinishInModel();
    while (Command* linked = command->currentLinkedCommand()) {
        ++command->currentLinkedCommandIndex;
        direction.viewModel().ExecuteCommand(*linked, modelUpdateEffectActivator);
    }
    OnCommandExecutionEnd(true);
}

}  // namespace Orvane::Battle
