// State graphs as text: what somebody does, state by state, and what it listens to meanwhile.
//
//     Stay                                     // the first state is where it begins
//       Animate Stay
//       on Damage, BlownUp: Hurt               // events lead to other states
//     Hurt
//       Animate Damage, until 0.4              // an action, with its words
//       Shout                                  // begins at the same time
//       then Stay                              // when all its actions have ended
//     Fall like Hurt                           // the same, but for what follows
//
// An event changes the state and begins its actions before the call returns. One of them may change the state again;
// those behind it then do not begin.
#pragma once

#include "engine/Object.h"
#include "engine/Words.h"

namespace Orvane {

class StateGraphPlayer;

// One of the things that a state does. Made anew each time the state is entered.
class StateAction : public Object {
public:
    StateGraphPlayer* player = nullptr;
    bool isFinished = false;

    virtual void OnEnter() {}
    virtual void OnUpdate(float /*deltaTime*/) {}  // each frame, until it has finished
    virtual void OnExit() {}                       // the state is left

protected:
    void Finish() { isFinished = true; }
};

struct StateActionKind {
    std::string_view word;
    std::shared_ptr<StateAction> (*make)(const ActionWords& words);  // throws what is wrong with them
};
template <class Action>
std::shared_ptr<StateAction> MakeStateAction(const ActionWords& words) {
    return std::make_shared<Action>(words);
}

struct StateGraph {
    static constexpr std::string_view Finished = "Finished";
    struct Action {
        const StateActionKind* kind;
        ActionWords words;
    };
    struct State {
        std::string name;
        std::vector<Action> actions;
        std::vector<std::pair<std::string, size_t>> transitions;  // by event

        bool Accepts(std::string_view event) const;
    };
    std::vector<State> states;

    const State* Find(std::string_view name) const;
};

// Throws std::runtime_error with the damaged line.
StateGraph ReadStateGraph(std::string_view text, std::span<const StateActionKind> kinds);

class StateGraphPlayer {
public:
    StateGraphPlayer(std::shared_ptr<const StateGraph> graph, Object& owner) : owner(owner), graph(std::move(graph)) {}
    StateGraphPlayer(const StateGraphPlayer&) = delete;

    Object& owner;
    std::map<std::string, bool, std::less<>> bools;

    void Start();  // enters the first state, whatever it did
    void Stop();   // leaves the state for good; it does not do so by itself when it is destroyed
    void Update(float deltaTime);
    const StateGraph::State* GetState() const;  // none: it has not started
    bool Accepts(std::string_view event) const { return GetState() && GetState()->Accepts(event); }
    bool SendEvent(std::string_view event);  // false: its state does not listen to that

private:
    struct Run {
        size_t state;
        std::vector<std::shared_ptr<StateAction>> actions;
        bool hasEntered = false;
    };
    void Enter(size_t state);
    void FinishIfDone(const std::shared_ptr<Run>& running);

    std::shared_ptr<const StateGraph> graph;
    std::shared_ptr<Run> run;
    int depth = 0;  // of changes within changes
};

}  // namespace Orvane
