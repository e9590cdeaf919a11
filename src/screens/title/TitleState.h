// The states of the title.
#pragma once

#include "core/StateMachine.h"
#include "screens/title/TitleSceneScript.h"

namespace Orvane {

class TitleState;

// Makes states by id and carries the scene they work on. The scene owns the machine through a
// unique_ptr, so the reference stays valid as long as the machine does.
class TitleStateMachine : public StateMachine<TitleStateId, TitleState, TitleStateMachine> {
public:
    explicit TitleStateMachine(TitleSceneScript& scene) : scene(scene) {}
    TitleSceneScript& scene;

protected:
    std::shared_ptr<TitleState> CreateState(TitleStateId id) override;
};

// Each entry makes a new one.
class TitleState : public Object, public State<TitleStateId, TitleState, TitleStateMachine> {
public:
    TitleState(TitleStateMachine& machine, TitleStateId id) : State(machine, id), scene(machine.scene) {}

protected:
    TitleSceneScript& scene;
};

// CreateState gets these two states through functions, so it need not know their classes.
std::shared_ptr<TitleState> MakeEntranceState(TitleStateMachine& machine);
std::shared_ptr<TitleState> MakeGameStartState(TitleStateMachine& machine);

}  // namespace Orvane
