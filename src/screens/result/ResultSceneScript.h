// What a battle has brought, for the player to enjoy: the spoils and the missions, the ranks, then the units, whose
// experience and bonds count up. Every touch hurries it. It leads nowhere by itself: whoever opened it reads afterwards
// what the player chose.
#pragma once

#include "assets/sound/SoundManager.h"
#include "net/records/Player.h"
#include "screens/friend/PlayerDetailView.h"
#include "screens/growth/UpProductionTimeLine.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/result/ResultData.h"

namespace Orvane {

class ResultSceneScript : public UISceneBase, public IUpProductionTimeLine, public IPlayerDetail, public IUsingDetail, public IUsingDetailAttachedItemDetail {
public:
    enum class State { Items, PlayerExp, PlayerRankUp, PlayerStageExp, PlayerStageRankUp, UnitExp, UnitLevelUp, WaitInput, FriendStatus, End };

    // Over its owner, and loaded first when it is not there. The end is told also when it cannot be shown.
    static void ShowResultByBattleResult(const Battle::Result& battleResult, uint32_t ownerSceneId, Owner owner, std::function<void()> onClosed);
    static void ShowResultBySetupParameter(const ResultDataSetupParameter& parameter, uint32_t ownerSceneId, Owner owner, std::function<void()> onClosed);

    // What the player chose.
    bool restartQuest = false;               // the same quest again
    bool callRescue = false;                 // others shall help against the giant
    uint32_t overrideTransitionSceneId = 0;  // to go there; 0: on
    uint32_t battleIdForRestart() const { return restartQuest && data ? data->battleIdForRestart : 0; }
    void RestartQuest();

    void OnUpProductionEnd(UpProductionTimeLine::ViewType viewType) override;
    void OnPressReturnButton() override { ChangeState(State::WaitInput); }
    bool RequestOpenDetail(std::function<void()> openDetail) override;
    void ClosedDetail() override;
    bool usingItemDetail() const override { return true; }

    // For its states.
    ResultData& resultData() { return *data; }
    StateUpProductionTimeLine& production() { return *upProduction; }
    void ChangeState(State next);
    void End();
    bool IsPossibleToRescue() const;
    UIElementObject GetResultBottomButtonSet() const;
    void RequestOpenSupportPlayerProfile();
    void RequestFollowSupport();

protected:
    void OnInitialize() override;
    void OnUpdate() override;
    void DeliverUIEvents(UIEventManagement events) override;
    void OnRelease() override;

private:
    static void ShowResultByResultData(std::shared_ptr<ResultData> data, uint32_t ownerSceneId, std::function<void()> onClosed);
    void ShowResult(std::shared_ptr<ResultData> newData, std::function<void()> newOnEnd);
    void SetupSupport();
    void ShowFollowState(int32_t followState);

    std::shared_ptr<ResultData> data;
    std::function<void()> onEnd;
    std::map<State, std::shared_ptr<UI::ViewStateBase>> states;
    std::shared_ptr<StateUpProductionTimeLine> upProduction;
    Ref<UI::ViewStateBase> currentState;
    std::shared_ptr<PlayerDetailView> profile;
    int32_t elapsedTimeAtLastRescueRequest = 0;  // seconds
    // Who fought, for the same quest again.
    std::vector<int32_t> memberListLaw, memberListChaos;
    std::shared_ptr<Data::SupportCharacter> supportCharacter;
    bool takesBackKey = false;
};

}  // namespace Orvane
