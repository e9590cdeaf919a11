// Achievements as the player reads them: what the server tells of each, with what its table adds.
#pragma once

#include "data/DataItem.h"
#include "net/api/Achievement.h"

namespace Orvane {

enum class TermType : uint32_t { None, Daily, Accumulation, Limited };

struct AchievementData {
    enum State : uint32_t { Completed = 1, InProgress, Received };

    AchievementData() = default;
    explicit AchievementData(const NwoAchievement& told);

    uint32_t uid = 0, state = 0, progress = 0, threshold = 0;
    std::string progressText, description, date;  // until when, or since when
    bool isNew = false;
    TermType termType = TermType::None;
    uint32_t trophy = 0;
    Data::DataItemAll item;
    uint32_t sort = 0;

    bool IsReached() const { return progress >= threshold; }
    float GetGauge() const { return IsReached() ? 1 : float(progress) / float(threshold); }
};

// Those of one term: what waits to be received comes first, what was received last.
struct AchievementInformation {
    std::vector<AchievementData> achievementData;

    std::vector<uint32_t> completedIds() const;
    std::vector<uint32_t> newIds() const;
    bool isAllComplete() const;
};
using AchievementInformations = std::map<TermType, AchievementInformation>;

namespace AchievementUtility {

// Known ones are replaced, others added; terms without any have no entry.
void ConvertToAchievementInformations(const List<NwoAchievement>& told, AchievementInformations& known);
int GetTermTypeMessageId(TermType term);

void ShowReceivedItems(const Maybe<ApiAchievementReceived::Replace>& received);
void ShowBulkreceivedItems(const Maybe<ApiAchievementBulkreceived::Replace>& received);

}  // namespace AchievementUtility
}  // namespace Orvane
