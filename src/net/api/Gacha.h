// Gacha.
#pragma once

#include "net/ApiCore.h"
#include "net/records/Gacha.h"
#include "net/records/Item.h"
#include "net/records/Player.h"
#include "net/records/Unit.h"

namespace Orvane {

// Tutorial draw identified by a text uuid. The drawn results and the character and symbol lists
// all arrive in replace; unlike ApiGachaExecute, this reply has no insert or update group.
struct ApiGachaTutorial : ApiCore {
    struct Request {
        Text uuid;
    };
    struct Replace {
        List<NwoGachaResult> gacha_result_list;
        List<NwoCharacter> character_list;
        List<NwoSymbol> symbol_list;
        int32_t type_production = 0;
        int32_t type_book = 0;
        int32_t type_book_color = 0;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGachaTutorial();

    Request request;
    Response* response = nullptr;
};

struct ApiGachaCatalog : ApiCore {
    // The same value, 3001, stands for this error in ApiGachaExecute and ApiGachaBoxupdate too,
    // well away from the small numbers whose meaning differs from request to request.
    enum : int32_t { ERROR_DATE_HAS_BEEN_CHANGED = 3001 };
    struct Request {
        bool is_ant_tutorial = false;
        bool read_decoration = false;
    };
    // Shares its shape with Update below. Keep the two as distinct types, since the group an item
    // arrives in is the sole thing here that separates one list from the other.
    struct Insert {
        List<NwoItem> item_list;
    };
    struct Update {
        List<NwoItem> item_list;
    };
    struct Replace {
        List<NwoGachaParam> gacha_list;
        int32_t new_open_box_set_no = 0;
        // Optional on its own, so a catalogue reply can hold gacha_list and still have no value
        // here.
        Maybe<NwoGachaOnechance> gacha_onechance;
    };
    struct Response : ResponseCore {
        Maybe<Insert> insert;
        Maybe<Update> update;
        Maybe<Replace> replace;
    };

    ApiGachaCatalog();

    Request request;
    Response* response = nullptr;
};

// Performs a draw. The request names the schedule, the gacha and the button pressed; the reply
// spreads its outcome over three independent optional groups, so code that reads it must test each
// group by itself.
struct ApiGachaExecute : ApiCore {
    // The numbers are explicit and leave out 8, so a new entry placed without a value after
    // ERROR_RELEASE_NEW_BOX_GACHA would become 8, and one after ERROR_ZENBEL_POSSESSION_LIMIT
    // would become 10.
    enum : int32_t {
        ERROR_CHARACTER_POSSESSION_LIMIT = 1,
        ERROR_SYMBOL_POSSESSION_LIMIT = 2,
        ERROR_SHOTAGE_TICKET = 3,
        ERROR_OUT_OF_TRIM = 4,
        // A separate value for both limits at once; the values are not bit flags, so 1 and 2 are
        // not combined into 3, which is the ticket error.
        ERROR_CHARACTER_AND_SYMBOL_POSSESSION_LIMIT = 5,
        ERROR_ONECHANCE_ENDED = 6,
        ERROR_RELEASE_NEW_BOX_GACHA = 7,
        ERROR_ZENBEL_POSSESSION_LIMIT = 9,
        ERROR_DATE_HAS_BEEN_CHANGED = 3001
    };
    struct Request {
        int32_t schedule_id = 0;
        int32_t gacha_id = 0;
        int32_t gacha_button_id = 0;
        bool is_use_ticket = false;
        bool is_onechance = false;
        List<Text> target_prize_id_list;   // prize ids; no caller fills it, it stays null
        int32_t specify_discharge_id = 0;  // prize picked in a step-up draw, else 0
        // The default of 0 also serves the ordinary buttons, so it must not be read as a draw of
        // nothing.
        int32_t count = 0;                 // total count of a multi-draw button, else 0
    };
    struct Insert {
        List<NwoItem> item_list;
        List<NwoZenbel> zenbel_list;
        List<NwoCharacter> character_list;
        List<NwoCharacterBase> character_base_list;
        List<NwoSymbol> symbol_list;
        // Plain ids rather than records, unlike character_list, so the two lists cannot be handled
        // by the same code.
        List<uint32_t> known_character_id_list;
        List<uint32_t> known_symbol_id_list;
    };
    // Covers fewer kinds than Insert: symbols, zenbel and the known id lists have no counterpart
    // here.
    struct Update {
        List<NwoItem> item_list;
        List<NwoCharacter> character_list;
        List<NwoCharacterBase> character_base_list;
    };
    struct Replace {
        List<NwoGachaResult> gacha_result_list;
        int32_t type_production = 0;
        int32_t type_book = 0;
        int32_t type_book_color = 0;
        int32_t next_gacha_id = 0;
        bool flag_retry = false;
        List<NwoItem> bonus_list;
        Maybe<NwoGachaBoxResult> gacha_box_result;
        // A different record type from the gacha_onechance of ApiGachaCatalog, which is
        // NwoGachaOnechance, in spite of the shared field name.
        Maybe<NwoGachaOnechanceResult> gacha_onechance;
        // Holds a full gacha record of the type the catalogue lists, next to the bare
        // next_gacha_id. It is optional, so the id can be there without it.
        Maybe<NwoGachaParam> next_gacha_param;
    };
    struct Response : ResponseCore {
        Maybe<Insert> insert;
        Maybe<Update> update;
        Maybe<Replace> replace;
    };

    ApiGachaExecute();

    Request request;
    Response* response = nullptr;
};

// Fetches one page of past draws. Pages count from 0, so the third page is page_no 2. The default
// history_type of 0 is neither of the two listed kinds, so the caller has to set it.
struct ApiGachaHistory : ApiCore {
    struct Request {
        uint32_t page_no = 0;       // page, from 0
        uint32_t history_type = 0;  // 1 normal gachas, 2 box gachas
    };
    struct Replace {
        uint32_t history_count = 0;
        List<NwoGachaHistory> history_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGachaHistory();

    Request request;
    Response* response = nullptr;
};

// Takes the same schedule and gacha ids as ApiGachaExecute and gives back one gacha record, which
// the caller can use in place of the matching entry from the catalogue.
struct ApiGachaBoxupdate : ApiCore {
    enum : int32_t { ERROR_DATE_HAS_BEEN_CHANGED = 3001 };
    struct Request {
        int32_t schedule_id = 0;
        int32_t gacha_id = 0;
    };
    struct Replace {
        Maybe<NwoGachaParam> gacha_list;  // one record, not a list, despite its name
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGachaBoxupdate();

    Request request;
    Response* response = nullptr;
};

// Second tutorial draw. It is steered by a single discharge id, and its reply has the three-group
// layout of ApiGachaExecute, cut down to characters, symbols and the known id lists.
struct ApiGachaTutorialep2 : ApiCore {
    struct Request {
        int32_t specify_discharge_id = 0;
    };
    struct Insert {
        List<NwoCharacter> character_list;
        List<NwoCharacterBase> character_base_list;
        List<NwoSymbol> symbol_list;
        List<uint32_t> known_character_id_list;
        List<uint32_t> known_symbol_id_list;
    };
    struct Update {
        List<NwoCharacter> character_list;
        List<NwoCharacterBase> character_base_list;
        // The user profile is a single optional record among lists, and no other gacha reply in
        // this header carries it.
        Maybe<NwoUserProfile> user_profile;
    };
    struct Replace {
        List<NwoGachaResult> gacha_result_list;
        int32_t type_production = 0;
        int32_t type_book = 0;
        int32_t type_book_color = 0;
    };
    struct Response : ResponseCore {
        Maybe<Insert> insert;
        Maybe<Update> update;
        Maybe<Replace> replace;
    };

    ApiGachaTutorialep2();

    Request request;
    Response* response = nullptr;
};

// Lists characters for the second tutorial draw. It has no request member, so generic code must
// not expect one on every type derived from ApiCore.
struct ApiGachaTutorialep2dischargelist : ApiCore {
    struct Replace {
        List<NwoCharacter> character_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGachaTutorialep2dischargelist();

    Response* response = nullptr;
};

}  // namespace Orvane
