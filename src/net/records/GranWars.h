// Guild wars.
#pragma once

#include "net/records/Guild.h"
#include "net/records/Item.h"
#include "net/records/Quest.h"
#include "net/records/Unit.h"

namespace Orvane {

// Plain data records for guild wars, running from the schedule through teams and parties to
// fights, rankings and rewards. NwoGranWarsPeriod and NwoGranWarsPhase hold the times, and
// NwoGranWarsUserProfile is the shared description of a player that team and fight records embed.
// Parties are split into a law and a chaos side built from the same NwoGranWarsPartyMember. A
// struct has to be declared above those that name it, so the order of the definitions matters.
struct NwoGranWarsPeriod {
    uint32_t period = 0;
    int64_t period_start_date = 0;
    int64_t period_end_date = 0;
    int64_t period_interval_time = 0;
};

struct NwoGranWarsNotice {
    uint32_t period = 0;
    bool can_viewed_introduction_scenario = false;
    bool can_viewed_ending_scenario = false;
    bool is_entry_granwars = false;
    List<NwoGranWarsPeriod> period_schedule_list;
};

struct NwoGranWarsPhase {
    uint32_t phase = 0;
    uint32_t round_number = 0;
    int64_t phase_start_date = 0;
    int64_t phase_end_date = 0;
    int64_t phase_interval_time = 0;
};

// Holds no player id. Where a record wraps this profile together with a team_member_id, that id is
// what identifies the member, since names need not be unique.
struct NwoGranWarsUserProfile {
    Text name = "";
    int32_t rank = 0;
    uint32_t avator_character_id = 0;  // avatar character uid
    int64_t last_login_at = 0;
};

struct NwoGranWarsTeam {
    uint32_t team_id = 0;
    uint32_t team_number = 0;
    uint32_t guild_emblem = 0;
    uint32_t guild_frame = 0;
    Text guild_name = "";
};

struct NwoGranWarsGuildTeam {
    uint32_t team_id = 0;
    uint32_t team_number = 0;
    uint32_t guild_emblem = 0;
    uint32_t guild_frame = 0;
    Text guild_name = "";
    bool own_entry_team = false;
};

struct NwoGranWarsEntryTeam {
    uint32_t guild_id = 0;
    Text guild_name = "";
    uint32_t guild_emblem = 0;
    uint32_t guild_frame = 0;
    uint32_t team_number = 0;
    bool own_entry_team = false;
    List<NwoGranWarsUserProfile> member_list;
};

struct NwoGranWarsTeamMember {
    Maybe<NwoGranWarsUserProfile> user_profile;
    uint32_t team_member_id = 0;
    uint32_t party_rank = 0;
    uint32_t morva_type = 0;
};

struct NwoGranWarsOrganizeTeamMember {
    // A name lies behind two Maybe layers, this one and user_profile inside NwoGranWarsTeamMember,
    // and each can be absent on its own.
    Maybe<NwoGranWarsTeamMember> team_member;
    uint32_t battle_style_wish = 0;
    uint32_t candidate = 0;
};

struct NwoGranWarsPartyMember {
    uint32_t number = 0;
    uint32_t hp = 0;
    // Zero by default, so check it before dividing. Both values are integers: 150 / 200 gives 0,
    // whereas 150 * 100 / 200 gives 75 percent.
    uint32_t max_hp = 0;
    Maybe<NwoCharacter> character;
    Maybe<NwoSymbol> weapon_symbol;
    Maybe<NwoSymbol> soul_symbol;
};

struct NwoGranWarsParty {
    uint32_t party_number = 0;
    uint32_t teamAI = 0;
    uint32_t side_priority = 0;
    Text party_name = "";
    List<NwoGranWarsPartyMember> law;
    List<NwoGranWarsPartyMember> chaos;
};

struct NwoGranWarsOrganizeMorvaParty {
    uint32_t morva_party_number = 0;
    Text morva_party_name = "";
    uint32_t leader_army = 0;
    List<NwoGranWarsPartyMember> law_core_character_list;
    List<NwoGranWarsPartyMember> chaos_core_character_list;
};

struct NwoGranWarsForcePosition {
    uint32_t team_member_id = 0;
    uint32_t force_number = 0;
};

struct NwoGranWarsFightPartyMember {
    Maybe<NwoGranWarsUserProfile> user_profile;
    uint32_t team_member_id = 0;
    uint32_t force_number = 0;
    uint32_t party_rank = 0;
    // Unsigned, so taking off more than is left wraps around: 100 - 120 becomes 4294967276.
    // Compare before subtracting.
    uint32_t party_remain_point = 0;
    uint32_t party_status = 0;
    int64_t battle_finish_time = 0;
};

struct NwoGranWarsFightMorvaMember {
    Maybe<NwoGranWarsUserProfile> user_profile;
    uint32_t team_member_id = 0;
    uint32_t force_number = 0;
    uint32_t party_rank = 0;
    uint32_t morva_type = 0;
    uint32_t main_core_character_id = 0;       // main core character uid
    uint32_t sub_law_core_character_id = 0;    // law sub-core character uid
    uint32_t sub_chaos_core_character_id = 0;  // chaos sub-core character uid
    // Points are kept apart for the main, law and chaos cores, parallel to the three character ids
    // above. Keep the pairing when adding or reordering a core.
    uint32_t main_core_remain_point = 0;
    uint32_t law_core_remain_point = 0;
    uint32_t chaos_core_remain_point = 0;
    uint32_t morva_status = 0;
    int64_t battle_finish_time = 0;
};

struct NwoGranWarsFightTeamMember {
    Maybe<NwoGranWarsUserProfile> user_profile;
    uint32_t team_member_id = 0;
    uint32_t battle_style = 0;
    uint32_t party_rank = 0;
    uint32_t morva_type = 0;
    uint32_t party_point = 0;
    uint32_t morva_main_core_point = 0;
    uint32_t morva_law_core_point = 0;
    uint32_t morva_chaos_core_point = 0;
};

struct NwoGranWarsFightStatistics {
    uint32_t total_get_point = 0;
    uint32_t total_attack_count = 0;
};

// Uses the same split into party, main core and two sub-core points as the fight records, so one
// effect can carry several amounts at once.
struct NwoGranWarsEffectData {
    uint32_t effect_type = 0;
    uint32_t party_point = 0;
    uint32_t main_core_point = 0;
    uint32_t sub_law_core_point = 0;
    uint32_t sub_chaos_core_point = 0;
    uint32_t suppressed_point = 0;
    uint32_t status = 0;
};

struct NwoGranWarsResultEvaluate {
    uint32_t consecutive_wins = 0;
    uint32_t tough_enemies = 0;
    uint32_t defence_situation = 0;
};

struct NwoGranwarsLog {
    // The log adds nothing of its own to the shared battle record, and with the Maybe empty there
    // is no battle to show.
    Maybe<NwoBattleLogBase> battle_base;
};

struct NwoGranWarsRankingData {
    uint32_t rank = 0;
    uint32_t picture_id = 0;
    uint32_t frame_id = 0;
    Text name = "";
    uint32_t score = 0;
};

struct NwoGranWarsScore {
    uint32_t score = 0;
    uint32_t total_wins = 0;
    uint32_t total_draws = 0;
    uint32_t total_defeats = 0;
};

struct NwoGranWarsRankingGuildData {
    uint32_t rank = 0;
    uint32_t picture_id = 0;
    uint32_t frame_id = 0;
    Text name = "";
    List<uint32_t> exist_team_number_list;
    // NwoGranWarsScore has no team number, so an entry can be tied to exist_team_number_list by
    // position alone. Sorting one list without the other would break that link.
    List<NwoGranWarsScore> team_score_list;
    // These rows carry a score of their own, which the enclosing guild record does not have.
    List<NwoGranWarsRankingData> around_ranking;
};

struct NwoGranWarsGuildEmblemReward {
    Text guild_name = "";
    uint32_t rank = 0;
    List<NwoGuildEmblemInfo> rewardEmblems;
};

struct NwoGranWarsGuildRankingReward {
    Text guild_name = "";
    uint32_t rank = 0;
    List<NwoItem> item_list;
};

struct NwoGranWarsGuildRankingRewardInfo {
    // A tier is given by two ranks, where NwoGranWarsGuildRankingReward holds the single rank a
    // guild reached.
    uint32_t rankTop = 0;
    uint32_t rankBottom = 0;
    List<NwoGuildEmblemInfo> rewardEmblems;
    // NwoItemNumber counts in 32 bits while the NwoItem lists of the other rewards count in 64. An
    // amount of 5000000000 copied into it would turn into 705032704.
    List<NwoItemNumber> rewardItems;
};

struct NwoGranWarsTeamReward {
    Text guild_name = "";
    int32_t team_name_id = 0;
    uint32_t win_count = 0;
    List<NwoItem> item_list;
};

struct NwoGranWarsTeamRewardInfo {
    uint32_t winCount = 0;
    List<NwoItemNumber> rewardItems;
};

struct NwoGranWarsWatchTeamId {
    uint32_t match_team_id = 0;
    uint32_t round_no = 0;
    bool is_watch = false;
};

struct NwoGranWarsWatchTeamList {
    // One team here against many opponents in the list, each with its own round and watch flag.
    uint32_t team_id = 0;
    List<NwoGranWarsWatchTeamId> enemy_team_list;
};

}  // namespace Orvane
