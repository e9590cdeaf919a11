#include "ui/common/UICommonController.h"

#include "engine/Log.h"

namespace Orvane {

void UICommonController::ProcessInEventPreStart(uint32_t) { Pending("shows the menus that a screen has"); }
void UICommonController::ProcessInEventPost(uint32_t) { Pending("opens the menus that a screen has"); }
void UICommonController::ProcessOutEvent(uint32_t) { Pending("closes the menus that a screen has"); }

}  // namespace Orvane
