// The guild league, as other features tell of it.
#pragma once

#include "net/records/Rod.h"

namespace Orvane::Sample {

struct LeagueDeeds;
struct Player;
LeagueDeeds& EnterMatches(Player& player);  // that have begun since; answers all that the player does there
Maybe<NwoRodNotice> GetLeagueNotice(const Player& player);  // none until their rank opens it
void TellSeasonResults(Player& player, List<NwoRodSeasonBattleResultNotice>& told);  // each once
int32_t GetOwnGuild(const Player& player);  // theirs in the League; 0: none
bool IsBeingMatched(const Player& player, int32_t guild);  // and takes nobody in

}  // namespace Orvane::Sample
