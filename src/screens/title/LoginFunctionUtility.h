// Logs the player in: a session key first, then everything that the server knows of the player.
#pragma once

#include "engine/Object.h"

namespace Orvane::LoginFunctionUtility {

// `onError` runs for failures that the request queue leaves to the caller, `onGivenUp` when the player has
// answered the queue's own dialog without trying again.
using OnError = std::function<void(int32_t result, std::string_view apiCode)>;
void CallApiPrelogin(Owner owner, std::function<void()> onSuccess, OnError onError, std::function<void()> onGivenUp = {});
void CallApiLogin(Owner owner, std::function<void()> onSuccess, OnError onError, std::function<void()> onGivenUp = {});

// A login during the tutorial brings no login bonuses: they are fetched once it is over.
void CheckLoginBonus(Owner owner, std::function<void()> onEnd);

// What the requests for a login and for a new account say of the device.
template <class Request>
void DescribeDevice(Request& request);

}  // namespace Orvane::LoginFunctionUtility
