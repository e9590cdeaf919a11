/*
 * Describes the sixteen raid calls so that their plain structs can be sent and read back. SECTION
 * names the members of one nested struct, REPLY names the sections a response carries, and
 * ENDPOINT ties the type to its path and four-digit code. A call with nothing to send has no
 * Request line, and one that answers with the bare ResponseCore has no REPLY. The names must match
 * the members declared in the header, so a member added there needs its name in the list here as
 * well. The codes run without a gap from 0601 to 0616.
 */
#include "net/api/Raid.h"

#include "net/Endpoint.h"

namespace Orvane {

SECTION(ApiRaidGeteventinfo, Request, is_tutorial);
// special_mission_list stands here and again in Update. They are separate members of separate
// structs, so code that handles one has not handled the other.
SECTION(ApiRaidGeteventinfo, Replace, raid_event_info, normal_morva_list, rescue_morva_list, raid_ranking_info, transform_morva_data,
        creator_result, entrant_result, total_score, creator_score, suppression_score, is_complete_suppression_bonus, total_stage_rank_exp,
        before_stage_rank, exist_previewhistory, raid_daily_buff, creator_ranking_reward_notice, suppression_ranking_reward_notice,
        banner_list, special_mission_list, event_shop_id, event_gacha_id, is_weekly_mission);
SECTION(ApiRaidGeteventinfo, Insert, item_list, symbol_list, known_symbol_id_list, zenbel_list);
SECTION(ApiRaidGeteventinfo, Update, item_list, special_mission_list);
// These are the lower-case members of Response, not the struct names, in the order the header
// declares them: here insert comes before update, in createmorva it is the other way round.
REPLY(ApiRaidGeteventinfo, replace, insert, update);
ENDPOINT(ApiRaidGeteventinfo, .path = "/api/raid/geteventinfo", .code = "0601");

// is_tutorial travels as an ordinary field, so the tutorial and the normal case share one path and
// one code.
SECTION(ApiRaidCreatemorva, Request, main_core_user_character_id, law_core_user_character_id_list, chaos_core_user_character_id_list,
        is_tutorial);
SECTION(ApiRaidCreatemorva, Replace, transform_morva_data, tutorial_progress_key, tutorial_progress_key2);
SECTION(ApiRaidCreatemorva, Update, special_mission_list, item_list);
SECTION(ApiRaidCreatemorva, Insert, item_list, symbol_list, known_symbol_id_list, zenbel_list);
REPLY(ApiRaidCreatemorva, replace, update, insert);
ENDPOINT(ApiRaidCreatemorva, .path = "/api/raid/createmorva", .code = "0602");

SECTION(ApiRaidBattlestart, Request, morva_id, attack_type, party_no, support_profile_id, support_element, start_side_priority);
SECTION(ApiRaidBattlestart, Replace, battle_morva_data, morva_battle_member_list, morva_support_member, raid_battle_id,
        using_party_number_raid);
SECTION(ApiRaidBattlestart, Update, raid_stamina, raid_stamina_last_change_time);
REPLY(ApiRaidBattlestart, replace, update);
// Four calls in this file turn off appVersion and resVersion: battlestart, battlefinish,
// battleretire and quick. This one alone also sets both control options to 3. The options are
// written as designated initialisers, which C++ accepts only in the order the fields are declared,
// so a new option has to go in its proper place and not simply at the end.
ENDPOINT(ApiRaidBattlestart, .path = "/api/raid/battlestart", .code = "0603", .appVersion = false, .resVersion = false, .unknownControl = 3,
         .timeoutControl = 3);

SECTION(ApiRaidBattlefinish, Request, result_type, main_core_damage, sub_law_core_damage, sub_chaos_core_damage, damage_total,
        elapsed_turn_count, law_party_defeated_num, chaos_party_defeated_num, battle_log);
// The earlier value is before_stage_rank_exp here and in quick, but before_stage_rank in
// geteventinfo, so the lists cannot be copied from one to the other.
SECTION(ApiRaidBattlefinish, Replace, attack_score, total_score, suppression_score, total_stage_rank_exp, before_stage_rank_exp, drop,
        user_profile, rescue_data, bond_reward_list, character_get_bond_point_list, support_character_get_bond_point, support_user_data,
        zenbel_meter_consume_result, bonus_score);
SECTION(ApiRaidBattlefinish, Update, user_data, character_list, character_base_list, item_list);
SECTION(ApiRaidBattlefinish, Insert, character_base_list, item_list, symbol_list, quest_list, known_symbol_id_list, release_id_list);
REPLY(ApiRaidBattlefinish, replace, update, insert);
ENDPOINT(ApiRaidBattlefinish, .path = "/api/raid/battlefinish", .code = "0604", .appVersion = false, .resVersion = false);

SECTION(ApiRaidMorvarescue, Request, target_data_list);
// There is no REPLY because Response is only another name for ResponseCore and has no sections to
// list.
ENDPOINT(ApiRaidMorvarescue, .path = "/api/raid/morvarescue", .code = "0605");

SECTION(ApiRaidMorvahistory, Request, morva_id);
SECTION(ApiRaidMorvahistory, Replace, log_list);
REPLY(ApiRaidMorvahistory, replace);
ENDPOINT(ApiRaidMorvahistory, .path = "/api/raid/morvahistory", .code = "0606");

SECTION(ApiRaidSupportlist, Replace, support_user_list, last_lottery_at);
REPLY(ApiRaidSupportlist, replace);
ENDPOINT(ApiRaidSupportlist, .path = "/api/raid/supportlist", .code = "0607");

SECTION(ApiRaidRanking, Request, morva_event_id);
SECTION(ApiRaidRanking, Replace, raid_event_info, total_score, creator_score, suppression_score, my_creator_rank, my_suppression_rank,
        creator_ranking_reward, suppression_ranking_reward, creator_ranking, suppression_ranking, around_me_creator_ranking,
        around_me_suppression_ranking, creator_result, entrant_result);
SECTION(ApiRaidRanking, Insert, item_list, symbol_list, known_symbol_id_list);
SECTION(ApiRaidRanking, Update, item_list);
REPLY(ApiRaidRanking, replace, insert, update);
ENDPOINT(ApiRaidRanking, .path = "/api/raid/ranking", .code = "0608");

SECTION(ApiRaidOffsetranking, Request, morva_event_id, ranking_type, ranking_offset);
// The request names one ranking_type, yet the reply has a member for both rankings. A list that
// was not filled is simply empty.
SECTION(ApiRaidOffsetranking, Replace, creator_ranking, suppression_ranking);
REPLY(ApiRaidOffsetranking, replace);
ENDPOINT(ApiRaidOffsetranking, .path = "/api/raid/offsetranking", .code = "0609");

ENDPOINT(ApiRaidMorvapreviewfinish, .path = "/api/raid/morvapreviewfinish", .code = "0610");

// Shares its battle figures with battlefinish, but has process in place of result_type and carries
// no damage_total.
SECTION(ApiRaidBattleretire, Request, battle_log, process, main_core_damage, sub_law_core_damage, sub_chaos_core_damage, elapsed_turn_count,
        law_party_defeated_num, chaos_party_defeated_num);
ENDPOINT(ApiRaidBattleretire, .path = "/api/raid/battleretire", .code = "0611", .appVersion = false, .resVersion = false);

SECTION(ApiRaidMorvapreviewhistory, Replace, log_list, target_suppression_bonus, morva_treasure_list, transform_morva_data);
REPLY(ApiRaidMorvapreviewhistory, replace);
ENDPOINT(ApiRaidMorvapreviewhistory, .path = "/api/raid/morvapreviewhistory", .code = "0612");

SECTION(ApiRaidRecord, Replace, record);
REPLY(ApiRaidRecord, replace);
ENDPOINT(ApiRaidRecord, .path = "/api/raid/record", .code = "0613");

SECTION(ApiRaidQuick, Request, morva_id_list, party_no);
// Compared with battlefinish, this list lacks rescue_data, support_character_get_bond_point and
// support_user_data, and adds rejection_list and using_party_number_raid.
SECTION(ApiRaidQuick, Replace, attack_score, total_score, suppression_score, total_stage_rank_exp, before_stage_rank_exp, drop,
        user_profile, bond_reward_list, character_get_bond_point_list, rejection_list, zenbel_meter_consume_result, bonus_score,
        using_party_number_raid);
SECTION(ApiRaidQuick, Update, user_data, character_list, character_base_list, item_list);
SECTION(ApiRaidQuick, Insert, character_base_list, item_list, symbol_list, quest_list, known_symbol_id_list, release_id_list);
REPLY(ApiRaidQuick, replace, update, insert);
ENDPOINT(ApiRaidQuick, .path = "/api/raid/quick", .code = "0614", .appVersion = false, .resVersion = false);

SECTION(ApiRaidChampionlist, Replace, creator_champion_list, suppression_champion_list);
REPLY(ApiRaidChampionlist, replace);
ENDPOINT(ApiRaidChampionlist, .path = "/api/raid/championlist", .code = "0615");

// The id is called event_id here but morva_event_id in ranking and offsetranking, so the requests
// are not interchangeable.
SECTION(ApiRaidSeasonrankerlist, Request, event_id, ranking_type);
SECTION(ApiRaidSeasonrankerlist, Replace, ranking_list);
REPLY(ApiRaidSeasonrankerlist, replace);
ENDPOINT(ApiRaidSeasonrankerlist, .path = "/api/raid/seasonrankerlist", .code = "0616");

}  // namespace Orvane
