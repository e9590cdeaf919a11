// Raids on Morva.
#pragma once

#include "net/records/Item.h"
#include "net/records/Player.h"
#include "net/records/Quest.h"

namespace Orvane {

struct NwoRaidEventInfo {
    int32_t event_id = 0;
    Text event_name = "";
    int32_t state = 0;
    int64_t end_date = 0;
};

// The two flg_ fields are integers, unlike the bool flags of other records, and stand beside real
// counts. Test them against 0 and do not add them up with the counts.
struct NwoRaidNotice {
    uint32_t event_id = 0;
    int32_t event_state = 0;
    int64_t end_date = 0;
    int32_t rescue_count = 0;
    int32_t flg_creator_result = 0;
    int32_t entrant_result_count = 0;
    int32_t flg_ranking_result = 0;
};

struct NwoRaidPlateInfo {
    int32_t morva_id = 0;
    int32_t sort_id = 0;
    int64_t end_date = 0;
    int32_t current_room_people = 0;
    int32_t defeated_characters_count = 0;
    int32_t total_turn = 0;
    Text creator_name = "";
    int32_t is_attack = 0;
    Text rescue_name = "";
    // May be absent, and the core parameters inside it may be absent too. Reading the main core's
    // hp therefore takes two checks: detail_info first, then main_core_param.
    Maybe<NwoMorvaDetailInfo> detail_info;
};

struct NwoRaidLog {
    Maybe<NwoBattleLogBase> battle_base;
    // Each core has its own turn number. The three start at 0, so 0 is also what a reader sees
    // when nothing was written.
    int32_t maincore_pass_gline_turn = 0;
    int32_t subcore_a_pass_gline_turn = 0;
    int32_t subcore_b_pass_gline_turn = 0;
};

// Declared ahead of NwoRaidDailyBuff because that struct's detail_list names this type.
struct NwoRaidDailyBuffDetail {
    uint32_t param = 0;
    uint32_t coefficient = 0;
};

struct NwoRaidDailyBuff {
    uint32_t group_id = 0;
    uint32_t is_event = 0;
    uint32_t army = 0;
    uint32_t element = 0;
    List<NwoRaidDailyBuffDetail> detail_list;
    // The buff has its own param and coefficient besides those in detail_list. These two are
    // signed and the ones in the details are unsigned, so take care when code handles both.
    int32_t param = 0;
    int32_t coefficient = 0;
};

struct NwoRaidSpecialMission {
    uint32_t uid = 0;
    uint32_t group_id = 0;
    uint32_t mission_id = 0;
    uint32_t type = 0;
    List<uint32_t> conditions;
    // progress and target_value are both unsigned, so target_value - progress wraps to a huge
    // number once progress passes the target. Compare them before subtracting.
    uint32_t target_value = 0;
    uint32_t reward_item_id = 0;
    uint32_t reward_item_num = 0;
    uint32_t init_level = 0;
    uint32_t init_reality = 0;
    uint32_t message = 0;
    uint32_t progress = 0;
    uint32_t state = 0;
    int64_t received_at = 0;
};

struct NwoRaidRecord {
    int32_t morva_create_count = 0;
    int32_t max_break_character_count = 0;
    int32_t total_break_character_count = 0;
    int32_t create_morva_type_count = 0;
    int32_t break_morva_count = 0;
    int32_t max_damage = 0;
    // This count is 64-bit while its neighbours are 32-bit, so do not copy it into an int32_t with
    // the others.
    int64_t total_battle_participation_count = 0;
    int32_t rescue_count = 0;
};

struct NwoRaidRanker {
    Text player_name = "";
    uint32_t avator_character_id = 0;  // avatar character uid
    uint32_t season_id = 0;
    uint32_t season_num = 0;
    int64_t ranking_confirm_date = 0;
    int64_t score = 0;
    uint32_t rank = 0;
};

struct NwoRaidRankingInfo {
    uint32_t profile_id = 0;
    int64_t score_point = 0;
    int32_t raid_rank = 0;
    int32_t score_rank = 0;
    // Optional, so a ranking row can stand without a profile; profile_id above is still there to
    // identify the player.
    Maybe<NwoFriendProfile> friend_profile;
};

struct NwoMorvaCreatorData {
    List<NwoItem> drop;
    // score is 32-bit here but 64-bit in NwoMorvaSuppressionData, so code that serves both kinds
    // of result should use the wider type.
    int32_t score = 0;
    int32_t defeated_num = 0;
    int32_t survival_time = 0;
    int32_t total_turn = 0;
    Text creator_user_name = "";
    int32_t morva_rank = 0;
    uint32_t morva_character_id = 0;  // Morva character uid
};

struct NwoDamageRankData {
    int32_t rank = 0;
    Text name = "";
    int32_t damage = 0;
    // An integer used as a flag; it marks the reader's own row, so that row need not be found by
    // comparing names, which may repeat.
    int32_t is_myself = 0;
};

struct NwoMorvaSuppressionData {
    List<NwoItem> drop;
    List<NwoItem> boost_item;
    // score and bonus_score are stored apart, and nothing in the struct adds them or checks
    // whether one already includes the other.
    int64_t score = 0;
    int64_t bonus_score = 0;
    List<NwoDamageRankData> damage_ranking;
    Text creator_user_name = "";
    int32_t morva_rank = 0;
    uint32_t morva_character_id = 0;  // Morva character uid
};

struct NwoMorvaCreateTreasure {
    int32_t suppression_count = 0;
    int32_t treasure_box = 0;
    uint32_t reward_id = 0;
    int32_t reward_num = 0;
};

struct NwoMorvaHistory {
    int32_t message_id = 0;
    int64_t speech_date = 0;
    // Tag values are text, while preview_info below maps its keys to integers, so the two maps
    // cannot be read by the same code without a conversion.
    Map<std::string, Text> text_tag_info;
    Map<std::string, int32_t> preview_info;
};

// Has the same three fields as NwoRodSeasonBattleRewardData but is a separate type, so a change to
// one does not reach the other.
struct NwoMorvaRankingRewardData {
    Maybe<NwoItem> reward;
    int32_t level = 0;
    int32_t rarelity = 0;
};

// One reward list serves the whole band of ranks between the two numbers, so a rank is matched by
// range and not by equality.
struct NwoMorvaRankingReward {
    int32_t rankStartNumber = 0;
    int32_t rankEndNumber = 0;
    List<NwoMorvaRankingRewardData> reward;
};

struct NwoMorvaRankingRewardNotice {
    int32_t rank = 0;
    int64_t score_point = 0;
    int64_t event_start_date = 0;
    int64_t event_end_date = 0;
    List<NwoMorvaRankingRewardData> reward;
};

struct NwoMorvaRescueProfile {
    uint32_t profile_id = 0;
    Text name = "";
    int32_t rank = 0;
    uint32_t avator_character_id = 0;  // avatar character uid
    int32_t morva_rank = 0;
    int64_t last_login_at = 0;
};

struct NwoMorvaRescueGuildData {
    uint32_t guild_id = 0;
    uint32_t picture_id = 0;
    uint32_t frame_id = 0;
    uint32_t frame_param_1 = 0;
    uint32_t frame_param_2 = 0;
    Text guild_name = "";
    int32_t membership = 0;
    int32_t active_hours_type = 0;
    int32_t play_style_type = 0;
    int32_t event_type = 0;
};

// Friends or other players and guilds come in two lists of different row types. The request time
// belongs to the record as a whole and not to a single row.
struct NwoMorvaRescueData {
    List<NwoMorvaRescueProfile> rescue_profile_list;
    List<NwoMorvaRescueGuildData> guild_rescue_data_list;
    int64_t last_rescue_request_at = 0;
};

struct NwoMorvaRescueTarget {
    int32_t rescue_type = 0;        // 0 friends, 1 guild members, 2 random players
    // Check the list for null before walking it: a request with rescue_type 2 has no ids to give,
    // and null is how that is expressed.
    List<uint32_t> target_id_list;  // null for random players
};

struct NwoQuickMorva {
    // 64-bit here but 32-bit in NwoRaidPlateInfo, so moving an id from this record to a plate
    // narrows it.
    int64_t morva_id = 0;
    bool is_rescue = false;
};

struct NwoMorvaRejection {
    int32_t morva_type = 0;
    int32_t morva_rank = 0;
};

struct NwoMorvaBattleRejectionInfo {
    List<NwoMorvaRejection> morva_rejection_list;
    int32_t before_refund_raid_stamina = 0;
    int32_t refund_raid_stamina = 0;
    // Separate from the stamina refund above, so this can be absent while refund_raid_stamina
    // holds a value.
    Maybe<NwoItem> refund_item;
};

}  // namespace Orvane
