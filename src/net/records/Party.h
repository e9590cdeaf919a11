// Parties.
#pragma once

#include "net/records/Unit.h"

namespace Orvane {

struct NwoPartyRestoreInfo {
    int32_t user_character_id = 0;  // server id
    int32_t character_id = 0;       // character uid
};

struct NwoPartyMember {
    int32_t number = 0;                 // slot number 1 to 4
    int32_t user_character_id = 0;      // server id of the character (0: empty)
    int32_t user_weapon_symbol_id = 0;  // server id of the weapon symbol (0: none)
    int32_t user_soul_symbol_id = 0;    // server id of the soul symbol (0: none)
    bool is_sub = false;                // the slot is the side's reserve (slot 4)
    Maybe<NwoPartyRestoreInfo> restore_info;
};

struct NwoParty {
    int32_t party_number = 0;
    Text party_name = "";
    int32_t side_priority = 0;                    // army that starts (law 1, chaos 2)
    List<NwoPartyMember> law;
    List<NwoPartyMember> chaos;
    List<uint32_t> party_rank_list;
    List<uint32_t> strength_value_list;
    List<NwoStrengthValue> character_special_strength_value_list;
    List<List<uint32_t>> expected_rank_list;      // list of lists
    List<List<uint32_t>> ant_expected_rank_list;  // list of lists: expected Ant ranks per course
    uint32_t law_zenbel = 0;                      // server id of the law side's Zenbel (0: none)
    uint32_t chaos_zenbel = 0;                    // server id of the chaos side's Zenbel
    uint32_t law_zenbel_strength_value = 0;
    uint32_t chaos_zenbel_strength_value = 0;
};

struct NwoFavoriteMorvaCreateSet {
    int32_t create_set_number = 0;
    Text name = "";
    int32_t side_priority = 0;              // army that starts (law 1, chaos 2)
    List<int32_t> law_character_id_list;    // server ids of the law members in slot order
    List<int32_t> chaos_character_id_list;  // server ids of the chaos members in slot order
};

}  // namespace Orvane
