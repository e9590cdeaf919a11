// What a quest gives, as a small icon. Touched, it says what it is.
#pragma once

#include "engine/Std.h"

namespace Orvane {

class IconBase;
class UIElementObject;

// In a place of one of the quest screens, under a number of its own there. None: there is nothing to show.
IconBase* ShowRewardIcon(const UIElementObject& place, int number, uint32_t itemId, int64_t num);

}  // namespace Orvane
