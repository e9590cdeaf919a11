/*
 * Reset only hands a fixed message to Pending; no state is kept.
 */
#include "core/MultiTouchController.h"

#include "engine/Log.h"

namespace Orvane {

void MultiTouchController::Reset() { Pending("lets one finger count again"); }

}  // namespace Orvane
