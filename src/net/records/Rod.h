// The guild league.
#pragma once

#include "net/records/Guild.h"
#include "net/records/Item.h"
#include "net/records/Quest.h"
#include "net/records/Unit.h"

namespace Orvane {

struct NwoRodEventInfo {
    uint32_t event_id = 0;
    uint32_t schedule_id = 0;
    int32_t event_state = 0;
    int64_t state_finished_at = 0;
    int64_t start_date = 0;
    int64_t end_date = 0;
    int64_t bonus_change_date = 0;
    uint32_t season_battle_number = 0;
};

struct NwoRodNotice {
    uint32_t event_id = 0;
    int32_t event_state = 0;
    bool is_receiptable_reward = false;
    uint32_t season_battle_number = 0;
};

struct NwoRodGuildInfo {
    int32_t guild_id = 0;
    Text guild_name = "";
    // Signed, while user_id in NwoRodGuildMember is unsigned, so comparing the two mixes
    // signedness and calls for a cast.
    int32_t leader_id = 0;
    int32_t rank = 0;
    int32_t score = 0;
    int32_t league = 0;
    int32_t avator_character_id = 0;  // avatar character uid
    int32_t picture_id = 0;
    int32_t frame_id = 0;
    int32_t frame_param_1 = 0;
    int32_t frame_param_2 = 0;
    bool participated = false;
};

struct NwoRodPartyMember {
    int32_t number = 0;
    // The character and both symbols are optional, so an entry can exist with some of them
    // unfilled. Check each one before use, even when number and hp are set.
    Maybe<NwoCharacter> character;
    Maybe<NwoSymbol> weapon_symbol;
    Maybe<NwoSymbol> soul_symbol;
    int32_t hp = 0;
    int32_t destiny_bonus_level = 0;
    int32_t destiny_bonus_status = 0;
    Maybe<NwoDestinyBonusCharacter> destiny_bonus_character1;
    Maybe<NwoDestinyBonusCharacter> destiny_bonus_character2;
    uint32_t updated_morva_id = 0;  // Morva type the character is changed to (0: none)
    int32_t character_element = 0;
    int32_t filtering_status = 0;
};

// A plain holder of values: nothing here keeps strength_value in step with the character, symbol
// and zenbel values, so code that changes the members must also refresh these numbers.
struct NwoRodParty {
    uint32_t strength_value = 0;
    uint32_t character_strength_value = 0;
    uint32_t symbol_strength_value = 0;
    uint32_t zenbel_strength_value = 0;
    // The two armies are kept in separate lists, so going through the whole party means walking
    // law and then chaos.
    List<NwoRodPartyMember> law;
    List<NwoRodPartyMember> chaos;
    Maybe<NwoZenbel> law_zenbel;
    Maybe<NwoZenbel> chaos_zenbel;
    uint32_t bonus_flag = 0;
    int32_t start_side_priority = 0;
    // An amount of 2500 under key "1" stands for 2.5 of fire. The keys are text, so look up "1"
    // and not the number 1.
    Map<std::string, int32_t> element_amount_Dict;  // keys "1" to "4": fire, water, air, earth; thousandths
    int32_t filtering_status = 0;
    Text player_name = "";
    bool is_extermination = false;
};

struct NwoRodGuildMember {
    uint32_t user_id = 0;
    Text user_name = "";
    int32_t user_rank = 0;
    // Either party can be absent without the other, so a member who has only one of them set is
    // still a valid record.
    Maybe<NwoRodParty> attack_party;
    Maybe<NwoRodParty> defense_party;
    int32_t remaining_attack_count = 0;
    int32_t attack_defeat_point = 0;
    int32_t defense_count = 0;
    int32_t defense_defeat_count = 0;
    int32_t defense_priority = 0;
    int32_t attack_party_sort_priority = 0;
    int32_t defense_party_sort_priority = 0;
    bool in_battle = false;
    // Describes the same state as in_battle and starts at 0 as that starts at false, so update the
    // two together.
    uint32_t user_id_in_battle = 0;
    int64_t unlock_date = 0;
    int32_t filtering_status = 0;
    bool defense_selection = false;
    int32_t avator_character_id = 0;  // avatar character uid
    int32_t valid_reward_boost_value = 0;
    int32_t invalid_reward_boost_value = 0;
    // This time and join_guild_at are 32-bit, while unlock_date above and last_login_at in
    // NwoMorvaRescueProfile are 64-bit. Widen before mixing them.
    int32_t last_login_at = 0;
    int32_t join_guild_at = 0;
};

struct NwoRodGuild {
    Maybe<NwoRodGuildInfo> guild_info;
    // The list is separate from guild_info, so members can be present while guild_info is absent,
    // and the list's size does not depend on it.
    List<NwoRodGuildMember> guild_member_list;
    uint32_t resurrection_count = 0;
    int32_t reward_boost_value = 0;
};

struct NwoRodPartyBase {
    int32_t attack_party_number = 0;
    int32_t defense_party_number = 0;
    uint32_t attack_party_bonus = 0;
    uint32_t defense_party_bonus = 0;
    bool valid_attack_party = false;
};

struct NwoRodDefensePriority {
    uint32_t user_id = 0;
    int32_t priority = 0;
};

// Carries just an id and the hp, so a member's character or symbols have to be found elsewhere
// through the id.
struct NwoRodBattlePartyMemberInfo {
    int32_t id = 0;  // member server id
    int32_t hp = 0;
};

struct NwoRodBattlePartyInfo {
    List<NwoRodBattlePartyMemberInfo> member_info_list;
    int32_t finish_side_priority = 0;
    Map<std::string, int32_t> element_amount_dict;  // keys "1" to "4": fire, water, air, earth; thousandths
};

struct NwoRodBattleLog {
    int32_t last_turn = 0;                                // never filled: 0
    // The two sides use the same type and are optional independently of each other, so check each
    // before reading its hp or element amounts.
    Maybe<NwoRodBattlePartyInfo> own_party_info;
    Maybe<NwoRodBattlePartyInfo> opponent_party_info;
    Maybe<NwoBattleLogBase> own_battle_log_base;
    // The position in the list is the slot. An empty slot is an absent entry and must not be
    // dropped, or the characters after it would move to the wrong slots.
    List<Maybe<NwoBattleLogCharacter>> opponent_charactor_data;  // 8 slots
    // To unpack 1000002: the remainder by 100 gives fire 2, the next two pairs of digits give
    // water 0 and air 0, and dividing by 1000000 gives earth 1.
    List<int32_t> turn_attribute_lv;                      // packed per turn like wave_attribute_lv
};

struct NwoRodBattleHistory {
    int64_t created_at = 0;
    int32_t battle_type = 0;
    Maybe<NwoRodParty> attack_party;
    uint32_t attack_user_id = 0;
    List<int32_t> attack_defeated_numbers;
    Maybe<NwoRodParty> defense_party;
    uint32_t defense_user_id = 0;
    List<int32_t> defense_defeated_numbers;
    int32_t defeat_point = 0;
};

struct NwoRodSeasonPoint {
    uint32_t individual_point = 0;
    uint32_t participate_point = 0;
    uint32_t defeat_point = 0;
    uint32_t league_bonus_point = 0;
    uint32_t flag_bonus_point = 0;
};

struct NwoRodResult {
    uint32_t schedule_id = 0;
    Maybe<NwoRodGuild> guild;
    Maybe<NwoRodGuild> opponent_guild;
    // The points of both sides are kept outside the guild records, so they can be read even when
    // guild or opponent_guild is absent.
    uint32_t guild_gain_point = 0;
    uint32_t opponent_guild_gain_point = 0;
    int32_t status = 0;
};

struct NwoRodMVPInfo {
    uint32_t type = 0;
    Text name = "";
    uint32_t point = 0;
    uint32_t point_sub = 0;
};

struct NwoRodRewardResult {
    // Getting to a guild's name from here passes three optional values: result, then guild, then
    // guild_info. Each needs its own check.
    Maybe<NwoRodResult> result;
    uint32_t defeat_count = 0;
    uint32_t attack_point = 0;
    uint32_t defense_point = 0;
    uint32_t total_point = 0;
    uint32_t reward_num = 0;
    uint32_t boost_reward_num = 0;
    Maybe<NwoRodMVPInfo> attack_mvp;
    Maybe<NwoRodMVPInfo> defense_mvp;
    Maybe<NwoRodMVPInfo> total_mvp;
    // The prev_ and post_ pairs are unsigned. With a score falling from 120 to 100, post_score -
    // prev_score wraps to 4294967276, so convert to a signed type before working out the change.
    uint32_t prev_score = 0;
    uint32_t post_score = 0;
    uint32_t boost_point = 0;
    uint32_t prev_league = 0;
    uint32_t post_league = 0;
    uint32_t prev_rank = 0;
    uint32_t post_rank = 0;
    uint32_t season_battle_point = 0;
};

struct NwoRodSeasonBattleRewardData {
    Maybe<NwoItem> reward;
    int32_t level = 0;
    int32_t rarelity = 0;
};

struct NwoRodSeasonBattleReward {
    int32_t startNumber = 0;
    int32_t endNumber = 0;
    List<NwoRodSeasonBattleRewardData> reward;
    // Belongs to the band as a whole and is optional, so a band can give items without a frame.
    Maybe<NwoGuildEmblemFrame> rewardEmblemFrame;
    Text rewardDialogEmblemRankString = "";
};

// Holds one optional frame and nothing else, so a notice with no frame carries no data.
struct NwoRodSeasonBattleResultNotice {
    Maybe<NwoGuildEmblemFrame> rewardEmblemFrame;
};

struct NwoRodPreset {
    uint32_t preset_id = 0;
    Text preset_name = "";
};

}  // namespace Orvane
