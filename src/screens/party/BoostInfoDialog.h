// The dialog that lists the campaigns that run.
#pragma once

#include "engine/Std.h"

namespace Orvane::BoostInfoDialog {

void OpenBoostInfoDialog(int32_t targetCategory = -1, int32_t targetParam = -1);

}
