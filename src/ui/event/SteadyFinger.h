// Where fingers rest on things for long, they may tremble further than usual before they drag:
//
//     steadyFinger = SteadyFinger(30);    // pixels, while it is kept
#pragma once

#include "engine/Object.h"
#include "ui/event/EventSystemController.h"

namespace Orvane {

inline std::shared_ptr<void> SteadyFinger(int pixels) {
    EventSystemController& events = EventSystemController::Instance();
    events.SetDragThreshold(pixels);
    return {nullptr, [events = Ref(&events)](void*) {
                if (events) events->ResetDragThreshold();
            }};
}

}  // namespace Orvane
