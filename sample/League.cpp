// The guild league: two guilds whose parties attack and defend for a day. A match is worked out at any time from the clock, its
// people and what the player has done.
#include "battle/results/FinishLog.h"
#include "chat/Database.h"
#include "engine/Random.h"
#include "net/api/Rod.h"
#include "sample/Courses.h"
#include "sample/Deeds.h"
#include "sample/Game.h"
#include "sample/Gifts.h"
#include "sample/GuildWar.h"
#include "sample/League.h"
#include "sample/News.h"
#include "sample/Quests.h"
#include "sample/Rivals.h"
#include "sample/Tables.h"
#include "tables/Achievement.h"
#include "tables/Character.h"
#include "tables/CharacterGrowth.h"
#include "tables/Factor.h"
#include "tables/Item.h"
#include "tables/Rod.h"
#include "tables/System.h"

namespace Orvane::Sample {
namespace {

constexpr int32_t PartySize = 8, Attacks = 3;
constexpr int64_t FightTime = Hour, Forever = std::numeric_limits<int64_t>::max();

// What is left of whom, by their numbers; of everybody else all.
using Wounds = Map<int32_t, int32_t>;
using Elements = Map<std::string, int32_t>;  // gathered, as a party's record has them

struct LeagueParty {
    int32_t size = PartySize, health = FullHealth;
    Wounds wounds{};  // as the player's battles have left it
    Elements elements{};
    int32_t CountStanding() const { return (health * size + FullHealth - 1) / FullHealth; }
};
struct LeagueStrike {
    int64_t time = 0;
    uint32_t target = 0;
    int32_t damage = 0, cost = 0;
    Wounds own{}, rival{};
    Elements ownElements{}, rivalElements{};
};
struct LeagueDuel {
    uint32_t target = 0;
    int64_t start = 0, end = 0;
};
// What the player brings into a match, and does there.
struct LeagueEntry {
    int64_t schedule = 0;
    int32_t guild = 0;
    std::vector<uint32_t> team;   // of the guild,
    NwoRodParty attack, defense;  // and both parties, as they stood when the guilds were matched
    std::vector<LeagueStrike> strikes;
    std::vector<LeagueDuel> duels;  // also those that came to nothing
    Map<uint32_t, int32_t> priorities{};  // of the guild's defenders
    enum Result : int32_t { None, Told, Missed };  // paid, but the player has not seen it; missed: since then they have logged in
    int32_t result = None;
};
struct PastMatch {
    int64_t schedule = 0;
    int32_t guild = 0, gain = 0;
};
struct LeagueDeeds {
    std::vector<LeagueEntry> entries;  // of the matches that can still be seen, the latest at the end
    std::vector<PastMatch> past;       // what those before have brought the guild
    int64_t foughtIn = 0;              // the match of the battle under way
    NwoRodPartyBase parties{1, 2, 1, 2, true};
    uint32_t flagsOf = 0;  // the event from which both parties have theirs
    Map<uint32_t, int32_t> priorities;  // of the guild's defenders
    int64_t told = 0;                   // the last match whose end the player has heard of
    int64_t paidSeason = 0;             // the last one in which the player has struck, since it ended
    std::vector<NwoGuildEmblemFrame> seasonResults;  // not heard of yet
    int64_t saidUntil = 0;              // in the guild's room
    bool hasRetreated = false;          // from a battle that was interrupted, and does not know that it counts
    Map<uint32_t, LeagueParty> practised;  // what is left of those with whom the player has, and under 0 of their own party
    int32_t practices = 0;
    bool isPracticeOver = false;           // it has begun anew, which they have not heard
    uint32_t victories = 0, points = 0;
    uint32_t mostFelled = 0, mostHeld = 0, mostPoints = 0;       // in one match
    uint32_t bestAttacks = 0, bestDefences = 0, bestMatches = 0;  // how often the best of the guild
};

}  // namespace
}  // namespace Orvane::Sample

namespace Orvane {
RECORD(Sample::LeagueParty, size, health, wounds, elements);
RECORD(Sample::LeagueStrike, time, target, damage, cost, own, rival, ownElements, rivalElements);
RECORD(Sample::LeagueDuel, target, start, end);
RECORD(Sample::LeagueEntry, schedule, guild, team, attack, defense, strikes, duels, priorities, result);
RECORD(Sample::PastMatch, schedule, guild, gain);
RECORD(Sample::LeagueDeeds, entries, past, foughtIn, parties, flagsOf, priorities, told, paidSeason, seasonResults, saidUntil, hasRetreated, practised, practices, isPracticeOver, victories, points,
       mostFelled, mostHeld, mostPoints, bestAttacks, bestDefences, bestMatches);
}  // namespace Orvane

namespace Orvane::Sample {
namespace {

const Part<LeagueDeeds> deedsOf("league");

uint32_t Self(const Player& player) { return player.state.user_data.profile_id; }
Phase GetPhaseNow() { return GetPhase(Mode::League, Now()); }
int64_t GetSchedule(const Phase& phase) { return phase.season * 2 + phase.round; }
int64_t GetSeason(int64_t schedule) { return (schedule - 1) / 2; }

// The phases of one match, the first of which begins it.
std::vector<Phase> GetMatchPhases(int64_t schedule) {
    const auto round = int32_t(schedule % 2 ? 1 : 2);
    std::vector<Phase> phases = GetPhases(Mode::League, GetSeason(schedule));
    std::erase_if(phases, [&](const Phase& phase) { return phase.round != round; });
    return phases;
}

// Each season has its own, and flags of its own.
uint32_t GetEvent(int64_t season) { return 1 + uint32_t(season % int64_t(Rows(Accessor::RodEvent).size())); }
uint32_t GetEvent(const Phase& phase) { return GetEvent(phase.season); }
std::vector<uint32_t> GetFlags(uint32_t event) {
    std::vector<uint32_t> flags;
    const auto& sets = Rows(Accessor::RodBattleBonusSet);
    for (uint32_t flag : sets[std::ptrdiff_t(Row(Accessor::RodEvent, event).battleBonusSet)].bonus)
        if (flag) flags.push_back(flag);
    return flags;
}

int32_t GetOwnGuild(const Player& player) {
    const auto guilds = GetOwnGuilds(player);
    return guilds.empty() ? 0 : guilds.front().guild_id;
}

template <class Deeds>
auto* FindEntry(Deeds& deeds, int64_t schedule) {
    const auto entry = std::ranges::find(deeds.entries, schedule, &LeagueEntry::schedule);
    return entry == deeds.entries.end() ? nullptr : &*entry;
}

// --- The match

struct LeagueMember {
    uint32_t number = 0;
    int64_t strength = 0;
    LeagueParty attack, defense;
    int32_t strikes = 0, felled = 0, defended = 0, lost = 0;
    int64_t fightsUntil = 0;
    uint32_t striker = 0;

    int32_t CountHeld() const { return std::max(0, defended * PartySize - lost); }  // who still stood after an attack
    int32_t CountPoints() const { return felled + CountHeld(); }
};
struct LeagueGuild {
    int32_t id = 0;
    std::vector<LeagueMember> members;
    uint32_t points = 0, revivals = 0;
};
struct LeagueBlow {
    Blow blow;  // as the own guild sees it: 0 strikes for it
    struct {
        LeagueParty before, after;
    } attack, defense;
    int32_t felled = 0;
};
struct LeagueMatch {
    LeagueGuild own, rival;
    std::vector<LeagueBlow> blows;
};

int32_t CountUnits(const NwoRodParty& party) {
    auto count = [](const List<NwoRodPartyMember>& side) { return int32_t(std::ranges::count_if(side, [](const NwoRodPartyMember& member) { return member.character.present; })); };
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
            told.hp = -1;  // unhurt
            // What symbols are worth on the courses alone does not count here.
            for (const NwoSymbol* symbol : {&member.weapon_symbol, &member.soul_symbol})
                if (symbol->strength_value_list.size() > 1) party.symbol_strength_value -= symbol->strength_value_list[1] - symbol->strength_value_list[0];
        }
    }
    party.strength_value = party.character_strength_value + party.symbol_strength_value + party.zenbel_strength_value;
    return party;
}

// Whoever defends cannot attack, and each side needs somebody who can.
void LeaveDefenders(const Player& player, NwoParty& attack, const NwoParty& defence) {
    auto getLine = [&](const NwoPartyMember& member) {
        const auto unit = std::ranges::find(player.state.char_list, member.user_character_id, &NwoCharacter::id);
        return member.user_character_id && unit != player.state.char_list.end() ? unit->char_id / 100 : 0;
    };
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
    if (isBlocked) attack.law.clear(), attack.chaos.clear();
}

// The player's own, as it stands now.
NwoRodParty MakeOwnLeagueParty(const Player& player, bool isAttack) {
    const LeagueDeeds& deeds = deedsOf(player);
    auto find = [&](int32_t number) {
        const auto party = std::ranges::find(player.state.party_list, number, &NwoParty::party_number);
        return party == player.state.party_list.end() ? NwoParty() : *party;
    };
    NwoParty source = find(isAttack ? deeds.parties.attack_party_number : deeds.parties.defense_party_number);
    if (isAttack) LeaveDefenders(player, source, find(deeds.parties.defense_party_number));
    NwoRodParty party = ToLeagueParty(MakeOwnParty(player, source));
    party.bonus_flag = isAttack ? deeds.parties.attack_party_bonus : deeds.parties.defense_party_bonus;
    return party;
}

// Guilds that many people like do not bring more of them.
std::vector<uint32_t> GetTeam(const Player& player, int32_t guild, int64_t time, bool hasPlayer) {
    std::vector<uint32_t> members = GetGuild(player, guild, time).members;
    if (!hasPlayer) std::erase(members, Self(player));
    const auto self = std::ranges::find(members, Self(player));
    if (self - members.begin() >= PeopleOfAGuild && self != members.end()) std::iter_swap(self, members.begin() + PeopleOfAGuild - 1);
    if (members.size() > PeopleOfAGuild) members.resize(PeopleOfAGuild);
    return members;
}

// As they are when the guilds are matched: whoever comes or goes later changes nothing. Without a match, and before: as they are now.
LeagueGuild Gather(const Player& player, int32_t id, int64_t schedule = 0) {
    LeagueGuild guild{.id = id, .members = {}};
    const LeagueEntry* entry = FindEntry(deedsOf(player), schedule);
    const int64_t matching = schedule ? GetMatchPhases(schedule).at(0).end : Forever;
    const bool hasPlayer = entry ? entry->guild == id : Now() < matching, isKnown = entry && hasPlayer && !entry->team.empty();
    for (uint32_t number : isKnown ? entry->team : GetTeam(player, id, std::min(Now(), matching), hasPlayer)) {
        if (number != Self(player)) {
            guild.members.push_back({.number = number, .strength = GetWarStrength(player, 0, number), .attack = {}, .defense = {}});
        } else {
            const NwoRodParty attack = entry ? entry->attack : MakeOwnLeagueParty(player, true), defense = entry ? entry->defense : MakeOwnLeagueParty(player, false);
            guild.members.push_back({.number = number, .strength = defense.strength_value, .attack = {CountUnits(attack)}, .defense = {CountUnits(defense)}});
        }
    }
    return guild;
}

int32_t GetRival(int64_t schedule, int32_t guild) {
    if (guild > int32_t(Guilds)) return 1 + int32_t(Draw(schedule, 1, guild) % Guilds);
    const int32_t first = (guild - 1) / GuildsOfAClass * GuildsOfAClass + 1;
    return first + GetRivalPlace(schedule * 5 + 1, guild - first);
}

LeagueMatch GetMatch(const Player& player, int64_t schedule, int32_t guild, int64_t time) {
    LeagueMatch match{Gather(player, guild, schedule), Gather(player, GetRival(schedule, guild), schedule), {}};
    const std::vector<Phase> phases = GetMatchPhases(schedule);
    const auto battle = std::ranges::find(phases, Phase::Battle, &Phase::kind);
    if (battle == phases.end() || time < battle->start) return match;
    const bool isMirrored = match.rival.id < match.own.id;
    Fight fight{.id = Draw(schedule, std::min(match.own.id, match.rival.id), 17), .start = battle->start, .end = battle->end, .revives = true};
    const LeagueEntry* entry = FindEntry(deedsOf(player), schedule);
    if (entry && entry->guild != guild) entry = nullptr;
    if (entry)
        for (const auto& [target, start, end] : entry->duels) fight.duels.push_back({.side = !isMirrored, .target = target, .start = start, .end = end});
    for (const auto& [from, side] : {std::pair(&match.own, isMirrored), {&match.rival, !isMirrored}})
        for (const LeagueMember& member : from->members) {
            fight.sides[side].push_back({.number = member.number, .strength = member.strength, .strikes = member.number == Self(player) ? 0 : Attacks, .isTarget = false});
            const int32_t* order = entry && from == &match.own ? entry->priorities.Find(member.number) : nullptr;
            if (member.defense.size) fight.sides[side].push_back({.number = member.number, .strength = member.strength, .strikes = 0, .order = order ? *order : 0});
        }
    std::vector<Blow> own;
    if (entry)
        for (const LeagueStrike& strike : entry->strikes)
            own.push_back({.time = strike.time, .side = isMirrored, .striker = Self(player), .target = strike.target, .damage = strike.damage, .cost = strike.cost});
    constexpr int64_t BeforeBlow = 180;
    for (Blow blow : GetBlows(fight, own, std::min(time, battle->end - BeforeBlow) + BeforeBlow)) {
        blow.side = blow.side != int32_t(isMirrored);
        LeagueGuild &attackers = blow.side == 0 ? match.own : match.rival, &defenders = blow.side == 0 ? match.rival : match.own;
        const auto striker = std::ranges::find(attackers.members, blow.striker, &LeagueMember::number), target = std::ranges::find(defenders.members, blow.target, &LeagueMember::number);
        if (striker == attackers.members.end() || target == defenders.members.end()) continue;
        if (blow.time > time) {
            target->fightsUntil = blow.time;
            target->striker = blow.striker;
            continue;
        }
        LeagueBlow& told = match.blows.emplace_back(LeagueBlow{.blow = blow, .attack = {striker->attack, {}}, .defense = {target->defense, {}}});
        target->defense.health -= blow.damage;
        striker->attack.health -= blow.cost;
        if (entry && blow.striker == Self(player))
            for (const LeagueStrike& strike : entry->strikes)
                if (strike.time == blow.time && strike.target == blow.target && !strike.own.empty()) {
                    striker->attack.wounds = strike.own, target->defense.wounds = strike.rival;
                    striker->attack.elements = strike.ownElements, target->defense.elements = strike.rivalElements;
                }
        told.attack.after = striker->attack;
        told.defense.after = target->defense;
        told.felled = told.defense.before.CountStanding() - told.defense.after.CountStanding();
        striker->felled += told.felled;
        ++striker->strikes;
        ++target->defended;
        target->lost += told.felled;
        attackers.points += uint32_t(told.felled);
        if (!blow.revives) continue;
        ++defenders.revivals;
        for (LeagueMember& member : defenders.members) member.defense = {member.defense.size};
    }
    return match;
}

LeagueMember& FindMember(LeagueGuild& guild, uint32_t number) {
    const auto member = std::ranges::find(guild.members, number, &LeagueMember::number);
    if (member == guild.members.end()) throw Refusal{ApiCore::ERROR_VALIDATION};
    return *member;
}

// --- Places

int32_t GetGain(const LeagueMatch& match) {
    constexpr int32_t OfAPoint = 40, OfAVictory = 2000, OfADraw = 1000;
    return int32_t(match.own.points) * OfAPoint + (match.own.points > match.rival.points ? OfAVictory : match.own.points == match.rival.points ? OfADraw : 0);
}

const Player& Nobody() {
    static thread_local const Player nobody;
    return nobody;
}

enum class Ranking { League, Season };

// What the matches before that one have brought the guild. In the league each counts less with every one that follows it; the season
// is that of the last one.
int32_t GetScore(const Player& player, int32_t guild, int64_t schedule, Ranking ranking) {
    constexpr int64_t Counted = 8;
    const LeagueDeeds& deeds = deedsOf(player);
    auto getGain = [&](int64_t match) {
        if (const LeagueEntry* entry = FindEntry(deeds, match); entry && entry->guild == guild) return GetGain(GetMatch(player, match, guild, Forever));
        for (const PastMatch& past : deeds.past)
            if (past.schedule == match && past.guild == guild) return past.gain;
        return guild > int32_t(Guilds) ? 0 : GetGain(GetMatch(Nobody(), match, guild, Forever));
    };
    int64_t score = 0;
    if (ranking == Ranking::Season) {
        for (int64_t match = schedule - 1; GetSeason(match) == GetSeason(schedule - 1); --match) score += getGain(match);
        return int32_t(score);
    }
    for (int64_t match = schedule - Counted; match < schedule; ++match) score = score * 7 / 8 + getGain(match);
    return int32_t(score);
}

// As they stood before that match.
std::vector<Place> RankGuilds(const Player& player, int32_t own, int64_t schedule, Ranking ranking = Ranking::League) {
    static thread_local std::map<std::tuple<int64_t, int32_t, Ranking>, std::vector<Place>> known;  // by match and class, without any player's deeds
    const int32_t first = (std::clamp(own, 1, int32_t(Guilds)) - 1) / GuildsOfAClass * GuildsOfAClass + 1;
    constexpr size_t Most = 10;
    if (known.size() > Most) known.clear();
    std::vector<Place>& all = known[{schedule, first, ranking}];
    if (all.empty()) {
        for (int32_t guild = first; guild < first + GuildsOfAClass; ++guild) all.push_back({0, uint32_t(guild), GetScore(Nobody(), guild, schedule, ranking)});
    }
    std::vector<Place> others = all;
    std::erase_if(others, [&](const Place& place) { return place.number == uint32_t(own); });
    return Rank(std::move(others), uint32_t(own), own ? GetScore(player, own, schedule, ranking) : 0);
}

// Who has won nothing yet has no place.
Place FindGuild(const std::vector<Place>& places, int32_t guild) {
    Place place = FindPlace(places, uint32_t(guild));
    place.number = uint32_t(guild);
    return place;
}

uint32_t GetLeague(int64_t score) {
    uint32_t league = 0;
    for (const RODLEAGUE& row : Rows(Accessor::RodLeague))
        if (row.uid && score >= int64_t(row.rankDownThreshold)) league = std::max(league, row.uid);
    return league;
}

bool TakesPart(const Player& player, int32_t guild) {
    return GetGuild(player, guild).members.size() >= Row(Accessor::RodConstant, RODCONSTANT::EntryConditionMemberCount).value;
}

// --- What it brings

// Whoever has done the most of something; none: nobody has.
template <class Value>
const LeagueMember* FindBest(const LeagueGuild& guild, Value value) {
    const auto best = std::ranges::max_element(guild.members, {}, value);
    return best != guild.members.end() && std::invoke(value, *best) > 0 ? &*best : nullptr;
}

constexpr auto Felled = &LeagueMember::felled;
constexpr auto Held = &LeagueMember::CountHeld, Points = &LeagueMember::CountPoints;

// Of each attack, and once for taking part.
constexpr uint32_t Medals = 5;
uint32_t GetMedals(const LeagueEntry& entry) { return Medals * uint32_t(entry.strikes.size() + 1); }

// Of each, too: what the guild's boost and the campaign of that hour add.
uint32_t GetBonus(int32_t guildBoost, int64_t time) {
    int32_t thousandths = guildBoost;
    for (const NwoBoostInfo& campaign : GetCampaigns(time))
        if (campaign.boost_category == ENUMERATION::BoostCategoryRod)
            for (const NwoBoostEffect& effect : campaign.boost_effect_list)
                if (effect.boost_effect_category == ENUMERATION::BoostEffectCategoryRodRewardAll) thousandths += effect.magnification;
    return (Medals * uint32_t(thousandths) + 999) / 1000;
}
uint32_t GetBonus(int32_t guildBoost, const LeagueEntry& entry) {
    uint32_t bonus = GetBonus(guildBoost, entry.strikes.back().time);
    for (const LeagueStrike& strike : entry.strikes) bonus += GetBonus(guildBoost, strike.time);
    return bonus;
}

// In thousandths: what somebody promises who fights, by their own ability or as a favourite of the league.
int32_t GetBoost(const NwoRodPartyMember& member, const List<NwoEventCharacter>& favourites) {
    const CHARACTER& unit = Row(Accessor::Character, uint32_t(member.character.char_id));
    std::vector<uint32_t> promises;
    for (const CHARACTER_FACTORS& own : unit.factors) promises.push_back(own.id);
    for (const NwoEventCharacter& event : favourites)
        if (std::ranges::count(event.character_base_list, unit.baseId) > 0) {
            const auto& abilities = Rows(Accessor::EventCharacterGrowth)[std::ptrdiff_t(event.growth_id)].abilities;
            promises.insert(promises.end(), abilities.begin(), abilities.end());
        }
    const int32_t bonds = member.destiny_bonus_status ? member.destiny_bonus_level + 1 : 0;
    int32_t boost = 0;
    for (uint32_t promise : promises) {
        const FACTOR& factor = Row(Accessor::Factor, promise);
        if (factor.category != FACTORCATEGORY::RodCoinGainRateBoost) continue;
        boost = std::max(boost, int32_t(factor.parameters[0] + factor.parameters[1] * member.character.potential + factor.parameters[2] * bonds));
    }
    return boost;
}

List<NwoEventCharacter> GetFavourites() {
    List<NwoEventCharacter> events;
    List<NwoEventSymbol> symbols;
    TellEvents(events, symbols);
    std::erase_if(events, [](const NwoEventCharacter& event) {
        return Rows(Accessor::EventCharacterGrowth)[std::ptrdiff_t(event.growth_id)].type != ENUMERATION::EventCharacterRod;
    });
    return events;
}

int32_t GetGuildBoost(const Player& player, const LeagueEntry& entry);

// The best of a party counts, and of a guild the three best parties.
void TellBoosts(NwoRodGuild& guild) {
    constexpr size_t Counted = 3;
    const List<NwoEventCharacter> favourites = GetFavourites();
    std::vector<NwoRodGuildMember*> members;
    for (NwoRodGuildMember& member : guild.guild_member_list) {
        for (const auto* side : {&member.attack_party.law, &member.attack_party.chaos})
            for (const NwoRodPartyMember& one : *side) member.invalid_reward_boost_value = std::max(member.invalid_reward_boost_value, GetBoost(one, favourites));
        members.push_back(&member);
    }
    std::ranges::stable_sort(members, std::greater(), &NwoRodGuildMember::invalid_reward_boost_value);
    for (size_t i = 0; i < std::min(members.size(), Counted); ++i) {
        members[i]->valid_reward_boost_value = std::exchange(members[i]->invalid_reward_boost_value, 0);
        guild.reward_boost_value += members[i]->valid_reward_boost_value;
    }
}

// What the player has done for the season: each attack counts, more in a higher league and under a flag, and whoever fell in it.
constexpr uint32_t PointsOfAnAttack = 10, PointsOfAFlag = 2;
uint32_t GetLeagueBonus(const Player& player, const LeagueEntry& entry) { return GetLeague(GetScore(player, entry.guild, entry.schedule, Ranking::League)); }
uint32_t GetSeasonPoints(const Player& player, int64_t season) {
    uint32_t points = 0;
    for (const LeagueEntry& entry : deedsOf(player).entries) {
        if (GetSeason(entry.schedule) != season || entry.strikes.empty()) continue;
        const LeagueMatch match = GetMatch(player, entry.schedule, entry.guild, Now());
        const auto own = std::ranges::find(match.own.members, Self(player), &LeagueMember::number);
        points += (PointsOfAnAttack + PointsOfAFlag + GetLeagueBonus(player, entry)) * uint32_t(entry.strikes.size()) + (own == match.own.members.end() ? 0 : uint32_t(own->felled));
    }
    return points;
}

constexpr uint32_t SeasonFrame = 2000301, SeasonMedals = 5;
constexpr int32_t PlacesWithFrame = 3;

// Once a season has ended, whoever has struck in it is paid, and will hear of the guild's place.
void PaySeason(Player& player, LeagueDeeds& deeds) {
    for (const LeagueEntry& entry : deeds.entries) {
        const int64_t season = GetSeason(entry.schedule);
        if (entry.strikes.empty() || season <= deeds.paidSeason || season >= GetPhaseNow().season) continue;
        deeds.paidSeason = season;
        SendPresent(player, ITEMSTACKEXCHANGE::GuildMedal, SeasonMedals, "The season is closed. This is what both sides still owed you.");
        const int64_t next = GetSchedule(GetPhases(Mode::League, season + 1).front());
        const int32_t rank = FindGuild(RankGuilds(player, entry.guild, next, Ranking::Season), entry.guild).rank;
        if (rank == 0) continue;
        const bool hasWon = rank <= PlacesWithFrame;
        const uint32_t frame = hasWon ? SeasonFrame : uint32_t(GetGuild(player, entry.guild).data.frame_id);
        deeds.seasonResults.push_back({frame, uint32_t(season), uint32_t(rank)});
        if (hasWon) GetDeeds(player, entry.guild).frames.push_back(deeds.seasonResults.back());
    }
}

// In the player's record, once a match is paid.
void Close(Player& player, LeagueDeeds& deeds, const LeagueEntry& entry, const LeagueMatch& match) {
    deeds.told = entry.schedule;
    if (match.own.points > match.rival.points) {
        ++deeds.victories;
        Count(player, ACHIEVEMENTCATEGORY::RodWinGroup);
    }
    const auto own = std::ranges::find(match.own.members, Self(player), &LeagueMember::number);
    if (own == match.own.members.end()) return;
    deeds.points += uint32_t(own->CountPoints());
    deeds.mostFelled = std::max(deeds.mostFelled, uint32_t(own->felled));
    deeds.mostHeld = std::max(deeds.mostHeld, uint32_t(own->CountHeld()));
    deeds.mostPoints = std::max(deeds.mostPoints, uint32_t(own->CountPoints()));
    deeds.bestAttacks += FindBest(match.own, Felled) == &*own;
    deeds.bestDefences += FindBest(match.own, Held) == &*own;
    deeds.bestMatches += FindBest(match.own, Points) == &*own;
}

// The first match in which the player has struck and whose end they have not heard of. There is time for it before the next one,
// and at any time for what was told and never seen.
template <class Deeds>
auto* FindReward(Deeds& deeds) {
    const Phase now = GetPhaseNow();
    const auto found = std::ranges::find_if(deeds.entries, [&](const LeagueEntry& entry) {
        const bool isNew = !entry.strikes.empty() && entry.schedule > deeds.told && entry.schedule < GetSchedule(now);
        return entry.result == LeagueEntry::Missed || (isNew && now.kind == Phase::Preparation);
    });
    return found != deeds.entries.end() ? &*found : nullptr;
}

// --- What the player brings

// Flags that the season no longer has are exchanged for others.
void KeepFlags(LeagueDeeds& deeds, uint32_t event) {
    const std::vector<uint32_t> flags = GetFlags(event);
    NwoRodPartyBase& parties = deeds.parties;
    for (const auto& [own, other] : {std::pair(&parties.attack_party_bonus, &parties.defense_party_bonus), {&parties.defense_party_bonus, &parties.attack_party_bonus}})
        if (std::ranges::count(flags, *own) == 0)
            if (const auto free = std::ranges::find_if(flags, [&](uint32_t flag) { return flag != *other; }); free != flags.end()) *own = *free;
}

// Parties go into a match as they stand when the guilds are matched: what changes later counts in the next one. Whoever was away
// meanwhile has changed nothing.
void EnterMatches(Player& player) {
    constexpr int64_t Seen = 3;
    constexpr size_t Counted = 8;
    LeagueDeeds& deeds = deedsOf(player);
    const int32_t guild = GetOwnGuild(player);
    if (!guild) return PaySeason(player, deeds);
    const Phase now = GetPhaseNow();
    KeepFlags(deeds, GetEvent(now));
    const int64_t last = GetSchedule(now) - (now.kind == Phase::Preparation), known = deeds.entries.empty() ? 0 : deeds.entries.back().schedule;
    for (int64_t schedule = std::max(known, last - Seen) + 1; schedule <= last; ++schedule) {
        const int64_t matching = GetMatchPhases(schedule).at(0).end;
        const bool isNew = std::ranges::any_of(GetDeeds(player), [&](const GuildDeeds& known) { return known.guild == guild && known.joinedAt > matching; });
        if (isNew || !TakesPart(player, guild)) continue;
        player.UpdateStrengths();
        deeds.entries.push_back({schedule, guild, GetTeam(player, guild, matching, true), MakeOwnLeagueParty(player, true), MakeOwnLeagueParty(player, false), {}, {}, deeds.priorities});
        deeds.isPracticeOver |= !std::exchange(deeds.practised, {}).empty();
        deeds.practices = 0;
    }
    PaySeason(player, deeds);  // with the matches that they were away for
    while (!deeds.entries.empty() && deeds.entries.front().schedule <= last - Seen) {
        const LeagueEntry& first = deeds.entries.front();
        const LeagueMatch match = GetMatch(player, first.schedule, first.guild, Forever);
        if (!first.strikes.empty() && first.schedule > deeds.told) {  // the player has not come for it
            SendPresent(player, ITEMSTACKEXCHANGE::GuildMedal, GetMedals(first) + GetBonus(GetGuildBoost(player, first), first), "Both guilds have paid. This is your share.");
            Close(player, deeds, first, match);
        }
        deeds.past.push_back({first.schedule, first.guild, GetGain(match)});
        deeds.entries.erase(deeds.entries.begin());
    }
    if (deeds.past.size() > Counted) deeds.past.erase(deeds.past.begin(), deeds.past.end() - Counted);
}

LeagueDeeds& Deeds(Player& player) {
    EnterMatches(player);
    return deedsOf(player);
}

// --- How it is told

// Those who have fallen stay down: of the others' battles from the first place on.
NwoRodParty TellParty(const Player& player, int64_t schedule, uint32_t number, const LeagueParty& state, bool isAttack) {
    NwoRodParty party;
    if (number != Self(player)) {
        party = ToLeagueParty(MakeRivalParty(GetPerson(number)));
        const std::vector<uint32_t> flags = GetFlags(GetEvent(schedule ? GetMatchPhases(schedule).front() : GetPhaseNow()));
        party.bonus_flag = flags.at(Draw(number) % flags.size());
    } else if (const LeagueEntry* entry = FindEntry(deedsOf(player), schedule)) {
        party = isAttack ? entry->attack : entry->defense;
    } else {
        party = MakeOwnLeagueParty(player, isAttack);
    }
    party.is_extermination = state.health <= 0;
    party.element_amount_Dict = state.elements;
    int32_t standing = 0;
    auto forUnits = [&](auto function) {
        for (List<NwoRodPartyMember>* side : {&party.law, &party.chaos})
            for (NwoRodPartyMember& member : *side)
                if (member.character.present) function(member);
    };
    forUnits([&](NwoRodPartyMember& member) {
        if (const int32_t* left = state.wounds.Find(member.character.id)) member.hp = *left;
        standing += member.hp != 0;
    });
    forUnits([&](NwoRodPartyMember& member) {
        if (member.hp == 0 || standing <= state.CountStanding()) return;
        member.hp = 0;
        --standing;
    });
    return party;
}

// By their places: those of Chaos follow those of Law.
List<int32_t> ListFallen(const NwoRodParty& party) {
    List<int32_t> fallen;
    fallen.present = true;
    for (const auto& [side, before] : {std::pair(&party.law, 0), {&party.chaos, PartySize / 2}})
        for (const NwoRodPartyMember& member : *side)
            if (member.character.present && member.hp == 0) fallen.push_back(member.number + before);
    return fallen;
}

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
    const LeagueDeeds& deeds = deedsOf(player);
    if (const int32_t* priority = deeds.priorities.Find(member.number)) told.defense_priority = *priority;
    const LeagueEntry* entry = FindEntry(deeds, schedule);  // the order of that match
    const int32_t* order = (entry ? entry->priorities : deeds.priorities).Find(member.number);
    told.defense_party_sort_priority = order && *order ? *order : BehindThem + int32_t(place);
    return told;
}

NwoRodGuildInfo TellInfo(const Player& player, const Place& place) {
    const Guild guild = GetGuild(player, int32_t(place.number));
    const uint32_t leader = guild.members.empty() ? 0 : guild.members.front();
    NwoRodGuildInfo info;
    info.guild_id = int32_t(place.number);
    info.guild_name = guild.data.guild_name;
    info.leader_id = int32_t(leader);
    info.rank = place.rank;
    info.score = int32_t(place.score);
    info.league = int32_t(GetLeague(place.score));
    info.avator_character_id = leader == Self(player) ? GetPicture(player) : IsPerson(leader) ? int32_t(GetPerson(leader).units.at(0).unit) : 0;
    info.picture_id = guild.data.picture_id;
    info.frame_id = guild.data.frame_id;
    info.frame_param_1 = guild.data.frame_param_1;
    info.frame_param_2 = guild.data.frame_param_2;
    info.participated = TakesPart(player, int32_t(place.number));
    return info;
}

NwoRodGuild TellGuild(const Player& player, int64_t schedule, const LeagueGuild& guild, const std::vector<Place>& places) {
    NwoRodGuild told;
    told.guild_info = TellInfo(player, FindGuild(places, guild.id));
    told.guild_member_list.present = true;
    for (size_t i = 0; i < guild.members.size(); ++i) told.guild_member_list.push_back(TellMember(player, schedule, guild.members[i], i));
    told.resurrection_count = guild.revivals;
    TellBoosts(told);
    return told;
}

int32_t GetGuildBoost(const Player& player, const LeagueEntry& entry) {
    return TellGuild(player, entry.schedule, Gather(player, entry.guild, entry.schedule), {}).reward_boost_value;
}

// One of each guild keeps to themselves what their flag is, who attacks, and who stands behind, until there has been a battle.
void KeepSecrets(NwoRodGuild& guild) {
    constexpr uint32_t Secretive = 3;
    enum { Hidden = 1, AttackPartyHidden = 2, OtherZenbelHidden = 4 };
    for (NwoRodGuildMember& member : guild.guild_member_list) {
        if ((member.user_id - FirstPerson) % PeopleOfAGuild != Secretive) continue;
        if (member.remaining_attack_count == Attacks) member.filtering_status = AttackPartyHidden;
        if (member.defense_count > 0) continue;
        NwoRodParty& party = member.defense_party;
        party.filtering_status = Hidden | OtherZenbelHidden;
        party.bonus_flag = 0;
        const bool beginsWithLaw = party.start_side_priority == 1;
        (beginsWithLaw ? party.chaos_zenbel : party.law_zenbel) = nullptr;
        for (NwoRodPartyMember& one : beginsWithLaw ? party.chaos : party.law) {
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
    const std::vector<Place> places = RankGuilds(player, guild, schedule + 1);
    enum { Won = 1, Drawn, Lost };
    NwoRodResult result;
    result.schedule_id = uint32_t(schedule);
    result.guild = TellGuild(player, schedule, match.own, places);
    result.opponent_guild = TellGuild(player, schedule, match.rival, places);
    result.guild_gain_point = match.own.points;
    result.opponent_guild_gain_point = match.rival.points;
    result.status = match.own.points > match.rival.points ? Won : match.own.points < match.rival.points ? Lost : Drawn;
    return result;
}

enum BestOf : uint32_t { OfAttacks = 1, OfDefences, OfAll };

template <class Value>
NwoRodMVPInfo TellBest(const Player& player, const LeagueGuild& guild, BestOf type, Value value) {
    NwoRodMVPInfo told;
    told.type = type;
    if (const LeagueMember* best = FindBest(guild, value)) {
        told.name = best->number == Self(player) ? player.state.user_data.name : GetPerson(best->number).name;
        told.point = uint32_t(std::invoke(value, *best));
        if (type == OfAttacks) told.point_sub = uint32_t(best->strikes);
    }
    return told;
}

void TellReward(Player& player, ApiRodEventinfo::Response& reply) {
    LeagueDeeds& deeds = Deeds(player);
    LeagueEntry* entry = FindReward(deeds);
    if (!entry) return;
    entry->result = LeagueEntry::Told;
    const int64_t schedule = entry->schedule;
    const LeagueMatch match = GetMatch(player, schedule, entry->guild, Forever);
    NwoRodRewardResult& reward = reply.replace.reward_result;
    reply.replace.reward_result.present = true;
    reward.result = TellResult(player, schedule, entry->guild);
    for (const LeagueMember& member : match.own.members) {
        reward.defeat_count += uint32_t(member.felled);
        reward.defense_point += uint32_t(member.CountHeld());
        reward.total_point += uint32_t(member.CountPoints());
    }
    reward.attack_point = reward.defeat_count;
    reward.attack_mvp = TellBest(player, match.own, OfAttacks, Felled);
    reward.defense_mvp = TellBest(player, match.own, OfDefences, Held);
    reward.total_mvp = TellBest(player, match.own, OfAll, Points);
    reward.reward_num = GetMedals(*entry);
    reward.boost_reward_num = GetBonus(reward.result.guild.reward_boost_value, *entry);
    reward.season_battle_point = uint32_t(GetGain(match));
    const Place before = FindGuild(RankGuilds(player, entry->guild, schedule), entry->guild), after = FindGuild(RankGuilds(player, entry->guild, schedule + 1), entry->guild);
    reward.prev_rank = uint32_t(before.rank);
    reward.post_rank = uint32_t(after.rank);
    reward.prev_score = uint32_t(before.score);
    reward.post_score = uint32_t(after.score);
    reward.prev_league = GetLeague(before.score);
    reward.post_league = GetLeague(after.score);
    if (schedule <= deeds.told) return;  // it is paid
    Gains gains;
    player.Give(ITEMSTACKEXCHANGE::GuildMedal, reward.reward_num + reward.boost_reward_num, gains);
    reply.insert.present = reply.update.present = true;
    reply.insert.insert_item_list = std::move(gains.newItems);
    reply.update.update_item_list = std::move(gains.items);
    Close(player, deeds, *entry, match);
}

void TellSeason(const Player& player, ApiRodEventinfo::Replace& replace) {
    const Phase now = GetPhaseNow();
    const int32_t guild = GetOwnGuild(player);
    replace.season_ranking_exist = true;
    replace.season_battle_result_notice_exist = !deedsOf(player).seasonResults.empty();
    replace.season_battle_individual_point = GetSeasonPoints(player, now.season);
    if (guild && now.round > 1) replace.season_battle_guild_point = uint32_t(GetScore(player, guild, GetSchedule(now), Ranking::Season));
    replace.rod_season_battle_individual_reward.present = replace.rod_season_battle_guild_reward.present = true;
    NwoRodSeasonBattleReward& own = replace.rod_season_battle_individual_reward.emplace_back();
    own.startNumber = int32_t(PointsOfAnAttack);
    own.reward.present = true;
    own.reward.emplace_back().reward = MakeItem(ITEMSTACKEXCHANGE::GuildMedal, SeasonMedals);
    for (int32_t rank = 1; rank <= PlacesWithFrame; ++rank) {
        NwoRodSeasonBattleReward& place = replace.rod_season_battle_guild_reward.emplace_back();
        place.startNumber = place.endNumber = rank;
        place.reward.present = place.rewardEmblemFrame.present = true;
        place.rewardEmblemFrame = NwoGuildEmblemFrame{SeasonFrame, uint32_t(now.season), uint32_t(rank)};
        place.rewardDialogEmblemRankString = std::to_string(rank);
    }
}

template <class Api>
int32_t CheckGuild(Player& player) {
    EnterMatches(player);
    const int32_t guild = GetOwnGuild(player);
    if (!guild) Refuse(Api::ERROR_NOT_AFFILIATION, "You are in no guild yet.");
    return guild;
}

// What a battle has left of a party, by its own account. Whoever loses by the clock or by turns may have many left.
LeagueParty Settle(LeagueParty party, const NwoRodBattlePartyInfo& told, bool hasLost) {
    if (told.member_info_list.empty()) return hasLost ? LeagueParty{.size = party.size, .health = 0} : party;
    party.wounds.clear();
    party.elements.clear();
    for (const char* element : {"1", "2", "3", "4"})
        if (const int32_t* amount = told.element_amount_dict.Find(element)) party.elements[element] = std::max(0, *amount);
    int32_t standing = 0;
    for (const NwoRodBattlePartyMemberInfo& member : told.member_info_list) {
        if (party.wounds.size() < size_t(PartySize)) party.wounds[member.id] = std::max(0, member.hp);
        standing += member.hp > 0;
    }
    if (standing < party.CountStanding()) party.health = standing * FullHealth / party.size;
    return party;
}

// Both parties as they come home.
std::pair<LeagueParty, LeagueParty> Settle(const LeagueParty& own, const LeagueParty& rival, int32_t resultType, Maybe<NwoRodBattleLog> log, int32_t key) {
    constexpr int32_t Win = 0, Defeat = 2;
    if (log.present) Battle::FinishLog::Decrypt(log, key);
    return {Settle(own, log.own_party_info, resultType == Defeat), Settle(rival, log.opponent_party_info, resultType == Win)};
}

// In the guild's room, whose lists look again then.
void TellNews(Game& game, Player& player) {
    constexpr int64_t Longest = 2 * Hour;  // what is older stands in the log
    constexpr int32_t MessageType = 6;
    const int32_t guild = GetOwnGuild(player);
    if (!guild || GetPhaseNow().kind != Phase::Battle) return;
    const int64_t since = std::max(std::exchange(Deeds(player).saidUntil, Now()), Now() - Longest);
    if (since == Now()) return;
    const LeagueMatch match = GetMatch(player, GetSchedule(GetPhaseNow()), guild, Now());
    auto getName = [&](uint32_t number) { return std::string(number == Self(player) ? player.state.user_data.name : GetPerson(number).name); };
    for (const LeagueBlow& told : match.blows) {
        const Blow& blow = told.blow;
        if (blow.time <= since || blow.striker == Self(player)) continue;
        const std::string text = getName(blow.striker) + " has struck " + getName(blow.target) + ": " + std::to_string(told.felled) + " pt.";
        Say(game.server.chat, "G" + std::to_string(guild), blow.striker, blow.time, text, MessageType);
    }
}

void Hurt(LeagueMember& member, const LeagueDeeds& deeds) {
    if (const LeagueParty* left = deeds.practised.Find(member.number)) member.defense = {member.defense.size, left->health, left->wounds, left->elements};
}

// Attacks are counted as in a match, until the reset. Whoever has joined the party since is unhurt.
void HurtOwn(LeagueMember& self, const Player& player) {
    const LeagueDeeds& deeds = deedsOf(player);
    self.strikes = deeds.practices;
    const LeagueParty* left = deeds.practised.Find(0u);
    if (!left) return;
    self.attack = {self.attack.size, left->health, left->wounds, left->elements};
    if (left->wounds.empty() || !self.attack.size) return;
    const NwoRodParty party = MakeOwnLeagueParty(player, true);
    auto stands = [&](const NwoRodPartyMember& member) {
        const int32_t* health = left->wounds.Find(member.character.id);
        return member.character.present && (!health || *health > 0);
    };
    self.attack.health = int32_t(std::ranges::count_if(party.law, stands) + std::ranges::count_if(party.chaos, stands)) * FullHealth / self.attack.size;
}

void TellPractice(Player& player, int32_t guild, List<NwoRodGuildMember>& members) {
    const LeagueDeeds& deeds = Deeds(player);
    members.present = true;
    LeagueGuild practice = Gather(player, guild);
    for (size_t i = 0; i < practice.members.size(); ++i) {
        Hurt(practice.members[i], deeds);
        if (practice.members[i].number == Self(player)) HurtOwn(practice.members[i], player);
        members.push_back(TellMember(player, 0, practice.members[i], i));
        if (practice.members[i].number != Self(player)) members.back().attack_party = {};  // the player attacks
    }
}

}  // namespace

static int32_t TellPhase(const Phase& phase) { return phase.kind == Phase::Preparation ? 1 : phase.kind == Phase::Matching ? 2 : phase.kind == Phase::Battle ? 3 : 4; }

Maybe<NwoRodNotice> GetLeagueNotice(const Player& player) {
    constexpr int32_t OpensAt = 15;
    Maybe<NwoRodNotice> notice;
    notice.present = player.state.user_data.rank >= OpensAt;
    notice.event_id = GetEvent(GetPhaseNow());
    notice.event_state = TellPhase(GetPhaseNow());
    notice.is_receiptable_reward = FindReward(deedsOf(player)) != nullptr;
    notice.season_battle_number = uint32_t(GetPhaseNow().season);
    return notice;
}

bool IsBeingMatched(const Player& player, int32_t guild) { return GetPhaseNow().kind == Phase::Matching && TakesPart(player, guild); }

void TellSeasonResults(Player& player, List<NwoRodSeasonBattleResultNotice>& told) {
    told.present = true;
    for (const NwoGuildEmblemFrame& frame : std::exchange(Deeds(player).seasonResults, {})) {
        Maybe<NwoGuildEmblemFrame>& one = told.emplace_back().rewardEmblemFrame;
        one = frame;
        one.present = true;
    }
}

static const Feature league([](Game& game) {
    game.atLogin.push_back([](Player& player) {
        for (LeagueEntry& entry : deedsOf(player).entries)
            if (entry.result == LeagueEntry::Told) entry.result = entry.guild == GetOwnGuild(player) ? LeagueEntry::Missed : LeagueEntry::None;
        const NwoRodPartyBase& parties = deedsOf(player).parties;
        const bool hasGuild = GetOwnGuild(player) != 0;
        player.state.using_party_number_rod_attack = hasGuild ? parties.attack_party_number : 0;
        player.state.using_party_number_rod_defence = hasGuild ? parties.defense_party_number : 0;
    });
    game.afterAnswer.push_back([](Player& player, ResponseCore&) { EnterMatches(player); });
    game.beforeChat.push_back([&game](const std::string& body) {
        for (const DatabaseCall& call : JsonMapper::ToObject<std::vector<DatabaseCall>>(body).value_or(std::vector<DatabaseCall>()))
            for (Player& player : game.players)
                if (player.GetChatAccount() == call.account && call.query.path == "chats/messages/G" + std::to_string(GetOwnGuild(player))) TellNews(game, player);
    });
    game.On<ApiRodEventinfo>([&game](Player* player, ApiRodEventinfo::Response& reply) {
        TellReward(*player, reply);
        LeagueDeeds& deeds = Deeds(*player);
        const Phase now = GetPhaseNow();
        const int64_t schedule = GetSchedule(now);
        const std::vector<Phase> phases = GetMatchPhases(schedule);
        auto& replace = reply.replace;
        replace.present = replace.event_info.present = true;
        replace.event_info = NwoRodEventInfo{.event_id = GetEvent(now), .schedule_id = uint32_t(schedule), .event_state = TellPhase(now),
                                             .state_finished_at = now.end, .start_date = phases.front().start, .end_date = phases.back().end,
                                             .bonus_change_date = GetPhases(Mode::League, now.season).back().end,
                                             .season_battle_number = uint32_t(now.season)};
        TellSeason(*player, replace);
        const uint32_t before = std::exchange(deeds.flagsOf, GetEvent(now));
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
            replace.special_character_base_id_list.insert(replace.special_character_base_id_list.end(), event.character_base_list.begin(), event.character_base_list.end());
        }
        const int32_t guild = GetOwnGuild(*player);
        if (!guild) return;
        if (guild <= int32_t(Guilds) || FindEntry(deeds, schedule - 1)) replace.previous_schedule_id = uint32_t(schedule - 1);
        const std::vector<Place> places = RankGuilds(*player, guild, schedule);
        replace.guild_info = TellInfo(*player, FindGuild(places, guild));
        const bool isFound = now.kind == Phase::Matching && Now() >= (now.start + now.end) / 2;  // the search takes a while
        const bool isMatched = isFound || now.kind == Phase::Battle || now.kind == Phase::Counting;
        if (isMatched && TakesPart(*player, guild)) replace.opponent_guild_info = TellInfo(*player, FindGuild(places, GetRival(schedule, guild)));
    });
    game.On<ApiRodRecord>([](Player* player, ApiRodRecord::Response& reply) {
        const LeagueDeeds& deeds = Deeds(*player);
        reply.replace.present = true;
        reply.replace.victory_count = deeds.victories;
        reply.replace.gain_point = deeds.points;
        reply.replace.attack_mvp_count = deeds.bestAttacks;
        reply.replace.defense_mvp_count = deeds.bestDefences;
        reply.replace.total_mvp_count = deeds.bestMatches;
        reply.replace.max_attack_point = deeds.mostFelled;
        reply.replace.max_defense_point = deeds.mostHeld;
        reply.replace.max_total_point = deeds.mostPoints;
    });
    game.On<ApiRodPreviousresult>([](Player* player, const ApiRodPreviousresult::Request& request, ApiRodPreviousresult::Response& reply) {
        const int32_t guild = CheckGuild<ApiRodPreviousresult>(*player);
        const int64_t now = GetSchedule(GetPhaseNow()), wanted = request.schedule_id ? int64_t(request.schedule_id) : now - 1;
        if (wanted < now - 2 || wanted >= now) throw Refusal{ApiCore::ERROR_VALIDATION};
        reply.replace.present = true;
        reply.replace.result = TellResult(*player, wanted, guild);
    });
    game.On<ApiRodPartyset>([](Player* player, const ApiRodPartyset::Request& request, ApiRodPartyset::Response& reply) {
        using Api = ApiRodPartyset;
        const NwoRodPartyBase& wanted = request.update_party_info;
        auto find = [&](int32_t number) -> NwoParty& {
            const auto party = std::ranges::find(player->state.party_list, number, &NwoParty::party_number);
            if (party == player->state.party_list.end()) Refuse(Api::ERROR_NONEEXIST_PARTY_NUMBER, "This party does not exist.");
            return *party;
        };
        if (wanted.attack_party_number == wanted.defense_party_number) Refuse(Api::ERROR_DUPLICATED_PARTY_NUMBER, "Nobody defends with the party that attacks.");
        NwoParty &attack = find(wanted.attack_party_number), &defense = find(wanted.defense_party_number);
        if (wanted.attack_party_bonus && wanted.attack_party_bonus == wanted.defense_party_bonus) Refuse(Api::ERROR_DUPLICATED_BONUS, "One flag cannot stand in two places.");
        LeagueDeeds& deeds = Deeds(*player);
        deeds.parties = wanted;
        deeds.parties.valid_attack_party = CountUnits(MakeOwnLeagueParty(*player, true)) > 0;
        for (const auto& [party, side] : {std::pair(&attack, request.attack_party_start_side_priority), {&defense, request.defense_party_start_side_priority}})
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
    game.On<ApiRodGuildinfo>([](Player* player, ApiRodGuildinfo::Response& reply) {
        const int32_t guild = CheckGuild<ApiRodGuildinfo>(*player);
        reply.replace.present = true;
        const int64_t schedule = GetSchedule(GetPhaseNow());
        reply.replace.guild = TellGuild(*player, schedule, GetMatch(*player, schedule, guild, Now()).own, RankGuilds(*player, guild, schedule));
    });
    game.On<ApiRodGuildmatchinginfo>([](Player* player, ApiRodGuildmatchinginfo::Response& reply) {
        const int32_t guild = CheckGuild<ApiRodGuildmatchinginfo>(*player);
        const int64_t schedule = GetSchedule(GetPhaseNow());
        const LeagueMatch match = GetMatch(*player, schedule, guild, Now());
        const std::vector<Place> places = RankGuilds(*player, guild, schedule);
        reply.replace.present = true;
        reply.replace.guild = TellGuild(*player, schedule, match.own, places);
        reply.replace.opponent_guild = TellGuild(*player, schedule, match.rival, places);
        KeepSecrets(reply.replace.opponent_guild);
    });
    game.On<ApiRodDefensepriority>([](Player* player, const ApiRodDefensepriority::Request& request, ResponseCore&) {
        using Api = ApiRodDefensepriority;
        const std::vector<uint32_t> members = GetGuild(*player, GetOwnGuild(*player)).members;
        if (members.empty() || members.front() != Self(*player)) Refuse(Api::ERROR_NOT_LEADER, "Only the guild's leader can do this.");
        Map<uint32_t, int32_t> priorities;
        for (const NwoRodDefensePriority& one : request.defense_priority_list) {
            if (std::ranges::count(members, one.user_id) == 0) Refuse(Api::ERROR_NO_SUCH_MEMBER, "They have left the guild.");
            priorities[one.user_id] = one.priority;
        }
        Deeds(*player).priorities = std::move(priorities);
    });

    // --- Fighting. An attack counts when it ends: one that was lost on the way costs nothing.
    game.On<ApiRodBattlestart>([](Player* player, const ApiRodBattlestart::Request& request, ApiRodBattlestart::Response& reply) {
        using Api = ApiRodBattlestart;
        const int32_t guild = CheckGuild<Api>(*player);
        if (GetPhaseNow().kind != Phase::Battle) Refuse(Api::ERROR_NOT_BATTLE_PHASE, "The League is not fighting now.");
        player->LeaveOpenBattle();
        LeagueDeeds& deeds = Deeds(*player);
        const int64_t schedule = GetSchedule(GetPhaseNow());
        LeagueEntry* entry = FindEntry(deeds, schedule);
        if (!entry || entry->guild != guild) Refuse(Api::ERROR_ATTACK_PARTY_NOT_EXIST, "You joined after the guilds had been matched.\nThe next match is yours, too.");
        LeagueMatch match = GetMatch(*player, schedule, guild, Now());
        const LeagueMember &target = FindMember(match.rival, request.target_user_id), &self = FindMember(match.own, Self(*player));
        if (target.defense.health <= 0) Refuse(Api::ERROR_TARGET_BEEN_ANNIHILATED, "This party has fallen already.");
        if (target.fightsUntil) Refuse(Api::ERROR_ANOTHER_MEMBER_ATTACKED, "Somebody else is fighting them.");
        if (!self.attack.size) Refuse(Api::ERROR_ATTACK_PARTY_NOT_EXIST, "Nobody in your party could attack when the guilds were matched.");
        if (self.attack.health <= 0) Refuse(Api::ERROR_OWN_BEEN_ANNIHILATED, "Your party has fallen.");
        if (entry->strikes.size() >= size_t(Attacks)) Refuse(Api::ERROR_NOT_REMAIN_ATTACK_COUNT, "You have no attacks left.");
        const NwoRodParty own = TellParty(*player, schedule, self.number, self.attack, true);
        const auto& first = request.start_side_priority == 2 ? own.chaos : own.law;
        if (std::ranges::none_of(first, [](const NwoRodPartyMember& member) { return member.character.present && member.hp != 0; }))
            Refuse(Api::ERROR_START_ARMY_BEEN_ANNIHILATED, "Nobody stands on this side any more.\nLet the other one begin.");
        const auto key = int32_t(RandomBetween(1, 1000000000));
        player->Begin({.type = BattleType::Rod, .id = target.number, .key = key});
        deeds.foughtIn = schedule;
        entry->duels.push_back({target.number, Now(), Now() + FightTime});
        reply.replace.present = true;
        reply.replace.own_party = own;
        reply.replace.own_party.start_side_priority = request.start_side_priority;
        reply.replace.opponent_party = TellParty(*player, schedule, target.number, target.defense, false);
        reply.replace.encrypt_key = key;
        reply.replace.expired_at = std::min(Now() + FightTime, GetPhaseNow().end);
        reply.replace.event_id = GetEvent(GetPhaseNow());
    });
    // What began in time counts for its match, also when the report comes later, until that match has been paid.
    struct Attack {
        OpenBattle battle;
        LeagueEntry& entry;
        int64_t time;
    };
    auto endAttack = [](Player& player, uint32_t opponent) {
        LeagueDeeds& deeds = Deeds(player);
        const auto battle = player.End(BattleType::Rod, opponent);
        LeagueEntry* entry = FindEntry(deeds, deeds.foughtIn);
        if (!battle || !entry || entry->schedule <= deeds.told) Refuse(ApiRodBattlefinish::ERROR_TIME_LIMIT_EXPIRED, "This battle is over already.");
        if (!entry->duels.empty()) entry->duels.back().end = std::min(entry->duels.back().end, Now());
        const std::vector<Phase> phases = GetMatchPhases(entry->schedule);
        return Attack{*battle, *entry, std::min(Now(), std::ranges::find(phases, Phase::Battle, &Phase::kind)->end - 1)};
    };
    game.On<ApiRodBattlefinish>([endAttack](Player* player, const ApiRodBattlefinish::Request& request, ApiRodBattlefinish::Response& reply) {
        const int32_t guild = CheckGuild<ApiRodBattlefinish>(*player);
        const auto [battle, entry, time] = endAttack(*player, uint32_t(request.opponent_user_id));
        if (entry.guild != guild) throw Refusal{ApiCore::ERROR_VALIDATION};
        const int64_t schedule = entry.schedule;
        LeagueMatch before = GetMatch(*player, schedule, guild, time);
        const LeagueMember target = FindMember(before.rival, battle.id), self = FindMember(before.own, Self(*player));
        constexpr int32_t Drawn = 1;  // whoever withdraws takes everybody home who still stands
        const auto [own, rival] = Settle(self.attack, target.defense, request.withdraw ? Drawn : request.result_type, request.log, battle.key);
        Count(*player, ACHIEVEMENTCATEGORY::RodBattleAttackGroup);
        entry.strikes.push_back({time, battle.id, target.defense.health - rival.health, self.attack.health - own.health, own.wounds, rival.wounds, own.elements, rival.elements});
        LeagueMatch after = GetMatch(*player, schedule, guild, time);
        auto& replace = reply.replace;
        replace.present = true;
        replace.defeat_count = replace.attack_point = uint32_t(self.felled);
        replace.defeat_count_add = replace.attack_point_add = uint32_t(FindMember(after.own, Self(*player)).felled - self.felled);
        replace.reward_num = Medals;
        replace.boost_reward_num = GetBonus(GetGuildBoost(*player, entry), time);
        const uint32_t bonus = GetLeagueBonus(*player, entry);
        replace.season_battle_point_info = NwoRodSeasonPoint{.individual_point = PointsOfAnAttack + replace.defeat_count_add + bonus + PointsOfAFlag,
                                                             .participate_point = PointsOfAnAttack, .defeat_point = replace.defeat_count_add,
                                                             .league_bonus_point = bonus, .flag_bonus_point = PointsOfAFlag};
        replace.opponent_member_info = TellMember(*player, schedule, FindMember(after.rival, battle.id), 0);
        AddExperienceLater(*player, 10 + player->state.user_data.rank / 2, Deeds(*player).parties.attack_party_number);
    });
    game.On<ApiRodBattleretire>([endAttack](Player* player, const ApiRodBattleretire::Request& request, ResponseCore&) {
        const Attack attack = endAttack(*player, uint32_t(request.opponent_user_id));
        attack.entry.strikes.push_back({.time = attack.time, .target = attack.battle.id});
        Deeds(*player).hasRetreated = true;
    });
    game.On<ApiRodBattlelog>([](Player* player, const ApiRodBattlelog::Request& request, ApiRodBattlelog::Response& reply) {
        constexpr size_t PageSize = 20;
        enum { All, Attack, Defense };
        const int64_t now = GetSchedule(GetPhaseNow()), schedule = request.schedule_id ? int64_t(request.schedule_id) : now;
        LeagueEntry* entry = FindEntry(Deeds(*player), schedule);  // perhaps with another guild
        const int32_t guild = entry && entry->guild == request.guild_id ? entry->guild : GetOwnGuild(*player);
        if (!guild || request.page < 0 || (!entry && schedule < now - 2) || schedule > now) throw Refusal{ApiCore::ERROR_VALIDATION};
        if (entry && entry->result == LeagueEntry::Told) entry->result = LeagueEntry::None;  // the match is shown once its result has been closed
        LeagueMatch match = GetMatch(*player, schedule, guild, Now());
        std::erase_if(match.blows, [&](const LeagueBlow& told) { return request.battle_type != All && (request.battle_type == Attack) != (told.blow.side == 0); });
        std::ranges::reverse(match.blows);  // the latest first
        reply.replace.present = reply.replace.log_list.present = true;
        reply.replace.log_count = int32_t(match.blows.size());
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
    game.On<ApiRodRanking>([tellPlaces](Player* player, const ApiRodRanking::Request& request, ApiRodRanking::Response& reply) {
        const int32_t guild = GetOwnGuild(*player);
        const int64_t schedule = GetSchedule(GetPhaseNow());
        const std::vector<Place> league = RankGuilds(*player, guild, schedule);
        const std::vector<Place> places = request.season_battle_ranking ? RankGuilds(*player, guild, schedule, Ranking::Season) : league;
        auto& replace = reply.replace;
        replace.present = true;
        replace.ranking_list = tellPlaces(*player, GetPage(places, request.ranking_offset, PageSize));
        replace.around_me_ranking_list = tellPlaces(*player, GetAround(places, uint32_t(guild)));
        if (!request.season_battle_ranking) return;
        replace.season_battle_number = int32_t(GetSeason(schedule - 1));
        for (auto* list : {&replace.ranking_list, &replace.around_me_ranking_list})
            for (NwoRodGuildInfo& told : *list) told.league = int32_t(GetLeague(FindPlace(league, uint32_t(told.guild_id)).score));
    });
    game.On<ApiRodOffsetranking>([tellPlaces](Player* player, const ApiRodOffsetranking::Request& request, ApiRodOffsetranking::Response& reply) {
        reply.replace.present = true;
        reply.replace.ranking_list = tellPlaces(*player, GetPage(RankGuilds(*player, GetOwnGuild(*player), GetSchedule(GetPhaseNow())), request.ranking_offset, PageSize));
    });

    // --- Practice among the guild's members, which brings nothing
    game.On<ApiRodExerciseinfo>([](Player* player, ApiRodExerciseinfo::Response& reply) {
        const int32_t guild = CheckGuild<ApiRodExerciseinfo>(*player);
        reply.replace.present = true;
        reply.replace.reset_enabled = !Deeds(*player).practised.empty();
        reply.replace.data_expired = std::exchange(Deeds(*player).isPracticeOver, false);
        TellPractice(*player, guild, reply.replace.guild_member_list);
    });
    game.On<ApiRodExercisereset>([](Player* player, ApiRodExercisereset::Response& reply) {
        const int32_t guild = CheckGuild<ApiRodExercisereset>(*player);
        Deeds(*player).practised.clear();
        Deeds(*player).practices = 0;
        reply.replace.present = true;
        TellPractice(*player, guild, reply.replace.guild_member_list);
    });
    game.On<ApiRodExercisebattlestart>([](Player* player, const ApiRodExercisebattlestart::Request& request, ApiRodExercisebattlestart::Response& reply) {
        using Api = ApiRodExercisebattlestart;
        LeagueGuild guild = Gather(*player, CheckGuild<Api>(*player));
        LeagueMember& target = FindMember(guild, request.target_user_id);
        Hurt(target, Deeds(*player));
        if (!target.defense.size) throw Refusal{ApiCore::ERROR_VALIDATION};
        if (target.defense.health <= 0) Refuse(Api::ERROR_TARGET_BEEN_ANNIHILATED, "This party has fallen already.");
        LeagueMember& self = FindMember(guild, Self(*player));
        HurtOwn(self, *player);
        if (self.attack.health <= 0) Refuse(Api::ERROR_OWN_BEEN_ANNIHILATED, "Your party has fallen.");
        if (self.strikes >= Attacks) Refuse(Api::ERROR_NOT_REMAIN_ATTACK_COUNT, "You have no attacks left.");
        reply.replace.present = true;
        reply.replace.own_party = TellParty(*player, 0, self.number, self.attack, true);
        reply.replace.own_party.start_side_priority = request.start_side_priority;
        reply.replace.opponent_party = TellParty(*player, 0, target.number, target.defense, false);
        reply.replace.encrypt_key = 1;  // nothing is won by it
    });
    game.On<ApiRodExercisebattlefinish>([](Player* player, const ApiRodExercisebattlefinish::Request& request, ApiRodExercisebattlefinish::Response& reply) {
        LeagueGuild guild = Gather(*player, CheckGuild<ApiRodExercisebattlefinish>(*player));
        LeagueMember& target = FindMember(guild, uint32_t(request.opponent_user_id));
        LeagueDeeds& deeds = Deeds(*player);
        Hurt(target, deeds);
        LeagueMember& self = FindMember(guild, Self(*player));
        HurtOwn(self, *player);
        auto [own, rival] = Settle(self.attack, target.defense, request.result_type, request.log, 1);
        if (!own.wounds.empty())
            for (const auto& [unit, health] : self.attack.wounds)  // also of those who have made room for others
                if (!own.wounds.Find(unit)) own.wounds[unit] = health;
        const LeagueParty before = std::exchange(target.defense, rival);
        deeds.practised[target.number] = rival;
        deeds.practised[0u] = own;
        ++deeds.practices;
        reply.replace.present = true;
        reply.replace.defeat_count_add = reply.replace.attack_point_add = uint32_t(before.CountStanding() - target.defense.CountStanding());
        reply.replace.opponent_member_info = TellMember(*player, 0, target, 0);
    });
    game.On<ApiRodSeasonbattleresultnotice>([](Player* player, ApiRodSeasonbattleresultnotice::Response& reply) {
        reply.replace.present = true;
        TellSeasonResults(*player, reply.replace.notice_list);
    });
});

}  // namespace Orvane::Sample
