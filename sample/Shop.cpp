// The shop: what is sold for Sulmet, bartered or paid for in the phone's store (sample/world/shop.json), and how often.
#include "net/api/Shop.h"
#include "core/DateTime.h"
#include "engine/Device.h"
#include "sample/Game.h"
#include "sample/Gifts.h"
#include "sample/Quests.h"
#include "sample/Shop.h"
#include "sample/Tables.h"
#include "tables/Item.h"
#include "tables/Shop.h"
#include "tables/Symbol.h"
#include "tables/System.h"

namespace Orvane::Sample {

// So many of one thing since it was last renewed.
struct Bought {
    int32_t id = 0, count = 0;
    // When the latest purchase was made, not the first. CountBought compares it with the start of
    // the period.
    int64_t since = 0;
};

struct Customer {
    // A year of 0 means that no birth month was registered, and AllowPurchase refuses until there
    // is one.
    int32_t birthYear = 0, birthMonth = 0;
    std::vector<Bought> bought;
    std::vector<std::string> orders;  // of the store, that have been credited
    int64_t passEnd = 0;              // of a bought one
    // The sum holds only while spentSince, the time of the last credited payment, lies in the
    // current month; read it through GetSpent.
    int64_t spent = 0, spentSince = 0;  // this month, in yen
    int64_t symbolsSeen = 0;            // the day of which the player has heard
};

// The renewal is "Week" or "Month"; with any other text the limits count for good.
struct PaidOffer {
    std::string renewal;
    NwoCashPurchase sale;
};
// Belongs to the product with the same purchase id. With passDays at 0, no pass comes with it.
struct Contents {
    int32_t purchase = 0;
    List<NwoItem> items;
    int32_t passDays = 0;
};
struct PaidShop {
    std::vector<PaidOffer> gems, packages;
    std::vector<Contents> contents;
};

struct Payment {
    std::string orderId, productId;
};

}  // namespace Orvane::Sample

namespace Orvane {
RECORD(Sample::Bought, id, count, since);
RECORD(Sample::Customer, birthYear, birthMonth, bought, orders, passEnd, spent, spentSince, symbolsSeen);
RECORD(Sample::PaidOffer, renewal, sale);
RECORD(Sample::Contents, purchase, items, passDays);
RECORD(Sample::PaidShop, gems, packages, contents);
RECORD(Sample::Payment, orderId, productId);
}  // namespace Orvane

namespace Orvane::Sample {
namespace {

const Part<Customer> customer("shop");

// --- What is left of an offer

int64_t GetMonth(int ahead = 0) {
    const DateTime now{Now()};
    // Months are counted through from year 0, so that a step ahead crosses the end of a year:
    // December 2024 is 24299, one more is 24300, which gives year 2025 and month 1.
    const int month = now.Year() * 12 + now.Month() - 1 + ahead;
    return DateTime::FromDate(month / 12, month % 12 + 1, 1).seconds;
}

struct Period {
    int64_t start = 0, end = 0;
};
// With a start of 0 no purchase is too old to count, and an end of 0 tells ListPaid that nothing
// renews.
constexpr Period Always{};
// Periods are whole multiples of the length, the same for all players, whenever they bought. With
// seven days, day 10 falls into the period from day 7 to day 14.
Period GetPeriod(int64_t length) { return {Now() / length * length, (Now() / length + 1) * length}; }
Period GetPeriod(std::string_view renewal) {
    return renewal == "Week" ? GetPeriod(Week) : renewal == "Month" ? Period{GetMonth(), GetMonth(1)} : Always;
}

// A count from before the period reads as 0 but stays stored until the next purchase replaces it.
// One made at the very start of the period counts.
int32_t CountBought(const Player& player, int32_t id, const Period& period) {
    const auto& known = customer(player).bought;
    const auto one = std::ranges::find(known, id, &Bought::id);
    return one == known.end() || period.start > one->since ? 0 : one->count;
}

void Remember(Player& player, int32_t id, const Period& period, int32_t num) {
    // Must be read before the old entry is erased. Two bought earlier in this period and three now
    // make five; had the two been bought in the last period, three would be stored.
    const int32_t before = CountBought(player, id, period);
    auto& known = customer(player).bought;
    std::erase_if(known, [id](const Bought& one) { return one.id == id; });
    known.push_back({id, before + num, Now()});
}

// Tells how many are left, not how many were bought, and stops at 0 if more were bought than the
// limit now allows.
NwoShop GetOffer(const Player& player, uint32_t uid, int32_t most, const Period& period) {
    return {int32_t(uid), std::max(0, most - CountBought(player, int32_t(uid), period))};
}

void CheckLeft(const NwoShop& offer, bool isUnlimited, int32_t wanted) {
    constexpr int32_t MostAtOnce = 99;
    // Zero and negative numbers are refused too, as they would turn the price around or buy
    // nothing. With three left, four are refused; an unlimited offer ignores what is left and
    // stops at 99.
    if (wanted < 1 || wanted > (isUnlimited ? MostAtOnce : offer.num)) throw Refusal{ApiCore::ERROR_VALIDATION};
}

// Gems write what was spent into the list themselves, while other currencies return one entry. A
// price of 0 in those spends nothing and tells nothing.
void Pay(Player& player, uint32_t currency, int64_t price, List<NwoItem>& told) {
    if (currency == ITEMNUMERIC::CashPoint) player.SpendGems(price, told);
    else if (price > 0) told.push_back(player.Spend(currency, price));
}

// What was paid stands first, unless the player got more of the same.
template <class Update>
void TellPaid(Update& update, const List<NwoItem>& paid) {
    update.present = true;
    // Call this once the gains are in the update: an item that stands there already keeps its
    // entry, and the payment adds no second one.
    for (const NwoItem& item : paid)
        if (std::ranges::count(update.item_list, item.item_id, &NwoItem::item_id) == 0) update.item_list.push_back(item);
}

// --- For Sulmet and for finds

Period Today() { return GetPeriod(Day); }

// The limit is checked before anything is spent, and the purchase is remembered before the reply
// counts what is left. Of five a day, with two bought before and one now, the reply says two.
void BuySymbol(Player* player, const ApiShopBuysymbol::Request& request, ApiShopBuysymbol::Response& reply) {
    const SYMBOLSHOP& row = Row(Accessor::SymbolShop, uint32_t(request.shop_id));
    CheckLeft(GetOffer(*player, row.uid, row.num, Today()), false, request.num);
    List<NwoItem> paid;
    // Widened before the multiplication, so that a high price times the number does not overflow
    // 32 bits.
    Pay(*player, Coins, int64_t(row.price) * request.num, paid);
    Gains gains;
    player->Give(row.itemId, request.num, gains);
    Remember(*player, request.shop_id, Today(), request.num);
    reply.insert.present = reply.replace.present = true;
    reply.insert.item_list = std::move(gains.newItems);
    reply.update.item_list = std::move(gains.items);
    // Has to follow the assignment of item_list above, which would otherwise throw away what was
    // paid.
    TellPaid(reply.update, paid);
    reply.replace.symbol_shop = GetOffer(*player, row.uid, row.num, Today());
}

// Events come back, as their quests do. What never renews is for once.
Period GetPeriod(const ITEMCHANGE& row) { return row.resetNgFlag ? Always : GetPeriod("Month"); }
// The same two weeks whose end ListExchange and the banners tell, so limits renew just when the
// shown time runs out.
Period GetPeriod(const EVENTITEMCHANGE&) { return GetPeriod(2 * Week); }

// Some offers take the place of another one that has sold out.
bool IsOffered(const Player& player, const auto& table, const auto& row) {
    // An unlimited offer cannot sell out, so one that waits for it would not appear. Each row is
    // judged by its own period.
    auto isGone = [&](const auto& one) { return !one.unlimited && GetOffer(player, one.uid, one.num, GetPeriod(one)).num == 0; };
    if (row.premiseShopItem && !isGone(Row(table, row.premiseShopItem))) return false;
    // Say B has A as its premise. At first only A is offered; once A has sold out, only B. When B
    // has sold out as well, it stays listed with none left, because nothing follows it.
    return !isGone(row) || std::ranges::none_of(Rows(table), [&](const auto& next) { return next.premiseShopItem == row.uid; });
}

// Expects fresh gains: the levels of the row are applied to each symbol and unit found in them,
// not just to those given here.
void GiveGoods(Player& player, const auto& row, int32_t num, Gains& gains) {
    const int64_t count = int64_t(row.itemGetNum) * num;
    // Holds for ids from 1000000000 to 1099999999.
    if (row.itemId / 100000000 == 10) {  // a set, which is unpacked here
        // Three sets of one with five of a part in each give 15 of that part.
        for (const ITEMSETCONTENTS& part : Rows(Accessor::ItemSetContents))
            if (part.itemSetId == row.itemId) player.Give(part.itemId, part.num * count, gains);
        // What comes out of a set keeps the level and rarity it was given with; those of the row
        // are for single goods.
        return;
    }
    player.Give(row.itemId, count, gains);
    // The gains hold copies for the reply, so each raised symbol is written back to the player's
    // own list as well. The search is not checked: whatever is in the gains must be in that list.
    for (NwoSymbol& symbol : gains.symbols) {
        symbol.level = std::max<int32_t>(row.symbolLevel, symbol.level);
        // Worked out after the level is raised, so that the strengths fit it.
        symbol.strength_value_list = GetStrengths(symbol);
        *std::ranges::find(player.state.symbol_list, symbol.user_symbol_id, &NwoSymbol::user_symbol_id) = symbol;
    }
    for (NwoCharacter& unit : gains.units) {
        unit.level = std::max<int32_t>(row.characterLevel, 1);
        // Experience has to match the level just set, and the strengths below come last because
        // they are taken from the finished unit.
        unit.total_exp = GetTotalExperience(unit, unit.level);
        unit.rarelity = std::max<int32_t>(row.characterRarelity, unit.rarelity);
        unit.strength_value_list = GetStrengths(unit);
        *std::ranges::find(player.state.char_list, unit.id, &NwoCharacter::id) = unit;
    }
}

// Works for the monthly table and the event table alike. All refusals of its own come before the
// payment, so a refused exchange leaves the player as they were.
void Exchange(Player& player, const auto& table, const ApiShopExchange::Request& request, ApiShopExchange::Response& reply) {
    const auto& row = Row(table, uint32_t(request.shop_id));
    if (row.uid == 0) throw Refusal{ApiCore::ERROR_VALIDATION};
    if (!IsOffered(player, table, row))
        Refuse(ApiShopExchange::ERROR_EXPIRED, "This offer has ended, and another one has taken its place.");
    // Taken once, so that the check, the record and the reply mean the same period even if the
    // clock passes its end meanwhile.
    const Period period = GetPeriod(row);
    CheckLeft(GetOffer(player, row.uid, row.num, period), row.unlimited == 1, request.num);
    if (!player.HasRoomFor(row.itemId, int64_t(row.itemGetNum) * request.num)) {
        // Only tells which of the two errors fits: what is not in the symbol table is reported as
        // a lack of room for characters.
        const bool isSymbol = Find(Accessor::Symbol, row.itemId);
        Refuse(isSymbol ? ApiShopExchange::ERROR_SYMBOL_POSSESSION_LIMIT : ApiShopExchange::ERROR_CHARACTER_POSSESSION_LIMIT,
               "You have no room for it.");
    }
    List<NwoItem> paid;
    Pay(player, row.changeItemId, int64_t(row.changeNum) * request.num, paid);
    Gains gains;
    GiveGoods(player, row, request.num, gains);
    Remember(player, request.shop_id, period, request.num);
    gains.Tell(reply);
    TellPaid(reply.update, paid);
    reply.replace.present = true;
    reply.replace.exchange = GetOffer(player, row.uid, row.num, period);
    // A purchase that takes the last one brings in the offers that waited for it. This must run
    // after Remember, or the row would not yet count as sold out.
    for (const auto& next : Rows(table))
        if (next.premiseShopItem == row.uid && IsOffered(player, table, next))
            reply.replace.release_exchange_list.push_back(GetOffer(player, next.uid, next.num, GetPeriod(next)));
}

void ListExchange(const Game& game, const Player& player, Maybe<ApiShopExchangelist::Replace>& lists) {
    lists.present = lists.exchange_shop_list.present = lists.event_exchange_list.present = true;
    lists.next_reset_time = GetMonth(1);
    for (const ITEMCHANGE& row : Rows(Accessor::ItemChange)) {
        if (!IsOffered(player, Accessor::ItemChange, row)) continue;
        // Offers are grouped by the leading digits of their id: 120034 goes into the shop "12".
        List<NwoShop>& shop = lists.exchange_shop_list.shop_dict[std::to_string(row.uid / 10000)];
        shop.present = true;
        shop.push_back(GetOffer(player, row.uid, row.num, GetPeriod(row)));
    }
    for (const SHOPSCHEDULE& event : Rows(Accessor::ShopSchedule)) {
        if (game.server.endedEvents.contains(event.uid)) continue;
        NwoEventShop& shop = lists.event_exchange_list.emplace_back();
        shop.event_id = int32_t(event.uid);
        shop.end_unixtime = int32_t(GetPeriod(2 * Week).end);
        shop.shop_list.present = true;
        for (const EVENTITEMCHANGE& row : Rows(Accessor::EventItemChange))
            if (row.eventId == event.uid && IsOffered(player, Accessor::EventItemChange, row))
                shop.shop_list.push_back(GetOffer(player, row.uid, row.num, GetPeriod(row)));
    }
}

// --- More room

void Expand(Player* player, const ApiShopExpansion::Request& request, ApiShopExpansion::Response& reply) {
    const EXPANSIONSHOP& row = Row(Accessor::ExpansionShop, uint32_t(request.shop_id));
    // Counted over all time, so the limit holds for good. Each request buys a single step.
    if (GetOffer(*player, row.uid, row.purchaseLimit, Always).num == 0) throw Refusal{ApiCore::ERROR_VALIDATION};
    player->SpendGems(row.payNum, reply.update.item_list);
    Remember(*player, request.shop_id, Always, 1);
    NwoUser& user = player->state.user_data;
    // The increment applies to whichever counter the condition picks; any type but the character
    // box counts for symbols.
    ++(row.expansionType == SHOPENUMERATION::CharacterBoxExpansion ? user.character_box_expansion_purchase_count
                                                                   : user.symbol_box_expansion_purchase_count);
    reply.update.present = reply.replace.present = true;
    reply.update.character_box_expansion = user.character_box_expansion_purchase_count;
    reply.update.symbol_box_expansion = user.symbol_box_expansion_purchase_count;
    reply.replace.expansion = GetOffer(*player, row.uid, row.purchaseLimit, Always);
}

// --- For money

// As the player may buy it now.
List<NwoCashPurchase> ListPaid(const Player& player, const std::vector<PaidOffer>& offers) {
    List<NwoCashPurchase> list;
    list.present = true;
    for (const PaidOffer& offer : offers) {
        const Period period = GetPeriod(offer.renewal);
        // A copy, so that counts and dates of one player do not get into the offers shared by all.
        NwoCashPurchase& sale = list.emplace_back(offer.sale);
        if (sale.category_panel) sale.end_date = period.end;
        // An offer that does not renew starts as false, since there is no date at which it could
        // be bought again.
        bool isSoldOut = period.end != 0;
        for (NwoCashProduct& product : sale.cash_product_list) {
            // Capped at the limit: with three allowed, five bought show as three. A limit of 0
            // means none, so the count shows 0 and the purchase stays open.
            product.purchase_count = std::min(CountBought(player, product.purchase_id, period), product.limit);
            product.flg_prohibits_purchase = product.limit > 0 && product.purchase_count == product.limit;
            isSoldOut &= product.flg_prohibits_purchase;
            if (product.band_type != SHOPENUMERATION::BandTypeVip) continue;
            // Whoever is reminded of its end may renew it.
            const int64_t renewable = std::min(customer(player).passEnd, GetPassEnd(player)) -
                                      Row(Accessor::Constant, CONSTANT::LoginBonusVipReminderDays).value * Day;
            // Replaces the answer from the limit. With a pass that ends on day 30 and a reminder
            // of three days, buying is barred until day 27. Without a bought pass, passEnd is 0
            // and nothing is barred.
            product.flg_prohibits_purchase = renewable > Now();
            sale.next_purchaseable_date = product.flg_prohibits_purchase ? renewable : 0;
        }
        if (isSoldOut) sale.next_purchaseable_date = period.end;
    }
    return list;
}

template <class Replace>
void TellPaidOffers(const Game& game, const Player& player, bool isPackage, Replace& replace) {
    const PaidShop& shop = World<PaidShop>();
    replace.present = replace.itemset_list.present = true;
    replace.cash_purchase_list = ListPaid(player, isPackage ? shop.packages : shop.gems);
    // Turns a bare picture name into an address of the server's banner route. It works on the
    // copies from ListPaid, so no name gets the address put before it twice.
    auto address = [&game](Text& picture) {
        if (!picture.empty()) picture = game.server.Address() + "/banners/" + picture + ".png";
    };
    for (NwoCashPurchase& offer : replace.cash_purchase_list) {
        address(offer.category_banner_path);
        for (NwoCashProduct& product : offer.cash_product_list) address(product.icon_download_path);
    }
    // Sent for gems and packages alike, whichever list was asked for.
    for (const Contents& one : shop.contents) {
        NwoCashPurchaseItemset& set = replace.itemset_list.emplace_back();
        set.purchase_id = one.purchase;
        set.itemexpansion_list.present = true;
        for (const NwoItem& item : one.items)
            set.itemexpansion_list.push_back({.item = MakeItem(item.item_id, item.num), .character_level = 1, .symbol_level = 1});
    }
}

// Holds the product by value, because the list it is found in goes away with FindPaid.
struct PaidProduct {
    NwoCashProduct product;
    Period period;
};
std::optional<PaidProduct> FindPaid(const Player& player, const std::function<bool(const NwoCashProduct& product)>& isWanted) {
    for (const auto* offers : {&World<PaidShop>().gems, &World<PaidShop>().packages}) {
        const auto sales = ListPaid(player, *offers);
        // ListPaid makes one sale for each offer in the same order, so the index leads back to the
        // renewal.
        for (size_t i = 0; i < sales.size(); ++i)
            for (const NwoCashProduct& product : sales[i].cash_product_list)
                if (isWanted(product)) return PaidProduct{product, GetPeriod((*offers)[i].renewal)};
    }
    return {};
}

// Who is young may not spend all they have.
int64_t GetMostYen(const Customer& one) {
    // The comparison takes off a year until the birth month has come: born in December 2008, one
    // is 15 in June 2024. The day is not known, so the whole birth month counts as the birthday.
    const int age = DateTime{Now()}.Year() - one.birthYear - (DateTime{Now()}.Month() < one.birthMonth);
    return age < 16 ? 1000 : age < 20 ? 3000 : INT64_MAX;
}
int64_t GetSpent(const Customer& one) { return one.spentSince < GetMonth() ? 0 : one.spent; }

template <class Api>
void AllowPurchase(Player* player, const typename Api::Request& request, ResponseCore&) {
    const Customer& one = customer(*player);
    if (one.birthYear == 0) throw Refusal{Api::ERROR_EMPTY_BIRTHMONTH};
    const auto wanted = FindPaid(*player, [&](const NwoCashProduct& product) { return product.purchase_id == request.purchase_id; });
    if (!wanted) throw Refusal{Api::ERROR_ILLEGAL_PURCHASE_ID};
    if (wanted->product.flg_prohibits_purchase) Refuse(Api::ERROR_LIMIT, "You have bought this as often as possible.");
    // Reaching the amount exactly is allowed: at 17, with 2000 spent, a price of 1000 passes and
    // 1001 does not.
    if (GetSpent(one) + wanted->product.price > GetMostYen(one))
        Refuse(Api::ERROR_MAX_AMOUNT_PURCHASE, "At your age, this would be too much for one month.");
}

Payment ReadPayment(const std::string& data, const std::string& signature) {
    // Checked before the data is parsed. Signed data that cannot be read gives a blank payment
    // instead of a refusal here.
    if (signature != Device::Store::Sign(data)) throw Refusal{ApiShopAfterpurchasegoogleplay::ERROR_ILLEGAL_PURCHASE_ID};
    return JsonMapper::ToObject<Payment>(data).value_or(Payment());
}
Payment ReadPayment(const ApiShopAfterpurchasegoogleplay::Request& request) {
    return ReadPayment(request.purchase_data, request.data_signature);
}
Payment ReadPayment(const ApiShopAfterpurchaseapplestore::Request& request) {
    // A receipt that cannot be read becomes two empty texts, which go through the same signature
    // check as others.
    const auto [data, signature] = Device::Store::Read(request.receipt_data).value_or(std::pair<std::string, std::string>());
    return ReadPayment(data, signature);
}

// Whoever has paid gets it, whatever has changed meanwhile, and each payment counts once.
template <class Api>
void Credit(const Game& game, Player* player, const typename Api::Request& request, typename Api::Response& reply) {
    const Payment payment = ReadPayment(request);
    // Looked up by the store's product id, not the purchase id that AllowPurchase gets. The flag
    // that prohibits buying is left unread here, since the money has been paid.
    const auto bought = FindPaid(*player, [&](const NwoCashProduct& product) { return product.product_id == payment.productId; });
    if (!bought) throw Refusal{Api::ERROR_ILLEGAL_PURCHASE_ID};
    Customer& one = customer(*player);
    Gains gains;
    // Orders of all players are searched, so a receipt sent again from another account gives
    // nothing. A repeated one is still answered normally, with the present offers but no gains,
    // which lets a client ask again after a lost answer.
    if (std::ranges::none_of(game.players,
                             [&](const Player& other) { return std::ranges::count(customer(other).orders, payment.orderId) > 0; })) {
        one.orders.push_back(payment.orderId);
        // Must come before spentSince is set: 2000 from last month would otherwise count as this
        // month's, and 1000 now would make 3000.
        one.spent = GetSpent(one) + bought->product.price;
        one.spentSince = Now();
        Remember(*player, bought->product.purchase_id, bought->period, 1);
        const auto& contents = World<PaidShop>().contents;
        const auto content = std::ranges::find(contents, bought->product.purchase_id, &Contents::purchase);
        // The contents are used without a check, so each product on sale needs an entry in the
        // contents of the same world file.
        for (const NwoItem& item : content->items) player->Give(item.item_id, item.num, gains);
        if (content->passDays) {
            SellPass(*player, content->passDays);
            one.passEnd = Now() + content->passDays * Day;
        }
    }
    gains.Tell(reply);
    constexpr int32_t Packages = SHOPENUMERATION::GemShopPackageDialog;
    // Listed after the purchase was remembered, so the reply shows the new counts and what is now
    // sold out.
    TellPaidOffers(game, *player, request.gem_shop_type == Packages, reply.replace);
    reply.replace.vip_days = player->state.vip_days;
}

const Feature shop([](Game& game) {
    game.atLogin.push_back([](Player& player) { player.state.is_shop_age_authentication = customer(player).birthYear != 0; });
    game.On<ApiShopSymbol>([](Player* player, ApiShopSymbol::Response& reply) {
        reply.replace.present = reply.replace.symbol_shop_list.present = true;
        for (const SYMBOLSHOP& row : Rows(Accessor::SymbolShop))
            reply.replace.symbol_shop_list.push_back(GetOffer(*player, row.uid, row.num, Today()));
    });
    game.On<ApiShopBuysymbol>(BuySymbol);
    game.On<ApiShopExchangelist>(
        [&game](Player* player, ApiShopExchangelist::Response& reply) { ListExchange(game, *player, reply.replace); });
    game.On<ApiShopExchange>([&game](Player* player, const ApiShopExchange::Request& request, ApiShopExchange::Response& reply) {
        const auto uid = uint32_t(request.shop_id);
        // The leading digits of the id choose the table, as they choose the shop in ListExchange.
        if (uid / 10000 != SHOPTYPE::ExchangeEvent) return Exchange(*player, Accessor::ItemChange, request, reply);
        // Exchange does not look at ended events, so this has to be asked before it.
        if (game.server.endedEvents.contains(Row(Accessor::EventItemChange, uid).eventId))
            Refuse(ApiShopExchange::ERROR_EXPIRED, "This event has ended, and its shop has closed.");
        Exchange(*player, Accessor::EventItemChange, request, reply);
    });
    game.On<ApiShopExpansionlist>([](Player* player, ApiShopExpansionlist::Response& reply) {
        reply.replace.present = reply.replace.expansion_list.present = true;
        for (const EXPANSIONSHOP& row : Rows(Accessor::ExpansionShop))
            reply.replace.expansion_list.push_back(GetOffer(*player, row.uid, row.purchaseLimit, Always));
    });
    game.On<ApiShopExpansion>(Expand);
    game.On<ApiShopBannerlist>([&game](Player*, ApiShopBannerlist::Response& reply) {
        constexpr uint32_t ToItemExchange = 3;
        reply.replace.present = reply.replace.banner_list.present = true;
        for (const SHOPSCHEDULE& event : Rows(Accessor::ShopSchedule)) {
            if (game.server.endedEvents.contains(event.uid)) continue;
            NwoBanner& banner = reply.replace.banner_list.emplace_back();
            banner.image_name = game.server.Address() + "/banners/" + std::string(ReadText(event.bannerTextureName)) + ".png";
            banner.trans_destination = ToItemExchange;
            banner.trans_shop_id = int32_t(event.uid);
            banner.end_date = GetPeriod(2 * Week).end;
        }
    });
    game.On<ApiShopConfirmed>([](Player* player, ApiShopConfirmed::Response&) { customer(*player).symbolsSeen = Now() / Day; });

    game.On<ApiShopRegisterbirthmonth>([](Player* player, const ApiShopRegisterbirthmonth::Request& request, ResponseCore&) {
        const DateTime now{Now()};
        // Pairs compare the year first and then the month, so the current month still passes and
        // the next one does not.
        const bool isPast = std::pair(request.birth_year, request.birth_month) <= std::pair(now.Year(), now.Month());
        if (request.birth_year < 1900 || request.birth_month < 1 || request.birth_month > 12 || !isPast)
            Refuse(ApiShopRegisterbirthmonth::ERROR_BIRTHMONTH_VALIDATION, "Nobody can be born then. Please choose another month.");
        Customer& one = customer(*player);
        // The first month registered stays. A later valid one is accepted without an error but
        // changes nothing, so the spending limit cannot be moved by it.
        if (one.birthYear == 0) std::tie(one.birthYear, one.birthMonth) = std::tie(request.birth_year, request.birth_month);
    });
    game.On<ApiShopCashpurchaselist>(
        [&game](Player* player, const ApiShopCashpurchaselist::Request&, ApiShopCashpurchaselist::Response& reply) {
            TellPaidOffers(game, *player, false, reply.replace);
        });
    game.On<ApiShopPackagelist>([&game](Player* player, const ApiShopPackagelist::Request&, ApiShopPackagelist::Response& reply) {
        TellPaidOffers(game, *player, true, reply.replace);
    });
    game.On<ApiShopPrepurchasegoogleplay>(AllowPurchase<ApiShopPrepurchasegoogleplay>);
    game.On<ApiShopPrepurchaseapplestore>(AllowPurchase<ApiShopPrepurchaseapplestore>);
    game.On<ApiShopAfterpurchasegoogleplay>([&game](Player* player, const auto& request, auto& reply) {
        Credit<ApiShopAfterpurchasegoogleplay>(game, player, request, reply);
    });
    game.On<ApiShopAfterpurchaseapplestore>([&game](Player* player, const auto& request, auto& reply) {
        Credit<ApiShopAfterpurchaseapplestore>(game, player, request, reply);
    });
});

}  // namespace

// Compares day numbers: after the player has confirmed, this is false until the next day begins,
// when the daily limits renew too.
bool HasNewSymbols(const Player& player) { return customer(player).symbolsSeen < Now() / Day; }

// When a fair begins, its stalls do; new packages are recommended on their first day.
uint32_t GetShopDecoration(const Player& player) {
    constexpr int64_t FirstDays = 3 * Day;
    constexpr int32_t FairRank = 12;
    constexpr uint32_t Fair = 4;
    // Asked first, so a fair wins when both apply. Below the rank, a player gets the weekly
    // recommendation even while a fair begins.
    if (Now() % EventLength < FirstDays && player.state.user_data.rank >= FairRank) return Fair;
    return Now() % Week < Day ? SHOPUIDECORATION::Recommend : SHOPUIDECORATION::NONE;
}

}  // namespace Orvane::Sample
