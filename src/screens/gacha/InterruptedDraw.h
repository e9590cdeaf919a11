// A draw that the server was asked for and whose result nobody has seen yet. Should the game end before, the next start brings
// it back: the server answers the same request with the same prizes.
#pragma once

#include "engine/Object.h"
#include "net/api/Gacha.h"
#include "screens/gacha/GachaData.h"

namespace Orvane::InterruptedDraw {

void Keep(const GachaPress& press, int64_t medals, const std::string& request);  // with the medals held before
void Forget();

// Shows what the server has drawn, unless `show` answers false. `otherwise` runs when there is nothing to be shown.
using Show = std::function<bool(const GachaPress& press, int64_t medals, const ApiGachaExecute::Response& reply)>;
void Recall(Owner owner, Show show, std::function<void()> otherwise);

}  // namespace Orvane::InterruptedDraw
