/*
 * Gives RECORD the field lists of the quest and battle structs, each in the order its struct
 * declares them. Small records build up larger ones: enemies go into waves, character and Morva
 * logs into NwoBattleLogBase, and core parameters into NwoMorvaDetailInfo. A field added, renamed
 * or removed in the header needs the same change in its list here.
 */
#include "net/records/Quest.h"

namespace Orvane {

RECORD(NwoQuestInfo, quest_id, state, clear_count, end_date, clear_mission_list, used_ranking_available);
RECORD(NwoChapter, chapter_id, clear_state, last_play_quest_id);
RECORD(NwoSpecialQuestInfo, event_id, is_held_event, is_free_reading, is_read_opening_secnario, start_date, end_date);
// Both reward maps have text keys, so "10" sorts before "2"; convert the keys to numbers where
// floor order matters.
RECORD(NwoTowerInfo, tower_uid, highest_arrival_floor, arrival_floor, new_record, first_time_tower_reward_dict, tower_reward_dict);
RECORD(NwoQuestEnemy, enemy_uid, enemy_id, enemy_level, enemy_ai, weapon_symbol, soul_symbol, boss_flg, normal_drop, extra_drop,
       factor_id_list);
RECORD(NwoQuestWave, battle_field, bgm, enemy_pos_pattern, team_ai, win_conditions, enemy_list, back_enemy_list, zenbel_list, initial_army,
       main_core_character_id);
RECORD(NwoEnemyDestroy, enemy_uid, state);
RECORD(NwoEnemyDrop, item_type, item_id);
// skill_id_use_num holds counts and no ids, so a count is tied to its skill by position alone.
RECORD(NwoBattleLogCharacter, dead_num, critical_num, total_damage, max_damage, skill_id_use_num, elemental_blast_use_num,
       elemental_blast_max_damage, elemental_blast_min_damage);
RECORD(NwoBattleLogMorva, total_damage, max_damage, skill_id_use_num, elemental_blast_use_num, elemental_blast_max_damage,
       elemental_blast_min_damage, subcore_a_skill_id_use_num, subcore_b_skill_id_use_num, dead_num, subcore_a_dead_num, subcore_b_dead_num,
       critical_num, subcore_a_critical_num, subcore_b_critical_num, optional_skill_id_use_num, optional_subcore_a_skill_id_use_num,
       optional_subcore_b_skill_id_use_num);
// Packing example for wave_attribute_lv: fire 3, water 12, air 0 and earth 5 give 3 + 1200 + 0 +
// 5000000 = 5001203. Fire, water and air must each stay below 100, or they carry into the next
// element.
RECORD(NwoBattleLogBase, start_side_priority, wave_attribute_lv, last_wave, last_turn, clear_time, continue_num, skip_flag,
       double_speed_flag, auto_flag, aura_lv, my_charactor_data, my_morva_data, enemy_morva_data, law_change_attack_num,
       law_first_change_attack_turn, law_side_change_num, chaos_change_attack_num, chaos_first_change_attack_turn, chaos_side_change_num,
       semi_auto_flag, turn_damage_list, turn_heal_list);
RECORD(NwoQuestLog, battle_base);
RECORD(NwoOptionalMorvaCoreParam, character_id, attack, defense, elementPower, agility, elementGain, initialElementAmount, skill_id_list);
RECORD(NwoMorvaCoreParam, character_id, element, hp, max_hp, attack, defense, elementPower, agility, elementGain, initialElementAmount,
       skill_id_list, g_line, rare, optional_core);
RECORD(NwoMorvaDetailInfo, level, morva_rank, teamAI, battle_field_id, main_core_character_id, main_core_param, sub_law_core_param,
       sub_chaos_core_param);

}  // namespace Orvane
