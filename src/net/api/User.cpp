/*
 * Binds the account calls to the server by listing the fields of their sections, the sections a
 * reply may hold, and the path and code of each call. Create and prelogin are sent with auth off;
 * login then returns a large set of player records in one replace section. Most of the later calls
 * answer with an update section that holds just the records they touch. A call with no request
 * fields or no reply sections leaves out the matching line.
 */
#include "net/api/User.h"

#include "net/Endpoint.h"

namespace Orvane {

SECTION(ApiUserCreate, Request, uuid, name, month, day, gender, device_id, device_token, language_code, region, localtime, tracking_code,
        device_name, operating_system);
// Spelled skyledge_passward as in the struct. The transfer replies have skyledge_password, so code
// that handles both kinds of reply has to use each name in its place.
SECTION(ApiUserCreate, Replace, token_key, skyledge_user, skyledge_passward);
REPLY(ApiUserCreate, replace);
// The code is text and its leading zero is part of it: 0201 as a number would be 201. The path
// follows the type name, so ApiUserCreate gives /api/user/create.
ENDPOINT(ApiUserCreate, .path = "/api/user/create", .code = "0201", .auth = false);

SECTION(ApiUserPrelogin, Request, uuid);
SECTION(ApiUserPrelogin, Replace, session_key);
REPLY(ApiUserPrelogin, replace);
ENDPOINT(ApiUserPrelogin, .path = "/api/user/prelogin", .code = "0202", .auth = false);

SECTION(ApiUserLogin, Request, device_id, device_token, language_code, battle_type, battle_id, is_tutorial, region, localtime, device_name,
        operating_system);
// Names the fields of ApiUserLogin::Replace in the order of the struct. A field added there needs
// its name added here too.
SECTION(ApiUserLogin, Replace, user_data, user_profile, char_list, party_list, morva_create_set_list, symbol_list, item_list, quest_list,
        lend_character_set, character_base_list, last_play_quest_id_list, release_id_list, clear_chapter_id_list, read_scenario_id_list,
        lend_result_list, login_bonus_list, get_present_list, known_character_id_list, known_symbol_id_list, bond_reward_list,
        push_notice_data, vip_days, show_pass_dialog, vip_type, kitra_app_id, kitra_secret_key, symbol_transfer_count, resume_battle,
        suspend_battle, is_set_skyledge_uuid, stamp_id_list, tutorial_progress_key, tutorial_progress_key2, check_chapter_id_list,
        is_shop_age_authentication, ant_tutorial_progress_key, character_promotion_list, event_character_list, zenbel_list,
        zenbel_tutorial_progress_key, newly_added_release_id_list, attribution_id, newly_added_level_release_id_list,
        using_party_number_quest, using_party_number_raid, using_party_number_ant, using_party_number_rod_attack,
        using_party_number_rod_defence);
REPLY(ApiUserLogin, replace);
ENDPOINT(ApiUserLogin, .path = "/api/user/login", .code = "0203");

SECTION(ApiUserSetprofile, Request, avator_character_id, first_favorite_user_character_id, second_favorite_user_character_id,
        profile_comment, month, day, gender, element);
// The birthday goes out as month and day but comes back as birth_month and birth_day, so this list
// is not a copy of the request list with more fields.
SECTION(ApiUserSetprofile, Update, avator_character_id, first_favorite_user_character_id, second_favorite_user_character_id,
        profile_comment, birth_month, birth_day, gender, element, update_character_list, lend_character_set, party_list);
REPLY(ApiUserSetprofile, update);
ENDPOINT(ApiUserSetprofile, .path = "/api/user/setprofile", .code = "0204");

SECTION(ApiUserLending, Request, update_lend_character_set);
SECTION(ApiUserLending, Update, lend_character_set);
REPLY(ApiUserLending, update);
ENDPOINT(ApiUserLending, .path = "/api/user/lending", .code = "0205");

SECTION(ApiUserSetskyledge, Request, skyledge_uuid);
// No REPLY line, since the response is a bare ResponseCore.
ENDPOINT(ApiUserSetskyledge, .path = "/api/user/setskyledge", .code = "0206");

SECTION(ApiUserRecovery, Request, recovery_type, use_item_list);
SECTION(ApiUserRecovery, Update, user_data, item_list);
REPLY(ApiUserRecovery, update);
ENDPOINT(ApiUserRecovery, .path = "/api/user/recovery", .code = "0207");

SECTION(ApiUserRaidstaminarecovery, Request, recovery_type, item_id);
SECTION(ApiUserRaidstaminarecovery, Update, user_data, item_list);
REPLY(ApiUserRaidstaminarecovery, update);
ENDPOINT(ApiUserRaidstaminarecovery, .path = "/api/user/raidstaminarecovery", .code = "0208");

SECTION(ApiUserFavoritemorvacreateset, Request, update_set_info);
// The set goes out and comes back under one name, in two separate structs.
SECTION(ApiUserFavoritemorvacreateset, Update, update_set_info);
REPLY(ApiUserFavoritemorvacreateset, update);
ENDPOINT(ApiUserFavoritemorvacreateset, .path = "/api/user/favoritemorvacreateset", .code = "0209");

SECTION(ApiUserUpdateusername, Request, name);
SECTION(ApiUserUpdateusername, Update, name);
REPLY(ApiUserUpdateusername, update);
ENDPOINT(ApiUserUpdateusername, .path = "/api/user/updateusername", .code = "0210");

SECTION(ApiUserTimebonusrecovery, Update, user_data);
REPLY(ApiUserTimebonusrecovery, update);
ENDPOINT(ApiUserTimebonusrecovery, .path = "/api/user/timebonusrecovery", .code = "0211");

SECTION(ApiUserAntstaminarecovery, Update, user_data, item_list);
REPLY(ApiUserAntstaminarecovery, update);
ENDPOINT(ApiUserAntstaminarecovery, .path = "/api/user/antstaminarecovery", .code = "0212");

// With neither request fields nor reply sections, the endpoint line is all this call needs.
ENDPOINT(ApiUserUpdatepassdialog, .path = "/api/user/updatepassdialog", .code = "0213");

SECTION(ApiUserSetgender, Request, gender);
SECTION(ApiUserSetgender, Update, update_character_list);
REPLY(ApiUserSetgender, update);
ENDPOINT(ApiUserSetgender, .path = "/api/user/setgender", .code = "0214");

SECTION(ApiUserUnusedassetlist, Replace, assetbundle_name_list, texture_name_list);
REPLY(ApiUserUnusedassetlist, replace);
// Auth is off as for create and prelogin; the other calls in this group leave it at its default.
ENDPOINT(ApiUserUnusedassetlist, .path = "/api/user/unusedassetlist", .code = "0215", .auth = false);

}  // namespace Orvane
