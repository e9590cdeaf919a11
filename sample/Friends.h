// Who follows whom. Some people follow a player by themselves, the more the better they are known; and most whom a player
// follows do the same within a day.
#pragma once

#include "sample/Player.h"

namespace Orvane::Sample {

struct Following {
    uint32_t number = 0;
    int64_t since = 0;
};

void MeetFriends(Player& player);  // those who have followed back by now
std::vector<uint32_t> GetFollowers(const Player& player);  // who are no friends
int32_t GetFollowState(const Player& player, uint32_t profileId);

}  // namespace Orvane::Sample
