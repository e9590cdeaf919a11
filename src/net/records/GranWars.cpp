/*
 * Gives the RECORD macro the field list of each guild war struct. Every list names all members of
 * its struct in declaration order, so adding, renaming or moving a member in the header calls for
 * the same edit here. The names are case-sensitive and mix styles, such as teamAI, rankTop and
 * team_id, and must be copied exactly. Structs that others contain, such as
 * NwoGranWarsUserProfile, have their own entry, and the containing struct lists just the member
 * that holds them.
 */
#include "net/records/GranWars.h"

namespace Orvane {

RECORD(NwoGranWarsPeriod, period, period_start_date, period_end_date, period_interval_time);
RECORD(NwoGranWarsNotice, period, can_viewed_introduction_scenario, can_viewed_ending_scenario, is_entry_granwars, period_schedule_list);
RECORD(NwoGranWarsPhase, phase, round_number, phase_start_date, phase_end_date, phase_interval_time);
RECORD(NwoGranWarsUserProfile, name, rank, avator_character_id, last_login_at);
RECORD(NwoGranWarsTeam, team_id, team_number, guild_emblem, guild_frame, guild_name);
RECORD(NwoGranWarsGuildTeam, team_id, team_number, guild_emblem, guild_frame, guild_name, own_entry_team);
RECORD(NwoGranWarsEntryTeam, guild_id, guild_name, guild_emblem, guild_frame, team_number, own_entry_team, member_list);
// Only user_profile is listed for the player. The name, rank and avatar inside it belong to the
// entry of NwoGranWarsUserProfile above.
RECORD(NwoGranWarsTeamMember, user_profile, team_member_id, party_rank, morva_type);
RECORD(NwoGranWarsOrganizeTeamMember, team_member, battle_style_wish, candidate);
RECORD(NwoGranWarsPartyMember, number, hp, max_hp, character, weapon_symbol, soul_symbol);
RECORD(NwoGranWarsParty, party_number, teamAI, side_priority, party_name, law, chaos);
RECORD(NwoGranWarsOrganizeMorvaParty, morva_party_number, morva_party_name, leader_army, law_core_character_list,
       chaos_core_character_list);
RECORD(NwoGranWarsForcePosition, team_member_id, force_number);
RECORD(NwoGranWarsFightPartyMember, user_profile, team_member_id, force_number, party_rank, party_remain_point, party_status,
       battle_finish_time);
// One macro call spread over three lines. The three character ids come before the three remaining
// points, both in the order main, law, chaos.
RECORD(NwoGranWarsFightMorvaMember, user_profile, team_member_id, force_number, party_rank, morva_type, main_core_character_id,
       sub_law_core_character_id, sub_chaos_core_character_id, main_core_remain_point, law_core_remain_point, chaos_core_remain_point,
       morva_status, battle_finish_time);
RECORD(NwoGranWarsFightTeamMember, user_profile, team_member_id, battle_style, party_rank, morva_type, party_point, morva_main_core_point,
       morva_law_core_point, morva_chaos_core_point);
RECORD(NwoGranWarsFightStatistics, total_get_point, total_attack_count);
RECORD(NwoGranWarsEffectData, effect_type, party_point, main_core_point, sub_law_core_point, sub_chaos_core_point, suppressed_point,
       status);
RECORD(NwoGranWarsResultEvaluate, consecutive_wins, tough_enemies, defence_situation);
// The struct name has a lower-case w in Granwars, unlike its neighbours, and has to match the
// header.
RECORD(NwoGranwarsLog, battle_base);
RECORD(NwoGranWarsRankingData, rank, picture_id, frame_id, name, score);
RECORD(NwoGranWarsScore, score, total_wins, total_draws, total_defeats);
RECORD(NwoGranWarsRankingGuildData, rank, picture_id, frame_id, name, exist_team_number_list, team_score_list, around_ranking);
RECORD(NwoGranWarsGuildEmblemReward, guild_name, rank, rewardEmblems);
RECORD(NwoGranWarsGuildRankingReward, guild_name, rank, item_list);
// This entry and NwoGranWarsTeamRewardInfo use camelCase member names, while the related reward
// entries use item_list and win_count.
RECORD(NwoGranWarsGuildRankingRewardInfo, rankTop, rankBottom, rewardEmblems, rewardItems);
RECORD(NwoGranWarsTeamReward, guild_name, team_name_id, win_count, item_list);
RECORD(NwoGranWarsTeamRewardInfo, winCount, rewardItems);
RECORD(NwoGranWarsWatchTeamId, match_team_id, round_no, is_watch);
RECORD(NwoGranWarsWatchTeamList, team_id, enemy_team_list);

}  // namespace Orvane
