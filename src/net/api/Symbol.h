// Symbols.
#pragma once

#include "net/ApiCore.h"
#include "net/records/Item.h"
#include "net/records/Party.h"
#include "net/records/Player.h"
#include "net/records/Unit.h"

namespace Orvane {

// Makes a new symbol and reports the cost through after_item_list. The request names a symbol_id,
// not a user_symbol_id, because the player's copy doesn't exist until the reply brings it in
// symbol_data.
struct ApiSymbolCreate : ApiCore {
    enum : int32_t {
        ERROR_OUTSIDE_CREATION_PERIOD = 1,
        ERROR_SHORTAGE_OF_SULMET = 2,
        ERROR_SHORTAGE_OF_FRAGMENT = 3,
        ERROR_STORAGE_EXCESS = 4,
        ERROR_SYMBOL_POSSESSION_LIMIT = 5
    };
    struct Request {
        int32_t symbol_id = 0;
    };
    struct Insert {
        Maybe<NwoSymbol> symbol_data;
        // Unsigned, while the request's symbol_id is signed, so cast on purpose when comparing the
        // two.
        uint32_t known_symbol_id = 0;  // 0 adds none
    };
    struct Update {
        List<NwoItem> after_item_list;
    };
    struct Response : ResponseCore {
        Maybe<Insert> insert;
        Maybe<Update> update;
    };

    ApiSymbolCreate();

    Request request;
    Response* response = nullptr;
};

struct ApiSymbolBuild : ApiCore {
    // The shortages are numbered 1 and 2 here but 2 and 3 in ApiSymbolCreate, where 1 means
    // outside the creation period.
    enum : int32_t { ERROR_SHORTAGE_OF_SULMET = 1, ERROR_SHORTAGE_OF_FRAGMENT = 2 };
    struct Request {
        int32_t user_symbol_id = 0;  // server id of the player's symbol to build
        bool is_overwrite_bonus = false;
        bool is_tutorial = false;
    };
    struct Update {
        Maybe<NwoSymbol> symbol_data;
        List<NwoItem> after_item_list;
    };
    struct Replace {
        // Both keys sit in Replace, apart from the symbol and items in Update, so progress is read
        // only after checking that replace is present.
        int64_t tutorial_progress_key = 0;
        int64_t tutorial_progress_key2 = 0;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
        Maybe<Replace> replace;
    };

    ApiSymbolBuild();

    Request request;
    Response* response = nullptr;
};

// Breaks down several symbols in one call. The reply lists the ids to drop, the items that result,
// and the parties and lent characters to renew.
struct ApiSymbolDisassembly : ApiCore {
    // ERROR_LOCK refers to the lock set through ApiSymbolLock, so a locked symbol has to be
    // unlocked there first. Codes 3 and 4 cover symbols still equipped on a lent character or in a
    // party.
    enum : int32_t { ERROR_FORBID_DISASSEMBLY = 1, ERROR_LOCK = 2, ERROR_EQUIPMENT_LEND = 3, ERROR_EQUIPMENT_PARTY = 4 };
    struct Request {
        List<int32_t> user_symbol_id_list;  // server ids of the symbols to break down
    };
    struct Delete {
        List<int32_t> user_symbol_id_list;
    };
    struct Insert {
        List<NwoItem> after_item_list;
    };
    struct Update {
        List<NwoItem> after_item_list;
        List<NwoParty> party_list;
        List<NwoLendElementCharacter> lend_character_list;
    };
    struct Response : ResponseCore {
        // Named with a trailing underscore because delete is a keyword; the matching REPLY line
        // gives the plain name.
        Maybe<Delete> delete_;
        Maybe<Insert> insert;
        Maybe<Update> update;
    };

    ApiSymbolDisassembly();

    Request request;
    Response* response = nullptr;
};

struct ApiSymbolLock : ApiCore {
    struct Request {
        int32_t user_symbol_id = 0;  // server id of the symbol
        // Carries the wanted state, not a toggle. Left at its default, the call asks for the
        // symbol to be unlocked.
        bool is_lock = false;
    };
    struct Update {
        Maybe<NwoSymbol> symbol_data;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
    };

    ApiSymbolLock();

    Request request;
    Response* response = nullptr;
};

struct ApiSymbolSale : ApiCore {
    // Numbered like the codes of ApiSymbolDisassembly, with only the name of 1 differing, but each
    // is a separate enum and they should not be mixed.
    enum : int32_t { ERROR_FORBID_SALE = 1, ERROR_LOCK = 2, ERROR_EQUIPMENT_LEND = 3, ERROR_EQUIPMENT_PARTY = 4 };
    struct Request {
        List<int32_t> user_symbol_id_list;  // server ids of the symbols to sell
    };
    struct Delete {
        List<int32_t> user_symbol_id_list;
    };
    struct Insert {
        List<NwoItem> after_item_list;
    };
    struct Update {
        List<NwoItem> after_item_list;
        List<NwoParty> party_list;
        List<NwoLendElementCharacter> lend_character_list;
    };
    struct Response : ResponseCore {
        Maybe<Delete> delete_;
        Maybe<Insert> insert;
        Maybe<Update> update;
    };

    ApiSymbolSale();

    Request request;
    Response* response = nullptr;
};

// Reads the player's own requests together with the limit on them; ApiSymbolRecruit returns the
// same pair after adding one.
struct ApiSymbolMyrecruit : ApiCore {
    enum : int32_t { ERROR_DATE_HAS_BEEN_CHANGED = 3001 };
    struct Replace {
        int32_t recruit_limit = 0;
        List<NwoSymbolRecruit> my_recruit_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiSymbolMyrecruit();

    Response* response = nullptr;
};

struct ApiSymbolOtherrecruit : ApiCore {
    enum : int32_t { ERROR_DATE_HAS_BEEN_CHANGED = 3001 };
    struct Replace {
        List<NwoSymbolRecruit> other_recruit_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiSymbolOtherrecruit();

    Response* response = nullptr;
};

struct ApiSymbolRecruit : ApiCore {
    // The guild code 1 is shared with ApiSymbolTransfer, but 2 is not: here it is the request
    // limit, there the target's missing guild.
    enum : int32_t { ERROR_NO_GUILD_SUBSCRIPTION = 1, ERROR_RECRUIT_LIMIT = 2, ERROR_DATE_HAS_BEEN_CHANGED = 3001 };
    struct Request {
        uint32_t item_id = 0;
    };
    struct Replace {
        int32_t recruit_limit = 0;
        List<NwoSymbolRecruit> my_recruit_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiSymbolRecruit();

    Request request;
    Response* response = nullptr;
};

// Gives items to another member's request. Insert and Update carry item changes, while Replace
// renews the list shown by ApiSymbolOtherrecruit.
struct ApiSymbolTransfer : ApiCore {
    enum : int32_t {
        ERROR_NO_GUILD_SUBSCRIPTION = 1,
        ERROR_TARGET_NO_GUILD_SUBSCRIPTION = 2,
        ERROR_RECRUIT_NUM_LIMIT = 3,
        ERROR_RECRUIT_TIME_LIMIT = 4,
        ERROR_DATE_HAS_BEEN_CHANGED = 3001
    };
    struct Request {
        // Sign extension keeps negative ids negative: a 32-bit id with all bits set becomes -1,
        // not 4294967295. Widening through an unsigned type would send a different number.
        int64_t recruit_id = 0;  // the record's 32-bit id, sign-extended
        int32_t num = 0;
    };
    struct Insert {
        List<NwoItem> item_list;
    };
    struct Update {
        List<NwoItem> item_list;
    };
    struct Replace {
        List<NwoSymbolRecruit> other_recruit_list;
        // A list in spite of its singular name, so it can't be read as one total.
        List<int32_t> symbol_transfer_count;
    };
    struct Response : ResponseCore {
        Maybe<Insert> insert;
        Maybe<Update> update;
        Maybe<Replace> replace;
    };

    ApiSymbolTransfer();

    Request request;
    Response* response = nullptr;
};

struct ApiSymbolHistory : ApiCore {
    struct Request {
        uint32_t page_no = 0;
    };
    struct Replace {
        // Sent apart from the list, which holds one requested page, so don't take the list's size
        // for the count.
        uint32_t history_count = 0;
        List<NwoSymbolHistory> history_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiSymbolHistory();

    Request request;
    Response* response = nullptr;
};

// Reports symbols as seen and gets their records back in symbol_list, to replace the ones held.
struct ApiSymbolConfirmed : ApiCore {
    struct Request {
        List<int32_t> user_symbol_ids;  // server ids of the listed symbols that still carry the new-flag
    };
    struct Replace {
        List<NwoSymbol> symbol_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiSymbolConfirmed();

    Request request;
    Response* response = nullptr;
};

struct ApiSymbolCreationlist : ApiCore {
    struct Replace {
        // Unsigned ids, while ApiSymbolCreate takes a signed symbol_id, so passing one on involves
        // a conversion.
        List<uint32_t> can_creation_symbols;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiSymbolCreationlist();

    Response* response = nullptr;
};

}  // namespace Orvane
