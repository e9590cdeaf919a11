/*
 * Shows one of the shop's lists at a time: the products of one shop, the tiles of the exchange
 * shops, or the offers for money. A change of list marks the old products as seen, sets the new
 * shop and category, and then fills the list, the purse and the tabs, which read those two. The
 * shop on view is a pointer into the ShopList passed in, so that list must outlive the view. Once
 * a second the times and the purse are refreshed, and a changed balance redraws the prices. Seen
 * products are loaded at construction and written back by Leave.
 */
#include "screens/shop/ShopView.h"

#include "assets/sound/Voices.h"
#include "core/MsgId.h"
#include "data/GeneralUtility.h"
#include "data/ItemUtility.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "scenes/Shop.h"
#include "screens/icons/IconListModule.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/menus/OutGameBottomMenuSceneScript.h"
#include "screens/menus/UICommonController.h"
#include "tables/Accessor.h"
#include "tables/Item.h"
#include "tables/Shop.h"
#include "tables/UI.h"
#include "ui/TextColors.h"
#include "ui/atlas/ResourceCacheSubdivisional.h"
#include "ui/event/OutOfUse.h"

namespace Orvane {

using namespace UIElement::Shop;
using StringUtility::MaxDigit;

namespace {

uint32_t GetTitle(ShopProductType type) {
    using Title = UICOMMONTITLEGUIDESETTINGS;
    switch (type) {
        case ShopProductType::PurchaseSymbol: return Title::TitleGuideShopSymbol;
        case ShopProductType::ExchangeConstant: return Title::TitleGuideShopExchangePlumble;
        case ShopProductType::ExchangeEvent: return Title::TitleGuideShopExchangeEvent;
        case ShopProductType::ExchangeGachaPoint: return Title::TitleGuideShopExchangeGachaPoint;
        case ShopProductType::ExchangeCrest: return Title::TitleGuideShopExchangeMorva;
        case ShopProductType::ExchangeGuildMedal: return Title::TitleGuideShopExchangeGuild;
        case ShopProductType::ExchangeAnt: return Title::TitleGuideShopExchangeAnt;
        case ShopProductType::ExchangeAdvent: return Title::TitleGuideShopExchangeAdvent;
        case ShopProductType::CashPoint: return Title::TitleGuideShopCashPoint;
        case ShopProductType::Expansion: return Title::TitleGuideShopExpansion;
        default: return Title::TitleGuideShop;
    }
}

// Null means that the shop is entered without a voice. The exchange shops get none of their own,
// since the choice before them, which has the type None, already greets.
const SystemVoiceUtility::Greeting* GetGreeting(ShopProductType type) {
    switch (type) {
        case ShopProductType::None: return &SystemVoiceUtility::EnterExchangeItem;
        case ShopProductType::PurchaseSymbol: return &SystemVoiceUtility::EnterSymbolShop;
        case ShopProductType::CashPoint: return &SystemVoiceUtility::EnterCashPointShop;
        case ShopProductType::Expansion: return &SystemVoiceUtility::EnterExpansionShop;
        default: return nullptr;
    }
}

}  // namespace

ShopView::ShopView(UISceneBase& screen, ShopList& shops, const ResourceCacheSubdivisional& pictures)
    : screen(screen),
      shops(shops),
      pictures(pictures),
      seenSymbols(Data::LocalSaveKey::ShopNewItemSymbolList),
      seenExchange(Data::LocalSaveKey::ShopNewItemChangeList),
      products(screen, {ScrRect_Lists_ProductView, VLayout_Viewport_Products, Btn_Products_Product},
               [this](int index, int copy) {
                   // The cast turns a negative index into a huge one, so this single comparison
                   // rejects both ends of the range.
                   if (shown && size_t(index) < shown->products.size()) FillProduct(copy, shown->products[size_t(index)]);
               }),
      cashPoints(screen, VLayout_Viewport_CashPoints, [this](const StarGemData& product) { onPressCashPoint(product); }) {
    seenSymbols.Load();
    seenExchange.Load();
    screen.eventDistributor.AddClick(Btn_Shops_Shop, this, [this](int tile) {
        // A tile's number is its index in choice, so the two must be filled together. The tab
        // stays as it is, because the shop belongs to the exchange tab already.
        if (const ShopData* shop = choice.at(size_t(tile))) ChangeCurrentState(shop->type, shop->productCategory, false);
    });
    for (uint64_t product : {Btn_Products_Product, OutOfUse(Btn_Products_Product)})  // what cannot be bought says why
        screen.eventDistributor.AddClick(product, this, [this](int copy) { PressProduct(copy); });
}

// The rows are reused while scrolling, so the copy's number must be turned into an index of the
// product list first. The handler receives a temporary ProductData, which stays intact for the
// whole call even if ReplaceProduct changes the shop meanwhile.
void ShopView::PressProduct(int copy) {
    const int index = products.GetListIndex(copy);
    if (shown && size_t(index) < shown->products.size()) onPressProduct(ProductData(shown->products[size_t(index)]));
}

// --- What the player has seen

SeenProducts* ShopView::GetSeen(ShopProductType type) {
    // Null for expansions and cash points, which keep no record of what was seen; callers must
    // check for it.
    const auto kind = ShopUtility::GetCategoryFromType(type);
    return kind == ShopUtility::Symbols ? &seenSymbols : kind == ShopUtility::Exchange ? &seenExchange : nullptr;
}

// Marks all products of the shop, including rows never scrolled to. It has to run before shown is
// changed, or the wrong shop would be marked. Because it waits until the list is left, the NEW
// labels survive redraws during the visit.
void ShopView::MarkShown() {
    if (!shown) return;
    if (SeenProducts* seen = GetSeen(shown->type))
        for (const ProductData& product : shown->products) seen->Add(product.productData.itemId, product.type, product.productId);
}

void ShopView::Leave() {
    MarkShown();
    seenSymbols.Save();
    seenExchange.Save();
}

// --- After a purchase

void ShopView::ReplaceProduct(int32_t productId, const Maybe<NwoShop>& left) {
    // The redraw below concerns whichever shop is on view, not necessarily the one that sold the
    // product. With no shop open, the purse alone is checked.
    shops.ReplaceProduct(productId, left);  // the player may be elsewhere by now
    if (shown) products.RedrawListView();
    UpdatePossessions();
}

// --- Which list is seen

int ShopView::GetTab() const {
    switch (category) {
        case ShopUtility::Symbols: return SymbolTab;
        case ShopUtility::CashPoints: return CashPointTab;
        case ShopUtility::Expansion: return ExpansionTab;
        // Also the answer before any list was shown, when category is still 0.
        default: return ExchangeTab;
    }
}

// Callers set shown beforehand: it is null for the choice and for cash points and set for a shop,
// so exactly one of the three views is switched on.
void ShopView::Show(ShopProductType type, int32_t shownCategory, uint32_t title) {
    category = shownCategory;
    screen.GetElement(ScrRect_Lists_ShopView).SetActive(type == ShopProductType::None);
    screen.GetElement(ScrRect_Lists_ProductView).SetActive(shown != nullptr);
    screen.GetElement(ScrRect_Lists_CashPointView).SetActive(type == ShopProductType::CashPoint);
    screen.OpenTitleAndGuide(title);
    // insert reports true the first time a type is added, so each greeting plays once in the life
    // of this view. Types without a greeting are not added.
    if (const auto* greeting = GetGreeting(type); greeting && greeted.insert(type).second) SystemVoiceUtility::PlayRandomVoice(*greeting);
}

// Within an exchange shop there are no tabs: the way leads back to the choice.
void ShopView::ShowTabs(bool hadTabs, bool changesTab) const {
    auto* menu = UICommonController::Instance().GetAs<OutGameBottomMenuSceneScript>();
    if (!menu) return;
    // Equality here means that the tabs appeared or vanished. From the choice into an exchange
    // shop, hadTabs is true and IsInExchangeShop() is true, so the menu is reopened; from symbols
    // to expansions it is true against false, and at most the tab changes.
    if (hadTabs == IsInExchangeShop()) menu->Reopen(screen.sceneId);
    else if (changesTab) menu->ChangeTab(GetTab());
}

bool ShopView::ChangeCurrentState(ShopProductType type, int32_t productCategory, bool changesTab) {
    // Read before shown and category change, since ShowTabs compares the old state with the new
    // one.
    const bool hadTabs = !IsInExchangeShop();
    if (type == ShopProductType::CashPoint) {
        ShowCashPoints();
    } else {
        ShopData* next = shops.Find(type, productCategory);
        // Nothing has been touched yet, so after a failed search the old list simply stays.
        if (!next) return false;
        // The shop already on view is not filled again, and its products are not marked as seen
        // yet.
        if (next == shown) return true;
        MarkShown();
        // Must precede Show and SetItemNum: the first decides by it which view is active, and the
        // row callback reads its products from it.
        shown = next;
        Show(type, ShopUtility::GetCategoryFromType(type), GetTitle(type));
        products.SetItemNum(int(shown->products.size()));
        std::vector<uint32_t> currencies;
        // Collects each currency once, in the order of first use: products priced in 5, 5, 7 and 5
        // give 5 and 7. The order matters, as the purse has room for the first few.
        for (const ProductData& product : shown->products)
            if (std::ranges::count(currencies, product.currencyId) == 0) currencies.push_back(product.currencyId);
        ShowPossessions(std::move(currencies));
    }
    ShowTabs(hadTabs, changesTab);
    return true;
}

void ShopView::ChangeCurrentState(int32_t wanted, bool changesTab) {
    // Other categories have no choice of shops and are ignored. Inside an exchange shop the
    // category already matches, so shown is what tells the shop from the choice.
    if (wanted != ExchangeShops || (category == wanted && !shown)) return;
    const bool hadTabs = !IsInExchangeShop();
    MarkShown();
    shown = nullptr;
    // Replaced before the tiles are filled, because FillShop, the times and the press handler all
    // look up their shop here by tile number.
    choice = shops.GetShopList(wanted);
    Show(ShopProductType::None, wanted, UICOMMONTITLEGUIDESETTINGS::TitleGuideShopExchangeTop);
    screen.FillList(Btn_Shops_Shop, choice.size(), [this](int tile) { FillShop(tile, *choice[size_t(tile)]); });
    ShowShopTimes();
    // An empty purse: no currency is shown until a shop is picked.
    ShowPossessions({});
    ShowTabs(hadTabs, changesTab);
}

// False leaves the step back to the caller, as neither the choice nor the other lists have a level
// above them here.
bool ShopView::BackEvent() {
    if (!IsInExchangeShop()) return false;
    ChangeCurrentState(ExchangeShops, false);
    return true;
}

void ShopView::ShowCashPoints() {
    MarkShown();
    shown = nullptr;
    Show(ShopProductType::CashPoint, ShopUtility::CashPoints, GetTitle(ShopProductType::CashPoint));
    UpdateCashPoints(true);
    ShowPossessions({ITEMNUMERIC::CashPoint});
}

// The position is reset when the list is opened, and kept when the offers are refreshed under the
// player's eyes.
void ShopView::UpdateCashPoints(bool resetsPosition) { cashPoints.Show(ShopUtility::GetProductsForSale(), resetsPosition); }

void ShopView::Update(float deltaTime) {
    cashPoints.Update(deltaTime);
    // Frame times add up until a full second is reached; the fraction beyond it is dropped, which
    // these displays can bear. The cash point list above is updated in each frame instead.
    if ((secondsShown += deltaTime) < 1) return;
    secondsShown = 0;
    ShowShopTimes();
    UpdatePossessions();
}

// --- The choice of shops

void ShopView::FillShop(int tile, const ShopData& shop) {
    const SHOPTYPE row = Accessor::ShopType[uint32_t(shop.type)];
    const bool isEvent = shop.type == ShopProductType::ExchangeEvent;
    // For an event shop productCategory is the row of its schedule, which names the banner. Other
    // shops get no banner, and an event whose picture is not found falls back to icon and name
    // like them.
    const auto banner =
        isEvent ? pictures.GetResource(std::string(Accessor::ShopSchedule[uint32_t(shop.productCategory)].bannerTextureName)) : nullptr;
    const bool hasBanner = banner != nullptr;
    screen.GetElement(SAtlas_Shop_Banner, tile).SetActive(hasBanner);
    screen.GetElement(SAtlas_Shop_Banner, tile).ChangeSprite(banner);
    screen.GetElement(SAtlas_Shop_ShopIcon, tile).SetActive(!hasBanner);
    screen.GetElement(SAtlas_Shop_ShopIcon, tile).ChangeAtlasSprite(row.shopIconName.View());
    screen.GetElement(TxtLabel_Shop_TextName, tile).SetActive(!hasBanner);
    screen.GetElement(TxtLabel_Shop_TextName, tile).SetMessageId(int(row.shopName));
    // One unseen product is enough for the label. seenExchange can be asked directly, because the
    // choice is made up of exchange shops alone.
    screen.GetElement(TxtLabel_Shop_TextNEW, tile).SetActive(std::ranges::any_of(shop.products, [this](const ProductData& product) {
        return seenExchange.IsNew(product.productData.itemId, product.type, product.productId);
    }));
}

void ShopView::ShowShopTimes() const {
    for (size_t i = 0; i < choice.size(); ++i) {
        // Held at 0 once the end has passed, so that no negative time is written. An endTime of 0
        // means no limit, and its node is hidden below.
        const int64_t left = std::max<int64_t>(0, GeneralUtility::CalculateTimeDifferenceLong(choice[i]->endTime, false));
        const UIElementObject time = screen.GetElement(TxtLabel_TimeLimit_Time, int(i));
        screen.GetElement(Node_Shop_TimeLimit, int(i)).SetActive(choice[i]->endTime > 0);
        time.SetMessageId(MsgId::UIShopRecommendEndDate, {{"time", ShopUtility::ToTimeText(left)}});
        time.SetColor(ShopUtility::GetTimeColor(choice[i]->endTime));
    }
}

// --- Products

void ShopView::FillProduct(int copy, const ProductData& product) {
    // A copy may have shown a different kind of product before, so both kinds must set or hide
    // every part that the other one uses.
    auto element = [&](uint64_t id) { return screen.GetElement(id, copy); };
    const auto kind = ShopUtility::GetCategoryFromType(product.type);
    const bool isExpansion = kind == ShopUtility::Expansion, isLeft = ShopUtility::IsRemainingPurchaseTimes(product);
    const uint32_t item = product.productData.itemId;
    if (isExpansion) {
        // Expansions take their texts from their own table, by product id; the other products take
        // them from their item.
        const EXPANSIONSHOP row = Accessor::ExpansionShop[uint32_t(product.productId)];
        element(Txt_Product_TextName).SetDownloadMessageId(row.nameId);
        element(TxtLabel_Product_TextDescription)
            .SetDownloadMessageId(row.descriptionId, {{"AddValue", ShopUtility::GetExpansionSize(product.productId)}});
        element(TxtLabel_Product_TextLeft).SetMessageId(1273, {{"Value", product.purchaseRemainingTimes}});
        const bool isCharacters = row.expansionType == SHOPENUMERATION::CharacterBoxExpansion;
        element(AnimGrp_Product_IconExpansion).SetActive(true);
        element(AnimGrp_Product_IconExpansion).PlayAnimation(isCharacters ? "Expansion_Character" : "Expansion_Symbol");
    } else {
        element(Txt_Product_TextName).SetText(product.productData.GetName());
        element(TxtLabel_Product_TextDescription).SetText(product.productData.GetNote());
        element(TxtLabel_Product_TextLeft).SetMessageId(521, {{"Remaining", product.purchaseRemainingTimes}});
        // Without the icon scene the row is still filled, just without a new icon.
        if (IconSetSceneScript* icons = IconSetSceneScript::Find()) {
            IconBase& icon =
                icons->Duplicate(screen.GetObject(Img_Product_IconItem, copy), screen.sceneId, copy).Setup(product.productData.GetIcon());
            ShowEventMarks(icon);
            // Cleared first, so that no earlier handler of this icon answers the same press as
            // well. The new one keeps the copy's number and finds the product when pressed.
            icon.onClick.Clear();
            icon.onClick.Add(this, [this, copy](UIEvent&) { PressProduct(copy); });  // as the row does; held, it tells more
        }
    }
    element(AnimGrp_Product_IconExpansion).SetActive(isExpansion);
    element(Img_Product_IconItem).SetActive(!isExpansion);
    // Count and time limit are both dropped once the product is sold out; an unlimited product
    // shows no count at all.
    element(TxtLabel_Product_TextLeft).SetActive(!product.purchaseUnlimited && isLeft);
    element(TxtLabel_Product_TextTimeLimit).SetActive(!product.timeLimit.empty() && isLeft);
    element(TxtLabel_Product_TextTimeLimitDate).SetText(isLeft ? product.timeLimit : "");
    SeenProducts* seen = GetSeen(product.type);
    element(TxtLabel_Product_TextNEW).SetActive(seen && seen->IsNew(item, product.type, product.productId));

    element(Node_Product_Price).SetActive(isLeft);
    element(TxtLabel_Product_TextSoldOut).SetActive(!isLeft);
    const bool canPay = ShopUtility::CheckBuyableItem(product);
    element(SAtlas_Price_IconCurrency).ChangeAtlasSprite(ItemUtility::GetItemTextureName(product.currencyId));
    auto separate = [](int64_t number) { return StringUtility::NumberToCommaSeparateStringMax(number, MaxDigit::Digit9); };
    // An exchange shows the balance beside the price: with 1200 owned and a price of 300, Num is
    // 1,200 and MaxNum is 300. This is why a changed balance must redraw the rows.
    if (kind == ShopUtility::Exchange)
        element(Txt_Price_TextNum)
            .SetMessageId(MsgId::UICommonNumSlashMaxNum,
                          {{"Num", separate(ShopUtility::GetCurrencyCount(product.currencyId))}, {"MaxNum", separate(product.price)}});
    else element(Txt_Price_TextNum).SetNumberToText(product.price, MaxDigit::Digit9);
    // The colour follows the balance alone, so a price in cash points can warn while its button
    // still works.
    element(Txt_Price_TextNum).SetColor(canPay ? TextColor::Usual : TextColor::Warning);
    // Points can be bought, so their lack is no reason.
    const bool isBuyable = isLeft && (canPay || product.currencyId == ITEMNUMERIC::CashPoint);
    // A sold out product is disabled even if it could be paid for. Its press still arrives,
    // through the second button id registered in the constructor.
    element(Btn_Products_Product).SetButtonInteractableEx(isBuyable);
    element(Btn_Products_Product).PlayAnimation(isBuyable ? "Wait" : "Disabled");
}

// --- The purse

constexpr size_t MostInPurse = 3;

// Clearing owned makes the following UpdatePossessions a first fill, which writes the numbers
// without redrawing the list just built. With four currencies three are displayed, but all four
// are kept and watched.
void ShopView::ShowPossessions(std::vector<uint32_t> itemIds) {
    possessions = std::move(itemIds);
    owned.clear();
    screen.FillList(Img_Possessions_Possession, std::min(possessions.size(), MostInPurse), [this](int i) {
        screen.GetElement(SAtlas_Possession_Icon, i).ChangeAtlasSprite(ItemUtility::GetItemTextureName(possessions[size_t(i)]));
    });
    UpdatePossessions();
}

void ShopView::UpdatePossessions() {
    std::vector<int64_t> counts;
    for (uint32_t item : possessions) counts.push_back(ShopUtility::GetCurrencyCount(item));
    // Called every second, so an unchanged balance must end here, before any text or row is
    // touched.
    if (counts == owned) return;
    // exchange stores the new counts and returns the old ones. If those were empty, the purse has
    // just been opened and nothing has changed for the player.
    const bool isNews = !std::exchange(owned, std::move(counts)).empty();
    for (size_t i = 0; i < std::min(owned.size(), MostInPurse); ++i)
        screen.GetElement(Txt_Possession_Num, int(i)).SetText(ItemUtility::NumberToCommaSeparateMax(possessions[i], owned[i]));
    if (isNews && shown) products.RedrawListView();  // whose prices tell it, too
    if (isNews && category == ShopUtility::CashPoints) UpdateCashPoints(false);  // some may have been bought through the header
}

}  // namespace Orvane
