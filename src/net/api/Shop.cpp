/*
 * Describes the shop calls to the network layer: which fields each request sends, which sections a
 * reply may hold, and the path and code of the call. Lists of goods come back in replace sections,
 * while calls that hand over goods also use insert and update sections for what the player owns.
 * The two stores each have a call before the payment and one after it. Field names are repeated
 * from the header's structs, in the same order, so both places change together.
 */
#include "net/api/Shop.h"

#include "net/Endpoint.h"

namespace Orvane {

SECTION(ApiShopSymbol, Replace, symbol_shop_list);
REPLY(ApiShopSymbol, replace);
ENDPOINT(ApiShopSymbol, .path = "/api/shop/symbol", .code = "1301");

SECTION(ApiShopBuysymbol, Request, shop_id, num);
SECTION(ApiShopBuysymbol, Insert, item_list);
SECTION(ApiShopBuysymbol, Update, item_list);
SECTION(ApiShopBuysymbol, Replace, symbol_shop);
// The section names here are the members of Response, not the struct names, hence the lower case.
REPLY(ApiShopBuysymbol, insert, update, replace);
ENDPOINT(ApiShopBuysymbol, .path = "/api/shop/buysymbol", .code = "1302");

SECTION(ApiShopExchangelist, Replace, event_exchange_list, exchange_shop_list, next_reset_time);
REPLY(ApiShopExchangelist, replace);
ENDPOINT(ApiShopExchangelist, .path = "/api/shop/exchangelist", .code = "1303");

SECTION(ApiShopExchange, Request, shop_id, num);
// item_list, character_list and character_base_list occur in both insert and update, so code that
// applies the reply has to look in both sections for them.
SECTION(ApiShopExchange, Insert, item_list, symbol_list, character_list, character_base_list, known_character_id_list, known_symbol_id_list,
        stamp_id_list, zenbel_list);
SECTION(ApiShopExchange, Update, item_list, character_list, character_base_list);
SECTION(ApiShopExchange, Replace, exchange, release_exchange_list, exchange_item);
REPLY(ApiShopExchange, insert, update, replace);
ENDPOINT(ApiShopExchange, .path = "/api/shop/exchange", .code = "1304");

SECTION(ApiShopExpansionlist, Replace, expansion_list);
REPLY(ApiShopExpansionlist, replace);
ENDPOINT(ApiShopExpansionlist, .path = "/api/shop/expansionlist", .code = "1305");

SECTION(ApiShopExpansion, Request, shop_id);
SECTION(ApiShopExpansion, Update, character_box_expansion, symbol_box_expansion, zenbel_box_expansion, item_list);
SECTION(ApiShopExpansion, Replace, expansion);
// This reply has no insert section, unlike the one for ApiShopExchange: box sizes and items arrive
// as updates only.
REPLY(ApiShopExpansion, update, replace);
ENDPOINT(ApiShopExpansion, .path = "/api/shop/expansion", .code = "1306");

SECTION(ApiShopRegisterbirthmonth, Request, birth_year, birth_month);
// Without reply sections of its own the call needs no REPLY line; success or failure is all that
// ResponseCore has to tell here.
ENDPOINT(ApiShopRegisterbirthmonth, .path = "/api/shop/registerbirthmonth", .code = "1307");

SECTION(ApiShopCashpurchaselist, Request, currency_type, gem_shop_type);
SECTION(ApiShopCashpurchaselist, Replace, cash_purchase_list, itemset_list);
SECTION(ApiShopCashpurchaselist, Update, cash_point);
// Names replace before update, as Response declares them; ApiShopPackagelist has the same two
// sections the other way round.
REPLY(ApiShopCashpurchaselist, replace, update);
ENDPOINT(ApiShopCashpurchaselist, .path = "/api/shop/cashpurchaselist", .code = "1308");

SECTION(ApiShopPrepurchaseapplestore, Request, purchase_id, currency_type);
// Both version options are turned off for the four store purchase calls, and no other call in this
// group sets them. Keep the four alike when changing one.
ENDPOINT(ApiShopPrepurchaseapplestore, .path = "/api/shop/prepurchaseapplestore", .code = "1309", .appVersion = false, .resVersion = false);

SECTION(ApiShopPrepurchasegoogleplay, Request, purchase_id, currency_type);
ENDPOINT(ApiShopPrepurchasegoogleplay, .path = "/api/shop/prepurchasegoogleplay", .code = "1310", .appVersion = false, .resVersion = false);

SECTION(ApiShopAfterpurchaseapplestore, Request, currency_type, receipt_data, gem_shop_type);
// The insert, update and replace lists match those of the Google Play call field for field, so a
// new kind of purchased goods has to be added to both stores.
SECTION(ApiShopAfterpurchaseapplestore, Insert, character_list, known_character_id_list, character_base_list, symbol_list,
        known_symbol_id_list, item_list, zenbel_list);
SECTION(ApiShopAfterpurchaseapplestore, Update, character_list, character_base_list, item_list);
SECTION(ApiShopAfterpurchaseapplestore, Replace, cash_purchase_list, itemset_list, vip_days);
REPLY(ApiShopAfterpurchaseapplestore, insert, update, replace);
ENDPOINT(ApiShopAfterpurchaseapplestore, .path = "/api/shop/afterpurchaseapplestore", .code = "1311", .appVersion = false,
         .resVersion = false);

// Differs from the App Store request only in the proof of payment: two texts, data and signature,
// in place of a single receipt.
SECTION(ApiShopAfterpurchasegoogleplay, Request, currency_type, purchase_data, data_signature, gem_shop_type);
SECTION(ApiShopAfterpurchasegoogleplay, Insert, character_list, known_character_id_list, character_base_list, symbol_list,
        known_symbol_id_list, item_list, zenbel_list);
SECTION(ApiShopAfterpurchasegoogleplay, Update, character_list, character_base_list, item_list);
SECTION(ApiShopAfterpurchasegoogleplay, Replace, cash_purchase_list, itemset_list, vip_days);
REPLY(ApiShopAfterpurchasegoogleplay, insert, update, replace);
ENDPOINT(ApiShopAfterpurchasegoogleplay, .path = "/api/shop/afterpurchasegoogleplay", .code = "1312", .appVersion = false,
         .resVersion = false);

SECTION(ApiShopBannerlist, Replace, banner_list);
REPLY(ApiShopBannerlist, replace);
ENDPOINT(ApiShopBannerlist, .path = "/api/shop/bannerlist", .code = "1313");

// A lone ENDPOINT line is enough, because this call has neither request fields nor reply sections.
ENDPOINT(ApiShopConfirmed, .path = "/api/shop/confirmed", .code = "1314");

SECTION(ApiShopPackagelist, Request, currency_type);
SECTION(ApiShopPackagelist, Update, cash_point);
SECTION(ApiShopPackagelist, Replace, cash_purchase_list, itemset_list);
REPLY(ApiShopPackagelist, update, replace);
ENDPOINT(ApiShopPackagelist, .path = "/api/shop/packagelist", .code = "1315");

}  // namespace Orvane
