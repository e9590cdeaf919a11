/*
 * Ties the achievement requests and replies to their server paths and codes. `SECTION` lists the
 * fields of a request or of one part of a reply, `REPLY` lists the parts in the order in which
 * they are applied, and `ENDPOINT` gives the path. The lists repeat member names from the header,
 * so both must be changed together.
 */
#include "net/api/Achievement.h"

#include "net/Endpoint.h"

namespace Orvane {

SECTION(ApiAchievementCurrentinfo, Replace, achievement_list, gold_trophy, silver_trophy, copper_trophy);
REPLY(ApiAchievementCurrentinfo, replace);
ENDPOINT(ApiAchievementCurrentinfo, .path = "/api/achievement/currentinfo", .code = "1501");

SECTION(ApiAchievementReceived, Request, achievement_id);
SECTION(ApiAchievementReceived, Insert, achievement_list, item_list, symbol_list, character_list, character_base_list,
        known_character_id_list, known_symbol_id_list, stamp_id_list, zenbel_list);
SECTION(ApiAchievementReceived, Update, achievement_list, gold_trophy, silver_trophy, copper_trophy, item_list, character_list,
        character_base_list);
SECTION(ApiAchievementReceived, Replace, reward_item_list);
// Inserts are applied before updates, which matters because lists such as `item_list` occur in
// both parts.
REPLY(ApiAchievementReceived, insert, update, replace);
ENDPOINT(ApiAchievementReceived, .path = "/api/achievement/received", .code = "1502");

SECTION(ApiAchievementBulkreceived, Request, achievement_ids);
SECTION(ApiAchievementBulkreceived, Insert, achievement_list, item_list, symbol_list, character_list, character_base_list,
        known_character_id_list, known_symbol_id_list, stamp_id_list, zenbel_list);
SECTION(ApiAchievementBulkreceived, Update, achievement_list, gold_trophy, silver_trophy, copper_trophy, item_list, character_list,
        character_base_list);
// Rewards come split into three lists here, where the call for a single achievement has one
// `reward_item_list`.
SECTION(ApiAchievementBulkreceived, Replace, daily_reward_item_list, limited_reward_item_list, permanently_reward_item_list);
REPLY(ApiAchievementBulkreceived, insert, update, replace);
ENDPOINT(ApiAchievementBulkreceived, .path = "/api/achievement/bulkreceived", .code = "1503");

SECTION(ApiAchievementConfirmed, Request, achievement_ids);
// There is no `REPLY` because the response is a bare `ResponseCore`, without parts to apply.
ENDPOINT(ApiAchievementConfirmed, .path = "/api/achievement/confirmed", .code = "1504");

SECTION(ApiAchievementChatcount, Request, chat_room_type);
ENDPOINT(ApiAchievementChatcount, .path = "/api/achievement/chatcount", .code = "1505");

}  // namespace Orvane
