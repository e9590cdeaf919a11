// Guild wars.
#pragma once

#include "net/ApiCore.h"
#include "net/records/GranWars.h"
#include "net/records/Item.h"
#include "net/records/Notice.h"
#include "net/records/Quest.h"

namespace Orvane {

// Loads the state of the event for the menu in one call. There is no request member, as nothing
// has to be chosen beforehand.
struct ApiGranwarscommonMenu : ApiCore {
    // Value 1 has this meaning in every request of this header. From 2 upward the numbers differ
    // between requests, so compare a result with the enum of the request that produced it.
    enum : int32_t { ERROR_EVENT_IS_NOT_HELD = 1 };
    struct Replace {
        uint32_t event_id = 0;
        uint32_t period = 0;               // 999 without phases: outside the entry period
        // A 64-bit value, whereas phase_end_date in the fight replies is an unsigned 32-bit one.
        // Code that handles both should widen to int64_t.
        int64_t period_end_date = 0;
        uint32_t round_number_max = 0;
        List<NwoGranWarsPeriod> period_schedule_list;
        List<NwoGranWarsPhase> phase_schedule_list;
        uint32_t entry_team_type = 0;
        // Member limits come in two pairs, one for guild teams and one for single teams. Read the
        // pair that fits the kind of entry; the guild team replies later repeat their limits as
        // party_member_max and morva_member_max.
        uint32_t guild_team_party_member_max = 0;
        uint32_t guild_team_morva_member_max = 0;
        uint32_t single_team_party_member_max = 0;
        uint32_t single_team_morva_member_max = 0;
        // Whether each kind of match is open is told by its own flag, and can_entry_guild_team is
        // a further one, so an open guild match does not by itself mean that this player can
        // enter.
        bool guild_match_opened = false;
        bool single_match_opened = false;
        bool can_entry_guild_team = false;
        uint32_t own_team_member_id = 0;
        List<uint32_t> round_state_list;
        uint32_t own_team_area_map_id = 0;
        uint32_t enemy_team_area_map_id = 0;
        List<NwoItem> round_attack_reward;
        // A single optional record, as is the guild ranking reward below it. Test each one by
        // itself, because one can be present while the other is absent.
        Maybe<NwoGranWarsTeamReward> team_reward;
        Maybe<NwoGranWarsGuildRankingReward> guild_ranking_reward;
        List<NwoGranWarsGuildEmblemReward> guild_emblem_reward_list;
        uint32_t playing_scenario_id = 0;  // story to play on the menu; 0 for none
        List<NwoBanner> banner_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGranwarscommonMenu();

    Response* response = nullptr;
};

// Fetches the ranking for a span of dates. Guild rows and the top rows are of different record
// types, so they cannot be joined into one list.
struct ApiGranwarscommonRankinginfo : ApiCore {
    enum : int32_t { ERROR_EVENT_IS_NOT_HELD = 1 };
    struct Replace {
        int64_t start_date = 0;
        int64_t end_date = 0;
        List<NwoGranWarsRankingGuildData> guild_info;
        List<NwoGranWarsRankingData> top_ranking;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGranwarscommonRankinginfo();

    Response* response = nullptr;
};

// Gives the reward tables together with the guild's rank. The rank starts at 0, which is also what
// a reader sees if the field is not filled.
struct ApiGranwarscommonRewardinfo : ApiCore {
    enum : int32_t { ERROR_EVENT_IS_NOT_HELD = 1 };
    struct Replace {
        List<NwoGranWarsTeamRewardInfo> team_reward_list;
        List<NwoGranWarsGuildRankingRewardInfo> guild_ranking_reward_list;
        uint32_t guild_rank = 0;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGranwarscommonRewardinfo();

    Response* response = nullptr;
};

struct ApiGranwarsentryperiodTeamlist : ApiCore {
    // The readiness errors have three values here: 6 for the party, 7 for the Morva and 8 for
    // both. Numbers 4 and 5 are left out, and the same names have other values in the entry
    // requests below.
    enum : int32_t {
        ERROR_EVENT_IS_NOT_HELD = 1,
        ERROR_OUT_OF_PERIOD = 2,
        ERROR_NO_PARTICIPATED_GUILD = 3,
        ERROR_PARTY_NOT_READY = 6,
        ERROR_MORVA_NOT_READY = 7,
        ERROR_PARTY_AND_MORVA_NOT_READY = 8
    };
    struct Replace {
        List<NwoGranWarsEntryTeam> team_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGranwarsentryperiodTeamlist();

    Response* response = nullptr;
};

// Enters the player in a numbered team of a guild. The reply hands back the team as it can be
// shown at once: members, the player's own parties and the numbers of those currently chosen.
struct ApiGranwarsentryperiodGuildteamentry : ApiCore {
    enum : int32_t {
        ERROR_EVENT_IS_NOT_HELD = 1,
        ERROR_OUT_OF_PERIOD = 2,
        ERROR_NOT_GUILD_MEMBER = 3,
        ERROR_TEAM_MEMBER_FULL = 4,
        // Here 5, but 6 in the team list request and 3 in the single entry. Testing a result of 5
        // against the enum of ApiGranwarsentryperiodSingleteamentry would report ERROR_ENTERED
        // instead.
        ERROR_PARTY_NOT_READY = 5,
        ERROR_MORVA_NOT_READY = 6,
        ERROR_ENTERED = 7
    };
    struct Request {
        uint32_t guild_id = 0;
        uint32_t team_number = 0;
    };
    struct Replace {
        uint32_t entry_team_type = 0;
        uint32_t party_member_max = 0;
        uint32_t morva_member_max = 0;
        Maybe<NwoGranWarsTeam> own_team;
        List<NwoGranWarsOrganizeTeamMember> team_member_list;
        // Goes with team_member_list: the list covers the team, and this id tells which member is
        // the player.
        uint32_t own_team_member_id = 0;
        List<NwoGranWarsParty> party_list;
        List<NwoGranWarsOrganizeMorvaParty> morva_party_list;
        // A number to be matched with an entry of party_list, not an index into it;
        // current_morva_party_number stands in the same relation to morva_party_list.
        uint32_t current_party_number = 0;
        uint32_t current_morva_party_number = 0;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGranwarsentryperiodGuildteamentry();

    Request request;
    Response* response = nullptr;
};

// Withdraws an entry without naming it, as the type has no request. The reply brings a new team
// list and entry type, so values kept from before the call should be replaced by these.
struct ApiGranwarsentryperiodEntrycancel : ApiCore {
    enum : int32_t { ERROR_EVENT_IS_NOT_HELD = 1, ERROR_OUT_OF_PERIOD = 2 };
    struct Replace {
        List<NwoGranWarsEntryTeam> team_list;
        uint32_t entry_team_type = 0;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGranwarsentryperiodEntrycancel();

    Response* response = nullptr;
};

// Enters the player for a match without a guild team. The reply is a lone entry_team_type, so a
// caller that wants parties to show gets them from ApiGranwarsentryperiodSingleteamentryinfo.
struct ApiGranwarsentryperiodSingleteamentry : ApiCore {
    enum : int32_t {
        ERROR_EVENT_IS_NOT_HELD = 1,
        ERROR_OUT_OF_PERIOD = 2,
        ERROR_PARTY_NOT_READY = 3,
        ERROR_MORVA_NOT_READY = 4,
        ERROR_ENTERED = 5
    };
    struct Request {
        // The default of 0 is not one of the two styles, so it has to be set before sending. For
        // example, 2 enters with the Morva party, for which morva_set_number is the matching
        // number.
        uint32_t battle_style = 0;  // 1 party, 2 Morva party
        uint32_t party_number = 0;
        uint32_t morva_set_number = 0;
        uint32_t side_priority = 0;
    };
    struct Replace {
        uint32_t entry_team_type = 0;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGranwarsentryperiodSingleteamentry();

    Request request;
    Response* response = nullptr;
};

struct ApiGranwarsentryperiodSingleteamentryinfo : ApiCore {
    enum : int32_t { ERROR_EVENT_IS_NOT_HELD = 1, ERROR_OUT_OF_PERIOD = 2 };
    // The recommended style and the two records are separate fields: a recommend of 1 does not
    // prove that party holds a value, so test the record before using it.
    struct Replace {
        uint32_t recommend = 0;  // battle style: 0 none, 1 party, 2 Morva party
        Maybe<NwoGranWarsParty> party;
        Maybe<NwoGranWarsOrganizeMorvaParty> morva_party;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGranwarsentryperiodSingleteamentryinfo();

    Response* response = nullptr;
};

// Reads the team again without entering. Its ERROR_NO_ENTRY, 3, covers a player who has not
// entered, where the entry request uses 3 for someone outside the guild.
struct ApiGranwarsentryperiodGuildteaminfo : ApiCore {
    enum : int32_t { ERROR_EVENT_IS_NOT_HELD = 1, ERROR_OUT_OF_PERIOD = 2, ERROR_NO_ENTRY = 3 };
    struct Replace {
        uint32_t party_member_max = 0;
        uint32_t morva_member_max = 0;
        Maybe<NwoGranWarsTeam> own_team;
        List<NwoGranWarsOrganizeTeamMember> team_member_list;
        uint32_t own_team_member_id = 0;
        List<NwoGranWarsParty> party_list;
        List<NwoGranWarsOrganizeMorvaParty> morva_party_list;
        uint32_t current_party_number = 0;
        uint32_t current_morva_party_number = 0;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGranwarsentryperiodGuildteaminfo();

    Response* response = nullptr;
};

// Chooses the party for the guild team. After it succeeds, the member list and current number come
// from replace, and the chosen party itself from update; reading just one group leaves the other
// half of the screen stale.
struct ApiGranwarsentryperiodSetparty : ApiCore {
    enum : int32_t { ERROR_EVENT_IS_NOT_HELD = 1, ERROR_OUT_OF_PERIOD = 2, ERROR_NO_ENTRY = 3 };
    struct Request {
        uint32_t party_number = 0;
        uint32_t side_priority = 0;
        // False by default, so a caller that also wants the battle style changed has to ask for
        // it.
        bool update_battle_style = false;
    };
    struct Replace {
        List<NwoGranWarsOrganizeTeamMember> team_member_list;
        uint32_t current_party_number = 0;
    };
    struct Update {
        // One optional record, whereas the team replies hold a list of parties. The caller has to
        // find the matching entry in that list itself.
        Maybe<NwoGranWarsParty> party;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
        Maybe<Update> update;
    };

    ApiGranwarsentryperiodSetparty();

    Request request;
    Response* response = nullptr;
};

// Morva side of ApiGranwarsentryperiodSetparty, with the same error values and the same split
// between replace and update. It uses current_morva_party_number, so setting one kind does not
// return the chosen number of the other.
struct ApiGranwarsentryperiodSetmorva : ApiCore {
    enum : int32_t { ERROR_EVENT_IS_NOT_HELD = 1, ERROR_OUT_OF_PERIOD = 2, ERROR_NO_ENTRY = 3 };
    struct Request {
        uint32_t morva_party_number = 0;
        uint32_t leader_army = 0;
        bool update_battle_style = false;
    };
    struct Replace {
        List<NwoGranWarsOrganizeTeamMember> team_member_list;
        uint32_t current_morva_party_number = 0;
    };
    struct Update {
        Maybe<NwoGranWarsOrganizeMorvaParty> morva_party;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
        Maybe<Update> update;
    };

    ApiGranwarsentryperiodSetmorva();

    Request request;
    Response* response = nullptr;
};

// Asks for an estimate for one team member. Errors 3 and 4 separate the two sides: 3 says there is
// no entry, and 4 says that the member asked about has none.
struct ApiGranwarsentryperiodEstimatemorva : ApiCore {
    enum : int32_t { ERROR_EVENT_IS_NOT_HELD = 1, ERROR_OUT_OF_PERIOD = 2, ERROR_NO_ENTRY = 3, ERROR_TARGET_MEMBER_NO_ENTRY = 4 };
    struct Request {
        uint32_t team_member_id = 0;
    };
    struct Replace {
        Maybe<NwoGranWarsOrganizeMorvaParty> estimate_morva_info;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGranwarsentryperiodEstimatemorva();

    Request request;
    Response* response = nullptr;
};

// Looks up a member's party by the same key and with the same errors as the Morva estimate, but
// returns a party record.
struct ApiGranwarsentryperiodPartyinfo : ApiCore {
    enum : int32_t { ERROR_EVENT_IS_NOT_HELD = 1, ERROR_OUT_OF_PERIOD = 2, ERROR_NO_ENTRY = 3, ERROR_TARGET_MEMBER_NO_ENTRY = 4 };
    struct Request {
        uint32_t team_member_id = 0;
    };
    struct Replace {
        Maybe<NwoGranWarsParty> party_info;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGranwarsentryperiodPartyinfo();

    Request request;
    Response* response = nullptr;
};

// Starting point for watching: it lists the teams, whose ids the other watch requests then need
// along with a round number.
struct ApiGranwarswatchTeamlist : ApiCore {
    enum : int32_t { ERROR_EVENT_IS_NOT_HELD = 1, ERROR_OUT_OF_PERIOD = 2, ERROR_NO_PARTICIPATED_GUILD = 3 };
    struct Replace {
        List<NwoGranWarsGuildTeam> team_list;
        List<NwoGranWarsWatchTeamList> watch_team_list;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGranwarswatchTeamlist();

    Response* response = nullptr;
};

struct ApiGranwarswatchFightinfo : ApiCore {
    enum : int32_t { ERROR_EVENT_IS_NOT_HELD = 1, ERROR_OUT_OF_PHASE = 2, ERROR_NO_PARTICIPATED_GUILD = 3, ERROR_TEAM_IN_ENTRY = 4 };
    // Both fields are uint32_t, and team_id comes first here, unlike in the other watch requests.
    // Filling them by position in the wrong order, such as {2, 15} for team 15 in round 2, would
    // compile and ask for team 2 in round 15; set them by name.
    struct Request {
        uint32_t team_id = 0;
        uint32_t round_number = 0;
    };
    struct Replace {
        uint32_t phase_end_date = 0;
        Maybe<NwoGranWarsTeam> own_team;
        Maybe<NwoGranWarsTeam> enemy_team;
        // Morvas and parties are kept in separate lists for each side, with different record
        // types. Four lists have to be read to cover both teams.
        List<NwoGranWarsFightMorvaMember> own_team_morvas;
        List<NwoGranWarsFightMorvaMember> enemy_team_morvas;
        List<NwoGranWarsFightPartyMember> own_team_parties;
        List<NwoGranWarsFightPartyMember> enemy_team_parties;
        Maybe<NwoGranWarsFightStatistics> own_team_statistics;
        Maybe<NwoGranWarsFightStatistics> enemy_team_statistics;
        uint32_t result_type = 0;
        uint32_t ranking_score = 0;
        uint32_t total_ranking_score = 0;
        Maybe<NwoGranWarsResultEvaluate> result_evaluate;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGranwarswatchFightinfo();

    Request request;
    Response* response = nullptr;
};

// Shows the party of one member of a watched team. Its third error concerns a guild that takes no
// part, whereas 3 in the entry period requests is often a missing entry.
struct ApiGranwarswatchPartyinfo : ApiCore {
    enum : int32_t { ERROR_EVENT_IS_NOT_HELD = 1, ERROR_OUT_OF_PHASE = 2, ERROR_NO_PARTICIPATED_GUILD = 3 };
    struct Request {
        uint32_t round_number = 0;
        uint32_t team_id = 0;
        uint32_t team_member_id = 0;
    };
    struct Replace {
        Maybe<NwoGranWarsParty> party_info;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGranwarswatchPartyinfo();

    Request request;
    Response* response = nullptr;
};

struct ApiGranwarswatchMorvainfo : ApiCore {
    enum : int32_t { ERROR_EVENT_IS_NOT_HELD = 1, ERROR_OUT_OF_PHASE = 2, ERROR_NO_PARTICIPATED_GUILD = 3 };
    struct Request {
        uint32_t round_number = 0;
        uint32_t team_id = 0;
        uint32_t team_member_id = 0;
    };
    // Two optional records about the same member: the detail of a Morva and the party it belongs
    // to. Either can be absent without the other.
    struct Replace {
        Maybe<NwoMorvaDetailInfo> morva_info;
        Maybe<NwoGranWarsOrganizeMorvaParty> morva_party;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGranwarswatchMorvainfo();

    Request request;
    Response* response = nullptr;
};

// Gives the line-up of both teams for a round. Statistics, scores and remaining attacks are not
// part of it; they come with ApiGranwarsfightperiodFightinfo.
struct ApiGranwarsfightperiodFormationinfo : ApiCore {
    enum : int32_t { ERROR_EVENT_IS_NOT_HELD = 1, ERROR_OUT_OF_PHASE = 2 };
    struct Request {
        uint32_t round_number = 0;
    };
    struct Replace {
        uint32_t phase_end_date = 0;
        uint32_t party_member_number_max = 0;
        Maybe<NwoGranWarsTeam> own_team;
        Maybe<NwoGranWarsTeam> enemy_team;
        List<NwoGranWarsFightMorvaMember> own_team_morvas;
        List<NwoGranWarsFightMorvaMember> enemy_team_morvas;
        List<NwoGranWarsFightPartyMember> own_team_parties;
        List<NwoGranWarsFightPartyMember> enemy_team_parties;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGranwarsfightperiodFormationinfo();

    Request request;
    Response* response = nullptr;
};

// Asks for a place in a numbered force. A full force is reported as error 3, in which case another
// force_number can be tried for the same round.
struct ApiGranwarsfightperiodWishrequest : ApiCore {
    enum : int32_t { ERROR_EVENT_IS_NOT_HELD = 1, ERROR_OUT_OF_PHASE = 2, ERROR_FORCE_PARTY_FULL = 3 };
    struct Request {
        uint32_t round_number = 0;
        uint32_t force_number = 0;
    };
    struct Replace {
        List<NwoGranWarsForcePosition> own_team_force_positions;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGranwarsfightperiodWishrequest();

    Request request;
    Response* response = nullptr;
};

// Undoes a wish for the whole round, so there is no force number to keep in step with the earlier
// request.
struct ApiGranwarsfightperiodWishcancel : ApiCore {
    enum : int32_t { ERROR_EVENT_IS_NOT_HELD = 1, ERROR_OUT_OF_PHASE = 2 };
    struct Request {
        uint32_t round_number = 0;
    };
    struct Replace {
        List<NwoGranWarsForcePosition> own_team_force_positions;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGranwarsfightperiodWishcancel();

    Request request;
    Response* response = nullptr;
};

// State of a running fight: the same data as the watch version, plus what the player can still do.
// The two Replace structs are separate types, so shared display code needs a template or a
// conversion.
struct ApiGranwarsfightperiodFightinfo : ApiCore {
    enum : int32_t { ERROR_EVENT_IS_NOT_HELD = 1, ERROR_OUT_OF_PHASE = 2 };
    struct Request {
        uint32_t round_number = 0;
    };
    struct Replace {
        uint32_t phase_end_date = 0;
        Maybe<NwoGranWarsTeam> own_team;
        Maybe<NwoGranWarsTeam> enemy_team;
        List<NwoGranWarsFightMorvaMember> own_team_morvas;
        List<NwoGranWarsFightMorvaMember> enemy_team_morvas;
        List<NwoGranWarsFightPartyMember> own_team_parties;
        List<NwoGranWarsFightPartyMember> enemy_team_parties;
        Maybe<NwoGranWarsFightStatistics> own_team_statistics;
        Maybe<NwoGranWarsFightStatistics> enemy_team_statistics;
        uint32_t result_type = 0;
        uint32_t ranking_score = 0;
        uint32_t total_ranking_score = 0;
        Maybe<NwoGranWarsResultEvaluate> result_evaluate;
        // Unsigned, so the order of a subtraction matters: with a maximum of 3 and 1 left, max
        // minus remain gives 2 used, while the reverse wraps to 4294967294.
        uint32_t attack_remain = 0;
        uint32_t attack_remain_max = 0;
        // Signed and 64 bits wide, unlike phase_end_date in the same struct, so the two should not
        // be stored in one 32-bit variable.
        int64_t time_limit = 0;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGranwarsfightperiodFightinfo();

    Request request;
    Response* response = nullptr;
};

// Opens an attack on one member of a team. Errors 3 to 5 are ordinary outcomes of several players
// acting at once or of spent attacks, so the caller needs a way back to the fight view for them.
struct ApiGranwarsfightperiodBattlestart : ApiCore {
    enum : int32_t {
        ERROR_EVENT_IS_NOT_HELD = 1,
        ERROR_OUT_OF_PHASE = 2,
        ERROR_ATTACK_DEFEATED_ENEMY = 3,
        ERROR_ATTACK_ENEMY_IN_BATTLE = 4,
        ERROR_NO_REMAIN_ATTACK = 5
    };
    struct Request {
        uint32_t round_number = 0;
        uint32_t team_id = 0;
        uint32_t team_member_id = 0;
    };
    struct Replace {
        Maybe<NwoGranWarsParty> own_party_info;
        Maybe<NwoMorvaDetailInfo> own_morva_info;    // may be absent
        Maybe<NwoGranWarsParty> enemy_party_info;    // may be absent
        Maybe<NwoMorvaDetailInfo> enemy_morva_info;  // used when enemy_party_info is absent
        uint32_t own_granskill_id = 0;
        uint32_t enemy_granskill_id = 0;
        // Kept apart from the count of living parties below, so a force with a count of 0 can
        // still have a living Morva. Test both before treating a force as beaten.
        bool own_force_alived_morva = false;
        bool enemy_force_alived_morva = false;
        uint32_t own_force_alive_party_count = 0;
        uint32_t enemy_force_alive_party_count = 0;
        uint32_t turn_max = 0;
        int64_t time_limit = 0;
        bool npc_party = false;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGranwarsfightperiodBattlestart();

    Request request;
    Response* response = nullptr;
};

// Reports the result of the battle that ApiGranwarsfightperiodBattlestart opened. The kind of
// opponent decides which damage fields are filled: the two lists against a party, the three core
// values against a Morva.
struct ApiGranwarsfightperiodBattlefinish : ApiCore {
    // Value 2 is a battle timeout here, not the ended phase it stands for in
    // ApiGranwarsfightperiodBattlestart.
    enum : int32_t { ERROR_EVENT_IS_NOT_HELD = 1, ERROR_GRANWARS_BATTLE_TIMEOUT = 2 };
    struct Request {
        uint32_t round_number = 0;
        // Empty slots keep their place: damage of 500 and 300 in the first and third slots is sent
        // as 500, 0, 300, 0. Dropping the zeros would shift the damage to other slots.
        List<int32_t> law_party_damage;     // four slots, 0 for an empty one; null against a Morva
        List<int32_t> chaos_party_damage;   // four slots, 0 for an empty one; null against a Morva
        int32_t main_core_damage = 0;       // 0 against a party
        int32_t sub_law_core_damage = 0;    // 0 against a party
        int32_t sub_chaos_core_damage = 0;  // 0 against a party
        uint32_t elapsed_turn = 0;
        // Defaults to 0, which is neither of the two endings, so it has to be set in both the
        // normal and the resign path.
        uint32_t finish_type = 0;           // 1: the battle ended normally; 2: the player resigned
        Maybe<NwoGranwarsLog> battle_log;
    };
    struct Replace {
        Maybe<NwoGranWarsEffectData> effect_data;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGranwarsfightperiodBattlefinish();

    Request request;
    Response* response = nullptr;
};

// Fight period lookup of a member's party. Value 2 is ERROR_OUT_OF_PERIOD here, while the watch
// version with the same fields has ERROR_OUT_OF_PHASE at that number.
struct ApiGranwarsfightperiodPartyinfo : ApiCore {
    enum : int32_t { ERROR_EVENT_IS_NOT_HELD = 1, ERROR_OUT_OF_PERIOD = 2 };
    struct Request {
        uint32_t round_number = 0;
        uint32_t team_id = 0;
        uint32_t team_member_id = 0;
    };
    struct Replace {
        Maybe<NwoGranWarsParty> party_info;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGranwarsfightperiodPartyinfo();

    Request request;
    Response* response = nullptr;
};

// Uses the same three keys and error values as the party lookup above, but answers with a Morva
// and its party, each optional. Both pointers down to them, response and replace, need a test
// first.
struct ApiGranwarsfightperiodMorvainfo : ApiCore {
    enum : int32_t { ERROR_EVENT_IS_NOT_HELD = 1, ERROR_OUT_OF_PERIOD = 2 };
    struct Request {
        uint32_t round_number = 0;
        uint32_t team_id = 0;
        uint32_t team_member_id = 0;
    };
    struct Replace {
        Maybe<NwoMorvaDetailInfo> morva_info;
        Maybe<NwoGranWarsOrganizeMorvaParty> morva_party;
    };
    struct Response : ResponseCore {
        Maybe<Replace> replace;
    };

    ApiGranwarsfightperiodMorvainfo();

    Request request;
    Response* response = nullptr;
};

}  // namespace Orvane
