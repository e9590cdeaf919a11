// What players say to each other, as the game's server sees it: in their own name, and remembered with them.
#pragma once

#include "sample/Player.h"

namespace Orvane::Sample {

class Game;

std::string SignWords(const Game& game, const std::string& body);  // a request to the chat, whoever it claims to speak for

}  // namespace Orvane::Sample
