// The texts of the game's things.
#pragma once

#include "engine/Std.h"

namespace Orvane::MessageUtility {

void Initialize();         // at boot, with the built-in texts
void LoadAfterDownload();  // those that bundles bring
bool IsLoadComplete();

}  // namespace Orvane::MessageUtility
