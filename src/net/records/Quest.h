// Quests, their enemies, and the logs of battles.
#pragma once

#include "net/records/Item.h"

namespace Orvane {

struct NwoQuestInfo {
    int32_t quest_id = 0;
    int32_t state = 0;
    int32_t clear_count = 0;
    int32_t end_date = 0;
    List<int32_t> clear_mission_list;
    bool used_ranking_available = false;
};

struct NwoChapter {
    int32_t chapter_id = 0;
    bool clear_state = false;
    int32_t last_play_quest_id = 0;
};

struct NwoSpecialQuestInfo {
    uint32_t event_id = 0;
    bool is_held_event = false;
    bool is_free_reading = false;
    bool is_read_opening_secnario = false;
    int64_t start_date = 0;
    int64_t end_date = 0;
};

struct NwoTowerInfo {
    int32_t tower_uid = 0;
    int32_t highest_arrival_floor = 0;
    int32_t arrival_floor = 0;
    bool new_record = false;
    Map<std::string, NwoItem> first_time_tower_reward_dict;// first-time rewards keyed by floor number (decimal text)
    Map<std::string, NwoItem> tower_reward_dict;  // rewards keyed by floor number (decimal text)
};

struct NwoQuestEnemy {
    int32_t enemy_uid = 0;
    int32_t enemy_id = 0;       // enemy uid in the enemy table
    int32_t enemy_level = 0;
    int32_t enemy_ai = 0;
    int32_t weapon_symbol = 0;  // weapon symbol uid
    int32_t soul_symbol = 0;    // soul symbol uid
    bool boss_flg = false;
    List<NwoItem> normal_drop;
    List<NwoItem> extra_drop;
    List<uint32_t> factor_id_list;
};

struct NwoQuestWave {
    int32_t battle_field = 0;
    int32_t bgm = 0;
    int32_t enemy_pos_pattern = 0;
    int32_t team_ai = 0;
    List<int32_t> win_conditions;
    List<NwoQuestEnemy> enemy_list;
    List<NwoQuestEnemy> back_enemy_list;
    List<int32_t> zenbel_list;            // enemy Zenbel uids
    int32_t initial_army = 0;
    uint32_t main_core_character_id = 0;  // main core character uid of a Morva wave
};

struct NwoEnemyDestroy {
    int32_t enemy_uid = 0;
    int32_t state = 0;  // 0 not among the escapees, 2 escape record set, else 1
};

struct NwoEnemyDrop {
    int32_t item_type = 0;
    int32_t item_id = 0;
};

struct NwoBattleLogCharacter {
    int32_t dead_num = 0;
    int32_t critical_num = 0;
    int32_t total_damage = 0;
    int32_t max_damage = 0;
    List<int32_t> skill_id_use_num;  // use count per skill
    int32_t elemental_blast_use_num = 0;
    int32_t elemental_blast_max_damage = 0;
    int32_t elemental_blast_min_damage = 0;
};

struct NwoBattleLogMorva {
    int32_t total_damage = 0;
    int32_t max_damage = 0;
    List<int32_t> skill_id_use_num;                     // main core use count per skill
    int32_t elemental_blast_use_num = 0;
    int32_t elemental_blast_max_damage = 0;
    int32_t elemental_blast_min_damage = 0;
    List<int32_t> subcore_a_skill_id_use_num;           // sub-core A use count per skill
    List<int32_t> subcore_b_skill_id_use_num;           // sub-core B use count per skill
    int32_t dead_num = 0;
    int32_t subcore_a_dead_num = 0;
    int32_t subcore_b_dead_num = 0;
    int32_t critical_num = 0;
    int32_t subcore_a_critical_num = 0;
    int32_t subcore_b_critical_num = 0;
    List<int32_t> optional_skill_id_use_num;            // use count per skill of the optional core
    List<int32_t> optional_subcore_a_skill_id_use_num;  // optional sub-core A use count per skill
    List<int32_t> optional_subcore_b_skill_id_use_num;  // optional sub-core B use count per skill
};

struct NwoBattleLogBase {
    int32_t start_side_priority = 0;                // army that started (law 1, chaos 2)
    List<int32_t> wave_attribute_lv;                // per wave: fire + water*100 + air*10000 + earth*1000000
    int32_t last_wave = 0;
    int32_t last_turn = 0;
    int64_t clear_time = 0;
    int32_t continue_num = 0;
    int32_t skip_flag = 0;
    int32_t double_speed_flag = 0;                  // 0 normal, 1 fast, 2 fast with blast skipping
    int32_t auto_flag = 0;
    int32_t aura_lv = 0;
    List<Maybe<NwoBattleLogCharacter>> my_charactor_data;  // 8 slots
    Maybe<NwoBattleLogMorva> my_morva_data;
    Maybe<NwoBattleLogMorva> enemy_morva_data;
    int32_t law_change_attack_num = 0;
    int32_t law_first_change_attack_turn = 0;
    int32_t law_side_change_num = 0;
    int32_t chaos_change_attack_num = 0;
    int32_t chaos_first_change_attack_turn = 0;
    int32_t chaos_side_change_num = 0;
    int32_t semi_auto_flag = 0;
    List<uint32_t> turn_damage_list;                // damage dealt per turn
    List<uint32_t> turn_heal_list;                  // healing per turn
};

struct NwoQuestLog {
    Maybe<NwoBattleLogBase> battle_base;
};

struct NwoOptionalMorvaCoreParam {
    int32_t character_id = 0;  // core character uid
    int32_t attack = 0;
    int32_t defense = 0;
    int32_t elementPower = 0;
    int32_t agility = 0;
    int32_t elementGain = 0;
    int32_t initialElementAmount = 0;
    List<uint32_t> skill_id_list;
};

struct NwoMorvaCoreParam {
    int32_t character_id = 0;  // core character uid
    int32_t element = 0;
    int32_t hp = 0;
    int32_t max_hp = 0;
    int32_t attack = 0;
    int32_t defense = 0;
    int32_t elementPower = 0;
    int32_t agility = 0;
    int32_t elementGain = 0;
    int32_t initialElementAmount = 0;
    List<uint32_t> skill_id_list;
    int32_t g_line = 0;
    bool rare = false;
    Maybe<NwoOptionalMorvaCoreParam> optional_core;
};

struct NwoMorvaDetailInfo {
    int32_t level = 0;
    int32_t morva_rank = 0;
    int32_t teamAI = 0;
    int32_t battle_field_id = 0;
    uint32_t main_core_character_id = 0;  // main core character uid
    Maybe<NwoMorvaCoreParam> main_core_param;
    Maybe<NwoMorvaCoreParam> sub_law_core_param;
    Maybe<NwoMorvaCoreParam> sub_chaos_core_param;
};

}  // namespace Orvane
