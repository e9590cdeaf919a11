// The icon of something that was or will be given: a unit, a symbol, a Zenbel or an item.
#pragma once

#include "screens/icons/IconData.h"

namespace Orvane {

struct NwoItem;

IconData ToIconData(const NwoItem& reward, int32_t level = 1);

}  // namespace Orvane
