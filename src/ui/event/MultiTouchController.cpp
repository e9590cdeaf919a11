/*
 * Sets the flag on the pointer system beside the event system, adding that component if needed.
 */
#include "ui/event/MultiTouchController.h"

#include "ui/event/EventSystemController.h"

namespace Orvane {

void MultiTouchController::SetEnabled(bool enabled) {
    EventSystemController::Instance().GetSceneObject()->GetOrAdd<PointerSystem>().multiTouch = enabled;
}

}  // namespace Orvane
