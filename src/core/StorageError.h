// What should be kept found no room on the device.
#pragma once

#include "engine/Object.h"

namespace Orvane {

inline constexpr int StorageFailure = 8993;  // the result that tells so, the first of those that the client gives itself

void OpenErrorDialogAtStorage(Owner owner, std::function<void()> retry);

}  // namespace Orvane
