// The guild war: who fights for which team, how every round goes, and what it brings. A round is worked out at any time from
// the clock, the people in it and what the player has done; nothing of it is kept.
#pragma once

#include "net/records/GranWars.h"
#include "sample/Blows.h"
#include "sample/Calendar.h"

namespace Orvane {
struct NwoAntParty;
}

namespace Orvane::Sample {

constexpr int32_t ForcesOfATeam = 3, PartiesOfAForce = 3;
constexpr int32_t GuildsOfAClass = 40;
constexpr int64_t FightLength = 180;    // before its blow falls
constexpr size_t PlacesOfASide = 4;
enum WarStyle : uint32_t { NoWish, WithParty, AsMorva };

// What a player has done in a war.
struct WarDeeds {
    struct Strike {
        int32_t round = 0;
        Blow blow;
    };
    struct Attack {
        int32_t round = 0;  // 0: there is none
        uint32_t target = 0;
        int64_t since = 0, until = 0;  // nobody else strikes them meanwhile
    };

    int64_t season = 0;
    uint32_t team = 0;  // 0: the player has not entered
    uint32_t lastTeam = 0;  // of an earlier war, whose room is still open
    bool isAlone = false;
    uint32_t style = NoWish;
    int32_t party = 1, side = 0, morva = 1, leaderSide = 1;  // side 0: as the party has it
    std::vector<uint32_t> people{};  // of the team, and how strong the player came: both hold until the war is over
    int64_t strength = 0;
    Map<int32_t, uint32_t> places{};  // by round, in which force
    std::vector<Strike> strikes{};
    Attack attack{};       // under way
    std::vector<Attack> past{};  // also those that came to nothing
    int64_t toldUntil = 0;  // what the team's room has heard
    int32_t paidRounds = 0;
    bool isPaid = false, isToldOfPay = false;
};

struct WarFighter {
    uint32_t number = 0;  // the player's or a person's
    bool isMorva = false;
    uint32_t force = 0;  // from 1
    int64_t strength = 0;
    int32_t health = FullHealth;
    int64_t fightsUntil = 0;
    std::vector<int32_t> left{};  // of each of them, since the player struck
};
struct WarTeam {
    uint32_t id = 0;
    std::vector<WarFighter> fighters{};  // the Morva first, in the order of their forces
    uint32_t points = 0, strikes = 0;
};

struct WarEvent {
    Blow blow;  // as the own side sees it: 0 strikes for it
    NwoGranWarsEffectData effect;
};

struct WarRound {
    Phase phase;  // in which the round is
    WarTeam own, rival;
    std::vector<WarEvent> events;
};
enum class WarOutcome : uint32_t { Won, Lost, Drawn };  // as the client names it

// What the lobby tells of it, once.
struct WarReward {
    Maybe<NwoGranWarsTeamReward> team;
    Maybe<NwoGranWarsGuildRankingReward> place;
    List<NwoGranWarsGuildEmblemReward> emblems;
};

// Teams are numbered by their guild and A or B.
constexpr uint32_t GetWarTeam(int32_t guild, uint32_t number) { return uint32_t(guild) * 2 + number - 1; }
constexpr int32_t GetGuildOf(uint32_t team) { return int32_t(team / 2); }

Phase GetWarPhase();  // that runs
int32_t CountWarRounds(int64_t season);
const WarDeeds& GetWarDeeds(const Player& player);  // of the war that runs
const WarDeeds& GetWarDeeds(const Player& player, int64_t season);
WarDeeds& TurnWarDeeds(Player& player);  // a new war finds nobody in it, once the last one is paid
WarDeeds::Attack EndWarAttack(WarDeeds& deeds);  // it frees whom it was about
bool IsAtWar(const Player& player, int32_t guild);  // and can't be left or changed
NwoGranWarsNotice GetWarNotice(const Player& player);
const char* GetWarBanner(const Player& player);  // that calls them there now

// --- sample/WarRounds.cpp
WarRound GetWarRound(const Player& player, int64_t season, int32_t round, uint32_t team, int64_t time);
const WarFighter& FindWarFighter(const WarRound& round, uint32_t team, uint32_t number);  // there must be one
const std::vector<int32_t>& GetWarClass(int32_t guild);  // those that it may meet: people of about the same rank
int32_t GetRivalPlace(int64_t round, int32_t place);  // in a class: everybody meets everybody once before anybody meets again
uint32_t GetRivalTeam(int64_t season, int32_t round, uint32_t team);
std::vector<uint32_t> GetWarPeople(const Player& player, int64_t season, uint32_t team);
int64_t GetWarEntryTime(int64_t season, uint32_t person);  // of everybody but players
int64_t GetWarStrength(const Player& player, int64_t season, uint32_t number);
// What is left of one of them, in thousandths: by their places, Law's first, or of the main core, Law's and Chaos's. Whomever
// others strike loses Chaos's side first, or the parts at a Morva's sides; the player's blows stay where they fell.
int32_t GetLeft(const WarFighter& fighter, size_t place);
// The same in points.
struct WarPoints {
    uint32_t party = 0, main = 0, law = 0, chaos = 0;
};
WarPoints GetWarPoints(const WarFighter& fighter);
uint32_t GetWarStatus(const WarFighter& fighter);  // as the client names it
WarOutcome GetWarOutcome(const WarRound& round);
uint32_t GetWarScore(const WarRound& round);  // in the ranking

// --- sample/WarParties.cpp: whom the player sees there
NwoGranWarsUserProfile GetWarProfile(const Player& player, uint32_t number);
NwoGranWarsTeam TellWarTeam(const Player& player, uint32_t team);
NwoAntParty FindWarParty(const Player& player, uint32_t number, int32_t partyNumber);  // the latter counts for the player's own
NwoGranWarsParty TellWarParty(const NwoAntParty& source, const WarFighter& fighter = {});
List<NwoGranWarsParty> TellWarParties(const Player& player);  // those with somebody on each side
List<NwoGranWarsOrganizeMorvaParty> TellWarPresets(const Player& player);
NwoGranWarsOrganizeMorvaParty TellWarMorva(const Player& player, uint32_t number);  // of the player, the preset that was chosen
uint32_t GetWarMorva(const Player& player, uint32_t number);  // its kind: whom they are known by gives it, or whoever leads the preset

// --- sample/WarRoom.cpp
class Game;
void JoinWarRoom(Game& game, Player& player);  // of the team that they are in
void LeaveWarRoom(Game& game, const Player& player, uint32_t team);

// --- sample/WarRewards.cpp
void PayWar(Player& player, WarDeeds& deeds);  // once, as soon as the last round has its result
List<NwoItem> PayWarRounds(Player& player, WarDeeds& deeds);  // those in which they have attacked, once they are over
WarReward TellWarReward(const Player& player);

}  // namespace Orvane::Sample
