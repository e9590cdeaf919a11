/*
 * Binds the four home calls to their paths and codes and names the struct members that make up
 * their messages. Each SECTION line lists the members of one nested struct from Home.h, REPLY
 * lists the sections held by that call's Response, and ENDPOINT ends the group with the call's
 * settings. A call whose Response is plain ResponseCore has no REPLY line. A member added to a
 * struct must be added to its list here too, or the list no longer covers it.
 */
#include "net/api/Home.h"

#include "net/Endpoint.h"

namespace Orvane {

SECTION(ApiHomeNotice, Request, is_tutorial, readed_character_promotion_id_list);
SECTION(ApiHomeNotice, Replace, raid, granwars, rod, ant, zenbel, polling_interval, boost_list, banner_list, global_menu_banner_list,
        sidemenu, maintenance_service_list, special_quest_list, raid_battle_special, mutual_follow_profile_id_list, event_symbol_list,
        event_character_list, timebonus_schedule, timebonus_use_count, is_update_open_box_gacha_set, gacha_decoration, gacha_decoration_id,
        show_gacha_new_mark, shop_notice, is_update_zenbel, first_notice_list, board_mission_notice_list, shop_decoration_id,
        limited_gacha_list, guild_mission_reward_exists, last_season_guild_mission_reward_exists, review_request);
SECTION(ApiHomeNotice, Update, login_message);
REPLY(ApiHomeNotice, replace, update);
// The code is text on purpose of its leading zero: as a bare C++ number 0501 would be octal and
// equal 321.
ENDPOINT(ApiHomeNotice, .path = "/api/home/notice", .code = "0501");

SECTION(ApiHomePolling, Replace, raid, granwars, ant, zenbel, rod, polling_interval, boost_list, banner_list, global_menu_banner_list,
        sidemenu, maintenance_service_list, special_quest_list, raid_battle_special, mutual_follow_profile_id_list, event_symbol_list,
        event_character_list, is_update_open_box_gacha_set, gacha_decoration, gacha_decoration_id, show_gacha_new_mark, shop_notice,
        is_update_zenbel, board_mission_notice_list, shop_decoration_id, limited_gacha_list, last_season_guild_mission_reward_exists);
SECTION(ApiHomePolling, Update, login_message);
REPLY(ApiHomePolling, replace, update);
// Polling and getnow turn both version flags off, while notice and readfirstnotice leave them at
// their defaults.
ENDPOINT(ApiHomePolling, .path = "/api/home/polling", .code = "0502", .appVersion = false, .resVersion = false);

SECTION(ApiHomeGetnow, Replace, now);
REPLY(ApiHomeGetnow, replace);
ENDPOINT(ApiHomeGetnow, .path = "/api/home/getnow", .code = "0503", .appVersion = false, .resVersion = false);

SECTION(ApiHomeReadfirstnotice, Request, notice_ids);
ENDPOINT(ApiHomeReadfirstnotice, .path = "/api/home/readfirstnotice", .code = "0504");

}  // namespace Orvane
