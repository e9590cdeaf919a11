/*
 * Plays the queued reverse rushes one after another as a chain of states. A step sets its state
 * and adds the waits it needs, and OnWaitEnd picks what follows from the state just finished. The
 * player handles actors, camera and effects, while the command executor brings the hits and what
 * comes after them. The steps read the front command through team(), so it stays queued until
 * OnDirectionEnd pops it and starts the next one at SideChangeOut.
 */
#include "battle_view/direction/ReverseRushDirection.h"

#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle_view/actors/ActorContainer.h"
#include "battle_view/camera/BattleCamera.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/flow/VoicePlayer.h"
#include "battle_view/hud/Hud.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "tables/Scenes.h"

namespace Orvane::Battle {

ReverseRushDirection::ReverseRushDirection(BattleDirection& direction)
    : CutInDirection(direction), commandExecutor(direction), player(direction) {}

// Needs a queued command with an agent, so nothing may ask for the team once the last command is
// popped.
Team& ReverseRushDirection::team() const { return commands.front()->agent->team; }
bool ReverseRushDirection::isLawOnField() const { return team().sideIdOnField == ArmyId::Law; }
Vector3 ReverseRushDirection::GetReverseRushPosition() const { return player.GetReverseRushPosition(team().isPlayerTeam()); }

void ReverseRushDirection::Update(float deltaTime) {
    commandExecutor.Update(deltaTime);
    CutInDirection::Update(deltaTime);
}

// While their blows land one by one, each brings its own hit.
bool ReverseRushDirection::OnBlow(BattleActor& actor) {
    commandExecutor.ActivateEffect(actor);
    return true;
}

void ReverseRushDirection::WaitCommandExecutor() {
    waits.Add(FunctionReturnValueWait([this] { return commandExecutor.IsPlayingDirection(); }, false, "ReverseRush.CommandExecutor"));
}

// --- Its steps

void ReverseRushDirection::Begin() {
    if (commands.empty() || !BeginInternal()) return;
    // The scene is loaded first only when a Zenbel waits in the backup and the scene is not there
    // yet; otherwise the rush starts at once.
    if (!team().zenbelOnBackup || Global::sceneController().IsLoadComplete(SCENES::ZenbelSet, true)) return SideChangeOut();
    ChangeState(State::Load);
    hud().LoadScene(SCENES::ZenbelSet, WaitCallback("UI.ZenbelAct.LoadScene"));
}

void ReverseRushDirection::OnWaitEnd() {
    switch (currentState()) {
        case State::Idle:
        case State::Begin:
        case State::End: return;
        case State::Load: return SideChangeOut();
        case State::SideOut: return BeginTimeline();
        case State::Timeline: return RunCommand();
        case State::Rush: ChangeState(State::RushWait); return WaitDuration(0.6f);
        case State::RushWait: return FinishDirection();
        case State::Finish: return Fade(true);
        case State::FadeIn: return ReturnToField();
        // The list was filled before the swap, so actorsBackward still means those who charged in.
        // They go from the escape position to their own places before the fade back to the field.
        case State::ActorWait: player.MoveInitialPositionActorsBackward(); return Fade(false);
        case State::FadeOut: return ShowTotalDamage();
        case State::TotalDamage: return ShowTeamEffect(TeamId::Enemy);
        case State::EnemyTeamEffect: return ShowTeamEffect(TeamId::Player);
        case State::PlayerTeamEffect: return EndDirection();
        // Linked can come up twice. While the executor still plays, it is told to end and is
        // waited for; the visit that finds it done ends the direction.
        case State::Linked:
            if (!commandExecutor.isPlaying) return OnDirectionEnd(false);
            commandExecutor.EndDirection();
            return WaitCommandExecutor();
    }
}

void ReverseRushDirection::SideChangeOut() {
    ChangeState(State::SideOut);
    // Comes first, since the steps below and the later ones work on the lists and the side that it
    // sets.
    player.InitializeByTeam(team());
    player.FocusCamera(team().id);
    player.SideOutActorsForward();
    direction.actorContainer->ForceSetNormalCondition(team().opposingTeam->id);
    for (const auto& actor : player.actorsForward) WaitActorPlay(actor.Get());
}

void ReverseRushDirection::BeginTimeline() {
    ChangeState(State::Timeline);
    player.SetInvisibleActorsForward();
    hud().BeginCutscene();
    player.MoveEscapePositionActorsBackward();
    player.PlayTimeline(isLawOnField(), team().backupMembers, WaitCallback("ReverseRushPlayer.PlayTimeline"));
    if (VoicePlayer* voices = direction.view.voicePlayer) voices->PlayReverseRush(team());
    player.SetReverseRushCamera(GetReverseRushPosition());
}

void ReverseRushDirection::RunCommand() {
    ChangeState(State::Rush);
    if (commandExecutor.Execute(commands.front())) WaitCommandExecutor();
    player.SetCameraAnimation();
    // Still before the swap, so the side on the field is the one that leaves, and the negation
    // gives the one that comes: with Law on the field, the chaos loop plays. FinishDirection asks
    // after the swap and needs no negation.
    player.PlayLoopEffect(!isLawOnField(), GetReverseRushPosition());
    if (team().SwapMembersToBackup()) direction.UpdateMembersOnField(team().id, true);
    if (team().zenbelOnField) hud().ShowZenbelActivation(*team().zenbelOnField);
}

void ReverseRushDirection::FinishDirection() {
    ChangeState(State::Finish);
    player.StopLoopEffect();
    player.PlayFinishDirection(isLawOnField(), GetReverseRushPosition());
    WaitDuration(0.2f);
}

void ReverseRushDirection::Fade(bool isIn) {
    ChangeState(isIn ? State::FadeIn : State::FadeOut);
    player.SetCameraFade(isIn);
    // Without a camera the function returns false at once, so the wait holds nothing up.
    waits.Add(FunctionReturnValueWait([this] { return direction.camera && direction.camera->functionContainer->IsFadePlaying(); }, false,
                                      "ReverseRush.Fade"));
}

void ReverseRushDirection::ReturnToField() {
    ChangeState(State::ActorWait);
    hud().EndCutscene();
    hud().UpdateTeam(team().id);
    player.FocusCamera(team().opposingTeam->id);
    hud().HideZenbelActivation();
    waits.Add(FunctionReturnValueWait([this] { return commandExecutor.IsActorsPlaying(); }, false, "ReverseRush.Attackers"));
}

void ReverseRushDirection::ShowTotalDamage() {
    ChangeState(State::TotalDamage);
    commandExecutor.ActivateEffectsUntilHitEnd();
    const Command& command = *commands.front();
    if (!command.deadList.empty() || command.overGLinePart || command.overSmallGLinePart) {
        commandExecutor.BeginDeadDirection();
        WaitCommandExecutor();
    } else {
        player.ShakeTargets();
    }
    hud().PlayTotalDamage(commandExecutor.extractor.totalDamage, WaitCallback("UI.TotalDamage.Play"));
}

// With survivors A and B and only A in the dead list this is false, and the effect can be shown;
// with both it is true. A side without survivors counts as felled too, as all_of holds for an
// empty range.
bool ReverseRushDirection::HasFelled(TeamId teamId) const {
    const auto& dead = commands.front()->deadList;  // the mirror hears of them at the end
    return std::ranges::all_of(direction.viewModel().team(teamId).survivorsOnField,
                               [&](Character* one) { return std::ranges::find(dead, one) != dead.end(); });
}

// What the rush brings to a whole side, if anybody is left to show it on.
void ReverseRushDirection::ShowTeamEffect(TeamId teamId) {
    // Set before OnWaitEnd may be called below, so that a side with nothing to show goes on from
    // its own state. With the old state, TotalDamage would lead back here without end.
    ChangeState(teamId == TeamId::Enemy ? State::EnemyTeamEffect : State::PlayerTeamEffect);
    if (!commandExecutor.commandExtractor.HasFocusDirection(teamId) || HasFelled(teamId)) return OnWaitEnd();
    player.FocusCamera(teamId);
    commandExecutor.ActivateBuffEffects(teamId);
    WaitDuration(2);
}

// What is left to tell, such as who was healed, waits until everybody is in the picture again.
void ReverseRushDirection::EndDirection() {
    ChangeState(State::Linked);
    player.SetCameraDefault();
    WaitDuration(0.3f);
}

// The other side may rush in the same turn.
void ReverseRushDirection::OnDirectionEnd(bool isAborted) {
    // Undoes ForceSetNormalCondition from SideChangeOut. It must come before the pop, because
    // team() reads the front command.
    direction.actorContainer->ResetCondition(team().opposingTeam->id);
    hud().UpdateReverseRushLevel();
    commands.pop_front();
    if (commands.empty()) return CutInDirection::OnDirectionEnd(isAborted);
    SideChangeOut();
}

}  // namespace Orvane::Battle
