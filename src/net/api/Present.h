// Presents.
#pragma once

#include "net/ApiCore.h"
#include "net/records/Item.h"
#include "net/records/Notice.h"
#include "net/records/Unit.h"

namespace Orvane {

// Fetches the presents, with no request members to narrow the list.
struct ApiPresentList : ApiCore {
    enum : int32_t { ERROR_DATE_HAS_BEEN_CHANGED = 3001 };
    struct Replace {
        List<NwoPresent> present_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiPresentList();

    Response* response = nullptr;
};

// Takes the chosen presents and answers with what that changed, split into insert, update and
// delete sections.
struct ApiPresentReceive : ApiCore {
    enum : int32_t { ERROR_DATE_HAS_BEEN_CHANGED = 3001 };
    struct Request {
        List<uint32_t> target_present_ids;
        // With 300 or fewer presents held there is no 301st, so this stays 0.
        uint32_t offset_present_id = 0;  // id of the 301st present held, else 0
    };
    // present_list is here as well as in Delete, so one reply can both add presents and remove
    // them. character_list, character_base_list and item_list are likewise shared with Update, and
    // reading one section alone would miss the rest.
    struct Insert {
        List<NwoPresent> present_list;
        List<NwoCharacter> character_list;
        List<NwoCharacterBase> character_base_list;
        List<NwoSymbol> symbol_list;
        List<NwoItem> item_list;
        List<uint32_t> known_character_id_list;
        List<uint32_t> known_symbol_id_list;
        List<NwoPresentHistory> insert_present_history_list;
        List<uint32_t> stamp_id_list;
        List<NwoZenbel> zenbel_list;
    };
    struct Update {
        List<NwoCharacter> character_list;
        List<NwoCharacterBase> character_base_list;
        List<NwoItem> item_list;
    };
    struct Delete {
        List<NwoPresent> present_list;
    };
    struct Response : ResponseCore {
        Maybe<Insert> insert;
        Maybe<Update> update;
        // Carries a trailing underscore because delete is reserved. Code that reads the reply must
        // use this spelling.
        Maybe<Delete> delete_;
    };

    ApiPresentReceive();

    Request request;
    Response* response = nullptr;
};

// Its NwoPresentHistory records are the same type that ApiPresentReceive inserts through
// insert_present_history_list.
struct ApiPresentHistory : ApiCore {
    struct Replace {
        List<NwoPresentHistory> present_history_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiPresentHistory();

    Response* response = nullptr;
};

// Sends ids in the same form as ApiPresentReceive but gets no sections back.
struct ApiPresentConfirmed : ApiCore {
    enum : int32_t { ERROR_DATE_HAS_BEEN_CHANGED = 3001 };
    struct Request {
        List<uint32_t> target_present_ids;
    };
    using Response = ResponseCore;

    ApiPresentConfirmed();

    Request request;
    Response* response = nullptr;
};

}  // namespace Orvane
