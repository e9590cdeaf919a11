// Asks the service's host where the game and content servers are, and how to talk to them.
#pragma once

#include "engine/Object.h"

namespace Orvane {

struct ApiAppInit;

class WebApiServerInitializer : public Object {
public:
    enum class State { None, Running, Success, Maintenance, Offline, Error };
    State state = State::None;
    bool isOnline() const { return state != State::None && state != State::Offline; }

    // What the server says about its maintenance.
    std::string maintenanceTitle, maintenanceMessage;

    void Initialize();  // nothing while it is running

    static void Apply(const ApiAppInit& api);  // one that succeeded

private:
    void Fail(ApiAppInit& api);
};

}  // namespace Orvane
