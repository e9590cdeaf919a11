#include "screens/common/PriceBar.h"

#include "data/ItemUtility.h"
#include "data/StringUtility.h"

namespace Orvane {

void PriceBar::Show(int64_t sulmet, bool canDecide) const {
    if (!scene) return;
    constexpr Color Usual{0.957f, 0.945f, 0.91f, 1}, TooMuch{1, 0.604f, 0.604f, 1};
    const int64_t held = ItemUtility::GetGameCurrency();
    const UIElementObject needed = scene->GetElement(elements.needed), decide = scene->GetElement(elements.decide);
    needed.SetNumberToText(sulmet, StringUtility::MaxDigit::Digit9);
    needed.SetColor(sulmet > held ? TooMuch : Usual);
    scene->GetElement(elements.held).SetNumberToText(held, StringUtility::MaxDigit::Digit9);
    decide.PlayAnimation(canDecide ? "Wait" : "Disabled");
    decide.SetButtonInteractableEx(canDecide);
}

}  // namespace Orvane
