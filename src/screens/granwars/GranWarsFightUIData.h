// One round of the guild war as its screen shows it. Replies and live news change it, and say so to the pages.
#pragma once

#include "data/GlobalGranWarsData.h"
#include "data/GranWarsRoundData.h"
#include "engine/Event.h"
#include "net/api/GranWars.h"

namespace Orvane {

struct GranWarsFightUIData {
    using PhaseType = Data::GlobalGranWarsData::PhaseType;

    uint32_t corpsMaxParty = 0;                    // parties that a force may hold
    int64_t phaseEndDate = 0, battleLimitTime = 0;
    GranWarsRoundData currentRoundData;
    bool canPlayDestoryCutInEffect = false;        // the player looks at the other side, and at nothing else
    uint32_t attackRemain = 0, canAttackTime = 0;  // the player's own, of so many in a phase
    uint32_t resultType = 0, rankingScore = 0, totalRankingScore = 0;
    uint32_t consecutiveWins = 0, toughEnemies = 0, defenceSituation = 0;

    Event<> onUpdateMapData;  // everybody may stand elsewhere, and be worse off
    Event<const GranWarsPlayerData&, bool> onUpdatePlayerData;  // with whether it may be seen to happen
    Event<uint32_t, uint32_t, bool> onChangeHeaderPoint;        // own, the other side's, at once

    GranWarsFightUIData();

    int32_t currentRound() const;
    PhaseType currentRoundPhase() const;
    bool GetIsWatchWars() const;
    int32_t remainingTime() const;  // of the phase; below 0 when it is over
    std::string chatRoomID() const { return "T" + std::to_string(currentRoundData.ownTeamId); }
    int32_t forceAmount() const { return int32_t(currentRoundData.ownMorvaDataList.size()); }
    std::shared_ptr<GranWarsPlayerData> GetTeamData(bool isOwn, uint32_t teamMemberId) const {
        return currentRoundData.GetPlayerData(isOwn, teamMemberId);
    }
    std::shared_ptr<GranWarsPlayerData> GetSelf() const;  // none: who only watches
    bool IsInThisForce(uint32_t forceId) const;
    bool SelfIsMorwa() const;
    GranWarsPlayers GetBothAreaParty(bool isOwn) const;  // in the order in which the lists show them

    // A camp by its party's rank, from 1 to 12.
    static std::string GetAllyCampIconByPartyRank(uint32_t partyRank);
    static std::string GetEnemyCampIconByPartyRank(uint32_t partyRank);

    // What successful replies say. That of a fight keeps whom the player has struck as they were before, until the map has
    // shown what the blow did.
    void Apply(const ApiGranwarsfightperiodFormationinfo::Replace& round);
    void Apply(const ApiGranwarsfightperiodFightinfo::Replace& round);
    void Apply(const ApiGranwarswatchFightinfo::Replace& round);
    void Apply(const List<NwoGranWarsForcePosition>& positions);

    void DoChangePoint(uint32_t ownPoint, uint32_t enemyPoint, bool isSkipAnime);
    void DoUpdatePlayerDataBySource(bool isPlayOneShotEffect, const GranWarsPlayerData& data);

private:
    template <class Round>
    void ApplyTeams(const Round& round);
    template <class Round>
    void ApplyFight(const Round& round);
};

}  // namespace Orvane
