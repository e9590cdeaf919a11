// The game as a developer wants to see it: a story, or a battle that was written down or that a device has saved, in
// place of the title. See battle/DummyData.h.
#pragma once

namespace Orvane::DeveloperStart {

bool Begin();  // false: neither was asked for

}  // namespace Orvane::DeveloperStart
