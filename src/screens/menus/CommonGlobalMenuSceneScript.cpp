/*
 * Keeps the panel of the global menu in step with the server and turns presses on it into screen
 * changes. A notice on request and a poll on a timer fetch the state; ApplyReply hands both kinds
 * of answer to the session, the local data and the panel. On the way, the notice methods store
 * what the press handlers read later, such as canEnterRaid or gachaDecorationGachaId.
 * `pollingInterval` is the countdown that both requests share: their answers and failures set it
 * again, and at 0 no poll starts by itself. The panel must exist before the update methods run, as
 * they use it unchecked.
 */
#include "screens/menus/CommonGlobalMenuSceneScript.h"
#include "screens/camp/CampSceneScript.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/SceneController.h"
#include "data/DataUtility.h"
#include "data/GeneralUtility.h"
#include "data/GlobalGranWarsData.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/LoginData.h"
#include "data/Temporary.h"
#include "engine/World.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/Home.h"
#include "screens/boot/TransitionUtility.h"
#include "screens/customize/CharacterCustomizeSceneScript.h"
#include "screens/gacha/GachaRoot.h"
#include "screens/menus/CommonMenuMain.h"
#include "screens/menus/UICommonController.h"
#include "screens/quest/QuestUtility.h"
#include "screens/shop/Shop.h"
#include "tables/Accessor.h"
#include "tables/Scenes.h"
#include "tables/System.h"
#include "tables/UI.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

SCENE_SCRIPT(CommonGlobalMenuSceneScript);

using RaidButton = CommonMenuMain::RaidButtonState;
using RodButton = CommonMenuMain::RodButtonState;

// The wait after a failure, or after an answer that brings no usable data; otherwise the server
// names its own.
constexpr float POLLING_INTERVAL = 300;

static void Refuse(int headerMessageId, int bodyMessageId, CommonDialogType type = CommonDialogType::ButtonClose) {
    Global::dialogManger().OpenDialogByMessageId(type, headerMessageId, bodyMessageId);
}

void CommonGlobalMenuSceneScript::OnInitialize() {
    UIGlobalMenu = std::make_shared<CommonMenuMain>(*this);
    UIGlobalMenu->Initialize();
    // No answer has come yet, so the buttons start from the maintenance list that the session
    // already holds.
    UpdateMaintenance();
    const uint32_t current = Global::sceneController().currentSceneId;
    if (current != SCENES::Home && current != SCENES::Battle) StartApiHomeNotice();  // the home screen asks by itself
}

void CommonGlobalMenuSceneScript::OnUpdate() {
    if (!UIGlobalMenu) return;
    UIGlobalMenu->Update(GetWorld().deltaTime);
    UpdatePolling(GetWorld().deltaTime);
    if (canEnterRaid) UIGlobalMenu->UpdateRaidStamina(RaidUtility::CalcRaidStamina());
}

// Where it is seen.

namespace {

// Bits of statusFlag: 6 sets both, 0 sets neither.
enum { IsOpened = 2, KeepsActive = 4 };

// An empty result means that the table has no row for the screen, which differs from a row whose
// flag is 0: for the latter IsClose is true and IsOpen is false.
std::optional<uint32_t> GetStatusFlag(uint32_t sceneId) {
    for (const UICOMMONGLOBALMENUSETTINGS& row : Accessor::UICommonGlobalMenuSettings)
        if (row.visibleSceneId == sceneId) return row.statusFlag;
    return {};
}

}  // namespace

bool CommonGlobalMenuSceneScript::IsActive(uint32_t id) const {
    const auto flag = GetStatusFlag(id);
    // With KeepsActive, the menu stays as it is, so the answer is whether its object is active
    // now. Without that bit, having a row is enough.
    return flag && (!(*flag & KeepsActive) || GetSceneObject()->IsActive());
}
bool CommonGlobalMenuSceneScript::IsOpen(uint32_t id) const { return GetStatusFlag(id).value_or(0) & IsOpened; }
bool CommonGlobalMenuSceneScript::IsClose(uint32_t id) const { return GetStatusFlag(id).has_value(); }

void CommonGlobalMenuSceneScript::Open(uint32_t id, Callback onOpened) {
    // Remembered so that TransitionScene can tell this screen when a press is about to leave it.
    if (auto* screen = Global::sceneController().FindSceneBase<UISceneBase>(id)) screens[id] = screen;
    SetActive(true);  // the first time, this makes the panel
    if (UIGlobalMenu) UIGlobalMenu->Open(Owner::Nobody(), std::move(onOpened));
    else if (onOpened) onOpened();
}

void CommonGlobalMenuSceneScript::Close(uint32_t, Callback onClosed) {
    if (UIGlobalMenu) UIGlobalMenu->Close(Owner::Nobody(), std::move(onClosed));
    else if (onClosed) onClosed();
}

void CommonGlobalMenuSceneScript::Release() {
    externalPressCallbackDict.clear();
    screens.clear();
}

void CommonGlobalMenuSceneScript::Destroy() {
    Release();
    // The member is emptied before the panel is released, so whatever runs during the release
    // already finds no panel here.
    if (auto panel = std::exchange(UIGlobalMenu, nullptr)) panel->Release();
}

void CommonGlobalMenuSceneScript::SetButtonEnabled(bool enabled) {
    if (UIGlobalMenu) UIGlobalMenu->SetButtonEnabled(enabled);
}
bool CommonGlobalMenuSceneScript::IsMenuOpened() const { return UIGlobalMenu && UIGlobalMenu->IsShowAnimationEnd(); }

// Notices and polls.

void CommonGlobalMenuSceneScript::StartApiHomeNotice(Owner owner, std::function<void(const ApiHomeNotice&)> onFinished) {
    // UpdateGachaButtonInfo writes this only when it has an id, so the old one must be cleared
    // here or it would outlive the answer that drops it.
    gachaDecorationGachaId = 0;
    if (onFinished) onNoticeFinished.Add(std::move(owner), std::move(onFinished));
    // A call while a notice is on its way sends nothing, but its callback has joined the list: two
    // calls in a row make one request and both get its answer.
    if (std::exchange(isNoticeSent, true)) return;
    const Data::Temporary& temporary = *Global::localData().temporary;
    ApiHomeNotice api;
    api.request.is_tutorial = DataUtility::IsTutorial();
    // Reports the promotions that the player has already been shown. The list is marked as present
    // even when it turns out empty; ApplyReply empties the local one after a successful answer.
    if (temporary.isPlayCharacterPromation && temporary.characterPromotionList != nullptr) {
        api.request.readed_character_promotion_id_list.present = true;
        for (const auto& promotion : temporary.characterPromotionList)
            api.request.readed_character_promotion_id_list.push_back(promotion.uid);
    }
    auto finish = [this](const ApiHomeNotice& done) {
        // Lowered before the callbacks run, so that one of them can ask for a new notice.
        isNoticeSent = false;
        onNoticeFinished.Take()(done);
    };
    Global::networkManager().Connect(
        api, this,
        [this, finish](ApiHomeNotice& done) {
            ApplyReply(done);
            finish(done);
        },
        [this, finish] {
            pollingInterval = POLLING_INTERVAL;
            // Those who wait are called on failure too, with an empty notice, so they must check
            // for a response before they use it.
            finish(ApiHomeNotice());
        });
}

void CommonGlobalMenuSceneScript::SetHomePollingCallback(Owner owner, std::function<void()> onFinished) {
    // There is one place for this callback: a new one replaces the last, and an empty function
    // just removes it.
    onPollingFinished.Clear();
    if (onFinished) onPollingFinished.Add(std::move(owner), std::move(onFinished));
}

void CommonGlobalMenuSceneScript::SetApiHomePollingActiveImpl(bool isActive, std::string_view key) {
    // The old entry goes first, so a key stands in the list at most once: two stops under one key
    // are undone by a single start.
    std::erase(pollingActiveCheckList, key);
    if (!isActive) pollingActiveCheckList.emplace_back(key);
}

void CommonGlobalMenuSceneScript::UpdatePolling(float deltaTime) {
    // An interval of 0 also means that a poll is on its way. Without that check, a request would
    // be tried in every frame until the answer came.
    if (!IsApiHomePollingActive() || pollingInterval <= 0 || DataUtility::IsTutorial()) return;
    pollingInterval -= deltaTime;
    if (pollingInterval <= 0) RequestApiHomePolling();
}

void CommonGlobalMenuSceneScript::RequestApiHomePolling() {
    // Holds the countdown until the answer or the failure sets it again. It is also done when a
    // poll is already under way, as that one will do so.
    pollingInterval = 0;
    if (Global::networkManager().HasRequestApi<ApiHomePolling>()) return;
    gachaDecorationGachaId = 0;
    Global::networkManager().Connect(
        ApiHomePolling(), this,
        [this](ApiHomePolling& done) {
            ApplyReply(done);
            onPollingFinished();
        },
        [this] {
            pollingInterval = POLLING_INTERVAL;
            onPollingFinished();
        });
}

bool CommonGlobalMenuSceneScript::ViewNextGachaButtonInfo() {
    // With a poll on its way or the countdown stopped, nothing is changed and the caller is told
    // so.
    if (pollingInterval <= 0) return false;
    UpdateGachaButtonInfo({}, {});
    // Clears the button's decoration now and lets UpdatePolling ask for the next one shortly,
    // instead of after the rest of the interval.
    pollingInterval = 1;
    return true;
}

template <class Api>
void CommonGlobalMenuSceneScript::ApplyReply(const Api& api) {
    constexpr bool isNotice = std::is_same_v<Api, ApiHomeNotice>;
    // Set before the checks, so that an answer without usable data does not end the polling.
    pollingInterval = POLLING_INTERVAL;
    // The panel is checked as well, because Destroy may have run while the request was on its way.
    if (api.Result() != Api::SUCCESS || !api.response || !api.response->replace.present || !UIGlobalMenu) return;
    const auto& reply = api.response->replace;
    GlobalData& session = GlobalData::Instance();
    Data::LocalData& local = Global::localData();

    session.maintenance_service_list = reply.maintenance_service_list;
    session.mutual_follow_profile_id_list = reply.mutual_follow_profile_id_list;
    session.isUpdateOpenBoxGachaSet = reply.is_update_open_box_gacha_set;
    local.temporary->shopNoticeDailyExchange = reply.shop_notice;
    // These fields come with the notice alone; the branch is chosen at compile time, so the reply
    // to a poll need not have them.
    if constexpr (isNotice) {
        Global::ApplyBoostInfoByApiHomeNotice(api);
        local.ApplyNwoFirstNoticeList(reply.first_notice_list);
        if (local.temporary->isPlayCharacterPromation) local.temporary->characterPromotionList = {};  // told
        session.board_mission_notice_list = reply.board_mission_notice_list;
    } else {
        Global::ApplyBoostInfoByApiHomePolling(api);
    }
    // Takes the place of the default set above. A value of 0 or less stops the countdown until
    // another request sets it.
    pollingInterval = float(reply.polling_interval);

    // The session's maintenance list must be stored by now: this call and the raid and gacha
    // updates below read it through IsRunning.
    UpdateMaintenance();
    UpdateRaidNotice(reply.raid, reply.raid_battle_special);
    UpdateRodNotice(reply.rod);
    UpdateAntNotice(reply.ant);
    UpdateZenbelNotice(reply.zenbel);
    UIGlobalMenu->UpdateGuildButton(session.IsUnlockFlag(SYSTEMRELEASEFLAG::ReleaseGuild), reply.last_season_guild_mission_reward_exists);
    UIGlobalMenu->UpdateSpecialQuestLinkButton();
    UIGlobalMenu->UpdateBoostInfo();
    if (IsRunning(Service::Gacha)) UpdateGachaButtonInfo(reply.gacha_decoration, reply.limited_gacha_list);
    else UpdateGachaButtonInfo({}, {});
    UIGlobalMenu->UpdateShopButton(reply.shop_notice, reply.shop_decoration_id);
    UIGlobalMenu->SetGlobalMenuBanner(reply.global_menu_banner_list);
}

bool CommonGlobalMenuSceneScript::IsRunning(Service service) {
    // The list names the services that are down, so with an empty list everything runs.
    return std::ranges::count(GlobalData::Instance().maintenance_service_list, uint32_t(service)) == 0;
}

void CommonGlobalMenuSceneScript::UpdateMaintenance() { UIGlobalMenu->SetServices(IsRunning(Service::Shop), IsRunning(Service::Gacha)); }

constexpr int32_t Aggregating = 1;  // the state of an event whose results are being counted

void CommonGlobalMenuSceneScript::UpdateRaidNotice(const Maybe<NwoRaidNotice>& notice, bool isSpecialMission) {
    // Without an event the state is -1, because 0 is a real state that OnPressMorvaButton acts on.
    raidEventState = notice.present ? notice.event_state : -1;
    canEnterRaid = GlobalData::Instance().IsUnlockFlag(SYSTEMRELEASEFLAG::ReleaseRaid) && IsRunning(Service::Raid) && notice.present &&
                   notice.event_state != Aggregating;
    const RaidButton state = canEnterRaid ? (isSpecialMission ? RaidButton::EnableSpecial : RaidButton::Enable)
                                          : (isSpecialMission ? RaidButton::DisableSpecial : RaidButton::Disable);
    // The mark for results does not depend on canEnterRaid, so it can be seen while entry is
    // closed.
    UIGlobalMenu->SetRaidButtonState(state, notice.present && (notice.flg_creator_result > 0 || notice.flg_ranking_result > 0));
}

void CommonGlobalMenuSceneScript::UpdateRodNotice(const Maybe<NwoRodNotice>& notice) {
    RodButton state = RodButton::Invisible;
    if (notice.present && GlobalData::Instance().IsUnlockFlag(SYSTEMRELEASEFLAG::ReleaseGuild)) {
        const bool isMember = !Global::localData().GetParticipatingGuilDataList().empty();
        // One who is in no guild gets Preparation whatever the state: in state 3 a member sees
        // Battle, others Preparation. A member's state outside 0 to 4 leaves both the button and
        // canEnterRod as they were.
        if (!isMember || notice.event_state == 1 || notice.event_state == 2) state = RodButton::Preparation;
        else if (notice.event_state == 0) state = RodButton::Unopen;
        else if (notice.event_state == 3 || notice.event_state == 4) state = RodButton::Battle;
        else return;
    }
    // Unopen is visible but cannot be entered; a press on it gets the dialog in OnPressRodButton.
    canEnterRod = state == RodButton::Preparation || state == RodButton::Battle;
    UIGlobalMenu->SetRodButtonState(state, canEnterRod && notice.season_battle_number != 0);
}

void CommonGlobalMenuSceneScript::UpdateAntNotice(const Maybe<NwoAntNotice>& notice) {
    const bool isReleased = notice.present && GlobalData::Instance().IsUnlockFlag(SYSTEMRELEASEFLAG::ReleaseAnt);
    if (isReleased) Global::localData().antData.isAntSP = notice.is_sp;
    canEnterAnt = isReleased && notice.event_state != Aggregating;
    if (!canEnterAnt) return UIGlobalMenu->SetAntButton(false, 0, false, false);
    // A battle stage other than 0 is enough even without stamina: stamina 0 with stage 2 still
    // gives true.
    const bool canFight = GlobalData::Instance().user_data.ant_stamina != 0 || notice.battle_stage != 0;
    UIGlobalMenu->SetAntButton(true, notice.battle_stage, canFight, notice.is_receiptable_reward);
}

void CommonGlobalMenuSceneScript::UpdateZenbelNotice(const Maybe<NwoZenbelNotice>& notice) {
    // One of the three reasons is enough. The result goes through the local data, so it must be
    // stored before the button is refreshed.
    Global::localData().temporary->zenbelRoomButtonNotice =
        notice.present && GlobalData::Instance().IsUnlockFlag(SYSTEMRELEASEFLAG::ReleaseZenbel) &&
        (notice.is_food_shortage || notice.is_level_up || notice.is_special_ability_upgrade);
    UIGlobalMenu->UpdateZenbelRoomButton();
}

void CommonGlobalMenuSceneScript::UpdateGachaButtonInfo(const NwoGachaDecoration& decoration, const List<NwoGachaParam>& limitedGachaList) {
    const uint32_t limited =
        UIGlobalMenu->UpdateGachaButtonInfo(decoration.gacha_decoration_id, decoration.show_gacha_new_mark, limitedGachaList);
    // A limited gacha goes before the decorated one. When both ids are 0 the stored id stays,
    // which is why the requests clear it before they are sent.
    if (limited) gachaDecorationGachaId = limited;
    else if (decoration.gacha_id) gachaDecorationGachaId = decoration.gacha_id;
}

// Presses.

void CommonGlobalMenuSceneScript::TransitionScene(uint32_t nextSceneId, std::function<void()> change) {
    if (!change) change = [nextSceneId] { Global::transitionController().ChangeScene(nextSceneId); };
    // Asked before anything is touched, so a refused change leaves the quest data and the screens
    // alone.
    if (!Global::transitionController().CanChangeTo(nextSceneId)) return;
    QuestUtility::RefleshTemporaryQuestData(false);  // also when its battle was being prepared
    // Goes over a copy, since a listener may lead to a change of `screens`. Screens that do not
    // implement the interface, or are gone, are passed over.
    for (const auto& [id, screen] : std::map(screens))
        if (auto* listener = dynamic_cast<ICommonGlobalMenu*>(screen.Get())) listener->OnPressTransition();
    UICommonController::Instance().LeaveScreen(nextSceneId, std::move(change));
}

// True means that the press is refused and the player has been told, so the caller has nothing
// left to do but return.
bool CommonGlobalMenuSceneScript::RefuseUnreleased(uint32_t releaseFlag) const {
    if (GlobalData::Instance().IsUnlockFlag(int32_t(releaseFlag))) return false;
    QuestUtility::ShowNotSystemReleasedDialog(releaseFlag);
    return true;
}

void CommonGlobalMenuSceneScript::OnPressButton(MenuType menuType, uint32_t option) {
    // The whole set is taken out before any callback runs. Each registration thus lasts for one
    // press, also when another button was pressed, and a callback can register anew for the next.
    auto external = std::exchange(externalPressCallbackDict, {});
    for (uint32_t type : {uint32_t(All), uint32_t(menuType)})
        if (auto found = external.find(type); found != external.end() && found->second) found->second(option);

    auto openQuests = [] { TransitionUtility::ChangeQuestScene(TransitionController::TipsFade); };
    switch (menuType) {
        case QuestTop:
            // Restores the saved tab before the quest screen is opened. The menu types passed to
            // TransitionScene serve as scene ids as well.
            Global::localData().temporary->selectedQuestTabIndex = Data::LocalSave::GetInt(Data::LocalSaveKey::QuestTopTabIndex);
            return TransitionScene(QuestTop, openQuests);
        // The check is made for the home screen, but the change itself goes to HomeNavi.
        case HomeTop: return TransitionScene(HomeTop, [] { Global::transitionController().ChangeScene(SCENES::HomeNavi); });
        // The default change carries just a scene id, so the page to start on has to be left with
        // the target screen beforehand.
        case TeamTop: CharacterCustomizeSceneScript::SetStartPageType(CustomizePage::Party); return TransitionScene(TeamTop);
        case CampTop: CampSceneScript::SetStartPage(CampPage::Top); return TransitionScene(CampTop);
        case GachaTop:
            if (!IsRunning(Service::Gacha))
                return Refuse(MsgId::ServiceStopHeader, MsgId::ServiceStopGacha, CommonDialogType::ButtonDecide);
            // The id is copied at the press, because a later request may clear or replace the
            // member before the change runs.
            return TransitionScene(GachaTop, [id = gachaDecorationGachaId] { GachaRoot::ChangeGachaScene(id, 0, true); });
        case ShopTop:
            if (!IsRunning(Service::Shop)) return Refuse(MsgId::ServiceStopHeader, MsgId::ServiceStopShop, CommonDialogType::ButtonDecide);
            // Without an option the shop opens in its plain way; otherwise the option is a product
            // type.
            if (option == 0) return TransitionScene(ShopTop);
            return TransitionScene(ShopTop, [type = ShopProductType(option)] {
                // The recommendation dialog is no list of products, so the shop is opened without
                // a type and told by the last argument to show it.
                const bool recommends = type == ShopProductType::RecommendDialog;
                ShopScene::ChangeScene(recommends ? ShopProductType::None : type, -1, recommends);
            });
        case GranWarsTop:
            if (RefuseUnreleased(SYSTEMRELEASEFLAG::ReleaseGranWars)) return;
            if (!IsRunning(Service::GranWars))
                return Refuse(MsgId::ServiceStopHeader, MsgId::ServiceStopGvG, CommonDialogType::ButtonDecide);
            // The reasons are checked in turn, release, maintenance and period, so the player is
            // told the first one that applies.
            if (Global::localData().dataGranWars->period != Data::GlobalGranWarsData::PeriodNone) return TransitionScene(GranWarsTop);
            return Refuse(MsgId::GranwarsDialogOutPhaseTitle, MsgId::GranWarsDialogFailOutOfTerm);
        case GuildTop: return OnPressGuildButton();
        case AntTop: return OnPressAntButton();
        case ZenbelRoomTop: return OnPressZenbelRoomButton();
        case MorvaTop: return OnPressMorvaButton();
        case RodTop: return OnPressRodButton();
        case SpcialQuestLink:
            if (spcialQuestLinkEventId == 0) return;
            // The event is selected only when this callback runs. Its id is copied, as the member
            // may hold another by then.
            return QuestUtility::MoveToSpecialQuestList(spcialQuestLinkEventId, this, [this, id = spcialQuestLinkEventId, openQuests] {
                Global::localData().temporary->selectedEventId = id;
                TransitionScene(QuestTop, openQuests);
            });
        case WikiLink: return GeneralUtility::OpenBrowser(GlobalData::Instance().weburl_wiki);
        case ShopRecommendDialog: return ShopRecommendDialog::OpenDialog({});
        case All: return;
    }
}

void CommonGlobalMenuSceneScript::OnPressGuildButton(uint32_t) {
    if (!RefuseUnreleased(SYSTEMRELEASEFLAG::ReleaseGuild)) TransitionScene(GuildTop);
}

void CommonGlobalMenuSceneScript::OnPressZenbelRoomButton(uint32_t) {
    if (!RefuseUnreleased(SYSTEMRELEASEFLAG::ReleaseZenbel)) TransitionScene(ZenbelRoomTop);
}

void CommonGlobalMenuSceneScript::OnPressAntButton(uint32_t) {
    if (RefuseUnreleased(SYSTEMRELEASEFLAG::ReleaseAnt)) return;
    if (!IsRunning(Service::Ant)) return Refuse(MsgId::ServiceStopHeader, MsgId::ServiceStopAnt);
    // Also reached while no notice about the event has come, since canEnterAnt needs one.
    if (!canEnterAnt) return Refuse(MsgId::GlobalMenuAntAggregateHeader, MsgId::GlobalMenuAntAggregate);
    TransitionScene(AntTop);
}

void CommonGlobalMenuSceneScript::OnPressMorvaButton(uint32_t) {
    // canEnterRaid already includes the release and the service. The checks further down just find
    // out which reason for the refusal to give.
    if (canEnterRaid) {
        // The state is copied at the press, so a reply that comes before the change runs cannot
        // alter where it leads.
        return TransitionScene(MorvaTop, [state = raidEventState] {
            if (state == 0 || state == 2) Global::transitionController().ChangeScene(SCENES::RaidTop);
        });
    }
    if (RefuseUnreleased(SYSTEMRELEASEFLAG::ReleaseRaid)) return;
    if (IsRunning(Service::Raid)) Refuse(MsgId::GlobalMenuRaidAggregateHeader, MsgId::GlobalMenuRaidAggregate);
    else Refuse(MsgId::ServiceStopHeader, MsgId::ServiceStopRaid);
}

// It opens later than the guilds, and says when.
void CommonGlobalMenuSceneScript::OnPressRodButton(uint32_t) {
    if (canEnterRod) TransitionScene(RodTop);
    else Refuse(MsgId::UIRodMaintenanceTitle, MsgId::UIRodMaintenanceMessage);
}

}  // namespace Orvane
