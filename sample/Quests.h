// What features ask of the quests: which are open, and what is cheaper or worth more this week.
#pragma once

#include "net/records/Boost.h"
#include "sample/Player.h"

namespace Orvane {
struct QUEST;
struct QUEST_CONDITIONS;
}  // namespace Orvane

namespace Orvane::Sample {

class Game;

constexpr int64_t EventLength = 2 * Week;  // then a special quest begins anew

bool HasEnded(const NwoQuestInfo& known);  // it comes back with the next season, or on another day

// Opens what has become open. What has ended begins anew, but not for whoever still fights: a victory counts for the season
// in which its battle began.
void UpdateQuests(const Game& game, Player& player);
List<NwoSpecialQuestInfo> ListSeasons(const Game& game, const Player& player);  // of all special quests
NwoTowerInfo GetTower(const Player& player, uint32_t towerId);
List<NwoQuestWave> MakeWaves(const Player& player, const QUEST& quest);  // whom one meets there, and what they carry
bool IsPaidWithItem(const Player& player, const QUEST& quest, const QUEST_CONDITIONS& price);  // whether this run takes it

List<NwoBoostInfo> GetCampaigns(int64_t time);         // that run then, as in every week
int32_t GetBonus(const QUEST& quest, int32_t effect);  // of all that run now, in thousandths
int32_t GetCampaignBonus(int32_t category, int32_t effect, int64_t time);  // of those for a mode, likewise

// Whoever came along is thanked by name, and the player's own bond with that line grows.
template <class Finished>
void ThankHelper(Player& player, uint32_t profileId, int32_t element, int32_t runs, Gains& gains, Finished& reply);

}  // namespace Orvane::Sample
