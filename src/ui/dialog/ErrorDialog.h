// The dialog for errors. While it is fully shown, every input lock is set aside, so that it can always be
// answered.
#pragma once

#include "ui/dialog/DialogBase.h"

namespace Orvane {

class ErrorDialogSceneScript : public MessageDialogBase {
public:
    ErrorDialogSceneScript();

    void OpenDialog(ErrorDialogType type, const std::string& header, const std::string& message, DialogCallback onClick,
                    DialogCallback onClose);

    // The layout that the tables give a control code of the server.
    static ErrorDialogType GetErrorDialogType(int64_t controlCode);

protected:
    void OnPreAwake() override;
    void OnShow() override;
    void OnHide() override;

private:
    bool hasSetLocksAside = false;
};

}  // namespace Orvane
