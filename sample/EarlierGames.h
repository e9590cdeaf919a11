// Games that earlier versions have stored. Whoever changes what is stored raises the version, and says in the source beside
// this what becomes of games of before.
#pragma once

#include "sample/Game.h"

namespace Orvane::Sample {

constexpr int32_t StoredVersion = 1;
void BringUpToDate(int32_t from, GameTime& time, std::vector<Player>& players);

}  // namespace Orvane::Sample
