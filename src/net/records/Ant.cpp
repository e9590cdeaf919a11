/*
 * Lists the fields of the Ant records for the RECORD macro, one entry per struct in the header. It
 * has no run-time logic: each list repeats the members in the order of declaration, and records
 * that contain others come after the ones they hold. A member added to a struct must be added to
 * its list too, as the macro knows only the names it is given.
 */
#include "net/records/Ant.h"

namespace Orvane {

// The name end_data must stay as it is, because it has to match the member; the next record has
// end_date instead.
RECORD(NwoAntEventInfo, event_id, state, end_data, battle_field, is_sp);
RECORD(NwoAntNotice, event_id, event_state, battle_stage, end_date, is_receiptable_reward, is_sp);
RECORD(NwoAntBattleProcess, battle_count, battle_result, score, avater_character_id, select_cource);
RECORD(NwoAntUserInfo, cource, battle_process, next_enemy_rank);
RECORD(NwoAntBonusCard, bonus_card_id, status);
// The texts message and message_str are separate fields, a number and a string, and both have to
// be listed.
RECORD(NwoAntMission, uid, group_id, mission_id, condition_category, conditions, target_value, is_numerator, unit_type, reward_item_id,
       reward_item_num, init_level, init_reality, message, message_str, progress, state, received_at);
RECORD(NwoAntCharacterCorrection, correction_hp, correction_attack, correction_defense, correction_agility, correction_value);
// The capital in is_Alive belongs to the member name, so changing its case here alone would break
// the match.
RECORD(NwoAntPartyMember, number, character, weapon_symbol, soul_symbol, is_Alive, character_correction, weapon_symbol_correction,
       soul_symbol_correction, destiny_bonus_level, destiny_bonus_status, destiny_bonus_character1, destiny_bonus_character2,
       updated_morva_id);
// Law and chaos entries come in pairs for members, Zenbel and correction. When one side gains a
// field, the other normally needs its twin here as well.
RECORD(NwoAntParty, player_name, avator_character_id, rate, party_rank, strength_value, correction_strength_value, character_strength_value,
       symbol_strength_value, rank, party_no, teamAI, side_priority, score, law, chaos, correction_value, law_zenbel, chaos_zenbel,
       law_zenbel_correction, chaos_zenbel_correction, zenbel_strength_value);
RECORD(NwoAntBattleLogCharacter, character, total_recovery);
RECORD(NwoAntBattleLog, player_character, enemy_character, start_side_priority, last_turn, clear_time, double_speed_flag, auto_flag,
       aura_lv, law_change_attack_num, law_first_change_attack_turn, law_side_change_num, chaos_change_attack_num,
       chaos_first_change_attack_turn, chaos_side_change_num, semi_auto_flag, fire_damage_value, water_damage_value, air_damage_value,
       earth_damage_value, fire_recovery_value, water_recovery_value, air_recovery_value, earth_recovery_value, attribute_lv_fire,
       attribute_lv_water, attribute_lv_air, attribute_lv_earth, turn_damage_list, turn_heal_list);
// This record says course where its neighbours say cource, so the spelling can't be carried over
// between lists.
RECORD(NwoAntBattleResultInfo, element_contribution_value, alive_party, total_turn, battle_result, course, score);
RECORD(NwoAntBattleScore, score, strength_value_score, strength_value_boost_element, strength_value_boost_score, element_point_fire,
       element_point_water, element_point_air, element_point_earth, element_score_fire, element_score_water, element_score_air,
       element_score_earth, survived_member_score, survived_member_count, survived_army_score, survived_army, turn_score, last_turn,
       battle_result_magnification, battle_result, winning_streak_magnification, win_count, cource_magnification, cource);
RECORD(NwoAntBattleReward, reward_normal, reward_boost);
RECORD(NwoAntResultEnemyInfo, battle_round, battle_result, score, friend_profile, select_cource);
// The enemy_list entries are NwoAntResultEnemyInfo records, whose own fields are listed just
// above.
RECORD(NwoAntResult, cource, total_score, enemy_list, is_newrecord, new_ranking, new_rate, before_rate);
RECORD(NwoAntRecord, ranking, weekly_top_score, weekly_total_score, total_win_count, total_battle_count, top_score);
RECORD(NwoAntRankingInfo, score_point, score_rank, friend_profile);
RECORD(NwoAntRanker, party, season_num, ranking_confirm_date, high_score, rank);
RECORD(NwoAntSeasonRankerList, season_num, ranker_list);
RECORD(NwoAntRankingReward, rank, rankStartNumber, rankEndNumber, reward_list);
// Used by the notice below. The reward_list of NwoAntRankingReward holds a different type, so a
// field added here doesn't reach it.
RECORD(NwoAntRankingRewardData, reward, level, rarelity);
RECORD(NwoAntRankingRewardNotice, rank, score_point, event_start_date, event_end_date, reward);
RECORD(NwoAntPreset, preset_id, preset_name);

}  // namespace Orvane
