// Tells what a room pass brings, and leads to the shop that sells it (scene 286).
#pragma once

#include "ui/dialog/DialogBase.h"

namespace Orvane {

class ZenbelConfirmationPassDialogSceneScript : public DialogBase {
public:
    ZenbelConfirmationPassDialogSceneScript();
    static void Open(std::string message, Owner owner, DialogCallback onClick);  // positive: to the shop

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    void OnUnloadEventPre() override;
};

}  // namespace Orvane
