// The giants: those that parties turn into, and those that roam.
#pragma once

#include "net/records/Quest.h"
#include "net/records/Raid.h"

namespace Orvane::Sample {

struct OpenBattle;
struct Player;

struct GiantValues {
    int32_t hp = 0, attack = 0, defense = 0, elementPower = 0, agility = 0;

    GiantValues& operator+=(const GiantValues& other) {
        hp += other.hp;
        attack += other.attack;
        defense += other.defense;
        elementPower += other.elementPower;
        agility += other.agility;
        return *this;
    }
};

uint32_t GetMorvaOf(uint32_t unit);  // that it becomes when it leads
uint32_t GetMorvaOf(const Player& player, uint32_t unit);  // of the player's own, one may learn to become another
uint32_t GetMorvaOf(const Player& player, const OpenBattle& battle);  // whoever leads there
uint32_t GetLeader(const Player& player, const OpenBattle& battle);  // the first unit of the starting side

NwoMorvaDetailInfo MakeMorva(uint32_t morvaType, int32_t level, const GiantValues& ofLaw = {}, const GiantValues& ofChaos = {},
                             uint32_t stageBonus = 0);
// In a raid, the element or the side of the day is favoured and the player's stage rank counts.
NwoMorvaDetailInfo MakeMorva(const Player& player, const OpenBattle& battle, const NwoRaidDailyBuff& favour = {}, uint32_t stageBonus = 0);

}  // namespace Orvane::Sample
