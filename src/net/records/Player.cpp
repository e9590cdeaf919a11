/*
 * Gives RECORD the field lists of the player, profile, support, lending and account structs. The
 * lists follow the header's declaration order and must change together with it.
 */
#include "net/records/Player.h"

namespace Orvane {

RECORD(NwoUser, profile_id, name, rank, birth_month, birth_day, exp, sum_exp, stamina, stamina_last_change_time, raid_stamina,
       raid_stamina_last_change_time, ant_stamina, ant_recovery_count, avator_character_id, first_favorite_user_character_id,
       second_favorite_user_character_id, profile_comment, character_box_expansion_purchase_count, symbol_box_expansion_purchase_count,
       zenbel_box_expansion_purchase_count);
// Shares many names with NwoUser, but avator_character_id holds another kind of id there, so it
// cannot be copied across unchanged.
RECORD(NwoUserProfile, profile_id, name, birth_month, birth_day, gender, element, rank, avator_character_id,
       first_favorite_user_character_id, second_favorite_user_character_id, profile_comment, last_login_at, follow_count, follower_count,
       participating_guild_list);
RECORD(NwoFriendProfile, follow_state, profile_id, name, birth_month, birth_day, rank, avator_character_id, profile_comment, last_login_at,
       follow_count, follower_count, participating_guild_list);
RECORD(NwoSupportCharacter, element, character, weapon_symbol, soul_symbol, destiny_bonus_level, destiny_bonus_status,
       destiny_bonus_character1, destiny_bonus_character2, updated_morva_id);
RECORD(NwoSupportUser, profile_id, name, rank, last_login_at, follow_state, support_character_list);
RECORD(NwoSupportUserSimple, name, follow_state);
RECORD(NwoLendCharacter, user_character_id, user_weapon_symbol_id, user_soul_symbol_id);
// One member per element plus all, whereas NwoLendElementCharacter below states the element as a
// number beside a single entry.
RECORD(NwoLendCharacterSet, fire, water, air, earth, all);
RECORD(NwoLendElementCharacter, element, lend_element_character);
RECORD(NwoLendResult, element, character, character_base, linked_character_base, add_exp, add_bond_point);
RECORD(NwoPushNotice, stamina_notice_flg, raid_stamina_notice_flg, raid_event_notice_flg, granwars_notice_flg, operation_notice_flg,
       ant_notice_flg, zenbel_notice_flg, rod_battlestart_notice_flg);
// Validity is a span from active_from_at to active_to_at, and used_at is kept separately, so a
// password can be used up before its span ends.
RECORD(NwoTakeoverPassword, profile_id, password, active_from_at, active_to_at, used_at, until_reissue_at);
RECORD(NwoQeltCredential, type, id, token);
RECORD(NwoCommonPoint, point, weekly_total_point, weekly_limit_point);

}  // namespace Orvane
