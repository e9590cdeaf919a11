// Gacha.
#pragma once

#include "net/records/Unit.h"

namespace Orvane {

// Plain data records for gacha screens and draws, with zero, false or empty text as the default of
// every number, flag and Text field. NwoGachaParam describes one gacha, its NwoGachaButton entries
// describe the ways to draw, and the NwoGachaRatioInfo tables of a button list the odds by kind of
// prize. NwoGachaResult then describes something drawn, while NwoGachaBoxResult carries the step,
// box set number and button costs that come next. Records refer to each other by id, and the
// signedness of an id can differ between structs, so convert before comparing.
struct NwoGachaRatioCategory {
    int32_t rarelity = 0;
    int32_t ratio = 0;
    Text ratio_text = "";
};

struct NwoGachaRatioCharacter {
    int32_t item_id = 0;  // character uid
    int32_t ratio = 0;
    Text ratio_text = "";
    int32_t rarelity = 0;
    bool flg_symbol = false;
    int32_t weapon_symbol_id = 0;
    int32_t soul_symbol_id = 0;
    int32_t quantity = 0;
    int32_t total = 0;
    int64_t num = 0;
    bool is_pickup_item = false;
    Text prize_id = "";
    int32_t level = 0;
};

// One row type serves symbol_list, weapon_symbol_list and soul_symbol_list. Nothing in the row
// tells which kind it is, so keep that knowledge when rows leave their list.
struct NwoGachaRatioSymbol {
    int32_t item_id = 0;  // symbol uid
    int32_t ratio = 0;
    Text ratio_text = "";
    int32_t quantity = 0;
    int32_t total = 0;
    int64_t num = 0;
    bool is_pickup_item = false;
    Text prize_id = "";
    int32_t level = 0;
};

struct NwoGachaRatioItem {
    // Unsigned, unlike item_id in the character and symbol rows. The category is the id divided by
    // 100000000, so int32_t can reach category 21 while uint32_t reaches 42.
    uint32_t item_id = 0;
    int32_t ratio = 0;
    Text ratio_text = "";
    int32_t quantity = 0;
    int32_t total = 0;
    int64_t num = 0;
    bool is_pickup_item = false;
    Text prize_id = "";
};

// The first five lists hold totals per rarelity and the five after them hold single prizes, so a
// change to one prize's odds can touch two lists.
struct NwoGachaRatioInfo {
    List<NwoGachaRatioCategory> character;
    List<NwoGachaRatioCategory> symbol;
    List<NwoGachaRatioCategory> weapon_symbol;
    List<NwoGachaRatioCategory> soul_symbol;
    List<NwoGachaRatioCategory> item;
    List<NwoGachaRatioCharacter> character_list;
    List<NwoGachaRatioSymbol> symbol_list;
    List<NwoGachaRatioSymbol> weapon_symbol_list;
    List<NwoGachaRatioSymbol> soul_symbol_list;
    List<NwoGachaRatioItem> item_list;
    int32_t count = 0;
};

struct NwoGachaButton {
    int32_t gacha_button_id = 0;
    int32_t ticket_id = 0;
    int32_t ticket_cost = 0;
    int32_t cost_type = 0;
    int32_t cost = 0;
    Text name = "";
    bool discount = false;
    // Each element is a complete table with its own count, so an index here picks a table and not
    // a prize.
    List<NwoGachaRatioInfo> ratio_list;
    List<NwoGachaRatioInfo> onechance_ratio_list;
    List<NwoCharacter> specify_discharge_character_list;
    List<NwoSymbol> specify_discharge_symbol_list;
    int32_t total_count = 0;
    int32_t bonus_left = 0;
    int32_t bonus_disp_position = 0;
    Text bonus_resource_name = "";
};

struct NwoGachaStepBase {
    int32_t step = 0;
    Text info_message = "";
    Text resource_name = "";
};

struct NwoGachaStepInfo {
    // The key is text: schedule_id 120 is found under "120". As text "10" sorts before "9", so do
    // not take key order for numeric order.
    Map<std::string, List<NwoGachaStepBase>> step_dict;  // schedule id as text to its steps in order
    Map<std::string, List<NwoGachaButton>> button_dict;  // buttons in groups keyed by text
};

struct NwoGachaBoxPrize {
    int32_t step = 0;
    int32_t pickup_item_id = 0;
    List<NwoGachaRatioCharacter> character_list;
    List<NwoGachaRatioSymbol> symbol_list;
    List<NwoGachaRatioSymbol> weapon_symbol_list;
    List<NwoGachaRatioSymbol> soul_symbol_list;
    List<NwoGachaRatioItem> item_list;
};

struct NwoGachaIntroduction {
    int32_t category = 0;
    uint32_t id = 0;
    int32_t level = 0;
    int32_t potential = 0;
};

struct NwoGachaParam {
    int32_t schedule_id = 0;
    int32_t stepup_set_id = 0;
    int64_t end_date = 0;
    int32_t priority = 0;
    int32_t gacha_id = 0;
    Text name = "";
    Text stepMessage = "";
    int32_t step = 0;
    int32_t round_count = 0;
    int32_t box_set_no = 0;
    bool is_get_pickup_item = false;
    bool is_onechance = false;
    bool is_limited_gacha = false;
    Text characterIntroductionUrl = "";
    int32_t featured_prize = 0;
    List<NwoGachaButton> button_list;
    // Wrapped in Maybe because a gacha need not have steps. Buttons can sit both in button_list
    // and in the button_dict inside this value, so code that updates a button must consider both.
    Maybe<NwoGachaStepInfo> step_info;
    List<NwoGachaBoxPrize> box_prize_list;
    List<NwoGachaIntroduction> introduction_list;
    int64_t specify_ranking_display_start_time = 0;
    List<int32_t> specify_ranking_list;
};

// Repeats just four fields of NwoGachaButton. It can refresh the button with the same
// gacha_button_id but cannot replace it, since name and odds are not here.
struct NwoGachaBoxButtonResult {
    int32_t gacha_button_id = 0;
    int32_t total_count = 0;
    int32_t ticket_cost = 0;
    int32_t cost = 0;
};

struct NwoGachaBoxResult {
    bool is_dischage_pickup_item = false;
    int32_t gacha_schedule_id = 0;
    int32_t next_gacha_box_set_no = 0;
    int32_t next_gacha_step = 0;
    List<NwoGachaBoxButtonResult> next_gacha_button;
};

struct NwoGachaResult {
    int32_t category = 0;
    // Server ids are a different number space from the character uid in
    // NwoGachaRatioCharacter::item_id, so the two must not be compared.
    uint32_t user_character_id = 0;           // server id of a character
    uint32_t character_weapon_symbol_id = 0;  // server id of its weapon symbol
    uint32_t character_soul_symbol_id = 0;    // server id of its soul symbol
    uint32_t user_symbol_id = 0;              // server id of a symbol
    uint32_t zenbel_id = 0;                   // server id of a Zenbel
    uint32_t item_id = 0;
    int64_t num = 0;
    bool is_prize = false;
    int32_t production_type = 0;
};

struct NwoGachaHistory {
    uint32_t history_id = 0;
    int32_t item_id = 0;
    int64_t get_date = 0;
    int32_t rarelity = 0;
    int32_t level = 0;
    int64_t num = 0;
};

struct NwoGachaDecoration {
    uint32_t gacha_id = 0;
    uint32_t gacha_decoration_id = 0;
    bool show_gacha_new_mark = false;
};

struct NwoGachaOnechance {
    int64_t num = 0;
    int64_t ended_at = 0;
};

// Repeats num and ended_at from NwoGachaOnechance without inheriting, so a type change there has
// to be made here as well.
struct NwoGachaOnechanceResult {
    int64_t num = 0;
    int64_t ended_at = 0;
    uint32_t parameter = 0;
};

}  // namespace Orvane
