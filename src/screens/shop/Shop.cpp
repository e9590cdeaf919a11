/*
 * Leads other screens to the purchase dialogs, the shop scene and the package dialog, and carries
 * a purchase with money from the age check to the message that it is complete. On the money paths
 * the caller's owner and callback are bound together once by `Promised`; the steps that follow get
 * `Owner::Nobody()` and report through that one `end`. Package data travels by way of
 * `GlobalData`: the answer of the server is stored there before the package dialog opens and reads
 * it.
 */
#include "screens/shop/Shop.h"

#include "assets/sound/SoundManager.h"
#include "core/Advertise.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/Promised.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/Shop.h"
#include "screens/common/WebViewDialogSceneScript.h"
#include "screens/menus/CommonGlobalMenuSceneScript.h"
#include "screens/menus/UICommonController.h"
#include "screens/shop/AgeAuthenticationDialogSceneScript.h"
#include "screens/shop/CashPointChargeManager.h"
#include "screens/shop/CashPointDialogSceneScript.h"
#include "screens/shop/ShopData.h"
#include "screens/shop/ShopRecommendDialogSceneScript.h"
#include "screens/shop/ShopSceneScript.h"
#include "tables/Scenes.h"
#include "tables/Shop.h"
#include "ui/parts/OpenOver.h"

namespace Orvane {

// --- What is bought with money

void CashPointUtility::ShowCashPointDialog(uint32_t ownerSceneId, Owner owner, std::function<void(bool)> onClosed, bool showAllItem) {
    CashPointDialogSceneScript::ShowDialog(ownerSceneId, std::move(owner), std::move(onClosed), showAllItem);
}

// Both ways out lead to `end`. The positive button hands it on to the cash point dialog, which
// then reports whether something was bought; another button reports false at once. The owner has
// been moved into `end`, so neither dialog can be given it again.
void CashPointUtility::OpenConfirmDialog(uint32_t sceneId, bool isPaidOnly, Owner owner, std::function<void(bool)> onClosed) {
    const auto end = Promised(std::move(owner), std::move(onClosed), false);
    // The balance is read once, as the dialog opens, and stands in the text as `Num`. The caller
    // chooses by `isPaidOnly` which of the two counts is quoted.
    const int64_t balance = isPaidOnly ? ItemUtility::GetCostCashCurrency() : ItemUtility::GetCashCurrency();
    Global::dialogManger().OpenDialog(CommonDialogType::ButtonPurchasePrev, MessageManager::GetMessage(MsgId::UICommonConfirm),
                                      MessageManager::GetMessageWithVariables(MsgId::UIGachaShortageDialogText, {{"Num", balance}}),
                                      Owner::Nobody(), [=](DialogButton button) {
                                          if (button == DialogButton::Positive) ShowCashPointDialog(sceneId, Owner::Nobody(), end, false);
                                          else end(false);
                                      });
}

// Runs for `PurchaseEnd::Bought` alone, before the caller hears of it. It doesn't wait for the
// player to close the message, so the caller's callback may redraw its screen while the message is
// still open.
static void TellOfPurchase(int32_t gemShopType, const StarGemData& product) {
    constexpr uint32_t Sound = 1000044;
    Global::advertise().SendPurchase(product.price);
    SoundManager::Instance().PlaySound(Sound);
    // A purchase from the star gem dialog gets the decide button and one from elsewhere the close
    // button. A package bought in the package dialog, for example, comes with
    // `GemShopPackageDialog` and so gets the close button.
    const bool isOverDialog = gemShopType == SHOPENUMERATION::GemShopStarGemDialog;
    Global::dialogManger().OpenDialog(
        isOverDialog ? CommonDialogType::ButtonDecide : CommonDialogType::ButtonClose,
        MessageManager::GetMessage(MsgId::UIDialogItemPurchaseDialogComplete),
        MessageManager::GetMessageWithVariables(MsgId::UIDialogItemPurchaseDialogCompleteMessage, {{"Name", std::string(product.name)}}));
}

// Decides first whether the age must be asked, then starts the purchase. Whatever happens, the
// caller is answered through `end`, while the message to the player doesn't depend on the caller's
// owner.
void CashPointUtility::StartPurchaseCashPointCharge(int32_t gemShopType, const StarGemData& product, Owner owner,
                                                    std::function<void(PurchaseEnd)> onEnd) {
    const auto end = Promised(std::move(owner), std::move(onEnd), PurchaseEnd::Cancelled);
    // Captures by value, which copies the product although the parameter is a reference. The age
    // dialog and the store answer later, when the caller may already have rebuilt the vector that
    // the product came from.
    auto buy = [=] {
        CashPointChargeManager::StartPurchase(product.purchase_id, product.product_id, gemShopType, [=](PurchaseEnd how) {
            if (how == PurchaseEnd::Bought) TellOfPurchase(gemShopType, product);
            end(how);
        });
    };
    // With the age already told, the purchase begins at once. Otherwise `buy` is what the age
    // dialog goes on with, and its other callback reports `AgeNotTold`, which callers can tell
    // from `Cancelled`.
    if (Global::localData().isShopAgeAuthentication) buy();
    else AgeAuthenticationDialogSceneScript::AgeAuthentication(Owner::Nobody(), buy, [end] { end(PurchaseEnd::AgeNotTold); });
}

// Shows the product's own description, unless its button is of the automatic kind: then the text
// is built from the item sets whose `purchase_id` matches. Several matching sets are all listed,
// and without a match only the heading remains.
void CashPointUtility::OpenProductDescriptionDialog(const StarGemData& product, const List<NwoCashPurchaseItemset>& contents) {
    constexpr int Header = 3226, Contents = 7230, Line = 7235;
    std::string text = product.detailed_description;
    if (product.details_button == SHOPENUMERATION::DetailsButtonAuto) {
        text = MessageManager::GetMessage(Contents);
        for (const NwoCashPurchaseItemset& set : contents) {
            if (set.purchase_id != product.purchase_id) continue;
            for (const NwoItemExpansion& entry : set.itemexpansion_list) {
                const uint32_t id = entry.item.item_id;
                // Lines are joined with nothing between them, so a line break has to be part of
                // the message itself. The count is formatted by the item's id, and the unit is
                // looked up by it too.
                text += MessageManager::GetMessageWithVariables(Line, {{"Name", ItemUtility::GetItemName(id, true)},
                                                                       {"Num", ItemUtility::NumberToCommaSeparateMax(id, entry.item.num)},
                                                                       {"Unit", ItemUtility::GetUnitsOfItem(id)}});
            }
        }
    }
    Global::dialogManger().OpenDialog(CommonDialogType::ButtonClose, MessageManager::GetMessage(Header), text, Owner::Nobody(), {}, {},
                                      {.useScroll = true});
}

// Must be called only for a product that can't be bought: it doesn't test `IsSoldOut()`, and
// whatever is not an active pass is called sold out. The pass is tested first, so one that has
// also reached its limit still names the next date.
void CashPointUtility::TellWhyNotForSale(const StarGemData& product) {
    constexpr int SoldOut = 7615, SoldOutText = 7616;
    if (!product.IsActivePass()) return Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, SoldOut, SoldOutText);
    Global::dialogManger().OpenDialog(
        CommonDialogType::ButtonClose, MessageManager::GetMessage(MsgId::UIStarGemPassPurchasedDialogHeader),
        MessageManager::GetMessageWithVariables(MsgId::UIStarGemPassPurchasedDialog, {{"Time", product.nextPurchaseableDate}}));
}

void CashPointUtility::OpenWebViewTransactions() { WebViewDialogSceneScript::Show(GlobalData::Instance().weburl_transactions); }

// --- The shop

void ShopScene::ChangeScene(ShopProductType type, int32_t productCategory, bool openRecommendDialog) {
    // The arguments are copied into the callback, which leaves them in `beginning` for the shop to
    // start from. If no shop scene is found by then, they are dropped.
    Global::transitionController().ChangeScene(SCENES::Shop, [=] {
        if (auto* shop = Global::sceneController().FindSceneBase<ShopSceneScript>(SCENES::Shop))
            shop->beginning = {type, productCategory, openRecommendDialog};
    });
}

// --- Packages

bool ShopRecommendDialog::IsExistPackageList(const List<NwoCashPurchase>& offers) {
    // One visible offer is enough, even a sold out one; an empty list gives false.
    return std::ranges::any_of(
        offers, [](const NwoCashPurchase& offer) { return offer.shortage_view_type != SHOPENUMERATION::ShortageViewTypeInvisible; });
}

// Asks the server anew each time, so that the dialog opens with current offers. A failed request
// leaves the stored lists as they were and opens nothing here.
void ShopRecommendDialog::OpenDialog(std::function<void()> onClosed) {
    const auto end = Promised(Owner::Nobody(), std::move(onClosed));
    const SceneController& scenes = Global::sceneController();  // its next screen does without them
    const Owner screen = scenes.FindSceneBase<SceneBase>(scenes.currentSceneId);
    Global::networkManager().Connect(ApiShopPackagelist(), screen, [end](ApiShopPackagelist& done) {
        constexpr int Header = 7610, Text = 7611;
        if (done.Result() != ApiCore::SUCCESS) return false;
        GlobalData& session = GlobalData::Instance();
        // Both lists are replaced from the same answer, because products find their contents in
        // the item sets by `purchase_id`. Replacing only one could leave products without
        // contents.
        session.cash_purchase_list_for_package = done.response->replace.cash_purchase_list;
        session.itemset_list_for_package = done.response->replace.itemset_list;
        if (!IsExistPackageList(session.cash_purchase_list_for_package)) {
            Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, Header, Text);
            return true;
        }
        // The owner scene is the one that is current when the answer arrives, which need not be
        // the one that asked.
        OpenOver<ShopRecommendDialogSceneScript>(SCENES::ShopRecommendDialog, Global::sceneController().currentSceneId,
                                                 [end](auto& screen) {
                                                     // A dialog that is already open is left alone:
                                                     // opening it again would replace its callback and
                                                     // clear its mark of a running purchase. Otherwise it
                                                     // opens once the scenes it needs are ready.
                                                     if (!screen.IsOpen()) screen.WhenReady(&screen, [&screen, end] { screen.Open(end); });
                                                 });
        return true;
    });
}

// Home, the gacha selection and the shop open the dialog directly. From another scene the way
// leads through the global menu to the shop, with `RecommendDialog` as the wish; without that menu
// the press does nothing.
void ShopRecommendDialog::OnClickBanner() {
    const uint32_t scene = Global::sceneController().currentSceneId;
    if (scene == SCENES::Home || scene == SCENES::GachaSelect || scene == SCENES::Shop) return OpenDialog({});
    if (auto* menu = UICommonController::Instance().GetAs<CommonGlobalMenuSceneScript>())
        menu->OnPressButton(CommonGlobalMenuSceneScript::ShopTop, uint32_t(ShopProductType::RecommendDialog));
}

}  // namespace Orvane
