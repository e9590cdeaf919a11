#include "screens/gacha/GachaRoot.h"

#include "core/TransitionController.h"
#include "engine/Log.h"

namespace Orvane {

void GachaRoot::ChangeGachaScene(uint32_t, uint32_t, bool) {
    Pending("opens the summoning at a gacha");
    TransitionController::ShowNotAvailable();
}

}  // namespace Orvane
