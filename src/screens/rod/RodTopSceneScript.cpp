#include "screens/rod/RodTopSceneScript.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/Owned.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/Temporary.h"
#include "engine/World.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "scenes/RodTop.h"
#include "screens/chat/ChatSceneScript.h"
#include "screens/common/StartBattle.h"
#include "screens/menus/UICommonController.h"
#include "screens/party/BoostInfoDialog.h"
#include "screens/ranking/RankingRewardListSceneScript.h"
#include "screens/rod/RodBattlePhase.h"
#include "screens/rod/RodResultSceneScript.h"
#include "screens/rod/SelectBonusFlagSceneScript.h"
#include "screens/shop/Shop.h"
#include "tables/Accessor.h"
#include "tables/Rod.h"
#include "tables/Scenes.h"
#include "tables/System.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::RodTop;
using Data::LocalSave;
using Data::LocalSaveKey;

SCENE_SCRIPT(RodTopSceneScript);

namespace {

OutGameBottomMenuSceneScript* Menu() { return UICommonController::Instance().GetAs<OutGameBottomMenuSceneScript>(); }

void OpenOkDialog(int header, int text, Owner owner, std::function<void()> onClosed) {
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonOk, header, text, std::move(owner), {},
                                                 [onClosed = std::move(onClosed)](DialogButton) {
                                                     if (onClosed) onClosed();
                                                 });
}

}  // namespace

RodTopSceneScript::RodTopSceneScript() = default;
RodTopSceneScript::~RodTopSceneScript() = default;

RodTopSceneScript* RodTopSceneScript::Find() { return Global::sceneController().FindSceneBase<RodTopSceneScript>(SCENES::RodTop); }

// --- How the league stands

void RodTopSceneScript::OnPreAwake() {
    Needs({SCENES::IconSet, SCENES::PartySet, SCENES::BonusFlagSet, SCENES::EmblemSet, SCENES::RodSelectParty, SCENES::GuildManagerDetail,
           SCENES::RodGuildMemberList});
    NeedsForItself(SCENES::Chat);  // the player may come from a guild's, by the menu above it
    Global::localData().temporary->SetCurrentSelectedQuestId(0);  // else its party is edited in place of the league's
    AskForEvent();
}

void RodTopSceneScript::GiveUp() { Global::transitionController().ChangeScene(SCENES::HomeNavi); }

void RodTopSceneScript::AskForEvent() {
    Global::networkManager().Connect(
        ApiRodEventinfo(), this,
        [this](ApiRodEventinfo& done) {
            const auto& reply = done.response->replace;
            if (done.Result() != ApiCore::SUCCESS) return false;
            rodInfo = RodInfo(reply);
            KeepRodResult(rodInfo.rewardResult);
            if (GlobalData& session = GlobalData::Instance();
                session.using_party_number_rod_attack == 0) {  // since the login they have joined a guild
                session.using_party_number_rod_attack = rodInfo.partyInfo.attack_party_number;
                session.using_party_number_rod_defence = rodInfo.partyInfo.defense_party_number;
            }
            reply.season_battle_result_notice_exist ? AskForNotices() : AskForGuild();
            return true;
        },
        [this] { GiveUp(); });
}

void RodTopSceneScript::AskForNotices() {
    Global::networkManager().Connect(
        ApiRodSeasonbattleresultnotice(), this,
        [this](ApiRodSeasonbattleresultnotice& done) {
            if (done.Result() != ApiCore::SUCCESS) return false;
            seasonBattleResultNotice.emplace().Apply(done.response->replace.notice_list);
            AskForGuild();
            return true;
        },
        [this] { GiveUp(); });
}

// The lobby opens also without it, as for a guild that is too small.
void RodTopSceneScript::AskForGuild() {
    if (!rodInfo.guildInfo.present) {
        isInformed = true;
        return;
    }
    Global::networkManager().Connect(
        ApiRodGuildinfo(), this,
        [this](ApiRodGuildinfo& done) {
            if (done.Result() == ApiCore::SUCCESS) rodInfo.UpdateGuild(done.response->replace.guild);
            isInformed = true;
        },
        [this] { isInformed = true; });
}

// --- What it is made of

void RodTopSceneScript::AddParts(Parts number, std::shared_ptr<UIPartsBase> object) {
    object->Initialize();
    stateController.AddParts(number, *object);
    parts.push_back(std::move(object));
}

void RodTopSceneScript::AddState(State state, std::shared_ptr<UIStateBase> object, PartsList shown) {
    stateController.AddState(state, *object);
    stateController.LinkPartsToState(state, shown);
    states[state] = std::move(object);
}

void RodTopSceneScript::Build() {
    isBuilt = true;
    for (auto add :
         {AddRodPanels, AddRodPhases, AddRodResults, AddRodChat, AddRodSelectParty, AddRodGuildDetail, AddRodRanking, AddRodMockBattle})
        add(*this);

    const bool hasGuild = rodInfo.guildInfo.present;
    tabs = std::make_shared<std::vector<BottomMenuTabSetting>>();
    auto addTab = [&](int32_t name, State state, bool isUsable) {
        tabs->push_back({.message = name,
                         .onClick =
                             [this, state](int) {
                                 if (state == State::Wait) ChangeToFirstState(false);
                                 else if (GetNextState() == State::Guild || GetFirstActiveTabIndex() != GetTab(state)) ChangeState(state);
                             },
                         .onDisableClick = {},
                         .onInitialize = {},
                         .isInteractable = isUsable});
    };
    addTab(MsgId::UIRodBottomButtonBattle, State::Wait, true);
    addTab(MsgId::UIRodBottomButtonResult, State::Ranking, hasGuild);
    addTab(MsgId::UIRodBottomButtonRecord, State::Record, hasGuild);
    addTab(MsgId::UIRodBottomButtonMockBattle, State::MockBattle, hasGuild);
    constexpr int32_t PartyTabs[] = {MsgId::UIRodBottomButtonSelect, MsgId::UIRodBottomButtonGuild};
    partyTabs = MakeBottomMenuTabs(PartyTabs, std::identity(), [this](int tab) {
        if (onPartyTab) onPartyTab(tab);
    });
    partyTabs->back().isInteractable = hasGuild;
    ChangeToFirstState(true);
}

// --- Where the player is

RodTopSceneScript::State RodTopSceneScript::GetCurrentState() const { return stateController.GetCurrentState(); }
RodTopSceneScript::State RodTopSceneScript::GetNextState() const { return stateController.GetNextState(); }

void RodTopSceneScript::ChangeState(State state, PartsList stayParts) {
    const State before = GetCurrentState();
    isBeforeMockBattle = before == State::MockBattle || before == State::MockBattleMain;
    stateController.ChangeState(state, stayParts);
    // The match brings a menu of its own.
    if (state != State::PreviousResult && state != State::BattlePhase) ShowMenu();
}

void RodTopSceneScript::ShowMenu() {
    auto* menu = Menu();
    if (!menu || !isFinishedInEvent) return;  // it comes with the screen
    menu->Reopen(sceneId);
}

bool RodTopSceneScript::IsTakingPart() const {
    const RodPhase phase = rodInfo.GetPhase();
    if (!rodInfo.guildInfo.participated) return false;
    return phase == RodPhase::Matching
               ? rodInfo.memberCount >= RowOrEmpty(Accessor::RodConstant, RODCONSTANT::EntryConditionMemberCount).value
               : rodInfo.opponentGuildInfo.present;
}

// Who comes from a mock battle, or from editing a party, goes on there.
RodTopSceneScript::State RodTopSceneScript::FindFirstState(bool isEntry) {
    const Data::Temporary& left = *Global::localData().temporary;
    const RodPhase phase = rodInfo.GetPhase();
    const bool comesFromParty = left.selectedRodParty > 0;
    if (phase == RodPhase::Matching || phase == RodPhase::Battle || phase == RodPhase::Aggregate) {
        if (rodInfo.guildInfo.present && IsTakingPart()) {
            if (left.isRodMockBattle) return State::MockBattle;
            if (comesFromParty && left.isRodMockBattleToEditParty) return State::SelectParty;
            if (phase == RodPhase::Matching) return State::Matching;
            if (phase == RodPhase::Aggregate) return State::Aggregate;
            return isEntry ? State::BattlePhase : State::Battle;
        }
        isNonParticipation = rodInfo.guildInfo.present;
    }
    return comesFromParty ? State::SelectParty : left.isRodMockBattle ? State::MockBattle : State::Wait;
}

void RodTopSceneScript::ChangeToFirstState(bool isEntry) {
    if (seasonBattleResultNotice && seasonBattleResultNotice->ExistsNotification()) return ChangeState(State::SeasonResult);
    Data::Temporary& left = *Global::localData().temporary;
    const State first = FindFirstState(isEntry);  // whoever leaves what is told before it must know whether the guild takes part
    if (rodInfo.battleRetired) {
        ChangeState(State::BattleRetire);
    } else if (!isEntry || !ShowRewardResult()) {
        if (first == State::SelectParty) left.selectedRodParty = 0;
        ChangeState(first);
        if (first == State::Wait && rodInfo.GetPhase() == RodPhase::Preparation) TellNewFlags();
    }
    left.isRodMockBattle = false;
}

bool RodTopSceneScript::ShowRewardResult() {
    auto& untold = Global::localData().temporary->untoldRodResults;
    if (untold.empty()) return false;
    const auto result = untold.front();
    rodInfo.rewardResult = *result;
    ChangeState(State::Clear);
    RodResultSceneScript::Open(rodInfo.rewardResult, this, [this, result] {
        std::erase(Global::localData().temporary->untoldRodResults, result);  // only now has the player seen it
        ChangeState(State::PreviousResult);
    });
    return true;
}

void RodTopSceneScript::TellNewFlags() {
    if (!LocalSave::GetBool(LocalSaveKey::BonusSetChanged)) return;
    LocalSave::SetBool(LocalSaveKey::BonusSetChanged, false);
    LocalSave::Save();
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::UIRodMaintenanceTitle,
                                                 MsgId::UIRodTopSelectBonusFlagChanged);
}

// --- The menu at the foot

BottomMenuTabs RodTopSceneScript::CreateBottomMenuTabSetting() {
    switch (GetNextState()) {
        case State::BattlePhase:
        case State::PreviousResult:
        case State::BattleRetire:
        case State::SeasonResult:
        case State::MockPreBattleMain:
        case State::None: return nullptr;
        case State::SelectParty: return partyTabs;
        default: return tabs;
    }
}

int RodTopSceneScript::GetTab(State state) {
    switch (state) {
        case State::Ranking:
        case State::Guild: return 1;
        case State::Record: return 2;
        case State::MockBattle:
        case State::MockBattleMain:
        case State::MockPreBattleMain: return 3;
        default: return 0;
    }
}

int RodTopSceneScript::GetFirstActiveTabIndex() { return GetNextState() == State::SelectParty ? selectedPartyTab : GetTab(GetNextState()); }

void RodTopSceneScript::OnBackEvent() {
    if (stateController.IsUIEventProcessable()) stateController.OnBackEvent();
}

void RodTopSceneScript::GoBack() {
    const uint32_t before = Global::localData().GetSceneBackTarget(sceneId);
    Global::transitionController().ChangeScene(before ? before : uint32_t(SCENES::HomeNavi));
}

void RodTopSceneScript::TellLeagueMoved() {
    if (!isFinishedInEvent || Global::sceneController().isChangeSceneRunning || IsBattleStarting() ||
        std::exchange(hasToldThatLeagueMoved, true))
        return;
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonOk, MsgId::UIRodTopUpdateStateHeader,
                                                 MsgId::UIRodTopUpdateStateContent, this,
                                                 [](DialogButton) { Global::transitionController().ChangeScene(SCENES::HomeNavi); });
}

// --- What all states share

void RodTopSceneScript::DeliverCommonUIEvents(const UIEvent& event) {
    if (event.eventType != UIEventType::On) return;
    switch (event.uniqueId) {
        case Btn_BtnSet01_BtnBonusFlag: return OpenFlags();
        case Btn_BtnSet01_BtnSituation: showsDefence = true; return ChangeState(State::BattlePhase);
        case Btn_BtnSet01_BtnResult:
            if (rodInfo.rewardResult.result.schedule_id != rodInfo.previousScheduleId)
                rodInfo.rewardResult = nullptr;  // the player has missed the last one
            return ChangeState(State::PreviousResult);
        case Btn_uiRODHeader01_BtnChat: return OpenChat();
        case Btn_BtnSet01_BtnCampaign: return BoostInfoDialog::OpenBoostInfoDialog(ENUMERATION::BoostCategoryRod);
        case Btn_EventSet_BtnExchange: return ShopScene::ChangeScene(ShopProductType::ExchangeGuildMedal, -1, false);
        default: break;
    }
}

void RodTopSceneScript::OpenFlags() { SelectBonusFlagSceneScript::OpenDialog(rodInfo, SelectBonusFlagSceneScript::State::View); }

void RodTopSceneScript::OpenChat() {
    auto* chat = Global::sceneController().FindSceneBase<ChatSceneScript>(SCENES::Chat);
    if (!chat || !rodInfo.guildInfo.present) return;
    chat->onReturnEvent = Owned(this, std::function<void(ChatEnd)>([this](ChatEnd how) {
                                    if (how == ChatEnd::ToSymbolDonation)
                                        Global::transitionController().ChangeSceneForBackToCurrent(SCENES::GuildManager);
                                    else if (how == ChatEnd::Expelled) GoBack();  // the league is no longer theirs
                                }));
    chat->OnBeginUI(ChatType::RodChat);
}

void RodTopSceneScript::OpenSeasonBattleRewardList(bool isGuild) {
    const auto& rewards = isGuild ? rodInfo.seasonBattleGuildRewardList : rodInfo.seasonBattleIndividualRewardList;
    RankingRewardListSceneScript::OpenRankingRewardList(
        {rewards, isGuild ? RankType::Place : RankType::Point, 0}, this,
        isGuild ? MsgId::UIRodSeasonBattleGuildRewardDialogTitle : MsgId::UIRodSeasonBattleIndividualRewardDialogTitle);
}

template <class Api>
void RodTopSceneScript::RequestMockBattle(std::function<void()> then) {
    Global::networkManager().Connect(
        Api(), this,
        [this, then](Api& done) {
            if (done.Result() == Api::ERROR_NOT_AFFILIATION) {
                RodBattlePhase::TellNoGuild();
                return true;
            }
            if (done.Result() != ApiCore::SUCCESS) return false;
            const auto& reply = done.response->replace;
            if constexpr (requires { reply.data_expired; })
                dataRodMockBattle.emplace(reply.guild_member_list, reply.data_expired, reply.reset_enabled);
            else dataRodMockBattle.emplace(reply.guild_member_list, false, false);
            if (then) then();
            return true;
        },
        // The page cannot do without it.
        [this] {
            if (GetNextState() == State::MockBattle) ChangeToFirstState(false);
        });
}
void RodTopSceneScript::RequestRodMockBattleInfo(std::function<void()> then) { RequestMockBattle<ApiRodExerciseinfo>(std::move(then)); }
void RodTopSceneScript::RequestRodMockBattleReset(std::function<void()> then) { RequestMockBattle<ApiRodExercisereset>(std::move(then)); }

void RodTopSceneScript::OpenRodMockBattleResetDialog(Owner owner, std::function<void()> onClosed) {
    OpenOkDialog(MsgId::UIRodMockBattleConfirmationTitle, MsgId::UIRodMockBattleResetMessage, std::move(owner), std::move(onClosed));
}
void RodTopSceneScript::OpenRodMockBattleDefensePartyModifiedDialog(Owner owner, std::function<void()> onClosed) {
    OpenOkDialog(MsgId::UIRodMockBattleConfirmationTitle, MsgId::UIRodMockBattleDefensePartyModifiedMessage, std::move(owner),
                 std::move(onClosed));
}

// --- Its life

void RodTopSceneScript::OnUpdate() {
    if (!isBuilt && isInformed && HasWhatItNeeds()) Build();
    stateController.Update(GetWorld().deltaTime);
}

bool RodTopSceneScript::IsInEventStart() { return isBuilt && stateController.IsStateRunning(); }

void RodTopSceneScript::DeliverUIEvents(UIEventManagement events) {
    if (!isBuilt) return;
    for (int count = events.Count(); count > 0; --count)
        if (auto event = events.Pop()) {
            if (stateController.IsUIEventProcessable()) stateController.OnUIEvent(*event);
            eventDistributor.Distribute(*event);
        }
}

bool RodTopSceneScript::RequestOpenDetail(std::function<void()> openDetail) {
    SetCovered(true);
    openDetail();
    return true;
}
void RodTopSceneScript::ClosedDetail() { SetCovered(false); }

void RodTopSceneScript::OnOutEventPost() { stateController.Release(); }

}  // namespace Orvane
