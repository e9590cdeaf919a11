// The way past a battle's result, for tests that care for what comes after it.
#pragma once

namespace Orvane {

class Play;

bool IsResultShown();  // of any kind of battle

// Touches through the result of a battle, if one is shown, as a player in a hurry would.
void LeaveResult(Play& play);

// A quest's battle that fights by itself: waits for its end, and comes back over the story and the reward that follow it the
// first time.
void ComeBackFromFirstWin(Play& play);

}  // namespace Orvane
