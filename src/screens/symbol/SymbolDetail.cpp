/*
 * Fills a copied panel with a symbol's name, kind, ability text and icon, or hides the panel when
 * there is no valid symbol.
 */
#include "screens/symbol/SymbolDetail.h"

#include "data/Symbol.h"
#include "scenes/SymbolDetail.h"
#include "screens/icons/IconSetSceneScript.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::SymbolDetail;

SCENE_SCRIPT(SymbolDetailSceneScript);

SymbolDetail::SymbolDetail(UISceneBase& scene, int duplicateIndex)
    : SubParts(scene, CanvasGroup_SymbolPool_uiSymbolDetail01, duplicateIndex) {}

void SymbolDetail::Apply(const std::shared_ptr<Data::Symbol>& symbol) {
    constexpr int Weapon = 3496, Soul = 3497;
    // Tests the pointer first, so null and an invalid symbol both end in a hidden panel.
    const bool isShown = symbol && symbol->isValid();
    SetActive(isShown);
    if (!isShown) return;
    GetElement(Txt_uiSymbolDetail01_Name).SetText(symbol->name());
    GetElement(TxtLabel_uiSymbolDetail01_Kind).SetMessageId(symbol->symbolType() == Data::SymbolType::Weapon ? Weapon : Soul);
    GetElement(TxtLabel_uiSymbolDetail01_Description).SetText(symbol->abilityText());
    // The icon's index is derived from this panel's own duplicateIndex, which keeps the icons of
    // several copies apart.
    IconSetSceneScript::Show(GetElement(Node_uiSymbolDetail01_Icon), UIElement::Utility::ConvertKeyToIndex(duplicateIndex), symbol);
}

}  // namespace Orvane
