// Battles against other players, begun by the requests that their screens send, against whomever the server offers first:
//
//     GoToBattles(BattleType::Rod);    // when the league fights
//     …                                // log in
//     Challenge(BattleType::Rod);
//
// The guild war must be entered first, while that can be done.
#pragma once

#include "data/BattleEnumerations.h"

namespace Orvane {

namespace Sample {
struct Player;
}

void MakeMember(Sample::Player& player);  // of their guild, for long enough to fight for it in the league
void GoToBattles(BattleType type);     // stops the clock, at the next time
void GoToEntry();                      // into the guild war
void EnterWar();                       // alone, with the first party
void Challenge(BattleType type);       // nothing happens when the server refuses
void LetThemFight();                   // by themselves and fast, in every kind of battle

}  // namespace Orvane
