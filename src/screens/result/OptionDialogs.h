// How quests are repeated: by themselves, or several times at once.
#pragma once

#include "engine/Object.h"

namespace Orvane {

// Each tells when it has closed whether its option is on.
namespace ReBattleOptionDialogSceneScript {
void OpenDialog(Owner owner, std::function<void(bool isOn)> onClosed);
}
namespace TogetherOptionDialogSceneScript {
void OpenDialog(Owner owner, std::function<void(bool isOn)> onClosed);
}

}  // namespace Orvane
