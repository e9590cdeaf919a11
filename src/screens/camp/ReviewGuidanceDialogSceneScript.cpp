#include "screens/camp/ReviewGuidanceDialogSceneScript.h"

#include "engine/Log.h"

namespace Orvane::ReviewGuidanceDialogSceneScript {

void OpenDialog(Owner, DialogCallback, std::function<void()> onClose) {
    Pending("asks the player to rate the game");
    onClose();
}

}  // namespace Orvane::ReviewGuidanceDialogSceneScript
