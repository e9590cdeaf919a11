// What a battle has brought, for the player to enjoy: the spoils and the missions first, then the ranks and everybody's
// experience and bonds, which count up. A touch hurries whatever goes on. It leads nowhere by itself: whoever opened it
// reads afterwards what the player chose.
#pragma once

#include "assets/sound/SoundManager.h"
#include "core/Steps.h"
#include "screens/friend/PlayerDetailView.h"
#include "screens/growth/UpProduction.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/result/ResultData.h"

namespace Orvane {

namespace Data {
class SupportCharacter;
}
class ResultChoices;
class ResultSpoils;
class ResultUnits;

class ResultSceneScript : public UISceneBase, public IPlayerDetail, public IUsingDetail, public IUsingDetailAttachedItemDetail {
public:
    // Over its owner, and loaded first when it is not there. `onClosed` comes also when it cannot be shown.
    static void ShowResultByBattleResult(const Battle::Result& battleResult, uint32_t ownerSceneId, Owner owner,
                                         std::function<void()> onClosed);
    static void ShowResultBySetupParameter(const ResultDataSetupParameter& parameter, uint32_t ownerSceneId, Owner owner,
                                           std::function<void()> onClosed);

    // What the player chose.
    bool restartQuest = false;               // the same quest again
    bool callRescue = false;                 // others shall help against the giant
    uint32_t overrideTransitionSceneId = 0;  // to go there; 0: on
    uint32_t battleIdForRestart() const { return restartQuest && data ? data->battleIdForRestart : 0; }
    void RestartQuest();
    bool IsRunning() const { return flow.Count() > 0; }  // until the player has gone on

    void OnPressReturnButton() override {}
    bool RequestOpenDetail(std::function<void()> openDetail) override;
    void ClosedDetail() override;
    bool usingItemDetail() const override { return true; }

protected:
    void OnInitialize() override;
    void OnUpdate() override;
    void DeliverUIEvents(UIEventManagement events) override;
    void OnRelease() override;

private:
    struct RankView;
    static const RankView PlayerRank, StageRank;

    static void Show(std::shared_ptr<ResultData> data, uint32_t ownerSceneId, Owner owner, std::function<void()> onClosed);
    void Begin(std::shared_ptr<ResultData> newData, std::function<void()> onClosed);
    Steps Run(std::function<void()> onClosed);
    Steps CountRank(CountUp* count, const RankView* view);
    Steps CountUnits();
    Steps Play(UpProduction production);
    void ShowRank(const CountUp& count, const RankView& view) const;
    void SetupZenbelView() const;
    void SetupScores() const;
    float GetFrameTime() const;

    std::shared_ptr<ResultData> data;
    EnumeratorController flow;
    std::shared_ptr<ResultSpoils> spoils;
    std::shared_ptr<ResultUnits> units;
    std::shared_ptr<ResultChoices> choices;
    bool isTouched = false;  // since the last frame
    SoundHandle counting;    // has no end of its own
    // Who fought, for the same quest again.
    std::vector<int32_t> memberListLaw, memberListChaos;
    std::shared_ptr<Data::SupportCharacter> supportCharacter;
};

}  // namespace Orvane
