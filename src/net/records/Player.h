// The player, other players, and what they lend each other.
#pragma once

#include "net/records/Guild.h"
#include "net/records/Unit.h"

namespace Orvane {

struct NwoUser {
    uint32_t profile_id = 0;
    Text name = "";
    int32_t rank = 0;
    int32_t birth_month = 0;
    int32_t birth_day = 0;
    int32_t exp = 0;
    int32_t sum_exp = 0;
    int32_t stamina = 0;
    int32_t stamina_last_change_time = 0;
    int32_t raid_stamina = 0;
    int32_t raid_stamina_last_change_time = 0;
    int32_t ant_stamina = 0;
    int32_t ant_recovery_count = 0;
    uint32_t avator_character_id = 0;                // character uid shown as the player's avatar
    uint32_t first_favorite_user_character_id = 0;   // server id of the first favourite character
    uint32_t second_favorite_user_character_id = 0;  // server id of the second favourite character
    Text profile_comment = "";
    int32_t character_box_expansion_purchase_count = 0;
    int32_t symbol_box_expansion_purchase_count = 0;
    int32_t zenbel_box_expansion_purchase_count = 0;
};

struct NwoUserProfile {
    uint32_t profile_id = 0;
    Text name = "";
    int32_t birth_month = 0;
    int32_t birth_day = 0;
    uint32_t gender = 0;
    uint32_t element = 0;
    int32_t rank = 0;
    uint32_t avator_character_id = 0;                // server id; in NwoUser the same key is a uid
    uint32_t first_favorite_user_character_id = 0;   // server id of the first favourite character
    uint32_t second_favorite_user_character_id = 0;  // server id of the second favourite character
    Text profile_comment = "";
    int64_t last_login_at = 0;
    int32_t follow_count = 0;
    int32_t follower_count = 0;
    List<NwoGuildData> participating_guild_list;
};

struct NwoFriendProfile {
    int32_t follow_state = 0;
    uint32_t profile_id = 0;
    Text name = "";
    int32_t birth_month = 0;
    int32_t birth_day = 0;
    int32_t rank = 0;
    uint32_t avator_character_id = 0;  // avatar character uid
    Text profile_comment = "";
    int64_t last_login_at = 0;
    int32_t follow_count = 0;
    int32_t follower_count = 0;
    List<NwoGuildData> participating_guild_list;
};

struct NwoSupportCharacter {
    int32_t element = 0;
    Maybe<NwoCharacter> character;
    Maybe<NwoSymbol> weapon_symbol;
    Maybe<NwoSymbol> soul_symbol;
    int32_t destiny_bonus_level = 0;
    int32_t destiny_bonus_status = 0;
    Maybe<NwoDestinyBonusCharacter> destiny_bonus_character1;
    Maybe<NwoDestinyBonusCharacter> destiny_bonus_character2;
    uint32_t updated_morva_id = 0;  // Morva type the character is changed to (0: none)
};

struct NwoSupportUser {
    uint32_t profile_id = 0;
    Text name = "";
    int32_t rank = 0;
    int64_t last_login_at = 0;
    int32_t follow_state = 0;
    List<NwoSupportCharacter> support_character_list;
};

struct NwoSupportUserSimple {
    Text name = "";
    int32_t follow_state = 0;
};

struct NwoLendCharacter {
    uint32_t user_character_id = 0;      // server id of the character
    uint32_t user_weapon_symbol_id = 0;  // server id of the weapon symbol
    uint32_t user_soul_symbol_id = 0;    // server id of the soul symbol
};

struct NwoLendCharacterSet {
    Maybe<NwoLendCharacter> fire;
    Maybe<NwoLendCharacter> water;
    Maybe<NwoLendCharacter> air;
    Maybe<NwoLendCharacter> earth;
    Maybe<NwoLendCharacter> all;
};

struct NwoLendElementCharacter {
    int32_t element = 0;
    Maybe<NwoLendCharacter> lend_element_character;
};

struct NwoLendResult {
    uint32_t element = 0;
    Maybe<NwoCharacter> character;
    Maybe<NwoCharacterBase> character_base;
    Maybe<NwoCharacterBase> linked_character_base;
    uint32_t add_exp = 0;
    uint32_t add_bond_point = 0;
};

struct NwoPushNotice {
    bool stamina_notice_flg = false;
    bool raid_stamina_notice_flg = false;
    bool raid_event_notice_flg = false;
    bool granwars_notice_flg = false;
    bool operation_notice_flg = false;
    bool ant_notice_flg = false;
    bool zenbel_notice_flg = false;
    bool rod_battlestart_notice_flg = false;
};

struct NwoTakeoverPassword {
    uint32_t profile_id = 0;
    Text password = "";
    int64_t active_from_at = 0;
    int64_t active_to_at = 0;
    int64_t used_at = 0;  // Unix seconds of use (0: not used yet)
    int64_t until_reissue_at = 0;
};

struct NwoQeltCredential {
    int32_t type = 0;  // 100 in a transfer check: one-time password needed
    Text id = "";
    Text token = "";
};

struct NwoCommonPoint {
    int64_t point = 0;
    int64_t weekly_total_point = 0;
    int64_t weekly_limit_point = 0;
};

}  // namespace Orvane
