#include "screens/common/StaminaRecoveryDialogSceneScript.h"

#include "engine/Log.h"

namespace Orvane {

void StaminaRecoveryDialogSceneScript::ShowDialog(StaminaType, uint32_t, Owner, std::function<void()>, std::function<void()> onReturn) {
    Pending("gives stamina back for items or points");
    if (onReturn) onReturn();
}

}  // namespace Orvane
