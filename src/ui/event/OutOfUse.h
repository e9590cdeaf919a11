// A button that is out of use still says why when it is touched. It is dimmed with `SetButtonInteractableEx`, and a screen
// or part listens to both:
//
//     OnClick(Btn_Dialog_BtnBuy, [this] { Buy(); });
//     OnClick(OutOfUse(Btn_Dialog_BtnBuy), [this] { TellWhyNot(); });
#pragma once

#include <cstdint>

namespace Orvane {

constexpr uint64_t OutOfUse(uint64_t elementId) { return elementId | uint64_t(1) << 63; }

}  // namespace Orvane
