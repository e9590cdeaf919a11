#include "screens/gacha/GachaRoot.h"

#include "engine/Log.h"
#include "screens/menus/UICommonController.h"

namespace Orvane {

void GachaRoot::ChangeGachaScene(uint32_t, uint32_t, bool) {
    Pending("opens the summoning at a gacha");
    UICommonController::ShowNotAvailable();
}

}  // namespace Orvane
