/*
 * Binds each debug request type from the header to its server path, its code and the names of its
 * fields. SECTION lists the members of one nested struct, REPLY lists the sections a Response can
 * hold, and ENDPOINT gives the path and code. Requests whose Response is plain ResponseCore have
 * no REPLY, and requests without a Request struct have no Request SECTION. C++ cannot discover
 * struct members by itself, so a field added in the header must also be added to the matching
 * SECTION. Some codes serve two requests, while the paths are all different.
 */
#include "net/api/ClientDebug.h"

#include "net/Endpoint.h"

namespace Orvane {

// The names here must match the members of Request letter for letter, including the spelling
// rarelity. Renaming the member on one side only leaves the list pointing at something the struct
// doesn't have.
SECTION(ApiClientdebugAddcharacter, Request, character_id, level, exp, potential, ability, rarelity, is_lock, boost_level);
// One added character comes back as the single character_info, while the base records come as a
// list. Update below has lists for both, so code that handles the two sections can't treat them
// alike.
SECTION(ApiClientdebugAddcharacter, Insert, character_info, character_base_list, known_character_id);
SECTION(ApiClientdebugAddcharacter, Update, character_list, character_base_list);
// REPLY takes the lower-case member names of Response, whereas SECTION takes the capitalised
// struct names. For example, insert is the member and Insert is its type.
REPLY(ApiClientdebugAddcharacter, insert, update);
// The last path segment is the type name without ApiClientdebug, in lower case, so Addcharacter
// becomes addcharacter. The code is a quoted string, not a number. Designated initialisers have to
// follow the order in which the members are declared, so keep .path before .code.
ENDPOINT(ApiClientdebugAddcharacter, .path = "/debug/api/clientdebug/addcharacter", .code = "1401");

SECTION(ApiClientdebugAddcharacterall, Request, level, exp, potential, ability, rarelity, is_lock, boost_level);
// The known ids are a list here because one call can add many characters; the single-character
// request above has just one known_character_id.
SECTION(ApiClientdebugAddcharacterall, Insert, character_list, character_base_list, known_character_id_list);
SECTION(ApiClientdebugAddcharacterall, Update, character_list, character_base_list);
REPLY(ApiClientdebugAddcharacterall, insert, update);
ENDPOINT(ApiClientdebugAddcharacterall, .path = "/debug/api/clientdebug/addcharacterall", .code = "1402");

SECTION(ApiClientdebugAdditem, Request, item_id, num);
SECTION(ApiClientdebugAdditem, Insert, item_list);
SECTION(ApiClientdebugAdditem, Update, item_list);
REPLY(ApiClientdebugAdditem, insert, update);
ENDPOINT(ApiClientdebugAdditem, .path = "/debug/api/clientdebug/additem", .code = "1403");

// With no Request section the call carries no fields of its own, matching the header, where this
// type has no request member.
SECTION(ApiClientdebugAdditemall, Insert, item_list);
SECTION(ApiClientdebugAdditemall, Update, item_list);
REPLY(ApiClientdebugAdditemall, insert, update);
ENDPOINT(ApiClientdebugAdditemall, .path = "/debug/api/clientdebug/additemall", .code = "1404");

SECTION(ApiClientdebugAddsymbol, Request, symbol_id, level, is_lock, option_bonus_list, is_remove_bonus);
SECTION(ApiClientdebugAddsymbol, Insert, symbol_data, known_symbol_id);
// Only insert is listed, because Response for this request has no update member. Naming update
// here would refer to a member that isn't there.
REPLY(ApiClientdebugAddsymbol, insert);
ENDPOINT(ApiClientdebugAddsymbol, .path = "/debug/api/clientdebug/addsymbol", .code = "1405");

// A lone ENDPOINT is a complete entry when the request has no fields and its Response is
// ResponseCore itself, as there is no section left to describe.
ENDPOINT(ApiClientdebugLoginbonusagain, .path = "/debug/api/clientdebug/loginbonusagain", .code = "1406");

SECTION(ApiClientdebugChangebond, Request, character_base_id, bond_value);
// New quest entries can arrive with a bond change, but only through Insert; Update for this
// request has room for the character base alone.
SECTION(ApiClientdebugChangebond, Insert, character_base_info, quest_info_list);
SECTION(ApiClientdebugChangebond, Update, character_base_info);
REPLY(ApiClientdebugChangebond, insert, update);
ENDPOINT(ApiClientdebugChangebond, .path = "/debug/api/clientdebug/changebond", .code = "1407");

SECTION(ApiClientdebugQuestrelease, Request, quest_id);
// Besides the quest entries, Insert carries three lists of ids. Update has only quest_info_list,
// so the release, chapter and event ids have to be taken from Insert.
SECTION(ApiClientdebugQuestrelease, Insert, quest_info_list, release_id_list, chapter_id_list, quest_event_id_list);
SECTION(ApiClientdebugQuestrelease, Update, quest_info_list);
REPLY(ApiClientdebugQuestrelease, insert, update);
ENDPOINT(ApiClientdebugQuestrelease, .path = "/debug/api/clientdebug/questrelease", .code = "1408");

SECTION(ApiClientdebugQuestallrelease, Insert, quest_info_list);
SECTION(ApiClientdebugQuestallrelease, Update, quest_info_list);
REPLY(ApiClientdebugQuestallrelease, insert, update);
ENDPOINT(ApiClientdebugQuestallrelease, .path = "/debug/api/clientdebug/questallrelease", .code = "1409");

SECTION(ApiClientdebugUpdateitem, Request, item_id, num);
// The sections hold one item_data, unlike the item_list of additem, although both requests send
// the same item_id and num.
SECTION(ApiClientdebugUpdateitem, Insert, item_data);
SECTION(ApiClientdebugUpdateitem, Update, item_data);
REPLY(ApiClientdebugUpdateitem, insert, update);
ENDPOINT(ApiClientdebugUpdateitem, .path = "/debug/api/clientdebug/updateitem", .code = "1410");

SECTION(ApiClientdebugUpdateparameter, Request, user_character_id, level, exp, potential, ability, rarelity, boost_level);
// Update has both a single character_info and a character_list, so a reader of this reply has two
// places to look for changed characters.
SECTION(ApiClientdebugUpdateparameter, Update, character_info, character_list, character_base_list);
REPLY(ApiClientdebugUpdateparameter, update);
ENDPOINT(ApiClientdebugUpdateparameter, .path = "/debug/api/clientdebug/updateparameter", .code = "1411");

SECTION(ApiClientdebugUpdatestamina, Request, update_stamina);
SECTION(ApiClientdebugUpdatestamina, Update, user_data);
REPLY(ApiClientdebugUpdatestamina, update);
ENDPOINT(ApiClientdebugUpdatestamina, .path = "/debug/api/clientdebug/updatestamina", .code = "1412");

// There are fields to send but no REPLY, since the header sets Response to ResponseCore and so
// declares no sections for this answer.
SECTION(ApiClientdebugUpdatemorvaenddate, Request, morva_id, change_minute);
ENDPOINT(ApiClientdebugUpdatemorvaenddate, .path = "/debug/api/clientdebug/updatemorvaenddate", .code = "1413");

SECTION(ApiClientdebugReleaseflaginfo, Replace, release_flag_list);
REPLY(ApiClientdebugReleaseflaginfo, replace);
// This is the one entry here that sets changesPlayer; the others leave it at its default. It
// stands last because designated initialisers must keep the declaration order.
ENDPOINT(ApiClientdebugReleaseflaginfo, .path = "/debug/api/clientdebug/releaseflaginfo", .code = "1414", .changesPlayer = false);

SECTION(ApiClientdebugUpdatereleaseflag, Request, update_release_flag_list);
SECTION(ApiClientdebugUpdatereleaseflag, Replace, release_flag_list);
REPLY(ApiClientdebugUpdatereleaseflag, replace);
ENDPOINT(ApiClientdebugUpdatereleaseflag, .path = "/debug/api/clientdebug/updatereleaseflag", .code = "1415");

SECTION(ApiClientdebugUpdateplayerrank, Request, update_player_rank, update_total_exp);
SECTION(ApiClientdebugUpdateplayerrank, Update, user_data);
SECTION(ApiClientdebugUpdateplayerrank, Replace, user_profile);
SECTION(ApiClientdebugUpdateplayerrank, Insert, release_id_list);
// Three sections can come back from one call: user data in update, the profile in replace and
// release ids in insert. The order follows the members of Response, which puts update first here.
REPLY(ApiClientdebugUpdateplayerrank, update, replace, insert);
ENDPOINT(ApiClientdebugUpdateplayerrank, .path = "/debug/api/clientdebug/updateplayerrank", .code = "1416");

SECTION(ApiClientdebugUpdateachievementprogress, Request, achievement_list);
// The name achievement_list is used twice for different things: plain numbers in Request above,
// and full NwoAchievement records here.
SECTION(ApiClientdebugUpdateachievementprogress, Replace, achievement_list, gold_trophy, silver_trophy, copper_trophy);
REPLY(ApiClientdebugUpdateachievementprogress, replace);
ENDPOINT(ApiClientdebugUpdateachievementprogress, .path = "/debug/api/clientdebug/updateachievementprogress", .code = "1417");

SECTION(ApiClientdebugUpdateboardmissionprogress, Request, board_mission_ids, mission_state);
SECTION(ApiClientdebugUpdateboardmissionprogress, Insert, item_list, character_list, character_base_list, known_character_id_list);
SECTION(ApiClientdebugUpdateboardmissionprogress, Update, item_list, character_list, character_base_list);
SECTION(ApiClientdebugUpdateboardmissionprogress, Replace, board_mission_list);
REPLY(ApiClientdebugUpdateboardmissionprogress, insert, update, replace);
// Code 1417 also belongs to updateachievementprogress just above. The codes 1418, 1422, 1423, 1424
// and 1425 are likewise used by two entries each, so a lookup by code alone can't tell the two
// apart; the path can.
ENDPOINT(ApiClientdebugUpdateboardmissionprogress, .path = "/debug/api/clientdebug/updateboardmissionprogress", .code = "1417");

SECTION(ApiClientdebugResetachievementprogress, Replace, achievement_list, gold_trophy, silver_trophy, copper_trophy);
REPLY(ApiClientdebugResetachievementprogress, replace);
ENDPOINT(ApiClientdebugResetachievementprogress, .path = "/debug/api/clientdebug/resetachievementprogress", .code = "1418");

SECTION(ApiClientdebugResetboardmissionprogress, Replace, board_mission_list);
REPLY(ApiClientdebugResetboardmissionprogress, replace);
ENDPOINT(ApiClientdebugResetboardmissionprogress, .path = "/debug/api/clientdebug/resetboardmissionprogress", .code = "1418");

SECTION(ApiClientdebugUpdatepreparebifurcation, Request, character_base_uid);
// Insert can bring ids and a character base as well as quests. Update below repeats only
// quest_info_list and character_base_info, so the three id lists have a single source.
SECTION(ApiClientdebugUpdatepreparebifurcation, Insert, quest_info_list, release_id_list, chapter_id_list, quest_event_id_list,
        character_base_info);
SECTION(ApiClientdebugUpdatepreparebifurcation, Update, quest_info_list, character_base_info);
REPLY(ApiClientdebugUpdatepreparebifurcation, insert, update);
ENDPOINT(ApiClientdebugUpdatepreparebifurcation, .path = "/debug/api/clientdebug/updatepreparebifurcation", .code = "1419");

SECTION(ApiClientdebugAdduservip, Request, vip_type);
ENDPOINT(ApiClientdebugAdduservip, .path = "/debug/api/clientdebug/adduservip", .code = "1420");

SECTION(ApiClientdebugChangesupportreward, Request, bond_value, exp);
ENDPOINT(ApiClientdebugChangesupportreward, .path = "/debug/api/clientdebug/changesupportreward", .code = "1421");

SECTION(ApiClientdebugUpdateachievementcount, Request, achievement_id, count);
SECTION(ApiClientdebugUpdateachievementcount, Replace, achievement_list, gold_trophy, silver_trophy, copper_trophy);
REPLY(ApiClientdebugUpdateachievementcount, replace);
ENDPOINT(ApiClientdebugUpdateachievementcount, .path = "/debug/api/clientdebug/updateachievementcount", .code = "1422");

SECTION(ApiClientdebugUpdateboardmissioncount, Request, board_mission_id, count);
SECTION(ApiClientdebugUpdateboardmissioncount, Replace, board_mission_list);
REPLY(ApiClientdebugUpdateboardmissioncount, replace);
ENDPOINT(ApiClientdebugUpdateboardmissioncount, .path = "/debug/api/clientdebug/updateboardmissioncount", .code = "1422");

// Nothing is sent beyond the bare call, and nothing specific comes back, so neither SECTION nor
// REPLY is needed.
ENDPOINT(ApiClientdebugCharacterpromotionallredisplay, .path = "/debug/api/clientdebug/characterpromotionallredisplay", .code = "1423");

SECTION(ApiClientdebugGetloginbonuslist, Replace, login_bonus_id_list, login_bonus_title_id_list);
REPLY(ApiClientdebugGetloginbonuslist, replace);
ENDPOINT(ApiClientdebugGetloginbonuslist, .path = "/debug/api/clientdebug/getloginbonuslist", .code = "1423");

ENDPOINT(ApiClientdebugDropallitems, .path = "/debug/api/clientdebug/dropallitems", .code = "1424");

SECTION(ApiClientdebugUpdateloginbonuscount, Request, login_bonus_id, count);
ENDPOINT(ApiClientdebugUpdateloginbonuscount, .path = "/debug/api/clientdebug/updateloginbonuscount", .code = "1424");

SECTION(ApiClientdebugDailyitemspecification, Request, item_id_list);
ENDPOINT(ApiClientdebugDailyitemspecification, .path = "/debug/api/clientdebug/dailyitemspecification", .code = "1425");

SECTION(ApiClientdebugSetloginbonuscharacter, Request, login_bonus_id, character_id);
SECTION(ApiClientdebugSetloginbonuscharacter, Replace, accept);
// The inner parentheses pair the member replace with its own string, "replase", where the other
// entries use the bare member name. They also keep the comma inside one macro argument. The string
// is not checked against any member, so an altered spelling would still compile.
REPLY(ApiClientdebugSetloginbonuscharacter, (replace, "replase"));
ENDPOINT(ApiClientdebugSetloginbonuscharacter, .path = "/debug/api/clientdebug/setloginbonuscharacter", .code = "1425");

// All eight members of Request are named across these two lines. The four point values are
// separate fields, so each needs its own entry.
SECTION(ApiClientdebugGetnewzenbel, Request, zenbel_type_id, level, level_limit, add_exp, attack_point, defense_point, agility_point,
        special_point);
ENDPOINT(ApiClientdebugGetnewzenbel, .path = "/debug/api/clientdebug/getnewzenbel", .code = "1426");

SECTION(ApiClientdebugForceusezenbelgrowthitem, Request, advance_second);
ENDPOINT(ApiClientdebugForceusezenbelgrowthitem, .path = "/debug/api/clientdebug/forceusezenbelgrowthitem", .code = "1427");

SECTION(ApiClientdebugSetzenbeltutorialflag, Request, tutorial_finish_flag);
ENDPOINT(ApiClientdebugSetzenbeltutorialflag, .path = "/debug/api/clientdebug/setzenbeltutorialflag", .code = "1428");

SECTION(ApiClientdebugGetallzenbel, Request, level, level_limit);
ENDPOINT(ApiClientdebugGetallzenbel, .path = "/debug/api/clientdebug/getallzenbel", .code = "1429");

SECTION(ApiClientdebugSetzenbelability, Request, zenbel_id, ability_list);
ENDPOINT(ApiClientdebugSetzenbelability, .path = "/debug/api/clientdebug/setzenbelability", .code = "1430");

SECTION(ApiClientdebugGetgachastepupinfo, Request, stepup_set_id);
// round_limit is reported only here. The change request below sends and returns round_count and
// step but not the limit, so read it through this call.
SECTION(ApiClientdebugGetgachastepupinfo, Replace, round_limit, round_count, step);
REPLY(ApiClientdebugGetgachastepupinfo, replace);
ENDPOINT(ApiClientdebugGetgachastepupinfo, .path = "/debug/api/clientdebug/getgachastepupinfo", .code = "1431");

SECTION(ApiClientdebugChangegachastepupinfo, Request, stepup_set_id, round_count, step);
SECTION(ApiClientdebugChangegachastepupinfo, Replace, round_count, step);
REPLY(ApiClientdebugChangegachastepupinfo, replace);
ENDPOINT(ApiClientdebugChangegachastepupinfo, .path = "/debug/api/clientdebug/changegachastepupinfo", .code = "1432");

SECTION(ApiClientdebugAddsymbolall, Replace, symbol_list);
REPLY(ApiClientdebugAddsymbolall, replace);
ENDPOINT(ApiClientdebugAddsymbolall, .path = "/debug/api/clientdebug/addsymbolall", .code = "1433");

// The list is called char_list in this reply, not character_list as in the other sections that
// carry characters, so code that looks fields up by name can't share the longer one.
SECTION(ApiClientdebugAdditemversion, Replace, char_list, symbol_list);
REPLY(ApiClientdebugAdditemversion, replace);
ENDPOINT(ApiClientdebugAdditemversion, .path = "/debug/api/clientdebug/additemversion", .code = "1434");

SECTION(ApiClientdebugReleasebifurcation, Request, character_base_uid);
// This Insert is narrower than that of updatepreparebifurcation: it has no release or chapter ids
// and no character base. The changed character base comes in Update instead.
SECTION(ApiClientdebugReleasebifurcation, Insert, quest_info_list, quest_event_id_list);
SECTION(ApiClientdebugReleasebifurcation, Update, quest_info_list, character_base_info);
REPLY(ApiClientdebugReleasebifurcation, insert, update);
ENDPOINT(ApiClientdebugReleasebifurcation, .path = "/debug/api/clientdebug/releasebifurcation", .code = "1435");

SECTION(ApiClientdebugQuestconsumptionsuppressflag, Request, quest_type);
SECTION(ApiClientdebugQuestconsumptionsuppressflag, Replace, consumption_suppress_flag);
REPLY(ApiClientdebugQuestconsumptionsuppressflag, replace);
ENDPOINT(ApiClientdebugQuestconsumptionsuppressflag, .path = "/debug/api/clientdebug/questconsumptionsuppressflag", .code = "1436");

SECTION(ApiClientdebugAddcharacterbulk, Request, character_ids, level, exp, potential, ability, rarelity, is_lock, boost_level);
SECTION(ApiClientdebugAddcharacterbulk, Insert, character_list, character_base_list, known_character_id_list);
SECTION(ApiClientdebugAddcharacterbulk, Update, character_list, character_base_list);
REPLY(ApiClientdebugAddcharacterbulk, insert, update);
// The codes jump from 1436 to 1440 at this point, so they can't be worked out by counting entries.
ENDPOINT(ApiClientdebugAddcharacterbulk, .path = "/debug/api/clientdebug/addcharacterbulk", .code = "1440");

SECTION(ApiClientdebugUpdateguildmissionprogress, Request, board_id, board_mission_index, progress);
// Only the one mission comes back, although the request has to name both the board and the index
// on it. The two guild board requests below return a list of boards.
SECTION(ApiClientdebugUpdateguildmissionprogress, Replace, mission);
REPLY(ApiClientdebugUpdateguildmissionprogress, replace);
ENDPOINT(ApiClientdebugUpdateguildmissionprogress, .path = "/debug/api/clientdebug/updateguildmissionprogress", .code = "1441");

SECTION(ApiClientdebugGuildmissionboard, Replace, board_mission_list);
REPLY(ApiClientdebugGuildmissionboard, replace);
ENDPOINT(ApiClientdebugGuildmissionboard, .path = "/debug/api/clientdebug/guildmissionboard", .code = "1442");

SECTION(ApiClientdebugSetguildmissionboard, Request, guild_mission_board_uids);
SECTION(ApiClientdebugSetguildmissionboard, Replace, board_mission_list);
REPLY(ApiClientdebugSetguildmissionboard, replace);
ENDPOINT(ApiClientdebugSetguildmissionboard, .path = "/debug/api/clientdebug/setguildmissionboard", .code = "1443");

SECTION(ApiClientdebugRaidmission, Replace, mission_list);
REPLY(ApiClientdebugRaidmission, replace);
ENDPOINT(ApiClientdebugRaidmission, .path = "/debug/api/clientdebug/raidmission", .code = "1444");

SECTION(ApiClientdebugUpdateraidmissionprogress, Request, mission_index, progress);
// The mission itself is in Update only, while items and characters can come in both sections.
// Handling just one of the two would miss either the mission's new state or the newly inserted
// records.
SECTION(ApiClientdebugUpdateraidmissionprogress, Update, mission, item_list, character_list, character_base_list);
SECTION(ApiClientdebugUpdateraidmissionprogress, Insert, item_list, character_list, character_base_list, known_character_id_list);
REPLY(ApiClientdebugUpdateraidmissionprogress, update, insert);
ENDPOINT(ApiClientdebugUpdateraidmissionprogress, .path = "/debug/api/clientdebug/updateraidmissionprogress", .code = "1445");

SECTION(ApiClientdebugResetraidmissionprogress, Replace, mission_list);
REPLY(ApiClientdebugResetraidmissionprogress, replace);
ENDPOINT(ApiClientdebugResetraidmissionprogress, .path = "/debug/api/clientdebug/resetraidmissionprogress", .code = "1446");

}  // namespace Orvane
