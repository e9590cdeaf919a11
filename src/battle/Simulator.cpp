/*
 * Replays a battle on its mirror, state by state, and answers from the save where a player would
 * have chosen. UpdateAll runs the model until it waits, then lets Update pass one state; Update
 * picks the next state from the current one, and Enter applies that state's commands to the
 * mirror. Input goes out through SendSelection and SendDecision, and isInputSent keeps
 * SelectCommand and WipedOut from being left before that. Resume drives the same loop, then brings
 * the save in line with where the replay stopped.
 */
#include "battle/Simulator.h"

#include "battle/BattleSave.h"
#include "battle/Controller.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle/results/BattleLog.h"
#include "battle/skills/Skill.h"
#include "core/ListUtility.h"

namespace Orvane::Battle {

Simulator::Simulator(ViewModel& viewModel, std::unique_ptr<ModelUpdateEffectActivator> activator)
    : viewModel(viewModel), activator(activator ? std::move(activator) : std::make_unique<ModelUpdateEffectActivator>(viewModel)) {}

// The state is recorded before its commands are applied. When resuming, the first state entered
// after the simulation has ended therefore stays in state with its commands unapplied, and the
// false stops UpdateAll there.
bool Simulator::Enter(StateId next) {
    state = next;
    isInputSent = false;
    if (isResuming && !viewModel.isSimulated()) return false;
    if (state == StateId::WaveBegin && viewModel.progress->waveIndex != 0) viewModel.modelToViewModel->Initialize();
    viewModel.ExecuteAllCommandInState(state, *activator);
    if (state == StateId::AntBonusActivate || state == StateId::RodBonusActivate || state == StateId::SymbolActivate ||
        state == StateId::SelectCommand)
        viewModel.characterController->UpdateSkillContinuousUseCount();
    return true;
}

bool Simulator::Update() {
    Progress& progress = *viewModel.progress;
    const BattleSave::Battle& save = *viewModel.saveData;
    switch (state) {
        case StateId::Initialize: return viewModel.root.model->isWaitingForInput() && Enter(StateId::Begin);
        case StateId::Begin: return Enter(StateId::WaveBegin);
        case StateId::WaveBegin: return Enter(StateId::TurnBegin);
        case StateId::TurnBegin: return Enter(progress.GetStateAfterTurnBegin());
        case StateId::GranSkillActivate:
        case StateId::AntBonusActivate:
        case StateId::RodBonusActivate: return Enter(StateId::SymbolActivate);
        case StateId::SymbolActivate: return Enter(StateId::SelectCommand);
        case StateId::SelectCommand:
            // The saved selection is sent once. True makes UpdateAll run the model again, and the
            // next pass finds isInputSent set and leaves the state.
            if (!isInputSent && save.isInSimulation) {
                SelectSavedCommands();
                SendSelection();
                return true;
            }
            if (!isInputSent || !viewModel.root.model->isWaitingForInput()) return false;
            for (Team* team : viewModel.teams()) team->OnCommandSelectionEnd();
            return Enter(StateId::RunCommand);
        case StateId::RunCommand: return Enter(StateId::TurnEnd);
        case StateId::TurnEnd: return Enter(EndTurn());
        case StateId::WaveEnd:
            for (Team* team : viewModel.teams()) team->OnWaveEnd();
            // A next state other than WaveBegin is entered at once. Before a new wave
            // EndSimulation comes first, since Enter decides by it whether a resumed battle stops
            // here.
            if (StateId next = progress.ToNextWave(); next != StateId::WaveBegin) return Enter(next);
            EndSimulation();
            return Enter(StateId::WaveBegin);
        case StateId::WipedOut:
            if (!isInputSent && save.isInSimulation) {
                const ContinueState decided = save.GetTurn(progress.turnCount).continueState;
                const bool isInterruptedHere = save.battleStateId == StateId::WipedOut && save.turnCountOnRead == progress.turnCount;
                // The replay stops here if the battle was interrupted at this very question, or if
                // the turn holds no final answer: ShowDialog and SendRequest count as undecided.
                if (isInterruptedHere || (decided != ContinueState::ServerAccepted && decided != ContinueState::PlayerDenied)) {
                    viewModel.saveData->OnSimulationEnd();
                    return false;
                }
                SendDecision(decided == ContinueState::ServerAccepted);
                return true;
            }
            if (!isInputSent || !viewModel.root.model->isWaitingForInput()) return false;
            if (!progress.continues) return Enter(StateId::Lose);
            // The Continue commands are applied before the mirror's own progress continues, and
            // TurnEnd follows in the same pass.
            Enter(StateId::Continue);
            progress.Continue();
            return Enter(StateId::TurnEnd);
        default: viewModel.saveData->OnSimulationEnd(); return false;
    }
}

// The model is given no elapsed time, which its states do not use: they move on by being updated.
// The loop ends when Update can go no further.
void Simulator::UpdateAll() {
    for (;;) {
        while (!viewModel.root.model->isWaitingForInput()) viewModel.root.model->Update(0);
        if (!Update()) return;
    }
}

StateId Simulator::Resume() {
    isResuming = true;
    UpdateAll();
    if (KeepVictory()) return StateId::Win;
    BattleSave::Battle& save = *viewModel.saveData;
    // What is recorded of later turns, or of another end, is over.
    const Progress& progress = *viewModel.progress;
    const bool hasFallen = progress.hasPlayerLost(),
               hadFallen = save.battleStateId == StateId::WipedOut || save.battleStateId == StateId::Lose;
    const ContinueState decided = save.GetTurn(save.turnCount).continueState;
    // Without a defeat, the turn that progress stands in is not counted: at turn 4 the save keeps
    // 3 turns, after a defeat in turn 4 it keeps 4.
    save.turnCount = save.turnCountOnRead = hasFallen ? progress.turnCount : progress.turnCount - 1;
    // The replay lost where the save had not. Beaten in turn 4, the save goes back to 3 turns;
    // beaten in turn 1, it goes back to 0 and its state becomes None.
    if (hasFallen && !hadFallen) {  // whoever stood then goes on from the turn before
        --save.turnCount;
        save.battleStateId = save.turnCount == 0 ? StateId::None : StateId::TurnEnd;
        return StateId::None;
    }
    if (state == StateId::WipedOut) save.turns[size_t(save.turnCount - 1)].continueState = decided;  // nobody pays twice to rise
    if (state != save.battleStateId) save.battleStateId = state == StateId::WipedOut ? state : StateId::TurnEnd;
    return state;
}

// An update may have changed the rules since. A quest that was won stays won; others also report what is left of the enemy, and go on.
bool Simulator::KeepVictory() {
    if (viewModel.saveData->battleStateId != StateId::Win || state == StateId::Win || viewModel.battleType() != BattleType::Quest)
        return false;
    for (Progress* progress : {viewModel.progress.get(), viewModel.root.model->progress.get()})
        progress->isBattleFinished = progress->hasPlayerWon = true;
    viewModel.root.log->OnWaveEnd();
    return true;
}

// Once the turns that were recorded are over.
void Simulator::EndSimulation() {
    // With 3 turns on read, the simulation goes on through turn 3 and ends when the count reaches
    // 4.
    if (viewModel.progress->turnCount > viewModel.saveData->turnCountOnRead) viewModel.saveData->OnSimulationEnd();
}

StateId Simulator::EndTurn() {
    for (Team* fallen : viewModel.EndTurn()) fallen->SwapMembersToBackup();
    viewModel.progress->EndContinue();
    const StateId next = viewModel.progress->ToNextTurn();
    // At the end of a wave this waits until Update has called ToNextWave; ended now, a resumed
    // battle would stop at WaveEnd instead of reaching the next wave.
    if (next != StateId::WaveEnd) EndSimulation();
    return next;
}

// The save is outside input: what it names may not exist.
void Simulator::SelectSavedCommands() {
    const BattleSave::Turn& turn = viewModel.saveData->GetTurn(viewModel.progress->turnCount);
    Team& team = viewModel.team(TeamId::Player);
    if (turn.isTargetSelected) team.SelectTarget(turn.targetEnemyIndex);
    else team.UnselectTarget();
    // A reverse rush takes the place of the skills, so saved commands of that turn are passed
    // over.
    if (turn.isReverseRushed) return team.reverseRushes.Select();
    for (const BattleSave::SkillSelection& saved : turn.commands) {
        if (!ListUtility::IsInRange(team.membersOnField, saved.memberIndex)) continue;
        const auto& skills = team.membersOnField[size_t(saved.memberIndex)]->skills;
        if (!ListUtility::IsInRange(skills, saved.skillIndex) || !skills[size_t(saved.skillIndex)]) continue;
        Skill& skill = *skills[size_t(saved.skillIndex)];
        // Clears what an earlier selection left; a saved team other than the two below means no
        // target.
        skill.target = nullptr;
        if (saved.targetTeam == TeamId::Player || saved.targetTeam == TeamId::Enemy) {
            const auto& targets = viewModel.team(saved.targetTeam).membersOnField;
            // A target that is out of range drops the whole selection, not just the target.
            if (!ListUtility::IsInRange(targets, saved.targetIndex)) continue;
            skill.target = targets[size_t(saved.targetIndex)];
        }
        skill.Select();
    }
}

void Simulator::SendSelection() {
    ModelMediator::SendCommandSelection(viewModel);
    isInputSent = true;
}

void Simulator::SendDecision(bool continues) {
    ModelMediator::SendDecisionToContinue(viewModel, continues);
    isInputSent = true;
}

}  // namespace Orvane::Battle
