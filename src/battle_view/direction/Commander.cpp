// A commander calls, and all who follow charge in turn, the commander last or in between. Its own action waits for them.
#include "battle/Mirror.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle_view/actors/ActorContainer.h"
#include "battle_view/actors/Placement.h"
#include "battle_view/camera/BattleCamera.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/direction/CommandExecutor.h"
#include "battle_view/direction/ReverseRushPlayer.h"
#include "battle_view/direction/Stagings.h"

namespace Orvane::Battle {
namespace {

// Runs the charges as a chain: `Begin` sets the scene and starts the first, and whenever the waits
// end, `OnWaitEnd` starts the next. `State::Finish` is entered as the last charge starts, so the
// following end of waits restores the scene instead.
class CommanderDirection final : public FieldDirection, public Rush {
public:
    explicit CommanderDirection(BattleDirection& direction) : FieldDirection(direction), player(direction) {}
    enum class State { Idle, Begin, Rush, Finish };

    void Begin() override {
        const Command* command = direction.commandExecutor->activeCommand();
        commander = direction.commandExecutor->agentActor;
        // `BeginInternal` stands last, so nothing is begun when the command, its agent or the
        // actor is missing.
        if (!command || !command->agent || !commander || !BeginInternal()) return;
        const Team& team = command->agent->team;
        opponents = team.opposingTeam->id;
        attackerNumber = 0;
        commander->fsm.isUniqueDirection = true;
        player.InitializeByTeam(team);
        direction.actorContainer->ForceSetNormalCondition(opponents);
        player.SetReverseRushCamera(player.GetReverseRushPosition(opponents == TeamId::Enemy));
        player.MoveEscapePositionActorsForward();
        if (direction.camera) direction.camera->obstacleManager->DisableObstacleControl(BattleObstacleManager::Strategy::ColorDarken);
        // The state has to change first: with a single attacker `LetNextCharge` goes straight to
        // `Finish`, which would otherwise be overwritten.
        ChangeState(State::Rush);
        LetNextCharge();
    }

    bool IsPlayingDirection() const override { return isPlaying(); }
    Vector3 GetReverseRushStepPosition() const override { return player.GetReverseRushStepPosition(attackerNumber); }
    bool OnBlow(BattleActor& actor) override {
        // True only for an actor who is not among those charging, and only until the last charge
        // starts.
        return GetState<State>() == State::Rush && std::ranges::find(agents(), Ref(&actor)) == agents().end();
    }

protected:
    void OnWaitEnd() override {
        if (GetState<State>() == State::Rush) {
            ++attackerNumber;
            return LetNextCharge();
        }
        // Takes back what `Begin` did to positions, conditions and the commander, who may be gone
        // by now.
        player.MoveInitialPositionActorsForward();
        direction.actorContainer->ResetCondition(opponents);
        if (commander) commander->fsm.isUniqueDirection = false;
        OnDirectionEnd(false);
    }

private:
    const Actors& agents() const { return direction.commandExecutor->extractor.agents; }

    void LetNextCharge() {
        // With three agents, numbers 0 and 1 leave the state at `Rush` and number 2 changes it to
        // `Finish`. An empty list counts as last at once.
        const bool isLast = size_t(attackerNumber) + 1 >= agents().size();
        if (isLast) ChangeState(State::Finish);
        BattleActor* actor = size_t(attackerNumber) < agents().size() ? agents()[size_t(attackerNumber)].Get() : nullptr;
        if (!actor) return;
        if (actor != commander.Get()) {
            actor->SendFsmEventWithPartIndex("ReverseRush", BattleActor::MainPartIndex);
            // The last one is waited for until it has finished playing, the others only until
            // their action is over.
            return isLast ? WaitActorPlay(actor) : WaitActorInAction(actor);
        }
        actor->SendFsmEvent("ReverseRush");  // it acts already
        // As the last to charge, the commander is waited for until its state graph enters the
        // closing action.
        if (isLast) commander->fsm.onEnteredUniqueDirectionPlayAction = WaitCallback("UniqueDirectionPlay.OnEnter");
        else
            waits.Add(LoadWait(
                [commander = commander, hasBegun = false]() mutable {  // the next one follows when its charge is over
                    // The commander is in action throughout, so its charge is recognised by the
                    // state instead. `hasBegun` remembers that the charge was seen: before it
                    // starts the state is also a different one, and the wait would end too early.
                    // A vanished commander ends the wait.
                    const bool charges = commander && commander->fsm.currentState == ActorFsm::State::ReverseRush;
                    hasBegun |= charges;
                    return !commander || (hasBegun && !charges);
                },
                "ReverseRush"));
    }

    ReverseRushPlayer player;
    Ref<BattleActor> commander;
    TeamId opponents = TeamId::Enemy;
    int attackerNumber = 0;  // who charges now
};

}  // namespace

std::unique_ptr<FieldDirection> CreateCommanderDirection(BattleDirection& direction) {
    return std::make_unique<CommanderDirection>(direction);
}

}  // namespace Orvane::Battle
