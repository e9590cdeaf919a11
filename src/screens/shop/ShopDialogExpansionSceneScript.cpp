/*
 * Asks for consent to a larger box, showing its size and the currency before and after.
 * `OpenDialog` stores the callback in the screen, and `Show` fills in the figures and opens the
 * dialog. Nothing is bought here: the decide button only calls `onDecided`.
 */
#include "screens/shop/ShopDialogExpansionSceneScript.h"

#include "core/Owned.h"
#include "data/ItemUtility.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "scenes/ShopDialogExpansion.h"
#include "screens/shop/ShopUtility.h"
#include "tables/Accessor.h"
#include "tables/Shop.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::ShopDialogExpansion;
using StringUtility::MaxDigit;

SCENE_SCRIPT(ShopDialogExpansionSceneScript);

void ShopDialogExpansionSceneScript::OpenDialog(const ProductData& product, uint32_t ownerSceneId, Owner owner,
                                                std::function<void()> onDecided) {
    // The product is captured by value, since the screen may be there only later. A call that
    // comes before the last closing animation has ended is dropped, so the callback and figures of
    // the earlier dialog stay untouched.
    OpenOver<ShopDialogExpansionSceneScript>(SceneId, ownerSceneId,
                                             [=, onDecided = Owned(std::move(owner), std::move(onDecided))](auto& screen) {
                                                 if (!screen.dialog->IsHideAnimationEnd()) return;
                                                 screen.onDecided = onDecided;
                                                 screen.Show(product);
                                             });
}

void ShopDialogExpansionSceneScript::OnInitialize() {
    dialog = std::make_shared<DialogPartsBase>(*this, Canvas_uiDialogExpansion, AnimGrp_uiDialogExpansion_Dialogset, Btn_Dialog_BtnRETURN);
    // Reads the member when the button is pressed, so this one registration serves every later
    // opening with the callback stored last.
    dialog->CloseOnClick(Btn_Dialog_BtnDECIDE, [this] { onDecided(); });
}

void ShopDialogExpansionSceneScript::Show(const ProductData& product) {
    const EXPANSIONSHOP row = Accessor::ExpansionShop[uint32_t(product.productId)];
    // A size of 0 means that there is nothing to add: the current size is then shown as 0 too, and
    // no box picture is chosen below.
    const int32_t added = ShopUtility::GetExpansionSize(product.productId);
    const bool isCharacters = row.expansionType == SHOPENUMERATION::CharacterBoxExpansion;
    // The kind of expansion decides which box is measured. With room for 100 symbols and 5 added,
    // the two texts show 100 and 105.
    const int32_t now = !added ? 0 : isCharacters ? ItemUtility::GetCharacterBoxMax(true) : ItemUtility::GetSymbolBoxMax(true);
    const int64_t held = ShopUtility::GetCurrencyCount(product.currencyId);
    GetElement(Txt_Dialog_TextName).SetDownloadMessageId(row.nameId);
    GetElement(TxtLabel_Dialog_TextDescription).SetDownloadMessageId(row.descriptionId, {{"AddValue", added}});
    GetElement(Txt_Room_TextNumBefore).SetNumberToText(now, MaxDigit::Digit6);
    GetElement(Txt_Room_TextNumAfter).SetNumberToText(now + added, MaxDigit::Digit6);
    GetElement(Txt_Price_TextNum).SetNumberToText(product.price, MaxDigit::Digit9);
    GetElement(Txt_Price_TextNumBefore).SetNumberToText(held, MaxDigit::Digit9);
    // What would be left: 500 held at a price of 200 shows 300.
    GetElement(Txt_Price_TextNumAfter).SetNumberToText(held - product.price, MaxDigit::Digit9);
    dialog->Open();
    if (added) GetElement(Img_Dialog_BoxPicture).PlayAnimation(isCharacters ? "Character" : "Symbol");
}

}  // namespace Orvane
