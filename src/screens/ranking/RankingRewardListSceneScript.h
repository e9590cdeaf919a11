// What each place of a ranking earns, over the screen that asks (scene 252).
#pragma once

#include "net/records/Item.h"
#include "screens/icons/IconDialogScene.h"

namespace Orvane {

struct NwoMorvaRankingReward;
struct NwoRodSeasonBattleReward;

struct RankingRewardItemData {
    NwoItem reward;
    int32_t level = 0, rarelity = 0;
};
struct RankingRewardEmblemData {
    uint32_t frameId = 0, seasonNum = 0;
    std::string seasonRank;
};
struct RankingRewardData {
    int32_t startNumber = 0, endNumber = 0;  // without an end: from there on
    std::vector<RankingRewardItemData> rewardItemList;
    std::optional<RankingRewardEmblemData> rewardEmblemData;
};

enum class RankType { Place, Point };

struct RankingRewardListData {
    RankingRewardListData(const List<NwoMorvaRankingReward>& rewards, int32_t ownRank);
    RankingRewardListData(const List<NwoRodSeasonBattleReward>& rewards, RankType rankType, int32_t ownRank);

    int32_t ownRank;  // 0: none is marked
    std::vector<RankingRewardData> rewardDataList;
    RankType rankType = RankType::Place;
};

class RankingRewardList : public DialogPartsBase {
public:
    explicit RankingRewardList(UISceneBase& scene);
    void Open(const RankingRewardListData& data, int headLineMessageId);

private:
    void ShowBand(const RankingRewardData& band, int panel, const RankingRewardListData& data);

    const std::string ownHeadline;
};

class RankingRewardListSceneScript : public IconDialogScene<RankingRewardList> {
public:
    // The screen below makes room when a reward is looked at more closely. Without a headline it has its own.
    template <std::derived_from<IUsingDetail> Host>
    static void OpenRankingRewardList(RankingRewardListData data, Host* parentScene, int headLineMessageId = 0) {
        Open(std::move(data), {parentScene, parentScene}, headLineMessageId);
    }

private:
    static void Open(RankingRewardListData data, IconBase::DetailHost parentScene, int headLineMessageId);
};

}  // namespace Orvane
