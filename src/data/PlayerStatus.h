// What follows from the player's rank, what was newly released and is still to be announced, and the
// campaigns that run.
#pragma once

#include "data/LocalSaveKey.h"
#include "net/records/Boost.h"

namespace Orvane::Data {

class PlayerStatus {
public:
    int32_t maxStamina();
    int32_t maxFollow();
    int32_t maxGuild();

    // Still to be announced. A copy in the local save keeps them until then.
    uint32_t insertClearedChapterId = 0;
    std::vector<int32_t> insertSystemReleaseIdList;
    std::vector<int32_t> insertSystemLevelReleaseIdList;
    void ApplyInsertReleaseIdList(const std::vector<int32_t>& source);
    void ApplyInsertLevelReleaseIdList(const std::vector<int32_t>& source);
    void MergeReleasesAtLogin(const std::vector<int32_t>& releases, const std::vector<int32_t>& levelReleases);
    void ForgetRelease(uint32_t release);  // which was told on its own
    void ResetNotice();                    // once the player has seen them
    bool IsQuestNoticeExist() const;
    bool IsRaidReleased() const;
    bool IsTutorialQuestNewlyReleased() const;
    bool IsReriravMorvaTypeChangeReleased() const;
    bool IsBeginnerQuestNewlyReleased() const;

    List<NwoBoostInfo> boostInfoList;
    bool IsBoostActive() const { return !boostInfoList.empty(); }

    List<int64_t> timeBonusSchedule;  // when each becomes available
    int32_t timeBonusUseCount = 0;
    int32_t GetTimeBonusCountRest() const;

    bool isReviewRequested = false;  // until the home screen has asked, whichever screen heard of it

private:
    void ApplyPlayerRank();
    bool IsNewlyReleased(uint32_t release) const;

    int32_t currentPlayerRank = 0;  // for which these were computed
    int32_t stamina = 0, follow = 0, guild = 0;
};

}  // namespace Orvane::Data
