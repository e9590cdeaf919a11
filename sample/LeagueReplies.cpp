// How the guild league is told: its matches, guilds and parties.
#include "chat/Database.h"
#include "sample/Courses.h"
#include "sample/Game.h"
#include "sample/LeagueMatch.h"
#include "sample/Rivals.h"

namespace Orvane::Sample {

// Those who have fallen stay down: of the others' battles from the first place on.
NwoRodParty TellParty(const Player& player, int64_t schedule, uint32_t number, const LeagueParty& state, bool isAttack) {
    // The members come from one of three sources, and the state is then laid over them: first the
    // wounds known by unit, then as many more fallen as the state's count of the standing demands.
    NwoRodParty party;
    if (number != Self(player)) {
        party = ToLeagueParty(MakeRivalParty(GetPerson(number)));
        // Schedule 0, which practice passes, means the season of the current phase. The number of
        // flags is the divisor below, so the event has to offer at least one.
        const std::vector<uint32_t> flags = GetFlags(GetEvent(schedule ? GetSeason(schedule) : GetLeaguePhase().season));
        party.bonus_flag = flags.at(Draw(number) % flags.size());
    } else if (const LeagueEntry* entry = FindEntry(leagueDeeds(player), schedule)) {
        // The party kept in the entry is told for that match, whatever the player has set up
        // since.
        party = isAttack ? entry->attack : entry->defense;
    } else {
        party = MakeOwnLeagueParty(player, isAttack);
    }
    party.is_extermination = state.health <= 0;
    party.element_amount_Dict = state.elements;
    int32_t standing = 0;
    // Visits Law before Chaos and skips empty places. The second pass below relies on this order
    // to decide who falls first.
    auto forUnits = [&](auto function) {
        for (List<NwoRodPartyMember>* side : {&party.law, &party.chaos})
            for (NwoRodPartyMember& member : *side)
                if (member.character.present) function(member);
    };
    // Units without a recorded wound keep the hp they were made with. The count of the standing
    // must be complete before anybody else is struck down, hence two passes.
    forUnits([&](NwoRodPartyMember& member) {
        if (const int32_t* left = state.wounds.Find(member.character.id)) member.hp = *left;
        standing += member.hp != 0;
    });
    // Ten units without recorded wounds and a state that counts 7 standing: the first three get 0
    // hp, standing drops from 10 to 7, and the rest are passed over. Nobody is raised if fewer
    // stand than the state counts.
    forUnits([&](NwoRodPartyMember& member) {
        if (member.hp == 0 || standing <= state.CountStanding()) return;
        member.hp = 0;
        --standing;
    });
    return party;
}

// By their places: those of Chaos follow those of Law.
static List<int32_t> ListFallen(const NwoRodParty& party) {
    List<int32_t> fallen;
    fallen.present = true;
    // Both sides number their members separately, so Chaos is shifted by half a party: were
    // PartySize 10, number 2 of Chaos would be told as 7.
    for (const auto& [side, before] : {std::pair(&party.law, 0), {&party.chaos, PartySize / 2}})
        for (const NwoRodPartyMember& member : *side)
            if (member.character.present && member.hp == 0) fallen.push_back(member.number + before);
    return fallen;
}

// Name, rank, picture and last login come from the player's state, or from GetPerson for anybody
// else. A party of size 0 is left unset in the reply. The schedule decides which parties and which
// order of defence are told, and place is the member's index in the guild, from which the sort
// priorities are derived.
NwoRodGuildMember TellMember(const Player& player, int64_t schedule, const LeagueMember& member, size_t place) {
    const bool isSelf = member.number == Self(player);
    const Person person = isSelf ? Person() : GetPerson(member.number);
    NwoRodGuildMember told;
    told.user_id = member.number;
    told.user_name = isSelf ? player.state.user_data.name : person.name;
    told.user_rank = isSelf ? player.state.user_data.rank : person.rank;
    told.avator_character_id = isSelf ? GetPicture(player) : int32_t(person.units.at(0).unit);
    told.last_login_at = int32_t(isSelf ? Now() : person.GetLastLogin());
    if (member.attack.size) told.attack_party = TellParty(player, schedule, member.number, member.attack, true);
    if (member.defense.size) told.defense_party = TellParty(player, schedule, member.number, member.defense, false);
    // More strikes than Attacks are told as 0 left, not as a negative number.
    told.remaining_attack_count = std::max(0, Attacks - member.strikes);
    told.attack_defeat_point = member.felled;
    told.defense_count = member.defended;
    told.defense_defeat_count = member.lost;
    told.in_battle = member.fightsUntil != 0;
    told.user_id_in_battle = member.striker;
    told.unlock_date = member.fightsUntil;
    told.defense_selection = true;
    constexpr int32_t BehindThem = 1000;
    told.attack_party_sort_priority = int32_t(place) + 1;
    const LeagueDeeds& deeds = leagueDeeds(player);
    // The priority itself is the one set now, even when an older match is told; just the sort
    // order below goes by that match.
    if (const int32_t* priority = deeds.priorities.Find(member.number)) told.defense_priority = *priority;
    const LeagueEntry* entry = FindEntry(deeds, schedule);  // the order of that match
    const int32_t* order = (entry ? entry->priorities : deeds.priorities).Find(member.number);
    // An order of 0 counts as none. Somebody ordered second gets 2, while a member at index 3
    // without an order gets 1003, so the unordered follow the ordered in the guild's own sequence,
    // as long as no order reaches 1000.
    told.defense_party_sort_priority = order && *order ? *order : BehindThem + int32_t(place);
    return told;
}

NwoRodGuildInfo TellInfo(const Player& player, const Place& place) {
    const Guild guild = GetGuild(player, int32_t(place.number));
    // The first member leads. A guild without members is told with leader 0.
    const uint32_t leader = guild.members.empty() ? 0 : guild.members.front();
    NwoRodGuildInfo info;
    info.guild_id = int32_t(place.number);
    info.guild_name = guild.data.guild_name;
    info.leader_id = int32_t(leader);
    info.rank = place.rank;
    info.score = int32_t(place.score);
    info.league = int32_t(GetLeague(place.score));
    info.avator_character_id = leader == Self(player) ? GetPicture(player)
                               : IsPerson(leader)     ? int32_t(GetPerson(leader).units.at(0).unit)
                                                      : 0;
    info.picture_id = guild.data.picture_id;
    info.frame_id = guild.data.frame_id;
    info.frame_param_1 = guild.data.frame_param_1;
    info.frame_param_2 = guild.data.frame_param_2;
    info.participated = TakesPart(player, int32_t(place.number));
    return info;
}

NwoRodGuild TellGuild(const Player& player, int64_t schedule, const LeagueGuild& guild, const std::vector<Place>& places) {
    NwoRodGuild told;
    // The boost alone interests GetGuildBoost, which therefore passes an empty list of places
    // here.
    told.guild_info = TellInfo(player, FindGuild(places, guild.id));
    told.guild_member_list.present = true;
    for (size_t i = 0; i < guild.members.size(); ++i) told.guild_member_list.push_back(TellMember(player, schedule, guild.members[i], i));
    told.resurrection_count = guild.revivals;
    // Comes after the members are listed, because the boosts are read from their attack parties.
    TellBoosts(told);
    return told;
}

// One of each guild keeps to themselves what their flag is, who attacks, and who stands behind, until there has been a battle.
static void KeepSecrets(NwoRodGuild& guild) {
    constexpr uint32_t Secretive = 3;
    enum { Hidden = 1, AttackPartyHidden = 2, OtherZenbelHidden = 4 };
    for (NwoRodGuildMember& member : guild.guild_member_list) {
        // The remainder falls on one member in each unbroken run of PeopleOfAGuild numbers,
        // counted from FirstPerson, so it is the same member at each request.
        if ((member.user_id - FirstPerson) % PeopleOfAGuild != Secretive) continue;
        if (member.remaining_attack_count == Attacks) member.filtering_status = AttackPartyHidden;
        // A single defended battle is enough to lift the secrecy of the defence for the rest of
        // the match. The attack party is judged separately above, by whether an attack has been
        // spent.
        if (member.defense_count > 0) continue;
        NwoRodParty& party = member.defense_party;
        party.filtering_status = Hidden | OtherZenbelHidden;
        party.bonus_flag = 0;
        // The side that begins stays visible, and the one behind it is hidden: with a priority of
        // 1 that is Chaos, with any other value Law.
        const bool beginsWithLaw = party.start_side_priority == 1;
        (beginsWithLaw ? party.chaos_zenbel : party.law_zenbel) = nullptr;
        for (NwoRodPartyMember& one : beginsWithLaw ? party.chaos : party.law) {
            // The whole member is blanked and then three things are put back, so a field added to
            // the type later stays hidden unless it is copied here. The element has to be taken
            // from the former value, since the character is gone from the new one.
            const NwoRodPartyMember known = std::exchange(one, {});
            one.number = known.number;
            one.hp = known.hp;
            one.character_element = int32_t(GetElement(known.character));
            one.filtering_status = Hidden;
        }
    }
}

NwoRodResult TellResult(const Player& player, int64_t schedule, int32_t guild) {
    const LeagueMatch match = GetMatch(player, schedule, guild, Forever);
    // A ranking at a schedule counts the matches before it, so the next schedule is asked for to
    // have this match included.
    const std::vector<Place> places = RankGuilds(player, guild, schedule + 1);
    enum { Won = 1, Drawn, Lost };
    NwoRodResult result;
    result.schedule_id = uint32_t(schedule);
    result.guild = TellGuild(player, schedule, match.own, places);
    result.opponent_guild = TellGuild(player, schedule, match.rival, RankRival(player, places, match.rival.id, schedule + 1));
    result.guild_gain_point = match.own.points;
    result.opponent_guild_gain_point = match.rival.points;
    // Equal points are a draw. The order of the enum gives 1, 2 and 3 for won, drawn and lost.
    result.status = match.own.points > match.rival.points ? Won : match.own.points < match.rival.points ? Lost : Drawn;
    return result;
}

// In the guild's room, whose lists look again then.
static void TellNews(Game& game, Player& player) {
    constexpr int64_t Longest = 2 * Hour;  // what is older stands in the log
    constexpr int32_t MessageType = 6;
    const int32_t guild = GetOwnGuild(player);
    // Returns before the mark below is moved, so outside a battle saidUntil stays as it was.
    if (!guild || GetLeaguePhase().kind != Phase::Battle) return;
    // Sets the mark to now and takes its former value as the start of the news. Last told ten
    // minutes ago, the news reaches ten minutes back; last told five hours ago, it reaches two
    // hours back and the rest is dropped.
    const int64_t since = std::max(std::exchange(EnterMatches(player).saidUntil, Now()), Now() - Longest);
    if (since == Now()) return;
    const LeagueMatch match = GetMatch(player, GetSchedule(GetLeaguePhase()), guild, Now());
    auto getName = [&](uint32_t number) {
        return std::string(number == Self(player) ? player.state.user_data.name : GetPerson(number).name);
    };
    for (const LeagueBlow& told : match.blows) {
        const Blow& blow = told.blow;
        // A blow at the very moment of the last mark belongs to the news told then, so the
        // comparison leaves it out. The player's own strikes are no news to them.
        if (blow.time <= since || blow.striker == Self(player)) continue;
        const std::string text =
            getName(blow.striker) + " has struck " + getName(blow.target) + ": " + std::to_string(told.felled) + " pt.";
        // Written with the striker as speaker and the time of the blow, so a message carries the
        // hour at which it happened, not the hour at which somebody looked.
        Say(game.server.chat, "G" + std::to_string(guild), blow.striker, blow.time, text, MessageType);
    }
}

static const Feature leagueReplies([](Game& game) {
    // When an account asks for the messages of its player's guild, the news is first written to
    // that same channel, named "G" and the guild's number. Players without a guild have number 0,
    // for which TellNews returns at once.
    game.beforeChat.push_back([&game](const std::string& body) {
        // A body that cannot be parsed yields an empty list and thus no news. value_or returns by
        // value, so the vector lives as long as the loop.
        for (const DatabaseCall& call : JsonMapper::ToObject<std::vector<DatabaseCall>>(body).value_or(std::vector<DatabaseCall>()))
            for (Player& player : game.players)
                if (player.GetChatAccount() == call.account && call.query.path == "chats/messages/G" + std::to_string(GetOwnGuild(player)))
                    TellNews(game, player);
    });
    game.On<ApiRodPreviousresult>([](Player* player, const ApiRodPreviousresult::Request& request, ApiRodPreviousresult::Response& reply) {
        const int32_t guild = CheckGuild<ApiRodPreviousresult>(*player);
        // Without a schedule the last match is meant. The last two can be asked for: if the
        // present one is 40, then 38 and 39 pass, while 37 and 40 are refused.
        const int64_t now = GetSchedule(GetLeaguePhase()), wanted = request.schedule_id ? int64_t(request.schedule_id) : now - 1;
        if (wanted < now - 2 || wanted >= now) throw Refusal{ApiCore::ERROR_VALIDATION};
        reply.replace.present = true;
        reply.replace.result = TellResult(*player, wanted, guild);
    });
    game.On<ApiRodGuildinfo>([](Player* player, ApiRodGuildinfo::Response& reply) {
        const int32_t guild = CheckGuild<ApiRodGuildinfo>(*player);
        reply.replace.present = true;
        const int64_t schedule = GetSchedule(GetLeaguePhase());
        // A guild that sits this match out has no match to read its state from, so its members are
        // gathered as they are now.
        const LeagueGuild own = TakesPart(*player, guild) ? GetMatch(*player, schedule, guild, Now()).own : Gather(*player, guild);
        reply.replace.guild = TellGuild(*player, schedule, own, RankGuilds(*player, guild, schedule));
    });
    game.On<ApiRodGuildmatchinginfo>([](Player* player, ApiRodGuildmatchinginfo::Response& reply) {
        const int32_t guild = CheckGuild<ApiRodGuildmatchinginfo>(*player);
        const int64_t schedule = GetSchedule(GetLeaguePhase());
        const LeagueMatch match = GetMatch(*player, schedule, guild, Now());
        const std::vector<Place> places = RankGuilds(*player, guild, schedule);
        reply.replace.present = true;
        reply.replace.guild = TellGuild(*player, schedule, match.own, places);
        reply.replace.opponent_guild = TellGuild(*player, schedule, match.rival, RankRival(*player, places, match.rival.id, schedule));
        // Applied to the rival alone, and after TellGuild, which has to see the whole parties to
        // reckon the boosts. TellResult leaves the secrets out, as the match is over there.
        KeepSecrets(reply.replace.opponent_guild);
    });
    game.On<ApiRodBattlelog>([](Player* player, const ApiRodBattlelog::Request& request, ApiRodBattlelog::Response& reply) {
        constexpr size_t PageSize = 20;
        enum { All, Attack, Defense };
        const int64_t now = GetSchedule(GetLeaguePhase()), schedule = request.schedule_id ? int64_t(request.schedule_id) : now;
        LeagueEntry* entry = FindEntry(EnterMatches(*player), schedule);  // perhaps with another guild
        // The entry's guild is used if it is the one asked for, which lets a player read a match
        // fought with a former guild. In other cases it is the present guild's log.
        const int32_t guild = entry && entry->guild == request.guild_id ? entry->guild : GetOwnGuild(*player);
        // A match with an entry may be of any age, while without one it reaches two back: if the
        // present one is 40, 38 passes and 37 is refused. What lies ahead is refused either way.
        if (!guild || request.page < 0 || (!entry && schedule < now - 2) || schedule > now) throw Refusal{ApiCore::ERROR_VALIDATION};
        if (entry && entry->result == LeagueEntry::Told)
            entry->result = LeagueEntry::None;  // the match is shown once its result has been closed
        LeagueMatch match = GetMatch(*player, schedule, guild, Now());
        // Side 0 is the player's guild. Asked for Attack, a blow of the other side compares true
        // with false and is erased; asked for Defense, the blows of side 0 go.
        std::erase_if(match.blows, [&](const LeagueBlow& told) {
            return request.battle_type != All && (request.battle_type == Attack) != (told.blow.side == 0);
        });
        std::ranges::reverse(match.blows);  // the latest first
        reply.replace.present = reply.replace.log_list.present = true;
        // Counted after the filter and before the paging, so it is the length of the whole list
        // asked for.
        reply.replace.log_count = int32_t(match.blows.size());
        // Page 1 covers the indices 20 to 39. Past the last page the loop does not run, and an
        // empty list is told.
        for (size_t i = size_t(request.page) * PageSize; i < std::min(match.blows.size(), (size_t(request.page) + 1) * PageSize); ++i) {
            const auto& [blow, attack, defense, felled] = match.blows[i];
            NwoRodBattleHistory& told = reply.replace.log_list.emplace_back();
            told.created_at = blow.time;
            told.battle_type = blow.side == 0 ? Attack : Defense;
            told.attack_party = TellParty(*player, schedule, blow.striker, attack.after, true);
            told.defense_party = TellParty(*player, schedule, blow.target, defense.after, false);
            told.attack_user_id = blow.striker;
            told.defense_user_id = blow.target;
            told.defeat_point = felled;
            // The parties above are told as the blow left them, but the numbers name those who
            // were down before it. The difference between the two is who fell in this battle.
            told.attack_defeated_numbers = ListFallen(TellParty(*player, schedule, blow.striker, attack.before, true));
            told.defense_defeated_numbers = ListFallen(TellParty(*player, schedule, blow.target, defense.before, false));
        }
    });

    // --- Places
    auto tellPlaces = [](const Player& player, const std::vector<Place>& places) {
        List<NwoRodGuildInfo> told;
        told.present = true;
        for (const Place& place : places) told.push_back(TellInfo(player, place));
        return told;
    };
    constexpr int32_t PageSize = 20;
    // tellPlaces is captured by value, since the handlers are called after this registration has
    // returned.
    game.On<ApiRodRanking>([tellPlaces](Player* player, const ApiRodRanking::Request& request, ApiRodRanking::Response& reply) {
        const int32_t guild = GetOwnGuild(*player);
        const int64_t schedule = GetSchedule(GetLeaguePhase());
        // Needed for the season's ranking as well, because a guild's league follows from its
        // league score.
        const std::vector<Place> league = RankGuilds(*player, guild, schedule);
        const std::vector<Place> places = request.season_battle_ranking ? RankGuilds(*player, guild, schedule, Ranking::Season) : league;
        auto& replace = reply.replace;
        replace.present = true;
        replace.ranking_list = tellPlaces(*player, GetPage(places, request.ranking_offset, PageSize));
        replace.around_me_ranking_list = tellPlaces(*player, GetAround(places, uint32_t(guild)));
        if (!request.season_battle_ranking) return;
        // The season of the match before this one: in the first match of a season the ranking
        // still shows the season that has just closed.
        replace.season_battle_number = int32_t(GetSeason(schedule - 1));
        // TellInfo has derived the league from the season's score, which is another scale, so it
        // is looked up again in the league's ranking.
        for (auto* list : {&replace.ranking_list, &replace.around_me_ranking_list})
            for (NwoRodGuildInfo& told : *list) told.league = int32_t(GetLeague(FindPlace(league, uint32_t(told.guild_id)).score));
    });
    game.On<ApiRodOffsetranking>([tellPlaces](Player* player, const ApiRodOffsetranking::Request& request,
                                              ApiRodOffsetranking::Response& reply) {
        reply.replace.present = true;
        reply.replace.ranking_list = tellPlaces(
            *player, GetPage(RankGuilds(*player, GetOwnGuild(*player), GetSchedule(GetLeaguePhase())), request.ranking_offset, PageSize));
    });
});

}  // namespace Orvane::Sample
