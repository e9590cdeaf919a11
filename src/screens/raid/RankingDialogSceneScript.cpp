#include "screens/raid/RankingDialogSceneScript.h"

#include "core/TransitionController.h"
#include "engine/Log.h"

namespace Orvane {

void RankingDialogSceneScript::Open(uint32_t, uint32_t, int32_t, std::function<void()> onOpened) {
    Pending("shows who was best in a past season of raids");
    TransitionController::ShowNotAvailable();
    if (onOpened) onOpened();
}

}  // namespace Orvane
