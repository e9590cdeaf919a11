// Tells the server how a battle ended, and keeps for the screens that follow what the reply brought.
//
// Send it once with `Request()`. The battle goes on when `isResponseReceived` is set and nobody waits for input.
#pragma once

#include "battle/results/BattleResultData.h"
#include "data/CharacterTotalInfo.h"
#include "data/DataItem.h"
#include "data/DataUtility.h"
#include "engine/Object.h"
#include "net/records/Ant.h"
#include "net/records/Player.h"
#include "net/records/Quest.h"
#include "net/records/Raid.h"

namespace Orvane {

class ApiCore;
enum class CommonDialogType;
struct ApiQuestFinish;
namespace Data {
class Battle;
}

namespace Battle {

// The player as before the battle, and what it brought: all that the result screen counts up.
struct Gains {
    static constexpr int64_t InvalidRescueTime = -1;
    using Characters = std::vector<std::shared_ptr<Data::CharacterTotalInfo>>;
    using Items = std::vector<Data::DataItem>;

    NwoUser userDataOld;
    Characters partyCharactersLaw, partyCharactersChaos;
    std::shared_ptr<Data::CharacterTotalInfo> partyCharacterSupport;  // lent by another player

    DataUtility::TotalInfos updatedPartyCharacters;  // by server id, also those that did not change
    std::shared_ptr<Data::CharacterTotalInfo> updatedPartyCharacterSupport;
    std::map<uint32_t, int32_t> updatePartyBonds;  // points gained, by character base
    std::vector<std::shared_ptr<Data::DataItemAll>> dropItemList;
    List<NwoItem> specialDropItemList;  // of boosts
    Items newItemList, bondRewardItemList;
    List<NwoSymbol> newSymbolList;
    List<NwoZenbelMeterConsumeResult> zenbelDataList;
    uint32_t bulkStartBoostCount = 0;
    // Of raids.
    int32_t stageRankExpBefore = 0, stageRankExpAfter = 0;
    int64_t attackScore = 0, attackBonusScore = 0;
    int64_t lastRescueRequestAt = InvalidRescueTime;
};

class Result : public Object, public Gains {
public:
    explicit Result(BattleRoot& battle);
    void Request();

    const Data::Battle& battleData() const;  // which has ended; its save may be gone
    const Team& playerTeam() const;
    BattleResultData data;
    bool isResponseReceived = false;
    bool isResponseSucceeded = false;
    bool isWaitingForInput = false;        // a dialog about the reply is open
    bool isGivenUp = false;                // the player has stopped trying to reach the server
    std::shared_ptr<ApiCore> apiOnError;  // whose failure is to be shown; none: nothing is

    List<int32_t> clearMissionListOld;  // of the quest, as before the request
    ArmyId startingSideId = ArmyId::Neutral;
    int32_t updateSupportBond = 0;
    bool isRestartable = false;
    std::string supportUserName;
    int32_t supportFollow = 0;

    // Of raids.
    List<NwoMorvaRescueProfile> rescueProfileList;
    List<NwoMorvaRescueGuildData> guildRescueDataList;
    bool IsRaidBattle() const;
    bool IsRaidBattleAndNotWon() const { return IsRaidBattle() && !data.hasPlayerWon; }

    // Of the Ant courses.
    int32_t antBattleRound = 0;
    Maybe<NwoAntParty> antOwnParty, antEnemyParty;
    List<NwoAntBattleReward> antBattleRewardList;
    Maybe<NwoAntBattleResultInfo> antResultInfo;
    Maybe<NwoAntBattleScore> antBattleScore;
    int32_t boostCount = 0;

private:
    void PreservePlayer();
    void FinishQuest();
    void FinishRaid();
    void FinishGranWars();
    void FinishAnt();
    void FinishRod();
    int32_t GetResultTypeBySurvivor() const;

    template <class Api>
    void Send(const Api& api, std::function<void(Api& api)> onSuccess, std::vector<int32_t> shownErrors = {});
    void OnResponseReceived(bool isSuccess);
    std::function<void()> OnGivenUp();
    template <class Api>
    void TakeCommon(const Api& api);
    void FixUpdatedPartyCharacters();
    void OnQuestWon(const ApiQuestFinish& api);
    void OpenDialog(CommonDialogType layout, int header, int message);

    BattleRoot& battle;
};

// For all that shows what a battle changed.
namespace ResultUtility {
void PreservePartyCharacterData(Result::Characters& law, Result::Characters& chaos);
std::map<uint32_t, int32_t> ConvertToResultBondUpdateData(const List<NwoCharacterGetBondPoint>& records);
}  // namespace ResultUtility

}  // namespace Battle
}  // namespace Orvane
