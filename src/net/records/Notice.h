// Presents, achievements and notices.
#pragma once

#include "net/records/Item.h"
#include "net/records/Unit.h"

namespace Orvane {

// Plain data records for what the player is told or given: presents, achievements, missions, login
// bonuses and banners. NwoPresent wraps its item in Maybe and keeps levels for characters, symbols
// and Zenbel in separate fields. NwoPresentHistory wraps a whole present and adds the time of
// receipt. Progress is stored as a count beside its threshold or target, leaving the comparison to
// the reader.
struct NwoPresent {
    uint32_t present_id = 0;
    Maybe<NwoItem> present_item;
    int32_t character_level = 0;
    int32_t character_rarelity = 0;
    int32_t symbol_level = 0;
    List<NwoSymbolOptionBonus> symbol_option_bonus_list;
    int32_t zenbel_level = 0;
    Text message = "";
    int64_t distribution_date = 0;
    bool is_new = false;
};

struct NwoPresentHistory {
    Maybe<NwoPresent> present_data;
    int64_t receipt_date = 0;
};

struct NwoAchievement {
    uint32_t achievement_id = 0;
    uint32_t state = 0;
    uint32_t progress = 0;
    // Zero by default, so progress >= threshold already holds for an empty record. Do not take
    // that test alone as proof of completion.
    uint32_t threshold = 0;
    Map<std::string, Text> text_tag_info;
    int64_t challenge_time_limit = 0;
    int64_t receipt_time_limit = 0;
    int64_t received_time = 0;
    bool is_new = false;
};

struct NwoBoardMission {
    uint32_t uid = 0;
    // Ties the mission to the NwoBoardMissionNotice with the same group_id.
    uint32_t group_id = 0;
    uint32_t mission_id = 0;
    uint32_t condition_category = 0;
    List<uint32_t> conditions;
    uint32_t target_value = 0;
    uint32_t is_numerator = 0;  // 1: bare count with unit_type's unit; 0: progress over target
    uint32_t unit_type = 0;     // unit of the shown count (used only when is_numerator is 1)
    uint32_t reward_item_id = 0;
    uint32_t reward_item_num = 0;
    uint32_t init_level = 0;
    uint32_t init_rarity = 0;
    // A number, not the text itself, which has its own field below.
    uint32_t message = 0;
    Text message_str = "";
    uint32_t progress = 0;
    uint32_t state = 0;
    int64_t received_at = 0;
    uint32_t translation = 0;   // kind of screen its button opens; 0: no button
    bool is_new = false;
    uint32_t count_timing = 0;
    bool hidden_flag = false;
    int64_t start_date = 0;
    int64_t end_date = 0;
    Text button_resource_name = "";
};

struct NwoBoardMissionNotice {
    bool is_display_board_mission = false;
    bool is_hidden_released = false;
    uint32_t board_mission_progress = 0;
    uint32_t board_mission_threshold = 0;
    int64_t start_date = 0;
    int64_t end_date = 0;
    uint32_t group_id = 0;
};

struct NwoSidemenuNotice {
    bool is_achievement_completed = false;
    uint32_t daily_acievement_progress = 0;
    uint32_t daily_acievement_threshold = 0;
    bool can_receive_daily_achievement_allclear = false;
    bool can_receive_present = false;
};

struct NwoLoginBonus {
    int32_t login_count = 0;
    List<NwoItem> reward_list;
    // These 32 bits hold Unix seconds but not milliseconds. The other times in these records are
    // int64_t, so widen before mixing them.
    int32_t start_unixtime = 0;
    int32_t end_unixtime = 0;
    Text background_image_file_name = "";
    Text character_image_file_name = "";
    uint32_t character_id = 0;
    uint32_t sound_cue_uid = 0;
    int32_t title_text_id = 0;
    int32_t bonus_type = 0;
    bool anniversary_flag = false;
};

struct NwoLoginMessage {
    uint32_t id = 0;
    Text message = "";
    Text url = "";
};

struct NwoFirstNotice {
    uint32_t notice_id = 0;
    Text url = "";
};

struct NwoBanner {
    int64_t banner_id = 0;
    // Selects where the banner leads. The trans_ fields below are the possible targets, and those
    // that do not apply can keep their defaults.
    uint32_t trans_destination = 0;
    Text trans_url = "";
    int32_t trans_gacha_id = 0;
    List<uint32_t> trans_special_quest_ids;
    // A single number despite the plural name, unlike the list above it.
    int32_t trans_special_quest_trans_ids = 0;
    int32_t trans_shop_id = 0;
    Text image_name = "";
    uint32_t priority = 0;
    int64_t end_date = 0;
};

}  // namespace Orvane
