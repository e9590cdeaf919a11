// What only the game's makers can have done wrong, such as an animation that an element lacks. The player's game goes
// on; a test that meets one fails.
#pragma once

#include "engine/Std.h"

namespace Orvane {

void LogMistake(std::string_view text);
std::vector<std::string> TakeMistakes();  // since the last call, each once

}  // namespace Orvane
