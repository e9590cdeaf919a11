// A window in the transfer of accounts. Its buttons act only while it is open: what one of them leads to comes
// when the window has gone.
#pragma once

#include "ui/event/InputBackKeyController.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class TransferPanel : public UIPartsBase {
public:
    // The back key presses `backButton`.
    explicit TransferPanel(UISceneBase& scene, uint64_t canvas, uint64_t backButton = 0)
        : UIPartsBase(scene, canvas), backButton(backButton) {}

    void OnPress(uint64_t button, std::function<void()> action);
    void Open() override;
    void CloseThen(std::function<void()> next);

protected:
    void OnClosed() override;

private:
    const uint64_t backButton;
    BackKeyElementRegister backKeys;
    std::function<void()> next;
};

}  // namespace Orvane
