// What befalls a side as its turn begins: the camera turns to it, so that nobody misses it. A Zenbel's help is seen from
// where the battle is seen anyway.
#include "battle/Mirror.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle_view/actors/BattleActor.h"
#include "battle_view/camera/BattleCamera.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/direction/CommandExecutor.h"
#include "battle_view/direction/Stagings.h"
#include "tables/Battle.h"

namespace Orvane::Battle {
namespace {

// Plays the queued commands one by one with a single executor. A Zenbel command runs at once; any
// other first turns the camera to its agent's side and runs when that wait ends. A Zenbel command
// followed by another one goes through ShowZenbels, MoveCamera, Show and ResetCamera.
class TurnBeginDirection final : public CutInDirection {
public:
    explicit TurnBeginDirection(BattleDirection& direction) : CutInDirection(direction), commandExecutor(direction) {}
    enum class State { Idle, Begin, ShowZenbels, MoveCamera, Show, ResetCamera };

    bool hasDirection() const override { return !commands.empty(); }
    bool executesCommand() const override { return true; }

    bool IsTargets(Command& command) override {
        if (command.stateId != StateId::TurnBegin || command.effectList.empty() || !GetActionEventName(command.actionId).empty())
            return false;
        // Accepted before the agent is checked, so a Zenbel command may come without one;
        // ExecuteActiveCommand reads the agent only for the others.
        if (IsZenbelCommand(command)) return true;
        if (!command.agent) return false;
        // The test uses the executor's own extractor, so it touches state that belongs to the
        // executor.
        commandExecutor.extractor.ExtractParameter(&command);
        return commandExecutor.extractor.needsTurnBeginDirection;
    }
    void ProcessTargetCommandInternal(Command& command) override { commands.push_back(&command); }

    void Begin() override {
        if (BeginInternal()) ExecuteActiveCommand();
    }

    void Update(float deltaTime) override {
        CutInDirection::Update(deltaTime);
        commandExecutor.Update(deltaTime);
    }

protected:
    void OnWaitEnd() override {
        switch (GetState<State>()) {
            case State::MoveCamera: ChangeState(State::Show); return Run(BATTLECONSTANT::SecondsToWaitStatusEffectDirectionOnTurnBegin);
            case State::ResetCamera: return OnDirectionEnd(false);
            // The command stays in the queue until its time is over, because Run still needs the
            // front one after the camera has moved.
            default: commands.pop_front(); ExecuteActiveCommand();
        }
    }

private:
    static bool IsZenbelCommand(const Command& command) { return command.directionId == 1; }

    void ExecuteActiveCommand() {
        if (commands.empty()) {
            // Finishes off what the last command has not shown in its time, as Run does for those
            // before it.
            commandExecutor.Abort();
            ChangeState(State::ResetCamera);
            WaitCamera();
            if (direction.camera) direction.camera->SetDefaultCamera();
            return;
        }
        const Command& command = *commands.front();
        if (IsZenbelCommand(command)) {
            ChangeState(State::ShowZenbels);
            return Run(BATTLECONSTANT::SecondsToWaitZenbelDirectionOnTurnBegin);
        }
        ChangeState(State::MoveCamera);
        WaitCamera();
        if (!direction.camera) return;
        if (command.agent->team.isPlayerTeam()) direction.camera->SetPlayerSideCamera();
        else direction.camera->SetEnemySideCamera();
    }

    // Each has its time. What the one before has not shown by then is done all the same.
    void Run(uint32_t timeConstant) {
        commandExecutor.Abort();
        commandExecutor.Execute(commands.front());
        // The time comes from the constant and not from how long the executor needs, so the next
        // Abort takes care of whatever is left.
        WaitDuration(Constant::Rate(timeConstant));
    }

    std::deque<Command*> commands;
    DirectionCommandExecutor commandExecutor;
};

}  // namespace

std::unique_ptr<CutInDirection> CreateTurnBeginDirection(BattleDirection& direction) {
    return std::make_unique<TurnBeginDirection>(direction);
}

}  // namespace Orvane::Battle
