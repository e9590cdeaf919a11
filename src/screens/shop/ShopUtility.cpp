/*
 * Turns the server's shop and cash lists into products that screens can show, sort and check, and
 * keeps a record of what the player has seen. A shop entry brings an id and a remaining count;
 * item, price and currency are looked up in the tables by that id. ShopList sorts the converted
 * products and holds one shop for each pair of type and category. SeenProducts works on a list in
 * memory: Load fills it from the local save, IsNew and Add use it, and nothing lasts until Save is
 * called.
 */
#include "screens/shop/ShopUtility.h"

#include "core/ListUtility.h"
#include "core/MsgId.h"
#include "data/Character.h"
#include "data/GeneralUtility.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/MessageManager.h"
#include "engine/ParseNumber.h"
#include "net/GlobalData.h"
#include "net/Utility.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Item.h"
#include "tables/Shop.h"
#include "tables/Symbol.h"
#include "ui/TextColors.h"

namespace Orvane {

// Being blocked from purchase marks a pass as running. The same block on a product of another band
// does not count.
bool StarGemData::IsActivePass() const { return band_type == SHOPENUMERATION::BandTypeVip && flg_prohibits_purchase; }

std::string ProductItemData::GetName() const { return ItemUtility::GetItemName(itemId, false, true); }
std::string ProductItemData::GetNote() const {
    constexpr int Owned = 3406;
    return IsSet() ? ItemUtility::GetItemDescription(itemId)
                   : MessageManager::GetMessage(Owned) + " " + ItemUtility::GetOwnedItemCountString(itemId);
}
bool ProductItemData::IsSet() const { return Accessor::ItemSet.HasUIDRecord(itemId); }
IconData ProductItemData::GetIcon() const {
    // Level stays 0 for items that have none, so it is raised to 1 for the icon.
    return ToIconData(ItemUtility::ConvertToItemOrZenbedOrCharacter(itemId, itemNum, std::max(level, 1), rarity));
}

namespace ShopUtility {

namespace {

// The server sends no type of its own; it is worked out from the shop id.
ShopProductType GetType(const NwoShop& shop) { return ShopProductType(ShopTypeUtility::GetShopTypeFromUid(uint32_t(shop.shop_id))); }

// The barter shop and those of events have a table each, of the same columns.
template <class Row>
void ReadExchange(ProductData& product, const Row& row) {
    // Level and rarity start at 0 and are filled in below for symbols and characters alone.
    product.productData = {row.itemId, 0, 0, row.itemGetNum};
    if (ItemUtility::IsSymbol(row.itemId)) product.productData.level = row.symbolLevel;
    if (ItemUtility::IsCharacter(row.itemId)) {
        const uint32_t character = Accessor::ItemCharacter[row.itemId].characterId;
        product.productData.level = row.characterLevel;
        // The rarity never falls below the character's own minimum: a row with 0 and a minimum of
        // 3 gives 3.
        product.productData.rarity = std::max(row.characterRarelity, RowOrEmpty(Accessor::Character, character).minRarelity);
    }
    product.currencyId = row.changeItemId;
    product.price = row.changeNum;
    product.purchaseUnlimited = row.unlimited == 1;
    product.sortId = row.sortId;
}

}  // namespace

Category GetCategoryFromType(ShopProductType type) { return Category(Accessor::ShopType[uint32_t(type)].category); }

ProductData ConvertNwoShopToProductData(const NwoShop& shop, std::string endDate) {
    const auto uid = uint32_t(shop.shop_id);
    ProductData product{.type = GetType(shop),
                        .productId = shop.shop_id,
                        .productData = {},
                        .purchaseRemainingTimes = shop.num,
                        .timeLimit = std::move(endDate)};
    // The category decides both the table and the currency: symbols cost Sulmet, expansions cash
    // points, and exchange rows name their own currency item.
    switch (GetCategoryFromType(product.type)) {
        case Symbols: {
            const SYMBOLSHOP row = Accessor::SymbolShop[uid];
            product.productData.itemId = row.itemId;
            product.currencyId = ITEMNUMERIC::Sulmet;
            product.price = int32_t(row.price);
            product.sortId = row.sortId;
            break;
        }
        case Exchange:
            if (product.type == ShopProductType::ExchangeEvent) ReadExchange(product, Accessor::EventItemChange[uid]);
            else ReadExchange(product, Accessor::ItemChange[uid]);
            break;
        case Expansion: {
            const EXPANSIONSHOP row = Accessor::ExpansionShop[uid];
            product.productData.itemId = row.itemId;
            product.currencyId = ITEMNUMERIC::CashPoint;
            product.price = row.payNum;
            product.sortId = row.sortId;
            break;
        }
        // Other categories keep the id, type, count and time limit, but get no item or price.
        default: break;
    }
    return product;
}

std::string GetEndDate(const NwoShop& shop, int32_t endUnixTime) {
    constexpr int DateFormat = 546;
    // A time sent by the server goes before any date in the tables.
    if (endUnixTime > 0) return GeneralUtility::UnixTimeToDateTime(endUnixTime).ToString(MessageManager::GetMessage(DateFormat));
    const ShopProductType type = GetType(shop);
    const auto uid = uint32_t(shop.shop_id);
    // These two types leave before the category tests. Event ids belong to EventItemChange, so the
    // ItemChange lookup below would use the wrong table for them.
    if (type == ShopProductType::PurchaseSymbol || type == ShopProductType::ExchangeEvent) return "";
    if (GetCategoryFromType(type) == Symbols) return std::string(Accessor::SymbolShop[uid].endDate.View());
    if (GetCategoryFromType(type) != Exchange) return "";
    const ITEMCHANGE row = Accessor::ItemChange[uid];
    // Rows that are not reset, or have no limit, carry their own end date. The rest share the time
    // of the next reset.
    return row.resetNgFlag || row.unlimited ? std::string(row.endDate.View()) : GlobalData::Instance().autoResetShopItemEndDate;
}

ShopData ConvertNwoShopListToShopData(const List<NwoShop>& list, int32_t productCategory, int32_t endUnixTime) {
    if (list.empty()) return {};
    // The first entry gives the type for the whole shop, so a list is expected to hold a single
    // type. An empty list gives a shop without products, which ShopList::Add drops.
    ShopData shop{GetType(list.front()), {}, productCategory, endUnixTime};
    for (const NwoShop& one : list) shop.products.push_back(ConvertNwoShopToProductData(one, GetEndDate(one, endUnixTime)));
    return shop;
}

int32_t GetExpansionSize(int32_t productId) {
    switch (Accessor::ExpansionShop[uint32_t(productId)].expansionType) {
        case SHOPENUMERATION::CharacterBoxExpansion: return SHOPENUMERATION::AddCharacterBoxExpansion;
        case SHOPENUMERATION::SymbolBoxExpansion: return SHOPENUMERATION::AddSymbolBoxExpansion;
        default: return 0;
    }
}

// --- Who can buy

bool IsRemainingPurchaseTimes(const ProductData& product) { return product.purchaseRemainingTimes > 0 || product.purchaseUnlimited; }

int64_t GetCurrencyCount(uint32_t itemId) {
    // Cash points are counted apart from the other items.
    return itemId == ITEMNUMERIC::CashPoint ? ItemUtility::GetCashCurrency() : ItemUtility::GetItemCount(itemId);
}

// Free places in the box the item goes into: 98 symbols in a box of 100 give 2. Items without a
// box get the largest number, so a test for room always passes.
int64_t GetRoom(uint32_t itemId) {
    const Data::LocalData& player = Data::LocalData::Instance();
    if (ItemUtility::IsSymbol(itemId)) return ItemUtility::GetSymbolBoxMax(true) - player.symbols.Count();
    if (ItemUtility::IsCharacter(itemId)) return ItemUtility::GetCharacterBoxMax(true) - player.characters.Count();
    return INT64_MAX;
}

// Tests the price of a single purchase, and having exactly that amount is enough.
bool CheckBuyableItem(const ProductData& product) { return GetCurrencyCount(product.currencyId) >= product.price; }

// --- What is paid for with money

std::vector<StarGemData> ConvertNwoCashPurchaseToStarGemDataListInPackage(const NwoCashPurchase& purchase) {
    std::vector<StarGemData> products;
    for (const NwoCashProduct& product : purchase.cash_product_list) {
        const int64_t next = purchase.next_purchaseable_date;
        // The braces fill the fields by position, so this order has to follow the declaration of
        // StarGemData. Every product of an offer gets the same dates, priority and flags.
        products.push_back({
            product,
            purchase.flg_invisible_cashpoint_shortage,
            purchase.end_date,
            next > 0 ? GeneralUtility::UnixTimeToDateTime(next).ToString("yyyy/MM/dd HH:mm:ss") : "",
            purchase.is_campaign == 1,
            purchase.priority,
            purchase.shortage_view_type,
            purchase.is_first_press_limited,
        });
    }
    return products;
}

std::vector<StarGemData> ConvertNwoCashPurchaseListToStarGemData(const List<NwoCashPurchase>& list) {
    std::vector<StarGemData> products;
    for (const NwoCashPurchase& purchase : list) {
        const auto all = ConvertNwoCashPurchaseToStarGemDataListInPackage(purchase);
        // The first product stands for the whole offer. An offer without products still adds an
        // entry, an empty one.
        products.push_back(all.empty() ? StarGemData() : all.front());
    }
    std::ranges::stable_sort(products, {}, [](const StarGemData& one) {
        // False sorts before true, so what can be bought comes first, then the lower priority,
        // passes, item sets and kind 10. The price is negated to put the dearest first: 500
        // becomes -500 and stands before -100. Full ties keep the server's order.
        return std::tuple(one.flg_prohibits_purchase, one.priority, one.band_type != SHOPENUMERATION::BandTypeVip,
                          one.band_type != SHOPENUMERATION::BandTypeItemSet, one.product_kind != 10, -int64_t(one.price));
    });
    return products;
}

std::vector<StarGemData> GetProductsForSale() {
    auto products = ConvertNwoCashPurchaseListToStarGemData(GlobalData::Instance().cash_purchase_list);
    std::erase_if(products, [](const StarGemData& one) {
        // Blocked passes stay in the list, and so do blocked item sets with a negative limit.
        return one.limit >= 0 && one.band_type == SHOPENUMERATION::BandTypeItemSet && one.flg_prohibits_purchase;
    });
    return products;
}

std::string GetRemainText(int64_t timeLimit) {
    // A time that has passed counts as 0 and shows as 00:00.
    return ToTimeText(std::max(0, GeneralUtility::CalculateTimeDifferenceRoundUpSecond(timeLimit, false)));
}

Color GetTimeColor(int64_t timeLimit) {
    constexpr int64_t Day = 86400;
    // Exactly one day left still has the usual colour; one second less gives the warning.
    return GeneralUtility::CalculateTimeDifferenceLong(timeLimit, false) < Day ? TextColor::Warning : TextColor::Usual;
}

std::string ToTimeText(int64_t seconds) {
    const auto [day, hour, min, sec] = GeneralUtility::CalculateDayTime(int32_t(seconds));
    // From one day on just the days are shown, so 90000 seconds read as 1 day. Below that, hours
    // and minutes remain and the seconds are cut off: 5430 seconds give 01:30.
    if (day > 0) return MessageManager::GetMessageWithVariables(MsgId::UIShopChargesDay, {{"day", day}});
    std::array<char, 12> text;
    std::snprintf(text.data(), text.size(), "%02d:%02d", hour, min);
    return text.data();
}

}  // namespace ShopUtility

// --- Shops

// Those that can still be bought come first.
static void Sort(std::vector<ProductData>& products) {
    std::ranges::stable_sort(products, {}, [](const ProductData& product) {
        // The test is negated because false sorts before true: (false, 30) stands before (true,
        // 10). Products with equal keys keep the order they came in.
        return std::pair(!ShopUtility::IsRemainingPurchaseTimes(product), product.sortId);
    });
}

void ShopList::Add(const List<NwoShop>& list, int32_t productCategory, int32_t endTime) {
    ShopData shop = ShopUtility::ConvertNwoShopListToShopData(list, productCategory, endTime);
    // A second list for the same type and category is ignored, not merged, so the first one stays
    // until ReplaceProduct changes it.
    if (shop.products.empty() || Find(shop.type, productCategory)) return;
    Sort(shop.products);
    shops.push_back(std::move(shop));
}

void ShopList::ReplaceProduct(int32_t productId, const Maybe<NwoShop>& left) {
    // Without a record of what is left, the product stays as it was.
    if (!left.present) return;
    for (ShopData& shop : shops) {
        const auto product = std::ranges::find(shop.products, productId, &ProductData::productId);
        // The first shop that holds the id is changed and the search ends there. The new product
        // takes over the old time limit text, since the record alone does not carry an event's end
        // time.
        if (product == shop.products.end()) continue;
        *product = ShopUtility::ConvertNwoShopToProductData(left, product->timeLimit);
        // Sorted again because the purchase may have used up the last one, which moves the product
        // behind those still on sale.
        return Sort(shop.products);
    }
}

ShopData* ShopList::Find(ShopProductType type, int32_t productCategory) {
    const auto shop =
        std::ranges::find_if(shops, [&](const ShopData& one) { return one.type == type && one.productCategory == productCategory; });
    return shop == shops.end() ? nullptr : &*shop;
}

// Events stand where their type does, and have a place of their own there.
std::vector<const ShopData*> ShopList::GetShopList(int32_t category) const {
    // The pointers lead into this list's own shops, so they must not outlive it.
    std::vector<const ShopData*> found;
    for (const ShopData& shop : shops)
        if (ShopUtility::GetCategoryFromType(shop.type) == category) found.push_back(&shop);
    std::ranges::stable_sort(found, {}, [](const ShopData* shop) {
        const bool isEvent = shop->type == ShopProductType::ExchangeEvent;
        // The type follows its sort number so that two types with the same number do not mix. The
        // last part orders events among themselves by their schedule row; all other shops have 0
        // there.
        return std::tuple(Accessor::ShopType[uint32_t(shop->type)].sortId, shop->type,
                          isEvent ? Accessor::ShopSchedule[uint32_t(shop->productCategory)].sortId : int16_t(0));
    });
    return found;
}

// --- What the player has seen

using Data::LocalSave;
using Data::LocalSaveKey;

namespace {

std::string GetKey(ShopProductType type, int32_t productId) {
    // These names are written into the save, so changing one makes its products look new again.
    // They must not contain a comma or an ampersand, which separate the saved entries.
    constexpr std::pair<ShopProductType, const char*> Names[] = {
        {ShopProductType::None, "None"},
        {ShopProductType::PurchaseSymbol, "PurchaseSymbol"},
        {ShopProductType::ExchangeConstant, "ExchangeConstant"},
        {ShopProductType::ExchangeEvent, "ExchangeEvent"},
        {ShopProductType::ExchangeGachaPoint, "ExchangeGachaPoint"},
        {ShopProductType::ExchangeCrest, "ExchangeCrest"},
        {ShopProductType::ExchangeGuildMedal, "ExchangeGuildMedal"},
        {ShopProductType::ExchangeAnt, "ExchangeAnt"},
        {ShopProductType::ExchangeAdvent, "ExchangeAdvent"},
    };
    const auto* name = std::ranges::find(Names, type, &std::pair<ShopProductType, const char*>::first);
    // PurchaseSymbol with id 12 gives PurchaseSymbol12. A type without a name is written as its
    // number.
    return (name == std::end(Names) ? std::to_string(uint32_t(type)) : name->second) + std::to_string(productId);
}

// The symbol shop is new every day, from five o'clock on.
std::string GetToday() {
    constexpr int64_t NewMarkTimeDifference = 18000;
    // Taking 18000 seconds, five hours, off the server's time moves the change of date: 04:59
    // still belongs to the day before, 05:00 to the new one.
    return DateTime{WebNetwork::Utility::NowServerDateTime().seconds - NewMarkTimeDifference}.ToString("yyyy/M/d");
}

}  // namespace

void ClearNewItemFlag() {
    // The package list is not among these keys, so seen packages stay seen.
    for (const LocalSaveKey key : {LocalSaveKey::ShopNewItemDate, LocalSaveKey::ShopNewItemSymbolList, LocalSaveKey::ShopNewItemChangeList})
        LocalSave::Delete(key);
    LocalSave::Save();
}

void SeenProducts::Load() {
    entries.clear();
    // The symbol list counts just for the day it was saved on. On another day the entries stay
    // empty and every symbol is new.
    if (key == LocalSaveKey::ShopNewItemSymbolList && LocalSave::GetString(LocalSaveKey::ShopNewItemDate) != GetToday()) return;
    const std::string text = LocalSave::GetString(key);
    // Entries are separated by commas and their parts by ampersands, as in PurchaseSymbol12&345.
    // The pieces are views into text, so the name is copied into a string before text goes away.
    for (const auto part : std::views::split(text, ',')) {
        std::vector<std::string_view> pieces;
        for (const auto piece : std::views::split(part, '&')) pieces.emplace_back(piece.begin(), piece.end());
        if (pieces.size() < 2) continue;
        const auto itemId = ParseNumber<uint32_t>(pieces[1]);
        // A missing third part becomes an optional that holds 0, so it passes the test below. A
        // part that is there but unreadable drops the entry, and its product counts as new.
        const auto nextDate = pieces.size() > 2 ? ParseNumber<int64_t>(pieces[2]) : 0;
        if (itemId && nextDate) entries.push_back({std::string(pieces[0]), *itemId, *nextDate});
    }
}

void SeenProducts::Save() const {
    std::string text;
    for (const Entry& entry : entries) {
        text += (text.empty() ? "" : ",") + entry.product + "&" + std::to_string(entry.itemId);
        // Just packages keep a date. Entries under the other keys come back with 0 after the next
        // Load.
        if (key == LocalSaveKey::ShopNewItemPackageList) text += "&" + std::to_string(entry.nextPurchaseableDate);
    }
    LocalSave::SetString(key, std::move(text));
    // The day is stored along with the list, because Load compares it before using the symbols.
    if (key == LocalSaveKey::ShopNewItemSymbolList) LocalSave::SetString(LocalSaveKey::ShopNewItemDate, GetToday());
    LocalSave::Save();
}

bool SeenProducts::IsNew(uint32_t itemId, ShopProductType type, int32_t productId) const {
    const auto entry = std::ranges::find_if(
        entries, [&, name = GetKey(type, productId)](const Entry& one) { return one.itemId == itemId && one.product == name; });
    // A seen product becomes new again once its next purchase date has passed. With a date of 0 it
    // stays seen.
    return entry == entries.end() || (entry->nextPurchaseableDate != 0 && GeneralUtility::HasPassed(entry->nextPurchaseableDate));
}

void SeenProducts::Add(uint32_t itemId, ShopProductType type, int32_t productId, int64_t nextPurchaseableDate) {
    std::string name = GetKey(type, productId);
    const auto entry = std::ranges::find_if(entries, [&](const Entry& one) { return one.itemId == itemId && one.product == name; });
    // A known product gets the new date instead of a second entry, as IsNew looks at the first
    // match alone. The change stays in memory until Save.
    if (entry == entries.end()) entries.push_back({std::move(name), itemId, nextPurchaseableDate});
    else entry->nextPurchaseableDate = nextPurchaseableDate;
}

}  // namespace Orvane
