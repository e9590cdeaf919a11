// What the client writes about skills, quests' goals, symbols, Zenbel abilities and items, as XML files for whoever checks
// or prints them all: ./run --export FOLDER
#pragma once

#include "core/Steps.h"
#include "engine/SceneObject.h"

namespace Orvane {

class OutputWikiText : public ComponentOf<OutputWikiText> {
public:
    std::string outputFileDir;  // must exist

    enum class State { Running, Done, Failed } state = State::Running;  // what went wrong stands in the log

protected:
    void Update() override;
    Schedule WhenToRun() const override { return {.update = Order::Scripts}; }

private:
    Steps flow;
    double since = -1;
};

}  // namespace Orvane
