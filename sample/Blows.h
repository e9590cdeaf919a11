// Fights among the other players: who strikes whom, when and how hard. No battle is fought for it: blows follow from the
// clock and from both sides' strengths, and come out as battles of the computer would. The player's own are given, and
// stand among them by their time: whoever has fallen strikes no more.
//
//     Fight fight{.id = Draw(season, round, team), .start = phase.start, .end = phase.end};
//     for (uint32_t number : guild.members) fight.sides[0].push_back({.number = number, .strength = MakeParty(GetPerson(number)).GetStrength()});
//     …
//     for (const Blow& blow : GetBlows(fight, memory(player).blows, Now())) health[blow.target] -= blow.damage;
//
// Where one party attacks and another one defends, each is a fighter: one `.isTarget = false`, the other `.strikes = 0`.
#pragma once

#include "sample/Player.h"

namespace Orvane::Sample {

constexpr int32_t FullHealth = 1000;

struct Fighter {
    uint32_t number = 0;  // of a player, or what else the fight counts by; on each side once as a striker, once as a target
    int64_t strength = 0;
    int32_t strikes = 3;  // until the fight ends; 0: none by itself, as the player's
    bool isTarget = true;
    bool isGiant = false;  // nobody fells it at once: each blow takes as much as its striker is worth beside it
    int32_t health = FullHealth;  // at the start
    int32_t order = 0;  // in which they meet attacks, from 1; 0: whoever strikes chooses
};

struct Fight {
    uint64_t id = 0;  // its chance
    int64_t start = 0, end = 0;
    std::array<std::vector<Fighter>, 2> sides{};
    struct Duel {
        int32_t side = 0;  // of whom the player fights: nobody else does meanwhile
        uint32_t target = 0;
        int64_t start = 0, end = 0;
    };
    std::vector<Duel> duels{};
    bool woundsStrikers = true;  // else only whoever is struck loses health
    bool revives = false;  // a side whose last target has fallen
};

struct Blow {
    int64_t time = 0;  // when its battle ended
    int32_t side = 0;  // the striker's
    uint32_t striker = 0, target = 0;
    int32_t damage = 0;  // of the target's health, in thousandths of the full one; never more than was left
    int32_t cost = 0;  // of the striker's
    bool fells = false;  // the target: it has won
    bool revives = false;  // all targets of that side: it was the last one
    std::vector<int32_t> left{};  // of each whom the player struck, in thousandths, where that is known
};

// All until that time, in their order.
std::vector<Blow> GetBlows(const Fight& fight, const std::vector<Blow>& own, int64_t until);

// How many of a thousand battles the attacker wins.
int32_t GetOdds(int64_t attacker, int64_t defender);

}  // namespace Orvane::Sample
