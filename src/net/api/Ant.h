// Player-versus-player courses.
#pragma once

#include "net/ApiCore.h"
#include "net/records/Ant.h"
#include "net/records/Item.h"
#include "net/records/Notice.h"
#include "net/records/Player.h"
#include "net/records/Unit.h"

namespace Orvane {

// Holds the data of the player-versus-player requests. Each type derives from ApiCore, may have a
// Request to fill in, and has a response pointer that starts null and must be tested before use.
// Where a reply has content it is split into optional sections, so a section is checked before its
// fields are read. A battle passes through several types: ApiAntSetbattledata replies with a
// battle_id, which ApiAntBattlestart, ApiAntBattlefinish and ApiAntBattlecancel then send. A
// nonzero restart_battle_id from ApiAntEventinfo leads to ApiAntRestartbattle instead.
struct ApiAntEventinfo : ApiCore {
    // Unscoped but nested in the struct, so other request types can declare the same names again
    // without a clash.
    enum : int32_t { ERROR_OUT_OF_TERM_EVENT = 1, ERROR_ANT_MAINTENANCE = 101, ERROR_DATE_HAS_BEEN_CHANGED = 3001 };
    struct Replace {
        int32_t ranking = 0;
        uint32_t score = 0;
        int32_t rate = 0;
        List<NwoBanner> banner_list;
        List<NwoBanner> gacha_banner_list;
        List<NwoBanner> sp_banner_list;
        int32_t ant_stamina = 0;
        int32_t ant_stamina_max = 0;
        int32_t beginner_strength_value = 0;
        Maybe<NwoAntUserInfo> user_ant_info;
        List<NwoAntBonusCard> bonus_card_list;
        bool is_battlefailure = false;
        Maybe<NwoAntRankingRewardNotice> ranking_reward_notice;
        Maybe<NwoAntResult> result;
        // Missions can also arrive in Update, so a reader of missions has to look at both
        // sections.
        List<NwoAntMission> mission_list;
        uint32_t ant_tutorial_progress_key = 0;
        bool is_finished_beginner_course = false;
        // Unsigned here, while ApiAntRestartbattle replies with a signed battle_id; convert one
        // before comparing them.
        uint32_t restart_battle_id = 0;  // battle waiting to be continued; 0: none
        int32_t gacha_id = 0;
        bool is_can_gacha = false;
        uint32_t reward_item_id = 0;
        List<int32_t> battle_minimum_reward_list;
        Maybe<NwoAntEventInfo> ant_event_info;
    };
    struct Update {
        List<NwoAntMission> mission_list;
        List<NwoItem> item_list;
    };
    struct Insert {
        // Same name and type as Update::item_list, so only the section tells the two lists apart.
        List<NwoItem> item_list;
        List<NwoSymbol> symbol_list;
        List<uint32_t> known_symbol_id_list;
        List<NwoZenbel> zenbel_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
        Maybe<Update> update;
        Maybe<Insert> insert;
    };

    ApiAntEventinfo();

    Response* response = nullptr;
};

// Takes no input, so the caller cannot pick an event; the reply carries the event's data beside
// the record.
struct ApiAntRecord : ApiCore {
    enum : int32_t { ERROR_OUT_OF_TERM_EVENT = 1, ERROR_ANT_MAINTENANCE = 101 };
    struct Replace {
        Maybe<NwoAntEventInfo> event_info;
        Maybe<NwoAntRecord> user_record;
        List<NwoAntRankingReward> ranking_reward;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiAntRecord();

    Response* response = nullptr;
};

// Repeats the side and boost that ApiAntSetbattledata also takes, so the caller needs those values
// at both steps, plus the battle_id from that reply. The answer brings only the user record, no
// battle data.
struct ApiAntBattlestart : ApiCore {
    enum : int32_t {
        ERROR_OUT_OF_TERM_EVENT = 1,
        ERROR_ANT_MAINTENANCE = 101,
        ERROR_DATE_HAS_BEEN_CHANGED = 3001,
        // Among the battle requests here only this one declares 4001, so a shared error handler
        // has to treat it separately.
        ERROR_RETRANS_KEY = 4001
    };
    struct Request {
        int32_t battle_id = 0;
        // The initial 0 matches neither side, so choose one before sending.
        int32_t start_side_priority = 0;  // 1 law, 2 chaos
        int32_t boost_count = 0;
    };
    struct Update {
        Maybe<NwoUser> user_data;
    };
    struct Response : ResponseCore {
        Maybe<Update> update;
    };

    ApiAntBattlestart();

    Request request;
    Response* response = nullptr;
};

// Reports the outcome of one battle: a loss on turn 7 goes out as result_type 2 with total_turn 7.
// The reply holds both parties, the rewards and the score together.
struct ApiAntBattlefinish : ApiCore {
    enum : int32_t { ERROR_OUT_OF_TERM_EVENT = 1, ERROR_ANT_MAINTENANCE = 101 };
    struct Request {
        // The initial 0 counts as a win, so a caller that leaves the field alone reports a
        // victory.
        int32_t result_type = 0;            // 0 won, 1 equal at the turn limit, 2 lost
        // Unsigned, while ApiAntSetbattledata and ApiAntRestartbattle give the id as int32_t; a
        // stray -1 would become 4294967295.
        uint32_t battle_id = 0;
        int32_t total_turn = 0;
        Maybe<NwoAntBattleLog> battle_log;  // values scrambled with the battle's key
        // Independent of result_type: setting it does not change the outcome that is sent along.
        bool withdraw = false;
    };
    struct Replace {
        int32_t battle_round = 0;
        Maybe<NwoAntParty> own_party;
        Maybe<NwoAntParty> enemy_party;
        List<NwoAntBattleReward> reward_list;
        Maybe<NwoAntBattleResultInfo> result_info;
        Maybe<NwoAntBattleScore> battle_score;
        uint32_t ant_tutorial_progress_key = 0;
        int32_t boost_count = 0;
    };
    struct Insert {
        // The section is part of the member name here, unlike item_list in ApiAntEventinfo, so one
        // piece of generic code cannot read both by the same name.
        List<NwoItem> insert_item_list;
        List<NwoZenbel> zenbel_list;
    };
    struct Update {
        List<NwoItem> update_item_list;
        List<NwoAntMission> mission_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
        Maybe<Insert> insert;
        Maybe<Update> update;
    };

    ApiAntBattlefinish();

    Request request;
    Response* response = nullptr;
};

// Brings two lists in one reply. ApiAntOffsetranking takes the same input but returns ranking_list
// alone, which is enough when only another stretch of places is wanted.
struct ApiAntRanking : ApiCore {
    enum : int32_t { ERROR_ANT_MAINTENANCE = 101 };
    struct Request {
        uint32_t event_id = 0;
        int32_t ranking_offset = 0;  // first ranking place wanted; the score part sends 0
    };
    struct Replace {
        List<NwoAntRankingInfo> ranking_list;
        List<NwoAntRankingInfo> around_me_ranking_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiAntRanking();

    Request request;
    Response* response = nullptr;
};

// The party is optional inside an optional section, so both levels are checked before it is used.
struct ApiAntPartydetails : ApiCore {
    enum : int32_t { ERROR_ANT_MAINTENANCE = 101 };
    struct Request {
        uint32_t profile_id = 0;
    };
    struct Replace {
        Maybe<NwoAntParty> party_info;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiAntPartydetails();

    Request request;
    Response* response = nullptr;
};

// Sets up a battle before ApiAntBattlestart. Its reply supplies the battle_id that the later
// requests send.
struct ApiAntSetbattledata : ApiCore {
    enum : int32_t { ERROR_OUT_OF_TERM_EVENT = 1, ERROR_ANT_MAINTENANCE = 101, ERROR_DATE_HAS_BEEN_CHANGED = 3001 };
    struct Request {
        // A zero-based index needs one added: index 2 is sent as 3. The initial 0 names no party.
        int32_t party_id = 0;             // party number from 1
        int32_t bonus_card_id = 0;
        int32_t course_id = 0;
        int32_t start_side_priority = 0;  // 1 law, 2 chaos
        int32_t boost_count = 0;
    };
    struct Replace {
        int32_t battle_id = 0;
        List<NwoAntBonusCard> bonus_card_list;
        Maybe<NwoAntParty> own_party;
        Maybe<NwoAntParty> enemy_party;
        // Keep this until the battle ends, because the log in ApiAntBattlefinish is scrambled with
        // the battle's key. A resumed battle gets its key from ApiAntRestartbattle.
        int32_t encrypt_key = 0;
        int32_t using_party_number_ant = 0;
    };
    struct Update {
        Maybe<NwoUser> user_data;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
        Maybe<Update> update;
    };

    ApiAntSetbattledata();

    Request request;
    Response* response = nullptr;
};

// The reply spells its key tutorial_antprogress_key, while ApiAntEventinfo and ApiAntBattlefinish
// use ant_tutorial_progress_key, so code that follows the progress reads both names.
struct ApiAntTutorialprogress : ApiCore {
    enum : int32_t { ERROR_ANT_MAINTENANCE = 101 };
    struct Request {
        uint32_t ant_progress_id = 0;
    };
    struct Replace {
        uint32_t tutorial_antprogress_key = 0;
        Maybe<NwoItem> tutorial_reward_item;
    };
    struct Insert {
        List<NwoItem> insert_item_list;
    };
    struct Update {
        List<NwoItem> update_item_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
        Maybe<Insert> insert;
        Maybe<Update> update;
    };

    ApiAntTutorialprogress();

    Request request;
    Response* response = nullptr;
};

// Needs no id from the caller; the reply tells which battle goes on and brings parties, bonus
// cards and key as ApiAntSetbattledata does.
struct ApiAntRestartbattle : ApiCore {
    enum : int32_t { ERROR_OUT_OF_TERM_EVENT = 1, ERROR_ANT_MAINTENANCE = 101 };
    struct Replace {
        int32_t battle_id = 0;
        List<NwoAntBonusCard> bonus_card_list;
        Maybe<NwoAntParty> own_party;
        Maybe<NwoAntParty> enemy_party;
        int32_t encrypt_key = 0;
        int32_t boost_count = 0;
        Maybe<NwoAntEventInfo> ant_event_info;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiAntRestartbattle();

    Response* response = nullptr;
};

struct ApiAntOffsetranking : ApiCore {
    enum : int32_t { ERROR_ANT_MAINTENANCE = 101 };
    struct Request {
        uint32_t event_id = 0;
        int32_t ranking_offset = 0;
    };
    struct Replace {
        List<NwoAntRankingInfo> ranking_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiAntOffsetranking();

    Request request;
    Response* response = nullptr;
};

// Has no event_id, unlike ApiAntSeasonrankerlist, which asks about a single event. Both lists hold
// NwoAntRanker, so the same code can show either.
struct ApiAntChampionlist : ApiCore {
    enum : int32_t { ERROR_ANT_MAINTENANCE = 101 };
    struct Replace {
        List<NwoAntRanker> successive_champion_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiAntChampionlist();

    Response* response = nullptr;
};

struct ApiAntSeasonrankerlist : ApiCore {
    enum : int32_t { ERROR_ANT_MAINTENANCE = 101 };
    struct Request {
        uint32_t event_id = 0;
    };
    struct Replace {
        List<NwoAntRanker> ranking_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiAntSeasonrankerlist();

    Request request;
    Response* response = nullptr;
};

// Response is plain ResponseCore, so there is no section to read and the caller updates its own
// course state.
struct ApiAntCourseretire : ApiCore {
    enum : int32_t { ERROR_OUT_OF_TERM_EVENT = 1 };
    using Response = ResponseCore;

    ApiAntCourseretire();

    Response* response = nullptr;
};

struct ApiAntBattlecancel : ApiCore {
    // The separate value 2 lets the caller tell a missing battle from an event that is over.
    enum : int32_t { ERROR_OUT_OF_TERM_EVENT = 1, ERROR_NOT_EXIST_BATTLE = 2 };
    struct Request {
        int32_t battle_id = 0;
    };
    using Response = ResponseCore;

    ApiAntBattlecancel();

    Request request;
    Response* response = nullptr;
};

}  // namespace Orvane
