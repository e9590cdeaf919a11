// The league as it stands for the player's guild: how far its event is, both guilds, their parties. The lobby asks for it each
// time that it is entered; every screen over the lobby reads it there.
#pragma once

#include "net/api/Rod.h"

namespace Orvane {

enum class RodPhase { None = 0, Preparation = 1, Matching = 2, Battle = 3, Aggregate = 4, Finished = 255 };

struct RodInfo {
    Maybe<NwoRodEventInfo> eventInfo;
    NwoRodPartyBase partyInfo;
    Maybe<NwoRodGuildInfo> guildInfo;          // none: the player has no guild
    Maybe<NwoRodGuildInfo> opponentGuildInfo;  // none, until one has been found
    List<NwoBanner> bannerList;
    Maybe<NwoRodRewardResult> rewardResult;  // of the last league, when it is to be told
    uint32_t previousScheduleId = 0;         // 0: there was none before
    size_t memberCount = 0;                  // 0, until the guild has been asked
    bool battleRetired = false;              // an interrupted battle was not gone on with, which is told once
    List<uint32_t> specialCharacterIds;      // base ids
    int64_t exposeDate = 0;                  // when those are revealed
    int32_t seasonBattleIndividualPoint = 0, seasonBattleGuildPoint = 0;
    List<NwoRodSeasonBattleReward> seasonBattleIndividualRewardList, seasonBattleGuildRewardList;
    bool seasonBattleRankingExist = false;

    RodInfo() = default;
    explicit RodInfo(const ApiRodEventinfo::Replace& reply);  // and remembers that the flags have changed, until that is told

    void UpdateGuild(const Maybe<NwoRodGuild>& guild);

    RodPhase GetPhase() const { return RodPhase(eventInfo.event_state); }
    int32_t GetSeasonBattleNumber() const { return int32_t(eventInfo.season_battle_number); }
    bool IsSeasonBattle() const { return GetSeasonBattleNumber() != 0; }
};

// The server tells each result once, and again after a new login if the player has not seen it. So it waits beside their data.
void KeepRodResult(const Maybe<NwoRodRewardResult>& result);

// What a running campaign adds to the league's rewards, in tenths of a percent: the first effect of these kinds. 0: nothing.
int32_t GetRodCampaign(std::initializer_list<uint32_t> effects);

}  // namespace Orvane
