/*
 * Turns text into a graph of states and plays it. The reader gathers states with their actions,
 * keeps the changes between them as names, and turns these into indices at the end. The player
 * makes new actions on each entry and keeps them in a shared Run. Since an action may send an
 * event and so change the state in the middle of a loop, Enter and Update hold their Run and
 * compare it with the current one.
 */
#include "engine/StateGraph.h"

#include "engine/Guard.h"

namespace Orvane {
namespace {

constexpr int DeepestChange = 50;  // a graph that goes in circles stops there

}  // namespace

// --- The text

bool StateGraph::State::Accepts(std::string_view event) const {
    return std::ranges::any_of(transitions, [&](const auto& transition) { return transition.first == event; });
}

const StateGraph::State* StateGraph::Find(std::string_view name) const {
    const auto found = std::ranges::find(states, name, &State::name);
    return found != states.end() ? &*found : nullptr;
}

StateGraph ReadStateGraph(std::string_view text, std::span<const StateActionKind> kinds) {
    StateGraph graph;
    struct Link {
        size_t state;
        std::string event, target, line;
    };
    std::vector<Link> links;
    auto fail = [](const std::string& line, const std::string& reason) {
        throw std::runtime_error("Breakage Data: a state graph has the line \"" + line + "\": " + reason);
    };
    while (!text.empty()) {
        const size_t end = std::min(text.find('\n'), text.size());
        const std::string line(text.substr(0, std::min(text.find("//"), end)));
        text.remove_prefix(std::min(end + 1, text.size()));
        std::string_view rest = Trim(line);
        if (rest.empty()) continue;
        if (line.front() != ' ') {
            StateGraph::State state;
            state.name = TakeUntil(rest, ' ');
            if (graph.Find(state.name)) fail(line, "there are two of this name");
            if (!rest.empty()) {
                if (TakeUntil(rest, ' ') != "like" || !graph.Find(rest)) fail(line, "it is like no earlier state");
                state.actions = graph.Find(rest)->actions;
                // An index, since pointers into `states` fail when the vector grows. The new state
                // is not in the graph yet, so its own index is states.size().
                const size_t source = size_t(graph.Find(rest) - graph.states.data());
                for (size_t i = 0, count = links.size(); i < count; ++i)
                    if (links[i].state == source) links.push_back({graph.states.size(), links[i].event, links[i].target, links[i].line});
            }
            graph.states.push_back(std::move(state));
            continue;
        }
        if (graph.states.empty()) fail(line, "it belongs to no state");
        StateGraph::State& state = graph.states.back();
        const std::string word(TakeUntil(rest, ' '));
        auto link = [&](std::string_view event, std::string_view target) {
            // A state has one target per event, the last one written, so a line of its own
            // replaces what "like" brought along.
            std::erase_if(links, [&](const Link& earlier) { return earlier.state == graph.states.size() - 1 && earlier.event == event; });
            links.push_back({graph.states.size() - 1, std::string(event), std::string(target), line});
        };
        if (word == "then") {
            link(StateGraph::Finished, rest);
        } else if (word == "on") {
            std::string_view events = TakeUntil(rest, ':');
            while (!events.empty()) link(TakeUntil(events, ','), rest);
        } else {
            const auto kind = std::ranges::find(kinds, std::string_view(word), &StateActionKind::word);
            if (kind == kinds.end()) fail(line, "nobody knows the action " + word);
            ActionWords words = ActionWords::Read(rest);
            try {
                // Made once only to check the words while the line is at hand; the player makes
                // its own.
                kind->make(words);
                words.RefuseUnread();
            } catch (const std::exception& error) {
                fail(line, error.what());
            }
            // Points into `kinds`, which therefore must outlive the graph.
            state.actions.push_back({&*kind, std::move(words)});
        }
    }
    // Waits until all the text is read, so a state may lead to one further down.
    for (const Link& link : links) {
        const StateGraph::State* target = graph.Find(link.target);
        if (!target) fail(link.line, "there is no state " + link.target);
        graph.states[link.state].transitions.emplace_back(link.event, size_t(target - graph.states.data()));
    }
    return graph;
}

// --- Playing

const StateGraph::State* StateGraphPlayer::GetState() const { return run ? &graph->states[run->state] : nullptr; }

void StateGraphPlayer::Start() {
    if (!graph->states.empty()) Enter(0);
}

void StateGraphPlayer::Stop() {
    // `run` is empty before OnExit is told, so an event sent from there finds no state and changes
    // nothing.
    if (const auto left = std::exchange(run, nullptr))
        for (const auto& action : left->actions) Guarded("Leaving a state", [&] { action->OnExit(); });
}

void StateGraphPlayer::Enter(size_t state) {
    Stop();
    const auto entered = run = std::make_shared<Run>(Run{state, {}});
    // Entries nest when OnEnter or a finished state leads on at once. At the limit the new state
    // is current but gets no actions, and stays so until an event or a stop.
    if (depth >= DeepestChange) return LogError("A state graph goes in circles at " + graph->states[state].name);
    ++depth;
    for (const StateGraph::Action& written : graph->states[state].actions) {
        const auto action = entered->actions.emplace_back(written.kind->make(written.words));
        action->player = this;
        // An action that fails counts as done, or its state could never finish.
        if (!Guarded("Entering a state", [&] { action->OnEnter(); })) action->isFinished = true;
        if (run != entered) break;
    }
    entered->hasEntered = true;
    FinishIfDone(entered);
    --depth;
}

void StateGraphPlayer::FinishIfDone(const std::shared_ptr<Run>& running) {
    // hasEntered holds this back until all actions have been made and told. A state without
    // actions is done at once, since all_of is true of none.
    if (run == running && running->hasEntered && std::ranges::all_of(running->actions, &StateAction::isFinished))
        SendEvent(StateGraph::Finished);
}

void StateGraphPlayer::Update(float deltaTime) {
    const auto running = run;
    if (!running) return;
    // Ends once an action has changed the state; the new one gets its first update with the next
    // call.
    for (size_t i = 0; i < running->actions.size() && run == running; ++i) {
        const auto action = running->actions[i];
        if (action->isFinished) continue;
        if (!Guarded("A state", [&] { action->OnUpdate(deltaTime); })) action->isFinished = true;
    }
    FinishIfDone(running);
}

bool StateGraphPlayer::SendEvent(std::string_view event) {
    const StateGraph::State* state = GetState();
    if (!state) return false;
    const auto transition = std::ranges::find(state->transitions, event, [](const auto& entry) -> std::string_view { return entry.first; });
    // An event the state does not know is dropped, not kept for a later state.
    if (transition == state->transitions.end()) return false;
    Enter(transition->second);
    return true;
}

}  // namespace Orvane
