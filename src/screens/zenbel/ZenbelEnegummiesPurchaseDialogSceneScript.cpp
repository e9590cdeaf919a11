/*
 * Runs the dialog in which gems are exchanged for a chosen number of one item. Open hands over the
 * item and the callback before the dialog opens, OnOpen reads the price and fills the texts, and
 * every change of the number goes through SetCount, which keeps it affordable. The dialog can be
 * left by closing, by going for gems or by buying, and each way ends in the opener's callback.
 * isBuying locks these ways while a request is under way.
 */
#include "screens/zenbel/ZenbelEnegummiesPurchaseDialogSceneScript.h"

#include "core/DialogManager.h"
#include "core/Promised.h"
#include "data/ItemUtility.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "net/NetworkManager.h"
#include "net/api/Zenbel.h"
#include "scenes/ZenbelEnegummiesPurchaseDialog.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/shop/Shop.h"
#include "tables/Accessor.h"
#include "tables/Item.h"
#include "tables/Scenes.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::ZenbelEnegummiesPurchaseDialog;

SCENE_SCRIPT(ZenbelEnegummiesPurchaseDialogSceneScript);

void ZenbelEnegummiesPurchaseDialogSceneScript::Open(uint32_t itemId, uint32_t ownerSceneId, Owner owner,
                                                     std::function<void()> onFinished) {
    // A dialog that is already showing keeps its item and its callback; the new ones are dropped.
    // Otherwise both are set before Open, because OnOpen reads itemId.
    OpenOver<ZenbelEnegummiesPurchaseDialogSceneScript>(SceneId, ownerSceneId,
                                                        [itemId, end = Promised(std::move(owner), std::move(onFinished))](auto& screen) {
                                                            if (screen.dialog->IsShow()) return;
                                                            screen.dialog->itemId = itemId;
                                                            screen.dialog->onFinished = end;
                                                            screen.dialog->Open();
                                                        });
}

// OnOpen draws the item's icon with the IconSet scene.
void ZenbelEnegummiesPurchaseDialogSceneScript::OnPreAwake() { Needs({SCENES::IconSet}); }

EnegummiesPurchaseDialog::EnegummiesPurchaseDialog(UISceneBase& scene)
    : DialogPartsBase(scene, Canvas_uiDialogGummies01, AnimGrp_uiDialogGummies01_Dialog, Btn_Dialog_BtnCloses) {
    // The steps need no check of their own, as SetCount clamps the result: 10 less than 4 gives 1.
    for (auto [button, step] :
         {std::pair(Btn_Counter_BtnLess, -1), {Btn_Counter_BtnLess10, -10}, {Btn_Counter_BtnMore10, 10}, {Btn_Counter_BtnMore, 1}})
        OnClick(button, [this, step = step] { SetCount(count + step); });
    // Closing is refused during a purchase, because the reply closes the dialog and calls Finish
    // itself. Finish empties onFinished, so a second call would run an empty function.
    OnClick(Btn_Dialog_BtnCloses, [this] {
        if (!isBuying) Close(this, [this] { Finish(); });
    });
    OnClick(Btn_Dialog_BtnShop, [this] {
        if (!isBuying) Close(this, [this] { GoToGems(); });
    });
    OnClick(Btn_Dialog_BtnBuy, [this] { Buy(); });
}

void EnegummiesPurchaseDialog::OnOpen() {
    constexpr int Question = 7426;
    const std::string name = ItemUtility::GetItemName(itemId);
    // The price has to be known before SetCount below, which divides by it.
    price = RowOrEmpty(Accessor::ItemSpecial, itemId).optionValue[2];
    isBuying = false;
    GetElement(Txt_Dialog_TextHeadline).SetText(name);
    GetElement(TxtLabel_Dialog_Question).SetMessageId(Question, {{"name", name}});
    GetElement(Txt_Price_PriceNum).SetNumberToText(price, StringUtility::MaxDigit::Digit9);
    GetElement(Txt_Gems_GemsNow).SetNumberToText(ItemUtility::GetCashCurrency(), StringUtility::MaxDigit::Digit9);
    GetElement(Txt_Owned_OwnedNow).SetText(ItemUtility::NumberToCommaSeparateMax(itemId, ItemUtility::GetItemCount(itemId)));
    IconSetSceneScript::Show(GetElement(Node_Dialog_Icon), 0, std::make_shared<Data::DataItem>(itemId, 1));
    SetCount(1);
}

// With 250 gems and a price of 60, most is 4, so a wish for 11 becomes 4 and leaves 10 gems. With
// 50 gems most is 0, yet count stays at 1 and both buttons for more are off; Buy then deals with
// the shortage. A price of 0 also gives most = 0 instead of a division by zero.
void EnegummiesPurchaseDialog::SetCount(int64_t newCount) {
    const int64_t gems = ItemUtility::GetCashCurrency(), most = price > 0 ? gems / price : 0;
    count = std::max<int64_t>(std::min(newCount, most), 1);
    GetElement(TxtLabel_Counter_Count).SetNumberToText(count);
    GetElement(Txt_Gems_GemsAfter).SetNumberToText(gems - price * count, StringUtility::MaxDigit::Digit9);
    GetElement(Txt_Owned_OwnedAfter).SetText(ItemUtility::NumberToCommaSeparateMax(itemId, ItemUtility::GetItemCount(itemId) + count));
    for (uint64_t button : {Btn_Counter_BtnLess, Btn_Counter_BtnLess10}) GetElement(button).SetButtonInteractable(count > 1);
    for (uint64_t button : {Btn_Counter_BtnMore, Btn_Counter_BtnMore10}) GetElement(button).SetButtonInteractable(count < most);
}

// By the time that the gems come, the player may have opened this again.
void EnegummiesPurchaseDialog::GoToGems() {
    // Moving the callback out leaves the member free for the next opening, whose callback is then
    // neither lost nor called too early. The result is ignored, so the opener goes on with or
    // without new gems.
    CashPointUtility::ShowCashPointDialog(GetParent()->sceneId, this, [end = std::exchange(onFinished, {})](bool) { end(); }, false);
}

// It thanks for what has been paid, and for nothing else.
void EnegummiesPurchaseDialog::Buy() {
    if (isBuying) return;
    // Comparing with the price of one is enough while the gems are unchanged, since SetCount has
    // kept count within gems / price.
    if (ItemUtility::GetCashCurrency() < price)
        return CashPointUtility::OpenConfirmDialog(GetParent()->sceneId, false, this, [this](bool) { Close(this, [this] { Finish(); }); });
    // Set before the request goes out, so that a second tap on the button returns at the top.
    isBuying = true;
    ApiZenbelBuyenegummy api;
    api.request = {.item_id = itemId, .num = uint32_t(count)};
    Global::networkManager().Connect(
        api, this,
        [this](ApiZenbelBuyenegummy& done) {
            constexpr int Header = 3154, Text = 3155;
            if (done.Result() != ApiCore::SUCCESS) return false;
            isBuying = false;
            // The message opens once this dialog has closed, and Finish waits for the message's
            // own callback, so the opener goes on after the player has put it away.
            Close(this, [this] {
                Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, Header, Text, this, {},
                                                             [this](DialogButton) { Finish(); });
            });
            return true;
        },
        [this] { isBuying = false; });
}

}  // namespace Orvane
