/*
 * Runs the raids' top screen from one server answer, kept in `eventInfo`. `OnPreAwake` asks for
 * it, the screen starts once it is there, and `ShowEventInfo` spreads it over the widgets and lets
 * `CollectNews` queue what is still to be told. `TellNews` then takes one entry at a time, each of
 * which calls it again when its dialog closes, until the queue is empty and `isSettled` is set.
 * `CanLeave` rests on that flag and holds back presses, the back key and the reload. When the
 * period runs out, `ShowPeriod` sends the same request and the round begins anew.
 */
#include "screens/raid/RaidTopSceneScript.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/DataUtility.h"
#include "data/GeneralUtility.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "data/Temporary.h"
#include "data/TutorialSystemManager.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/Raid.h"
#include "scenes/RaidTop.h"
#include "screens/common/CapacityOver.h"
#include "screens/common/RewardNoticeDialogSceneScript.h"
#include "screens/common/StaminaRecoveryDialogSceneScript.h"
#include "screens/common/WebViewDialogSceneScript.h"
#include "screens/gacha/GachaRoot.h"
#include "screens/menus/Banner.h"
#include "screens/menus/CommonGlobalMenuSceneScript.h"
#include "screens/menus/UICommonController.h"
#include "screens/morva/MorvaSituationSceneScript.h"
#include "screens/raid/RaidCommonSceneScript.h"
#include "screens/raid/RaidPartySelect.h"
#include "screens/raid/RaidQuickBattleSelect.h"
#include "screens/raid/RaidResultSceneScript.h"
#include "screens/raid/RaidSpecialMissionDialogSceneScript.h"
#include "screens/shop/Shop.h"
#include "story/tutorial/TutorialDialogManagerEpisodeSecond.h"
#include "tables/Accessor.h"
#include "tables/Item.h"
#include "tables/Morva.h"
#include "tables/Scenes.h"
#include "tables/System.h"
#include "tables/Tutorial.h"
#include "tables/UI.h"
#include "ui/event/OutOfUse.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::RaidTop;

SCENE_SCRIPT(RaidTopSceneScript);

RaidTopSceneScript::RaidTopSceneScript() = default;
RaidTopSceneScript::~RaidTopSceneScript() = default;

// --- Coming and going

void RaidTopSceneScript::OnPreAwake() {
    Needs({SCENES::RaidCommon, SCENES::MorvaSituation, SCENES::IconSet, SCENES::PartySet, SCENES::RaidResult});
    // `OnDecideTargetMorva` writes these three for the battle to come. They are emptied here so
    // that the choice of an earlier visit does not linger.
    Data::LocalData& player = Global::localData();
    player.temporary->SetRaidTargetMorvaId(0);
    player.temporary->raidAttackType = 0;
    player.temporary->raidTargetMorvaDetail = nullptr;
    CallApiRaidGeteventinfo({});
}

// While the quick battle is open, a press on a plate picks it for the selection instead of going
// to fight. Buttons that are out of use are bound as well, so that a press on them can tell the
// player the reason.
void RaidTopSceneScript::OnInitialize() {
    morvaList = std::make_shared<RaidMorvaList>(*this);
    morvaList->onSituation = [this](const NwoRaidPlateInfo& plate) { OpenMorvaSituation(plate); };
    quickBattle = std::make_shared<RaidQuickBattleSelect>(*this);
    eventSet = std::make_shared<UIPartsBase>(*this, AnimGrp_uiRaidTop01_EventSet);
    OnClick(Btn_Content_Plate, [this](int plate) {
        if (IsQuickBattle()) quickBattle->OnSelectMorva(plate);
        else OnDecideTargetMorva(morvaList->GetMorvaInfo(plate));
    });
    OnClick(Tog_Tabs_Discover, [this] { ChangeTab(MorvaListTab::Discover); });
    OnClick(Tog_Tabs_Relief, [this] { ChangeTab(MorvaListTab::Relief); });
    OnClick(Btn_QuickSet_BtnQuick, [this] { IsQuickBattle() ? quickBattle->Close() : quickBattle->Open(); });
    OnClick(OutOfUse(Btn_QuickSet_BtnQuick), [this] { TellWhatIsMissing(); });
    // Both buttons open the same dialog, and `ShowEventInfo` shows one of them at most. The list
    // is empty because there is nothing to stamp when the player asks for it.
    for (uint64_t missions : {Btn_EventSet_BtnSpecial, Btn_EventSet_BtnWeekly})
        OnClick(missions, [] { RaidSpecialMissionDialogSceneScript::Open({}); });
    OnClick(Btn_EventSet_BtnExchange, [this] { ChangeShopScene(); });
    OnClick(Btn_EventSet_Banner, [this] {
        if (banner && banner->IsLoadSucceed()) WebViewDialogSceneScript::Show(std::string(banner->request.trans_url));
    });
    // A full stamina puts this button out of use, yet both presses go the same way, as
    // `OpenRaidStaminaRecoveryDialog` itself tells the player that it is full.
    OnClick(Btn_StaminaSet_BtnPlus, [this] { OpenRaidStaminaRecoveryDialog(); });
    OnClick(OutOfUse(Btn_StaminaSet_BtnPlus), [this] { OpenRaidStaminaRecoveryDialog(); });
}

// The start has to wait for the answer, because `OnInEventPreStart` calls `ShowEventInfo`, which
// reads `eventInfo` without a check.
bool RaidTopSceneScript::IsInEventStart() { return eventInfo != nullptr; }

void RaidTopSceneScript::OnInEventPreStart() {
    for (uint32_t scene : {SCENES::RaidCommon, SCENES::RaidResult}) SetOwnerSceneIdToChild(scene);
    if (auto* situation = Global::sceneController().FindSceneBase<MorvaSituationSceneScript>(SCENES::MorvaSituation)) {
        // The host is emptied before `Close`, so that closing finds no `onBack` left over from an
        // earlier `OpenMorvaSituation`.
        situation->host = {};
        situation->Close();  // a forecast that the player has left
        situation->overrideBottomMenuTab = this;
    }
    quickBattle->partySelect->Initialize();
    ShowEventInfo();
}

void RaidTopSceneScript::OnInEventPost() {
    Singleton<TutorialSystemManager>::Instance().StartFirstScreenPhase(TUTORIALPHASEID::FirstScreenRaidTopPhaseId_2);
    TutorialDialogManagerEpisodeSecond::OpenFirstScreenPhase(TUTORIALPHASEID::Ep2_FirstScreenRaidTopPhaseId);
}

// The news lie over the menus, and take the back key from them.
void RaidTopSceneScript::CommonInEventPost() {
    RaidSceneBase::CommonInEventPost();
    TellNews();
}

// The period is looked at on each update, but stamina and the times of the list only when the
// second has changed: `exchange` stores the new second and hands back the old one, so equal values
// end the update there.
void RaidTopSceneScript::OnUpdate() {
    quickBattle->Update(GetWorld().deltaTime);
    if (!eventInfo) return;
    ShowPeriod();
    const int32_t second = GeneralUtility::CalculateTimeDifference(0, true);
    if (std::exchange(shownSecond, second) == second) return;
    ShowRaidStamina();
    morvaList->UpdateMorvaTime();
}

void RaidTopSceneScript::OnRelease() {
    // `OnInEventPreStart` gave the forecast a plain pointer to this screen, which must not outlive
    // it.
    if (auto* situation = Global::sceneController().FindSceneBase<MorvaSituationSceneScript>(SCENES::MorvaSituation))
        situation->overrideBottomMenuTab = nullptr;
    quickBattle->Release();
}

// Presses wait while something else is going on.
void RaidTopSceneScript::DeliverUIEvents(UIEventManagement events) {
    // Such events are dropped here and not kept for later. `CanLeave` is false until the news are
    // told, so the screen takes no presses before that.
    if (openedDetail || !CanLeave()) return morvaList->ShowTab();  // in place of the one that was touched
    // The party selection sees each event first, and the base class gets the same ones afterwards.
    if (IsQuickBattle())
        for (int i = 0; i < events.Count(); ++i) quickBattle->partySelect->OnUIEvent(*events.Get(i));
    RaidSceneBase::DeliverUIEvents(events);
}

// --- What the server says

void RaidTopSceneScript::CallApiRaidGeteventinfo(std::function<void()> onFinish) {
    auto goHome = [] { Global::transitionController().ChangeScene(SCENES::HomeNavi); };
    ApiRaidGeteventinfo api;
    api.request.is_tutorial = DataUtility::IsTutorial();
    Global::networkManager().Connect(
        api, this,
        [this, goHome, onFinish = std::move(onFinish)](ApiRaidGeteventinfo& done) {
            if (IsEventOver(done)) return LeaveEndedEvent(done);
            if (done.Result() != ApiCore::SUCCESS) return goHome();
            // The answer is copied, because the screen goes on reading it long after this callback
            // has returned.
            eventInfo = std::make_shared<ApiRaidGeteventinfo>(done);
            if (onFinish) onFinish();
        },
        goHome);
}

void RaidTopSceneScript::ShowEventInfo() {
    const auto& reply = eventInfo->response->replace;
    const bool hasMissions = reply.special_mission_list.present;
    // With a mission list, `is_weekly_mission` decides which of the two buttons is seen. Without
    // one both are hidden, and the period with them.
    GetElement(Btn_EventSet_BtnSpecial).SetActive(hasMissions && !reply.is_weekly_mission);
    GetElement(Btn_EventSet_BtnWeekly).SetActive(hasMissions && reply.is_weekly_mission);
    GetElement(Node_EventSet_PeriodSet).SetActive(hasMissions);
    GetElement(TxtLabel_PeriodSet_Text)
        .SetMessageId(
            MsgId::UIRaidWeeklyGuid,
            {{"EndDate", StringUtility::UnixTimeToDateString(reply.raid_event_info.end_date, TimeToStringFormat::yyyyMMddHHmmss)}});
    ShowBanner();
    if (RaidCommonSceneScript* header = RaidCommonSceneScript::Find()) {
        header->SetApiRaidGeteventinfoResponse(*eventInfo);
        header->Open(RaidCommonSceneScript::Type::Top);
    }
    eventSet->Open();
    // The flag is used up by reading it. A player who was called to help starts on the relief tab
    // once, and a later reload goes to the discover tab.
    const bool isCalled = std::exchange(Global::localData().temporary->chatToSaveRaidBattle, false);
    // The list is loaded before `OpenTitle`, because `GetTitle` reads the selected tab from it.
    morvaList->Load(isCalled ? MorvaListTab::Relief : MorvaListTab::Discover);
    GetElement(ScrRect_RightSide_ScrollViewR).ScrollToTop();
    ShowRaidStamina();
    ShowPeriod();
    OpenTitle();
    CollectNews();
}

// The picture is requested once for the life of the screen. Until it has loaded the button stays
// hidden, and later calls only set the button by whether the loading succeeded.
void RaidTopSceneScript::ShowBanner() {
    const auto& banners = eventInfo->response->replace.banner_list;
    GetElement(Btn_EventSet_Banner).SetActive(banner && banner->IsLoadSucceed());
    if (banner || banners.empty()) return;
    banner = std::make_shared<Banner>(GetElement(Img_Banner_Picture));
    banner->RequestLoad(banners[0], this, [this](bool isLoaded) { GetElement(Btn_EventSet_Banner).SetActive(isLoaded); });
}

// --- News

void RaidTopSceneScript::CollectNews() {
    const auto& [replace, update] = std::tie(eventInfo->response->replace, eventInfo->response->update);
    GlobalData& session = GlobalData::Instance();
    const int count = int(session.entrant_result.size());
    // From here until `TellNews` finds the queue empty the screen counts as busy. Entries of an
    // earlier answer that were not told yet are dropped.
    isSettled = false;
    news.clear();
    if (session.creator_result.present || count) session.update_mission_list = update.special_mission_list;
    if (session.creator_result.present) news.push_back([this, count] { TellResult(RaidResultDialog::DialogType::Creator, 0, count == 0); });
    for (int i = 0; i < count; ++i)
        news.push_back([this, i, count] { TellResult(RaidResultDialog::DialogType::Entrant, i, i == count - 1); });
    // Without an earlier rank neither ranking rewards nor the reset are queued. The results above
    // stay in the queue.
    if (replace.before_stage_rank < 1) return;
    // `add` may capture by reference, as it is used only within this call. The entries it queues
    // run later, so they copy their flag and read `eventInfo` when their turn comes.
    auto add = [&](const Maybe<NwoMorvaRankingRewardNotice>& notice, bool isCreatorReward) {
        if (!notice.present) return;
        news.push_back([this, isCreatorReward] {
            RewardNoticeDialogData data;
            data.SetupByRaidGeteventinfoResponse(*eventInfo, isCreatorReward);
            RewardNoticeDialogSceneScript::OpenRewardNoticeDialog(data, this, [this] { TellNews(); });
        });
    };
    add(replace.creator_ranking_reward_notice, true);
    add(replace.suppression_ranking_reward_notice, false);
    news.push_back([this] { TellRankReset(); });
}

// Each call tells one entry or, with none left, hands the screen to the player. Whatever an entry
// opens must call this again exactly once: without that the screen stays locked, and a second call
// would start the next entry too early.
void RaidTopSceneScript::TellNews() {
    isSettled = news.empty();
    if (!isSettled) {
        // The entry leaves the queue before it runs, because it may call `TellNews` at once, as
        // `TellResult` does when its screen is not ready. Otherwise the same entry would be told
        // again.
        const auto tell = std::move(news.front());
        news.pop_front();
        return tell();
    }
    // The results are kept until now, since the queued entries know them only by type and index.
    // Emptied, they are not queued again by the next `CollectNews`.
    GlobalData::Instance().creator_result = {};
    GlobalData::Instance().entrant_result = {};
}

// The missions that were accomplished are stamped after the last result.
void RaidTopSceneScript::TellResult(RaidResultDialog::DialogType type, int index, bool isLast) {
    auto* screen = Global::sceneController().FindSceneBase<RaidResultSceneScript>(SCENES::RaidResult);
    // A result that cannot be shown is passed over, so that the rest of the queue still gets its
    // turn.
    if (!screen || !screen->IsInitialized()) return TellNews();
    const auto& [replace, insert] = std::tie(eventInfo->response->replace, eventInfo->response->insert);
    const bool isBonus = type == RaidResultDialog::DialogType::Creator && replace.is_complete_suppression_bonus;
    screen->dialog->SetNewItemList(insert.item_list, insert.known_symbol_id_list);
    screen->dialog->Activate(type, index, isBonus, this, [this, isLast] {
        RaidCommonSceneScript* header = RaidCommonSceneScript::Find();
        // The missions are brought up to date only after the last result, so several results lead
        // to one stamping. `header` is checked first, and the next line relies on that.
        const bool hasMissions = isLast && header && header->CheckSpecialMission();
        const auto accomplished = hasMissions ? header->UpdateSpecialMissions() : std::vector<uint32_t>();
        if (accomplished.empty()) TellNews();
        else RaidSpecialMissionDialogSceneScript::Open(accomplished, this, [this] { TellNews(); });
    });
}

// The rank in the message is worked out from the total experience in the answer.
// `before_stage_rank` only decides in `CollectNews` whether this is told at all.
void RaidTopSceneScript::TellRankReset() {
    const auto rank = uint32_t(DataUtility::GetMorvaRankFromExp(eventInfo->response->replace.total_stage_rank_exp));
    Global::dialogManger().OpenDialog(CommonDialogType::ButtonClose, MessageManager::GetMessage(MsgId::UIDialogMorvaTopStageResetTittle),
                                      MessageManager::GetMessageWithVariables(MsgId::UIDialogMorvaTopStageReset,
                                                                              {{"StageRank", UI::Utility::GetMorvaStageRankName(rank)}}),
                                      this, {}, [this](DialogButton) { TellNews(); });
}

// --- What is shown all the time

void RaidTopSceneScript::ShowRaidStamina() {
    constexpr int Next = 3151;
    constexpr uint64_t Balls[] = {Img_Balls_Ball1, Img_Balls_Ball2, Img_Balls_Ball3, Img_Balls_Ball4};
    const int32_t stamina = RaidUtility::CalcRaidStamina();
    // A stamina of 2 lights the balls 0 and 1. `Balls` has four entries, so `MaxRaidStamina` must
    // not go beyond four.
    for (int i = 0; i < RaidUtility::MaxRaidStamina; ++i) GetElement(Balls[i]).SetActive(stamina > i);
    const bool isFull = RaidUtility::isMax(stamina);
    // At least 1, because the rest of a division by it is taken below.
    const int32_t span = std::max(1, Accessor::Constant[CONSTANT::UserRaidStaminaHealTime].value);
    // A time of change that lies ahead of the clock counts as no time passed. With a span of 600
    // and 1450 seconds passed, 1450 % 600 = 250, so 350 seconds are left. After exactly 1200 the
    // full 600 is shown and not 0.
    const int32_t passed =
        std::max(0, GeneralUtility::CalculateTimeDifference(Global::localData().userData().raid_stamina_last_change_time, true));
    GetElement(TxtLabel_StaminaSet_Time)
        .SetMessageId(Next, {{"Time", isFull ? StringUtility::GetTimeUpString(TimeToStringFormat::mmss)
                                             : StringUtility::SecondsToString(span - passed % span, TimeToStringFormat::mss)}});
    GetElement(Btn_StaminaSet_BtnPlus).SetButtonInteractableEx(!isFull);
    GetElement(Txt_StaminaSet_CoreNum).SetNumberToText(ItemUtility::GetItemCount(ITEMSTACK::MorvaCore), true);
    // While the quick battle is open the button stays usable even with nothing to select, because
    // the same button closes it.
    GetElement(Btn_QuickSet_BtnQuick).SetButtonInteractableEx(RaidQuickBattleSelect::GetSelectNum() > 0 || IsQuickBattle());
    if (IsQuickBattle()) quickBattle->ShowSelection();  // there may be stamina for more
}

// The quick battle shows its selection count instead, and the end of the period is not looked at
// until it is closed.
void RaidTopSceneScript::ShowPeriod() {
    if (IsQuickBattle()) return quickBattle->ShowSelectNum();
    const auto& event = GlobalData::Instance().raid_event_info;
    GetElement(CanvasGroup_uiRaidTop01_Period).SetActive(event.present);
    // Once set, the flag stays until the reload can start, so an end that falls into an open
    // dialog or detail is not lost.
    isPeriodOver |= event.present && countdown.Show(TxtLabel_Period_Text, event.end_date);
    if (!isPeriodOver || !CanLeave() || openedDetail) return;
    // Both are reset before the request goes out. With `isSettled` false `CanLeave` refuses, so
    // the next updates do not send it again while the answer is awaited.
    isPeriodOver = isSettled = false;
    CallApiRaidGeteventinfo([this] {
        ShowEventInfo();
        TellNews();
    });
}

uint32_t RaidTopSceneScript::GetTitle() const {
    using Guide = UICOMMONTITLEGUIDESETTINGS;
    if (IsQuickBattle()) return Guide::TitleGuideMorvaTopQuick;
    return morvaList->selectedListTab == MorvaListTab::Relief ? Guide::TitleGuideMorvaTopRescue : Guide::TitleGuideMorvaTop;
}

// --- What the player does

bool RaidTopSceneScript::IsQuickBattle() const { return quickBattle && quickBattle->IsShow(); }

// The list changes first, because the title depends on its selected tab.
void RaidTopSceneScript::ChangeTab(MorvaListTab tab) {
    morvaList->ChangeTab(tab);
    if (IsQuickBattle()) quickBattle->ForgetThoseWhoLeft();
    OpenTitle();
}

void RaidTopSceneScript::OnDecideTargetMorva(const RaidPlate& plate) {
    if (!plate || !ItemUtility::CheckCharacterSymbolBox()) return;
    // After recovering, the whole decision runs again with the copied plate, so each check is made
    // afresh.
    if (RaidUtility::CalcRaidStamina() < 1) return OpenRaidStaminaRecoveryDialog([this, plate] { OnDecideTargetMorva(plate); });
    Data::LocalData& player = Global::localData();
    player.temporary->SetRaidTargetMorvaId(plate->morva_id);
    player.temporary->raidAttackType =
        morvaList->selectedListTab == MorvaListTab::Discover ? MORVAENUMERATION::AttackTypeNormal : MORVAENUMERATION::AttackTypeRescue;
    // The details are copied, so they do not depend on the plate or its list once the screen
    // changes.
    player.temporary->raidTargetMorvaDetail = std::make_shared<NwoMorvaDetailInfo>(plate->detail_info);
    Global::transitionController().ChangeScene(SCENES::FriendSelect);
}

// Without `onRecovered` a full stamina is only reported. With it that check is skipped. The flag
// makes `CanLeave` false while the dialog is open, so both ways out of the dialog have to clear
// it.
void RaidTopSceneScript::OpenRaidStaminaRecoveryDialog(std::function<void()> onRecovered) {
    constexpr int Header = 3175, IsFull = 3182;
    if (!onRecovered && RaidUtility::isMax(RaidUtility::CalcRaidStamina()))
        return Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, Header, IsFull);
    isViewStaminaRecoveryDialog = true;
    auto onDecision = [this, onRecovered = std::move(onRecovered)] {
        // Cleared before `onRecovered`, which may open this dialog again through
        // `OnDecideTargetMorva`. Clearing it afterwards would wipe out the flag of the new one.
        isViewStaminaRecoveryDialog = false;
        ShowRaidStamina();
        if (onRecovered) onRecovered();
    };
    StaminaRecoveryDialogSceneScript::ShowDialog(StaminaRecoveryDialogSceneScript::RaidStamina, SceneId, this, onDecision,
                                                 [this] { isViewStaminaRecoveryDialog = false; });
}

// Stamina is looked at first, and if there is some, the missing thing is taken to be the cores.
void RaidTopSceneScript::TellWhatIsMissing() {
    if (RaidUtility::CalcRaidStamina() < 1) return OpenRaidStaminaRecoveryDialog();
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::UIMorvaErrorDialogShortageMorvaCore,
                                                 MsgId::UIMorvaErrorDialogShortageMorvaCoreMessage);
}

void RaidTopSceneScript::OpenMorvaSituation(const NwoRaidPlateInfo& plate) {
    auto* situation = Global::sceneController().FindSceneBase<MorvaSituationSceneScript>(SCENES::MorvaSituation);
    // Leaves before anything is hidden, since without the forecast no `onBack` would come to show
    // it again.
    if (!situation) return;
    auto show = [this](bool isShown) {
        openedDetail = !isShown;  // the end of the event waits
        SetActiveRegisterChilds(isShown);
        if (auto* menu = UICommonController::Instance().GetAs<CommonGlobalMenuSceneScript>()) menu->SetActive(isShown);
    };
    show(false);
    situation->host = {};
    situation->host.owner = this;
    situation->host.onBack = [show] { show(true); };
    situation->host.titleTableId = GetTitle();
    situation->SetRaidSituation(plate, true);
}

// A gacha named by the answer goes before the shops. Next comes the crest exchange, when there are
// no missions or only weekly ones, and then the shop of the event. Without a shop id the press
// does nothing.
void RaidTopSceneScript::ChangeShopScene() {
    const auto& reply = eventInfo->response->replace;
    if (reply.event_gacha_id) return GachaRoot::ChangeGachaScene(reply.event_gacha_id, 0, false);
    const bool isEventOver = !reply.special_mission_list.present || reply.is_weekly_mission;
    if (isEventOver) ShopScene::ChangeScene(ShopProductType::ExchangeCrest, -1, false);
    else if (reply.event_shop_id) ShopScene::ChangeScene(ShopProductType::ExchangeEvent, int32_t(reply.event_shop_id), false);
}

// --- What lies over it, and below

std::shared_ptr<Data::PartyMember> RaidTopSceneScript::GetPartyMemberForDetail(int duplicateIndex) {
    return quickBattle->partySelect->GetPartyMemberForDetail(duplicateIndex);
}

// Sets `openedDetail` before the detail opens, so presses and the reload are held back meanwhile.
// `ClosedDetail` undoes each step and has to follow, or the screen stays hidden.
bool RaidTopSceneScript::RequestOpenDetail(std::function<void()> openDetail) {
    openedDetail = true;
    SetActiveRegisterChilds(false);
    if (RaidCommonSceneScript* header = RaidCommonSceneScript::Find()) header->Close();
    openDetail();
    return true;
}

void RaidTopSceneScript::ClosedDetail() {
    openedDetail = false;
    SetActiveRegisterChilds(true);
    if (RaidCommonSceneScript* header = RaidCommonSceneScript::Find()) header->Open(RaidCommonSceneScript::Type::Top);
    OpenTitle();
    quickBattle->partySelect->UpdateZenbelData();
}

BottomMenuTabs RaidTopSceneScript::CreateBottomMenuTabSetting() {
    return IsQuickBattle() ? nullptr : RaidSceneBase::CreateBottomMenuTabSetting();
}

// Asked before presses are delivered, before the reload, and before the back key closes the quick
// battle.
bool RaidTopSceneScript::CanLeave() const { return isSettled && !isViewStaminaRecoveryDialog && !(quickBattle && quickBattle->IsBusy()); }

void RaidTopSceneScript::OnBackEvent() {
    // With the quick battle open, the back key closes only that, and does nothing while the screen
    // is busy.
    if (!IsQuickBattle()) RaidSceneBase::OnBackEvent();
    else if (CanLeave()) quickBattle->Close();
}

}  // namespace Orvane
