/*
 * Ties button actions to an open panel and delays a follow-up action until the panel has closed.
 */
#include "screens/title/TransferPanel.h"

namespace Orvane {

void TransferPanel::OnPress(uint64_t button, std::function<void()> action) {
    GetParent()->eventDistributor.AddListenerById(button, [self = Ref(this), action = std::move(action)](UIEvent&) {
        if (self && self->IsShow()) action();
    });
}

void TransferPanel::Open() {
    UIPartsBase::Open();
    if (backButton) backKeys.Add(GetElement(backButton));
}

void TransferPanel::CloseThen(std::function<void()> whenClosed) {
    next = std::move(whenClosed);
    backKeys.RemoveAll();
    Close();
}

void TransferPanel::OnClosed() {
    // Emptying `next` before the call makes the action run once and lets it set a new one through
    // CloseThen.
    if (auto call = std::exchange(next, {})) call();
}

}  // namespace Orvane
