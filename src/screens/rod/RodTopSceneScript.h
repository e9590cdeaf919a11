// The guild league's lobby (scene 314). It asks how the league stands, and is then always in one state: that of the league's
// phase, or what the player looks at. Each state shows some of the lobby's parts.
//
//     void AddRodRanking(RodTopSceneScript& lobby) {
//         lobby.AddParts<RodTopPartsRanking>(Parts::Ranking);
//         lobby.AddState<RodTopStateOfFigures>(State::Ranking, {Parts::Ranking, Parts::Header, …});
//     }
//
// Each group of them stands in a source of its own; see below. Their constructors take the lobby.
#pragma once

#include "data/DataRod.h"
#include "screens/menus/OutGameBottomMenuSceneScript.h"
#include "screens/rod/RodInfo.h"
#include "ui/multipart/UIMultiPartsController.h"

namespace Orvane {

class RodTopSceneScript : public UISceneBase, public IBackButton, public IBottomMenuTab, public IUsingDetail {
public:
    enum class State {
        Wait,
        Matching,
        Battle,
        Aggregate,
        SelectParty,
        Clear,
        Formation,
        BattlePhase,
        Ranking,
        Record,
        PreviousResult,
        Guild,
        BattleRetire,
        SeasonResult,
        MockBattle,
        MockBattleMain,
        MockPreBattleMain,
        None,
    };
    enum class Parts {
        Header,
        PartySet,
        EventInfo,
        SelfGuild,
        EnemyGuild,
        SelectParty,
        Clear,
        Chat,
        Formation,
        Ranking,
        Record,
        MockBattle,
        MockBattleHeader,
        Guild,
        SeasonBattle,
    };
    using PartsList = std::initializer_list<Parts>;

    RodTopSceneScript();
    ~RodTopSceneScript() override;
    static RodTopSceneScript* Find();  // none while it is not there

    // --- How the league stands
    RodInfo rodInfo;  // from the entry on
    std::optional<Data::DataRodSeasonBattleResultNotice> seasonBattleResultNotice;
    std::optional<Data::DataRodMockBattle> dataRodMockBattle;  // once it was asked for
    bool isNonParticipation = false;                           // the league goes on without the player's guild

    // --- Where the player is
    void ChangeState(State state, PartsList stayParts = {});
    void ChangeToFirstState(bool isEntry);  // that of the phase, or of what the player has left it for
    bool ShowRewardResult();                // the oldest untold one, then its match as it was fought; false: there is none
    State GetCurrentState() const;
    State GetNextState() const;  // what it has changed to, or will
    bool isBeforeMockBattle = false;  // the state before was one of the mock battle
    bool isFinishedInEvent = false;   // the screen has faded in
    int32_t selectedGuildId = 0;      // of the ranking, whose details are to be seen
    int selectedPartyTab = 0;         // while parties are chosen
    bool showsDefence = false;        // the match begins with what the other guild does

    // --- What it is made of. The parts are there once the first state is.
    template <class T>
    void AddParts(Parts parts) {
        AddParts(parts, std::make_shared<T>(*this));
    }
    template <class T>
    void AddState(State state, PartsList parts) {
        AddState(state, std::make_shared<T>(*this), parts);
    }
    template <class T = UIPartsBase>
    T* GetParts(Parts parts) const {
        return stateController.template GetPartsAs<T>(parts);
    }
    std::function<void(int tab)> onPartyTab;  // while parties are chosen: 0 the player's, 1 the guild's

    // --- What all states share
    void DeliverCommonUIEvents(const UIEvent& event);  // buttons that do the same in most of them
    void OpenChat();
    void GoBack();           // to where the player came from
    void TellLeagueMoved();  // once: what is seen here has passed. Leads home, from where the player finds what has come

    // Both end with what the server says, or with a dialog.
    void RequestRodMockBattleInfo(std::function<void()> then);
    void RequestRodMockBattleReset(std::function<void()> then);
    static void OpenRodMockBattleResetDialog(Owner owner = Owner::Nobody(), std::function<void()> onClosed = {});
    static void OpenRodMockBattleDefensePartyModifiedDialog(Owner owner = Owner::Nobody(), std::function<void()> onClosed = {});
    // What a season's places are worth: to the player, or to the guild.
    void OpenSeasonBattleRewardList(bool isGuild);

    void OnBackEvent() override;
    BottomMenuTabs CreateBottomMenuTabSetting() override;
    int GetFirstActiveTabIndex() override;
    bool RequestOpenDetail(std::function<void()> openDetail) override;
    void ClosedDetail() override;
    void DeliverUIEvents(UIEventManagement events) override;

protected:
    void OnPreAwake() override;
    void OnUpdate() override;
    bool IsInEventStart() override;
    void OnInEventPost() override { isFinishedInEvent = true; }
    void OnOutEventPost() override;

private:
    void AddParts(Parts parts, std::shared_ptr<UIPartsBase> object);
    void AddState(State state, std::shared_ptr<UIStateBase> object, PartsList parts);
    void AskForEvent();
    void AskForNotices();
    void AskForGuild();
    void GiveUp();
    void Build();
    State FindFirstState(bool isEntry);
    bool IsTakingPart() const;
    void ShowMenu();
    void OpenFlags();
    static int GetTab(State state);
    void TellNewFlags();
    template <class Api>
    void RequestMockBattle(std::function<void()> then);

    UIMultiPartsController<State, Parts> stateController;
    std::vector<std::shared_ptr<UIPartsBase>> parts;
    std::map<State, std::shared_ptr<UIStateBase>> states;
    bool isInformed = false, isBuilt = false;
    bool hasToldThatLeagueMoved = false;
    BottomMenuTabs tabs, partyTabs;
};

void AddRodPanels(RodTopSceneScript& lobby);       // header, event, both guilds, season
void AddRodPhases(RodTopSceneScript& lobby);       // what the lobby shows in each phase
void AddRodResults(RodTopSceneScript& lobby);
void AddRodChat(RodTopSceneScript& lobby);
void AddRodSelectParty(RodTopSceneScript& lobby);  // both parties, and where they are chosen
void AddRodGuildDetail(RodTopSceneScript& lobby);
void AddRodRanking(RodTopSceneScript& lobby);      // and the player's record
void AddRodMockBattle(RodTopSceneScript& lobby);

}  // namespace Orvane
