// A screen that is one dialog, which closes on the back key:
//
//     class PartyNameDialog : public DialogPartsBase {
//     public:
//         explicit PartyNameDialog(UISceneBase& scene) : DialogPartsBase(scene, Canvas_uiDialogParty01) {}
//     };
//     class PartyNameDialogSceneScript : public DialogSceneScript<PartyNameDialog> {
//     public:
//         void Open(std::function<void()> onClosed);    // fills `dialog`, then opens it
//     };
#pragma once

#include "ui/event/InputBackKeyController.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class DialogPartsBase : public UIPartsBase {
public:
    // The back key's element is the root, unless another one is named.
    DialogPartsBase(UISceneBase& scene, uint64_t rootElementId, uint64_t backKeyElementId = 0);

    void Open() override;
    void Close() override;

    std::function<void()> closeCallback;  // called as soon as it starts to close; for one opening

protected:
    void OnClosed() override { closeCallback = nullptr; }  // overrides call this one

private:
    uint64_t backKeyElementId;
    BackKeyElementRegister backKeys;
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
