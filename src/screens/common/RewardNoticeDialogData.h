// What a notice of a ranking's rewards shows.
#pragma once

#include "net/records/Item.h"

namespace Orvane {

struct ApiRaidGeteventinfo;
struct NwoAntRankingRewardNotice;

// One reward as the dialog needs it; level and rarity are passed on when its icon is made.
struct RewardNoticeItemData {
    NwoItem reward;
    int32_t level = 0, rarelity = 0;
    bool isNew = false;
};

struct RewardNoticeDialogData {
    // Set even when there is no notice; the other fields then keep their zeros and the list stays
    // empty.
    int32_t headlineMessageId = 0;
    int32_t rank = 0;
    int64_t scorePoint = 0;
    int64_t eventStartDate = 0, eventEndDate = 0;
    std::vector<RewardNoticeItemData> rewardItemList;

    void SetupByRaidGeteventinfoResponse(const ApiRaidGeteventinfo& api, bool isCreatorReward);
    void SetupByAntEventData(const NwoAntRankingRewardNotice* notice, const std::vector<uint32_t>& newItemIds);
    void SetNewFlag(const std::vector<uint32_t>& newItemIds);  // marks the first of them alone

private:
    // Defined in the source file, so it can be used only there.
    template <class Notice>
    void Take(const Notice& notice);
};

}  // namespace Orvane
