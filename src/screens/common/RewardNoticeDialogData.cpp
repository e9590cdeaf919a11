/*
 * Brings the ranking notices of two kinds of event into one form for the reward dialog. Each setup
 * first empties the data and sets a headline, then copies the notice if there is one, and marks
 * what is new last, because SetNewFlag searches the rewards already taken over.
 */
#include "screens/common/RewardNoticeDialogData.h"

#include "net/api/Raid.h"
#include "net/records/Ant.h"

namespace Orvane {

// Appends to the rewards, so the list has to be emptied before.
template <class Notice>
void RewardNoticeDialogData::Take(const Notice& notice) {
    rank = notice.rank;
    scorePoint = notice.score_point;
    eventStartDate = notice.event_start_date;
    eventEndDate = notice.event_end_date;
    for (const auto& entry : notice.reward) rewardItemList.push_back({entry.reward, entry.level, entry.rarelity, false});
}

void RewardNoticeDialogData::SetupByRaidGeteventinfoResponse(const ApiRaidGeteventinfo& api, bool isCreatorReward) {
    constexpr int CreatorHeadline = 3265, Headline = 3053;
    *this = {};
    headlineMessageId = isCreatorReward ? CreatorHeadline : Headline;
    if (!api.response || !api.response->replace.present) return;
    const auto& reply = api.response->replace;
    const auto& notice = isCreatorReward ? reply.creator_ranking_reward_notice : reply.suppression_ranking_reward_notice;
    if (notice.present) Take(notice);
    // Without an insert part the rewards stay, with none marked as new.
    if (!api.response->insert.present) return;
    std::vector<uint32_t> newIds(api.response->insert.known_symbol_id_list.begin(), api.response->insert.known_symbol_id_list.end());
    for (const NwoItem& item : api.response->insert.item_list) newIds.push_back(item.item_id);
    SetNewFlag(newIds);
}

void RewardNoticeDialogData::SetupByAntEventData(const NwoAntRankingRewardNotice* notice, const std::vector<uint32_t>& newItemIds) {
    constexpr int Headline = 7114;
    *this = {};
    headlineMessageId = Headline;
    if (!notice) return;
    Take(*notice);
    SetNewFlag(newItemIds);
}

void RewardNoticeDialogData::SetNewFlag(const std::vector<uint32_t>& newItemIds) {
    // With rewards 5, 8 and 9 and the new ids 8 and 9, only 8 gets the mark.
    auto isNew = [&](const RewardNoticeItemData& item) { return std::ranges::count(newItemIds, item.reward.item_id) > 0; };
    if (auto first = std::ranges::find_if(rewardItemList, isNew); first != rewardItemList.end()) first->isNew = true;
}

}  // namespace Orvane
