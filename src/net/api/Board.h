// Board missions.
#pragma once

#include "net/ApiCore.h"
#include "net/records/Item.h"
#include "net/records/Notice.h"
#include "net/records/Unit.h"

namespace Orvane {

// Holds the data of the board mission requests. ApiBoardCurrentinfo asks for one board type and
// can bring missions, items and characters in its reply. ApiBoardConfirmed and
// ApiBoardHiddenrelease then send mission ids and get no content back.
struct ApiBoardCurrentinfo : ApiCore {
    enum : int32_t { ERROR_DATE_HAS_BEEN_CHANGED = 3001, ERROR_BOARD_EXPIRE = 1 };
    struct Request {
        int32_t board_type = 0;
    };
    struct Update {
        List<NwoBoardMission> board_mission_list;
        List<NwoItem> item_list;
        List<NwoCharacter> character_list;
        List<NwoCharacterBase> character_base_list;
    };
    struct Insert {
        List<NwoItem> item_list;
        List<NwoCharacter> character_list;
        List<NwoCharacterBase> character_base_list;
        List<uint32_t> known_character_id_list;
        // Symbols come only in this section, while items and characters can also come in Update.
        List<NwoSymbol> symbol_list;
        List<uint32_t> known_symbol_id_list;
    };
    struct Replace {
        // Same type as the list in Update, so the reader has to handle missions from either
        // section.
        List<NwoBoardMission> board_mission_list;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
        Maybe<Insert> insert;
        Maybe<Replace> replace;
    };

    ApiBoardCurrentinfo();

    Request request;
    Response* response = nullptr;
};

struct ApiBoardConfirmed : ApiCore {
    enum : int32_t { ERROR_DATE_HAS_BEEN_CHANGED = 3001 };
    struct Request {
        // A list, so several missions can go out in one request.
        List<uint32_t> board_mission_ids;
    };
    using Response = ResponseCore;

    ApiBoardConfirmed();

    Request request;
    Response* response = nullptr;
};

struct ApiBoardHiddenrelease : ApiCore {
    enum : int32_t { ERROR_DATE_HAS_BEEN_CHANGED = 3001 };
    struct Request {
        List<uint32_t> board_mission_ids;
    };
    using Response = ResponseCore;

    ApiBoardHiddenrelease();

    Request request;
    Response* response = nullptr;
};

}  // namespace Orvane
