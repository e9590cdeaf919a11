// Gives the player stamina back for items or paid points.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

class StaminaRecoveryDialogSceneScript : public UISceneBase {
public:
    enum StaminaType { None, Stamina, RaidStamina, AntStamina };

    // `onDecision` runs when the player closes the notice of a recovery, `onReturn` when they leave without one.
    static void ShowDialog(StaminaType staminaType, uint32_t parentSceneId, Owner owner, std::function<void()> onDecision = {},
                           std::function<void()> onReturn = {});
};

}  // namespace Orvane
