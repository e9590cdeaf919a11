// What players are given without a fight: presents, which wait until they are taken, and whatever a new rank opens.
#pragma once

#include "sample/Player.h"

namespace Orvane::Sample {

void SendPresent(Player& player, uint32_t itemId, int64_t num, std::string_view message);
bool HasPresents(const Player& player);
void GiveBirthday(Player& player);  // which this login tells
void ExpectToday(const Player& player);   // refuses whoever ran or slept through the night: they sign in anew, for the day's gifts
int64_t GetReturn(const Player& player);  // the last time that they came back after a week or more

// The doors that the player's rank opens, each once; what invites through them waits among the presents.
List<int32_t> OpenDoors(Player& player);

// Passes end at five in the morning, like the days that the client counts.
void ExtendPass(Player& player, int32_t days);  // for a reply that tells `vip_days`
void SellPass(Player& player, int32_t days);    // likewise; each of its days brings something, today too
int64_t GetPassEnd(const Player& player);       // of the last one
bool HasPass(const Player& player);
bool TakePassEnd(Player& player);  // once after it has ended, when no login has told so

}  // namespace Orvane::Sample
