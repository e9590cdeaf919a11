/*
 * Sets a dialog up hidden and modal, and leads a press on its back element and the back key to one
 * place: `onBack` if there is one, else `Close`.
 */
#include "ui/parts/DialogScene.h"

namespace Orvane {

DialogPartsBase::DialogPartsBase(UISceneBase& scene, uint64_t root, uint64_t animated, uint64_t back) : UIPartsBase(scene, root) {
    animatedElementId = animated;
    backKeyElementId = back ? back : root;
    isModal = true;
    SetActive(false);
    scene.eventDistributor.AddListenerById(backKeyElementId, [self = Ref(this)](UIEvent& event) {
        if (!self || !self->IsShowAnimationEnd() || (event.eventType != UIEventType::On && event.eventType != UIEventType::BackKey)) return;
        // Copied, so the action outlives its own call even if it replaces `onBack` or lets the
        // dialog go.
        if (const auto press = self->onBack) press();
        else self->Close();
    });
}

void DialogPartsBase::OnClose() {
    // Emptied before the call, so the callback can set one for the next opening.
    if (auto callback = std::exchange(closeCallback, nullptr)) callback();
}

}  // namespace Orvane
