// What the server tells of its own accord, beside what a player has asked for (sample/world/news.json).
#pragma once

#include "net/api/Home.h"
#include "sample/Player.h"

namespace Orvane {
struct EVENTCHARACTERGROWTH;
}

namespace Orvane::Sample {

class Game;
class Server;

// Whom and what running events make stronger, and the stamina that is given away today.
void TellEvents(List<NwoEventCharacter>& characters, List<NwoEventSymbol>& symbols);
const EVENTCHARACTERGROWTH* FindFavour(uint32_t quest, const NwoCharacter& unit);  // that the quest's event does them; none to most
void TellLimitedAbilities(NwoSymbol& symbol);  // which work as long as its event
void TellEventStrengths(NwoCharacter& unit);   // how much more it is worth there
void TellTimeBonuses(const Player& player, ApiHomeNotice::Replace& reply);

// What other places call the player to.
NwoRaidNotice GetRaidNotice(const Player& player);
NwoZenbelNotice GetRoomNotice(Player& player);
bool HasGuildReward(Player& player);    // for what all did last week
bool HasGuildAchieved(Player& player);  // something, since the player looked

void MeetIntroduced(Player& player, const List<uint32_t>& ids);  // who need not be introduced again

void TellPages(const Server& server, Player& player, ApiHomeNotice::Response& answer);  // that wait for whoever is greeted so:

// From now on the first way home leads past new people, pages that everybody should read once, and the question how they like
// the game.
void WelcomeWithNews(Game& game);

}  // namespace Orvane::Sample
