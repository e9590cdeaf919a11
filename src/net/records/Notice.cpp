/*
 * Gives RECORD the field lists of the present, achievement, mission, login and banner structs.
 * Members appear in declaration order, so an edit to a struct in the header has to be repeated
 * here.
 */
#include "net/records/Notice.h"

namespace Orvane {

RECORD(NwoPresent, present_id, present_item, character_level, character_rarelity, symbol_level, symbol_option_bonus_list, zenbel_level,
       message, distribution_date, is_new);
RECORD(NwoPresentHistory, present_data, receipt_date);
RECORD(NwoAchievement, achievement_id, state, progress, threshold, text_tag_info, challenge_time_limit, receipt_time_limit, received_time,
       is_new);
// Both message and message_str are listed because they are separate members, one a number and the
// other text.
RECORD(NwoBoardMission, uid, group_id, mission_id, condition_category, conditions, target_value, is_numerator, unit_type, reward_item_id,
       reward_item_num, init_level, init_rarity, message, message_str, progress, state, received_at, translation, is_new, count_timing,
       hidden_flag, start_date, end_date, button_resource_name);
RECORD(NwoBoardMissionNotice, is_display_board_mission, is_hidden_released, board_mission_progress, board_mission_threshold, start_date,
       end_date, group_id);
// The spelling acievement occurs in two names and achievement in the others. Both must stay as the
// header has them, or the names no longer match.
RECORD(NwoSidemenuNotice, is_achievement_completed, daily_acievement_progress, daily_acievement_threshold,
       can_receive_daily_achievement_allclear, can_receive_present);
RECORD(NwoLoginBonus, login_count, reward_list, start_unixtime, end_unixtime, background_image_file_name, character_image_file_name,
       character_id, sound_cue_uid, title_text_id, bonus_type, anniversary_flag);
RECORD(NwoLoginMessage, id, message, url);
RECORD(NwoFirstNotice, notice_id, url);
RECORD(NwoBanner, banner_id, trans_destination, trans_url, trans_gacha_id, trans_special_quest_ids, trans_special_quest_trans_ids,
       trans_shop_id, image_name, priority, end_date);

}  // namespace Orvane
