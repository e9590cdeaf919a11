// The tutorial: what it shows next, and what it keeps the player from.
#pragma once

#include "engine/Std.h"

namespace Orvane {

class TutorialSystemManager {
public:
    void Reset();
    bool EnabledBackEvent();
    void OnBackEvent();
};

}  // namespace Orvane
