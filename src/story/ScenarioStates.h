// What the story scene does at each moment of a story.
#pragma once

#include "core/StateMachine.h"
#include "story/ScenarioSceneScript.h"

namespace Orvane {

enum class ScenarioStateId { Idle, Init, Prepared, Play, Hide, Pause, SkipDialog, Log, End };
class ScenarioState;

class ScenarioStateMachine : public StateMachine<ScenarioStateId, ScenarioState, ScenarioStateMachine> {
public:
    explicit ScenarioStateMachine(ScenarioSceneScript& script) : script(script) {}
    ScenarioSceneScript& script;

protected:
    std::shared_ptr<ScenarioState> CreateState(ScenarioStateId id) override;
};

// Each visit of a state is an object of its own: what it has asked for and what ends late concerns no other visit.
class ScenarioState : public Object, public State<ScenarioStateId, ScenarioState, ScenarioStateMachine> {
public:
    using State::State;
    virtual void DeliverUIEvents(const UIEvent& /*event*/) {}

protected:
    ScenarioSceneScript& script() const { return stateMachine.script; }
    void ChangeState(ScenarioStateId next) { stateMachine.ChangeState(next); }
};

}  // namespace Orvane
