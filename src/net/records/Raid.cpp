/*
 * Gives RECORD the field lists of the raid structs, each in declaration order. A raid plate may
 * carry a whole NwoMorvaDetailInfo from the quest records, a battle is logged as NwoRaidLog around
 * the shared battle log, and the result, ranking and rescue records hold lists of smaller rows.
 * Odd spellings such as avator_character_id and rarelity are the members' real names, so a change
 * of spelling has to be made in the struct and in its list together.
 */
#include "net/records/Raid.h"

namespace Orvane {

RECORD(NwoRaidEventInfo, event_id, event_name, state, end_date);
RECORD(NwoRaidNotice, event_id, event_state, end_date, rescue_count, flg_creator_result, entrant_result_count, flg_ranking_result);
RECORD(NwoRaidPlateInfo, morva_id, sort_id, end_date, current_room_people, defeated_characters_count, total_turn, creator_name, is_attack,
       rescue_name, detail_info);
// battle_base is the same NwoBattleLogBase that NwoQuestLog and NwoRodBattleLog use, so a field
// added to it reaches three kinds of log. The gline turns are what this record adds.
RECORD(NwoRaidLog, battle_base, maincore_pass_gline_turn, subcore_a_pass_gline_turn, subcore_b_pass_gline_turn);
RECORD(NwoRaidDailyBuffDetail, param, coefficient);
RECORD(NwoRaidDailyBuff, group_id, is_event, army, element, detail_list, param, coefficient);
RECORD(NwoRaidSpecialMission, uid, group_id, mission_id, type, conditions, target_value, reward_item_id, reward_item_num, init_level,
       init_reality, message, progress, state, received_at);
RECORD(NwoRaidRecord, morva_create_count, max_break_character_count, total_break_character_count, create_morva_type_count,
       break_morva_count, max_damage, total_battle_participation_count, rescue_count);
RECORD(NwoRaidRanker, player_name, avator_character_id, season_id, season_num, ranking_confirm_date, score, rank);
RECORD(NwoRaidRankingInfo, profile_id, score_point, raid_rank, score_rank, friend_profile);
RECORD(NwoMorvaCreatorData, drop, score, defeated_num, survival_time, total_turn, creator_user_name, morva_rank, morva_character_id);
RECORD(NwoDamageRankData, rank, name, damage, is_myself);
RECORD(NwoMorvaSuppressionData, drop, boost_item, score, bonus_score, damage_ranking, creator_user_name, morva_rank, morva_character_id);
RECORD(NwoMorvaCreateTreasure, suppression_count, treasure_box, reward_id, reward_num);
RECORD(NwoMorvaHistory, message_id, speech_date, text_tag_info, preview_info);
RECORD(NwoMorvaRankingRewardData, reward, level, rarelity);
// The inner reward is a list of NwoMorvaRankingRewardData, each of which has a reward member of
// its own, so the item sits two levels down.
RECORD(NwoMorvaRankingReward, rankStartNumber, rankEndNumber, reward);
RECORD(NwoMorvaRankingRewardNotice, rank, score_point, event_start_date, event_end_date, reward);
RECORD(NwoMorvaRescueProfile, profile_id, name, rank, avator_character_id, morva_rank, last_login_at);
RECORD(NwoMorvaRescueGuildData, guild_id, picture_id, frame_id, frame_param_1, frame_param_2, guild_name, membership, active_hours_type,
       play_style_type, event_type);
RECORD(NwoMorvaRescueData, rescue_profile_list, guild_rescue_data_list, last_rescue_request_at);
RECORD(NwoMorvaRescueTarget, rescue_type, target_id_list);
RECORD(NwoQuickMorva, morva_id, is_rescue);
RECORD(NwoMorvaRejection, morva_type, morva_rank);
RECORD(NwoMorvaBattleRejectionInfo, morva_rejection_list, before_refund_raid_stamina, refund_raid_stamina, refund_item);

}  // namespace Orvane
