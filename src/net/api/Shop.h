// Shops, purchases and the use of items.
#pragma once

#include "net/ApiCore.h"
#include "net/records/Item.h"
#include "net/records/Notice.h"
#include "net/records/Shop.h"
#include "net/records/Unit.h"

namespace Orvane {

// Fetches the whole symbol shop; ApiShopBuysymbol later returns a single NwoShop record in place
// of the list.
struct ApiShopSymbol : ApiCore {
    // The date error has the value 3001 in each call of this header that declares it, unlike the
    // small codes, whose meaning changes from call to call.
    enum : int32_t { ERROR_DATE_HAS_BEEN_CHANGED = 3001 };
    struct Replace {
        List<NwoShop> symbol_shop_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiShopSymbol();

    // Null until a reply is attached. Check the pointer first and the replace section second,
    // since either can be missing.
    Response* response = nullptr;
};

struct ApiShopBuysymbol : ApiCore {
    enum : int32_t { ERROR_DATE_HAS_BEEN_CHANGED = 3001 };
    struct Request {
        int32_t shop_id = 0;
        // Starts at 0, so a caller has to set the amount as well as shop_id before sending.
        int32_t num = 0;
    };
    // Insert and Update both hold an item_list of the same record type; the section an item
    // arrives in is what separates a new record from a changed one.
    struct Insert {
        List<NwoItem> item_list;
    };
    struct Update {
        List<NwoItem> item_list;
    };
    struct Replace {
        // One record rather than a list: the bought entry's new state, to be put in place of the
        // old one in the list from ApiShopSymbol.
        Maybe<NwoShop> symbol_shop;
    };
    struct Response : ResponseCore {
        Maybe<Insert> insert;
        Maybe<Update> update;
        Maybe<Replace> replace;
    };

    ApiShopBuysymbol();

    Request request;
    Response* response = nullptr;
};

struct ApiShopExchangelist : ApiCore {
    enum : int32_t { ERROR_DATE_HAS_BEEN_CHANGED = 3001 };
    struct Replace {
        // Event exchanges come as a flat list of their own, apart from the keyed lists in
        // exchange_shop_list, so a screen showing both has to read two fields.
        List<NwoEventShop> event_exchange_list;
        Maybe<NwoShopList> exchange_shop_list;  // the exchange products in lists keyed by text
        int64_t next_reset_time = 0;            // Unix seconds; 0: none
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiShopExchangelist();

    Response* response = nullptr;
};

// Trades for goods of many kinds in one call. Insert and Update carry what the player gained or
// had changed, and Replace carries the new state of the shop side.
struct ApiShopExchange : ApiCore {
    // Compare these values by equality, not as bit flags. 3 stands for the character and symbol
    // limits together and happens to equal 1 | 2, but 5 is the zenbel limit and not 4 | 1.
    enum : int32_t {
        ERROR_CHARACTER_POSSESSION_LIMIT = 1,
        ERROR_SYMBOL_POSSESSION_LIMIT = 2,
        ERROR_CHARACTER_AND_SYMBOL_POSSESSION_LIMIT = 3,
        ERROR_EXPIRED = 4,
        ERROR_ZENBEL_POSSESSION_LIMIT = 5,
        ERROR_DATE_HAS_BEEN_CHANGED = 3001
    };
    struct Request {
        int32_t shop_id = 0;
        int32_t num = 0;
    };
    struct Insert {
        List<NwoItem> item_list;
        List<NwoSymbol> symbol_list;
        List<NwoCharacter> character_list;
        List<NwoCharacterBase> character_base_list;
        // The known lists hold bare ids, not records, so they can't be merged by the code that
        // handles character_list and symbol_list.
        List<uint32_t> known_character_id_list;
        List<uint32_t> known_symbol_id_list;
        List<uint32_t> stamp_id_list;
        List<NwoZenbel> zenbel_list;
    };
    struct Update {
        List<NwoItem> item_list;
        List<NwoCharacter> character_list;
        List<NwoCharacterBase> character_base_list;
    };
    struct Replace {
        Maybe<NwoShop> exchange;
        // A list beside the single exchange record, so one trade can bring back several other shop
        // entries as well.
        List<NwoShop> release_exchange_list;
        Maybe<NwoItem> exchange_item;
    };
    struct Response : ResponseCore {
        Maybe<Insert> insert;
        Maybe<Update> update;
        Maybe<Replace> replace;
    };

    ApiShopExchange();

    Request request;
    Response* response = nullptr;
};

// Lists the box expansions on sale; the shop_id that ApiShopExpansion sends picks one of them.
struct ApiShopExpansionlist : ApiCore {
    struct Replace {
        List<NwoShop> expansion_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiShopExpansionlist();

    Response* response = nullptr;
};

struct ApiShopExpansion : ApiCore {
    struct Request {
        int32_t shop_id = 0;
    };
    struct Update {
        // The three sizes are plain integers, not Maybe values. Once update is present, a size of
        // 0 looks the same whether the server sent 0 or left the field out.
        int32_t character_box_expansion = 0;
        int32_t symbol_box_expansion = 0;
        int32_t zenbel_box_expansion = 0;
        List<NwoItem> item_list;
    };
    struct Replace {
        // Holds the one expansion entry that was bought, where ApiShopExpansionlist returns them
        // all.
        Maybe<NwoShop> expansion;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
        Maybe<Replace> replace;
    };

    ApiShopExpansion();

    Request request;
    Response* response = nullptr;
};

// Supplies the birth month whose absence other calls report as ERROR_EMPTY_BIRTHMONTH: the two
// lists of paid goods and both calls made before a store payment.
struct ApiShopRegisterbirthmonth : ApiCore {
    enum : int32_t { ERROR_BIRTHMONTH_VALIDATION = 1 };
    struct Request {
        // Neither default is a usable date, since there is no month 0, so both fields must be
        // filled in.
        int32_t birth_year = 0;
        int32_t birth_month = 0;
    };
    using Response = ResponseCore;

    ApiShopRegisterbirthmonth();

    Request request;
    Response* response = nullptr;
};

struct ApiShopCashpurchaselist : ApiCore {
    // The missing birth month is 1 here and in ApiShopPackagelist but 2 in the calls made before a
    // payment, where 1 means an illegal purchase id. Always read the value through the enum of the
    // call that was sent.
    enum : int32_t { ERROR_EMPTY_BIRTHMONTH = 1 };
    struct Request {
        int32_t currency_type = 0;  // every caller sends 0
        int32_t gem_shop_type = 0;  // 0 shop screen, 1 paid-point dialog, 2 recommended package
    };
    struct Replace {
        List<NwoCashPurchase> cash_purchase_list;
        List<NwoCashPurchaseItemset> itemset_list;
    };
    struct Update {
        // A list of item records in spite of the singular name, and in Update rather than Replace,
        // so it changes held items and leaves others alone.
        List<NwoItem> cash_point;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
        Maybe<Update> update;
    };

    ApiShopCashpurchaselist();

    Request request;
    Response* response = nullptr;
};

// Asks the server whether a purchase may go ahead, before the store takes payment. Its errors
// cover the reasons to refuse, such as an expired offer or an amount over the maximum, and success
// brings no data beyond ResponseCore.
struct ApiShopPrepurchaseapplestore : ApiCore {
    enum : int32_t {
        ERROR_ILLEGAL_PURCHASE_ID = 1,
        ERROR_EMPTY_BIRTHMONTH = 2,
        ERROR_MAX_AMOUNT_PURCHASE = 3,
        ERROR_POSSESSION_LIMIT = 4,
        ERROR_EXPIRED = 5,
        ERROR_LIMIT = 6
    };
    struct Request {
        // The only place the App Store path sends the purchase id; the call after payment sends
        // the receipt instead.
        int32_t purchase_id = 0;
        int32_t currency_type = 0;  // every caller sends 0
    };
    using Response = ResponseCore;

    ApiShopPrepurchaseapplestore();

    Request request;
    Response* response = nullptr;
};

// The Google Play twin of ApiShopPrepurchaseapplestore, with the same fields and the same error
// values. It is still a separate type, so a change to one has to be repeated in the other.
struct ApiShopPrepurchasegoogleplay : ApiCore {
    enum : int32_t {
        ERROR_ILLEGAL_PURCHASE_ID = 1,
        ERROR_EMPTY_BIRTHMONTH = 2,
        ERROR_MAX_AMOUNT_PURCHASE = 3,
        ERROR_POSSESSION_LIMIT = 4,
        ERROR_EXPIRED = 5,
        ERROR_LIMIT = 6
    };
    struct Request {
        int32_t purchase_id = 0;
        int32_t currency_type = 0;  // every caller sends 0
    };
    using Response = ResponseCore;

    ApiShopPrepurchasegoogleplay();

    Request request;
    Response* response = nullptr;
};

// Hands the App Store receipt to the server after payment and brings back the goods. The reply
// also renews the purchase and item set lists, of the same types as in ApiShopCashpurchaselist, so
// the shop can be redrawn from it.
struct ApiShopAfterpurchaseapplestore : ApiCore {
    // Values 2 to 24 form one block of account sign-in failures, of which 15 to 24 are a subgroup.
    // ERROR_LIMIT follows the block at 25, whereas it is 6 in the calls before payment, so the two
    // must not share a number.
    enum : int32_t {
        ERROR_ILLEGAL_PURCHASE_ID = 1,
        ERROR_QELT_AUTH_UNEXPECTED_ERROR = 2,
        ERROR_QELT_AUTH_INVALID_PARAMETER = 3,
        ERROR_QELT_AUTH_BACKEND_SERVICE_ERROR = 4,
        ERROR_QELT_AUTH_AUTHENTICATION_FAILED = 5,
        ERROR_QELT_AUTH_AUTHENTICATION_RESET = 6,
        ERROR_QELT_AUTH_OTP_REQUIRED = 7,
        ERROR_QELT_AUTH_OTP_PASSWORD_LOCKED = 8,
        ERROR_QELT_AUTH_USER_NOT_FOUND = 9,
        ERROR_QELT_AUTH_USER_BLOCKED = 10,
        ERROR_QELT_AUTH_NO_USER_PROFILE = 11,
        ERROR_QELT_AUTH_CREDENTIAL_NOT_FOUND = 12,
        ERROR_QELT_AUTH_DUPLICATE_USER = 13,
        ERROR_QELT_AUTH_DUPLICATE_CREDENTIAL = 14,
        ERROR_QELT_AUTH_TOLMEK_ID_USER_NOT_REGISTERED = 15,
        ERROR_QELT_AUTH_TOLMEK_ID_USER_LOCKED = 16,
        ERROR_QELT_AUTH_TOLMEK_ID_TEMP_PASSWORD_EXPIRED = 17,
        ERROR_QELT_AUTH_TOLMEK_ID_INVALID_USER = 18,
        ERROR_QELT_AUTH_TOLMEK_ID_USER_SUSPENDED = 19,
        ERROR_QELT_AUTH_TOLMEK_ID_USER_EXPIRED = 20,
        ERROR_QELT_AUTH_TOLMEK_ID_NOT_PURCHASED_RIGHT = 21,
        ERROR_QELT_AUTH_TOLMEK_ID_UNDER_MAINTENANCE = 22,
        ERROR_QELT_AUTH_TOLMEK_ID_SERVICE_NOT_REGISTERED = 23,
        ERROR_QELT_AUTH_TOLMEK_ID_OTP_SERVICE_IS_NO_LONGER_SUPPORTED = 24,
        ERROR_LIMIT = 25
    };
    struct Request {
        int32_t currency_type = 0;  // every caller sends 0
        Text receipt_data;
        int32_t gem_shop_type = 0;  // 0 shop screen, 1 paid-point dialog, 2 recommended package
    };
    struct Insert {
        List<NwoCharacter> character_list;
        List<uint32_t> known_character_id_list;
        List<NwoCharacterBase> character_base_list;
        List<NwoSymbol> symbol_list;
        List<uint32_t> known_symbol_id_list;
        List<NwoItem> item_list;
        List<NwoZenbel> zenbel_list;
    };
    struct Update {
        List<NwoCharacter> character_list;
        List<NwoCharacterBase> character_base_list;
        List<NwoItem> item_list;
    };
    struct Replace {
        List<NwoCashPurchase> cash_purchase_list;
        List<NwoCashPurchaseItemset> itemset_list;
        // Defaults to 0, so a zero can't be told from a field that was not sent once replace is
        // present.
        int32_t vip_days = 0;
    };
    struct Response : ResponseCore {
        Maybe<Insert> insert;
        Maybe<Update> update;
        Maybe<Replace> replace;
    };

    ApiShopAfterpurchaseapplestore();

    Request request;
    Response* response = nullptr;
};

// Does for Google Play what ApiShopAfterpurchaseapplestore does for the App Store. Error values
// and reply sections are the same in both, but the types are unrelated in C++, so shared handling
// needs a template or two copies.
struct ApiShopAfterpurchasegoogleplay : ApiCore {
    enum : int32_t {
        ERROR_ILLEGAL_PURCHASE_ID = 1,
        ERROR_QELT_AUTH_UNEXPECTED_ERROR = 2,
        ERROR_QELT_AUTH_INVALID_PARAMETER = 3,
        ERROR_QELT_AUTH_BACKEND_SERVICE_ERROR = 4,
        ERROR_QELT_AUTH_AUTHENTICATION_FAILED = 5,
        ERROR_QELT_AUTH_AUTHENTICATION_RESET = 6,
        ERROR_QELT_AUTH_OTP_REQUIRED = 7,
        ERROR_QELT_AUTH_OTP_PASSWORD_LOCKED = 8,
        ERROR_QELT_AUTH_USER_NOT_FOUND = 9,
        ERROR_QELT_AUTH_USER_BLOCKED = 10,
        ERROR_QELT_AUTH_NO_USER_PROFILE = 11,
        ERROR_QELT_AUTH_CREDENTIAL_NOT_FOUND = 12,
        ERROR_QELT_AUTH_DUPLICATE_USER = 13,
        ERROR_QELT_AUTH_DUPLICATE_CREDENTIAL = 14,
        ERROR_QELT_AUTH_TOLMEK_ID_USER_NOT_REGISTERED = 15,
        ERROR_QELT_AUTH_TOLMEK_ID_USER_LOCKED = 16,
        ERROR_QELT_AUTH_TOLMEK_ID_TEMP_PASSWORD_EXPIRED = 17,
        ERROR_QELT_AUTH_TOLMEK_ID_INVALID_USER = 18,
        ERROR_QELT_AUTH_TOLMEK_ID_USER_SUSPENDED = 19,
        ERROR_QELT_AUTH_TOLMEK_ID_USER_EXPIRED = 20,
        ERROR_QELT_AUTH_TOLMEK_ID_NOT_PURCHASED_RIGHT = 21,
        ERROR_QELT_AUTH_TOLMEK_ID_UNDER_MAINTENANCE = 22,
        ERROR_QELT_AUTH_TOLMEK_ID_SERVICE_NOT_REGISTERED = 23,
        ERROR_QELT_AUTH_TOLMEK_ID_OTP_SERVICE_IS_NO_LONGER_SUPPORTED = 24,
        ERROR_LIMIT = 25
    };
    struct Request {
        int32_t currency_type = 0;  // every caller sends 0
        // The store signs this exact text, so it must reach the server unchanged: reformatting the
        // JSON, even its spacing, would make data_signature fail to match.
        Text purchase_data;         // second part of the store's receipt text, URL-decoded
        Text data_signature;        // third part of the store's receipt text, URL-decoded
        int32_t gem_shop_type = 0;  // 0 shop screen, 1 paid-point dialog, 2 recommended package
    };
    struct Insert {
        List<NwoCharacter> character_list;
        List<uint32_t> known_character_id_list;
        List<NwoCharacterBase> character_base_list;
        List<NwoSymbol> symbol_list;
        List<uint32_t> known_symbol_id_list;
        List<NwoItem> item_list;
        List<NwoZenbel> zenbel_list;
    };
    struct Update {
        List<NwoCharacter> character_list;
        List<NwoCharacterBase> character_base_list;
        List<NwoItem> item_list;
    };
    struct Replace {
        List<NwoCashPurchase> cash_purchase_list;
        List<NwoCashPurchaseItemset> itemset_list;
        int32_t vip_days = 0;
    };
    struct Response : ResponseCore {
        Maybe<Insert> insert;
        Maybe<Update> update;
        Maybe<Replace> replace;
    };

    ApiShopAfterpurchasegoogleplay();

    // The receipt's first part has no field here, only the second and third do.
    Request request;
    Response* response = nullptr;
};

// Reads the banners to show and needs no input from the caller.
struct ApiShopBannerlist : ApiCore {
    enum : int32_t { ERROR_DATE_HAS_BEEN_CHANGED = 3001 };
    struct Replace {
        List<NwoBanner> banner_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiShopBannerlist();

    Response* response = nullptr;
};

// Tells the server something was confirmed, with no fields in either direction; only the date
// error is declared for it.
struct ApiShopConfirmed : ApiCore {
    enum : int32_t { ERROR_DATE_HAS_BEEN_CHANGED = 3001 };
    using Response = ResponseCore;

    ApiShopConfirmed();

    Response* response = nullptr;
};

// Returns the same kinds of data as ApiShopCashpurchaselist, but its request has no gem_shop_type
// to choose a screen with.
struct ApiShopPackagelist : ApiCore {
    enum : int32_t { ERROR_EMPTY_BIRTHMONTH = 1 };
    struct Request {
        int32_t currency_type = 0;  // every caller sends 0
    };
    struct Update {
        List<NwoItem> cash_point;
    };
    struct Replace {
        List<NwoCashPurchase> cash_purchase_list;
        List<NwoCashPurchaseItemset> itemset_list;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
        Maybe<Replace> replace;
    };

    ApiShopPackagelist();

    Request request;
    Response* response = nullptr;
};

}  // namespace Orvane
