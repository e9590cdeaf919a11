/*
 * Runs the shop screen from asking the server for its offers to putting what is left of a bought
 * product back into the view. The replies fill the shop list, the event pictures, the banner list
 * and the package flag, and the entry step then builds the view from them. From there the view
 * reports each press, and a product passes the checks on its limit, the currency and the room, in
 * that order, before a dialog opens. The view is null until the first OnInEventPreStart, so
 * callbacks that may run earlier test it.
 */
#include "screens/shop/ShopSceneScript.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/GeneralUtility.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/Temporary.h"
#include "data/TutorialSystemManager.h"
#include "engine/World.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/Shop.h"
#include "scenes/Shop.h"
#include "screens/common/CapacityOver.h"
#include "screens/common/ItemShortageDialogSceneScript.h"
#include "screens/menus/Banner.h"
#include "screens/menus/UICommonController.h"
#include "screens/shop/ShopDialogExpansionSceneScript.h"
#include "screens/shop/ShopDialogItemPurchaseSceneScript.h"
#include "screens/shop/ShopPurchase.h"
#include "screens/shop/ShopView.h"
#include "story/tutorial/TutorialDialogManagerEpisodeSecond.h"
#include "story/tutorial/TutorialTask.h"
#include "tables/Accessor.h"
#include "tables/Item.h"
#include "tables/Scenes.h"
#include "tables/Shop.h"
#include "tables/Tutorial.h"
#include "ui/event/InputBackKeyController.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Converters.h"

namespace Orvane {

using namespace UIElement::Shop;

SCENE_SCRIPT(ShopSceneScript);

constexpr int PurchaseHeader = 3419, ExchangeHeader = 3422, ExpansionHeader = 3425;

ShopSceneScript::ShopSceneScript() = default;
ShopSceneScript::~ShopSceneScript() = default;

// --- What the server offers

void ShopSceneScript::OnPreAwake() {
    constexpr uint32_t FirstVisit = TUTORIALPHASEID::FirstScreenShopPhaseId;
    Needs({SCENES::IconSet, SCENES::ChargePanel});
    // The entry token is captured by value and copied on into each request, so it lives as long as
    // one of them does. It also lasts through the lesson, because the tutorial callback holds a
    // copy of this lambda.
    auto ask = [this, entry = DelayEntry()] { AskForOffers(entry); };
    auto& tutorial = Singleton<TutorialSystemManager>::Instance();
    // StartFirstScreenPhase runs just when the phase still has tasks. If either test fails the
    // requests go out at once; otherwise the finished callback sends them.
    if (!tutorial.taskManager().HasTasks(FirstVisit) || !tutorial.StartFirstScreenPhase(FirstVisit)) return ask();
    auto showMenu = [](bool isShown) { Global::sceneController().SwitchSceneActive(SCENES::CommonGlobalMenu, isShown); };
    showMenu(false);  // nobody leaves the lesson half-way
    tutorial.AddFinishedCallback(
        this,
        [ask, showMenu] {
            showMenu(true);
            ask();
        },
        FirstVisit);
}

// What does not come is missing in the shop, and holds nothing up.
template <class Api, class Take>
void ShopSceneScript::Ask(std::shared_ptr<void> entry, Take take) {
    // The body never uses entry; capturing it keeps the token alive until this callback is let go.
    // When the reply fails or has no replace part, take is not called and the members keep their
    // empty or false start values.
    Global::networkManager().Connect(Api(), this, [entry, take](Api& done) {
        if (done.Result() == ApiCore::SUCCESS && done.response->replace.present) take(done.response->replace);
    });
}

void ShopSceneScript::AskForOffers(std::shared_ptr<void> entry) {
    Ask<ApiShopSymbol>(entry, [this](const auto& reply) { shops.Add(reply.symbol_shop_list); });
    Ask<ApiShopExchangelist>(entry, [this](const auto& reply) {
        // This has to come before the lists are added: ShopList::Add copies the reset time into
        // the exchange products as text. A zero leaves the former text standing.
        if (reply.next_reset_time)
            GlobalData::Instance().autoResetShopItemEndDate =
                GeneralUtility::UnixTimeToDateTime(reply.next_reset_time).ToString("yyyy/MM/dd HH:mm");
        for (const auto& [name, list] : reply.exchange_shop_list.shop_dict) shops.Add(list);
        for (const NwoEventShop& event : reply.event_exchange_list) {
            // The event's id serves as the product category. All event shops share one type, so
            // without it ShopList would take the second event for a repeat and drop it.
            shops.Add(event.shop_list, event.event_id, event.end_unixtime);
            pictures.LoadRequest(std::string(Accessor::ShopSchedule[uint32_t(event.event_id)].bannerTextureName));
        }
    });
    Ask<ApiShopExpansionlist>(entry, [this](const auto& reply) { shops.Add(reply.expansion_list); });
    Ask<ApiShopCashpurchaselist>(entry, [](const auto& reply) { GlobalData::Instance().itemset_list = reply.itemset_list; });
    Ask<ApiShopBannerlist>(entry, [this](const auto& reply) { bannerList = reply.banner_list; });
    Ask<ApiShopPackagelist>(entry,
                            [this](const auto& reply) { hasPackages = ShopRecommendDialog::IsExistPackageList(reply.cash_purchase_list); });
}

void ShopSceneScript::ShowBanner() {
    banners = std::make_shared<ShopBannerManager>(*this, *view);
    GetElement(Node_uiShop01_BannerBg).SetActive(!bannerList.empty());
    // One banner is shown, the first of the list. The test guards front(), which needs at least
    // one element.
    if (!bannerList.empty())
        banners->RegisterBanner(Btn_BannerBg_Banner, Img_BannerBg_Banner, OriginalObject)->RequestLoad(bannerList.front());
}

// --- Coming and going

void ShopSceneScript::OnInitialize() {
    constexpr uint32_t Shopkeeper = 5;
    // The callback is empty on purpose: it holds an entry token until the loading of the character
    // releases it.
    UIAttendantCharacter::RequestLoad(Shopkeeper, GetElement(CanvasGroup_uiShop01_Character), this,
                                      [entry = DelayEntry()](SceneObject&) {});
    OnClick(Btn_uiShop01_BtnLaw, [] { CashPointUtility::OpenWebViewTransactions(); });
    OnClick(Btn_uiShop01_BtnRecommend, [] { ShopRecommendDialog::OpenDialog({}); });
}

bool ShopSceneScript::IsInEventStart() {
    // Time is added just while pictures are missing, as the left side is tested first. Unscaled
    // time keeps the wait the same length at any game speed, and after LongestWait the screen
    // opens without the pictures.
    return pictures.IsLoaded() || (waited += GetWorld().unscaledDeltaTime) > ResourceCacheSubdivisional::LongestWait;
}

void ShopSceneScript::OnInEventPreStart() {
    // The view and its two handlers are set up once and kept for later entries; the steps below
    // run on each entry.
    if (!view) {
        view = std::make_shared<ShopView>(*this, shops, pictures);
        view->onPressProduct = [this](const ProductData& product) { PressProduct(product); };
        view->onPressCashPoint = [this](const StarGemData& product) { BuyGems(product); };
    }
    // If the view does not take the asked type and category, the list of exchange shops stands in,
    // so the screen never opens on nothing.
    if (!Show(beginning.type, beginning.productCategory)) view->ChangeCurrentState(ShopView::ExchangeShops, false);
    GetElement(Btn_uiShop01_BtnRecommend).SetButtonInteractable(hasPackages);
    ShowBanner();
}

void ShopSceneScript::OnInEventPost() {
    TutorialDialogManagerEpisodeSecond::OpenFirstScreenPhase(TUTORIALPHASEID::Ep2_FirstScreenShopPhaseId, this, [this](bool) {
        // Reading the wish also clears it, so coming back to the shop does not open the dialog a
        // second time.
        if (std::exchange(beginning.openRecommendDialog, false)) ShopRecommendDialog::OpenDialog({});
    });
}

void ShopSceneScript::OnOutEventPre() {
    if (view) view->Leave();
}
// The banners go after the way out has finished, not in OnOutEventPre, so they stay up while the
// screen leaves.
void ShopSceneScript::OnOutEventPost() { banners = nullptr; }

void ShopSceneScript::OnUpdate() {
    if (view) view->Update(GetWorld().deltaTime);
}

// --- The menu at the foot

void ShopSceneScript::OnBackEvent() {
    // The view is asked first and may use up the key for a step of its own. When it returns false,
    // or is not built yet, the key leads home.
    if (!view || !view->BackEvent()) Global::transitionController().ChangeScene(SCENES::HomeNavi);
}

BottomMenuTabs ShopSceneScript::CreateBottomMenuTabSetting() {
    // Inside an exchange shop there are no tabs. OnOpened makes the same test before it touches an
    // icon.
    if (view && view->IsInExchangeShop()) return nullptr;
    // The vector is indexed by ShopView::Tab, so the tab values have to stay within 0 to 3; a
    // fifth tab needs a larger size here.
    auto tabs = std::make_shared<std::vector<BottomMenuTabSetting>>(4);
    auto add = [&](ShopView::Tab tab, int message, std::function<void()> show) {
        (*tabs)[size_t(tab)].message = message;
        (*tabs)[size_t(tab)].onClick = [show = std::move(show)](int) { show(); };
    };
    add(ShopView::ExchangeTab, 529, [this] { view->ChangeCurrentState(ShopView::ExchangeShops, false); });
    add(ShopView::SymbolTab, 528, [this] { Show(ShopProductType::PurchaseSymbol); });
    add(ShopView::CashPointTab, 530, [this] { Show(ShopProductType::CashPoint); });
    add(ShopView::ExpansionTab, 2979, [this] { Show(ShopProductType::Expansion); });
    tabs->back().onInitialize = [this](int, UIElementObject) { OnOpened(); };
    return tabs;
}

int ShopSceneScript::GetFirstActiveTabIndex() { return view ? view->GetTab() : 0; }

void ShopSceneScript::OnOpened() {
    // Shows the mark on the symbol tab as the flag now stands. Show calls this again after
    // clearing the flag, which takes the mark away.
    if (auto* menu = UICommonController::Instance().GetAs<OutGameBottomMenuSceneScript>(); menu && view && !view->IsInExchangeShop())
        menu->SetTabPossibleIcon(ShopView::SymbolTab, Global::localData().temporary->shopNoticeDailyExchange);
}

bool ShopSceneScript::Show(ShopProductType type, int32_t productCategory) {
    // A refused change returns before the flag is read, so the news is not marked as seen when the
    // tab did not open.
    if (!view->ChangeCurrentState(type, productCategory, false)) return false;
    // The player sees what the day has brought.
    if (type == ShopProductType::PurchaseSymbol && std::exchange(Global::localData().temporary->shopNoticeDailyExchange, false)) {
        OnOpened();
        // The exchange above lets this run once per notice. The callback does nothing but hold the
        // back key until the request is over.
        Global::networkManager().Connect(ApiShopConfirmed(), this,
                                         [backKey = Global::inputBackKeyController().Hold()](ApiShopConfirmed&) {});
    }
    return true;
}

// --- What is paid for with what the player has

void ShopSceneScript::PressProduct(const ProductData& product) {
    if (!ConfirmBuyable(product)) return;
    // Product is captured by value because the dialog calls this later, when the reference may no
    // longer hold. What the server says is left then replaces the product in the view.
    auto buy = [this, product](int32_t num) {
        BuyProduct(product, num, this, [this, id = product.productId](const Maybe<NwoShop>& left) { view->ReplaceProduct(id, left); });
    };
    if (ShopUtility::GetCategoryFromType(product.type) == ShopUtility::Expansion)
        ShopDialogExpansionSceneScript::OpenDialog(product, SceneId, this, [buy] { buy(1); });
    else ShopDialogItemPurchaseSceneScript::OpenDialog(product, SceneId, this, buy);
}

bool ShopSceneScript::ConfirmBuyable(const ProductData& product) {
    const auto kind = ShopUtility::GetCategoryFromType(product.type);
    const bool isExpansion = kind == ShopUtility::Expansion, isExchange = kind == ShopUtility::Exchange;
    const int header = isExpansion ? ExpansionHeader : isExchange ? ExchangeHeader : PurchaseHeader;
    // Always returns false, so a refusal can show its message and leave in one statement. A
    // used-up exchange product, for example, returns tell(3424) under header 3422.
    auto tell = [header](int text) {
        Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, header, text);
        return false;
    };
    if (!ShopUtility::IsRemainingPurchaseTimes(product)) {
        const bool isOfCharacters =
            Accessor::ExpansionShop[uint32_t(product.productId)].expansionType == SHOPENUMERATION::CharacterBoxExpansion;
        return tell(isExpansion ? (isOfCharacters ? 3427 : 3428) : isExchange ? 3424 : 3421);
    }
    if (!ShopUtility::CheckBuyableItem(product)) {
        // A lack of cash points leads to an offer to buy some; any other currency gets a plain
        // message. The answer comes later, so this returns false at once, and after buying points
        // the player has to press the product again.
        if (product.currencyId != ITEMNUMERIC::CashPoint) return tell(isExchange ? 3423 : 3420);
        ItemShortageDialogSceneScript::QuickOpenConfirmUseStarGemDialog(
            MessageManager::GetMessage(header), MessageManager::GetMessage(3426), product.price, this,
            [this](ItemShortageDialogSceneScript::FinishType answer) {
                if (answer != ItemShortageDialogSceneScript::FinishType::DecideUseItem) return;
                CashPointUtility::ShowCashPointDialog(SceneId, this, [this](bool) { view->UpdatePossessions(); }, false);
            });
        return false;
    }
    // Items that need no box have INT64_MAX room and pass. For symbols and characters one free
    // place is enough here, whatever number is chosen later.
    if (ShopUtility::GetRoom(product.productData.itemId) > 0) return true;
    // GetRoom limits just symbols and characters, so what is not a symbol here is a character.
    ItemUtility::OpenCapacityOverDialog(
        ItemUtility::IsSymbol(product.productData.itemId) ? ItemUtility::CapacityOverType::Symbol
                                                          : ItemUtility::CapacityOverType::Character,
        [] { Global::transitionController().ChangeScene(SCENES::CharacterCustomize); },
        [self = Ref(this)] {
            // The dialog can outlast this screen, so the reference is tested before use.
            if (self) self->view->ChangeCurrentState(ShopProductType::Expansion, ShopData::DefaultProductCategory, true);
        });
    return false;
}

// --- For money

void ShopSceneScript::BuyGems(const StarGemData& product) {
    // Sets the guard and tests its old value in one step, so a second press during a purchase does
    // nothing.
    if (std::exchange(isBuyingStarGem, true)) return;
    CashPointUtility::StartPurchaseCashPointCharge(SHOPENUMERATION::GemShopStarGemTab, product, this, [this](PurchaseEnd end) {
        // Cleared before the result is looked at, so a purchase that was cancelled or failed can
        // be tried again.
        isBuyingStarGem = false;
        if (end != PurchaseEnd::Bought) return;
        view->UpdateCashPoints(false);
        view->UpdatePossessions();
    });
}

}  // namespace Orvane
