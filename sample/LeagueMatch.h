// The guild league's matches, as its own features see them. None is kept: each is worked out at any time from the clock, its people
// and what the player has done.
//
//     const LeagueMatch match = GetMatch(player, GetSchedule(GetLeaguePhase()), GetOwnGuild(player), Now());
//     for (const LeagueBlow& told : match.blows) …
#pragma once

#include "net/api/Rod.h"
#include "sample/Blows.h"
#include "sample/League.h"
#include "sample/Places.h"

namespace Orvane {
struct NwoAntParty;
}

namespace Orvane::Sample {

constexpr int32_t PartySize = 8, Attacks = 3;
constexpr int64_t Forever = std::numeric_limits<int64_t>::max();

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
    bool isPractising = false;
    bool isPracticeOver = false;           // it has begun anew, which they have not heard
    uint32_t victories = 0, points = 0;
    uint32_t mostFelled = 0, mostHeld = 0, mostPoints = 0;       // in one match
    uint32_t bestAttacks = 0, bestDefences = 0, bestMatches = 0;  // how often the best of the guild
};

extern const Part<LeagueDeeds> leagueDeeds;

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

uint32_t GetEvent(int64_t season);  // each has its own, and flags of its own
std::vector<uint32_t> GetFlags(uint32_t event);

// Each season has two matches.
inline Phase GetLeaguePhase() { return GetPhase(Mode::League, Now()); }
inline int64_t GetSchedule(const Phase& phase) { return phase.season * 2 + phase.round; }
inline int64_t GetSeason(int64_t schedule) { return (schedule - 1) / 2; }
std::vector<Phase> GetMatchPhases(int64_t schedule);  // the first of which begins it
// With enough people when it is matched.
bool TakesPart(const Player& player, int32_t guild, int64_t schedule = GetSchedule(GetLeaguePhase()));

template <class Deeds>
auto* FindEntry(Deeds& deeds, int64_t schedule) {
    const auto entry = std::ranges::find(deeds.entries, schedule, &LeagueEntry::schedule);
    return entry == deeds.entries.end() ? nullptr : &*entry;
}

int32_t CountUnits(const NwoRodParty& party);
NwoRodParty ToLeagueParty(const NwoAntParty& source);
NwoRodParty MakeOwnLeagueParty(const Player& player, bool isAttack);  // as it stands now

std::vector<uint32_t> GetTeam(const Player& player, int32_t guild, int64_t time, bool hasPlayer);
LeagueGuild Gather(const Player& player, int32_t guild, int64_t schedule = 0);  // without a match: as they are now
int32_t GetRival(int64_t schedule, int32_t guild);
LeagueMatch GetMatch(const Player& player, int64_t schedule, int32_t guild, int64_t time);
LeagueMember& FindMember(LeagueGuild& guild, uint32_t number);  // refuses whoever is not among them

enum class Ranking { League, Season };
int32_t GetGain(const LeagueMatch& match);
int32_t GetScore(const Player& player, int32_t guild, int64_t schedule, Ranking ranking);  // before that match
std::vector<Place> RankGuilds(const Player& player, int32_t own, int64_t schedule, Ranking ranking = Ranking::League);
// Among whom it stands.
std::vector<Place> RankRival(const Player& player, const std::vector<Place>& places, int32_t rival, int64_t schedule);
Place FindGuild(const std::vector<Place>& places, int32_t guild);
uint32_t GetLeague(int64_t score);

template <class Api>
int32_t CheckGuild(Player& player) {
    EnterMatches(player);
    const int32_t guild = GetOwnGuild(player);
    if (!guild) Refuse(Api::ERROR_NOT_AFFILIATION, "You are in no guild yet.");
    return guild;
}

// Whether they can, and with whom the player wants to begin.
template <class Api>
void CheckAttack(const LeagueMember& attacker, const NwoRodParty& party, int32_t firstSide) {
    if (attacker.attack.health <= 0) Refuse(Api::ERROR_OWN_BEEN_ANNIHILATED, "Your party has fallen.");
    if (attacker.strikes >= Attacks) Refuse(Api::ERROR_NOT_REMAIN_ATTACK_COUNT, "You have no attacks left.");
    const auto& first = firstSide == 2 ? party.chaos : party.law;
    if (std::ranges::none_of(first, [](const NwoRodPartyMember& member) { return member.character.present && member.hp != 0; }))
        Refuse(Api::ERROR_START_ARMY_BEEN_ANNIHILATED, "Nobody stands on this side any more.\nLet the other one begin.");
}

// --- sample/LeagueBattles.cpp
// Both parties as they come home.
std::pair<LeagueParty, LeagueParty> Settle(const LeagueParty& own, const LeagueParty& rival, int32_t resultType, Maybe<NwoRodBattleLog> log,
                                           int32_t key);

// --- sample/LeagueRewards.cpp
List<NwoEventCharacter> GetFavourites();
void TellBoosts(NwoRodGuild& guild);
void TellPay(const Player& player, const LeagueEntry& entry, int64_t time, ApiRodBattlefinish::Replace& replace);  // of one more attack
void PaySeason(Player& player, LeagueDeeds& deeds);
void PayMissed(Player& player, LeagueDeeds& deeds, const LeagueEntry& entry, const LeagueMatch& match);  // the player has not come for it
bool HasReward(const Player& player);  // that they have not heard of
void TellReward(Player& player, ApiRodEventinfo::Response& reply);
void TellSeason(const Player& player, ApiRodEventinfo::Replace& replace);

// --- sample/LeagueReplies.cpp
NwoRodParty TellParty(const Player& player, int64_t schedule, uint32_t number, const LeagueParty& state, bool isAttack);
NwoRodGuildMember TellMember(const Player& player, int64_t schedule, const LeagueMember& member, size_t place);
NwoRodGuildInfo TellInfo(const Player& player, const Place& place);
NwoRodGuild TellGuild(const Player& player, int64_t schedule, const LeagueGuild& guild, const std::vector<Place>& places);
NwoRodResult TellResult(const Player& player, int64_t schedule, int32_t guild);

}  // namespace Orvane::Sample
