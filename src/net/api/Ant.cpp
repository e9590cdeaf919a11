/*
 * Ties the Ant requests and replies to their server paths and codes. A battle is followed through
 * several of them by its `battle_id`: `ApiAntSetbattledata` returns it, and the start, finish and
 * cancel requests send one. Parts of a reply are applied in the order given to `REPLY`, which
 * differs between endpoints. Field names matter beyond this file, because the rules that change
 * the player's data go by them.
 */
#include "net/api/Ant.h"

#include "net/Endpoint.h"

namespace Orvane {

SECTION(ApiAntEventinfo, Replace, ranking, score, rate, banner_list, gacha_banner_list, sp_banner_list, ant_stamina, ant_stamina_max,
        beginner_strength_value, user_ant_info, bonus_card_list, is_battlefailure, ranking_reward_notice, result, mission_list,
        ant_tutorial_progress_key, is_finished_beginner_course, restart_battle_id, gacha_id, is_can_gacha, reward_item_id,
        battle_minimum_reward_list, ant_event_info);
// `mission_list` also stands in the replace part, which is applied first, so entries here come on
// top of it.
SECTION(ApiAntEventinfo, Update, mission_list, item_list);
SECTION(ApiAntEventinfo, Insert, item_list, symbol_list, known_symbol_id_list, zenbel_list);
// Updates are applied before inserts here, the reverse of `ApiAntBattlefinish`.
REPLY(ApiAntEventinfo, replace, update, insert);
ENDPOINT(ApiAntEventinfo, .path = "/api/ant/eventinfo", .code = "2501");

SECTION(ApiAntRecord, Replace, event_info, user_record, ranking_reward);
REPLY(ApiAntRecord, replace);
ENDPOINT(ApiAntRecord, .path = "/api/ant/record", .code = "2502");

SECTION(ApiAntBattlestart, Request, battle_id, start_side_priority, boost_count);
SECTION(ApiAntBattlestart, Update, user_data);
REPLY(ApiAntBattlestart, update);
// Only this entry and `ApiAntBattlefinish` in this file set `.appVersion` and `.resVersion` to
// false.
ENDPOINT(ApiAntBattlestart, .path = "/api/ant/battlestart", .code = "2503", .appVersion = false, .resVersion = false);

SECTION(ApiAntBattlefinish, Request, result_type, battle_id, total_turn, battle_log, withdraw);
SECTION(ApiAntBattlefinish, Replace, battle_round, own_party, enemy_party, reward_list, result_info, battle_score,
        ant_tutorial_progress_key, boost_count);
// The item lists are called `insert_item_list` here and `update_item_list` below, not `item_list`
// as in `ApiAntEventinfo`. Since the rules go by name, renaming one can change what is applied.
SECTION(ApiAntBattlefinish, Insert, insert_item_list, zenbel_list);
SECTION(ApiAntBattlefinish, Update, update_item_list, mission_list);
REPLY(ApiAntBattlefinish, replace, insert, update);
ENDPOINT(ApiAntBattlefinish, .path = "/api/ant/battlefinish", .code = "2504", .appVersion = false, .resVersion = false);

SECTION(ApiAntRanking, Request, event_id, ranking_offset);
// Returns two lists, while `ApiAntOffsetranking` takes the same request fields and returns
// `ranking_list` alone.
SECTION(ApiAntRanking, Replace, ranking_list, around_me_ranking_list);
REPLY(ApiAntRanking, replace);
ENDPOINT(ApiAntRanking, .path = "/api/ant/ranking", .code = "2505");

SECTION(ApiAntPartydetails, Request, profile_id);
SECTION(ApiAntPartydetails, Replace, party_info);
REPLY(ApiAntPartydetails, replace);
ENDPOINT(ApiAntPartydetails, .path = "/api/ant/partydetails", .code = "2506");

// The chosen party, bonus card and course go out, and the battle's id and both parties come back.
// `start_side_priority` and `boost_count` are sent again with `ApiAntBattlestart`.
SECTION(ApiAntSetbattledata, Request, party_id, bonus_card_id, course_id, start_side_priority, boost_count);
SECTION(ApiAntSetbattledata, Replace, battle_id, bonus_card_list, own_party, enemy_party, encrypt_key, using_party_number_ant);
SECTION(ApiAntSetbattledata, Update, user_data);
REPLY(ApiAntSetbattledata, replace, update);
// The codes go from 2506 to 2508, so a code cannot be worked out from an entry's position.
ENDPOINT(ApiAntSetbattledata, .path = "/api/ant/setbattledata", .code = "2508");

SECTION(ApiAntTutorialprogress, Request, ant_progress_id);
SECTION(ApiAntTutorialprogress, Replace, tutorial_antprogress_key, tutorial_reward_item);
SECTION(ApiAntTutorialprogress, Insert, insert_item_list);
SECTION(ApiAntTutorialprogress, Update, update_item_list);
REPLY(ApiAntTutorialprogress, replace, insert, update);
ENDPOINT(ApiAntTutorialprogress, .path = "/api/ant/tutorialprogress", .code = "2509");

// Sends no fields, not even a battle id; the reply names the battle. It brings back most of what
// `ApiAntSetbattledata` does, plus `boost_count` and `ant_event_info`, but has no `user_data` to
// update.
SECTION(ApiAntRestartbattle, Replace, battle_id, bonus_card_list, own_party, enemy_party, encrypt_key, boost_count, ant_event_info);
REPLY(ApiAntRestartbattle, replace);
// The only entry in this file that sets `.changesPlayer`; its reply has neither an insert nor an
// update part.
ENDPOINT(ApiAntRestartbattle, .path = "/api/ant/restartbattle", .code = "2510", .changesPlayer = false);

SECTION(ApiAntOffsetranking, Request, event_id, ranking_offset);
SECTION(ApiAntOffsetranking, Replace, ranking_list);
REPLY(ApiAntOffsetranking, replace);
ENDPOINT(ApiAntOffsetranking, .path = "/api/ant/offsetranking", .code = "2511");

SECTION(ApiAntChampionlist, Replace, successive_champion_list);
REPLY(ApiAntChampionlist, replace);
ENDPOINT(ApiAntChampionlist, .path = "/api/ant/championlist", .code = "2512");

// Unlike the two ranking calls above, it takes no offset, only the event.
SECTION(ApiAntSeasonrankerlist, Request, event_id);
SECTION(ApiAntSeasonrankerlist, Replace, ranking_list);
REPLY(ApiAntSeasonrankerlist, replace);
ENDPOINT(ApiAntSeasonrankerlist, .path = "/api/ant/seasonrankerlist", .code = "2513");

// With neither `SECTION` nor `REPLY`, the call sends no fields of its own and has no reply parts
// to apply.
ENDPOINT(ApiAntCourseretire, .path = "/api/ant/courseretire", .code = "2514");

// Needs the id of the battle to cancel, and lists no reply parts, so nothing here refreshes the
// player's data afterwards.
SECTION(ApiAntBattlecancel, Request, battle_id);
ENDPOINT(ApiAntBattlecancel, .path = "/api/ant/battlecancel", .code = "2515");

}  // namespace Orvane
