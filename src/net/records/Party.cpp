/*
 * Gives RECORD the party structs' field lists, in header order.
 */
#include "net/records/Party.h"

namespace Orvane {

RECORD(NwoPartyRestoreInfo, user_character_id, character_id);
RECORD(NwoPartyMember, number, user_character_id, user_weapon_symbol_id, user_soul_symbol_id, is_sub, restore_info);
// The two expected rank members are lists of lists, unlike party_rank_list beside them, so they
// need one more level of indexing.
RECORD(NwoParty, party_number, party_name, side_priority, law, chaos, party_rank_list, strength_value_list,
       character_special_strength_value_list, expected_rank_list, ant_expected_rank_list, law_zenbel, chaos_zenbel,
       law_zenbel_strength_value, chaos_zenbel_strength_value);
RECORD(NwoFavoriteMorvaCreateSet, create_set_number, name, side_priority, law_character_id_list, chaos_character_id_list);

}  // namespace Orvane
