// Practice against the guild's own parties, on the lobby.
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/Temporary.h"
#include "scenes/RodTop.h"
#include "screens/rod/RodGuildPartySceneScript.h"
#include "screens/rod/RodPartyList.h"
#include "screens/rod/RodPreBattleSceneScript.h"
#include "screens/rod/RodTopSceneScript.h"

namespace Orvane {

using namespace UIElement::RodTop;
using State = RodTopSceneScript::State;
using Parts = RodTopSceneScript::Parts;

namespace {

constexpr RodPartyElements Party = ROD_PARTY_ELEMENTS;
constexpr int OwnPanel = 2000;  // a copy that no list makes
// Ids of the messages for the question before a reset and for the caution before the party is
// edited.
enum Text { ResetTitle = 8162, ResetQuestion = 8165, EditCaution = 8166 };

// The player's party for attacks, and those that defend, the strongest first.
class MockBattlePage : public UIPartsBase {
public:
    // Copies of a panel share their element ids and differ in the copy number, so the click
    // handler answers only for the player's own panel. The panels of the list report through
    // onDetail instead.
    explicit MockBattlePage(RodTopSceneScript& lobby) : UIPartsBase(lobby, AnimGrp_uiRODTop01_MockBattleSet), lobby(lobby) {
        inAnimationKey = "MockBattle_In";
        outAnimationKey = "MockBattle_Out";
        OnClick(Party.detail, [this](int copy) {
            if (copy == OwnPanel) ShowMore({.member = GetData().attackMember, .isAttack = true, .isEnemy = false});
        });
    }

    // Can run on a page that is already open: a reset calls it to fill the page again. The panel
    // and the list are therefore made at first need and then reused.
    void Setup() {
        const Data::DataRodMockBattle& data = GetData();
        if (data.isDataExpired) RodTopSceneScript::OpenRodMockBattleResetDialog();
        GetElement(Btn_PartySetR_BtnReset).SetButtonInteractable(data.isResetEnabled);
        GetElement(Node_Panelbg_NoSet).SetActive(!data.attackMember);
        GetElement(Node_Panelbg_NoSet2).SetActive(data.defenseMemberList.empty());
        ShowOwn(data.attackMember);
        ShowGuild();
    }

protected:
    void OnOpen() override { Setup(); }

private:
    // Needs the data to be there. StateMockBattle asks for it first and moves on to
    // MockBattleMain, whose parts include this page, when the answer comes.
    const Data::DataRodMockBattle& GetData() const { return *lobby.dataRodMockBattle; }
    int32_t GetLeader() const { return lobby.rodInfo.guildInfo.leader_id; }

    void ShowOwn(const Data::RodMember& member) {
        // The copy is made once, when there is first a party to show. After that it is only filled
        // anew, or hidden when there is no member.
        if (member && !own) {
            const UIElementObject copy = lobby.DuplicateObject(Party.root, OwnPanel);
            copy.SetParent(Btn_Panelbg_positionParty, false);
            copy.SetLocalPos({});
            own = std::make_shared<RodPartyPanel>(lobby, Party, OwnPanel);
        }
        GetElement(Party.root, OwnPanel).SetActive(member != nullptr);
        if (!member) return;
        RodPartyRow row(member, true, GetLeader());
        row.count = member->remaining_attack_count;
        row.isMissing = !row.IsComplete();
        own->Show(row, false);
    }

    // An incomplete party counts as 0, so it sorts behind every complete one with any strength,
    // whatever its units would add up to.
    static int64_t GetStrength(const RodPartyRow& row) { return row.IsComplete() ? int64_t(row.GetParty().strength_value) : 0; }

    void ShowGuild() {
        const Data::DataRodMockBattle& data = GetData();
        // Without an attacker, an attack left and a party that still stands, no row is marked as a
        // target. Choose tests the same things again to say which of them is lacking.
        const bool canAttack =
            data.attackMember && data.attackMember->remaining_attack_count > 0 && !data.attackMember->attack_party.is_extermination;
        std::vector<RodPartyRow> rows;
        for (const Data::RodMember& member : data.defenseMemberList) rows.emplace_back(member, false, GetLeader());
        // Greatest first: strength, then the latest login, then the longest membership, whose time
        // is negated to turn its order round. With all else equal, joining at 100 beats joining at
        // 200, as -100 is greater than -200. Complete ties keep the order of the data.
        std::ranges::stable_sort(rows, std::greater(), [](const RodPartyRow& row) {
            return std::tuple(GetStrength(row), row.member->last_login_at, -row.member->join_guild_at);
        });
        // Numbers are given before the fallen are moved to the end, so each party keeps its rank
        // by strength. If the strongest of three has fallen, the list reads 2, 3, 1.
        for (size_t i = 0; i < rows.size(); ++i) {
            rows[i].number = int(i + 1);
            rows[i].count = rows[i].member->defense_count;
            rows[i].isMissing = !rows[i].IsComplete();
            if (canAttack && rows[i].IsStanding()) rows[i].target = RodPartyRow::Target::Free;
        }
        // `all` also counts the parties that have fallen, so the text reads as those still
        // standing out of those set up.
        const int64_t all = std::ranges::count_if(rows, [](const RodPartyRow& row) { return row.GetParty().present; });
        const int64_t standing = std::ranges::count_if(rows, &RodPartyRow::IsStanding);
        std::ranges::stable_partition(rows, &RodPartyRow::IsStanding);
        GetElement(TxtLabel_TextSet_TextSurvival).SetMessageId(MsgId::UIRodBattlePhaseSurvaival, {{"num", standing}, {"max", all}});
        GetElement(TxtLabel_TextSet_TextResurrection).SetText("");
        // Made on the first showing, with its callbacks; later calls only hand it new rows.
        if (!list) {
            list = std::make_shared<RodPartyList>(lobby, Party, RodPartyList::Place{ScrRect_Panelbg_Scrollpanel, VLayout_Viewport_Content2},
                                                  RodPartyList::Opponent);
            list->onChosen = [this](const RodPartyRow& row) { Choose(row); };
            list->onDetail = [this](const RodPartyRow& row) { ShowMore({.member = row.member, .isAttack = false, .isEnemy = true}); };
        }
        list->Show(std::move(rows));
    }

    // Does nothing once the lobby is on its way to another state, so a second tap cannot open the
    // pre-battle screen twice.
    void Choose(const RodPartyRow& row) {
        const Data::RodMember& player = GetData().attackMember;
        if (!player || lobby.GetNextState() != State::MockBattleMain) return;
        // Only the first obstacle is named, in this order: no attacks left, the enemy has fallen,
        // the player's party has fallen. With 0 attacks against a fallen enemy the message is
        // about the attacks. 0 means that nothing stands in the way.
        const int obstacle = player->remaining_attack_count < 1      ? MsgId::UIRodPreBattleZeroErrorDialogBody
                             : !row.IsStanding()                     ? MsgId::UIRodPreBattleEnemyDieErrorDialogBody
                             : player->attack_party.is_extermination ? MsgId::UIRodPreBattleDieErrorDialogBody
                                                                     : 0;
        if (obstacle)
            return Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::UIRodPreBattleAttackErrorDialogTitle,
                                                                obstacle);
        lobby.ChangeState(State::MockPreBattleMain, {Parts::MockBattleHeader});
        // The callback holds the lobby and not this page. It returns to MockBattle rather than
        // MockBattleMain, so the data is requested again after a fight, and only if the lobby has
        // not gone elsewhere meanwhile.
        RodPreBattleSceneScript::Open({.player = player, .enemy = row.member, .isMock = true}, &lobby, [&lobby = lobby] {
            if (lobby.GetNextState() == State::MockPreBattleMain) lobby.ChangeState(State::MockBattle, {Parts::MockBattleHeader});
        });
    }

    // Serves both the player's own panel and the list. State::None has no parts, so the lobby's
    // page makes room for the other scene, and closing that scene leads back through MockBattle
    // with fresh data.
    void ShowMore(RodShownParty party) {
        if (!party.member || RodGuildPartySceneScript::IsOpened()) return;
        lobby.ChangeState(State::None);
        RodGuildPartySceneScript::OpenPartyInfo(std::move(party), &lobby, [&lobby = lobby] {
            if (lobby.GetNextState() == State::None) lobby.ChangeState(State::MockBattle);
        });
    }

    RodTopSceneScript& lobby;  // owns it
    std::shared_ptr<RodPartyPanel> own;
    std::shared_ptr<RodPartyList> list;
};

class MockState : public UIStateBase {
public:
    explicit MockState(RodTopSceneScript& lobby) : UIStateBase(lobby), lobby(lobby) {}

protected:
    RodTopSceneScript& lobby;  // owns it
};

// The stop on the way in: it asks for the data and hands over to MockBattleMain. Until the answer
// comes, UI events end here and are not delivered to the lobby.
class StateMockBattle : public MockState {
public:
    using MockState::MockState;
    void OnStartRunning() override {
        lobby.RequestRodMockBattleInfo([this] {
            // The player may have left while the request was under way; then the answer must not
            // bring the page back.
            if (lobby.GetNextState() == State::MockBattle) lobby.ChangeState(State::MockBattleMain, {Parts::Chat, Parts::MockBattleHeader});
        });
    }
    bool OnUIEvent(UIEvent&) override { return true; }
};

class StateMockBattleMain : public MockState {
public:
    using MockState::MockState;
    // The page's own two buttons are handled here; after that every event also goes to the lobby,
    // which deals with what its states have in common.
    bool OnUIEvent(UIEvent& event) override {
        if (event.eventType == UIEventType::On && event.uniqueId == Btn_PartySetR_BtnReset) AskForReset();
        if (event.eventType == UIEventType::On && event.uniqueId == Btn_MockBattleSet_BtnSelect) EditParty();
        lobby.DeliverCommonUIEvents(event);
        return false;
    }
    void OnBackEvent() override { lobby.GoBack(); }

private:
    void AskForReset() {
        Global::dialogManger().OpenDialogByMessageId(
            CommonDialogType::ButtonDecidePrev, ResetTitle, ResetQuestion, this, [this](DialogButton button) {
                if (button != DialogButton::Positive) return;
                lobby.RequestRodMockBattleReset([this] {
                    RodTopSceneScript::OpenRodMockBattleResetDialog();
                    // By the time the server answers, the page may be closed. It needs no filling
                    // then, because OnOpen calls Setup anyway.
                    if (auto* page = lobby.GetParts<MockBattlePage>(Parts::MockBattle); page && page->IsShow()) page->Setup();
                });
            });
    }

    // While the guild is matched, the same party goes into the match.
    void EditParty() {
        auto edit = [this] {
            // Set before the change of state, so that the party selection can already find it when
            // it starts.
            Global::localData().temporary->isRodMockBattleToEditParty = true;
            lobby.ChangeState(State::SelectParty);
        };
        // The caution comes only during matching and only until it has been seen once; otherwise
        // the edit starts at once.
        if (lobby.rodInfo.GetPhase() != RodPhase::Matching || Global::localData().isRodMockMatchingPhaseCallAttention()) return edit();
        Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonOk, MsgId::UIRodMockBattleConfirmationTitle, EditCaution, this,
                                                     [edit](DialogButton) {
                                                         // Any answer marks the caution as seen and goes on
                                                         // to the edit, as the dialog has just one button.
                                                         // `edit` is copied, since EditParty has returned
                                                         // long before.
                                                         Global::localData().SetIsRodMockMatchingPhaseCallAttention(true);
                                                         edit();
                                                     });
    }
};

// One party is looked at more closely.
class StateMockParty : public MockState {
public:
    using MockState::MockState;
    // Closes the party's scene whichever way the state is left, not just by the back button.
    void OnEnd() override { RodGuildPartySceneScript::CloseGuildParty(); }
    bool OnUIEvent(UIEvent&) override { return true; }
    void OnBackEvent() override { RodGuildPartySceneScript::GoBack(); }
};

class StateMockPreBattleMain : public MockState {
public:
    using MockState::MockState;
    bool OnUIEvent(UIEvent& event) override {
        // These two buttons of the header lead out of the practice, so the pre-battle screen has
        // to go back first. While a battle is starting they do nothing, and the event is not
        // passed on.
        const bool leadsAway = event.uniqueId == Btn_BtnSet01_BtnSituation || event.uniqueId == Btn_BtnSet01_BtnResult;
        if (leadsAway && event.eventType == UIEventType::On) {
            if (IsBattleStarting()) return true;
            RodPreBattleSceneScript::GoBack();
        }
        lobby.DeliverCommonUIEvents(event);
        return false;
    }
    void OnBackEvent() override { RodPreBattleSceneScript::GoBack(); }
};

}  // namespace

// State::None serves as the state for a closer look at a party. Just MockBattleMain lists the page
// itself; MockBattle and MockPreBattleMain show the chat and the header around it.
void AddRodMockBattle(RodTopSceneScript& lobby) {
    lobby.AddParts<MockBattlePage>(Parts::MockBattle);
    lobby.AddState<StateMockBattle>(State::MockBattle, {Parts::Chat, Parts::MockBattleHeader});
    lobby.AddState<StateMockBattleMain>(State::MockBattleMain, {Parts::Chat, Parts::MockBattle, Parts::MockBattleHeader});
    lobby.AddState<StateMockParty>(State::None, {});
    lobby.AddState<StateMockPreBattleMain>(State::MockPreBattleMain, {Parts::Chat, Parts::MockBattleHeader});
}

}  // namespace Orvane
