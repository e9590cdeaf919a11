/*
 * Shows the package offers as a list, with the products of the selected one beside it, and starts
 * purchases from there. `Open` takes the offers from `GlobalData`, sorts them and selects the
 * first; `Select` redraws the list and fills the product panels. After a purchase the offers are
 * taken and sorted anew, so positions in the list may change. `isBuyingStarGem` blocks closing,
 * selecting and further purchases until the running one has ended. What the player has seen is
 * loaded on opening and saved on closing.
 */
#include "screens/shop/ShopRecommendDialogSceneScript.h"

#include "core/Format.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/SceneController.h"
#include "data/ItemUtility.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "engine/World.h"
#include "engine/draw/Pictures.h"
#include "net/GlobalData.h"
#include "scenes/ShopRecommendDialog.h"
#include "screens/gacha/GachaChoiceListSceneScript.h"
#include "screens/icons/IconListModule.h"
#include "screens/icons/RewardIcon.h"
#include "tables/Scenes.h"
#include "tables/Shop.h"
#include "tables/UISprite.h"
#include "ui/TextColors.h"
#include "ui/element/UIElementManager.h"
#include "ui/event/OutOfUse.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Converters.h"

namespace Orvane {

using namespace UIElement::ShopRecommendDialog;
using StringUtility::MaxDigit;

SCENE_SCRIPT(ShopRecommendDialogSceneScript);

constexpr int MostProducts = 3, MostBonusItems = 4;
constexpr int32_t Limited = 1;  // such offers stand in another frame

// A pass that is still active counts as sold out, since it can't be bought now either. An offer
// without products counts as sold out as well.
static bool IsAllSoldOut(const NwoCashPurchase& offer) {
    return std::ranges::all_of(ShopUtility::ConvertNwoCashPurchaseToStarGemDataListInPackage(offer),
                               [](const StarGemData& product) { return product.IsSoldOut() || product.IsActivePass(); });
}

// `FillProduct` takes its item icons from this scene.
void ShopRecommendDialogSceneScript::OnPreAwake() { Needs({SCENES::IconSet}); }

void ShopRecommendDialogSceneScript::OnInitialize() {
    constexpr uint32_t Shopkeeper = 5;
    dialog = std::make_shared<DialogPartsBase>(*this, Canvas_uiDialogShopRecommend, AnimGrp_uiDialogShopRecommend_Dialogset,
                                               Btn_Dialog_BtnCLOSE);
    dialog->OnClick(Btn_Dialog_BtnCLOSE, [this] {
        // The end of a purchase redraws the offers of this dialog, so it stays open until then.
        if (isBuyingStarGem) return;
        seen.Save();
        dialog->Close(this, [this] {
            // The callback is taken out before it is called. So it runs once only, and one that it
            // may set by opening the dialog again is not wiped out.
            if (auto call = std::exchange(onClosed, {})) call();
        });
    });
    dialog->OnClick(Btn_Dialog_BtnLaw, [] { CashPointUtility::OpenWebViewTransactions(); });
    // `index` is the place of an offer, `copy` the panel that shows it. The two need not agree, so
    // a click has to ask the list which offer its panel stands for.
    list.emplace(*this, UIListView::Ids{ScrRect_Dialog_ScrollView, VLayout_Viewport_Content, Btn_Content_BtnCategoryPanelSet01},
                 [this](int index, int copy) { FillOffer(index, copy); });
    OnClick(Btn_Content_BtnCategoryPanelSet01, [this](int copy) {
        if (isBuyingStarGem) return;  // it comes back to the offer that it began with
        const int index = list->GetListIndex(copy);
        // The cast turns a negative index into a huge number, so one comparison covers both ends.
        // Marking comes before `Select`, whose redraw then already finds the offer seen.
        if (size_t(index) < offers.size()) MarkSeen(offers[size_t(index)]);
        Select(index);
    });
    OnClick(Btn_ProductSet01_BtnProductPanelSet01, [this](int panel) { PressProduct(panel); });
    // Panels that `FillProduct` has put out of use answer a press here, with the reason instead of
    // a purchase.
    OnClick(OutOfUse(Btn_ProductSet01_BtnProductPanelSet01),
            [this](int panel) { CashPointUtility::TellWhyNotForSale(products.at(size_t(panel))); });
    OnClick(Btn_BtnProductPanelSet01_BtnInfo, [this](int panel) {
        CashPointUtility::OpenProductDescriptionDialog(products.at(size_t(panel)), GlobalData::Instance().itemset_list_for_package);
    });
    UIAttendantCharacter::RequestLoad(Shopkeeper, GetElement(Node_Dialog_PosCharacter), this, {});
}

// The offers have to be taken before the list gets their number, and the list has to have it
// before the first is selected. Without offers the selection does nothing.
void ShopRecommendDialogSceneScript::Open(std::function<void()> callback) {
    onClosed = std::move(callback);
    isBuyingStarGem = false;
    seen.Load();
    TakeOffers();
    dialog->Open();
    list->SetItemNum(int(offers.size()));
    Select(0);
}

// Asks the screen below first, and if that refuses, opens nothing and returns false. The screen
// below gets an empty callback, because the detail is opened by this dialog. If the cast finds
// nobody to ask, the dialog goes ahead on its own.
bool ShopRecommendDialogSceneScript::RequestOpenDetail(std::function<void()> openDetail) {
    UISceneBase* screen = GachaChoiceListSceneScript::FindOpen();  // it lies over the summoning, and leads on to it
    if (!screen) screen = UIElementGlobalManager::Instance().FindScreen(Global::sceneController().currentSceneId);
    below = {screen, dynamic_cast<IUsingDetail*>(screen)};
    if (below.screen && !below.screen->RequestOpenDetail([] {})) return false;
    return IUsingDetail::RequestOpenDetail(std::move(openDetail));
}

// Tells this dialog first and then the screen below, the reverse of the request. Both parts of
// `below` are tested again, since time has passed since then.
void ShopRecommendDialogSceneScript::ClosedDetail() {
    IUsingDetail::ClosedDetail();
    if (below.owner && below.screen) below.screen->ClosedDetail();
}

// What can be bought comes first, then what ends soon.
void ShopRecommendDialogSceneScript::TakeOffers() {
    const auto& all = GlobalData::Instance().cash_purchase_list_for_package;
    offers.assign(all.begin(), all.end());
    // Only invisible offers with nothing left to buy are removed. Visible ones stay when sold out
    // and sink to the end by the sorting.
    std::erase_if(offers, [](const NwoCashPurchase& offer) {
        return offer.shortage_view_type == SHOPENUMERATION::ShortageViewTypeInvisible && IsAllSoldOut(offer);
    });
    // Compares three values in turn: sold out last, higher `category_panel` first, lower
    // `priority` first. An offer (false, -1, 5) thus stands before (false, 0, 1), and both before
    // (true, -1, 0). Equals keep the order in which they came.
    std::ranges::stable_sort(
        offers, {}, [](const NwoCashPurchase& offer) { return std::tuple(IsAllSoldOut(offer), -offer.category_panel, offer.priority); });
}

// --- The offers

void ShopRecommendDialogSceneScript::FillOffer(int index, int copy) {
    const NwoCashPurchase& offer = offers.at(size_t(index));
    auto element = [&](uint64_t id) { return GetElement(id, copy); };
    element(Img_BtnCategoryPanelSet01_Selected).SetActive(index == selectedIndex);
    element(TxtLabel_BtnCategoryPanelSet01_TextContents).SetText(offer.category_name);
    element(Img_BtnCategoryPanelSet01_Limited).SetActive(offer.category_panel == Limited);
    LoadPicture(Img_BtnCategoryPanelSet01_Banner, copy, offer.category_banner_path);
    element(Img_BtnCategoryPanelSet01_IconCategoryLabel).SetActive(offer.sale_type > 0);
    // Sale type 1 takes the first label row and type 3 the one two further on. Types below 1 are
    // raised to 1 so that the row number can't fall below the first; their label is hidden anyway.
    // Without a picture the old sprite stays.
    if (const std::string label(
            RowOrEmpty(Accessor::Texture, TEXTURE::ShopRecommendSale + uint32_t(std::max(offer.sale_type, 1)) - 1).spriteName.View());
        HasPicture(label))
        element(Img_BtnCategoryPanelSet01_IconCategoryLabel).ChangeSprite(GetPicture(label));
    element(TxtLabel_IconCategoryLabel_TextCategoryLabel).SetText(offer.sale_type_description);
    element(TxtLabel_BtnCategoryPanelSet01_Iconexclamation).SetActive(seen.IsNew(0, ShopProductType::None, offer.package_category_id));
    ShowTime(index, copy);
}

void ShopRecommendDialogSceneScript::ShowTime(int index, int copy) const {
    const NwoCashPurchase& offer = offers.at(size_t(index));
    const UIElementObject text = GetElement(TxtLabel_BtnCategoryPanelSet01_TextTimeLimit, copy);
    // A sold out offer that returns shows when it can be bought again; the others show when they
    // end. A date of 0 hides the text.
    const int message =
        offer.next_purchaseable_date > 0 && IsAllSoldOut(offer) ? MsgId::UIShopRecommendUpdateTime : MsgId::UIShopRecommendEndDate;
    const int64_t end = message == MsgId::UIShopRecommendUpdateTime ? offer.next_purchaseable_date : offer.end_date;
    text.SetActive(end > 0);
    text.SetMessageId(message, {{"time", ShopUtility::GetRemainText(end)}});
    text.SetColor(message == MsgId::UIShopRecommendEndDate ? ShopUtility::GetTimeColor(end) : TextColor::Usual);
}

// The remaining times are refreshed about once a second without filling the whole panels again.
// The loop ends at the first copy that doesn't exist, and skips panels that stand for no offer.
void ShopRecommendDialogSceneScript::OnUpdate() {
    if (!list || (secondsShown += GetWorld().deltaTime) < 1) return;
    secondsShown = 0;
    for (int copy = 0; GetElement(Btn_Content_BtnCategoryPanelSet01, copy); ++copy)
        if (const int index = list->GetListIndex(copy); size_t(index) < offers.size()) ShowTime(index, copy);
}

// An index outside the list changes nothing. `selectedIndex` has to be set before the redraw, as
// `FillOffer` compares with it to show the selection.
void ShopRecommendDialogSceneScript::Select(int index) {
    if (size_t(index) >= offers.size()) return;
    selectedIndex = index;
    list->RedrawListView();
    GetElement(Txt_Possession_NumPossession).SetNumberToText(ItemUtility::GetCashCurrency(), MaxDigit::Digit9);
    products = ShopUtility::ConvertNwoCashPurchaseToStarGemDataListInPackage(offers[size_t(index)]);
    // Further products are cut off, so that `products` matches the panels one to one and a panel
    // number can serve as its index.
    products.resize(std::min<size_t>(products.size(), MostProducts));
    FillList(Btn_ProductSet01_BtnProductPanelSet01, products.size(), [this](int panel) { FillProduct(panel, products[size_t(panel)]); });
    // The character stands where the third panel would be: two products leave it visible, three
    // hide it.
    GetElement(Node_Dialog_PosCharacter).SetActive(products.size() < MostProducts);
}

// --- The selected one's products

void ShopRecommendDialogSceneScript::FillProduct(int panel, const StarGemData& product) {
    auto element = [&](uint64_t id) { return GetElement(id, panel); };
    const bool isForSale = !product.IsSoldOut() && !product.IsActivePass();
    const auto& sets = GlobalData::Instance().itemset_list_for_package;
    // Without a matching set the items stay empty, and the panel shows neither a main name nor
    // icons.
    const auto set = std::ranges::find(sets, product.purchase_id, &NwoCashPurchaseItemset::purchase_id);
    std::vector<NwoItemExpansion> items;
    if (set != sets.end()) items.assign(set->itemexpansion_list.begin(), set->itemexpansion_list.end());

    element(TxtLabel_BtnProductPanelSet01_TextProductName).SetText(product.name);
    element(Txt_BtnProductPanelSet01_TextMainContents).SetText(items.empty() ? "" : ItemUtility::GetItemName(items[0].item.item_id));
    const bool hasPicture = !product.icon_download_path.empty();  // then nothing may cover it
    // Without a picture the first item takes the large place and doesn't count here. Five items
    // thus leave four small ones at 0.48, while with a picture all five are small and get 0.38.
    const int small = int(items.size()) - !hasPicture;
    const float size = small > 4 ? 0.38f : small > 2 ? 0.48f : 0.68f;  // of the smaller icons, so that all find room
    element(HLayout_BtnProductPanelSet01_BonusItems).SetLocalScale({size, size, 1});
    if (IconSetSceneScript* icons = IconSetSceneScript::Find()) {
        // The first place is the large one, which stays empty where there is a picture.
        for (int i = 0; i < 2 + MostBonusItems; ++i) {
            // Each place gets a number of its own across the panels: the first panel has 0 to 5,
            // the second 6 to 11.
            IconSet& icon =
                icons->Duplicate(GetObject(i == 0 ? Img_BtnProductPanelSet01_MainItem : HLayout_BtnProductPanelSet01_BonusItems, panel),
                                 SceneId, panel * (2 + MostBonusItems) + i);
            // With a picture, place 0 wraps round to the largest number, fails the test below and
            // stays empty, and place 1 shows item 0. Without one, place and item agree. So at most
            // five items are shown beside a picture, and six without.
            const size_t item = size_t(i) - hasPicture;
            icon.SetActive(item < items.size());
            if (item >= items.size()) continue;
            const NwoItemExpansion& one = items[item];
            ShowEventMarks(
                icon.Setup(ToIconData(one.item, ItemUtility::IsCharacter(one.item.item_id) ? one.character_level : one.symbol_level)));
        }
    }
    const std::string art = Format("ui_Shop_Package_bg01_{0:000}", {product.package_type});
    // A package type without art of its own hides the background, rather than keeping that of the
    // product shown before.
    element(Img_BtnProductPanelSet01_Bg).SetActive(HasPicture(art));
    if (HasPicture(art)) element(Img_BtnProductPanelSet01_Bg).ChangeSprite(GetPicture(art));
    LoadPicture(Img_BtnProductPanelSet01_Banner, panel, product.icon_download_path);
    element(Btn_BtnProductPanelSet01_BtnInfo).SetActive(product.enableInfoButton());
    element(TxtLabel_BtnProductPanelSet01_TextPrice)
        .SetText(isForSale ? MessageManager::GetMessageWithVariables(
                                 MsgId::UIShopRecommendPrice,
                                 {{"price", StringUtility::NumberToCommaSeparateStringMax(product.price, MaxDigit::Digit9)}})
                           : MessageManager::GetMessage(MsgId::UIShopRecommendPurchasedTitle));
    // A limit of 0 means there is none, so no number is shown. With a limit of 3 and one bought, 2
    // remain; the maximum keeps a count beyond the limit from showing below 0.
    element(TxtLabel_BtnProductPanelSet01_TextTimes).SetActive(product.limit > 0 && isForSale);
    element(TxtLabel_BtnProductPanelSet01_TextTimes)
        .SetMessageId(521, {{"Remaining", std::max(0, product.limit - product.purchase_count)}});
    element(Btn_ProductSet01_BtnProductPanelSet01).SetButtonInteractableEx(isForSale);
    element(Btn_ProductSet01_BtnProductPanelSet01).PlayAnimation(isForSale ? "Wait" : "Disabled");
}

// It stays hidden until it has come.
void ShopRecommendDialogSceneScript::LoadPicture(uint64_t image, int copy, const Text& address) {
    const UIElementObject element = GetElement(image, copy);
    // One picture is kept for each pair of image and copy. The same address again returns early,
    // so redrawing the list neither loads it anew nor makes it flicker. Another address hides the
    // element and releases the old picture before the new one is made; an empty one leaves it
    // hidden.
    std::shared_ptr<Banner>& picture = pictures[{image, copy}];
    if (picture && picture->request.image_name == address) return;
    element.SetActive(false);
    if (picture) picture->Release();
    picture = std::make_shared<Banner>(element);
    NwoBanner wanted;
    wanted.image_name = address;
    if (!address.empty()) picture->RequestLoad(wanted, this, [element](bool isLoaded) { element.SetActive(isLoaded); });
}

void ShopRecommendDialogSceneScript::PressProduct(int panel) {
    // The range is tested first, so a press on a panel without a product doesn't set the mark. The
    // exchange tests and sets it in one step, and a second press ends here.
    if (size_t(panel) >= products.size() || std::exchange(isBuyingStarGem, true)) return;
    // The offer is remembered by its id, because the sorting after a purchase can move it. The
    // mark is cleared however the purchase ends, and only a successful one goes on to the lists.
    CashPointUtility::StartPurchaseCashPointCharge(
        SHOPENUMERATION::GemShopPackageDialog, products[size_t(panel)], this,
        [this, id = offers[size_t(selectedIndex)].package_category_id](PurchaseEnd end) {
            isBuyingStarGem = false;
            if (end != PurchaseEnd::Bought) return;
            TakeOffers();
            const auto bought = std::ranges::find(offers, id, &NwoCashPurchase::package_category_id);
            if (bought != offers.end()) MarkSeen(*bought);  // until it can be bought again
            // If the first offer is now sold out and has sunk to the end, its old place holds
            // another id, and the selection returns to the top. If the offer kept its place, it
            // stays selected and its products are filled again.
            const bool isStillThere = size_t(selectedIndex) < offers.size() && offers[size_t(selectedIndex)].package_category_id == id;
            list->SetItemNum(int(offers.size()), isStillThere);
            Select(isStillThere ? selectedIndex : 0);
        });
}

}  // namespace Orvane
