// The states of a shown battle. They bear the ids of the model's, and choose the next one by the mirror's own progress
// and teams, with the model's rules. Each is one flow, which plays what the model left under its id:
//
//     Steps TurnEnd::Run() {
//         while (PlaysCommands()) co_yield nextFrame;
//         …
//         Go(progress().ToNextTurn());
//     }
#pragma once

#include "battle/Model.h"
#include "battle_view/direction/Waits.h"
#include "core/Steps.h"

namespace Orvane::Battle {

class BattleDirection;
class FieldDirection;
class Hud;
class ShownViewModel;

class BattleStateMachineForView final : public BattleStateMachine {
public:
    explicit BattleStateMachineForView(ShownViewModel& viewModel);
    ShownViewModel& viewModel;
    StateId resumedAt = StateId::None;  // where an interrupted battle is to go on

protected:
    std::shared_ptr<BattleState> CreateState(StateId id) override;
};

// Whoever calls it back does so while it is the current one; afterwards it does not hear them any more.
class BattleStateForView : public BattleState, public Object {
public:
    BattleStateForView(BattleStateMachineForView& machine, StateId id);

    void Enter(BattleState* previousState) override;
    void Exit(BattleState* nextState) override;
    void Update(float deltaTime) final;
    void ApplySettings();  // the battle's speed, and whether the device may sleep

protected:
    virtual Steps Run() = 0;  // from the first update on
    // Each plays a frame; false: it has ended.
    bool PlaysCommands();
    bool Plays(FieldDirection* staging);
    bool IsWaiting();  // for what `waits` holds
    WaitContainer waits;
    uint32_t FindStory(PlayTiming timing) const;  // 0: there is none
    Steps PlayStory(PlayTiming timing);
    void Go(StateId next) { stateMachine.ChangeState(next); }
    void Save();  // where the battle is now

    ShownViewModel& viewModel;
    BattleStateMachineForView& machine;
    Progress& progress() const { return *model.progress; }
    BattleDirection& direction() const;
    Hud& hud() const;

private:
    Steps flow;
    float deltaTime = 0;
};

// By what they show: loading, waves and turns, and what comes when a battle is over.
std::shared_ptr<BattleState> CreateTurnState(BattleStateMachineForView& machine, StateId id);
std::shared_ptr<BattleState> CreateEndState(BattleStateMachineForView& machine, StateId id);

}  // namespace Orvane::Battle
