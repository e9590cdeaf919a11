/*
 * Gives RECORD the field lists of the guild league structs, each in declaration order. The records
 * nest: party members form a NwoRodParty, a guild member may hold one party for attack and one for
 * defence, members make up a NwoRodGuild, and two guilds meet in a NwoRodResult, which
 * NwoRodRewardResult wraps with points and rewards. A battle has two records: NwoRodBattleLog
 * holds turns, remaining hp and damage, while NwoRodBattleHistory holds the parties and the
 * defeated numbers.
 */
#include "net/records/Rod.h"

namespace Orvane {

RECORD(NwoRodEventInfo, event_id, schedule_id, event_state, state_finished_at, start_date, end_date, bonus_change_date,
       season_battle_number);
RECORD(NwoRodNotice, event_id, event_state, is_receiptable_reward, season_battle_number);
RECORD(NwoRodGuildInfo, guild_id, guild_name, leader_id, rank, score, league, avator_character_id, picture_id, frame_id, frame_param_1,
       frame_param_2, participated);
RECORD(NwoRodPartyMember, number, character, weapon_symbol, soul_symbol, hp, destiny_bonus_level, destiny_bonus_status,
       destiny_bonus_character1, destiny_bonus_character2, updated_morva_id, character_element, filtering_status);
// element_amount_Dict has a capital D, while NwoRodBattlePartyInfo spells its map
// element_amount_dict. The names are not interchangeable, and each has to match its own struct.
RECORD(NwoRodParty, strength_value, character_strength_value, symbol_strength_value, zenbel_strength_value, law, chaos, law_zenbel,
       chaos_zenbel, bonus_flag, start_side_priority, element_amount_Dict, filtering_status, player_name, is_extermination);
RECORD(NwoRodGuildMember, user_id, user_name, user_rank, attack_party, defense_party, remaining_attack_count, attack_defeat_point,
       defense_count, defense_defeat_count, defense_priority, attack_party_sort_priority, defense_party_sort_priority, in_battle,
       user_id_in_battle, unlock_date, filtering_status, defense_selection, avator_character_id, valid_reward_boost_value,
       invalid_reward_boost_value, last_login_at, join_guild_at);
RECORD(NwoRodGuild, guild_info, guild_member_list, resurrection_count, reward_boost_value);
RECORD(NwoRodPartyBase, attack_party_number, defense_party_number, attack_party_bonus, defense_party_bonus, valid_attack_party);
RECORD(NwoRodDefensePriority, user_id, priority);
RECORD(NwoRodBattlePartyMemberInfo, id, hp);
RECORD(NwoRodBattlePartyInfo, member_info_list, finish_side_priority, element_amount_dict);
// The opponent's characters have a list of their own because NwoBattleLogBase has character slots
// for one side only.
RECORD(NwoRodBattleLog, last_turn, own_party_info, opponent_party_info, own_battle_log_base, opponent_charactor_data, turn_attribute_lv);
RECORD(NwoRodBattleHistory, created_at, battle_type, attack_party, attack_user_id, attack_defeated_numbers, defense_party, defense_user_id,
       defense_defeated_numbers, defeat_point);
RECORD(NwoRodSeasonPoint, individual_point, participate_point, defeat_point, league_bonus_point, flag_bonus_point);
RECORD(NwoRodResult, schedule_id, guild, opponent_guild, guild_gain_point, opponent_guild_gain_point, status);
RECORD(NwoRodMVPInfo, type, name, point, point_sub);
RECORD(NwoRodRewardResult, result, defeat_count, attack_point, defense_point, total_point, reward_num, boost_reward_num, attack_mvp,
       defense_mvp, total_mvp, prev_score, post_score, boost_point, prev_league, post_league, prev_rank, post_rank, season_battle_point);
RECORD(NwoRodSeasonBattleRewardData, reward, level, rarelity);
// startNumber and endNumber bound a band that shares one reward list, one emblem frame and one
// rank text.
RECORD(NwoRodSeasonBattleReward, startNumber, endNumber, reward, rewardEmblemFrame, rewardDialogEmblemRankString);
RECORD(NwoRodSeasonBattleResultNotice, rewardEmblemFrame);
RECORD(NwoRodPreset, preset_id, preset_name);

}  // namespace Orvane
