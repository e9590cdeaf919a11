/*
 * Binds each guild call struct to its path, its four-digit code and the members that make up its
 * request and reply. A block opens with SECTION lines, each listing the members of one nested
 * struct, then REPLY lists the sections held by Response, and ENDPOINT closes the block. Calls
 * without a Request section take no arguments, and the one block without REPLY has an answer with
 * no sections. The names repeat those in the header, so a member added, renamed or dropped there
 * has to be changed here too.
 */
#include "net/api/Guild.h"

#include "net/Endpoint.h"

namespace Orvane {

// No guild_id is listed, because the guild does not exist until this call succeeds.
SECTION(ApiGuildCreate, Request, guild_name, picture_id, frame_id, introduction, active_hours_type, play_style_type, event_type,
        auto_accept);
SECTION(ApiGuildCreate, Replace, mission_board_notice);
// The new guild comes back under Insert, while the other calls that return guild_data carry it
// under Replace.
SECTION(ApiGuildCreate, Insert, guild_data);
REPLY(ApiGuildCreate, replace, insert);
// Designated initialisers must follow the order in which the members are declared, so .path stays
// ahead of .code.
ENDPOINT(ApiGuildCreate, .path = "/api/guild/create", .code = "1001");

// There is no Request section because the struct has no request member. The item_list names here
// and under Update belong to separate structs, so both lists can arrive in one reply.
SECTION(ApiGuildParticipatinglist, Insert, item_list);
SECTION(ApiGuildParticipatinglist, Update, item_list);
SECTION(ApiGuildParticipatinglist, Replace, guild_list, get_transferred_items, rod, mission_board_notice,
        rod_season_battle_result_notice_list);
REPLY(ApiGuildParticipatinglist, insert, update, replace);
ENDPOINT(ApiGuildParticipatinglist, .path = "/api/guild/participatinglist", .code = "1002");

SECTION(ApiGuildMemberlist, Request, guild_id, page_number, is_all);
SECTION(ApiGuildMemberlist, Replace, guild_member_list, guild_member_count);
REPLY(ApiGuildMemberlist, replace);
ENDPOINT(ApiGuildMemberlist, .path = "/api/guild/memberlist", .code = "1003");

SECTION(ApiGuildParticipate, Request, guild_id);
SECTION(ApiGuildParticipate, Replace, guild_list, guild_data, mission_board_notice);
REPLY(ApiGuildParticipate, replace);
ENDPOINT(ApiGuildParticipate, .path = "/api/guild/participate", .code = "1004");

SECTION(ApiGuildSearch, Request, active_hours_type, play_style_type, event_type, guild_name, display_id, auto_accept);
SECTION(ApiGuildSearch, Replace, guild_search_result);
REPLY(ApiGuildSearch, replace);
ENDPOINT(ApiGuildSearch, .path = "/api/guild/search", .code = "1005");

SECTION(ApiGuildLeave, Request, guild_id);
SECTION(ApiGuildLeave, Replace, guild_list);
REPLY(ApiGuildLeave, replace);
ENDPOINT(ApiGuildLeave, .path = "/api/guild/leave", .code = "1006");

// Same fields as in create, but with guild_id in place of guild_name: this call has no way to
// rename a guild.
SECTION(ApiGuildUpdateinfo, Request, guild_id, picture_id, frame_id, introduction, active_hours_type, play_style_type, event_type,
        auto_accept);
SECTION(ApiGuildUpdateinfo, Replace, guild_data);
REPLY(ApiGuildUpdateinfo, replace);
ENDPOINT(ApiGuildUpdateinfo, .path = "/api/guild/updateinfo", .code = "1007");

SECTION(ApiGuildParticipatependinglist, Request, guild_id, page_number);
SECTION(ApiGuildParticipatependinglist, Replace, guild_participate_pending_list, guild_participate_pending_count, guild_member_count);
REPLY(ApiGuildParticipatependinglist, replace);
ENDPOINT(ApiGuildParticipatependinglist, .path = "/api/guild/participatependinglist", .code = "1008");

SECTION(ApiGuildParticipateaccept, Request, guild_id, pending_user_id);
// Unlike the pending list call, accept returns no guild_member_count, so a displayed member total
// has to be refreshed from another call.
SECTION(ApiGuildParticipateaccept, Replace, guild_participate_pending_list, guild_participate_pending_count);
REPLY(ApiGuildParticipateaccept, replace);
ENDPOINT(ApiGuildParticipateaccept, .path = "/api/guild/participateaccept", .code = "1009");

SECTION(ApiGuildParticipatereject, Request, guild_id, pending_user_id);
SECTION(ApiGuildParticipatereject, Replace, guild_participate_pending_list, guild_participate_pending_count);
REPLY(ApiGuildParticipatereject, replace);
ENDPOINT(ApiGuildParticipatereject, .path = "/api/guild/participatereject", .code = "1010");

SECTION(ApiGuildParticipatecancel, Request, guild_id);
SECTION(ApiGuildParticipatecancel, Replace, guild_list, guild_data);
REPLY(ApiGuildParticipatecancel, replace);
ENDPOINT(ApiGuildParticipatecancel, .path = "/api/guild/participatecancel", .code = "1011");

SECTION(ApiGuildExpel, Request, guild_id, member_user_id);
// The same two fields as memberlist returns, so one routine can take in either reply.
SECTION(ApiGuildExpel, Replace, guild_member_list, guild_member_count);
REPLY(ApiGuildExpel, replace);
ENDPOINT(ApiGuildExpel, .path = "/api/guild/expel", .code = "1012");

SECTION(ApiGuildDelegateleader, Request, guild_id, new_leader_user_id);
SECTION(ApiGuildDelegateleader, Replace, guild_member_list, guild_member_count, guild_data);
REPLY(ApiGuildDelegateleader, replace);
ENDPOINT(ApiGuildDelegateleader, .path = "/api/guild/delegateleader", .code = "1013");

SECTION(ApiGuildDissolve, Request, guild_id);
SECTION(ApiGuildDissolve, Replace, guild_list);
REPLY(ApiGuildDissolve, replace);
ENDPOINT(ApiGuildDissolve, .path = "/api/guild/dissolve", .code = "1014");

// No Replace section and no REPLY line: Response is plain ResponseCore here, so there are no
// section members to name.
SECTION(ApiGuildReceivemorvarescue, Request, guild_id, morva_id, profile_id);
ENDPOINT(ApiGuildReceivemorvarescue, .path = "/api/guild/receivemorvarescue", .code = "1015");

SECTION(ApiGuildParticipatebulkreject, Request, guild_id);
SECTION(ApiGuildParticipatebulkreject, Replace, guild_participate_pending_list, guild_participate_pending_count);
REPLY(ApiGuildParticipatebulkreject, replace);
// Codes do not follow block position. This is the sixteenth block, yet its code is 1019, because
// the numbering goes from 1015 straight to 1019.
ENDPOINT(ApiGuildParticipatebulkreject, .path = "/api/guild/participatebulkreject", .code = "1019");

SECTION(ApiGuildInfo, Request, guild_id);
SECTION(ApiGuildInfo, Replace, guild_data);
REPLY(ApiGuildInfo, replace);
ENDPOINT(ApiGuildInfo, .path = "/api/guild/info", .code = "1020");

SECTION(ApiGuildMissionboard, Insert, item_list, symbol_list, character_list, character_base_list, known_character_id_list,
        known_symbol_id_list, stamp_id_list, zenbel_list);
SECTION(ApiGuildMissionboard, Update, item_list, character_list, character_base_list);
SECTION(ApiGuildMissionboard, Replace, start_date, end_date, member_join_date, board_mission_list);
REPLY(ApiGuildMissionboard, insert, update, replace);
ENDPOINT(ApiGuildMissionboard, .path = "/api/guild/missionboard", .code = "1021");

// The sections match those of missionboard name for name; a field added to one board usually has
// to be added to both.
SECTION(ApiGuildLasttimemissionboard, Insert, item_list, symbol_list, character_list, character_base_list, known_character_id_list,
        known_symbol_id_list, stamp_id_list, zenbel_list);
SECTION(ApiGuildLasttimemissionboard, Update, item_list, character_list, character_base_list);
SECTION(ApiGuildLasttimemissionboard, Replace, start_date, end_date, member_join_date, board_mission_list);
REPLY(ApiGuildLasttimemissionboard, insert, update, replace);
ENDPOINT(ApiGuildLasttimemissionboard, .path = "/api/guild/lasttimemissionboard", .code = "1022");

}  // namespace Orvane
