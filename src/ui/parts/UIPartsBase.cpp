#include "ui/parts/UIPartsBase.h"

namespace Orvane {

void UIPartsBase::Open() {
    if (IsShow()) return;
    state = State::Showing;
    SetActive(true);
    GetRoot().PlayAnimation(inAnimationKey, this, [this] { Opened(); });
}

void UIPartsBase::Close() {
    if (!IsShow()) return;
    state = State::Hiding;
    GetRoot().PlayAnimation(outAnimationKey, this, [this] { Closed(); });
}

// May come late, when the part has been closed meanwhile.
void UIPartsBase::Opened() {
    if (state != State::Hide) state = State::Show;
    OnOpened();
}

void UIPartsBase::Closed() {
    state = State::Hide;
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
