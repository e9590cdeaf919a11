// Asks the player to rate the game in the store.
#pragma once

#include "core/DialogTypes.h"
#include "engine/Object.h"

namespace Orvane::ReviewGuidanceDialogSceneScript {

void OpenDialog(Owner owner, DialogCallback onClick, std::function<void()> onClose);

}
