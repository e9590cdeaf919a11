/*
 * Opens a dialog over a given scene, asks the server for the products, lists them and closes after
 * one attempt to buy. ShowDialog stores the caller's callback, and Close hands it whether
 * something was bought. The dialog stays open after an attempt only if the age was not told. While
 * a purchase runs, isBuyingStarGem blocks both the close button and a second purchase.
 */
#include "screens/shop/CashPointDialogSceneScript.h"

#include "core/Promised.h"
#include "data/ItemUtility.h"
#include "data/StringUtility.h"
#include "engine/World.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/Shop.h"
#include "scenes/CashPointDialog.h"
#include "screens/shop/ShopUtility.h"
#include "tables/Scenes.h"
#include "tables/Shop.h"
#include "ui/event/InputBackKeyController.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::CashPointDialog;

SCENE_SCRIPT(CashPointDialogSceneScript);

void CashPointDialogSceneScript::ShowDialog(uint32_t ownerSceneId, Owner owner, std::function<void(bool)> onClosed, bool showAllItem) {
    const auto end = Promised(std::move(owner), std::move(onClosed), false);
    OpenOver<CashPointDialogSceneScript>(SceneId, ownerSceneId, [end, showAllItem](CashPointDialogSceneScript& screen) {
        if (screen.onClosed) return;
        screen.onClosed = end;
        screen.showAllItem = showAllItem;
        screen.WhenReady(&screen, [&screen] { screen.AskForProducts(); });
    });
}

// CashPointList looks for this scene when it is made and copies its panels from there, so it must
// be loaded before Open.
void CashPointDialogSceneScript::OnPreAwake() { Needs({SCENES::ChargePanel}); }

void CashPointDialogSceneScript::OnInitialize() {
    dialog = std::make_shared<DialogPartsBase>(*this, Canvas_uiComListAccounting01, AnimGrp_uiComListAccounting01_Dialogset,
                                               Btn_Dialog_BtnCloses);
    dialog->OnClick(Btn_Dialog_BtnCloses, [this] {
        // The end of the purchase closes the dialog too; closing here as well would call onClosed
        // a second time, when it is already empty.
        if (!isBuyingStarGem) Close();
    });
    OnClick(Btn_Dialog_BtnLaw, [] { CashPointUtility::OpenWebViewTransactions(); });
}

void CashPointDialogSceneScript::OnUpdate() {
    if (list) list->Update(GetWorld().deltaTime);
}

// The hold on the back key is part of the answer's callback and lasts as long as that is kept.
void CashPointDialogSceneScript::AskForProducts() {
    ApiShopCashpurchaselist api;
    api.request.gem_shop_type = SHOPENUMERATION::GemShopStarGemDialog;
    Global::networkManager().Connect(
        api, this,
        [this, backKey = Global::inputBackKeyController().Hold()](ApiShopCashpurchaselist& done) {
            if (done.Result() != ApiCore::SUCCESS) return false;
            // Stored before Open, since the info button of the list reads these item sets.
            GlobalData::Instance().itemset_list = done.response->replace.itemset_list;
            Open();
            return true;
        },
        [this] { std::exchange(onClosed, {})(false); });
}

void CashPointDialogSceneScript::Open() {
    // Made at the first opening and used again afterwards.
    if (!list) list.emplace(*this, VLayout_Viewport_Content, [this](const StarGemData& product) { Buy(product); });
    isPurchased = isBuyingStarGem = false;
    GetElement(Txt_Possession_NumPossession).SetNumberToText(ItemUtility::GetCashCurrency(), StringUtility::MaxDigit::Digit9);
    dialog->Open();
    auto products = ShopUtility::GetProductsForSale();
    if (!showAllItem)
        std::erase_if(products, [](const StarGemData& one) {
            return one.band_type == SHOPENUMERATION::BandTypeVip || one.isInvisibleCashpointShortage;
        });
    list->Show(std::move(products));
}

void CashPointDialogSceneScript::Buy(const StarGemData& product) {
    // Tests and sets in one step, so that a second tap before the end is ignored.
    if (std::exchange(isBuyingStarGem, true)) return;
    CashPointUtility::StartPurchaseCashPointCharge(SHOPENUMERATION::GemShopStarGemDialog, product, this, [this](PurchaseEnd end) {
        isBuyingStarGem = false;
        isPurchased |= end == PurchaseEnd::Bought;
        if (end != PurchaseEnd::AgeNotTold) Close();
    });
}

void CashPointDialogSceneScript::Close() {
    dialog->Close(this, [this] { std::exchange(onClosed, {})(isPurchased); });
}

}  // namespace Orvane
