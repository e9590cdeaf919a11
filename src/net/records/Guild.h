// Guilds.
#pragma once

#include "core/Record.h"

namespace Orvane {

// Plain data records for guilds: the guild itself, its members and applicants, its mission board,
// and its symbol transfers. NwoGuildData is the central one and carries the emblem as a picture, a
// frame and two frame parameters. NwoGuildMissionBoard groups NwoGuildBoardMission entries under
// one uid. Several fields are small integer codes whose values are noted beside them.
struct NwoGuildEmblemFrame {
    uint32_t frame_id = 0;
    uint32_t param_1 = 0;
    uint32_t param_2 = 0;
};

struct NwoGuildData {
    int32_t guild_id = 0;
    // A default record reads as 0, outside the guild, and not as "no change". Code that applies
    // this value must leave the current status alone for codes beyond 3.
    int32_t member_status = 0;      // 0 outside, 1 leader, 2 member, 3 pending; others: no change
    int32_t picture_id = 0;
    int32_t frame_id = 0;
    int32_t frame_param_1 = 0;
    int32_t frame_param_2 = 0;
    Text guild_name = "";
    Text display_id = "";
    Text leader_user_name = "";
    int32_t membership = 0;
    int32_t member_pending_count = 0;
    int32_t established_at = 0;
    int32_t active_hours_type = 0;  // 0 NoSet, 1 AnyTime, 2 Noon, 3 Night
    int32_t play_style_type = 0;    // 0 to 5, DataGuild.GuildPlayStyleEnum
    int32_t event_type = 0;         // 0 NoSet, 1 Mypace, 2 AimHighRank
    Text introduction = "";
    // Not a flag despite its name. NeedAccept is 1 and would pass a plain truth test, so compare
    // with 2 or 3 explicitly.
    int32_t auto_accept = 0;        // 0 Noset, 1 NeedAccept, 2 AutoAccept, 3 FollowAccept
    List<uint32_t> presented_picture_list;
    List<NwoGuildEmblemFrame> presented_frame_list;
};

struct NwoGuildEmblemInfo {
    uint32_t picture_id = 0;
    uint32_t frame_id = 0;
};

struct NwoGuildMember {
    int32_t user_id = 0;
    int32_t status = 0;
    Text user_name = "";
    int32_t user_picture_id = 0;
    int32_t user_rank = 0;
    int32_t user_last_login_at = 0;
    int32_t follow_state = 0;
};

// An applicant has request_at in place of the status, last login and follow state of
// NwoGuildMember, so the two lists cannot share a row type.
struct NwoGuildPendingMember {
    int32_t user_id = 0;
    Text user_name = "";
    int32_t user_picture_id = 0;
    int32_t user_rank = 0;
    int32_t request_at = 0;
};

struct NwoGuildBoardMission {
    uint32_t condition_category = 0;
    List<uint32_t> conditions;
    uint32_t target_value = 0;
    // With progress 3 and target_value 10, the value 0 gives 3 over 10, while 1 leaves the target
    // out and adds a unit.
    uint32_t is_numerator = 0;  // 1: bare count with unit_type's unit; 0: progress over target
    uint32_t unit_type = 0;     // unit of the shown count (used only when is_numerator is 1)
    uint32_t reward_item_id = 0;
    uint32_t reward_item_num = 0;
    uint32_t init_level = 0;
    uint32_t init_rarity = 0;
    Text message_str = "";
    uint32_t progress = 0;
    uint32_t state = 0;
    bool new_achieved = false;
    int64_t received_at = 0;
    uint32_t translation = 0;   // kind of screen its button opens; 0: no button
    int32_t mvp_avator_character_id = 0;
    Text mvp_user_name = "";
};

struct NwoGuildMissionBoard {
    uint32_t mission_board_uid = 0;
    List<NwoGuildBoardMission> missions;
};

struct NwoGuildBoardMissionNotice {
    int64_t start_date = 0;
    int64_t end_date = 0;
    uint32_t number_of_achievement_missions = 0;
    uint32_t number_of_missions = 0;
    int32_t season_state = 0;
    int32_t last_time_season_state = 0;
};

struct NwoGuildSymbolHistory {
    int32_t type = 0;
    Text target_user_name = "";
    int32_t avatar_character_id = 0;
    int32_t item_id = 0;
    int32_t num = 0;
    int64_t transfer_time = 0;
    int32_t follow_state = 0;
};

struct NwoGuildSymbolRecruit {
    int32_t recruit_id = 0;
    Text name = "";
    int32_t avatar_character_id = 0;
    // Signed here, while NwoItem::item_id is unsigned. Convert explicitly when matching the two.
    int32_t item_id = 0;
    int32_t num = 0;
    int64_t limit_time = 0;
};

}  // namespace Orvane
