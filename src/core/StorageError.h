// What should be kept found no room on the device.
#pragma once

#include "engine/Object.h"

namespace Orvane {

void OpenErrorDialogAtStorage(Owner owner, std::function<void()> retry);

}  // namespace Orvane
