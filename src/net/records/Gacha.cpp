/*
 * Lists the gacha record fields for RECORD and does no work at run time. The smaller records for
 * rates, steps and prizes come before the larger ones for buttons, boxes and the gacha itself,
 * with results and history after them. Each name has to match its struct member exactly.
 */
#include "net/records/Gacha.h"

namespace Orvane {

RECORD(NwoGachaRatioCategory, rarelity, ratio, ratio_text);
// The symbol and item lists below are shorter: symbols lack rarelity and the symbol ids, and items
// lack level too.
RECORD(NwoGachaRatioCharacter, item_id, ratio, ratio_text, rarelity, flg_symbol, weapon_symbol_id, soul_symbol_id, quantity, total, num,
       is_pickup_item, prize_id, level);
RECORD(NwoGachaRatioSymbol, item_id, ratio, ratio_text, quantity, total, num, is_pickup_item, prize_id, level);
RECORD(NwoGachaRatioItem, item_id, ratio, ratio_text, quantity, total, num, is_pickup_item, prize_id);
// Singular and _list names are different fields, so character and character_list both need their
// place.
RECORD(NwoGachaRatioInfo, character, symbol, weapon_symbol, soul_symbol, item, character_list, symbol_list, weapon_symbol_list,
       soul_symbol_list, item_list, count);
RECORD(NwoGachaButton, gacha_button_id, ticket_id, ticket_cost, cost_type, cost, name, discount, ratio_list, onechance_ratio_list,
       specify_discharge_character_list, specify_discharge_symbol_list, total_count, bonus_left, bonus_disp_position, bonus_resource_name);
RECORD(NwoGachaStepBase, step, info_message, resource_name);
RECORD(NwoGachaStepInfo, step_dict, button_dict);
RECORD(NwoGachaBoxPrize, step, pickup_item_id, character_list, symbol_list, weapon_symbol_list, soul_symbol_list, item_list);
RECORD(NwoGachaIntroduction, category, id, level, potential);
// Draws together buttons, steps, box prizes and introductions, so it is the widest list here.
RECORD(NwoGachaParam, schedule_id, stepup_set_id, end_date, priority, gacha_id, name, stepMessage, step, round_count, box_set_no,
       is_get_pickup_item, is_onechance, is_limited_gacha, characterIntroductionUrl, featured_prize, button_list, step_info, box_prize_list,
       introduction_list, specify_ranking_display_start_time, specify_ranking_list);
RECORD(NwoGachaBoxButtonResult, gacha_button_id, total_count, ticket_cost, cost);
RECORD(NwoGachaBoxResult, is_dischage_pickup_item, gacha_schedule_id, next_gacha_box_set_no, next_gacha_step, next_gacha_button);
// Ids for characters, symbols, Zenbel and items each have a field, with category beside them.
RECORD(NwoGachaResult, category, user_character_id, character_weapon_symbol_id, character_soul_symbol_id, user_symbol_id, zenbel_id,
       item_id, num, is_prize, production_type);
RECORD(NwoGachaHistory, history_id, item_id, get_date, rarelity, level, num);
RECORD(NwoGachaDecoration, gacha_id, gacha_decoration_id, show_gacha_new_mark);
RECORD(NwoGachaOnechance, num, ended_at);
// Differs from the record above by parameter alone.
RECORD(NwoGachaOnechanceResult, num, ended_at, parameter);

}  // namespace Orvane
