// What a player's raids leave behind. The giants themselves are worked out from the clock (sample/Raids.cpp).
#pragma once

#include "net/records/Raid.h"
#include "sample/Standing.h"

namespace Orvane::Sample {

// As the battle's result told it.
struct RaidBlow {
    int64_t at = 0;
    int32_t damage = 0;
    int32_t score = 0;
};

// A giant that the player has found, or struck beside whoever found it.
struct RaidEntry {
    int32_t id = 0;
    uint32_t finder = 0;
    uint32_t kind = 0;
    int32_t level = 0;
    int64_t foundAt = 0;
    int64_t helpSince = 0, helpAskedAt = 0;  // 0: nobody was called
    int32_t main = 0, law = 0, chaos = 0;    // what the player has struck off its parts
    std::vector<RaidBlow> blows{};
    int32_t turns = 0, defeated = 0;
    int64_t struckAt = 0;                    // last
    bool isTold = false;                     // how it ended
};

struct RaidProgress {
    std::vector<RaidEntry> entries;
    RaidEntry own;         // the giant that the player sent out, whom the others fight; 0: none
    NwoMorvaDetailInfo ownDetail;
    std::vector<NwoMorvaCreatorData> untold;  // how those ended that the player let go before they heard of it
    uint32_t battles = 0;  // numbers given so far, to giants
    Standing creator, suppression;  // by what the own giants did, and by strikes at others
    int32_t strikes = 0, answers = 0, fallen = 0, sentOut = 0;
    std::vector<uint32_t> rewarded, stamped;  // missions
    int32_t rankExperience = 0;
    NwoRaidRecord record;
};

struct Player;
NwoRaidEventInfo GetRaidEvent();
std::vector<RaidEntry> GetCalls(const Player& player);  // of other players, for help
bool HasFallen(const Player& player, const RaidEntry& call);
void FindGiant(Player& player);
bool HasRaidMissions(const Player& player);  // that are still to be accomplished

}  // namespace Orvane::Sample
