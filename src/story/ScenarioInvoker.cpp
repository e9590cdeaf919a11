/*
 * Turns a table row into a list of commands and works through it. The constructor fixes the list;
 * Update then runs every setup step in one go and executes the commands in order, waiting at one
 * whose isComplete says no, until the state is Complete. Commands can change the open page while
 * they run, even back to this one, so state and currentIndex are written before a command's
 * completed step, and state is checked after its execute step.
 */
#include "story/ScenarioInvoker.h"

#include "story/ScenarioCommands.h"
#include "story/ScenarioSceneScript.h"
#include "tables/Accessor.h"

namespace Orvane {

using namespace ScenarioCommands;

ScenarioInvoker::ScenarioInvoker(ScenarioSceneScript& controller, const SCENARIOEDITORBASE& row) : controller(controller), row(row) {
    std::vector<uint32_t> expanded;
    commands.reserve(24);
    Add(NarrationClose);
    Add(UIControl);
    AddAction(row.action, expanded);
    for (const ScenarioCommand* command : {&WholeAnimation, &BGM, &Environmental, &SE, &Voice, &BG, &EffectBG, &ScenarioCommands::Movie})
        Add(*command);
    for (int actor = 0; actor < int(row.character.size()); ++actor) {
        Add(Actor, actor);
        Add(EffectActor, actor);
    }
    for (const ScenarioCommand* command : {&Message, &InterruptProcessing, &WaitPageFeed, &Branch}) Add(*command);
    if (IsAutoPageFeed()) Add(AutoSkip);
}

// An action may be made of others. One that contains itself is taken apart once.
void ScenarioInvoker::AddAction(uint32_t actionId, std::vector<uint32_t>& expanded) {
    using Action = SCENARIOACTION;
    switch (actionId) {
        case Action::NONE: return;
        case Action::Pause: skipCancel = true; return;
        case Action::Narration: isNarrationMode = true; return Add(NarrationActive);
        case Action::ContinueBGM: return Add(ContinueBGM);
        case Action::HideMsgWindow: hideMessageWindow = true; return;
        case Action::CrossFadeBG: return Add(CrossFadeBG);
        default: break;
    }
    // If action 50 lists 51 and 51 lists 50, the second 50 stops here. An action that two others
    // share is also expanded just once per page.
    if (std::ranges::count(expanded, actionId) > 0) return;
    expanded.push_back(actionId);
    for (uint32_t part : RowOrEmpty(Accessor::ScenarioAction, actionId).action) AddSubAction(actionId, part, expanded);
}

// Its parts share the whole one's parameter.
void ScenarioInvoker::AddSubAction(uint32_t mainActionId, uint32_t subActionId, std::vector<uint32_t>& expanded) {
    // The parameter comes from the action that directly lists the part, so a nested action passes
    // on its own.
    const int parameter = RowOrEmpty(Accessor::ScenarioAction, mainActionId).parameter[0];
    switch (subActionId) {
        case SCENARIOACTION::Animation: wholeAnimationId = parameter; return;
        case SCENARIOACTION::Hold: isHolding = true; return Add(Hold, parameter);
        case SCENARIOACTION::Sepia: isUsingSepiaEffect = true; return Add(Sepia, parameter);
        case SCENARIOACTION::Monochro: isUsingSepiaEffect = true; return Add(Monochro, parameter);
        default: return AddAction(subActionId, expanded);
    }
}

void ScenarioInvoker::Initialize() {
    // The command list and the other flags stay as they are, so a page entered twice runs the same
    // commands again.
    state = State::Setup;
    currentIndex = 0;
    if (skipCancel) controller.Pause();
}

void ScenarioInvoker::RunAll(ScenarioCommand::Step ScenarioCommand::* step) {
    for (const Use& use : commands)
        if (const auto run = use.command->*step) run(*this, use.parameter);
}

void ScenarioInvoker::Update(float deltaTime) {
    // Below 0 the timer is idle. It counts in every state, and clears isHolding in the one frame
    // that takes it below 0.
    if (holdTime >= 0 && (holdTime -= deltaTime) < 0) isHolding = false;
    if (state == State::Setup) {
        RunAll(&ScenarioCommand::setup);
        state = State::Execute;
    }
    if (state == State::Execute) return UpdateExecute();
    if (state != State::Wait) return;
    const Use& use = commands[currentIndex];
    if (use.command->isComplete(*this, use.parameter)) CompleteCurrent();
}

// A command may turn the page, which may even lead back to this one.
void ScenarioInvoker::CompleteCurrent() {
    // Set before completed runs: if that step enters this page again, Initialize has the last word
    // on state and index.
    state = State::Execute;
    const Use& use = commands[currentIndex++];
    if (use.command->completed) use.command->completed(*this, use.parameter);
}

void ScenarioInvoker::UpdateExecute() {
    while (state == State::Execute && currentIndex < commands.size()) {
        const Use& use = commands[currentIndex];
        if (use.command->execute) use.command->execute(*this, use.parameter);
        if (state != State::Execute) return;
        if (use.command->isComplete && !use.command->isComplete(*this, use.parameter)) {
            state = State::Wait;
            return;
        }
        CompleteCurrent();
    }
    // A page entered anew has left Execute for Setup, and must not be marked complete.
    if (state == State::Execute) state = State::Complete;
}

}  // namespace Orvane
