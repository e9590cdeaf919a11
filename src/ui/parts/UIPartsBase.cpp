#include "ui/parts/UIPartsBase.h"

namespace Orvane {

void UIPartsBase::Open() {
    if (IsShow()) return;
    phase = Phase::Showing;
    SetActive(true);
    GetRoot().PlayAnimation(inAnimationKey, this, [this] { Opened(); });
}

void UIPartsBase::Close() {
    if (!IsShow()) return;
    phase = Phase::Hiding;
    GetRoot().PlayAnimation(outAnimationKey, this, [this] { Closed(); });
}

// May come late, when the part has been closed meanwhile.
void UIPartsBase::Opened() {
    if (phase != Phase::Hide) phase = Phase::Show;
    OnOpened();
}

void UIPartsBase::Closed() {
    phase = Phase::Hide;
    SetActive(false);
    OnClosed();
    if (auto* screen = dynamic_cast<IPartsCloseNotify*>(parent.Get())) screen->OnPartsClose(*this);
}

void UIPartsBase::Release() {
    if (std::exchange(isRelease, true)) return;
    OnRelease();
    parent = nullptr;
}

}  // namespace Orvane
