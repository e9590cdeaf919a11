// The courses' top screen (scene 253). The player chooses a course, and runs it: three battles against the parties of other
// players, each with a bonus card. It asks the server first how they stand, and begins where they were.
//
// It is always in one state, which shows some of its parts (a table in the source says which). Some parts are lent by other
// scenes (AntSubScene.h). A part fills itself in `OnOpen` from what stands here, hears touches by `OnClick`, and the back key
// by its `backKeyElementId`:
//
//     void AntPartsScore::OnOpen() { … top.eventData->score … }
#pragma once

#include "data/AntEventData.h"
#include "screens/menus/OutGameBottomMenuSceneScript.h"
#include "screens/party_set/UnitPanel.h"
#include "ui/multipart/UIMultiPartsController.h"

namespace Orvane {

class AntPartsBannerSet;
class AntPartsCourseButtons;
class AntPartsPartySet;
class AntPartsPlayerInfo;
class AntPartsSeriesOfBattle;
class AntPartsSpBannerSet;
class BannerManager;

class AntTopSceneScript : public UISceneBase, public IBackButton, public IBottomMenuTab, public IUsingDetailPartySet {
public:
    enum class State {
        SelectCourse,
        OnSeriesOfBattle,
        SeriesOfBattleResult,
        SeriesOfBattleFailure,
        BonusCardSelect,
        RestartBattle,
        PrePlayersBattle,
        Score,
        Reward,
        MissionClearToSelectCourse,
        MissionClearToOnSeriesOfBattle,
    };
    enum class Parts {
        PlayerInfo,
        BannerSet,
        SpBannerSet,
        PartySet,
        CourseButtons,
        SeriesOfBattle,
        CharacterTop,
        // Lent.
        SeriesOfBattleResult,
        BonusCardSelect,
        PrePlayersBattle,
        Score,
    };

    AntTopSceneScript();
    ~AntTopSceneScript() override;

    // --- What the server has said
    std::shared_ptr<AntEventData> eventData;  // there before any part is
    bool IsBattleRetire() const { return eventData->GetBattleProgress() > 0; }  // a series is under way, and can be given up

    // The next battle, once the server has prepared it.
    struct PreparedBattle {
        int32_t battleId = 0;
        Maybe<NwoAntParty> own, enemy;
    };
    PreparedBattle battle;

    // --- Where the player is
    void ChangeState(State state);
    State GetCurrentState() const { return controller.GetCurrentState(); }
    void ChangeStateSelectCourse();       // tells first what a season or a mission has earned
    void ChangeStateOnSeriesOfBattle();   // missions as well
    void ChooseCourse(int32_t course);
    int32_t GetSelectedCourse() const;

    // --- What parts ask for
    void SetupTopParts();     // how the player stands has changed: stamina, coins
    void OnChangeParty();     // another one will fight
    void OpenUseRateRankingList();
    void EvacuateUIParts(bool isHide);  // makes room for a screen over this one

    // --- Battles. Without an answer, and when the server refuses, the player goes home.
    void CallApiSetBattleData(int32_t cardPosition, std::function<void()> onPrepared);  // counts from 1
    void BattleStart();                                                                  // the prepared one
    void OnBattleRetire();                                                               // asks first

    void OnBackEvent() override;
    BottomMenuTabs CreateBottomMenuTabSetting() override;
    int GetFirstActiveTabIndex() override { return GetCurrentState() == State::Score ? 1 : 0; }
    std::shared_ptr<Data::PartyMember> GetPartyMemberForDetail(int duplicateIndex) override;
    bool RequestOpenDetail(std::function<void()> openDetail) override;
    void ClosedDetail() override;
    void DeliverUIEvents(UIEventManagement events) override;
    bool DeliverUIEvent(UIEvent& event);  // to the state and its parts; false: nothing can be touched now

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    void OnUpdate() override;
    bool IsInEventStart() override;
    void CommonInEventPost() override;
    void OnOutEventPost() override;

private:
    enum class Menus { None, Back, Tabs };
    class StateBase;
    struct StateRow;
    static const StateRow States[];
    static const StateRow& GetRow(State state);

    template <class Api>
    void Ask(const Api& api, std::function<void(Api& done)> onDone);
    template <class Api>
    bool Prepare(Api& done);
    void ApplyEventinfo(const ApiAntEventinfo& api);
    void ShowBanner(const List<NwoBanner>& banners, uint64_t button, uint64_t image);
    void MakeParts();
    void MakeStates();
    void ChangeToFirstState();
    void ShowMenus();
    void StartAntTutorial();
    void TellOfFailure();
    void TellOfReward();
    void TellOfMissions();
    void CallApiRestartbattle();

    UIMultiPartsController<State, Parts> controller;
    std::vector<std::shared_ptr<UIStateBase>> states;
    std::shared_ptr<AntPartsPlayerInfo> playerInfo;
    std::shared_ptr<AntPartsBannerSet> bannerSet;
    std::shared_ptr<AntPartsSpBannerSet> spBannerSet;
    std::shared_ptr<AntPartsPartySet> partySet;
    std::shared_ptr<AntPartsCourseButtons> courseButtons;
    std::shared_ptr<AntPartsSeriesOfBattle> seriesOfBattle;
    std::shared_ptr<UIPartsBase> character;
    std::shared_ptr<BannerManager> bannerManager;
    BottomMenuTabs tabs;
    Menus menus = Menus::None;  // that are seen
    bool hasEntered = false;    // the player sees the screen
};

}  // namespace Orvane
