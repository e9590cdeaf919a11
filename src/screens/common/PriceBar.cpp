/*
 * Writes a cost beside the money held and sets the paying button. The colour comes from comparing
 * the two, the button from canDecide alone, so the caller decides whether a lack of money blocks
 * it.
 */
#include "screens/common/PriceBar.h"

#include "data/ItemUtility.h"
#include "data/StringUtility.h"
#include "ui/TextColors.h"

namespace Orvane {

void PriceBar::Show(int64_t sulmet, bool canDecide) const {
    if (!scene) return;
    const int64_t held = ItemUtility::GetGameCurrency();
    const UIElementObject needed = scene->GetElement(elements.needed), decide = scene->GetElement(elements.decide);
    needed.SetNumberToText(sulmet, StringUtility::MaxDigit::Digit9);
    needed.SetColor(sulmet > held ? TextColor::Warning : TextColor::Usual);
    scene->GetElement(elements.held).SetNumberToText(held, StringUtility::MaxDigit::Digit9);
    decide.PlayAnimation(canDecide ? "Wait" : "Disabled");
    decide.SetButtonInteractableEx(canDecide);
}

}  // namespace Orvane
