// A dialog, and a screen that is one. Nothing can be touched while it comes and goes, and one press answers it.
//
//     class PartyNameDialog : public DialogPartsBase {
//     public:
//         explicit PartyNameDialog(UISceneBase& scene)
//             : DialogPartsBase(scene, Canvas_uiDialogParty01, AnimGrp_uiDialogParty01_Dialogset, Btn_Dialog_BtnRETURN) {
//             CloseOnClick(Btn_Dialog_BtnDECIDE, [this] { … });
//         }
//     };
//     class PartyNameDialogSceneScript : public DialogSceneScript<PartyNameDialog> {
//     public:
//         void Open(std::function<void()> onClosed);    // fills `dialog`, then opens it
//     };
#pragma once

#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class DialogPartsBase : public UIPartsBase {
public:
    // `animated` plays "In" and "Out". The back key presses `back`, which closes the dialog unless it is told otherwise.
    // Each is the root unless it is named.
    DialogPartsBase(UISceneBase& scene, uint64_t root, uint64_t animated = 0, uint64_t back = 0);

    template <class Action>
    void OnClick(uint64_t button, Action action) {
        if constexpr (std::invocable<Action>)
            if (button == backKeyElementId) {
                onBack = std::move(action);
                return;
            }
        UIPartsBase::OnClick(button, std::move(action));
    }
    // What it leads to comes when the dialog has gone.
    void CloseOnClick(uint64_t button, std::function<void()> afterwards = {}) {
        OnClick(button, [this, afterwards = std::move(afterwards)] { Close(this, afterwards); });
    }

    std::function<void()> closeCallback;  // called as soon as it starts to close; for one opening

protected:
    void OnClose() override;  // overrides call this one

private:
    std::function<void()> onBack;
};

template <class Dialog>
class DialogSceneScript : public UISceneBase {
public:
    std::shared_ptr<Dialog> dialog;
    void Close() { dialog->Close(); }

protected:
    void OnInitialize() override {
        dialog = std::make_shared<Dialog>(AnyScreen{*this});
        dialog->Initialize();
    }
};

}  // namespace Orvane
