// Raids on Morva.
#pragma once

#include "net/ApiCore.h"
#include "net/records/Item.h"
#include "net/records/Notice.h"
#include "net/records/Party.h"
#include "net/records/Player.h"
#include "net/records/Quest.h"
#include "net/records/Raid.h"
#include "net/records/Unit.h"

namespace Orvane {

// Shows the shape the calls share: nested structs for what goes out and comes back, a request held
// by value and ready to be filled, and a response pointer that starts out null. Each section of
// the response is a Maybe, so a reader tests the pointer, then the section, then any Maybe inside
// it, for example response, replace and raid_event_info in that order.
struct ApiRaidGeteventinfo : ApiCore {
    // The enum sits inside the struct, so its names are local and the same name can have another
    // number in another call. ERROR_CHARACTER_POSSESSION_LIMIT is 4 in ApiRaidCreatemorva, 7 in
    // ApiRaidBattlestart and 2 in ApiRaidSupportlist. Compare a code only with the enum of the
    // call that returned it.
    enum : int32_t { ERROR_OUT_OF_TERM_EVENT = 1, ERROR_DATE_HAS_BEEN_CHANGED = 3001 };
    struct Request {
        bool is_tutorial = false;
    };
    struct Replace {
        Maybe<NwoRaidEventInfo> raid_event_info;
        List<NwoRaidPlateInfo> normal_morva_list;
        List<NwoRaidPlateInfo> rescue_morva_list;
        Maybe<NwoRaidRankingInfo> raid_ranking_info;
        Maybe<NwoRaidPlateInfo> transform_morva_data;
        Maybe<NwoMorvaCreatorData> creator_result;
        List<NwoMorvaSuppressionData> entrant_result;
        // The total and suppression scores are 64-bit while the creator score is 32-bit. Keep the
        // wider type when passing them on: 3000000000 fits an int64_t but lies past the int32_t
        // limit of 2147483647.
        int64_t total_score = 0;
        int32_t creator_score = 0;
        int64_t suppression_score = 0;
        bool is_complete_suppression_bonus = false;
        int32_t total_stage_rank_exp = 0;
        // The finish and quick replies have before_stage_rank_exp in this place, so code shared
        // between the replies cannot read one member for all of them.
        int32_t before_stage_rank = 0;
        bool exist_previewhistory = false;
        // A Maybe can be absent, whereas a list such as banner_list is merely empty, so the two
        // need different tests.
        Maybe<NwoRaidDailyBuff> raid_daily_buff;
        Maybe<NwoMorvaRankingRewardNotice> creator_ranking_reward_notice;
        Maybe<NwoMorvaRankingRewardNotice> suppression_ranking_reward_notice;
        List<NwoBanner> banner_list;
        List<NwoRaidSpecialMission> special_mission_list;
        // The shop and gacha ids are plain numbers, so an id that was never set reads as 0.
        uint32_t event_shop_id = 0;
        uint32_t event_gacha_id = 0;
        bool is_weekly_mission = false;
    };
    struct Insert {
        List<NwoItem> item_list;
        List<NwoSymbol> symbol_list;
        List<uint32_t> known_symbol_id_list;
        List<NwoZenbel> zenbel_list;
    };
    struct Update {
        List<NwoItem> item_list;
        List<NwoRaidSpecialMission> special_mission_list;
    };
    // The sections are optional one by one: a null insert says nothing about whether update is
    // there.
    struct Response : ResponseCore {
        Maybe<Replace> replace;
        Maybe<Insert> insert;
        Maybe<Update> update;
    };

    ApiRaidGeteventinfo();

    Request request;
    Response* response = nullptr;
};

struct ApiRaidCreatemorva : ApiCore {
    // Four codes deal with possession limits: characters, symbols, both together, and zenbels.
    // Code that reacts to any full store has to accept 4, 5, 6 and 7, because the combined case
    // has its own number and is not reported as 4 or 5.
    enum : int32_t {
        ERROR_OUT_OF_TERM_EVENT = 1,
        ERROR_ALREADY_TRANSFORM = 2,
        ERROR_SHORTAGE_OF_MORVACORE = 3,
        ERROR_CHARACTER_POSSESSION_LIMIT = 4,
        ERROR_SYMBOL_POSSESSION_LIMIT = 5,
        ERROR_CHARACTER_AND_SYMBOL_POSSESSION_LIMIT = 6,
        ERROR_ZENBEL_POSSESSION_LIMIT = 7,
        ERROR_DATE_HAS_BEEN_CHANGED = 3001
    };
    struct Request {
        int32_t main_core_user_character_id = 0;          // server id of the starting side's first member
        // The position in the list is the slot, which is why empty slots are sent as 0 and not
        // dropped. With ids 11 and 13 in the first and third of three slots the list is 11, 0, 13;
        // without the 0, id 13 would move to the second slot. The same goes for the chaos list.
        List<int32_t> law_core_user_character_id_list;    // server id per slot, 0 for an empty slot
        List<int32_t> chaos_core_user_character_id_list;  // server id per slot, 0 for an empty slot
        bool is_tutorial = false;
    };
    struct Replace {
        Maybe<NwoRaidPlateInfo> transform_morva_data;
        // Neither key is wrapped in a Maybe, so one that was not given reads as 0.
        int64_t tutorial_progress_key = 0;
        int64_t tutorial_progress_key2 = 0;
    };
    struct Update {
        List<NwoRaidSpecialMission> special_mission_list;
        List<NwoItem> item_list;
    };
    struct Insert {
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

    ApiRaidCreatemorva();

    Request request;
    Response* response = nullptr;
};

// Opens a battle: the request picks the morva, the party and an optional support character, and
// the reply brings the members, the battle data and the stamina values. The finish and retire
// requests have no morva or battle id member of their own beside the battle log, so the caller has
// to keep track of which battle is running.
struct ApiRaidBattlestart : ApiCore {
    enum : int32_t {
        ERROR_OUT_OF_TERM_EVENT = 1,
        ERROR_MORVA_ALREADY_FINISHED_ACTIVITY_TIME = 2,
        ERROR_ALREADY_MORVA_DEFEATED = 3,
        ERROR_LACK_OF_RAID_STAMINA = 4,
        ERROR_FULL_OF_PEOPLE = 5,
        ERROR_INVALID_PARTY = 6,
        ERROR_CHARACTER_POSSESSION_LIMIT = 7,
        ERROR_SYMBOL_POSSESSION_LIMIT = 8,
        ERROR_CHARACTER_AND_SYMBOL_POSSESSION_LIMIT = 9,
        ERROR_ZENBEL_POSSESSION_LIMIT = 10,
        ERROR_DATE_HAS_BEEN_CHANGED = 3001,
        ERROR_RETRANS_KEY = 4001
    };
    struct Request {
        // The sign extension shows once the top bit of the 32 is set: 0x80000001 goes out as
        // -2147483647 and not as 2147483649. Widening through an unsigned type would therefore
        // send a different number.
        int64_t morva_id = 0;             // a 32-bit id, sign-extended
        int32_t attack_type = 0;          // 1 own discovery list, 2 relief list
        int32_t party_no = 0;
        int32_t support_profile_id = 0;   // 0: no support character
        int32_t support_element = 0;      // element of the chosen support character; 0 when none
        int32_t start_side_priority = 0;  // the current party's starting side: 1 law, 2 chaos
    };
    struct Replace {
        Maybe<NwoMorvaDetailInfo> battle_morva_data;
        Maybe<NwoParty> morva_battle_member_list;
        Maybe<NwoSupportCharacter> morva_support_member;
        uint32_t raid_battle_id = 0;
        int32_t using_party_number_raid = 0;
    };
    struct Update {
        // Take the stamina and its change time over together. Storing just one would pair a new
        // amount with an old time, or the reverse.
        int32_t raid_stamina = 0;
        int32_t raid_stamina_last_change_time = 0;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
        Maybe<Update> update;
    };

    ApiRaidBattlestart();

    Request request;
    Response* response = nullptr;
};

// Reports the outcome of a battle and brings back scores, drops and changed player data. The three
// sections are independent, so a full update of the local state has to go through replace, update
// and insert.
struct ApiRaidBattlefinish : ApiCore {
    enum : int32_t { ERROR_OUT_OF_TERM_EVENT = 1 };
    struct Request {
        // Two values stand for a defeat, so the test for a lost battle is result_type != 0. As 0
        // is also the default, a request in which this is left unset reports a win.
        int32_t result_type = 0;  // 0 won, 1 lost by deadline turn, 2 lost otherwise
        int32_t main_core_damage = 0;
        int32_t sub_law_core_damage = 0;
        int32_t sub_chaos_core_damage = 0;
        // Held as a value of its own: the struct does not derive it from the three core damages,
        // so the sender sets all four.
        int32_t damage_total = 0;
        int32_t elapsed_turn_count = 0;
        int32_t law_party_defeated_num = 0;
        int32_t chaos_party_defeated_num = 0;
        Maybe<NwoRaidLog> battle_log;
    };
    struct Replace {
        int32_t attack_score = 0;
        int64_t total_score = 0;
        int64_t suppression_score = 0;
        int32_t total_stage_rank_exp = 0;
        int32_t before_stage_rank_exp = 0;
        List<NwoItem> drop;
        Maybe<NwoUserProfile> user_profile;
        Maybe<NwoMorvaRescueData> rescue_data;
        List<NwoItem> bond_reward_list;
        List<NwoCharacterGetBondPoint> character_get_bond_point_list;
        // A single Maybe and not a list, matching the single support_profile_id of the start
        // request. Test it for null before use.
        Maybe<NwoCharacterGetBondPoint> support_character_get_bond_point;
        Maybe<NwoSupportUserSimple> support_user_data;
        List<NwoZenbelMeterConsumeResult> zenbel_meter_consume_result;
        int32_t bonus_score = 0;
    };
    struct Update {
        Maybe<NwoUser> user_data;
        List<NwoCharacter> character_list;
        List<NwoCharacterBase> character_base_list;
        List<NwoItem> item_list;
    };
    struct Insert {
        // Update has a character_base_list and an item_list with the same element types. In these
        // structs only the section tells the entries apart, so do not merge the lists before
        // handling them.
        List<NwoCharacterBase> character_base_list;
        List<NwoItem> item_list;
        List<NwoSymbol> symbol_list;
        List<NwoQuestInfo> quest_list;
        List<uint32_t> known_symbol_id_list;
        // These ids are signed while those of known_symbol_id_list are unsigned, so the two lists
        // have different types and need a conversion to share code.
        List<int32_t> release_id_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
        Maybe<Update> update;
        Maybe<Insert> insert;
    };

    ApiRaidBattlefinish();

    Request request;
    Response* response = nullptr;
};

// Takes a list, so several targets can go out in one call. Response is an alias of ResponseCore
// here, which keeps the name Response valid in each call type even where there are no sections to
// read.
struct ApiRaidMorvarescue : ApiCore {
    // Codes 1 to 3 agree with those of ApiRaidBattlestart, but 4 does not: here it is the rescue
    // limit, there it is the lack of stamina.
    enum : int32_t {
        ERROR_OUT_OF_TERM_EVENT = 1,
        ERROR_MORVA_ALREADY_FINISHED_ACTIVITY_TIME = 2,
        ERROR_ALREADY_MORVA_DEFEATED = 3,
        ERROR_RESCUE_COUNT_UPPER_LIMIT = 4
    };
    struct Request {
        List<NwoMorvaRescueTarget> target_data_list;
    };
    using Response = ResponseCore;

    ApiRaidMorvarescue();

    Request request;
    Response* response = nullptr;
};

struct ApiRaidMorvahistory : ApiCore {
    enum : int32_t { ERROR_OUT_OF_TERM_EVENT = 1 };
    struct Request {
        int64_t morva_id = 0;
    };
    struct Replace {
        List<NwoMorvaHistory> log_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiRaidMorvahistory();

    Request request;
    Response* response = nullptr;
};

// Has no request member, so generic code cannot rely on one. The possession limits are among the
// errors of this call too, so a caller may have to deal with a full store on fetching the list,
// before a battle is started.
struct ApiRaidSupportlist : ApiCore {
    enum : int32_t {
        ERROR_OUT_OF_TERM_EVENT = 1,
        ERROR_CHARACTER_POSSESSION_LIMIT = 2,
        ERROR_SYMBOL_POSSESSION_LIMIT = 3,
        ERROR_CHARACTER_AND_SYMBOL_POSSESSION_LIMIT = 4,
        ERROR_ZENBEL_POSSESSION_LIMIT = 5,
        ERROR_DATE_HAS_BEEN_CHANGED = 3001
    };
    struct Replace {
        List<NwoSupportUser> support_user_list;
        // This time is 64-bit, unlike the 32-bit raid_stamina_last_change_time of the start reply;
        // do not narrow it to match.
        int64_t last_lottery_at = 0;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiRaidSupportlist();

    Response* response = nullptr;
};

// Declares no error numbers of its own. The reply mixes ranking lines with the player's own
// scores, ranks and results, and may also bring item changes in Insert and Update, so it is more
// than a read for display.
struct ApiRaidRanking : ApiCore {
    struct Request {
        uint32_t morva_event_id = 0;
    };
    struct Replace {
        Maybe<NwoRaidEventInfo> raid_event_info;
        int64_t total_score = 0;
        int32_t creator_score = 0;
        int64_t suppression_score = 0;
        int32_t my_creator_rank = 0;
        int32_t my_suppression_rank = 0;
        List<NwoMorvaRankingReward> creator_ranking_reward;
        List<NwoMorvaRankingReward> suppression_ranking_reward;
        List<NwoRaidRankingInfo> creator_ranking;
        List<NwoRaidRankingInfo> suppression_ranking;
        // The around-me lines have the same element type as the two main rankings but arrive in
        // lists of their own, one for each ranking.
        List<NwoRaidRankingInfo> around_me_creator_ranking;
        List<NwoRaidRankingInfo> around_me_suppression_ranking;
        Maybe<NwoMorvaCreatorData> creator_result;
        List<NwoMorvaSuppressionData> entrant_result;
    };
    struct Insert {
        List<NwoItem> item_list;
        List<NwoSymbol> symbol_list;
        List<uint32_t> known_symbol_id_list;
    };
    struct Update {
        List<NwoItem> item_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
        Maybe<Insert> insert;
        Maybe<Update> update;
    };

    ApiRaidRanking();

    Request request;
    Response* response = nullptr;
};

// Fetches ranking lines from a given offset. Own ranks, scores and rewards are not in this reply;
// they come with ApiRaidRanking.
struct ApiRaidOffsetranking : ApiCore {
    struct Request {
        uint32_t morva_event_id = 0;
        // The default 0 is neither of the two types, so this has to be set before sending.
        int32_t ranking_type = 0;  // MorvaRankingTypeCreator 1 or MorvaRankingTypeSuppression 2
        int32_t ranking_offset = 0;
    };
    struct Replace {
        List<NwoRaidRankingInfo> creator_ranking;
        List<NwoRaidRankingInfo> suppression_ranking;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiRaidOffsetranking();

    Request request;
    Response* response = nullptr;
};

// Has neither a request nor reply sections: making the call is the whole message.
struct ApiRaidMorvapreviewfinish : ApiCore {
    enum : int32_t { ERROR_OUT_OF_TERM_EVENT = 1 };
    using Response = ResponseCore;

    ApiRaidMorvapreviewfinish();

    Response* response = nullptr;
};

// Ends a battle without a result_type; process says in which way it was given up. The reply has no
// sections, so no scores or items come back from a retreat.
struct ApiRaidBattleretire : ApiCore {
    enum : int32_t { ERROR_OUT_OF_TERM_EVENT = 1 };
    struct Request {
        Maybe<NwoRaidLog> battle_log;          // the raid battle log; null when sent from the start-up sequence
        // The default 0 is neither of the two values, so this must be set. With 4 the six counters
        // below can be left at their defaults, since they are sent as 0 in that case anyway.
        int32_t process = 0;                   // 3 resigned in battle, 4 declined to resume
        int32_t main_core_damage = 0;          // as in the finish; 0 with process 4
        int32_t sub_law_core_damage = 0;       // as in the finish; 0 with process 4
        int32_t sub_chaos_core_damage = 0;     // as in the finish; 0 with process 4
        int32_t elapsed_turn_count = 0;        // as in the finish; 0 with process 4
        int32_t law_party_defeated_num = 0;    // as in the finish; 0 with process 4
        int32_t chaos_party_defeated_num = 0;  // as in the finish; 0 with process 4
    };
    using Response = ResponseCore;

    ApiRaidBattleretire();

    Request request;
    Response* response = nullptr;
};

// Returns log lines of the same type as ApiRaidMorvahistory, but takes no morva id.
// transform_morva_data also comes with the event information and with the creation reply.
struct ApiRaidMorvapreviewhistory : ApiCore {
    enum : int32_t { ERROR_OUT_OF_TERM_EVENT = 1 };
    struct Replace {
        List<NwoMorvaHistory> log_list;
        int32_t target_suppression_bonus = 0;
        List<NwoMorvaCreateTreasure> morva_treasure_list;
        Maybe<NwoRaidPlateInfo> transform_morva_data;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiRaidMorvapreviewhistory();

    Response* response = nullptr;
};

// The record lies behind three checks: the response pointer, its replace section and the record
// itself can each be null.
struct ApiRaidRecord : ApiCore {
    enum : int32_t { ERROR_OUT_OF_TERM_EVENT = 1 };
    struct Replace {
        Maybe<NwoRaidRecord> record;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiRaidRecord();

    Response* response = nullptr;
};

// Handles a list of morva with one party in a single call. The reply combines the scores, drops
// and player changes of a finish reply with the party number that otherwise comes with a start
// reply.
struct ApiRaidQuick : ApiCore {
    // The numbers differ from the start call although the names agree: lack of stamina is 2 here
    // and 4 there, an invalid party 3 here and 6 there. Only 3001 and 4001 keep their meaning
    // between the two, along with 1.
    enum : int32_t {
        ERROR_OUT_OF_TERM_EVENT = 1,
        ERROR_LACK_OF_RAID_STAMINA = 2,
        ERROR_INVALID_PARTY = 3,
        ERROR_CHARACTER_POSSESSION_LIMIT = 4,
        ERROR_SYMBOL_POSSESSION_LIMIT = 5,
        ERROR_CHARACTER_AND_SYMBOL_POSSESSION_LIMIT = 6,
        ERROR_SHORTAGE_OF_ITEM = 7,
        ERROR_ZENBEL_POSSESSION_LIMIT = 8,
        ERROR_DATE_HAS_BEEN_CHANGED = 3001,
        ERROR_RETRANS_KEY = 4001
    };
    struct Request {
        // The elements are NwoQuickMorva records and not bare ids, whatever the name says, so a
        // list of integers cannot be assigned.
        List<NwoQuickMorva> morva_id_list;
        int32_t party_no = 0;
    };
    struct Replace {
        int32_t attack_score = 0;
        int64_t total_score = 0;
        int64_t suppression_score = 0;
        int32_t total_stage_rank_exp = 0;
        int32_t before_stage_rank_exp = 0;
        List<NwoItem> drop;
        Maybe<NwoUserProfile> user_profile;
        List<NwoItem> bond_reward_list;
        List<NwoCharacterGetBondPoint> character_get_bond_point_list;
        // Named as a list but declared as one optional record: test it for null instead of looping
        // over it.
        Maybe<NwoMorvaBattleRejectionInfo> rejection_list;
        List<NwoZenbelMeterConsumeResult> zenbel_meter_consume_result;
        int32_t bonus_score = 0;
        int32_t using_party_number_raid = 0;
    };
    struct Update {
        Maybe<NwoUser> user_data;
        List<NwoCharacter> character_list;
        List<NwoCharacterBase> character_base_list;
        List<NwoItem> item_list;
    };
    struct Insert {
        List<NwoCharacterBase> character_base_list;
        List<NwoItem> item_list;
        List<NwoSymbol> symbol_list;
        List<NwoQuestInfo> quest_list;
        List<uint32_t> known_symbol_id_list;
        List<int32_t> release_id_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
        Maybe<Update> update;
        Maybe<Insert> insert;
    };

    ApiRaidQuick();

    Request request;
    Response* response = nullptr;
};

// Both lists hold NwoRaidRanker entries, not the NwoRaidRankingInfo of the ranking calls, so
// display code for those lines does not fit here without a conversion.
struct ApiRaidChampionlist : ApiCore {
    struct Replace {
        List<NwoRaidRanker> creator_champion_list;
        List<NwoRaidRanker> suppression_champion_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiRaidChampionlist();

    Response* response = nullptr;
};

// Asks for one ranking of one event. The reply has a single list and does not repeat the type, so
// the caller has to remember which ranking_type it sent in order to label the lines correctly. As
// in ApiRaidOffsetranking, the default 0 is not a valid type.
struct ApiRaidSeasonrankerlist : ApiCore {
    struct Request {
        uint32_t event_id = 0;
        int32_t ranking_type = 0;  // MorvaRankingTypeCreator 1 or MorvaRankingTypeSuppression 2
    };
    struct Replace {
        List<NwoRaidRanker> ranking_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiRaidSeasonrankerlist();

    Request request;
    Response* response = nullptr;
};

}  // namespace Orvane
