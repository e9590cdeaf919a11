// One page of a story: a row of its table, and what the page does with it, in a fixed order.
//
// First everything is set up; then one thing after another begins, and the page waits for each that takes time. When
// all have ended, the reader may turn the page.
#pragma once

#include "core/MessageFile.h"
#include "tables/Scenario.h"

namespace Orvane {

class ScenarioInvoker;
class ScenarioSceneScript;

// What pages do. All of one kind share one of these; `parameter` tells them apart: an actor's number, or what the
// row's action says.
struct ScenarioCommand {
    using Step = void (*)(ScenarioInvoker& page, int parameter);
    Step setup = nullptr;
    Step execute = nullptr;
    bool (*isComplete)(const ScenarioInvoker& page, int parameter) = nullptr;  // none: at once
    Step completed = nullptr;
    Step finish = nullptr;  // the page is left
    Step skip = nullptr;    // the reader skips the story
};

class ScenarioInvoker {
public:
    static constexpr int DefaultNextIndex = -1;
    enum class State { Setup, Execute, Wait, Complete };

    ScenarioInvoker(ScenarioSceneScript& controller, const SCENARIOEDITORBASE& row);

    ScenarioSceneScript& controller;
    const SCENARIOEDITORBASE& row;
    State state = State::Setup;
    int nextIndex = DefaultNextIndex;  // the page that follows this one, for once

    // What the row's action makes of it.
    bool skipCancel = false;  // the story pauses before it, and skipping ends here
    bool isNarrationMode = false;
    bool isHolding = false;  // it cannot be turned yet
    bool hideMessageWindow = false;
    bool isUsingSepiaEffect = false;
    int wholeAnimationId = 0;

    // What its commands keep.
    bool readMessage = false;  // it stands in the log
    bool isMoviePlayed = false;
    float holdTime = -1;  // seconds left; below 0: it does not count
    std::array<bool, SCENARIOCONSTANT::ActorNum> isBranchSelected{};

    void Initialize();  // it is entered by a page change
    void Update(float deltaTime);
    void Finish() { RunAll(&ScenarioCommand::finish); }
    void Skip() { RunAll(&ScenarioCommand::skip); }
    bool IsComplete() const { return state == State::Complete; }
    bool IsHideMessageWindow() const { return isNarrationMode || hideMessageWindow; }
    bool IsAutoPageFeed() const { return row.autoSkip == SCENARIOCONSTANT::True; }

private:
    struct Use {
        const ScenarioCommand* command;
        int parameter;
    };
    void Add(const ScenarioCommand& command, int parameter = 0) { commands.push_back({&command, parameter}); }
    void AddAction(uint32_t actionId, std::vector<uint32_t>& expanded);
    void AddSubAction(uint32_t mainActionId, uint32_t subActionId, std::vector<uint32_t>& expanded);
    void RunAll(ScenarioCommand::Step ScenarioCommand::* step);
    void UpdateExecute();
    void CompleteCurrent();

    std::vector<Use> commands;
    size_t currentIndex = 0;
};

}  // namespace Orvane
