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

    explicit DataRodSeasonBattleResult(const NwoRodSeasonBattleResultNotice& notice)
        : frameId(notice.rewardEmblemFrame.frame_id),
          seasonBattleNumber(notice.rewardEmblemFrame.param_1),
          rank(notice.rewardEmblemFrame.param_2) {}
};

}  // namespace Orvane::Data
