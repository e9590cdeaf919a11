// What the lobby shows in each phase of the league, and while a match lies over it.
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/GeneralUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/Temporary.h"
#include "net/NetworkManager.h"
#include "scenes/RodTop.h"
#include "screens/rod/RodBattlePhaseSceneScript.h"
#include "screens/rod/RodTopSceneScript.h"
#include "story/tutorial/TutorialDialogManagerEpisodeSecond.h"
#include "tables/Accessor.h"
#include "tables/Rod.h"
#include "tables/Scenes.h"
#include "tables/Tutorial.h"
#include "ui/widgets/LivingFigure.h"

namespace Orvane {

using namespace UIElement::RodTop;
using State = RodTopSceneScript::State;
using Parts = RodTopSceneScript::Parts;

namespace {

constexpr std::string_view Host = "Varozavev";
// The values count up from Preparation, so Matching is 8401 and NoGuild 8406. They go to
// SetMessageId as they are: an entry put in the middle shifts the text of every one behind it.
enum HostSays { Preparation = 8400, Matching, Matched, Battle, Aggregate, NotInvolved, NoGuild };

using TutorialDialogManagerEpisodeSecond::OpenFirstScreenPhase;

// Base of the states below: it keeps the lobby they read from and gives them short ways to its
// elements and to the host's line. What a state learns about the league comes from lobby.rodInfo,
// which is filled before the states are made.
class LobbyState : public UIStateBase {
public:
    explicit LobbyState(RodTopSceneScript& lobby) : UIStateBase(lobby), lobby(lobby) {}

protected:
    UIElementObject Get(uint64_t element) const { return lobby.GetElement(element); }
    // The line is set even if there is no object at the place; then only the figure is left out.
    void ShowHost(uint64_t place, uint64_t line, int32_t message) const {
        Get(line).SetMessageId(message);
        if (SceneObject* object = lobby.GetObject(place)) LivingFigure::Show(*object, Host, true);
    }

    RodTopSceneScript& lobby;  // owns it
};

// Before the league begins, and for whoever does not take part.
class RodTopStateWait : public LobbyState {
public:
    using LobbyState::LobbyState;

    // The set is made active before its animation is played, and everything that depends on the
    // guild is chosen afresh at each entry.
    void OnBegin() override {
        Get(AnimGrp_uiRODTop01_WaitSet).SetActive(true);
        Get(AnimGrp_uiRODTop01_WaitSet).PlayAnimation("Top_In");
        ShowCaution();
        const bool hasGuild = lobby.rodInfo.guildInfo.present;
        // The order of the tests matters: without a guild NoGuild wins, whatever
        // isNonParticipation says. That flag is set by FindFirstState when a guild is there but
        // takes no part, so it must have run before this state begins.
        ShowHost(Node_WaitSet_Host, TxtLabel_Says_Line,
                 !hasGuild                  ? HostSays::NoGuild
                 : lobby.isNonParticipation ? HostSays::NotInvolved
                                            : HostSays::Preparation);
        Get(TxtLabel_PartySet_WaitingCaption).SetMessageId(MsgId::UIRodTopWaitSelect);
        OpenFirstScreenPhase(TUTORIALPHASEID::Ep2_FirstScreenRodBattleTopPhaseId);
    }
    void OnEnd() override { Get(AnimGrp_uiRODTop01_WaitSet).SetActive(false); }

    bool OnUIEvent(UIEvent& event) override {
        const bool isOfParties = event.uniqueId == Btn_PartySet_AttackSet || event.uniqueId == Btn_PartySet_DefenceSet ||
                                 event.uniqueId == Btn_PartySet_BtnChange;
        // The three party buttons lead to the same state. Their event still goes on to
        // DeliverCommonUIEvents below, which ignores ids it does not list, so nothing happens
        // twice.
        if (isOfParties && event.eventType == UIEventType::On) {
            // FindFirstState reads this flag to bring a player back to editing for a mock battle.
            // Here the league's own party is edited, so a flag left from before must not stay.
            Global::localData().temporary->isRodMockBattleToEditParty = false;
            lobby.ChangeState(State::SelectParty);
        }
        lobby.DeliverCommonUIEvents(event);
        return false;
    }
    void OnBackEvent() override { lobby.GoBack(); }

private:
    void ShowCaution() const {
        const auto needed = RowOrEmpty(Accessor::RodConstant, RODCONSTANT::EntryConditionMemberCount).value;
        const UIElementObject text = Get(Txt_Caution_CautionText);
        const size_t members = lobby.rodInfo.memberCount;
        // With 5 needed and 3 members the caution shows, with 5 as its Count; with 5 members it is
        // hidden. No members at all shows it even if the needed number is 0, where the comparison
        // alone would not. The text below is set in either case, which does no harm while the node
        // is hidden.
        Get(Node_WaitSet_Caution).SetActive(lobby.isNonParticipation || members < needed || members == 0);
        if (lobby.isNonParticipation) text.SetMessageId(MsgId::UIRodTopWaitCautionContent3);
        else if (members == 0) text.SetMessageId(MsgId::UIRodTopWaitCautionContent2);
        else text.SetMessageId(MsgId::UIRodTopWaitCautionContent, {{"Count", int64_t(needed)}});
    }
};

// Both guilds, and between them what can be done now.
class RodTopStateMatch : public LobbyState {
public:
    using LobbyState::LobbyState;

    // The class serves Matching, Battle and Aggregate, so it asks for the state being entered and
    // sets every node for it. Each node is switched on or off explicitly, since the same elements
    // were used by whichever of the three came before.
    void OnBegin() override {
        const State state = lobby.GetNextState();
        // Only Matching without an opponent counts as searching. With an opponent, the same state
        // shows the button to look at the match instead, and the host says Matched.
        isSearching = state == State::Matching && !lobby.rodInfo.opponentGuildInfo.present;
        sinceLook = 0;
        Get(Node_Action_Searching).SetActive(isSearching);
        Get(Txt_Searching_SearchingText).SetMessageId(MsgId::UIRodTopMatchingSearch);
        Get(AnimGrp_Action_BtnCheck).SetActive(state == State::Matching && !isSearching);
        Get(AnimGrp_Action_BtnBattleSet).SetActive(state == State::Battle);
        Get(Node_Action_AggregateSet).SetActive(state == State::Aggregate);
        Get(Txt_AggregateSet_TextAggregate).SetMessageId(ResultsAreCounted);
        ShowHost(Node_MatchingSet_Host2, TxtLabel_Says2_Line2,
                 state == State::Battle      ? HostSays::Battle
                 : state == State::Aggregate ? HostSays::Aggregate
                 : isSearching               ? HostSays::Matching
                                             : HostSays::Matched);
        Get(AnimGrp_uiRODTop01_MatchingSet).SetActive(true);
        Get(AnimGrp_uiRODTop01_MatchingSet).PlayAnimation("Matching_In");
        if (state == State::Battle) Get(AnimGrp_Action_BtnBattleSet).PlayAnimation("In");
        OpenFirstScreenPhase(TUTORIALPHASEID::Ep2_FirstScreenRodBattleTopPhaseId);
    }
    // Leaving while still searching asks once more, so that an opponent found since the last
    // request is told even though Update no longer runs here. The exchange clears the flag first,
    // so a second OnEnd would not ask again.
    void OnEnd() override {
        Get(AnimGrp_uiRODTop01_MatchingSet).SetActive(false);
        if (std::exchange(isSearching, false)) Look();
    }

    // An opponent may be found while the player waits here, or looks elsewhere.
    void Update(float deltaTime) override {
        constexpr float LookEvery = 60;
        // The time grows only while searching, as the first test stops the addition. With steps of
        // 0.5 the sum passes 60 at the 121st step, and Look sets it back to 0.
        if (isSearching && (sinceLook += deltaTime) > LookEvery) Look();
    }
    void Look() {
        // Reset before the early return below: once the phase has run out, the check comes back
        // after another full interval and not on every update.
        sinceLook = 0;
        // Later the answer may tell how a match has ended. That is told once, and belongs to the next visit.
        if (GeneralUtility::HasPassed(lobby.rodInfo.eventInfo.state_finished_at)) return;
        // The reply is not copied into rodInfo, so what is on screen stays consistent with itself.
        // It only decides whether TellLeagueMoved is called, whose dialog leads home; the next
        // visit to the lobby asks for everything anew.
        Global::networkManager().Connect(ApiRodEventinfo(), this, [this](ApiRodEventinfo& done) {
            if (done.Result() != ApiCore::SUCCESS) return false;
            if (done.response->replace.opponent_guild_info.present) lobby.TellLeagueMoved();
            return true;
        });
    }

    bool OnUIEvent(UIEvent& event) override {
        // Looking at the found match and going to battle are the same step: both open the match
        // over the lobby.
        const bool isToMatch = event.uniqueId == Btn_BtnCheck_BtnCheckMatch || event.uniqueId == Btn_BtnBattleSet_BtnBattle;
        if (isToMatch && event.eventType == UIEventType::On) lobby.ChangeState(State::BattlePhase);
        lobby.DeliverCommonUIEvents(event);
        return false;
    }
    void OnBackEvent() override { lobby.GoBack(); }

private:
    static constexpr int32_t ResultsAreCounted = 7903;
    // True from OnBegin to OnEnd of a Matching state that had no opponent; it lets Update ask, and
    // OnEnd ask one last time.
    bool isSearching = false;
    float sinceLook = 0;
};

// A match lies over the lobby, whose header stays.
class RodTopStateBattlePhase : public LobbyState {
public:
    using LobbyState::LobbyState;

    // Registered for both BattlePhase and PreviousResult; the state being entered decides whether
    // the running match or the last one is opened.
    void OnBegin() override {
        if (lobby.GetNextState() == State::PreviousResult) {
            RodBattlePhaseSceneScript::OpenPreviousResult();
            OpenFirstScreenPhase(TUTORIALPHASEID::Ep2_FirstScreenRodBattlePlayTimePhaseId);
        } else {
            RodBattlePhaseSceneScript::Open();
        }
    }

    // Only the chat and bonus flag buttons go on to the lobby. The situation button is taken here,
    // because DeliverCommonUIEvents would change to BattlePhase, while this state already shows a
    // match and only has to switch its list.
    bool OnUIEvent(UIEvent& event) override {
        if (event.eventType != UIEventType::On) return false;
        if (event.uniqueId == Btn_BtnSet01_BtnSituation) SwitchLists();
        else if (event.uniqueId == Btn_uiRODHeader01_BtnChat || event.uniqueId == Btn_BtnSet01_BtnBonusFlag)
            lobby.DeliverCommonUIEvents(event);
        return false;
    }
    // Back belongs to the match while it lies on top. If its scene is not found, nothing happens
    // and the lobby stays.
    void OnBackEvent() override {
        if (auto* match = Global::sceneController().FindSceneBase<RodBattlePhaseSceneScript>(SCENES::RodBattlePhase)) match->OnBackEvent();
    }

private:
    void SwitchLists() {
        RodBattlePhase* match = RodBattlePhase::Instance();
        if (!match) return;
        // From the view before a battle, or from the log, the match first goes one step back, so
        // that the switch works on the lists beneath.
        if (match->isPreBattle || match->isLog) OnBackEvent();
        match->switchList();
    }
};

// How the last league has ended is told over it.
class RodTopStateClear : public LobbyState {
public:
    using LobbyState::LobbyState;
    void OnBegin() override { Get(Canvas_uiRODTop01).SetActive(false); }
    void OnEnd() override { Get(Canvas_uiRODTop01).SetActive(true); }
    bool OnUIEvent(UIEvent&) override { return true; }
};

}  // namespace

void AddRodPhases(RodTopSceneScript& lobby) {
    using enum RodTopSceneScript::Parts;
    lobby.AddState<RodTopStateWait>(State::Wait, {Header, PartySet, EventInfo, SelfGuild, Chat, SeasonBattle});
    lobby.AddState<RodTopStateMatch>(State::Matching, {Header, EventInfo, SelfGuild, EnemyGuild, Chat, SeasonBattle});
    lobby.AddState<RodTopStateMatch>(State::Battle, {Header, EventInfo, SelfGuild, EnemyGuild, Chat, SeasonBattle});
    lobby.AddState<RodTopStateMatch>(State::Aggregate, {Header, EventInfo, SelfGuild, EnemyGuild, Chat, SeasonBattle});
    lobby.AddState<RodTopStateBattlePhase>(State::BattlePhase, {Header, Chat});
    lobby.AddState<RodTopStateBattlePhase>(State::PreviousResult, {Header, Chat});
    lobby.AddState<RodTopStateClear>(State::Clear, {});
}

}  // namespace Orvane
