// The guild war's lobby (scene 143): entries, the rounds, others' wars, places and rewards.
#pragma once

#include "screens/granwars/GranWarsUIData.h"
#include "ui/parts/PagedScreen.h"

namespace Orvane {

enum class GranWarsPageType {
    CommonMenu, EntryTeamList, RankingList, SetBattleType, SetSelfBattleType, SelectParty, PartyContent, Watch, RewardList, MorvaInfo, MorvaPreSetSelect,
    // Laid over them.
    EntryMemberList, GranSkill, RoundAttackReward,
};

class GranWarsMainSceneScript : public PagedScreen<GranWarsPageType> {
public:
    GranWarsUIData uiData;
};

}  // namespace Orvane
