/*
 * Describes the gacha requests to the network layer: which fields are sent, which reply groups can
 * come back, and the path, code and flags of each endpoint. Requests that hand out items or units
 * split their reply into insert, update and replace, and the same field name can occur in more
 * than one of these groups. The section name is what tells such fields apart, so a field has to be
 * listed under the struct that declares it.
 */
#include "net/api/Gacha.h"

#include "net/Endpoint.h"

namespace Orvane {

SECTION(ApiGachaTutorial, Request, uuid);
SECTION(ApiGachaTutorial, Replace, gacha_result_list, character_list, symbol_list, type_production, type_book, type_book_color);
REPLY(ApiGachaTutorial, replace);
// Turns auth off, unlike the other endpoints here, and the request carries a uuid. It also sets
// changesPlayer to false, although its reply lists characters and symbols.
ENDPOINT(ApiGachaTutorial, .path = "/api/gacha/tutorial", .code = "1101", .auth = false, .changesPlayer = false);

SECTION(ApiGachaCatalog, Request, is_ant_tutorial, read_decoration);
SECTION(ApiGachaCatalog, Insert, item_list);
// Same field name and record type as in Insert; the two lists stay separate because they sit in
// different sections.
SECTION(ApiGachaCatalog, Update, item_list);
SECTION(ApiGachaCatalog, Replace, gacha_list, new_open_box_set_no, gacha_onechance);
REPLY(ApiGachaCatalog, insert, update, replace);
ENDPOINT(ApiGachaCatalog, .path = "/api/gacha/catalog", .code = "1102");

SECTION(ApiGachaExecute, Request, schedule_id, gacha_id, gacha_button_id, is_use_ticket, is_onechance, target_prize_id_list,
        specify_discharge_id, count);
SECTION(ApiGachaExecute, Insert, item_list, zenbel_list, character_list, character_base_list, symbol_list, known_character_id_list,
        known_symbol_id_list);
SECTION(ApiGachaExecute, Update, item_list, character_list, character_base_list);
SECTION(ApiGachaExecute, Replace, gacha_result_list, type_production, type_book, type_book_color, next_gacha_id, flag_retry, bonus_list,
        gacha_box_result, gacha_onechance, next_gacha_param);
REPLY(ApiGachaExecute, insert, update, replace);
// The one gacha endpoint that sets keepsAchievements; the flag belongs to this entry and has no
// effect on its neighbours.
ENDPOINT(ApiGachaExecute, .path = "/api/gacha/execute", .code = "1103", .keepsAchievements = true);

SECTION(ApiGachaHistory, Request, page_no, history_type);
SECTION(ApiGachaHistory, Replace, history_count, history_list);
REPLY(ApiGachaHistory, replace);
ENDPOINT(ApiGachaHistory, .path = "/api/gacha/history", .code = "1104");

SECTION(ApiGachaBoxupdate, Request, schedule_id, gacha_id);
SECTION(ApiGachaBoxupdate, Replace, gacha_list);
REPLY(ApiGachaBoxupdate, replace);
ENDPOINT(ApiGachaBoxupdate, .path = "/api/gacha/boxupdate", .code = "1105");

SECTION(ApiGachaTutorialep2, Request, specify_discharge_id);
SECTION(ApiGachaTutorialep2, Insert, character_list, character_base_list, symbol_list, known_character_id_list, known_symbol_id_list);
SECTION(ApiGachaTutorialep2, Update, character_list, character_base_list, user_profile);
SECTION(ApiGachaTutorialep2, Replace, gacha_result_list, type_production, type_book, type_book_color);
REPLY(ApiGachaTutorialep2, insert, update, replace);
ENDPOINT(ApiGachaTutorialep2, .path = "/api/gacha/tutorialep2", .code = "1106");

// There is no Request section because the type declares no Request struct: the call has no
// parameters of its own.
SECTION(ApiGachaTutorialep2dischargelist, Replace, character_list);
REPLY(ApiGachaTutorialep2dischargelist, replace);
ENDPOINT(ApiGachaTutorialep2dischargelist, .path = "/api/gacha/tutorialep2dischargelist", .code = "1107");

}  // namespace Orvane
