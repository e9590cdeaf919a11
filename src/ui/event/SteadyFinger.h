// Where fingers rest on things for long, they may tremble further than usual before they drag:
//
//     steadyFinger = SteadyFinger(30);    // pixels, while it is kept
#pragma once

#include "engine/Object.h"
#include "ui/event/EventSystemController.h"

namespace Orvane {

inline std::shared_ptr<void> SteadyFinger(int pixels) {
    static int held = 0;  // a new one may come before the old one has gone
    EventSystemController& events = EventSystemController::Instance();
    events.SetDragThreshold(pixels);
    ++held;
    return {nullptr, [events = Ref(&events)](void*) {
                if (--held == 0 && events) events->ResetDragThreshold();
            }};
}

}  // namespace Orvane
