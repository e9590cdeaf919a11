/*
 * Gives RECORD the field lists of the guild structs, member for member in the order of the header.
 * A change to a struct there needs the matching change here.
 */
#include "net/records/Guild.h"

namespace Orvane {

RECORD(NwoGuildEmblemFrame, frame_id, param_1, param_2);
RECORD(NwoGuildData, guild_id, member_status, picture_id, frame_id, frame_param_1, frame_param_2, guild_name, display_id, leader_user_name,
       membership, member_pending_count, established_at, active_hours_type, play_style_type, event_type, introduction, auto_accept,
       presented_picture_list, presented_frame_list);
RECORD(NwoGuildEmblemInfo, picture_id, frame_id);
RECORD(NwoGuildMember, user_id, status, user_name, user_picture_id, user_rank, user_last_login_at, follow_state);
RECORD(NwoGuildPendingMember, user_id, user_name, user_picture_id, user_rank, request_at);
// The guild version of a board mission has new_achieved and the two mvp fields, but no uid or
// group_id of its own. The uid belongs to the NwoGuildMissionBoard that contains it, so keep this
// list separate from that of NwoBoardMission.
RECORD(NwoGuildBoardMission, condition_category, conditions, target_value, is_numerator, unit_type, reward_item_id, reward_item_num,
       init_level, init_rarity, message_str, progress, state, new_achieved, received_at, translation, mvp_avator_character_id,
       mvp_user_name);
RECORD(NwoGuildMissionBoard, mission_board_uid, missions);
RECORD(NwoGuildBoardMissionNotice, start_date, end_date, number_of_achievement_missions, number_of_missions, season_state,
       last_time_season_state);
RECORD(NwoGuildSymbolHistory, type, target_user_name, avatar_character_id, item_id, num, transfer_time, follow_state);
RECORD(NwoGuildSymbolRecruit, recruit_id, name, avatar_character_id, item_id, num, limit_time);

}  // namespace Orvane
