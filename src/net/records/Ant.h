// Player-versus-player courses.
#pragma once

#include "net/records/Item.h"
#include "net/records/Player.h"
#include "net/records/Quest.h"
#include "net/records/Raid.h"
#include "net/records/Unit.h"

namespace Orvane {

// The event id is signed here but unsigned in NwoAntNotice, so a direct comparison mixes signs;
// convert one side on purpose.
struct NwoAntEventInfo {
    int32_t event_id = 0;
    int32_t state = 0;
    int64_t end_data = 0;
    uint32_t battle_field = 0;
    bool is_sp = false;
};

// Overlaps with NwoAntEventInfo but is not interchangeable with it: the state is event_state here,
// and the end time is end_date.
struct NwoAntNotice {
    uint32_t event_id = 0;
    int32_t event_state = 0;
    int32_t battle_stage = 0;
    int64_t end_date = 0;
    bool is_receiptable_reward = false;
    bool is_sp = false;
};

struct NwoAntBattleProcess {
    int32_t battle_count = 0;
    int32_t battle_result = 0;
    uint32_t score = 0;
    uint32_t avater_character_id = 0;  // opponent's avatar character uid
    int32_t select_cource = 0;
};

// Keeps one entry per battle in battle_process, and an empty list simply means that no battle is
// recorded.
struct NwoAntUserInfo {
    int32_t cource = 0;
    List<NwoAntBattleProcess> battle_process;
    int32_t next_enemy_rank = 0;
};

struct NwoAntBonusCard {
    uint32_t bonus_card_id = 0;
    int32_t status = 0;
};

// Progress and target are kept apart from the way they are shown. With progress 3 and target_value
// 10, is_numerator 0 shows 3 over 10, while 1 shows just 3 with the unit chosen by unit_type.
struct NwoAntMission {
    uint32_t uid = 0;
    uint32_t group_id = 0;
    uint32_t mission_id = 0;
    uint32_t condition_category = 0;
    List<uint32_t> conditions;
    uint32_t target_value = 0;
    uint32_t is_numerator = 0;  // 1: bare count with unit_type's unit; 0: progress over target
    uint32_t unit_type = 0;     // unit of the shown count (used only when is_numerator is 1)
    uint32_t reward_item_id = 0;
    uint32_t reward_item_num = 0;
    uint32_t init_level = 0;
    uint32_t init_reality = 0;
    uint32_t message = 0;
    Text message_str = "";
    uint32_t progress = 0;
    uint32_t state = 0;
    int64_t received_at = 0;
};

// One shape serves characters, both symbols and Zenbel alike. The values are signed, so a
// correction can lower a stat as well as raise it.
struct NwoAntCharacterCorrection {
    int32_t correction_hp = 0;
    int32_t correction_attack = 0;
    int32_t correction_defense = 0;
    int32_t correction_agility = 0;
    int32_t correction_value = 0;
};

// Each correction sits beside the object it belongs to and is optional separately, so a symbol may
// be present without its correction. Check each one before use.
struct NwoAntPartyMember {
    uint32_t number = 0;
    Maybe<NwoCharacter> character;
    Maybe<NwoSymbol> weapon_symbol;
    Maybe<NwoSymbol> soul_symbol;
    bool is_Alive = false;
    Maybe<NwoAntCharacterCorrection> character_correction;
    Maybe<NwoAntCharacterCorrection> weapon_symbol_correction;
    Maybe<NwoAntCharacterCorrection> soul_symbol_correction;
    int32_t destiny_bonus_level = 0;
    int32_t destiny_bonus_status = 0;
    Maybe<NwoDestinyBonusCharacter> destiny_bonus_character1;
    Maybe<NwoDestinyBonusCharacter> destiny_bonus_character2;
    uint32_t updated_morva_id = 0;  // Morva type the character is changed to (0: none)
};

// Holds two full line-ups, law and chaos, each with its own Zenbel and correction. The strength
// values are stored as given, split into character, symbol and Zenbel parts, so changing a member
// doesn't change them.
struct NwoAntParty {
    Text player_name = "";
    uint32_t avator_character_id = 0;  // avatar character uid
    uint32_t rate = 0;
    int32_t party_rank = 0;
    uint32_t strength_value = 0;
    uint32_t correction_strength_value = 0;
    uint32_t character_strength_value = 0;
    uint32_t symbol_strength_value = 0;
    // Separate from party_rank above; the two must not be swapped when filling the record.
    int32_t rank = 0;
    int32_t party_no = 0;
    uint32_t teamAI = 0;
    uint32_t side_priority = 0;
    uint32_t score = 0;
    List<NwoAntPartyMember> law;
    List<NwoAntPartyMember> chaos;
    int32_t correction_value = 0;
    Maybe<NwoZenbel> law_zenbel;
    Maybe<NwoZenbel> chaos_zenbel;
    Maybe<NwoAntCharacterCorrection> law_zenbel_correction;
    Maybe<NwoAntCharacterCorrection> chaos_zenbel_correction;
    uint32_t zenbel_strength_value = 0;
};

struct NwoAntBattleLogCharacter {
    Maybe<NwoBattleLogCharacter> character;
    // Carries no information about healing, so take that from the recovery values or
    // turn_heal_list of the log instead.
    int32_t total_recovery = 0;  // always 0
};

// Sums up one battle for both sides. The change counters exist once for law and once for chaos,
// and damage, recovery and level exist once per element, so a new counter of either kind needs its
// whole set.
struct NwoAntBattleLog {
    List<NwoAntBattleLogCharacter> player_character;
    List<NwoAntBattleLogCharacter> enemy_character;
    int32_t start_side_priority = 0;
    int32_t last_turn = 0;
    int64_t clear_time = 0;
    int32_t double_speed_flag = 0;
    int32_t auto_flag = 0;
    int32_t aura_lv = 0;
    int32_t law_change_attack_num = 0;
    int32_t law_first_change_attack_turn = 0;
    int32_t law_side_change_num = 0;
    int32_t chaos_change_attack_num = 0;
    int32_t chaos_first_change_attack_turn = 0;
    int32_t chaos_side_change_num = 0;
    int32_t semi_auto_flag = 0;
    int32_t fire_damage_value = 0;
    int32_t water_damage_value = 0;
    int32_t air_damage_value = 0;
    int32_t earth_damage_value = 0;
    int32_t fire_recovery_value = 0;
    int32_t water_recovery_value = 0;
    int32_t air_recovery_value = 0;
    int32_t earth_recovery_value = 0;
    int32_t attribute_lv_fire = 0;
    int32_t attribute_lv_water = 0;
    int32_t attribute_lv_air = 0;
    int32_t attribute_lv_earth = 0;
    // One entry per turn, so the position gives the turn: in {120, 0, 80} the second turn dealt
    // nothing. Keep zeros in, or later turns shift forward.
    List<uint32_t> turn_damage_list;  // damage per turn
    List<uint32_t> turn_heal_list;    // healing per turn
};

struct NwoAntBattleResultInfo {
    // Elements are told apart by position alone here, unlike the named fire, water, air and earth
    // fields in the other records.
    List<int32_t> element_contribution_value;  // contribution per element
    int32_t alive_party = 0;
    int32_t total_turn = 0;
    int32_t battle_result = 0;
    int32_t course = 0;
    uint32_t score = 0;
};

// Breaks a battle score into its parts, keeping the points next to the count they go with, such as
// survived_member_score with survived_member_count. Only the total is unsigned, so take care when
// comparing it with a sum of the signed parts.
struct NwoAntBattleScore {
    uint32_t score = 0;
    int32_t strength_value_score = 0;
    int32_t strength_value_boost_element = 0;
    int32_t strength_value_boost_score = 0;
    int32_t element_point_fire = 0;
    int32_t element_point_water = 0;
    int32_t element_point_air = 0;
    int32_t element_point_earth = 0;
    int32_t element_score_fire = 0;
    int32_t element_score_water = 0;
    int32_t element_score_air = 0;
    int32_t element_score_earth = 0;
    int32_t survived_member_score = 0;
    int32_t survived_member_count = 0;
    int32_t survived_army_score = 0;
    int32_t survived_army = 0;
    int32_t turn_score = 0;
    int32_t last_turn = 0;
    int32_t battle_result_magnification = 0;
    int32_t battle_result = 0;
    int32_t winning_streak_magnification = 0;
    int32_t win_count = 0;
    int32_t cource_magnification = 0;
    int32_t cource = 0;
};

// Either reward may be missing without the other, so check both separately.
struct NwoAntBattleReward {
    Maybe<NwoItem> reward_normal;
    Maybe<NwoItem> reward_boost;
};

struct NwoAntResultEnemyInfo {
    int32_t battle_round = 0;
    int32_t battle_result = 0;
    uint32_t score = 0;
    Maybe<NwoFriendProfile> friend_profile;
    int32_t select_cource = 0;
};

// Both rates are signed, so new_rate minus before_rate gives the change directly: 1480 after 1500
// is -20.
struct NwoAntResult {
    int32_t cource = 0;
    uint32_t total_score = 0;
    List<NwoAntResultEnemyInfo> enemy_list;
    bool is_newrecord = false;
    int32_t new_ranking = 0;
    int32_t new_rate = 0;
    int32_t before_rate = 0;
};

// Weekly figures and the others stand side by side; weekly_top_score and top_score are different
// fields and need separate updates.
struct NwoAntRecord {
    int32_t ranking = 0;
    uint32_t weekly_top_score = 0;
    uint32_t weekly_total_score = 0;
    int32_t total_win_count = 0;
    int32_t total_battle_count = 0;
    uint32_t top_score = 0;
};

struct NwoAntRankingInfo {
    uint32_t score_point = 0;
    uint32_t score_rank = 0;
    Maybe<NwoFriendProfile> friend_profile;
};

// Contains a whole party with its members, so a list of rankers is far heavier than one of
// NwoAntRankingInfo, which has just a profile.
struct NwoAntRanker {
    Maybe<NwoAntParty> party;
    uint32_t season_num = 0;
    int64_t ranking_confirm_date = 0;
    uint32_t high_score = 0;
    uint32_t rank = 0;
};

struct NwoAntSeasonRankerList {
    uint32_t season_num = 0;
    List<NwoAntRanker> ranker_list;
};

// Its reward_list uses the Morva reward type, not NwoAntRankingRewardData, so code for one can't
// take the other.
struct NwoAntRankingReward {
    int32_t rank = 0;
    int32_t rankStartNumber = 0;
    int32_t rankEndNumber = 0;
    List<NwoMorvaRankingRewardData> reward_list;
};

struct NwoAntRankingRewardData {
    Maybe<NwoItem> reward;
    int32_t level = 0;
    int32_t rarelity = 0;
};

struct NwoAntRankingRewardNotice {
    int32_t rank = 0;
    // Is 64 bits wide, while score_point in NwoAntRankingInfo has 32. Copying from here to there
    // loses anything above 4294967295.
    int64_t score_point = 0;
    int64_t event_start_date = 0;
    int64_t event_end_date = 0;
    List<NwoAntRankingRewardData> reward;
};

struct NwoAntPreset {
    uint32_t preset_id = 0;
    Text preset_name = "";
};

}  // namespace Orvane
