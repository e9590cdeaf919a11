// A quest that repeats by itself: each page of the result goes on after a while, until something ends the row.
#pragma once

#include "engine/Object.h"

namespace Orvane {

struct ResultData;

namespace AutoReBattle {

constexpr float SecondsToGoOn = 3;

bool IsRunning();                             // the battle before this result was one of such a row
bool IsPossible();                            // there may be another
int GetReasonToStop(const ResultData& data);  // the message that tells the player; 0: none
void OpenFinishDialog(int reason, Owner owner, std::function<void()> onClosed);

}  // namespace AutoReBattle
}  // namespace Orvane
