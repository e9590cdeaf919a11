// A match of the guild league, worked out from the clock, its people and what the player has done, and the guilds' places that
// follow from all matches.
#include "sample/LeagueMatch.h"
#include "sample/Courses.h"
#include "sample/GuildWar.h"
#include "sample/Rivals.h"
#include "sample/Tables.h"
#include "tables/Rod.h"
#include "tables/System.h"

namespace Orvane {
// Listed are the parts of what a player brings and does. LeagueMember, LeagueGuild and LeagueMatch
// are not among them, as GetMatch builds them anew each time.
RECORD(Sample::LeagueParty, size, health, wounds, elements);
RECORD(Sample::LeagueStrike, time, target, damage, cost, own, rival, ownElements, rivalElements);
RECORD(Sample::LeagueDuel, target, start, end);
RECORD(Sample::LeagueEntry, schedule, guild, team, attack, defense, strikes, duels, priorities, result);
RECORD(Sample::PastMatch, schedule, guild, gain);
RECORD(Sample::LeagueDeeds, entries, past, foughtIn, parties, flagsOf, priorities, told, paidSeason, seasonResults, saidUntil, hasRetreated,
       practised, practices, isPractising, isPracticeOver, victories, points, mostFelled, mostHeld, mostPoints, bestAttacks, bestDefences,
       bestMatches);
}  // namespace Orvane

namespace Orvane::Sample {

const Part<LeagueDeeds> leagueDeeds("league");

std::vector<Phase> GetMatchPhases(int64_t schedule) {
    // Schedules count rounds through all seasons: season 10 has 21 for its first round and 22 for
    // its second, and GetSeason turns both into 10 again.
    const auto round = int32_t(schedule % 2 ? 1 : 2);
    std::vector<Phase> phases = GetPhases(Mode::League, GetSeason(schedule));
    // Erasing keeps the order, on which those rely who take the first phase as the matching.
    std::erase_if(phases, [&](const Phase& phase) { return phase.round != round; });
    return phases;
}

// The events take turns, numbered from 1: with 4 rows, season 6 has event 3 and season 8 starts
// again at 1.
uint32_t GetEvent(int64_t season) { return 1 + uint32_t(season % int64_t(Rows(Accessor::RodEvent).size())); }
std::vector<uint32_t> GetFlags(uint32_t event) {
    std::vector<uint32_t> flags;
    const auto& sets = Rows(Accessor::RodBattleBonusSet);
    // The event's battleBonusSet serves as a position in the table of sets. Zeros in a set are
    // empty places and are left out.
    for (uint32_t flag : sets[std::ptrdiff_t(Row(Accessor::RodEvent, event).battleBonusSet)].bonus)
        if (flag) flags.push_back(flag);
    return flags;
}

int32_t GetOwnGuild(const Player& player) {
    const auto guilds = GetOwnGuilds(player);
    // Whoever has gone into a match stays with that guild: earlier versions chose among several in another way.
    const auto& entries = leagueDeeds(player).entries;
    // The guild of the latest entry counts only while the player still belongs to it; otherwise
    // the first of their guilds does, or 0 without any.
    if (!entries.empty() && std::ranges::count(guilds, entries.back().guild, &NwoGuildData::guild_id)) return entries.back().guild;
    return guilds.empty() ? 0 : guilds.front().guild_id;
}

// Empty seats are in the lists as well, so only those with a character count. The result becomes
// the size of a LeagueParty, from which CountStanding works.
int32_t CountUnits(const NwoRodParty& party) {
    auto count = [](const List<NwoRodPartyMember>& side) {
        return int32_t(std::ranges::count_if(side, [](const NwoRodPartyMember& member) { return member.character.present; }));
    };
    return count(party.law) + count(party.chaos);
}

NwoRodParty ToLeagueParty(const NwoAntParty& source) {
    NwoRodParty party;
    party.character_strength_value = source.character_strength_value;
    party.symbol_strength_value = source.symbol_strength_value;
    party.zenbel_strength_value = source.zenbel_strength_value;
    party.law_zenbel = source.law_zenbel;
    party.chaos_zenbel = source.chaos_zenbel;
    party.player_name = source.player_name;
    party.start_side_priority = int32_t(source.side_priority);
    for (const auto& [from, side] : {std::pair(&source.law, &party.law), {&source.chaos, &party.chaos}}) {
        side->present = true;
        for (const NwoAntPartyMember& member : *from) {
            NwoRodPartyMember& told = side->emplace_back();
            told.number = int32_t(member.number);
            told.character = member.character;
            told.destiny_bonus_level = member.destiny_bonus_level;
            told.destiny_bonus_status = member.destiny_bonus_status;
            told.weapon_symbol = member.weapon_symbol;
            told.soul_symbol = member.soul_symbol;
            // CheckAttack takes any hp other than 0 as standing, so -1 passes there.
            told.hp = -1;  // unhurt
            // What symbols are worth on the courses alone does not count here.
            for (const NwoSymbol* symbol : {&member.weapon_symbol, &member.soul_symbol})
                if (symbol->strength_value_list.size() > 1)
                    party.symbol_strength_value -= symbol->strength_value_list[1] - symbol->strength_value_list[0];
        }
    }
    // Summed up only now, because the loop has lowered the symbols' part: a symbol with values 100
    // and 130 takes 30 off. The source's own total would still contain that.
    party.strength_value = party.character_strength_value + party.symbol_strength_value + party.zenbel_strength_value;
    return party;
}

// Whoever defends cannot attack, and each side needs somebody who can.
static void LeaveDefenders(const Player& player, NwoParty& attack, const NwoParty& defence) {
    // Characters whose ids differ only in the last two digits are of one line: 12301 and 12302
    // both give 123. An empty seat, or a character the player does not have, gives 0.
    auto getLine = [&](const NwoPartyMember& member) {
        const auto unit = std::ranges::find(player.state.char_list, member.user_character_id, &NwoCharacter::id);
        return member.user_character_id && unit != player.state.char_list.end() ? unit->char_id / 100 : 0;
    };
    // The 0 makes empty seats of the attack party match as well, so that they are taken off the
    // number left and a side of nothing but empty seats counts as blocked.
    std::set<int32_t> defenders{0};
    for (const auto* side : {&defence.law, &defence.chaos})
        for (const NwoPartyMember& member : *side) defenders.insert(getLine(member));
    bool isBlocked = false;
    for (auto* side : {&attack.law, &attack.chaos}) {
        size_t left = side->size();
        for (NwoPartyMember& member : *side)
            if (defenders.contains(getLine(member))) member = {.number = member.number, .restore_info = {}}, --left;
        isBlocked |= left == 0;
    }
    // One side without attackers empties both. CountUnits then gives 0, and the start of a battle
    // refuses such a party.
    if (isBlocked) attack.law.clear(), attack.chaos.clear();
}

NwoRodParty MakeOwnLeagueParty(const Player& player, bool isAttack) {
    const LeagueDeeds& deeds = leagueDeeds(player);
    auto find = [&](int32_t number) {
        // A copy, so taking the defenders out changes nothing in the party the player has saved. A
        // number without a party gives an empty one.
        const NwoParty* party = player.FindParty(number);
        return party ? *party : NwoParty();
    };
    NwoParty source = find(isAttack ? deeds.parties.attack_party_number : deeds.parties.defense_party_number);
    // The attack gives way to the defence, never the other way round, so a character set in both
    // only defends.
    if (isAttack) LeaveDefenders(player, source, find(deeds.parties.defense_party_number));
    NwoRodParty party = ToLeagueParty(MakeOwnParty(player, source));
    party.bonus_flag = isAttack ? deeds.parties.attack_party_bonus : deeds.parties.defense_party_bonus;
    return party;
}

// Guilds that many people like do not bring more of them.
std::vector<uint32_t> GetTeam(const Player& player, int32_t guild, int64_t time, bool hasPlayer) {
    std::vector<uint32_t> members = GetGuild(player, guild, time).members;
    // The guild may list the player although they do not belong to it in this match, for instance
    // when they joined after the matching.
    if (!hasPlayer) std::erase(members, Self(player));
    const auto self = std::ranges::find(members, Self(player));
    // A player beyond the last seat changes places with whoever has it, before the rest is cut
    // off. With 30 seats, a player at index 40 moves to index 29.
    if (self - members.begin() >= PeopleOfAGuild && self != members.end()) std::iter_swap(self, members.begin() + PeopleOfAGuild - 1);
    if (members.size() > PeopleOfAGuild) members.resize(PeopleOfAGuild);
    return members;
}

// As they are when the guilds are matched: whoever comes or goes later changes nothing. Without a match, and before: as they are now.
LeagueGuild Gather(const Player& player, int32_t id, int64_t schedule) {
    LeagueGuild guild{.id = id, .members = {}};
    const LeagueEntry* entry = FindEntry(leagueDeeds(player), schedule);
    // Schedule 0 stands for no match; Forever then lets std::min below choose the present.
    const int64_t matching = schedule ? GetMatchPhases(schedule).at(0).end : Forever;
    // With an entry, the player belongs to its guild alone. Without one they are counted in only
    // until the matching has ended. The team kept in the entry is used for that guild only; the
    // rival's is worked out anew.
    const bool hasPlayer = entry ? entry->guild == id : Now() < matching, isKnown = entry && hasPlayer && !entry->team.empty();
    for (uint32_t number : isKnown ? entry->team : GetTeam(player, id, std::min(Now(), matching), hasPlayer)) {
        if (number != Self(player)) {
            // The empty braces give the defaults: PartySize members in full health for attack and
            // defence.
            guild.members.push_back({.number = number, .strength = GetWarStrength(player, 0, number), .attack = {}, .defense = {}});
        } else {
            // Once there is an entry, its parties count, so changes the player makes to them
            // during a match have no effect on it. Only the size is set from them; health starts
            // full.
            const NwoRodParty attack = entry ? entry->attack : MakeOwnLeagueParty(player, true),
                              defense = entry ? entry->defense : MakeOwnLeagueParty(player, false);
            guild.members.push_back(
                {.number = number, .strength = defense.strength_value, .attack = {CountUnits(attack)}, .defense = {CountUnits(defense)}});
        }
    }
    return guild;
}

int32_t GetRival(int64_t schedule, int32_t guild) {
    // Guilds numbered above Guilds are outside the classes and get one of the others drawn for
    // them. That one has a rival of its own as well, so such a pairing need not be mutual.
    if (guild > int32_t(Guilds)) return 1 + int32_t(Draw(schedule, 1, guild) % Guilds);
    // The first number of the guild's class: with classes of 10, guild 27 gives 21, and its place
    // within the class is 6.
    const int32_t first = (guild - 1) / GuildsOfAClass * GuildsOfAClass + 1;
    return first + GetRivalPlace(schedule * 5 + 1, guild - first);
}

// Both guilds see the same one: its first side is the guild of the lower number.
static bool IsMirrored(const LeagueMatch& match) { return match.rival.id < match.own.id; }

static Fight MakeFight(const Player& player, int64_t schedule, const Phase& battle, const LeagueMatch& match, const LeagueEntry* entry) {
    const bool isMirrored = IsMirrored(match);
    // The id comes from the lower guild number, so the fight has the same one from whichever guild
    // it is looked at.
    Fight fight{
        .id = Draw(schedule, std::min(match.own.id, match.rival.id), 17), .start = battle.start, .end = battle.end, .revives = true};
    if (entry)
        for (const auto& [target, start, end] : entry->duels)
            fight.duels.push_back({.side = !isMirrored, .target = target, .start = start, .end = end});
    for (const auto& [from, side] : {std::pair(&match.own, isMirrored), {&match.rival, !isMirrored}})
        for (const LeagueMember& member : from->members) {
            // Each member goes in as a striker who cannot be hit, and once more as a target
            // without strikes if they have a defence. The player gets no strikes here, as theirs
            // come from the entry.
            fight.sides[side].push_back({.number = member.number,
                                         .strength = member.strength,
                                         .strikes = member.number == Self(player) ? 0 : Attacks,
                                         .isTarget = false});
            // Priorities exist for the player's own guild only; the rival's defenders keep order
            // 0.
            const int32_t* order = entry && from == &match.own ? entry->priorities.Find(member.number) : nullptr;
            if (member.defense.size)
                fight.sides[side].push_back(
                    {.number = member.number, .strength = member.strength, .strikes = 0, .order = order ? *order : 0});
        }
    return fight;
}

LeagueMatch GetMatch(const Player& player, int64_t schedule, int32_t guild, int64_t time) {
    LeagueMatch match{Gather(player, guild, schedule), Gather(player, GetRival(schedule, guild), schedule), {}};
    const std::vector<Phase> phases = GetMatchPhases(schedule);
    const auto battle = std::ranges::find(phases, Phase::Battle, &Phase::kind);
    // Before the fighting starts the match consists of both guilds in full health, without blows.
    if (battle == phases.end() || time < battle->start) return match;
    const bool isMirrored = IsMirrored(match);
    const LeagueEntry* entry = FindEntry(leagueDeeds(player), schedule);
    // An entry for another guild must not bring the player's strikes into this match.
    if (entry && entry->guild != guild) entry = nullptr;
    std::vector<Blow> own;
    if (entry)
        for (const LeagueStrike& strike : entry->strikes)
            own.push_back({.time = strike.time,
                           .side = isMirrored,
                           .striker = Self(player),
                           .target = strike.target,
                           .damage = strike.damage,
                           .cost = strike.cost});
    constexpr int64_t BeforeBlow = 180;
    // Blows are asked for a little ahead, to show who is being fought, but not past the end of the
    // battle. With an end of 5000, time 1000 looks up to 1180 and 4900 up to 5000. Taking the
    // minimum first also keeps Forever from overflowing.
    for (Blow blow :
         GetBlows(MakeFight(player, schedule, *battle, match, entry), own, std::min(time, battle->end - BeforeBlow) + BeforeBlow)) {
        // From the common order to the player's view: if the own guild is side 1, a blow of side 1
        // becomes 0 and one of side 0 becomes 1.
        blow.side = blow.side != int32_t(isMirrored);
        LeagueGuild &attackers = blow.side == 0 ? match.own : match.rival, &defenders = blow.side == 0 ? match.rival : match.own;
        const auto striker = std::ranges::find(attackers.members, blow.striker, &LeagueMember::number),
                   target = std::ranges::find(defenders.members, blow.target, &LeagueMember::number);
        if (striker == attackers.members.end() || target == defenders.members.end()) continue;
        // Still to come: it marks the target as engaged, for which the start of a battle refuses
        // them, but takes no health and brings no points.
        if (blow.time > time) {
            target->fightsUntil = blow.time;
            target->striker = blow.striker;
            continue;
        }
        // The state before is copied here, ahead of the subtraction; the one after follows once
        // the wounds are in.
        LeagueBlow& told =
            match.blows.emplace_back(LeagueBlow{.blow = blow, .attack = {striker->attack, {}}, .defense = {target->defense, {}}});
        target->defense.health -= blow.damage;
        striker->attack.health -= blow.cost;
        // A Blow carries no wounds, so the player's are looked up again by time and target. A
        // strike without any, such as a retreat, leaves the earlier ones in place.
        if (entry && blow.striker == Self(player))
            for (const LeagueStrike& strike : entry->strikes)
                if (strike.time == blow.time && strike.target == blow.target && !strike.own.empty()) {
                    striker->attack.wounds = strike.own, target->defense.wounds = strike.rival;
                    striker->attack.elements = strike.ownElements, target->defense.elements = strike.rivalElements;
                }
        told.attack.after = striker->attack;
        told.defense.after = target->defense;
        // Counted in members, not in health: a party of 8 going from full to half health gives 4.
        // Damage too small to bring down a member gives 0.
        told.felled = told.defense.before.CountStanding() - told.defense.after.CountStanding();
        striker->felled += told.felled;
        ++striker->strikes;
        ++target->defended;
        target->lost += told.felled;
        attackers.points += uint32_t(told.felled);
        // The blow has been recorded by now, so it still shows the fall. Then every defence of
        // that guild is whole again, without wounds and with its old size, while the attack
        // parties stay as they are.
        if (!blow.revives) continue;
        ++defenders.revivals;
        for (LeagueMember& member : defenders.members) member.defense = {member.defense.size};
    }
    return match;
}

LeagueMember& FindMember(LeagueGuild& guild, uint32_t number) {
    const auto member = std::ranges::find(guild.members, number, &LeagueMember::number);
    // The number may come straight from a request, so a stranger to the guild ends in a refusal.
    if (member == guild.members.end()) throw Refusal{ApiCore::ERROR_VALIDATION};
    return *member;
}

// --- Places

int32_t GetGain(const LeagueMatch& match) {
    // 50 points against 45 bring 50 * 40 + 2000 = 4000; the guild with 45 gets 1800. A draw
    // without points still brings 1000.
    constexpr int32_t OfAPoint = 40, OfAVictory = 2000, OfADraw = 1000;
    return int32_t(match.own.points) * OfAPoint + (match.own.points > match.rival.points    ? OfAVictory
                                                   : match.own.points == match.rival.points ? OfADraw
                                                                                            : 0);
}

static const Player& Nobody() {
    // A player without deeds, with whom a match comes out as it would if nobody real took part.
    static thread_local const Player nobody;
    return nobody;
}

// In the league each match counts less with every one that follows it; the season is that of the last one.
int32_t GetScore(const Player& player, int32_t guild, int64_t schedule, Ranking ranking) {
    constexpr int64_t Counted = 8;
    const LeagueDeeds& deeds = leagueDeeds(player);
    // A match still among the entries is worked out with the player's strikes, an older one has
    // its gain kept in past. Failing both, a guild above Guilds gets 0 and any other is played out
    // without the player.
    auto getGain = [&](int64_t match) {
        if (const LeagueEntry* entry = FindEntry(deeds, match); entry && entry->guild == guild)
            return GetGain(GetMatch(player, match, guild, Forever));
        for (const PastMatch& past : deeds.past)
            if (past.schedule == match && past.guild == guild) return past.gain;
        return guild > int32_t(Guilds) ? 0 : GetGain(GetMatch(Nobody(), match, guild, Forever));
    };
    int64_t score = 0;
    if (ranking == Ranking::Season) {
        // Backwards until the season changes: for schedule 23 it adds up 22 and 21, for 22 only
        // 21.
        for (int64_t match = schedule - 1; GetSeason(match) == GetSeason(schedule - 1); --match) score += getGain(match);
        return int32_t(score);
    }
    // From the oldest to the latest, since each step shrinks what came before: 4000 followed by
    // 2000 gives 3500 + 2000 = 5500.
    for (int64_t match = schedule - Counted; match < schedule; ++match) score = score * 7 / 8 + getGain(match);
    return int32_t(score);
}

// As they stood before that match.
std::vector<Place> RankGuilds(const Player& player, int32_t own, int64_t schedule, Ranking ranking) {
    // By match and class, without any player's deeds.
    static thread_local std::map<std::tuple<int64_t, int32_t, Ranking>, std::vector<Place>> known;
    // Clamping puts 0 into the first class and guilds above Guilds into the last, so everybody is
    // ranked among some class.
    const int32_t first = (std::clamp(own, 1, int32_t(Guilds)) - 1) / GuildsOfAClass * GuildsOfAClass + 1;
    constexpr size_t Most = 10;
    // Clearing has to come before the reference is taken, which it would leave dangling.
    if (known.size() > Most) known.clear();
    std::vector<Place>& all = known[{schedule, first, ranking}];
    if (all.empty()) {
        for (int32_t guild = first; guild < first + GuildsOfAClass; ++guild)
            all.push_back({0, uint32_t(guild), GetScore(Nobody(), guild, schedule, ranking)});
    }
    // A copy, because the kept list serves other players too. The own guild is taken out and
    // ranked again with the score that includes this player's deeds.
    std::vector<Place> others = all;
    std::erase_if(others, [&](const Place& place) { return place.number == uint32_t(own); });
    return Rank(std::move(others), uint32_t(own), own ? GetScore(player, own, schedule, ranking) : 0);
}

// Whom a founded guild meets may stand among others.
std::vector<Place> RankRival(const Player& player, const std::vector<Place>& places, int32_t rival, int64_t schedule) {
    return FindPlace(places, uint32_t(rival)).rank ? places : RankGuilds(player, rival, schedule);
}

// Who has won nothing yet has no place.
Place FindGuild(const std::vector<Place>& places, int32_t guild) {
    Place place = FindPlace(places, uint32_t(guild));
    place.number = uint32_t(guild);
    return place;
}

uint32_t GetLeague(int64_t score) {
    uint32_t league = 0;
    // The order of the rows does not matter: the highest uid whose threshold is reached wins, and
    // 0 means none. Rows with uid 0 are skipped.
    for (const RODLEAGUE& row : Rows(Accessor::RodLeague))
        if (row.uid && score >= int64_t(row.rankDownThreshold)) league = std::max(league, row.uid);
    return league;
}

bool TakesPart(const Player& player, int32_t guild, int64_t schedule) {
    // A guild that the player has entered with takes part even if it has lost members since; for
    // others, the number at the matching decides, or the present one before that.
    if (const LeagueEntry* entry = FindEntry(leagueDeeds(player), schedule); entry && entry->guild == guild) return true;
    const int64_t matching = GetMatchPhases(schedule).at(0).end;
    return GetGuild(player, guild, std::min(Now(), matching)).members.size() >=
           Row(Accessor::RodConstant, RODCONSTANT::EntryConditionMemberCount).value;
}

}  // namespace Orvane::Sample
