// What the guild league's screens keep: both guilds of a match, whom a practice battle may be fought with, how seasons ended.
#pragma once

#include "net/records/Rod.h"

namespace Orvane::Data {

// Lists, details and battles hold the same member, also when an answer has replaced the guild meanwhile.
using RodMember = std::shared_ptr<NwoRodGuildMember>;
using RodMembers = std::vector<RodMember>;

// Each side has four places in their order, and each element an amount (-1: as much as usual).
void Complete(NwoRodParty& party);
RodMembers ReadRodMembers(const List<NwoRodGuildMember>& records);  // with complete parties

struct RodGuild {
    NwoRodGuildInfo info;
    RodMembers members;
    uint32_t revivals = 0;
    int32_t rewardBoostValue = 0;  // in tenths of a percent

    explicit RodGuild(const NwoRodGuild& record);
    RodMember Find(uint32_t userId) const;
};

struct DataRodMockBattle {
    RodMember attackMember;  // whose party the player borrows; may be missing
    RodMembers defenseMemberList;
    bool isDataExpired = false;
    bool isResetEnabled = false;

    DataRodMockBattle(const List<NwoRodGuildMember>& members, bool isDataExpired, bool isResetEnabled);
};

// Told by the emblem's frame that was won.
struct DataRodSeasonBattleResult {
    uint32_t frameId, seasonBattleNumber, rank;
};

// The seasons that have ended since the player last looked, to be told once.
struct DataRodSeasonBattleResultNotice {
    std::vector<DataRodSeasonBattleResult> results;

    void Apply(const List<NwoRodSeasonBattleResultNotice>& notices) {
        results.clear();
        for (const auto& [frame] : notices) results.push_back({frame.frame_id, frame.param_1, frame.param_2});
    }
    bool ExistsNotification() const { return !results.empty(); }
};

}  // namespace Orvane::Data
