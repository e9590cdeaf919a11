// The giants: those that parties turn into, and those that roam.
#pragma once

#include "net/records/Quest.h"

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

NwoMorvaDetailInfo MakeMorva(uint32_t morvaType, int32_t level, const GiantValues& ofLaw = {}, const GiantValues& ofChaos = {});
NwoMorvaDetailInfo MakeMorva(const Player& player, const OpenBattle& battle);

}  // namespace Orvane::Sample
