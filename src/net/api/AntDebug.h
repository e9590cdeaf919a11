// Player-versus-player courses of a development server.
#pragma once

#include "net/ApiCore.h"
#include "net/records/Ant.h"
#include "net/records/Item.h"

namespace Orvane {

// Holds the data of the test requests for player-versus-player battles: resets, switches, presets
// and a look at the matching values. The types follow one pattern, with an optional Request as
// input and a response pointer that is null at first. Those that only trigger something alias
// Response to ResponseCore, while the others wrap their content in optional sections. Preset ids
// link several types: a list of NwoAntPreset is fetched first, then two presets are named for a
// battle.
struct ApiAntdebugBattlereset : ApiCore {
    using Response = ResponseCore;

    ApiAntdebugBattlereset();

    Response* response = nullptr;
};

struct ApiAntdebugScorereset : ApiCore {
    struct Request {
        uint32_t event_id = 0;
    };
    struct Update {
        // A list of integers, while user_data in ApiAntBattlestart is a NwoUser, so the two cannot
        // share a handler.
        List<int32_t> user_data;
        List<int32_t> User_event_info;
        List<int32_t> User_ranking_reward;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
    };

    ApiAntdebugScorereset();

    Request request;
    Response* response = nullptr;
};

// Takes no input, so the caller cannot say which battle is meant. Both parties are optional and
// are checked one by one.
struct ApiAntdebugBattleinfo : ApiCore {
    struct Replace {
        Maybe<NwoAntParty> party_member;
        Maybe<NwoAntParty> enemy_party_member;
        int32_t use_bonus_card_index = 0;
        int32_t high_adjusted_value = 0;
        int32_t low_adjusted_value = 0;
        int32_t correction_value = 0;
        // Unsigned beside signed neighbours: in mixed arithmetic the signed side converts, so 5 -
        // 8 would give 4294967293. Cast first.
        uint32_t search_strength_value = 0;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiAntdebugBattleinfo();

    Response* response = nullptr;
};

struct ApiAntdebugBonuscardselect : ApiCore {
    struct Request {
        int32_t bonus_card_id = 0;
        uint32_t specified_type = 0;
    };
    using Response = ResponseCore;

    ApiAntdebugBonuscardselect();

    Request request;
    Response* response = nullptr;
};

struct ApiAntdebugTutorialskip : ApiCore {
    struct Insert {
        List<NwoItem> item_list;
    };
    struct Update {
        List<NwoItem> item_list;
    };
    struct Replace {
        uint32_t ant_tutorial_progress_key = 0;
    };
    struct Response : ResponseCore {
        Maybe<Insert> insert;
        Maybe<Update> update;
        Maybe<Replace> replace;
    };

    ApiAntdebugTutorialskip();

    Response* response = nullptr;
};

// The caller sends the wanted value and gets no state back, so it has to remember what it sent.
struct ApiAntdebugCorrectionflag : ApiCore {
    struct Request {
        uint32_t correction_flag = 0;
    };
    using Response = ResponseCore;

    ApiAntdebugCorrectionflag();

    Request request;
    Response* response = nullptr;
};

struct ApiAntdebugRecoverycountreset : ApiCore {
    using Response = ResponseCore;

    ApiAntdebugRecoverycountreset();

    Response* response = nullptr;
};

// Works the other way round from ApiAntdebugCorrectionflag: nothing is sent, and the resulting
// state is known only from the reply.
struct ApiAntdebugStaminaconsumptioninvalidflag : ApiCore {
    struct Replace {
        bool stamina_consumption_invalid_flag = false;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiAntdebugStaminaconsumptioninvalidflag();

    Response* response = nullptr;
};

struct ApiAntdebugGetpresetlist : ApiCore {
    struct Replace {
        List<NwoAntPreset> preset_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiAntdebugGetpresetlist();

    Response* response = nullptr;
};

// Names both sides by preset id; the reply has no parties, unlike that of ApiTestantBattlestart.
struct ApiAntdebugMatchingreservation : ApiCore {
    struct Request {
        uint32_t select_preset_id = 0;
        uint32_t enemy_preset_id = 0;
    };
    using Response = ResponseCore;

    ApiAntdebugMatchingreservation();

    Request request;
    Response* response = nullptr;
};

// Its reply has the same shape as that of ApiAntdebugGetpresetlist, but the type is distinct and
// has its own endpoint.
struct ApiTestantGetlist : ApiCore {
    struct Replace {
        List<NwoAntPreset> preset_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiTestantGetlist();

    Response* response = nullptr;
};

struct ApiTestantBattlestart : ApiCore {
    struct Request {
        // Signed, while ApiAntdebugMatchingreservation takes preset ids as uint32_t; code that
        // feeds both has to convert.
        int32_t own_preset_id = 0;
        int32_t enemy_preset_id = 0;
    };
    struct Replace {
        Maybe<NwoAntParty> own_party;
        Maybe<NwoAntParty> enemy_party;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiTestantBattlestart();

    Request request;
    Response* response = nullptr;
};

}  // namespace Orvane
