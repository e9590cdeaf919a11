// The account of a battle that its finish request carries.
#pragma once

#include "battle/Types.h"
#include "net/records/Ant.h"
#include "net/records/GranWars.h"
#include "net/records/Raid.h"
#include "net/records/Rod.h"

namespace Orvane::Battle::FinishLog {

NwoQuestLog Quest(BattleRoot& battle);
NwoRaidLog Raid(BattleRoot& battle);
NwoGranwarsLog GranWars(BattleRoot& battle);
NwoAntBattleLog Ant(BattleRoot& battle);
NwoRodBattleLog Rod(BattleRoot& battle);

// Battles between players travel with scrambled numbers. What tells of giants stays plain.
void Encrypt(NwoAntBattleLog& log, int32_t key);
void Encrypt(NwoRodBattleLog& log, int32_t key);
void Decrypt(NwoAntBattleLog& log, int32_t key);
void Decrypt(NwoRodBattleLog& log, int32_t key);

// The turns that were played: the count has moved on when the battle was won, or out of turns.
int32_t GetTurnCount(const Progress& progress);

}  // namespace Orvane::Battle::FinishLog
