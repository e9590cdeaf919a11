// The guild league of a development server.
#pragma once

#include "net/ApiCore.h"
#include "net/records/Rod.h"

namespace Orvane {

// Starts a battle from a preset id and a bonus id for each side; the reply carries one party per
// side.
struct ApiRoddebugBattlestart : ApiCore {
    // Error values are local to a call. Here 1 rejects a preset and 2 a bonus, while
    // ApiRoddebugRodpresetbattlestart declares only 1.
    enum : int32_t { ERROR_INVALID_PRESET_ID = 1, ERROR_INVALID_BONUS_ID = 2 };
    struct Request {
        uint32_t own_preset_id = 0;
        uint32_t own_bonus_id = 0;
        uint32_t enemy_preset_id = 0;
        uint32_t enemy_bonus_id = 0;
    };
    struct Replace {
        Maybe<NwoRodParty> own_party;
        Maybe<NwoRodParty> enemy_party;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiRoddebugBattlestart();

    Request request;
    // Null until a reply is attached, so test it, then test replace, before reading either party.
    Response* response = nullptr;
};

// The call has no Request struct and no request member, since it sends no fields of its own.
struct ApiRoddebugRodpresetlist : ApiCore {
    struct Replace {
        List<NwoRodPreset> preset_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiRoddebugRodpresetlist();

    Response* response = nullptr;
};

struct ApiRoddebugRodpresetbattlestart : ApiCore {
    enum : int32_t { ERROR_INVALID_PRESET_ID = 1 };
    struct Request {
        uint32_t own_preset_id = 0;
        uint32_t own_bonus_id = 0;
        // The request says opponent where the reply says enemy; both name the side facing own.
        uint32_t opponent_preset_id = 0;
        uint32_t opponent_bonus_id = 0;
        bool use_battle_data = false;
    };
    struct Replace {
        Maybe<NwoRodParty> own_party;
        Maybe<NwoRodParty> enemy_party;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiRoddebugRodpresetbattlestart();

    Request request;
    Response* response = nullptr;
};

struct ApiRoddebugRodpresetbattlefinish : ApiCore {
    struct Request {
        // Signed here but unsigned in ApiRoddebugRodpresetbattlestart, so an id keeps its value
        // across the two only up to 2147483647.
        int32_t opponent_preset_id = 0;
        Maybe<NwoRodBattleLog> log;
    };
    using Response = ResponseCore;

    ApiRoddebugRodpresetbattlefinish();

    Request request;
    Response* response = nullptr;
};

}  // namespace Orvane
