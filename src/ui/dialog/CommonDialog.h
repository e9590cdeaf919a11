// The dialog for messages and questions, and its twin that shows texts without reading tags in them.
#pragma once

#include "ui/dialog/DialogBase.h"

namespace Orvane {

class CommonDialogBase : public MessageDialogBase {
public:
    // A question goes with whoever asks it: nobody would hear the answer.
    void OpenDialog(CommonDialogType type, const std::string& header, const std::string& message, Owner owner, DialogCallback onClick,
                    DialogCallback onClose, const DialogOptions& options);

protected:
    struct Scroll {
        uint64_t bar, view, content;
    };
    CommonDialogBase(const Elements& elements, const Scroll& scroll) : MessageDialogBase(elements), scroll(scroll) {}
    void OnUpdate() override;

private:
    void SetScrollBar(bool enable);

    const Scroll scroll;
    Owner asker = Owner::Nobody();  // of what is only told: nobody
};

class CommonDialogSceneScript : public CommonDialogBase {
public:
    CommonDialogSceneScript();

protected:
    void OnPreAwake() override;
};

class CommonDialogAtTextSceneScript : public CommonDialogBase {
public:
    CommonDialogAtTextSceneScript();

protected:
    void OnPreAwake() override;
};

}  // namespace Orvane
