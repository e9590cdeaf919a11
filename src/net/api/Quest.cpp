/*
 * Binds the quest calls to their paths and codes and lists the members of their sections from
 * Quest.h. A battle opens with start or morvastart, whose reply gives a battle_id and a
 * continue_key. The battle_id then goes into battledata, retire, finish or one of the restart
 * calls, and the continue_key goes into battlecontinue. Story quests go through read, which works
 * from a quest_id instead. The remaining calls fetch lists or report that something was seen. Each
 * list here must match its struct member for member.
 */
#include "net/api/Quest.h"

#include "net/Endpoint.h"

namespace Orvane {

SECTION(ApiQuestStart, Request, quest_id, party_no, support_profile_id, support_element, npc_id, is_tutorial, enemy_pattern_index,
        use_stamina, start_side_priority, auto_restart_flag, boost_count);
// continue_key and battle_id are handed out together here, and later calls need them separately.
SECTION(ApiQuestStart, Replace, battle_id, battle_wave, last_play_quest_id_list, continue_key, using_party_number_quest);
SECTION(ApiQuestStart, Update, user_data, item_list);
SECTION(ApiQuestStart, Insert, quest_event_id_list);
REPLY(ApiQuestStart, replace, update, insert);
// The four calls that open a battle, start, morvastart, restart and morvarestart, share these
// exact settings. They are also the four that declare ERROR_RETRANS_KEY, so change them as a
// group.
ENDPOINT(ApiQuestStart, .path = "/api/quest/start", .code = "0401", .appVersion = false, .resVersion = false, .unknownControl = 3,
         .timeoutControl = 3);

SECTION(ApiQuestBattledata, Request, battle_id);
// Only the waves come back, so the caller must still hold the battle_id and continue_key from the
// start.
SECTION(ApiQuestBattledata, Replace, battle_wave);
REPLY(ApiQuestBattledata, replace);
ENDPOINT(ApiQuestBattledata, .path = "/api/quest/battledata", .code = "0402");

SECTION(ApiQuestRetire, Request, battle_id, battle_log, withdraw, process);
SECTION(ApiQuestRetire, Update, quest_info, battle_id);
SECTION(ApiQuestRetire, Insert, quest_event_id_list);
REPLY(ApiQuestRetire, update, insert);
// Turns the version flags off like the other calls made during or at the end of a battle, but
// leaves unknownControl and timeoutControl at their defaults.
ENDPOINT(ApiQuestRetire, .path = "/api/quest/retire", .code = "0403", .appVersion = false, .resVersion = false);

SECTION(ApiQuestFinish, Request, battle_id, enemy_destroy_list, battle_log);
// item_list, character_list, character_base_list and quest_list are listed again under Insert
// below. The section tells the two uses apart, not the member name.
SECTION(ApiQuestFinish, Update, user_data, character_list, character_base_list, quest_list, battle_id, item_list, tower_info);
SECTION(ApiQuestFinish, Replace, user_profile, clear_mission_list, is_complete_mission_set, drop_item_list, first_clear_bonus_item_list,
        boost_item_list, bond_reward_list, potentialup_character_id, after_quest_data, new_quest_id_list, character_get_bond_point_list,
        support_character_get_bond_point, support_user_data, is_restartable, zenbel_meter_consume_result, bulk_start_boost_count,
        first_time_tower_reward_item, tower_reward_item);
SECTION(ApiQuestFinish, Insert, quest_list, release_id_list, chapter_id, quest_event_id_list, item_list, symbol_list, character_list,
        character_base_list, known_character_id_list, known_symbol_id_list, zenbel_list);
REPLY(ApiQuestFinish, update, replace, insert);
ENDPOINT(ApiQuestFinish, .path = "/api/quest/finish", .code = "0404", .appVersion = false, .resVersion = false);

SECTION(ApiQuestRead, Request, quest_id, skip_flag);
SECTION(ApiQuestRead, Update, quest_info, item_list, character_list);
// The same eleven names as the Insert of ApiQuestFinish, so a new kind of reward usually touches
// both lists.
SECTION(ApiQuestRead, Insert, quest_list, release_id_list, chapter_id, quest_event_id_list, item_list, symbol_list, character_list,
        character_base_list, known_character_id_list, known_symbol_id_list, zenbel_list);
SECTION(ApiQuestRead, Replace, first_clear_bonus_item_list, after_quest_data, new_quest_id_list, potentialup_character_id);
REPLY(ApiQuestRead, update, insert, replace);
ENDPOINT(ApiQuestRead, .path = "/api/quest/read", .code = "0405", .appVersion = false, .resVersion = false);

SECTION(ApiQuestSupportlist, Request, quest_id, is_tutorial);
SECTION(ApiQuestSupportlist, Replace, support_user_list, last_lottery_at);
REPLY(ApiQuestSupportlist, replace);
ENDPOINT(ApiQuestSupportlist, .path = "/api/quest/supportlist", .code = "0406");

// Names the characters of both sides directly where ApiQuestStart sends a party_no, and has no
// support or enemy pattern members.
SECTION(ApiQuestMorvastart, Request, quest_id, law_party_character_uid_list, chaos_party_character_uid_list, side_priority, is_tutorial,
        use_stamina, auto_restart_flag, boost_count);
SECTION(ApiQuestMorvastart, Replace, battle_id, battle_wave, last_play_quest_id_list, battle_morva_data, continue_key);
SECTION(ApiQuestMorvastart, Update, user_data);
SECTION(ApiQuestMorvastart, Insert, quest_event_id_list);
REPLY(ApiQuestMorvastart, replace, update, insert);
ENDPOINT(ApiQuestMorvastart, .path = "/api/quest/morvastart", .code = "0407", .appVersion = false, .resVersion = false, .unknownControl = 3,
         .timeoutControl = 3);

SECTION(ApiQuestBattlecontinue, Request, continue_key);
// The reply carries a continue_key again, so the stored key has to be refreshed after each
// continue.
SECTION(ApiQuestBattlecontinue, Update, continue_key, item_list);
REPLY(ApiQuestBattlecontinue, update);
ENDPOINT(ApiQuestBattlecontinue, .path = "/api/quest/battlecontinue", .code = "0408", .appVersion = false, .resVersion = false);

SECTION(ApiQuestGetlist, Request, is_tutorial);
SECTION(ApiQuestGetlist, Replace, quest_list, special_quest_list, banner_list, biography_quest_character_base_id_list,
        biography_quest_shortcut_character_base_id, tower_info_list);
// release_id_list arrives apart from the quest lists, in a section of its own that may be absent.
SECTION(ApiQuestGetlist, Insert, release_id_list);
REPLY(ApiQuestGetlist, replace, insert);
ENDPOINT(ApiQuestGetlist, .path = "/api/quest/getlist", .code = "0409");

SECTION(ApiQuestReadspecialscenario, Request, event_id);
// No REPLY line comes before this one, because the call's Response is plain ResponseCore.
// Checkchapter below is the same.
ENDPOINT(ApiQuestReadspecialscenario, .path = "/api/quest/readspecialscenario", .code = "0410", .appVersion = false, .resVersion = false);

SECTION(ApiQuestCheckchapter, Request, chapter_id);
ENDPOINT(ApiQuestCheckchapter, .path = "/api/quest/checkchapter", .code = "0411");

SECTION(ApiQuestSpecialquesthistory, Replace, special_quest_list);
REPLY(ApiQuestSpecialquesthistory, replace);
// The only call here that sets changesPlayer to false. Other fetching calls such as usedranking
// keep the default.
ENDPOINT(ApiQuestSpecialquesthistory, .path = "/api/quest/specialquesthistory", .code = "0412", .changesPlayer = false);

// Sends the id of an earlier battle in place of the quest, party and support that start needs.
SECTION(ApiQuestRestart, Request, battle_id, is_tutorial, enemy_pattern_index, use_stamina, auto_restart_flag, boost_count);
SECTION(ApiQuestRestart, Replace, battle_id, battle_wave, last_play_quest_id_list, continue_key);
SECTION(ApiQuestRestart, Update, user_data, item_list);
REPLY(ApiQuestRestart, replace, update);
ENDPOINT(ApiQuestRestart, .path = "/api/quest/restart", .code = "0413", .appVersion = false, .resVersion = false, .unknownControl = 3,
         .timeoutControl = 3);

SECTION(ApiQuestMorvarestart, Request, battle_id, is_tutorial, use_stamina, auto_restart_flag, boost_count);
SECTION(ApiQuestMorvarestart, Replace, battle_id, battle_wave, last_play_quest_id_list, battle_morva_data, continue_key);
SECTION(ApiQuestMorvarestart, Update, user_data);
// No insert section here, though morvastart has one.
REPLY(ApiQuestMorvarestart, replace, update);
ENDPOINT(ApiQuestMorvarestart, .path = "/api/quest/morvarestart", .code = "0414", .appVersion = false, .resVersion = false,
         .unknownControl = 3, .timeoutControl = 3);

SECTION(ApiQuestUsedranking, Request, quest_id);
// Three separate id lists, one for characters and two for symbols.
SECTION(ApiQuestUsedranking, Replace, character_id_list, weapon_symbol_id_list, soul_symbol_id_list);
REPLY(ApiQuestUsedranking, replace);
ENDPOINT(ApiQuestUsedranking, .path = "/api/quest/usedranking", .code = "0415");

}  // namespace Orvane
