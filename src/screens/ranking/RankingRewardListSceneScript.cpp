#include "screens/ranking/RankingRewardListSceneScript.h"

#include "engine/Log.h"
#include "net/records/Raid.h"
#include "net/records/Rod.h"

namespace Orvane {

RankingRewardListData::RankingRewardListData(const List<NwoMorvaRankingReward>&, int32_t ownRank) : ownRank(ownRank) {}
RankingRewardListData::RankingRewardListData(const List<NwoRodSeasonBattleReward>&, RankType rankType, int32_t ownRank) : ownRank(ownRank), rankType(rankType) {}
void RankingRewardListSceneScript::Open(RankingRewardListData, ParentScene, int) { Pending("shows what a ranking earns"); }
bool RankingRewardListSceneScript::RequestOpenDetail(std::function<void()>) { return true; }
void RankingRewardListSceneScript::ClosedDetail() {}

}  // namespace Orvane
