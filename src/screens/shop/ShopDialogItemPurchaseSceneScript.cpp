/*
 * Lets the player choose how many of a product to buy and shows what that leaves of the currency.
 * `Open` works out the upper limit once and starts at one; the buttons and the held-down repeat
 * then all go through `Choose`, which keeps the number within the limit and redraws the figures.
 * The decide button passes the chosen number to `onDecided`, and the purchase itself is the
 * caller's matter.
 */
#include "screens/shop/ShopDialogItemPurchaseSceneScript.h"

#include "core/Owned.h"
#include "data/ItemUtility.h"
#include "data/MessageManager.h"
#include "engine/World.h"
#include "scenes/ShopDialogItemPurchase.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/shop/ShopUtility.h"
#include "tables/Accessor.h"
#include "tables/Scenes.h"
#include "tables/Shop.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::ShopDialogItemPurchase;

SCENE_SCRIPT(ShopDialogItemPurchaseSceneScript);

void ShopDialogItemPurchaseSceneScript::OpenDialog(const ProductData& product, uint32_t ownerSceneId, Owner owner,
                                                   std::function<void(int32_t)> onDecided) {
    // A call during the closing animation is dropped before it can overwrite the product or the
    // callback. Both are stored before `Open` runs, which may be later, when the icon scene is
    // ready.
    OpenOver<ShopDialogItemPurchaseSceneScript>(SceneId, ownerSceneId,
                                                [=, onDecided = Owned(std::move(owner), std::move(onDecided))](auto& screen) {
                                                    if (!screen.dialog->IsHideAnimationEnd()) return;
                                                    screen.product = product;
                                                    screen.onDecided = onDecided;
                                                    screen.WhenReady(&screen, [&screen] { screen.Open(); });
                                                });
}

// `Open` draws the product's icon through this scene.
void ShopDialogItemPurchaseSceneScript::OnPreAwake() { Needs({SCENES::IconSet}); }

void ShopDialogItemPurchaseSceneScript::OnInitialize() {
    dialog =
        std::make_shared<DialogPartsBase>(*this, Canvas_uiDialogItemPurchase, AnimGrp_uiDialogItemPurchase_Dialogset, Btn_Dialog_BtnRETURN);
    dialog->OnClick(Btn_Count_BtnMin, [this] { Choose(1); });
    dialog->OnClick(Btn_Count_BtnMax, [this] { Choose(most); });
    // The two buttons differ only in the sign of their step, so they share one listener.
    for (const auto& [button, step] : {std::pair(Btn_Count_BtnLess, -1), {Btn_Count_BtnMore, 1}}) {
        eventDistributor.AddListenerById(button, [this, step = step](UIEvent& event) {
            if (event.eventType == UIEventType::On) Choose(purchaseNum + step);
            // While held, the wish is counted from the number reached so far: at 5, with step -1
            // and 3 steps, it is `Choose(2)`. The result of `Choose` tells the repeat whether that
            // number could be had.
            if (event.eventType == UIEventType::PressLong)
                hold.Start([this, step](int steps) { return Choose(purchaseNum + step * steps); });
            if (event.eventType == UIEventType::PressExit) hold.Stop();
        });
    }
    dialog->CloseOnClick(Btn_Dialog_BtnDECIDE, [this] { onDecided(purchaseNum); });
}

void ShopDialogItemPurchaseSceneScript::OnUpdate() {
    // Stops before the update, so that a button still held while the dialog closes doesn't change
    // the number any more.
    if (!dialog->IsShow()) hold.Stop();
    hold.Update(GetWorld().deltaTime);
}

void ShopDialogItemPurchaseSceneScript::Open() {
    GetElement(Txt_Product_TextName).SetText(product.productData.GetName());
    GetElement(TxtLabel_Product_TextDescription).SetText(ItemUtility::GetItemDescription(product.productData.itemId));
    GetElement(TxtLabel_Product_TextLeft).SetActive(!product.purchaseUnlimited);
    GetElement(TxtLabel_Product_TextLeft).SetMessageId(521, {{"Remaining", product.purchaseRemainingTimes}});
    GetElement(TxtLabel_Product_TextTimeLimit).SetActive(!product.timeLimit.empty());
    GetElement(TxtLabel_Product_TextTimeLimitDate).SetText(product.timeLimit);
    GetElement(Txt_Price_TextNum).SetText(ItemUtility::NumberToCommaSeparateMax(product.currencyId, product.price));
    GetElement(Txt_Currency_TextName).SetText(ItemUtility::GetItemName(product.currencyId));
    GetElement(Node_Dialog_Owned).SetActive(!product.productData.IsSet());
    IconSetSceneScript::Show(GetElement(Img_Product_Icon), 0, product.productData.GetIcon());
    // The order matters: `Choose` clamps to `most`, so the limit has to be known first. If it is
    // 0, `Choose` refuses, the number stays 0 and the decide button is put out of use.
    most = GetMost();
    purchaseNum = 0;
    Choose(1);
    GetElement(Btn_Dialog_BtnDECIDE).SetButtonInteractable(most > 0);
    dialog->Open();
}

// The smallest of three limits: what may still be bought, what there is room for, and what the
// currency pays for. With 10 left, room for 7 and 950 held at a price of 200, the last gives 4. A
// price below 1 returns first, which also keeps the division from a zero; a negative limit becomes
// 0.
int32_t ShopDialogItemPurchaseSceneScript::GetMost() const {
    if (product.price < 1) return 1;
    const int64_t left =
        product.purchaseUnlimited ? Accessor::ShopConstant[SHOPCONSTANT::OncePurchaseMaxNum].value : product.purchaseRemainingTimes;
    return int32_t(std::max<int64_t>(0, std::min({left, ShopUtility::GetRoom(product.productData.itemId),
                                                  ShopUtility::GetCurrencyCount(product.currencyId) / product.price})));
}

// With a limit of 4, a wish for 6 sets 4 and returns false. A limit below 1 has to leave before
// the clamp, whose lower bound must not exceed the upper one.
bool ShopDialogItemPurchaseSceneScript::Choose(int32_t wanted) {
    if (most < 1) return false;
    const int32_t num = purchaseNum = std::clamp(wanted, 1, most);
    const uint32_t item = product.productData.itemId;
    const int64_t held = ShopUtility::GetCurrencyCount(product.currencyId), owned = ItemUtility::GetItemCount(item);
    GetElement(TxtLabel_Count_TextNum).SetMessageId(539, {{"Num", num}, {"UpperLimit", most}});
    GetElement(Txt_Owned_TextNumBefore).SetText(ItemUtility::NumberToCommaSeparateMax(item, owned));
    GetElement(Txt_Owned_TextNumAfter).SetText(ItemUtility::NumberToCommaSeparateMax(item, owned + product.productData.itemNum * num));
    GetElement(Txt_Currency_TextNumBefore).SetText(ItemUtility::NumberToCommaSeparateMax(product.currencyId, held));
    // Widened before multiplying: 50,000 pieces at 50,000 cost 2,500,000,000, more than 32 bits
    // with a sign can hold.
    GetElement(Txt_Currency_TextNumAfter)
        .SetText(ItemUtility::NumberToCommaSeparateMax(product.currencyId, held - int64_t(product.price) * num));
    // At either end the buttons that lead beyond it go out of use; with a limit of 1 all four do.
    for (uint64_t button : {Btn_Count_BtnLess, Btn_Count_BtnMin}) GetElement(button).SetButtonInteractable(num > 1);
    for (uint64_t button : {Btn_Count_BtnMore, Btn_Count_BtnMax}) GetElement(button).SetButtonInteractable(num < most);
    return num == wanted;
}

}  // namespace Orvane
