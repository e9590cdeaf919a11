// State machines over an enumeration. A change is carried out at once, also inside the `Enter` or `Update`
// of the state that asks for it; that state lives until its call returns.
//
//     class TitleStateMachine : public StateMachine<StateId, TitleState, TitleStateMachine> { … };
//     class TitleState : public State<StateId, TitleState, TitleStateMachine> { using State::State; };
#pragma once

#include "engine/Event.h"

namespace Orvane {

template <class IDType, class StateType, class StateMachineType>
class State {
public:
    State(StateMachineType& stateMachine, IDType id) : stateMachine(stateMachine), id(id) {}
    virtual ~State() = default;
    State(const State&) = delete;
    State& operator=(const State&) = delete;

    virtual void Enter([[maybe_unused]] StateType* previousState) {}
    virtual void Exit([[maybe_unused]] StateType* nextState) {}
    virtual void Update([[maybe_unused]] float deltaTime) {}

    StateMachineType& stateMachine;
    const IDType id;
};

template <class IDType, class StateType, class StateMachineType>
class StateMachine {
public:
    StateMachine() = default;
    virtual ~StateMachine() = default;
    StateMachine(const StateMachine&) = delete;
    StateMachine& operator=(const StateMachine&) = delete;

    virtual bool ChangeState(IDType nextStateID) {
        std::shared_ptr<StateType> next = CreateState(nextStateID);
        if (auto leaving = currentState) leaving->Exit(next.get());
        auto previous = std::exchange(currentState, next);
        if (next) next->Enter(previous.get());
        onChangeState(currentStateId());
        return true;
    }

    virtual void Update(float deltaTime) {
        if (auto running = currentState) running->Update(deltaTime);
    }

    IDType currentStateId() const { return currentState ? currentState->id : IDType(); }

    std::shared_ptr<StateType> currentState;  // none before the first change
    Event<IDType> onChangeState;

protected:
    // A new state, one kept for each id, or none.
    virtual std::shared_ptr<StateType> CreateState(IDType id) = 0;
};

}  // namespace Orvane
