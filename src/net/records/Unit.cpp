/*
 * Gives RECORD the field lists of the unit records: characters, symbols and Zenbels, with the rows
 * for their bonuses, abilities, growth, rankings and transfers. Characters, symbols and Zenbels
 * each have a strength_value_list, so a change to how strength is stored touches three lists here.
 */
#include "net/records/Unit.h"

namespace Orvane {

// Declared in StrengthValue.h, apart from the units, but its field list stays here beside the
// records that keep it.
RECORD(NwoStrengthValue, target_type, target_id, value);
RECORD(NwoCharacter, id, char_id, rarelity, level, exp, total_exp, potential, ability, element, is_lock, is_new, created_at,
       strength_value_list, special_strength_value_list, boost_level);
RECORD(NwoSymbolOptionBonus, option_bonus_id, is_fixed, value);
RECORD(NwoSymbolLimitedAbility, factor_id, start_date, end_date, overwrite_factor_id);
RECORD(NwoSymbol, user_symbol_id, symbol_id, level, is_lock, is_new, option_bonus_list, next_option_bonus_list, limited_ability_list,
       created_at, strength_value_list);
// NwoRodPartyMember carries up to two of these with level and potential, whereas NwoCharacterBase
// names its two bonus characters by id alone.
RECORD(NwoDestinyBonusCharacter, character_id, level, potential);
RECORD(NwoCharacterBase, character_base_id, bond, bond_point, total_bond_point, evolution, is_got_character, destiny_bonus_level,
       destiny_bonus_status, destiny_bonus_character1_id, destiny_bonus_character2_id, boost_level_neutral, boost_level_law,
       boost_level_chaos);
RECORD(NwoCharacterGetBondPoint, character_base_id, bond_point);
// The nine placement fields are three groups of x, y and scale: first the base character, then
// evolution 1, then evolution 2.
RECORD(NwoCharacterPromotion, uid, priority, base_character_id, base_character_position_x, base_character_position_y, base_character_scale,
       evolution_character_1_position_x, evolution_character_1_position_y, evolution_character_1_scale, evolution_character_2_position_x,
       evolution_character_2_position_y, evolution_character_2_scale, voice_id);
RECORD(NwoEventCharacter, event_id, event_type, start_date, end_date, growth_id, character_base_list);
RECORD(NwoEventSymbol, event_id, event_type, end_date, symbol_list);
RECORD(NwoUseRateRankingUnit, target_id, rank);
RECORD(NwoUseRateRankingSet, character_ranking, weapon_symbol_ranking, soul_symbol_ranking);
RECORD(NwoZenbelAbility, ability_id, value, slot, is_update, is_default);
RECORD(NwoZenbelAbilityKit, ability_kit_id, ability_id, value, slot, is_default);
// Owned abilities, equipped abilities and equipped kits are three separate lists, so a change of
// equipment leaves own_ability_list to be dealt with on its own.
RECORD(NwoZenbel, zenbel_id, zenbel_type_id, level, total_exp, level_limit, limit_exp, ability_exp, total_point, attack_point,
       defense_point, agility_point, special_point, strength_value_list, own_ability_list, equip_ability_list, equip_ability_kit_list, name,
       is_lock, is_new, created_at);
RECORD(NwoZenbelRoomSlot, set_zenbel_id_1, set_zenbel_id_2, set_vip_zenbel_id);
RECORD(NwoZenbelRoom, slot, auto_growth_meter, growth_meter_max, boost_effect_time);
RECORD(NwoZenbelGrowthResult, zenbel_id, is_levelup, is_update_ability);
RECORD(NwoZenbelMeterConsumeResult, zenbel_type_id, is_consumed);
RECORD(NwoZenbelNotice, is_food_shortage, is_level_up, is_special_ability_upgrade);
// Spelt avatar_character_id here and in NwoSymbolRecruit, but avator_character_id in the raid and
// guild league records, so code cannot use one name for both.
RECORD(NwoSymbolHistory, exchange_id, type, target_user_name, avatar_character_id, item_id, num, transfer_time, follow_state);
RECORD(NwoSymbolRecruit, recruit_id, name, avatar_character_id, item_id, num, limit_time);

}  // namespace Orvane
