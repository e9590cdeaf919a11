// Who takes part in a guild war: in a team of their guild's, or wherever somebody is missing.
#include "net/api/GranWars.h"
#include "net/records/Ant.h"
#include "sample/Deeds.h"
#include "sample/Game.h"
#include "sample/GuildWar.h"
#include "sample/Rivals.h"
#include "tables/Achievement.h"

namespace Orvane::Sample {
namespace {

// By now.
bool HasEntered(int64_t season, uint32_t person) { return Now() >= GetWarEntryTime(season, person); }

// A preset is usable when the first place of both sides is filled; 0 marks an empty place. One
// usable preset among them all is enough.
bool HasPreset(const Player& player) {
    return std::ranges::any_of(player.state.morva_create_set_list, [](const NwoFavoriteMorvaCreateSet& preset) {
        auto leads = [](const List<int32_t>& side) { return !side.empty() && side[0] != 0; };
        return leads(preset.law_character_id_list) && leads(preset.chaos_character_id_list);
    });
}

// Lists the team as it stands in the player's season. The fighters are taken from round 1 at time
// 0, where the fights themselves ask for the time now, because here only the line-up matters.
List<NwoGranWarsOrganizeTeamMember> TellMembers(const Player& player, uint32_t team) {
    const WarDeeds& deeds = GetWarDeeds(player);
    List<NwoGranWarsOrganizeTeamMember> members;
    members.present = true;
    for (const WarFighter& fighter : GetWarRound(player, deeds.season, 1, team, 0).own.fighters) {
        NwoGranWarsOrganizeTeamMember& member = members.emplace_back();
        const bool isSelf = fighter.number == Self(player);
        // Others appear from their entry time on, while the player is shown at once. The entry
        // made above is taken back before anything was written to it, and its reference is not
        // used again.
        if (!isSelf && !HasEntered(deeds.season, fighter.number)) {
            members.pop_back();
            continue;
        }
        member.team_member.present = member.team_member.user_profile.present = true;
        member.team_member.user_profile = GetWarProfile(player, fighter.number);
        member.team_member.team_member_id = fighter.number;
        member.team_member.party_rank = FindWarParty(player, fighter.number, deeds.party).party_rank;
        // For the player this is the wish they stored; for others it is derived from the place
        // they hold. The candidate below comes from the place for everybody, so the player's two
        // values may differ.
        member.battle_style_wish = isSelf ? deeds.style : fighter.isMorva ? AsMorva : WithParty;
        member.candidate = fighter.isMorva ? 2 : 1;
        if (member.battle_style_wish == AsMorva) member.team_member.morva_type = GetWarMorva(player, fighter.number);
    }
    return members;
}

// Shared by the replies to entering a guild team and to looking at the team afterwards; Replace
// may be any reply part with these fields. The player must have a team by now, since deeds.team is
// looked up without a check.
template <class Replace>
void TellOwnTeam(const Player& player, Replace& replace) {
    const WarDeeds& deeds = GetWarDeeds(player);
    replace.present = true;
    replace.party_member_max = ForcesOfATeam * PartiesOfAForce;
    replace.morva_member_max = ForcesOfATeam;
    replace.own_team = TellWarTeam(player, deeds.team);
    replace.team_member_list = TellMembers(player, deeds.team);
    replace.own_team_member_id = Self(player);
    replace.party_list = TellWarParties(player);
    replace.morva_party_list = TellWarPresets(player);
    replace.current_party_number = uint32_t(deeds.party);
    replace.current_morva_party_number = uint32_t(deeds.morva);
}

// The error code belongs to the single request, so each handler passes its own Api and the rule
// itself stays in one place.
template <class Api>
void CheckPeriod() {
    if (GetWarPhase().kind != Phase::Entry) Refuse(Api::ERROR_OUT_OF_PERIOD, "The entry period is over.");
}

// The period is checked first, then the parties. Enter relies on the second check, because it
// takes the first of the parties without asking whether there is one.
template <class Api>
void CheckEntry(const Player& player) {
    CheckPeriod<Api>();
    if (TellWarParties(player).empty()) Refuse(Api::ERROR_PARTY_NOT_READY, "You need a party with somebody on each side.");
}

// Of somebody who has entered, and may still choose with whom.
template <class Api>
WarDeeds& ReopenEntry(Player& player) {
    // Returned by reference, so that the handlers for party and Morva write their changes straight
    // into the player's deeds.
    WarDeeds& deeds = TurnWarDeeds(player);
    CheckPeriod<Api>();
    if (!deeds.team) Refuse(Api::ERROR_NO_ENTRY, "You have not entered yet.");
    return deeds;
}

// Forgets the people and the strength that belonged to the team. The exchange sets the team to 0
// before the room is left, so the player no longer counts as a member during that call, while the
// call still learns which team it was. For a player without a team it passes 0.
void LeaveTeam(Game& game, Player& player) {
    WarDeeds& deeds = TurnWarDeeds(player);
    deeds.people.clear();
    deeds.strength = 0;
    LeaveWarRoom(game, player, std::exchange(deeds.team, 0));
}

// As strong as the party is now.
void Measure(const Player& player, WarDeeds& deeds) {
    // The old value is cleared first so that GetWarStrength does not meet an earlier measurement
    // in these deeds. They must be the player's own, or the clearing would touch something else
    // than what is measured.
    deeds.strength = 0;
    deeds.strength = GetWarStrength(player, deeds.season, Self(player));
}

// Puts the player into a team, also when moving from another one. The order matters: leave, choose
// team and party, measure, gather the people, and join the room once the deeds are complete.
void Enter(Game& game, Player& player, uint32_t team, bool isAlone) {
    WarDeeds& deeds = TurnWarDeeds(player);
    // Has to be read before LeaveTeam, which sets the team to 0; otherwise each move between teams
    // would count as another entry for the achievement.
    const bool isFirst = deeds.team == 0;
    LeaveTeam(game, player);
    deeds.team = team;
    deeds.isAlone = isAlone;
    deeds.style = deeds.style == NoWish ? WithParty : deeds.style;
    // The stored party may have lost one of its sides since it was chosen. Then the first usable
    // one takes its place, which must happen before Measure, as the strength is that of the party.
    const List<NwoGranWarsParty> parties = TellWarParties(player);
    if (!std::ranges::count(parties, uint32_t(deeds.party), &NwoGranWarsParty::party_number))
        deeds.party = int32_t(parties.front().party_number);
    Measure(player, deeds);
    deeds.people = GetWarPeople(player, deeds.season, team);
    if (isFirst) Count(player, ACHIEVEMENTCATEGORY::GranWarsEntry);
    JoinWarRoom(game, player);
}

// Goes through the battle rounds of the season and asks whether the rival of this team in one of
// them belongs to a guild of the player's. For somebody without a guild it is false.
bool MeetsOwnGuild(const Player& player, int64_t season, uint32_t team) {
    const std::vector<NwoGuildData> own = GetOwnGuilds(player);
    return std::ranges::any_of(GetPhases(Mode::GuildWar, season), [&](const Phase& phase) {
        return phase.kind == Phase::Battle &&
               std::ranges::count(own, GetGuildOf(GetRivalTeam(season, phase.round, team)), &NwoGuildData::guild_id) > 0;
    });
}

// Where somebody is missing among people like the player, who need not strike at friends.
uint32_t FindTeam(const Player& player) {
    // So many teams are looked at, and the best of them is taken. This limits the work, as each
    // one costs the strength of all its people.
    constexpr int Asked = 12;
    const int64_t season = GetWarPhase().season, own = GetWarStrength(player, season, Self(player));
    uint32_t found = 0;
    std::pair<bool, int64_t> least;
    for (int i = 0; i < Asked; ++i) {
        const uint32_t team = GetWarTeam(1 + int32_t(Draw(season, Self(player), i) % Guilds), 1);
        int64_t strength = 0;
        const std::vector<uint32_t> people = GetWarPeople(player, season, team);
        for (uint32_t number : people) strength += GetWarStrength(player, season, number);
        // Pairs compare by their first part, and false comes before true: a team that is 100 away
        // in average strength but never meets the player's guilds beats one that is 5 away and
        // does. The size is taken signed, because an unsigned one would turn the difference
        // unsigned and spoil abs.
        const std::pair distance(MeetsOwnGuild(player, season, team), std::abs(strength / std::ssize(people) - own));
        // The first team is taken whatever its distance, so even if all of them meet the player's
        // guilds one is found. On a tie the earlier draw stays.
        if (!found || distance < least) found = team, least = distance;
    }
    return found;
}

}  // namespace

static const Feature warEntry([](Game& game) {
    // Used by the team list and by the cancelling of an entry. Both handlers capture it by copy,
    // since they are called long after this function has returned.
    auto tellTeams = [](const Player& player, List<NwoGranWarsEntryTeam>& teams) {
        teams.present = true;
        const WarDeeds& deeds = GetWarDeeds(player);
        for (const NwoGuildData& guild : GetOwnGuilds(player))
            for (uint32_t number : {1, 2}) {
                const uint32_t id = GetWarTeam(guild.guild_id, number);
                const NwoGranWarsTeam told = TellWarTeam(player, id);
                // The last value marks the team the player has joined. Somebody placed by strength
                // is not marked, even if chance led them into their own guild's team.
                NwoGranWarsEntryTeam& team = teams.emplace_back(uint32_t(guild.guild_id), told.guild_name, told.guild_emblem,
                                                                told.guild_frame, number, deeds.team == id && !deeds.isAlone);
                team.member_list.present = true;
                for (uint32_t person : GetWarPeople(player, GetWarPhase().season, id))
                    if (person == Self(player) || HasEntered(GetWarPhase().season, person))
                        team.member_list.push_back(GetWarProfile(player, person));
            }
    };
    // The checks go from the general to the particular: period, party, guild. The player thus
    // hears first of what no guild could mend.
    game.On<ApiGranwarsentryperiodTeamlist>([tellTeams](Player* player, ApiGranwarsentryperiodTeamlist::Response& reply) {
        using Api = ApiGranwarsentryperiodTeamlist;
        CheckEntry<Api>(*player);
        if (GetOwnGuilds(*player).empty()) Refuse(Api::ERROR_NO_PARTICIPATED_GUILD, "You are in no guild yet.");
        reply.replace.present = true;
        tellTeams(*player, reply.replace.team_list);
    });
    game.On<ApiGranwarsentryperiodGuildteamentry>([&game](Player* player, const ApiGranwarsentryperiodGuildteamentry::Request& request,
                                                          ApiGranwarsentryperiodGuildteamentry::Response& reply) {
        using Api = ApiGranwarsentryperiodGuildteamentry;
        CheckEntry<Api>(*player);
        const bool isMember = std::ranges::count(GetOwnGuilds(*player), int32_t(request.guild_id), &NwoGuildData::guild_id);
        if (!isMember) Refuse(Api::ERROR_NOT_GUILD_MEMBER, "You are not in this guild.");
        if (request.team_number < 1 || request.team_number > 2) throw Refusal{ApiCore::ERROR_VALIDATION};
        // Nobody is refused for having entered already: Enter leaves the old team first, so this
        // request also serves to change teams.
        Enter(game, *player, GetWarTeam(int32_t(request.guild_id), request.team_number), false);
        TellOwnTeam(*player, reply.replace);
        reply.replace.entry_team_type = 1;
    });
    game.On<ApiGranwarsentryperiodEntrycancel>([&game, tellTeams](Player* player, ApiGranwarsentryperiodEntrycancel::Response& reply) {
        CheckPeriod<ApiGranwarsentryperiodEntrycancel>();
        // Harmless without an entry, as there is nothing to clear then. The teams are told
        // afterwards, so none of them is marked as joined any more.
        LeaveTeam(game, *player);
        reply.replace.present = true;
        tellTeams(*player, reply.replace.team_list);
    });
    game.On<ApiGranwarsentryperiodGuildteaminfo>([](Player* player, ApiGranwarsentryperiodGuildteaminfo::Response& reply) {
        // There is no check of the period here, so the team can still be looked at once entries
        // are closed.
        if (!TurnWarDeeds(*player).team) Refuse(ApiGranwarsentryperiodGuildteaminfo::ERROR_NO_ENTRY, "You have not entered yet.");
        TellOwnTeam(*player, reply.replace);
    });
    game.On<ApiGranwarsentryperiodSingleteamentryinfo>([](Player* player, ApiGranwarsentryperiodSingleteamentryinfo::Response& reply) {
        const WarDeeds& deeds = TurnWarDeeds(*player);
        reply.replace.present = true;
        // Morva is suggested only to those with a usable preset, and then when the draw for this
        // season and hour divides by three. Somebody who has not entered alone gets this
        // suggestion and nothing more.
        reply.replace.recommend = HasPreset(*player) && Draw(deeds.season, Now() / Hour) % 3 == 0 ? AsMorva : WithParty;
        if (!deeds.team || !deeds.isAlone) return;
        const List<NwoGranWarsOrganizeMorvaParty> presets = TellWarPresets(*player);
        const auto preset = std::ranges::find(presets, uint32_t(deeds.morva), &NwoGranWarsOrganizeMorvaParty::morva_party_number);
        // If the chosen preset is no longer among those told, the party is shown instead, so the
        // reply is not left without either.
        if (deeds.style == AsMorva && preset != presets.end()) reply.replace.morva_party = *preset;
        else reply.replace.party = TellWarParty(FindWarParty(*player, Self(*player), deeds.party));
    });
    game.On<ApiGranwarsentryperiodSingleteamentry>([&game](Player* player, const ApiGranwarsentryperiodSingleteamentry::Request& request,
                                                           ApiGranwarsentryperiodSingleteamentry::Response& reply) {
        using Api = ApiGranwarsentryperiodSingleteamentry;
        CheckEntry<Api>(*player);
        // Unlike entry with a guild, this one does not replace an earlier entry; it has to be
        // cancelled first.
        if (TurnWarDeeds(*player).team) Refuse(Api::ERROR_ENTERED, "You have entered already.");
        if (request.battle_style == AsMorva && !HasPreset(*player)) Refuse(Api::ERROR_MORVA_NOT_READY, "You need a Morva preset.");
        if (request.battle_style != AsMorva && request.battle_style != WithParty) throw Refusal{ApiCore::ERROR_VALIDATION};
        WarDeeds& deeds = TurnWarDeeds(*player);
        deeds.style = request.battle_style;
        if (request.battle_style == WithParty) {
            FindWarParty(*player, Self(*player), int32_t(request.party_number));
            deeds.party = int32_t(request.party_number);
            // The request has one field for the side, kept in two places: side for the party and
            // leaderSide for the Morva. Each style thus leaves the settings of the other alone.
            deeds.side = int32_t(request.side_priority);
        } else {
            deeds.morva = int32_t(request.morva_set_number);
            deeds.leaderSide = int32_t(request.side_priority);
        }
        // The team is found before Enter runs, as its argument. A party number that is not usable
        // does not survive Enter, which puts the first usable one in its place.
        Enter(game, *player, FindTeam(*player), true);
        reply.replace.present = true;
        reply.replace.entry_team_type = 2;
    });
    game.On<ApiGranwarsentryperiodSetparty>(
        [](Player* player, const ApiGranwarsentryperiodSetparty::Request& request, ApiGranwarsentryperiodSetparty::Response& reply) {
            WarDeeds& deeds = ReopenEntry<ApiGranwarsentryperiodSetparty>(*player);
            const List<NwoGranWarsParty> parties = TellWarParties(*player);
            const auto party = std::ranges::find(parties, request.party_number, &NwoGranWarsParty::party_number);
            if (party == parties.end()) throw Refusal{ApiCore::ERROR_VALIDATION};
            deeds.party = int32_t(request.party_number);
            deeds.side = int32_t(request.side_priority);
            // The strength follows the party, so it is taken anew once the number is stored and
            // before the members are told.
            Measure(*player, deeds);
            if (request.update_battle_style) deeds.style = WithParty;
            reply.replace.present = reply.update.present = true;
            reply.replace.team_member_list = TellMembers(*player, deeds.team);
            reply.replace.current_party_number = request.party_number;
            reply.update.party = *party;
            // The list of parties was made before the new side was stored, so the copy in the
            // reply is given the side from the request.
            reply.update.party.side_priority = request.side_priority;
        });
    game.On<ApiGranwarsentryperiodSetmorva>(
        [](Player* player, const ApiGranwarsentryperiodSetmorva::Request& request, ApiGranwarsentryperiodSetmorva::Response& reply) {
            WarDeeds& deeds = ReopenEntry<ApiGranwarsentryperiodSetmorva>(*player);
            const List<NwoGranWarsOrganizeMorvaParty> presets = TellWarPresets(*player);
            const auto preset = std::ranges::find(presets, request.morva_party_number, &NwoGranWarsOrganizeMorvaParty::morva_party_number);
            if (preset == presets.end()) throw Refusal{ApiCore::ERROR_VALIDATION};
            deeds.morva = int32_t(request.morva_party_number);
            deeds.leaderSide = int32_t(request.leader_army);
            // Choosing a preset alone does not change how the player fights; that takes the flag
            // as well. The same holds for the party above.
            if (request.update_battle_style) deeds.style = AsMorva;
            reply.replace.present = reply.update.present = true;
            reply.replace.team_member_list = TellMembers(*player, deeds.team);
            reply.replace.current_morva_party_number = request.morva_party_number;
            reply.update.morva_party = *preset;
            reply.update.morva_party.leader_army = request.leader_army;
        });
    game.On<ApiGranwarsentryperiodEstimatemorva>([](Player* player, const ApiGranwarsentryperiodEstimatemorva::Request& request,
                                                    ApiGranwarsentryperiodEstimatemorva::Response& reply) {
        reply.replace.present = true;
        reply.replace.estimate_morva_info = TellWarMorva(*player, request.team_member_id);
    });
    game.On<ApiGranwarsentryperiodPartyinfo>(
        [](Player* player, const ApiGranwarsentryperiodPartyinfo::Request& request, ApiGranwarsentryperiodPartyinfo::Response& reply) {
            reply.replace.present = true;
            reply.replace.party_info = TellWarParty(FindWarParty(*player, request.team_member_id, TurnWarDeeds(*player).party));
        });
});

}  // namespace Orvane::Sample
