// A running game: its world, its managers and its data, from the boot scene to the end. Tests start their
// own; the last one started is the one that `Global` and `Instance()` ask.
#pragma once

#include "core/Singleton.h"
#include "engine/World.h"

namespace Orvane {

class Client {
public:
    Client();  // nothing runs yet: set what the game shall find, then boot it
    ~Client();
    Client(const Client&) = delete;
    Client& operator=(const Client&) = delete;

    // Opens the boot scene, alone or with others that then stay instead of the title.
    void Boot(const std::vector<std::string>& otherScenes = {});
    void Frame(float seconds, const std::function<void()>& draw = {}) { world.Frame(seconds, draw); }

private:
    ManagerStore managers;

public:
    World& world;
};

}  // namespace Orvane
