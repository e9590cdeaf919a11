/*
 * Declares the guild war endpoints, from the event menu through team entry and watching to the
 * battles themselves. Each block lists the fields to send, the fields of each reply group, and the
 * path with its code. The first two digits of a code follow the first part of the path: 16 is
 * granwarscommon, 17 granwarsentryperiod, 18 granwarswatch and 19 granwarsfightperiod. Several
 * requests share a last path part, such as partyinfo, so the type name and the code have to be
 * changed together when a block is copied.
 */
#include "net/api/GranWars.h"

#include "net/Endpoint.h"

namespace Orvane {

// The longest section of the file: it fills the whole menu in one reply. No Request section
// precedes it, since the call takes no parameters. The list spans several lines, which a macro
// call allows as long as the commas between the names are kept.
SECTION(ApiGranwarscommonMenu, Replace, event_id, period, period_end_date, round_number_max, period_schedule_list, phase_schedule_list,
        entry_team_type, guild_team_party_member_max, guild_team_morva_member_max, single_team_party_member_max,
        single_team_morva_member_max, guild_match_opened, single_match_opened, can_entry_guild_team, own_team_member_id, round_state_list,
        own_team_area_map_id, enemy_team_area_map_id, round_attack_reward, team_reward, guild_ranking_reward, guild_emblem_reward_list,
        playing_scenario_id, banner_list);
REPLY(ApiGranwarscommonMenu, replace);
// The designators stand in the order path, then code. C++ wants designated initializers in the
// order of the members' declaration, so further options go after these two, as in the entry for
// guildteamentry.
ENDPOINT(ApiGranwarscommonMenu, .path = "/api/granwarscommon/menu", .code = "1601");

SECTION(ApiGranwarscommonRankinginfo, Replace, start_date, end_date, guild_info, top_ranking);
REPLY(ApiGranwarscommonRankinginfo, replace);
ENDPOINT(ApiGranwarscommonRankinginfo, .path = "/api/granwarscommon/rankinginfo", .code = "1602");

SECTION(ApiGranwarscommonRewardinfo, Replace, team_reward_list, guild_ranking_reward_list, guild_rank);
REPLY(ApiGranwarscommonRewardinfo, replace);
ENDPOINT(ApiGranwarscommonRewardinfo, .path = "/api/granwarscommon/rewardinfo", .code = "1603");

// Replaces the whole team list. The entrycancel reply carries a list of the same record type, so
// one piece of code can show both.
SECTION(ApiGranwarsentryperiodTeamlist, Replace, team_list);
REPLY(ApiGranwarsentryperiodTeamlist, replace);
ENDPOINT(ApiGranwarsentryperiodTeamlist, .path = "/api/granwarsentryperiod/teamlist", .code = "1701");

SECTION(ApiGranwarsentryperiodGuildteamentry, Request, guild_id, team_number);
// Ten fields: entry_team_type plus the nine that guildteaminfo returns. A successful entry
// therefore already brings what the team screen needs, without a second call.
SECTION(ApiGranwarsentryperiodGuildteamentry, Replace, entry_team_type, party_member_max, morva_member_max, own_team, team_member_list,
        own_team_member_id, party_list, morva_party_list, current_party_number, current_morva_party_number);
REPLY(ApiGranwarsentryperiodGuildteamentry, replace);
// Sets changesPlayer to false, as guildteaminfo does with nearly the same reply; singleteamentry
// and entrycancel leave the option at its default.
ENDPOINT(ApiGranwarsentryperiodGuildteamentry, .path = "/api/granwarsentryperiod/guildteamentry", .code = "1702", .changesPlayer = false);

SECTION(ApiGranwarsentryperiodEntrycancel, Replace, team_list, entry_team_type);
REPLY(ApiGranwarsentryperiodEntrycancel, replace);
ENDPOINT(ApiGranwarsentryperiodEntrycancel, .path = "/api/granwarsentryperiod/entrycancel", .code = "1703");

// Sends both a party number and a Morva set number, with battle_style telling which kind of entry
// is meant.
SECTION(ApiGranwarsentryperiodSingleteamentry, Request, battle_style, party_number, morva_set_number, side_priority);
SECTION(ApiGranwarsentryperiodSingleteamentry, Replace, entry_team_type);
REPLY(ApiGranwarsentryperiodSingleteamentry, replace);
ENDPOINT(ApiGranwarsentryperiodSingleteamentry, .path = "/api/granwarsentryperiod/singleteamentry", .code = "1704");

// Offers one party and one Morva party together with a recommended style, in contrast to the lists
// that the guild team replies hold.
SECTION(ApiGranwarsentryperiodSingleteamentryinfo, Replace, recommend, party, morva_party);
REPLY(ApiGranwarsentryperiodSingleteamentryinfo, replace);
ENDPOINT(ApiGranwarsentryperiodSingleteamentryinfo, .path = "/api/granwarsentryperiod/singleteamentryinfo", .code = "1705");

// The same nine fields, in the same order, as the guildteamentry reply after its entry_team_type.
// A field added to one is likely to be wanted in the other.
SECTION(ApiGranwarsentryperiodGuildteaminfo, Replace, party_member_max, morva_member_max, own_team, team_member_list, own_team_member_id,
        party_list, morva_party_list, current_party_number, current_morva_party_number);
REPLY(ApiGranwarsentryperiodGuildteaminfo, replace);
ENDPOINT(ApiGranwarsentryperiodGuildteaminfo, .path = "/api/granwarsentryperiod/guildteaminfo", .code = "1706", .changesPlayer = false);

// Works as a pair with setmorva below: the same flow, with side_priority here where setmorva has
// leader_army.
SECTION(ApiGranwarsentryperiodSetparty, Request, party_number, side_priority, update_battle_style);
SECTION(ApiGranwarsentryperiodSetparty, Replace, team_member_list, current_party_number);
// Returns the one party that was set, while the Replace section returns the full member list. Both
// groups have to be named in REPLY for the reply to offer them.
SECTION(ApiGranwarsentryperiodSetparty, Update, party);
REPLY(ApiGranwarsentryperiodSetparty, replace, update);
ENDPOINT(ApiGranwarsentryperiodSetparty, .path = "/api/granwarsentryperiod/setparty", .code = "1708");

SECTION(ApiGranwarsentryperiodSetmorva, Request, morva_party_number, leader_army, update_battle_style);
SECTION(ApiGranwarsentryperiodSetmorva, Replace, team_member_list, current_morva_party_number);
SECTION(ApiGranwarsentryperiodSetmorva, Update, morva_party);
REPLY(ApiGranwarsentryperiodSetmorva, replace, update);
// Codes run on from setparty, but 1707 is not assigned in this list: guildteaminfo has 1706 and
// setparty 1708.
ENDPOINT(ApiGranwarsentryperiodSetmorva, .path = "/api/granwarsentryperiod/setmorva", .code = "1709");

// The target is given by team_member_id alone, with no round or team, as in the partyinfo request
// that follows.
SECTION(ApiGranwarsentryperiodEstimatemorva, Request, team_member_id);
SECTION(ApiGranwarsentryperiodEstimatemorva, Replace, estimate_morva_info);
REPLY(ApiGranwarsentryperiodEstimatemorva, replace);
ENDPOINT(ApiGranwarsentryperiodEstimatemorva, .path = "/api/granwarsentryperiod/estimatemorva", .code = "1710");

SECTION(ApiGranwarsentryperiodPartyinfo, Request, team_member_id);
SECTION(ApiGranwarsentryperiodPartyinfo, Replace, party_info);
REPLY(ApiGranwarsentryperiodPartyinfo, replace);
ENDPOINT(ApiGranwarsentryperiodPartyinfo, .path = "/api/granwarsentryperiod/partyinfo", .code = "1711");

SECTION(ApiGranwarswatchTeamlist, Replace, team_list, watch_team_list);
REPLY(ApiGranwarswatchTeamlist, replace);
ENDPOINT(ApiGranwarswatchTeamlist, .path = "/api/granwarswatch/teamlist", .code = "1801");

// Here team_id comes before round_number, the reverse of the other watch requests. The order
// matches the Request struct in the header.
SECTION(ApiGranwarswatchFightinfo, Request, team_id, round_number);
// Thirteen fields, all of which appear again in the fightinfo reply of the fight period. That one
// adds the remaining attacks and the time limit, which concern a player who can attack.
SECTION(ApiGranwarswatchFightinfo, Replace, phase_end_date, own_team, enemy_team, own_team_morvas, enemy_team_morvas, own_team_parties,
        enemy_team_parties, own_team_statistics, enemy_team_statistics, result_type, ranking_score, total_ranking_score, result_evaluate);
REPLY(ApiGranwarswatchFightinfo, replace);
ENDPOINT(ApiGranwarswatchFightinfo, .path = "/api/granwarswatch/fightinfo", .code = "1802");

// Three keys are needed to reach a member here, since a watched team need not be the player's own.
SECTION(ApiGranwarswatchPartyinfo, Request, round_number, team_id, team_member_id);
SECTION(ApiGranwarswatchPartyinfo, Replace, party_info);
REPLY(ApiGranwarswatchPartyinfo, replace);
ENDPOINT(ApiGranwarswatchPartyinfo, .path = "/api/granwarswatch/partyinfo", .code = "1803");

SECTION(ApiGranwarswatchMorvainfo, Request, round_number, team_id, team_member_id);
SECTION(ApiGranwarswatchMorvainfo, Replace, morva_info, morva_party);
REPLY(ApiGranwarswatchMorvainfo, replace);
ENDPOINT(ApiGranwarswatchMorvainfo, .path = "/api/granwarswatch/morvainfo", .code = "1804");

// The team, Morva and party fields also appear in the fightinfo reply; party_member_number_max
// belongs to this one alone.
SECTION(ApiGranwarsfightperiodFormationinfo, Request, round_number);
SECTION(ApiGranwarsfightperiodFormationinfo, Replace, phase_end_date, party_member_number_max, own_team, enemy_team, own_team_morvas,
        enemy_team_morvas, own_team_parties, enemy_team_parties);
REPLY(ApiGranwarsfightperiodFormationinfo, replace);
ENDPOINT(ApiGranwarsfightperiodFormationinfo, .path = "/api/granwarsfightperiod/formationinfo", .code = "1901");

// Request and cancel return the same field, so the caller can redraw the force positions in one
// way after either call.
SECTION(ApiGranwarsfightperiodWishrequest, Request, round_number, force_number);
SECTION(ApiGranwarsfightperiodWishrequest, Replace, own_team_force_positions);
REPLY(ApiGranwarsfightperiodWishrequest, replace);
ENDPOINT(ApiGranwarsfightperiodWishrequest, .path = "/api/granwarsfightperiod/wishrequest", .code = "1902");

// Cancelling sends the round without a force number, so the caller does not have to remember which
// force it asked for.
SECTION(ApiGranwarsfightperiodWishcancel, Request, round_number);
SECTION(ApiGranwarsfightperiodWishcancel, Replace, own_team_force_positions);
REPLY(ApiGranwarsfightperiodWishcancel, replace);
ENDPOINT(ApiGranwarsfightperiodWishcancel, .path = "/api/granwarsfightperiod/wishcancel", .code = "1903");

SECTION(ApiGranwarsfightperiodFightinfo, Request, round_number);
SECTION(ApiGranwarsfightperiodFightinfo, Replace, phase_end_date, own_team, enemy_team, own_team_morvas, enemy_team_morvas,
        own_team_parties, enemy_team_parties, own_team_statistics, enemy_team_statistics, result_type, ranking_score, total_ranking_score,
        result_evaluate, attack_remain, attack_remain_max, time_limit);
REPLY(ApiGranwarsfightperiodFightinfo, replace);
ENDPOINT(ApiGranwarsfightperiodFightinfo, .path = "/api/granwarsfightperiod/fightinfo", .code = "1904");

// The ids name the opponent to attack. The reply then has everything needed to set up both sides,
// including the turn and time limits.
SECTION(ApiGranwarsfightperiodBattlestart, Request, round_number, team_id, team_member_id);
SECTION(ApiGranwarsfightperiodBattlestart, Replace, own_party_info, own_morva_info, enemy_party_info, enemy_morva_info, own_granskill_id,
        enemy_granskill_id, own_force_alived_morva, enemy_force_alived_morva, own_force_alive_party_count, enemy_force_alive_party_count,
        turn_max, time_limit, npc_party);
REPLY(ApiGranwarsfightperiodBattlestart, replace);
ENDPOINT(ApiGranwarsfightperiodBattlestart, .path = "/api/granwarsfightperiod/battlestart", .code = "1905");

// Closes the fight that battlestart opened. The request repeats the round but not the team or
// member ids, so the opponent is not named again in these fields.
SECTION(ApiGranwarsfightperiodBattlefinish, Request, round_number, law_party_damage, chaos_party_damage, main_core_damage,
        sub_law_core_damage, sub_chaos_core_damage, elapsed_turn, finish_type, battle_log);
SECTION(ApiGranwarsfightperiodBattlefinish, Replace, effect_data);
REPLY(ApiGranwarsfightperiodBattlefinish, replace);
ENDPOINT(ApiGranwarsfightperiodBattlefinish, .path = "/api/granwarsfightperiod/battlefinish", .code = "1906");

SECTION(ApiGranwarsfightperiodPartyinfo, Request, round_number, team_id, team_member_id);
SECTION(ApiGranwarsfightperiodPartyinfo, Replace, party_info);
REPLY(ApiGranwarsfightperiodPartyinfo, replace);
ENDPOINT(ApiGranwarsfightperiodPartyinfo, .path = "/api/granwarsfightperiod/partyinfo", .code = "1907");

// Same fields as morvainfo under granwarswatch, but a separate type, path and code, so a change to
// one does not carry over to the other.
SECTION(ApiGranwarsfightperiodMorvainfo, Request, round_number, team_id, team_member_id);
SECTION(ApiGranwarsfightperiodMorvainfo, Replace, morva_info, morva_party);
REPLY(ApiGranwarsfightperiodMorvainfo, replace);
ENDPOINT(ApiGranwarsfightperiodMorvainfo, .path = "/api/granwarsfightperiod/morvainfo", .code = "1908");

}  // namespace Orvane
