// Characters, symbols and Zenbel units.
#pragma once

#include "core/Record.h"
#include "net/records/StrengthValue.h"

namespace Orvane {

struct NwoCharacter {
    int32_t id = 0;       // server id; 0: not an owned character
    int32_t char_id = 0;  // character uid; base id is this / 100
    int32_t rarelity = 0;
    int32_t level = 0;
    int32_t exp = 0;
    int32_t total_exp = 0;
    int32_t potential = 0;
    int32_t ability = 0;
    int32_t element = 0;
    bool is_lock = false;
    bool is_new = false;
    uint32_t created_at = 0;
    List<uint32_t> strength_value_list;
    List<NwoStrengthValue> special_strength_value_list;
    int32_t boost_level = 0;
};

struct NwoSymbolOptionBonus {
    uint32_t option_bonus_id = 0;
    bool is_fixed = false;
    int32_t value = 0;
};

struct NwoSymbolLimitedAbility {
    int32_t factor_id = 0;
    int64_t start_date = 0;
    int64_t end_date = 0;
    int32_t overwrite_factor_id = 0;
};

struct NwoSymbol {
    int32_t user_symbol_id = 0;  // server id of the owned symbol
    int32_t symbol_id = 0;       // symbol uid in the symbol table
    int32_t level = 0;
    bool is_lock = false;
    bool is_new = false;
    List<NwoSymbolOptionBonus> option_bonus_list;
    List<NwoSymbolOptionBonus> next_option_bonus_list;
    List<NwoSymbolLimitedAbility> limited_ability_list;
    int32_t created_at = 0;
    List<uint32_t> strength_value_list;
};

struct NwoDestinyBonusCharacter {
    int32_t character_id = 0;  // character uid
    int32_t level = 0;
    int32_t potential = 0;
};

struct NwoCharacterBase {
    int32_t character_base_id = 0;  // character base id (character uid / 100)
    int32_t bond = 0;
    int32_t bond_point = 0;
    int32_t total_bond_point = 0;
    int32_t evolution = 0;
    bool is_got_character = false;
    int32_t destiny_bonus_level = 0;
    int32_t destiny_bonus_status = 0;
    int32_t destiny_bonus_character1_id = 0;
    int32_t destiny_bonus_character2_id = 0;
    int32_t boost_level_neutral = 0;
    int32_t boost_level_law = 0;
    int32_t boost_level_chaos = 0;
};

struct NwoCharacterGetBondPoint {
    int32_t character_base_id = 0;
    int32_t bond_point = 0;
};

struct NwoCharacterPromotion {
    uint32_t uid = 0;
    int32_t priority = 0;
    int64_t base_character_id = 0;
    int32_t base_character_position_x = 0;
    int32_t base_character_position_y = 0;
    int32_t base_character_scale = 0;
    int32_t evolution_character_1_position_x = 0;
    int32_t evolution_character_1_position_y = 0;
    int32_t evolution_character_1_scale = 0;
    int32_t evolution_character_2_position_x = 0;
    int32_t evolution_character_2_position_y = 0;
    int32_t evolution_character_2_scale = 0;
    uint32_t voice_id = 0;
};

struct NwoEventCharacter {
    uint32_t event_id = 0;
    uint32_t event_type = 0;
    int64_t start_date = 0;
    int64_t end_date = 0;
    uint32_t growth_id = 0;
    List<uint32_t> character_base_list;
};

struct NwoEventSymbol {
    uint32_t event_id = 0;
    uint32_t event_type = 0;
    int64_t end_date = 0;
    List<uint32_t> symbol_list;  // symbol uids
};

struct NwoUseRateRankingUnit {
    uint32_t target_id = 0;  // character or symbol uid
    uint32_t rank = 0;
};

struct NwoUseRateRankingSet {
    List<NwoUseRateRankingUnit> character_ranking;
    List<NwoUseRateRankingUnit> weapon_symbol_ranking;
    List<NwoUseRateRankingUnit> soul_symbol_ranking;
};

struct NwoZenbelAbility {
    uint32_t ability_id = 0;
    uint32_t value = 0;
    int32_t slot = 0;
    bool is_update = false;
    bool is_default = false;
};

struct NwoZenbelAbilityKit {
    uint32_t ability_kit_id = 0;
    uint32_t ability_id = 0;
    uint32_t value = 0;
    int32_t slot = 0;
    bool is_default = false;
};

struct NwoZenbel {
    uint32_t zenbel_id = 0;       // server id of the Zenbel
    uint32_t zenbel_type_id = 0;  // Zenbel uid in the Zenbel table
    int32_t level = 0;
    uint32_t total_exp = 0;
    int32_t level_limit = 0;
    uint32_t limit_exp = 0;
    uint32_t ability_exp = 0;
    int32_t total_point = 0;
    int32_t attack_point = 0;
    int32_t defense_point = 0;
    int32_t agility_point = 0;
    int32_t special_point = 0;
    List<uint32_t> strength_value_list;
    List<NwoZenbelAbility> own_ability_list;
    List<NwoZenbelAbility> equip_ability_list;
    List<NwoZenbelAbilityKit> equip_ability_kit_list;
    Text name = "";
    bool is_lock = false;
    bool is_new = false;
    uint32_t created_at = 0;
};

struct NwoZenbelRoomSlot {
    uint32_t set_zenbel_id_1 = 0;    // server id in slot 1 (0: empty)
    uint32_t set_zenbel_id_2 = 0;    // server id in slot 2
    uint32_t set_vip_zenbel_id = 0;  // server id in the special slot
};

struct NwoZenbelRoom {
    Maybe<NwoZenbelRoomSlot> slot;
    uint32_t auto_growth_meter = 0;
    uint32_t growth_meter_max = 0;
    uint32_t boost_effect_time = 0;  // seconds left of the growth boost
};

struct NwoZenbelGrowthResult {
    uint32_t zenbel_id = 0;  // server id
    bool is_levelup = false;
    bool is_update_ability = false;
};

struct NwoZenbelMeterConsumeResult {
    uint32_t zenbel_type_id = 0;  // Zenbel uid
    bool is_consumed = false;
};

struct NwoZenbelNotice {
    bool is_food_shortage = false;
    bool is_level_up = false;
    bool is_special_ability_upgrade = false;
};

struct NwoSymbolHistory {
    int64_t exchange_id = 0;
    int32_t type = 0;
    Text target_user_name = "";
    int32_t avatar_character_id = 0;
    int32_t item_id = 0;
    int32_t num = 0;
    int64_t transfer_time = 0;
    int32_t follow_state = 0;
};

struct NwoSymbolRecruit {
    int32_t recruit_id = 0;
    Text name = "";
    int32_t avatar_character_id = 0;
    int32_t item_id = 0;
    int32_t num = 0;
    int64_t limit_time = 0;
};

}  // namespace Orvane
