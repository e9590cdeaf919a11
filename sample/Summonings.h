// What other features tell of the summoning.
#pragma once

#include "net/records/Gacha.h"
#include "sample/Player.h"

namespace Orvane::Sample {

List<NwoGachaParam> GetLimitedSummonings();
bool HasNewChest(const Player& player);               // a full one, from which nothing has been drawn yet
NwoGachaDecoration GetNewSummoning(const Player& player);  // what the player has not looked at yet

struct Drawn {
    uint32_t item = 0;
    int32_t rarity = 0;   // of a character
    uint32_t weapon = 0;  // that comes along
    bool isPickup = false;
};
Drawn Draw(const NwoGachaRatioInfo& rates);  // which are those that the player is shown

}  // namespace Orvane::Sample
