// All that the result screen shows and counts up, of a battle that has ended or of raids that were fought at once.
#pragma once

#include "battle_view/flow/Result.h"
#include "screens/result/CountUp.h"

namespace Orvane {

struct ApiRaidQuick;

struct ResultDataSetupParameter : Battle::Gains {
    bool isRaidBattle = false, isRaidBattleAndNotWon = false;
    bool isTotalDamageAndTurnVisible = false;

    void ApplyBattleResult(const Battle::Result& result);
    void SetupPreApiRaidQuick();  // just before the request
    void ApplyApiRaidQuick(const ApiRaidQuick& api);
};

// One of the eight places of the party, law first, or the support unit.
struct ResultCharacterData {
    bool isValid = false;  // somebody stands there whom the battle has changed
    std::shared_ptr<Data::CharacterTotalInfo> old;  // as before the battle; may also stand where it has changed nobody
    CountUp exp, bond;
    uint32_t bondGainedForDisp = 0;
};

struct ResultData : ResultDataSetupParameter {
    static constexpr int UnitCountPerSide = 4, UnitCountMine = 8, UnitCountAll = 9, SupporterUnitIndex = 8;

    explicit ResultData(const ResultDataSetupParameter& parameter);
    explicit ResultData(const Battle::Result& result);

    CountUp rank, stageRank;  // of the player, and as somebody who fights giants; the latter at level 0: none
    std::array<ResultCharacterData, UnitCountAll> units;

    // Of battles that were fought.
    int32_t turnCount = 0;
    uint32_t totalDamage = 0;
    List<int32_t> clearMissionListOld;
    ArmyId startingSideId = ArmyId::Law;
    int32_t updateSupportBond = 0;
    std::string supportUserName;
    int32_t supportFollow = 0;
    uint32_t battleIdForRestart = 0;  // 0: it is not offered

    int32_t GetBondRewardCount(uint32_t characterBaseId) const;

private:
    ResultCharacterData CreateUnit(int unitIndex) const;
};

}  // namespace Orvane
