// The way past a battle's result, for tests that care for what comes after it.
#pragma once

namespace Orvane {

class Play;

// Touches through the result of a battle, if one is shown, as a player in a hurry would.
void LeaveResult(Play& play);

}  // namespace Orvane
