// Makes the player's account: on the game server, then for the chat.
#pragma once

#include "core/Record.h"
#include "engine/Object.h"

namespace Orvane {

struct ApiUserCreate;

// The device keeps the new account whether or not its owner still waits for it. `onError` hears failures that are
// left to the caller, `onGivenUp` that nothing came of it.
void CreateAccount(Owner owner, std::string uuid, Text name, uint32_t gender, std::function<void()> onCreated,
                   std::function<void(ApiUserCreate& api)> onError, std::function<void()> onGivenUp = {});

}  // namespace Orvane
