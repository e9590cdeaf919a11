// The guild league: two guilds whose parties attack and defend for a day.
#include "sample/League.h"

#include "sample/Game.h"
#include "sample/GuildWar.h"
#include "sample/LeagueMatch.h"
#include "sample/Rivals.h"
#include "tables/System.h"

namespace Orvane::Sample {

// Flags that the season no longer has are exchanged for others.
static void KeepFlags(LeagueDeeds& deeds, uint32_t event) {
    const std::vector<uint32_t> flags = GetFlags(event);
    NwoRodPartyBase& parties = deeds.parties;
    // Each side in turn gets the first flag of the season that the other side does not hold, so a
    // new flag never doubles the other. With flags 4, 5 and 6, attack 9 and defense 8 become 4 and
    // then 5. A 0 that the season does not list is replaced in the same way. If none is free, the
    // old one stays.
    for (const auto& [own, other] : {std::pair(&parties.attack_party_bonus, &parties.defense_party_bonus),
                                     {&parties.defense_party_bonus, &parties.attack_party_bonus}})
        if (std::ranges::count(flags, *own) == 0)
            if (const auto free = std::ranges::find_if(flags, [&](uint32_t flag) { return flag != *other; }); free != flags.end())
                *own = *free;
}

// Parties go into a match as they stand when the guilds are matched: what changes later counts in the next one. Whoever was away
// meanwhile has changed nothing.
LeagueDeeds& EnterMatches(Player& player) {
    // How many matches stay among the entries, and how far back missing ones are still entered.
    // With last at 20, new entries begin at 18 at the earliest, while 17 and older are paid and go
    // to the past. Both loops need the same bound, or an entry could be made and closed in the
    // same call.
    constexpr int64_t Seen = 3;
    constexpr size_t Counted = 8;
    LeagueDeeds& deeds = leagueDeeds(player);
    const int32_t guild = GetOwnGuild(player);
    // Without a guild nothing new is entered, and entries already made stay until the player has a
    // guild again.
    if (!guild) {
        PaySeason(player, deeds);
        return deeds;
    }
    const Phase now = GetLeaguePhase();
    KeepFlags(deeds, GetEvent(now.season));
    // Earlier versions entered whoever begins with a guild before they belonged to it: it went into the match without them.
    std::erase_if(deeds.entries,
                  [&](const LeagueEntry& entry) { return !entry.team.empty() && !std::ranges::count(entry.team, Self(player)); });
    // The comparison takes 1 off during preparation, when the parties can still be changed: with
    // schedule 20 this is 19 until the matching begins, then 20.
    const int64_t last = GetSchedule(now) - (now.kind == Phase::Preparation),
                  known = deeds.entries.empty() ? 0 : deeds.entries.back().schedule;
    // Starting after the last known entry makes repeated calls harmless and keeps the entries in
    // order of schedule, which back() above and front() below rely on.
    for (int64_t schedule = std::max(known, last - Seen) + 1; schedule <= last; ++schedule) {
        const int64_t matching = GetMatchPhases(schedule).at(0).end;
        // Whoever begins with a guild has been in it for long, but that is known only when the tutorial is over.
        const bool isMember = std::ranges::any_of(GetDeeds(player), [&](const GuildDeeds& known) {
            // A joinedAt of 0 has to be ruled out, as it would pass for a very early date. Whoever
            // joins after the guilds were matched waits for the next match.
            return known.guild == guild && known.joinedAt && known.joinedAt <= matching;
        });
        if (!isMember || !TakesPart(player, guild, schedule)) continue;
        player.UpdateStrengths();
        // The values go by position and must follow the fields of LeagueEntry; true makes the
        // attacking party, false the defending one.
        deeds.entries.push_back({schedule,
                                 guild,
                                 GetTeam(player, guild, matching, true),
                                 MakeOwnLeagueParty(player, true),
                                 MakeOwnLeagueParty(player, false),
                                 {},
                                 {},
                                 deeds.priorities});
        // Practice begins anew with each match entered. The exchange empties the list and tells
        // whether anything was in it; a mark that is already set stays set.
        deeds.isPracticeOver |= !std::exchange(deeds.practised, {}).empty();
        deeds.practices = 0;
        deeds.isPractising = false;
    }
    PaySeason(player, deeds);  // with the matches that they were away for
    while (!deeds.entries.empty() && deeds.entries.front().schedule <= last - Seen) {
        const LeagueEntry& first = deeds.entries.front();
        const LeagueMatch match = GetMatch(player, first.schedule, first.guild, Forever);
        PayMissed(player, deeds, first, match);
        deeds.past.push_back({first.schedule, first.guild, GetGain(match)});
        deeds.entries.erase(deeds.entries.begin());
    }
    if (deeds.past.size() > Counted) deeds.past.erase(deeds.past.begin(), deeds.past.end() - Counted);
    return deeds;
}

static int32_t TellPhase(const Phase& phase) {
    return phase.kind == Phase::Preparation ? 1 : phase.kind == Phase::Matching ? 2 : phase.kind == Phase::Battle ? 3 : 4;
}

Maybe<NwoRodNotice> GetLeagueNotice(const Player& player) {
    constexpr int32_t OpensAt = 15;
    Maybe<NwoRodNotice> notice;
    // Below this rank the notice counts as absent, which also keeps the league's banner off the
    // home screen, since TellNews looks at the same mark.
    notice.present = player.state.user_data.rank >= OpensAt;
    notice.event_id = GetEvent(GetLeaguePhase().season);
    notice.event_state = TellPhase(GetLeaguePhase());
    notice.is_receiptable_reward = HasReward(player);
    notice.season_battle_number = uint32_t(GetLeaguePhase().season);
    return notice;
}

bool IsBeingMatched(const Player& player, int32_t guild) { return GetLeaguePhase().kind == Phase::Matching && TakesPart(player, guild); }

static const Feature league([](Game& game) {
    game.atLogin.push_back([](Player& player) {
        // A result still at Told by the next login becomes Missed if the player is in the guild of
        // that match, and None otherwise. Other results are left alone.
        for (LeagueEntry& entry : leagueDeeds(player).entries)
            if (entry.result == LeagueEntry::Told)
                entry.result = entry.guild == GetOwnGuild(player) ? LeagueEntry::Missed : LeagueEntry::None;
        const NwoRodPartyBase& parties = leagueDeeds(player).parties;
        const bool hasGuild = GetOwnGuild(player) != 0;
        player.state.using_party_number_rod_attack = hasGuild ? parties.attack_party_number : 0;
        player.state.using_party_number_rod_defence = hasGuild ? parties.defense_party_number : 0;
    });
    game.afterAnswer.push_back([](Player& player, ResponseCore&) { EnterMatches(player); });
    game.On<ApiRodEventinfo>([&game](Player* player, ApiRodEventinfo::Response& reply) {
        TellReward(*player, reply);
        LeagueDeeds& deeds = leagueDeeds(*player);
        const Phase now = GetLeaguePhase();
        const int64_t schedule = GetSchedule(now);
        const std::vector<Phase> phases = GetMatchPhases(schedule);
        auto& replace = reply.replace;
        replace.present = replace.event_info.present = true;
        // Three different ends are told: that of the present phase, that of this match, and that
        // of the whole season, when the flags change too.
        replace.event_info = NwoRodEventInfo{.event_id = GetEvent(now.season),
                                             .schedule_id = uint32_t(schedule),
                                             .event_state = TellPhase(now),
                                             .state_finished_at = now.end,
                                             .start_date = phases.front().start,
                                             .end_date = phases.back().end,
                                             .bonus_change_date = GetPhases(Mode::League, now.season).back().end,
                                             .season_battle_number = uint32_t(now.season)};
        TellSeason(*player, replace);
        // Tells of changed flags once for each change of event, because the event told of is
        // stored in the same step. The first time there is 0 from before, and so no change.
        const uint32_t before = std::exchange(deeds.flagsOf, GetEvent(now.season));
        replace.bonus_set_changed = before && before != deeds.flagsOf;
        replace.party_info = deeds.parties;
        if (std::ranges::count(player->state.release_id_list, SYSTEMRELEASEFLAG::ReleaseGranWars)) {
            constexpr uint32_t War = 7;
            NwoBanner& banner = replace.banner_list.emplace_back();
            banner.trans_destination = War;
            banner.image_name = game.server.Address() + "/banners/" + GetWarBanner(*player) + ".png";
        }
        replace.is_retired = std::exchange(deeds.hasRetreated, false);
        replace.special_character_base_id_list.present = true;
        for (const NwoEventCharacter& event : GetFavourites()) {
            replace.special_character_expose_date = event.start_date;
            replace.special_character_base_id_list.insert(replace.special_character_base_id_list.end(), event.character_base_list.begin(),
                                                          event.character_base_list.end());
        }
        const int32_t guild = GetOwnGuild(*player);
        if (!guild) return;
        const LeagueEntry* last = FindEntry(deeds, schedule - 1);  // perhaps with another guild
        if (guild <= int32_t(Guilds) || (last && last->guild == guild)) replace.previous_schedule_id = uint32_t(schedule - 1);
        const std::vector<Place> places = RankGuilds(*player, guild, schedule);
        replace.guild_info = TellInfo(*player, FindGuild(places, guild));
        // In a matching phase from 10 to 12 o'clock the rival appears at 11; during battle and
        // counting it is there throughout.
        const bool isFound = now.kind == Phase::Matching && Now() >= (now.start + now.end) / 2;  // the search takes a while
        const bool isMatched = isFound || now.kind == Phase::Battle || now.kind == Phase::Counting;
        const int32_t rival = GetRival(schedule, guild);
        if (isMatched && TakesPart(*player, guild))
            replace.opponent_guild_info = TellInfo(*player, FindGuild(RankRival(*player, places, rival, schedule), rival));
    });
    game.On<ApiRodPartyset>([](Player* player, const ApiRodPartyset::Request& request, ApiRodPartyset::Response& reply) {
        using Api = ApiRodPartyset;
        const NwoRodPartyBase& wanted = request.update_party_info;
        auto find = [&](int32_t number) -> NwoParty& {
            NwoParty* party = player->FindParty(number);
            if (!party) Refuse(Api::ERROR_NONEEXIST_PARTY_NUMBER, "This party does not exist.");
            return *party;
        };
        if (wanted.attack_party_number == wanted.defense_party_number)
            Refuse(Api::ERROR_DUPLICATED_PARTY_NUMBER, "Nobody defends with the party that attacks.");
        // Both are looked up before anything changes, so a number without a party refuses the
        // whole request.
        NwoParty &attack = find(wanted.attack_party_number), &defense = find(wanted.defense_party_number);
        // Two zeros are allowed, for 0 means that no flag was chosen.
        if (wanted.attack_party_bonus && wanted.attack_party_bonus == wanted.defense_party_bonus)
            Refuse(Api::ERROR_DUPLICATED_BONUS, "One flag cannot stand in two places.");
        // Has to come before the new choice is stored: matches whose guilds are already matched
        // are entered with the parties as they were.
        LeagueDeeds& deeds = EnterMatches(*player);
        deeds.parties = wanted;
        // Counted here once the new choice is stored; it replaces whatever the client sent in this
        // field.
        deeds.parties.valid_attack_party = CountUnits(MakeOwnLeagueParty(*player, true)) > 0;
        for (const auto& [party, side] :
             {std::pair(&attack, request.attack_party_start_side_priority), {&defense, request.defense_party_start_side_priority}})
            if (side == 1 || side == 2) party->side_priority = side;  // else as it is
        player->state.using_party_number_rod_attack = wanted.attack_party_number;
        player->state.using_party_number_rod_defence = wanted.defense_party_number;
        reply.replace.present = reply.update.present = true;
        reply.replace.using_party_number_rod_attack = wanted.attack_party_number;
        reply.replace.using_party_number_rod_defence = wanted.defense_party_number;
        reply.replace.valid_attack_party = deeds.parties.valid_attack_party;
        reply.update.attack_party_info = attack;
        reply.update.defense_party_info = defense;
    });
    game.On<ApiRodDefensepriority>([](Player* player, const ApiRodDefensepriority::Request& request, ResponseCore&) {
        using Api = ApiRodDefensepriority;
        const std::vector<uint32_t> members = GetGuild(*player, GetOwnGuild(*player)).members;
        // The leader is the first member. The empty list is tested first, as front() needs an
        // element.
        if (members.empty() || members.front() != Self(*player)) Refuse(Api::ERROR_NOT_LEADER, "Only the guild's leader can do this.");
        // Gathered aside, so that a wrong member leaves the old priorities untouched. The new map
        // replaces the old one as a whole: members who are not named lose theirs, and of two for
        // the same member the later stays.
        Map<uint32_t, int32_t> priorities;
        for (const NwoRodDefensePriority& one : request.defense_priority_list) {
            if (std::ranges::count(members, one.user_id) == 0) Refuse(Api::ERROR_NO_SUCH_MEMBER, "They have left the guild.");
            priorities[one.user_id] = one.priority;
        }
        // As with the parties, matches that are due are entered first and keep the former
        // priorities.
        EnterMatches(*player).priorities = std::move(priorities);
    });
});

}  // namespace Orvane::Sample
