// The raids' top screen (scene 26): which giants there are to fight, what has become of those that were fought, and the ways to
// all that belongs to the event.
#pragma once

#include "screens/common/EventPeriod.h"
#include "screens/party_set/PartySetSceneScript.h"
#include "screens/raid/RaidMorvaList.h"
#include "screens/raid/RaidResultSceneScript.h"
#include "screens/raid/RaidSceneBase.h"

namespace Orvane {

class Banner;
class RaidQuickBattleSelect;
struct ApiRaidGeteventinfo;

class RaidTopSceneScript : public RaidSceneBase, public IUsingDetailPartySet {
public:
    RaidTopSceneScript();
    ~RaidTopSceneScript() override;

    // `onFinish` comes with the answer. Without one the player goes home.
    void CallApiRaidGeteventinfo(std::function<void()> onFinish);
    void ShowEventInfo();  // the last answer
    void TellNews();       // what else it brought, one after another; then the screen is the player's
    void ShowRaidStamina();
    void ShowPeriod();
    void OpenTitle() { OpenTitleAndGuide(GetTitle()); }

    std::shared_ptr<RaidMorvaList> morvaList;
    std::shared_ptr<UIPartsBase> eventSet;

    BottomMenuTabs CreateBottomMenuTabSetting() override;
    void OnBackEvent() override;
    std::shared_ptr<Data::PartyMember> GetPartyMemberForDetail(int duplicateIndex) override;
    bool RequestOpenDetail(std::function<void()> openDetail) override;
    void ClosedDetail() override;
    void DeliverUIEvents(UIEventManagement events) override;

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    bool IsInEventStart() override;
    void OnInEventPreStart() override;
    void OnInEventPost() override;
    void CommonInEventPost() override;
    void OnUpdate() override;
    void OnRelease() override;
    bool CanLeave() const override;  // nothing else is going on

private:
    bool IsQuickBattle() const;
    uint32_t GetTitle() const;
    void ShowBanner();
    void CollectNews();
    void TellResult(RaidResultDialog::DialogType type, int index, bool isLast);
    void TellRankReset();
    void ChangeTab(MorvaListTab tab);
    void OnDecideTargetMorva(const RaidPlate& plate);
    void OpenRaidStaminaRecoveryDialog(std::function<void()> onRecovered = {});
    void TellWhatIsMissing();  // for quick battles
    void OpenMorvaSituation(const NwoRaidPlateInfo& plate);
    void ChangeShopScene();

    std::shared_ptr<const ApiRaidGeteventinfo> eventInfo;  // the last answer
    std::deque<std::function<void()>> news;                // each ends with `TellNews`
    bool isSettled = false;                                // all of it was told
    bool openedDetail = false, isViewStaminaRecoveryDialog = false;
    int32_t shownSecond = 0;
    PeriodCountdown countdown{*this};
    bool isPeriodOver = false;  // which is told when nothing else goes on
    std::shared_ptr<RaidQuickBattleSelect> quickBattle;
    std::shared_ptr<Banner> banner;
};

}  // namespace Orvane
