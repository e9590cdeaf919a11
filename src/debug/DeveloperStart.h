// The game as a developer wants to see it: a story, or a battle that was written down or that a device has saved, in
// place of the title. See battle/DummyData.h.
#pragma once

#include "core/Steps.h"

namespace Orvane::DeveloperStart {

bool Begin();  // false: neither was asked for

// Brings all that is downloaded, and its texts, as the title does it, without asking anybody. Offline, the resource system isn't ready
// afterwards.
Steps Connect();

}  // namespace Orvane::DeveloperStart
