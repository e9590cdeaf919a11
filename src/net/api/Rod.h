// The guild league.
#pragma once

#include "net/ApiCore.h"
#include "net/records/Boost.h"
#include "net/records/Item.h"
#include "net/records/Notice.h"
#include "net/records/Party.h"
#include "net/records/Rod.h"

namespace Orvane {

// Needs no request and brings the whole state of the league in one reply. Most of the records are
// separate Maybes, so having event_info does not mean that a party, a guild or an opponent is
// there as well.
struct ApiRodEventinfo : ApiCore {
    enum : int32_t { ERROR_DATE_HAS_BEEN_CHANGED = 3001 };
    struct Insert {
        List<NwoItem> insert_item_list;
    };
    struct Update {
        List<NwoItem> update_item_list;
    };
    struct Replace {
        // Test each of these four on its own; opponent_guild_info in particular can be null while
        // guild_info is set.
        Maybe<NwoRodEventInfo> event_info;
        Maybe<NwoRodPartyBase> party_info;
        Maybe<NwoRodGuildInfo> guild_info;
        Maybe<NwoRodGuildInfo> opponent_guild_info;
        List<NwoBoostInfo> boost_list;  // not read by the client
        List<NwoBanner> banner_list;
        bool bonus_set_changed = false;
        Maybe<NwoRodRewardResult> reward_result;
        // A plain number, so a schedule that was not given reads as 0.
        uint32_t previous_schedule_id = 0;
        bool is_retired = false;
        List<uint32_t> special_character_base_id_list;
        int64_t special_character_expose_date = 0;
        List<NwoRodSeasonBattleReward> rod_season_battle_individual_reward;
        List<NwoRodSeasonBattleReward> rod_season_battle_guild_reward;
        uint32_t season_battle_individual_point = 0;
        uint32_t season_battle_guild_point = 0;
        bool season_ranking_exist = false;
        bool season_battle_result_notice_exist = false;
    };
    struct Response : ResponseCore {
        Maybe<Insert> insert;
        Maybe<Update> update;
        Maybe<Replace> replace;
    };

    ApiRodEventinfo();

    Response* response = nullptr;
};

// Takes no request and declares no error numbers. The figures are unsigned, so subtracting a
// larger one from a smaller one wraps round to a huge value instead of going negative.
struct ApiRodRecord : ApiCore {
    struct Replace {
        uint32_t victory_count = 0;
        uint32_t gain_point = 0;
        uint32_t attack_mvp_count = 0;
        uint32_t max_attack_point = 0;
        uint32_t defense_mvp_count = 0;
        uint32_t max_defense_point = 0;
        uint32_t total_mvp_count = 0;
        uint32_t max_total_point = 0;  // two underscores
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiRodRecord();

    Response* response = nullptr;
};

// Fetches the result for one schedule. The result is a Maybe inside a Maybe section, so an answer
// can arrive and still hold no result.
struct ApiRodPreviousresult : ApiCore {
    enum : int32_t { ERROR_NOT_AFFILIATION = 1 };
    struct Request {
        uint32_t schedule_id = 0;  // 0 when no event information is held
    };
    struct Replace {
        Maybe<NwoRodResult> result;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiRodPreviousresult();

    Request request;
    Response* response = nullptr;
};

// Sends the league party data together with the starting sides, and gets back the two party
// numbers and both parties. Replace and Update are separate sections, so the numbers and the
// parties have to be taken over from different places.
struct ApiRodPartyset : ApiCore {
    enum : int32_t {
        ERROR_DUPLICATED_PARTY_NUMBER = 1,
        ERROR_DUPLICATED_BONUS = 2,
        ERROR_NONEEXIST_PARTY_NUMBER = 3,
        ERROR_NONEEXIST_BONUS_NUMBER = 4
    };
    struct Request {
        Maybe<NwoRodPartyBase> update_party_info;
        // The starting sides are members of the request and not of update_party_info, so filling
        // that record alone leaves both at 0.
        int32_t attack_party_start_side_priority = 0;
        int32_t defense_party_start_side_priority = 0;
    };
    struct Replace {
        int32_t using_party_number_rod_attack = 0;
        int32_t using_party_number_rod_defence = 0;
        bool valid_attack_party = false;  // not read by the client
    };
    struct Update {
        Maybe<NwoParty> attack_party_info;
        Maybe<NwoParty> defense_party_info;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
        Maybe<Update> update;
    };

    ApiRodPartyset();

    Request request;
    Response* response = nullptr;
};

struct ApiRodGuildinfo : ApiCore {
    enum : int32_t { ERROR_NOT_AFFILIATION = 1 };
    struct Replace {
        Maybe<NwoRodGuild> guild;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiRodGuildinfo();

    Response* response = nullptr;
};

// Has the same guild record as ApiRodGuildinfo plus one for the opponent. The opponent is a Maybe
// of its own and can be null even when the own guild is present.
struct ApiRodGuildmatchinginfo : ApiCore {
    enum : int32_t { ERROR_NOT_AFFILIATION = 1 };
    struct Replace {
        Maybe<NwoRodGuild> guild;
        Maybe<NwoRodGuild> opponent_guild;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiRodGuildmatchinginfo();

    Response* response = nullptr;
};

struct ApiRodDefensepriority : ApiCore {
    enum : int32_t { ERROR_NOT_LEADER = 1, ERROR_TOO_MUCH_MEMBER = 2, ERROR_NO_SUCH_MEMBER = 3 };
    struct Request {
        // A list with the priorities 1, 2 and 0 puts two members in order and gives the third no
        // place.
        List<NwoRodDefensePriority> defense_priority_list;  // priorities count from 1; 0: none
    };
    using Response = ResponseCore;

    ApiRodDefensepriority();

    Request request;
    Response* response = nullptr;
};

// Starts a league battle. Besides both parties the reply carries the key for the log values, so
// the caller must keep it until ApiRodBattlefinish has been sent. Item changes can come back as
// well, in Insert and Update.
struct ApiRodBattlestart : ApiCore {
    // Each kind of refusal has its own number. The exercise version uses many of the same names
    // with other numbers: a beaten target is 3 here and 2 there, no attacks left is 7 here and 5
    // there.
    enum : int32_t {
        ERROR_NOT_AFFILIATION = 1,
        ERROR_ANOTHER_MEMBER_ATTACKED = 2,
        ERROR_TARGET_BEEN_ANNIHILATED = 3,
        ERROR_OWN_BEEN_ANNIHILATED = 4,
        ERROR_START_ARMY_BEEN_ANNIHILATED = 5,
        ERROR_ATTACK_PARTY_NOT_EXIST = 6,
        ERROR_NOT_REMAIN_ATTACK_COUNT = 7,
        ERROR_NOT_BATTLE_PHASE = 8,
        ERROR_RETRANS_KEY = 4001
    };
    struct Request {
        uint32_t target_user_id = 0;
        int32_t start_side_priority = 0;
    };
    struct Insert {
        List<NwoItem> insert_item_list;
    };
    struct Update {
        List<NwoItem> update_item_list;
    };
    struct Replace {
        Maybe<NwoRodParty> own_party;
        Maybe<NwoRodParty> opponent_party;
        int32_t encrypt_key = 0;
        int64_t expired_at = 0;
        uint32_t event_id = 0;  // the league event: a RodEvent table uid
    };
    struct Response : ResponseCore {
        Maybe<Insert> insert;
        Maybe<Update> update;
        Maybe<Replace> replace;
    };

    ApiRodBattlestart();

    Request request;
    Response* response = nullptr;
};

// What a battle of the league brought.
struct RodFinish {
    uint32_t defeat_count = 0;
    // The figures with _add come beside the plain ones as values of their own, so a reader does
    // not have to work out one from the other.
    uint32_t defeat_count_add = 0;
    uint32_t attack_point = 0;
    uint32_t attack_point_add = 0;
    uint32_t reward_num = 0;
    uint32_t boost_reward_num = 0;
    // Both records are optional, so the counts above can be valid while these are null.
    Maybe<NwoRodGuildMember> opponent_member_info;
    Maybe<NwoRodSeasonPoint> season_battle_point_info;
};

// Closes a battle opened by ApiRodBattlestart. The request needs the result, the opponent, the log
// and the start reply's key.
struct ApiRodBattlefinish : ApiCore {
    // ERROR_NOT_AFFILIATION is 3 here but 1 in the other league calls that have it, so the number
    // cannot be checked without knowing the call.
    enum : int32_t { ERROR_NOT_BATTLE_PHASE = 1, ERROR_TIME_LIMIT_EXPIRED = 2, ERROR_NOT_AFFILIATION = 3 };
    struct Request {
        // 0 is also the default, so a request in which the result is left unset claims a win.
        // Giving up has no value here; it is told by withdraw.
        int32_t result_type = 0;     // 0 win, 1 draw, 2 defeat
        bool withdraw = false;
        // Signed here, while target_user_id in the start request is unsigned. Ids up to 2147483647
        // convert without change.
        int32_t opponent_user_id = 0;
        Maybe<NwoRodBattleLog> log;  // values scrambled with the battle's key
        int32_t encrypt_key = 0;     // the start reply's key, sent back unchanged
    };
    using Replace = RodFinish;
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiRodBattlefinish();

    Request request;
    Response* response = nullptr;
};

// Reads battle history page by page and declares no error numbers of its own.
struct ApiRodBattlelog : ApiCore {
    struct Request {
        uint32_t schedule_id = 0;
        int32_t guild_id = 0;
        // Counting starts at 0, so a view that shows page 1 to the player has to send 0.
        int32_t page = 0;         // page index, from 0
        int32_t battle_type = 0;  // 0 all, 1 and 2 the filtered views
    };
    struct Replace {
        List<NwoRodBattleHistory> log_list;
        int32_t log_count = 0;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiRodBattlelog();

    Request request;
    Response* response = nullptr;
};

// Returns ranking lines together with the lines around the own guild. The flag in the request
// selects the season battle ranking, and the reply does not repeat it, so the caller must remember
// what it asked for.
struct ApiRodRanking : ApiCore {
    struct Request {
        int32_t ranking_offset = 0;  // 0 for the first lines
        bool season_battle_ranking = false;
    };
    struct Replace {
        List<NwoRodGuildInfo> ranking_list;
        List<NwoRodGuildInfo> around_me_ranking_list;
        int32_t season_battle_number = 0;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiRodRanking();

    Request request;
    Response* response = nullptr;
};

// Returns only ranking lines and has no season_battle_ranking flag. A request that needs the flag
// goes through ApiRodRanking, which takes an offset too.
struct ApiRodOffsetranking : ApiCore {
    struct Request {
        int32_t ranking_offset = 0;
    };
    struct Replace {
        List<NwoRodGuildInfo> ranking_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiRodOffsetranking();

    Request request;
    Response* response = nullptr;
};

// Gives up a league battle. The reply has no sections, so no points or counts come back; its two
// errors have the same numbers as in ApiRodBattlefinish.
struct ApiRodBattleretire : ApiCore {
    enum : int32_t { ERROR_NOT_BATTLE_PHASE = 1, ERROR_TIME_LIMIT_EXPIRED = 2 };
    struct Request {
        int32_t opponent_user_id = 0;
    };
    using Response = ResponseCore;

    ApiRodBattleretire();

    Request request;
    Response* response = nullptr;
};

struct ApiRodExerciseinfo : ApiCore {
    enum : int32_t { ERROR_NOT_AFFILIATION = 1 };
    struct Replace {
        List<NwoRodGuildMember> guild_member_list;
        // Both flags default to false, so read them only once the replace section is known to be
        // there; a missing section is not the same as data that has not expired.
        bool data_expired = false;
        bool reset_enabled = false;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiRodExerciseinfo();

    Response* response = nullptr;
};

// The exercise counterpart of ApiRodBattlestart. It answers with the parties and a key, but has no
// item sections, no expired_at and no event_id, so code shared between the two cannot rely on
// those.
struct ApiRodExercisebattlestart : ApiCore {
    enum : int32_t {
        ERROR_NOT_AFFILIATION = 1,
        ERROR_TARGET_BEEN_ANNIHILATED = 2,
        ERROR_OWN_BEEN_ANNIHILATED = 3,
        ERROR_START_ARMY_BEEN_ANNIHILATED = 4,
        ERROR_NOT_REMAIN_ATTACK_COUNT = 5,
        ERROR_SERVER_DATA_EXPIRES = 6,
        ERROR_OPPONENT_PARTY_MODIFIED = 7
    };
    struct Request {
        uint32_t target_user_id = 0;
        int32_t start_side_priority = 0;
    };
    struct Replace {
        Maybe<NwoRodParty> own_party;
        Maybe<NwoRodParty> opponent_party;
        int32_t encrypt_key = 0;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiRodExercisebattlestart();

    Request request;
    Response* response = nullptr;
};

// Closes an exercise. The start reply's key is still needed to scramble the log, but it is not
// sent back as it is in ApiRodBattlefinish.
struct ApiRodExercisebattlefinish : ApiCore {
    enum : int32_t { ERROR_NOT_AFFILIATION = 1, ERROR_SERVER_DATA_EXPIRES = 2, ERROR_OPPONENT_PARTY_MODIFIED = 3 };
    struct Request {
        int32_t result_type = 0;     // 0 win, 1 draw, 2 defeat
        bool withdraw = false;
        int32_t opponent_user_id = 0;
        Maybe<NwoRodBattleLog> log;  // values scrambled with the battle's key
    };
    // A struct of its own and not RodFinish: rewards and season points have no member here, so
    // code written for RodFinish does not accept it.
    struct Replace {
        uint32_t defeat_count = 0;
        uint32_t defeat_count_add = 0;
        uint32_t attack_point = 0;
        uint32_t attack_point_add = 0;
        Maybe<NwoRodGuildMember> opponent_member_info;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiRodExercisebattlefinish();

    Request request;
    Response* response = nullptr;
};

// Returns the same list type as ApiRodExerciseinfo, but without data_expired and reset_enabled, so
// those flags are not renewed by this reply.
struct ApiRodExercisereset : ApiCore {
    enum : int32_t { ERROR_NOT_AFFILIATION = 1 };
    struct Replace {
        List<NwoRodGuildMember> guild_member_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiRodExercisereset();

    Response* response = nullptr;
};

// Fetches the notices as a list, so a caller has to be ready for none or for several.
// ApiRodEventinfo has season_battle_result_notice_exist, a flag that comes without the notices
// themselves.
struct ApiRodSeasonbattleresultnotice : ApiCore {
    enum : int32_t { ERROR_NOT_AFFILIATION = 1 };
    struct Replace {
        List<NwoRodSeasonBattleResultNotice> notice_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiRodSeasonbattleresultnotice();

    Response* response = nullptr;
};

}  // namespace Orvane
