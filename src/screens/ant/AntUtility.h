// What other screens ask of the Ant courses.
#pragma once

#include "engine/Std.h"

namespace Orvane::Data {
class Party;
}

namespace Orvane::AntUtility {

int32_t GetAntServerBoostEffect();  // what a campaign adds to the coins now, in tenths of a percent

void OpenStrengthDetailDialog(const Data::Party& party);  // of what its strength is made

}  // namespace Orvane::AntUtility
