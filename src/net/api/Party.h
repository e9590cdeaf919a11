// Parties.
#pragma once

#include "net/ApiCore.h"
#include "net/records/Party.h"
#include "net/records/Player.h"
#include "net/records/Unit.h"

namespace Orvane {

// Saves, breaks up or trims one party, all through the same request.
struct ApiPartySet : ApiCore {
    // Codes this small belong to one call: 1 means something else in ApiQuestBattledata and
    // ApiQuestFinish.
    enum : int32_t { ERROR_NGWORD = 1 };
    struct Request {
        int32_t party_no = 0;                    // party number from 1
        int32_t side_priority = 0;
        // Can be left empty, as the request also has dissolution and remove_member_index_list
        // beside it.
        Maybe<NwoParty> update_party_info;
        bool dissolution = false;
        // Side 1, slot 2 gives 1 * 4 + 2 = 6, and 6 / 4 and 6 % 4 give the pair back. This holds
        // only for slots 0 to 3.
        List<int32_t> remove_member_index_list;  // side id * 4 + slot index per removed member
    };
    struct Update {
        Maybe<NwoParty> party_info;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
    };

    ApiPartySet();

    Request request;
    Response* response = nullptr;
};

struct ApiPartySetuse : ApiCore {
    struct Request {
        int32_t party_no = 0;
        // The default 0 is none of the three listed uses, so this has to be set.
        int32_t use = 0;  // 1 quest, 2 raid, 3 Ant
    };
    struct Replace {
        int32_t using_party_number_quest = 0;
        int32_t using_party_number_raid = 0;
        int32_t using_party_number_ant = 0;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiPartySetuse();

    Request request;
    Response* response = nullptr;
};

// Fetches one ranking, picked by type and id together.
struct ApiPartyUserateranking : ApiCore {
    struct Request {
        uint32_t ranking_type = 0;
        uint32_t ranking_id = 0;
    };
    struct Replace {
        Maybe<NwoUseRateRankingSet> use_rate_ranking_set;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiPartyUserateranking();

    Request request;
    Response* response = nullptr;
};

// The request names a single party, but the reply brings lists of parties and of units, so the
// caller has to apply more than that one party.
struct ApiPartyRestore : ApiCore {
    struct Request {
        int32_t party_no = 0;  // party number from 1
    };
    struct Update {
        List<NwoParty> party_list;
        List<NwoCharacter> character_list;
        List<NwoFavoriteMorvaCreateSet> morva_create_set_list;
        List<NwoLendElementCharacter> lend_element_character_list;
        List<NwoCharacterBase> character_base_list;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
    };

    ApiPartyRestore();

    Request request;
    Response* response = nullptr;
};

}  // namespace Orvane
