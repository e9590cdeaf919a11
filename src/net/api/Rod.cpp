/*
 * Gives each guild league call its field lists, reply sections, path and code, running from 2901
 * to 2918, so that the structs of the header can be written out as requests and filled from
 * replies. A battle takes two calls or more: battlestart or exercisebattlestart hands out the
 * parties and a key, and the matching finish call reports the result. Defensepriority and
 * battleretire have no REPLY, as their response is the bare ResponseCore. The odd spellings in the
 * lists are part of the names and have to stay.
 */
#include "net/api/Rod.h"

#include "net/Endpoint.h"

namespace Orvane {

// The section's name is part of the list names here, insert_item_list and update_item_list, unlike
// the plain item_list of the raid calls.
SECTION(ApiRodEventinfo, Insert, insert_item_list);
SECTION(ApiRodEventinfo, Update, update_item_list);
SECTION(ApiRodEventinfo, Replace, event_info, party_info, guild_info, opponent_guild_info, boost_list, banner_list, bonus_set_changed,
        reward_result, previous_schedule_id, is_retired, special_character_base_id_list, special_character_expose_date,
        rod_season_battle_individual_reward, rod_season_battle_guild_reward, season_battle_individual_point, season_battle_guild_point,
        season_ranking_exist, season_battle_result_notice_exist);
REPLY(ApiRodEventinfo, insert, update, replace);
ENDPOINT(ApiRodEventinfo, .path = "/api/rod/eventinfo", .code = "2901");

// The entry in parentheses pairs a member with a key that differs from its name: the key has two
// underscores before "point". As a bare name it would stand for max_total_point, and the member
// would keep its default 0.
SECTION(ApiRodRecord, Replace, victory_count, gain_point, attack_mvp_count, max_attack_point, defense_mvp_count, max_defense_point,
        total_mvp_count, (max_total_point, "max_total__point"));
REPLY(ApiRodRecord, replace);
ENDPOINT(ApiRodRecord, .path = "/api/rod/record", .code = "2902");

SECTION(ApiRodPreviousresult, Request, schedule_id);
SECTION(ApiRodPreviousresult, Replace, result);
REPLY(ApiRodPreviousresult, replace);
ENDPOINT(ApiRodPreviousresult, .path = "/api/rod/previousresult", .code = "2903");

SECTION(ApiRodPartyset, Request, update_party_info, attack_party_start_side_priority, defense_party_start_side_priority);
// "defence" is spelt with a c here but with an s in the rest of this call. Changing it only here
// no longer matches the header, and changing it in both places alters the name that is exchanged.
SECTION(ApiRodPartyset, Replace, using_party_number_rod_attack, using_party_number_rod_defence, valid_attack_party);
SECTION(ApiRodPartyset, Update, attack_party_info, defense_party_info);
REPLY(ApiRodPartyset, replace, update);
ENDPOINT(ApiRodPartyset, .path = "/api/rod/partyset", .code = "2904");

SECTION(ApiRodGuildinfo, Replace, guild);
REPLY(ApiRodGuildinfo, replace);
ENDPOINT(ApiRodGuildinfo, .path = "/api/rod/guildinfo", .code = "2905");

SECTION(ApiRodGuildmatchinginfo, Replace, guild, opponent_guild);
REPLY(ApiRodGuildmatchinginfo, replace);
ENDPOINT(ApiRodGuildmatchinginfo, .path = "/api/rod/guildmatchinginfo", .code = "2906");

SECTION(ApiRodDefensepriority, Request, defense_priority_list);
ENDPOINT(ApiRodDefensepriority, .path = "/api/rod/defensepriority", .code = "2907");

SECTION(ApiRodBattlestart, Request, target_user_id, start_side_priority);
SECTION(ApiRodBattlestart, Insert, insert_item_list);
SECTION(ApiRodBattlestart, Update, update_item_list);
// The caller has to keep encrypt_key for the whole battle, because it is also in the Request list
// of battlefinish.
SECTION(ApiRodBattlestart, Replace, own_party, opponent_party, encrypt_key, expired_at, event_id);
REPLY(ApiRodBattlestart, insert, update, replace);
ENDPOINT(ApiRodBattlestart, .path = "/api/rod/battlestart", .code = "2908");

SECTION(ApiRodBattlefinish, Request, result_type, withdraw, opponent_user_id, log, encrypt_key);
// Replace is an alias of RodFinish in the header, so these are the members of that struct.
SECTION(ApiRodBattlefinish, Replace, defeat_count, defeat_count_add, attack_point, attack_point_add, reward_num, boost_reward_num,
        opponent_member_info, season_battle_point_info);
REPLY(ApiRodBattlefinish, replace);
ENDPOINT(ApiRodBattlefinish, .path = "/api/rod/battlefinish", .code = "2909");

SECTION(ApiRodBattlelog, Request, schedule_id, guild_id, page, battle_type);
SECTION(ApiRodBattlelog, Replace, log_list, log_count);
REPLY(ApiRodBattlelog, replace);
// The one call in this file that turns off changesPlayer; the others leave the option at its
// default.
ENDPOINT(ApiRodBattlelog, .path = "/api/rod/battlelog", .code = "2910", .changesPlayer = false);

SECTION(ApiRodRanking, Request, ranking_offset, season_battle_ranking);
SECTION(ApiRodRanking, Replace, ranking_list, around_me_ranking_list, season_battle_number);
REPLY(ApiRodRanking, replace);
ENDPOINT(ApiRodRanking, .path = "/api/rod/ranking", .code = "2911");

SECTION(ApiRodOffsetranking, Request, ranking_offset);
SECTION(ApiRodOffsetranking, Replace, ranking_list);
REPLY(ApiRodOffsetranking, replace);
ENDPOINT(ApiRodOffsetranking, .path = "/api/rod/offsetranking", .code = "2912");

// Only the opponent is named: a retreat sends neither a log nor the key.
SECTION(ApiRodBattleretire, Request, opponent_user_id);
ENDPOINT(ApiRodBattleretire, .path = "/api/rod/battleretire", .code = "2913");

SECTION(ApiRodExerciseinfo, Replace, guild_member_list, data_expired, reset_enabled);
REPLY(ApiRodExerciseinfo, replace);
ENDPOINT(ApiRodExerciseinfo, .path = "/api/rod/exerciseinfo", .code = "2914");

SECTION(ApiRodExercisebattlestart, Request, target_user_id, start_side_priority);
SECTION(ApiRodExercisebattlestart, Replace, own_party, opponent_party, encrypt_key);
REPLY(ApiRodExercisebattlestart, replace);
ENDPOINT(ApiRodExercisebattlestart, .path = "/api/rod/exercisebattlestart", .code = "2915");

// Unlike battlefinish, this list has no encrypt_key, although the log is scrambled here as well.
SECTION(ApiRodExercisebattlefinish, Request, result_type, withdraw, opponent_user_id, log);
SECTION(ApiRodExercisebattlefinish, Replace, defeat_count, defeat_count_add, attack_point, attack_point_add, opponent_member_info);
REPLY(ApiRodExercisebattlefinish, replace);
ENDPOINT(ApiRodExercisebattlefinish, .path = "/api/rod/exercisebattlefinish", .code = "2916");

// Answers with a guild_member_list of its own, so the members can be refreshed from this reply.
SECTION(ApiRodExercisereset, Replace, guild_member_list);
REPLY(ApiRodExercisereset, replace);
ENDPOINT(ApiRodExercisereset, .path = "/api/rod/exercisereset", .code = "2917");

SECTION(ApiRodSeasonbattleresultnotice, Replace, notice_list);
REPLY(ApiRodSeasonbattleresultnotice, replace);
ENDPOINT(ApiRodSeasonbattleresultnotice, .path = "/api/rod/seasonbattleresultnotice", .code = "2918");

}  // namespace Orvane
