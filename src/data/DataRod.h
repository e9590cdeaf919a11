// What the guild league's screens keep: whom a practice battle may be fought with, and how seasons ended.
#pragma once

#include "net/records/Rod.h"

namespace Orvane::Data {

struct DataRodMockBattle {
    std::optional<NwoRodGuildMember> attackMember;  // whose party the player borrows
    std::vector<NwoRodGuildMember> defenseMemberList;
    bool isDataExpired = false;
    bool isResetEnabled = false;

    DataRodMockBattle(const List<NwoRodGuildMember>& members, bool isDataExpired, bool isResetEnabled)
        : isDataExpired(isDataExpired), isResetEnabled(isResetEnabled) {
        for (const NwoRodGuildMember& member : members) {
            if (member.attack_party.present && !attackMember) attackMember = member;
            if (member.defense_party.present) defenseMemberList.push_back(member);
        }
    }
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
