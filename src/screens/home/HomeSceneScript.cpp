/*
 * Runs the home screen from its loading to its leaving. OnUpdate asks the server for the news as
 * soon as the global menu exists; the entry waits for that reply, and OnInEventPost then turns on
 * input, the favourites, the back key and the notices. OnOutEventPre takes back what would outlast
 * the screen. startupApiState gates the start, isLeaving keeps late replies from opening a mission
 * board, and the board data is shared through GlobalData.
 */
#include "screens/home/HomeSceneScript.h"

#include "battle_view/FontManager.h"
#include "chat/SkyledgeChatController.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/Owned.h"
#include "core/Promised.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/AchievementProgressManager.h"
#include "data/Character.h"
#include "data/GlobalGranWarsData.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "engine/Http.h"
#include "engine/ui/Graphics.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/Board.h"
#include "net/api/Home.h"
#include "scenes/Home.h"
#include "screens/common/WebViewDialogSceneScript.h"
#include "screens/friend/OwnProfile.h"
#include "screens/home/HomeMissionDialogSceneScript.h"
#include "screens/home/HomeNotices.h"
#include "screens/home/HomeParts.h"
#include "screens/menus/UICommonController.h"
#include "tables/Scenes.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/event/EventSystemController.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::Home;

SCENE_SCRIPT(HomeSceneScript);

// Input is switched off and on again under this one key, so both calls must use it.
constexpr std::string_view InputKey = "HomeSceneScript";

HomeSceneScript::HomeSceneScript() = default;
HomeSceneScript::~HomeSceneScript() = default;

// Null while the menu is not loaded, so callers check the result before they use it.
CommonGlobalMenuSceneScript* HomeSceneScript::globalMenu() const {
    return UICommonController::Instance().GetAs<CommonGlobalMenuSceneScript>();
}
ActiveCharacterSceneScript* HomeSceneScript::activeCharacter() const {
    return Global::sceneController().FindSceneBase<ActiveCharacterSceneScript>(SCENES::ActiveCharacter);
}

// Coming.

void HomeSceneScript::OnPreAwake() {
    Needs({SCENES::ActiveCharacter, SCENES::WebViewDialog});
    Global::achievementProgressManager().LoadSceneOnce();
}

// The parts must exist before the startup reply, because ApplyNotice uses the banner and the
// badges. The notices are only created here; they start in OnInEventPost.
void HomeSceneScript::OnInitialize() {
    Global::fontManager().RequestFontMaterialLoad();
    subMenu = std::make_shared<HomeStateSubMenu>(*this);
    subMenu->Initialize();
    banner = std::make_shared<HomeBanner>(*this);
    bg = std::make_shared<HomeBg>(*this);
    notices = std::make_shared<HomeNotices>(*this);
    // Draws the boards from what the session already holds; ApplyNotice draws them again after the
    // reply.
    SetupMissionBoardButton();

    using namespace BOARDENUMERATION;
    OnClick(Btn_IconWelcome_BtnWelcome, [this] { OnPressMissionBoard(BoardTypeWelcome); });
    OnClick(Btn_IconComeback_BtnComeback, [this] { OnPressMissionBoard(BoardTypeComeback); });
    OnClick(Btn_IconMission_BtnMission, [this] { OnPressMissionBoard(BoardTypeLimited); });
    eventDistributor.AddListenerById(Canvas_uiHome01, [this](UIEvent& event) {
        if (event.eventType == UIEventType::BackKey) OnBackKey();
    });
}

// While the state is Wait, the request is tried again in each frame, since the global menu may not
// be there yet. The banner, the background and the notices stand still until the state is
// Completed.
void HomeSceneScript::OnUpdate() {
    if (startupApiState == StartupApiState::Wait) OnBeginTransactionStartupApi();
    if (startupApiState == StartupApiState::Completed) {
        banner->Update(GetWorld().deltaTime);
        bg->Update(0);
        notices->Update();
    }
    CheckFriendChatNotify();
    RestWhileUntouched();
}

// Here players leave the device lying. The air and the heroes' breath look the same at half the rate, for half the power.
void HomeSceneScript::RestWhileUntouched() {
    constexpr float Patience = 3;
    const bool isUsed = isLeaving || EventSystemController::Instance().TouchCount() > 0;
    // Leaving counts as use, so the last call from OnOutEventPre sets the full rate again.
    untouched = isUsed ? 0 : untouched + GetWorld().deltaTime;
    // The rate is worked out from Screen() and not from its last value, so it is halved once and
    // does not keep shrinking: 60 stays 60 below three seconds and is 30 from then on.
    GetScreen(GetWorld()).frameRate = Screen().frameRate / (untouched < Patience ? 1 : 2);
}

// The menus, which stay over many screens, come by themselves.
bool HomeSceneScript::IsInEventStart() {
    // The entry waits for these three scenes as well as for the reply. OnInEventPost would skip
    // its menu setup if the global menu were missing.
    constexpr std::array Menus{SCENES::CommonHeader, SCENES::CommonGlobalMenu, SCENES::AchievementProgress};
    return std::ranges::all_of(Menus, [this](uint32_t id) { return IsSceneScriptAvailable(id); }) &&
           startupApiState == StartupApiState::Completed;
}

// Touches are ignored during the entry animation; OnInEventPost lifts this.
void HomeSceneScript::OnInEventPreStart() { EventSystemController::Instance().SetEnabled(false, InputKey); }

void HomeSceneScript::OnInEventPost() {
    isLeaving = false;  // a change from here to here enters the same screen again
    EventSystemController::Instance().SetEnabled(true, InputKey);
    if (CommonGlobalMenuSceneScript* menu = globalMenu()) {
        // The menu's buttons stay off until ShowFavorite has counted both favourites, or until
        // someone calls SetCommonGlobalMenuButtonEnabled.
        menu->SetButtonEnabled(false);
        // Each home polling starts the scan for unread friend messages from the first friend
        // again. OnOutEventPre must remove this callback, as it holds a bare pointer to the
        // screen.
        menu->SetHomePollingCallback(this, [this] { RestCheckFriendChatNotify(); });
    }
    SetActiveCharacter(true);
    backKeys.Add(GetElement(Canvas_uiHome01));
    // Started after the menu and the favourites are set up, because the notices may open things
    // over them.
    notices->Start();
    GetElement(AnimGrp_uicomBgSet01_HomeBg).PlayAnimation("In");
}

// What the server tells first.

void HomeSceneScript::OnBeginTransactionStartupApi() {
    CommonGlobalMenuSceneScript* menu = globalMenu();
    // The state stays Wait here, so the next frame tries again.
    if (!menu || !menu->UIGlobalMenu) return;
    // Set before the call, so that later frames do not send a second request.
    startupApiState = StartupApiState::Called;
    menu->StartApiHomeNotice(this, [this](const ApiHomeNotice& reply) {
        // Completed even if the reply turns out to carry no news, since the entry waits for this
        // state.
        startupApiState = StartupApiState::Completed;
        ApplyNotice(reply);
    });
}

void HomeSceneScript::ApplyNotice(const ApiHomeNotice& reply) {
    // Without a news record the screen keeps what OnInitialize has set up.
    if (!reply.response || !reply.response->replace.present) return;
    const ApiHomeNotice::Replace& news = reply.response->replace;
    banner->Setup(news.banner_list);
    RestCheckFriendChatNotify();
    if (news.sidemenu.is_achievement_completed) ShowBadge(Img_MenuSub03_Iconexclamation, AnimGrp_MenuSub03_Iconexclamation);
    if (news.sidemenu.can_receive_present) ShowBadge(Img_MenuSub04_Iconexclamation, AnimGrp_MenuSub04_Iconexclamation);
    SetupDailyIcon(news.sidemenu);
    SetupMissionBoardButton();
    guildMissionRewardExists = news.guild_mission_reward_exists;
    Global::localData().dataGranWars->UpdateByNotice(news.granwars);
}

// Makes the badge visible first, then starts the animation on its own group.
void HomeSceneScript::ShowBadge(uint64_t badge, uint64_t animation) {
    GetElement(badge).SetActive(true);
    GetElement(animation).PlayAnimation("Wait");
}

static std::vector<Variable> CountOf(uint32_t number, uint32_t maximum) { return {{"Num", number}, {"MaxNum", maximum}}; }

// Three cases: 3 of 5 shows the first set with the count; 5 of 5 with the reward still to be
// received shows the second set; 5 of 5 with nothing left to receive hides the icon.
void HomeSceneScript::SetupDailyIcon(const NwoSidemenuNotice& notice) {
    const uint32_t done = notice.daily_acievement_progress, all = notice.daily_acievement_threshold;
    GetElement(Img_MenuSub03_IconDaily).SetActive(done != all || notice.can_receive_daily_achievement_allclear);
    GetElement(AnimGrp_BtnDaily_Set01).SetActive(done != all);
    GetElement(AnimGrp_BtnDaily_Set02).SetActive(done == all);
    GetElement(TxtLabel_Set01_DailyCount).SetMessageId(MsgId::UICommonNumSlashMaxNum, CountOf(done, all));
}

// The mission boards.

void HomeSceneScript::SetupMissionBoardButton() {
    using namespace BOARDENUMERATION;
    // One row per board: its type, which is also its index in the session's notice list, then the
    // elements of its button.
    constexpr struct {
        uint32_t type;
        uint64_t node, group, countSet, completeSet, count;
    } Buttons[] = {
        {BoardTypeWelcome, Node_BtnBoard_IconWelcome, AnimGrp_IconWelcome_BtnWelcome, CanvasGroup_BtnWelcome_Set01,
         CanvasGroup_BtnWelcome_Set02, TxtLabel_Set01_WelcomeCount},
        {BoardTypeComeback, Node_BtnBoard_IconComeback, AnimGrp_IconComeback_BtnComeback, CanvasGroup_BtnComeback_Set01,
         CanvasGroup_BtnComeback_Set02, TxtLabel_Set01_ComebackCount},
        {BoardTypeLimited, Node_BtnBoard_IconMission, AnimGrp_IconMission_BtnMission, CanvasGroup_BtnMission_Set01,
         CanvasGroup_BtnMission_Set02, TxtLabel_Set01_LimitedCount},
    };
    GlobalData& session = GlobalData::Instance();
    // ApplyBoard uses this object without a check, so it has to be created here, before a board
    // can be opened.
    if (!session.homeMissionData) session.homeMissionData = std::make_shared<HomeMissionAllDataList>();
    const auto& boards = session.board_mission_notice_list;
    for (const auto& button : Buttons) {
        // The server's list may be shorter than the highest type; a default notice then takes the
        // place of the entry, and nothing is read past the end.
        const NwoBoardMissionNotice board = button.type < boards.size() ? boards[button.type] : NwoBoardMissionNotice();
        const uint32_t done = board.board_mission_progress, all = board.board_mission_threshold;
        // A threshold of zero hides the button. This check also protects the subtraction below:
        // all is unsigned, and 0 - 1 would wrap to a huge number.
        const bool isShown = all != 0 && board.group_id != 0;
        GetElement(button.node).SetActive(isShown);
        if (!isShown) continue;
        session.homeMissionData->ApplyEventNotice(button.type, board.start_date, board.end_date);
        GetElement(button.group).PlayAnimation("Release");
        GetElement(button.group).GetAnimationController().Stop("Release");
        // With a threshold of 6, the label counts to 5. At 5 done it reads 5 of 5 and the count
        // set is still shown; at 6 the complete set replaces it.
        GetElement(button.countSet).SetActive(done < all);
        GetElement(button.completeSet).SetActive(done >= all);
        GetElement(button.count).SetMessageId(MsgId::UICommonNumSlashMaxNum, CountOf(done, all - 1));  // the last is the reward for all
    }
}

void HomeSceneScript::OnPressMissionBoard(uint32_t boardType) {
    const auto& boards = GlobalData::Instance().board_mission_notice_list;
    // The list is checked again at the press, and the flag keeps a second press from opening
    // another dialog while the first is loading or open.
    if (boardType < boards.size() && !isMissionDialogOpen) OpenHomeMissionDialog(boards[boardType].group_id, Owner::Nobody(), {}, false);
}

// Also when the home screen has gone meanwhile: a mission's button leads away from an open dialog.
static void ConfirmMissions(const std::vector<uint32_t>& missionIds, std::function<void()> onFinished) {
    // With nothing to confirm, no request is sent and the caller goes on at once. Otherwise
    // onFinished is passed for both outcomes of the request, so a failure does not stop the caller
    // either.
    if (missionIds.empty()) return onFinished();
    ApiBoardConfirmed api;
    api.request.board_mission_ids.assign(missionIds.begin(), missionIds.end());
    Global::networkManager().Connect(api, Owner::Nobody(), [onFinished](ApiBoardConfirmed&) { onFinished(); }, onFinished);
}

// Asks the server for the board, and lets ApplyBoard show it. The flag is set before the request
// and cleared when `finish` runs. Paths that show no board pass `finish` an empty list; a closed
// dialog passes the missions that were seen.
void HomeSceneScript::OpenHomeMissionDialog(uint32_t groupId, Owner owner, std::function<void()> onFinished, bool isRelease) {
    isMissionDialogOpen = true;
    using MissionIds = std::vector<uint32_t>;
    // The screen may be gone when this runs, so its member is touched only through the checked
    // reference. The flag is cleared before the confirmation is sent, so a board can be opened
    // again without waiting for the server.
    auto confirm = [this, self = Ref(this), onFinished = Owned(std::move(owner), std::move(onFinished))](const MissionIds& seen) {
        if (self) isMissionDialogOpen = false;
        ConfirmMissions(seen, onFinished);
    };
    const OnMissionsSeen finish = Promised(Owner::Nobody(), std::move(confirm), MissionIds());
    ApiBoardCurrentinfo api;
    api.request.board_type = int32_t(HomeMissionAllDataList::GetBoardType(groupId));
    Global::networkManager().Connect(
        api, this,
        [=, this, backKey = Global::inputBackKeyController().Hold()](ApiBoardCurrentinfo& reply) {
            if (reply.Result() == ApiCore::SUCCESS) return ApplyBoard(reply, groupId, isRelease, finish);
            if (reply.Result() != ApiBoardCurrentinfo::ERROR_BOARD_EXPIRE) return finish({});
            // An expired board is explained first; the button then changes the scene, so that home
            // is entered anew.
            Global::dialogManger().OpenDialogByMessageId(
                CommonDialogType::ButtonClose, MsgId::BoardMissionExpireErrorHeader, MsgId::BoardMissionExpireError, this,
                [finish](DialogButton) { Global::transitionController().ChangeScene(SCENES::HomeNavi); });
        },
        [finish] { finish({}); });
}

// Stores the reply in the session, picks the board to show, and collects what is new before the
// dialog opens. The callbacks carry their own copy of that list, so they do not depend on the
// board data later.
void HomeSceneScript::ApplyBoard(const ApiBoardCurrentinfo& reply, uint32_t groupId, bool isRelease, OnMissionsSeen finish) {
    HomeMissionAllDataList& boards = *GlobalData::Instance().homeMissionData;
    boards.ApplyEventinfo(reply);
    const HomeMissionPages pages = boards.GetPageDataList(HomeMissionAllDataList::GetBoardType(groupId));
    auto board = boards.GetDataList(groupId);
    if (!board && pages.Count() > 0) board = pages.begin()->second;  // the next event's, if the player has waited here
    // The player may have left while the request was under way; the caller is still told, with an
    // empty list.
    if (!board || isLeaving) return finish({});
    board->isHiddenReleased = isRelease;
    std::vector<uint32_t> seen;
    // Takes the new missions of all pages, not just of the one shown first: pages with 11, 12 and
    // with 21 give three ids to confirm.
    for (const auto& [number, page] : pages) std::ranges::copy(page->GetNewlyMissionIds(), std::back_inserter(seen));

    // The dialog can outlive this screen, hence the check before the buttons are redrawn.
    auto refresh = [this, self = Ref(this)] {
        if (self) SetupMissionBoardButton();
    };
    const HomeMissionCallbacks callbacks{
        .onClosed =
            [=] {
                finish(seen);
                // Comes after `finish`, which has already cleared the open flag.
                refresh();
            },
        .onAbort = [=] { ConfirmMissions(seen, [] {}); },
        .onClosedReleaseNotification = refresh,
    };
    // The paged dialog starts at the chosen board's page; a single page needs no paging.
    if (pages.Count() >= 2) HomeMissionDialogSceneScript::OpenHomeMissionPageDialog(board->pageNo, pages, callbacks);
    else HomeMissionDialogSceneScript::OpenHomeMissionDialog(board, callbacks);
}

// The buttons at the side, and the ways out.

void HomeSceneScript::OnPressNoticeButton() { ShowWebViewDialog({GlobalData::Instance().weburl_home_notice_button}); }
void HomeSceneScript::OnPressFriendButton() { TransSubScene(SCENES::Friend); }
void HomeSceneScript::OnPressAchievementButton() { TransSubScene(SCENES::Achievement); }
void HomeSceneScript::OnPressPresentBoxButton() { TransSubScene(SCENES::PresentBox); }

// The cleanup runs inside the callback given to LeaveScreen, and the side menu and favourites are
// closed before the scene changes. For the friend screen, the achievement progress scene is
// unloaded first.
void HomeSceneScript::TransSubScene(uint32_t transitionSceneId) {
    UICommonController::Instance().LeaveScreen(transitionSceneId, [this, transitionSceneId] {
        if (transitionSceneId == SCENES::Friend) Global::sceneController().UnloadScene(SCENES::AchievementProgress);
        OnPressTransition();
        Global::transitionController().ChangeScene(transitionSceneId);
    });
}

void HomeSceneScript::OnBackKey() {
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonDecidePrev, MsgId::UICommonConfirm,
                                                 MsgId::UICOmmonToTitleConfirmation, this, [](DialogButton button) {
                                                     // Other answers just close the question, and the
                                                     // player stays here.
                                                     if (button == DialogButton::Positive)
                                                         Global::transitionController().ResetScene(SCENES::Title);
                                                 });
}

void HomeSceneScript::SetCommonGlobalMenuButtonEnabled(bool enabled) {
    if (CommonGlobalMenuSceneScript* menu = globalMenu()) menu->SetButtonEnabled(enabled);
}

// onError belongs to the missing network alone: it runs when the player closes that message. If
// the web view scene is not found, the caller learns it from the return value and no callback
// follows.
bool HomeSceneScript::ShowWebViewDialog(const std::vector<std::string>& urls, std::function<void()> onError) {
    if (!Singleton<Http>::Instance().isNetworkReachable()) {
        Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::err_NOTICE_NOTREACHABLE_Header,
                                                     MsgId::err_NOTICE_NOTREACHABLE, this, {},
                                                     [onError = std::move(onError)](DialogButton) {
                                                         if (onError) onError();
                                                     });
        return false;
    }
    auto* dialog = Global::sceneController().FindSceneBase<WebViewDialogSceneScript>(SCENES::WebViewDialog);
    if (!dialog) return false;
    // The owner is set before the pages open, so the dialog knows from the start which screen it
    // belongs to.
    dialog->ownerSceneId = SceneId;
    dialog->OpenURLs(urls);
    return true;
}

bool HomeSceneScript::IsWebViewDialogClosed() const {
    const auto* dialog = Global::sceneController().FindSceneBase<WebViewDialogSceneScript>(SCENES::WebViewDialog);
    // A missing dialog counts as closed, so a caller that waits for the closing does not wait
    // forever.
    return !dialog || dialog->IsClosed();
}

// The player's favourites stand beside the menus.

void HomeSceneScript::SetActiveCharacter(bool active) {
    // The voice is stopped even if the character scene is gone, as it belongs to this screen.
    ActiveCharacterSceneScript* characters = activeCharacter();
    if (!active) communicationVoice.Stop();
    if (!characters) return;
    // Must be reset before the favourites are requested, because their callbacks count up from
    // here to two.
    favoritesArrived = 0;
    if (!active) {
        characters->OnClose();
        return characters->ReleaseInterface();
    }
    const NwoUserProfile profile = OwnProfile::Instance().Get();
    ShowFavorite(CharacterSide::Left, profile.first_favorite_user_character_id);
    ShowFavorite(CharacterSide::Right, profile.second_favorite_user_character_id);
    characters->RegisterInterface(this);
    characters->OnOpen();
}

// Call this only after checking that the character scene exists, as SetActiveCharacter does. An id
// without an owned character shows nothing and adds nothing to the count.
void HomeSceneScript::ShowFavorite(CharacterSide side, uint32_t serverId) {
    const auto character = Global::localData().GetOwnCharacter(int32_t(serverId));
    if (!character) return;
    activeCharacter()->OnCutInCharacter(side, character->uid, true, this, [this] {
        // Compares after counting, so the menu is enabled once per round, when the second
        // favourite has arrived.
        if (++favoritesArrived == 2) SetCommonGlobalMenuButtonEnabled(true);
    });
}

void HomeSceneScript::OnReaction(CharacterSide side, uint32_t characterUid) {
    // The scene is checked first, so no voice plays without it, and the character jumps only if
    // the voice did start.
    if (ActiveCharacterSceneScript* characters = activeCharacter(); characters && communicationVoice.Play(characterUid))
        characters->JumpUp(side);
}

// Friends who have written: one is asked for in each frame, until one has.

void HomeSceneScript::RestCheckFriendChatNotify() { checkedFriendChatNotify = 0; }

void HomeSceneScript::CheckFriendChatNotify() {
    const auto& friends = GlobalData::Instance().mutual_follow_profile_id_list;
    // While the friend list has not arrived, the position is kept and the scan begins later.
    if (!checkedFriendChatNotify || friends == nullptr) return;
    // With three friends, three frames ask for 0, 1 and 2, and the fourth ends the scan.
    if (*checkedFriendChatNotify >= friends.size()) return checkedFriendChatNotify.reset();
    SkyledgeChatController& chat = SkyledgeChatController::Instance();
    auto mark = [this](const SkyledgeChatController::Preview& room) {
        if (room.count < 1) return;
        // Ends the scan at the first friend with something unread; the badge does not tell who
        // wrote, so asking further would add nothing.
        checkedFriendChatNotify.reset();
        ShowBadge(Img_MenuSub02_Iconexclamation, AnimGrp_MenuSub02_Iconexclamation);
    };
    // The position moves on when the question is sent, not when it is answered, so the next frame
    // asks for the next friend.
    chat.GetMessageOneTime(chat.GetFriendChatRoomName(friends[(*checkedFriendChatNotify)++]), this, mark, chat.UnreadMessageOnly);
}

// Other screens over this one.

void HomeSceneScript::OnPressTransition() {
    subMenu->Close();
    SetActiveCharacter(false);
}

// Undoes OnPressTransition and reopens the global menu for this scene. The favourites are
// requested again from the start.
void HomeSceneScript::OnPressReturnButton() {
    if (CommonGlobalMenuSceneScript* menu = globalMenu()) menu->Open(SceneId);
    subMenu->Open();
    SetActiveCharacter(true);
}

// Static, since details can also be opened where no home screen is loaded; each part is looked up
// and skipped if absent. ShowAfterDetail restores the same three parts.
void HomeSceneScript::HideForDetail() {
    if (auto* home = Global::sceneController().FindSceneBase<HomeSceneScript>(SceneId)) home->subMenu->Close();
    if (auto* header = UICommonController::Instance().GetAs<CommonHeaderSceneScript>()) header->Close(SceneId);
    if (auto* menu = UICommonController::Instance().GetAs<CommonGlobalMenuSceneScript>()) menu->SetActive(false);
}

void HomeSceneScript::ShowAfterDetail() {
    if (auto* home = Global::sceneController().FindSceneBase<HomeSceneScript>(SceneId)) home->subMenu->Open();
    if (auto* header = UICommonController::Instance().GetAs<CommonHeaderSceneScript>()) header->Open(SceneId);
    if (auto* menu = UICommonController::Instance().GetAs<CommonGlobalMenuSceneScript>()) menu->SetActive(true);
}

// Hides the home parts and agrees at once; the function passed in is not called here. ClosedDetail
// brings the parts back.
bool HomeSceneScript::RequestOpenDetail(std::function<void()>) {
    HideForDetail();
    return true;
}

// Going.

void HomeSceneScript::OnOutEventPre() {
    // Must come before RestWhileUntouched, which reads it to choose the full rate.
    isLeaving = true;
    RestWhileUntouched();  // for the last time: the next screen moves at the full rate
    notices->Stop();
    if (CommonGlobalMenuSceneScript* menu = globalMenu()) {
        // The menu stays for the next screen, so it gets its buttons back and drops the callback
        // that points to this one.
        menu->SetButtonEnabled(true);
        menu->SetHomePollingCallback(this, {});
    }
    if (ActiveCharacterSceneScript* characters = activeCharacter()) characters->ReleaseInterface();
    backKeys.RemoveAll();
}

void HomeSceneScript::OnFinalize() {
    // The parts are null until OnInitialize has run, hence the checks.
    if (banner) banner->Release();
    if (bg) bg->Release();
}

// Lets the home polling run again under the key of HomeNotices, in case its steps were stopped
// before they did so themselves.
void HomeSceneScript::OnRelease() { SetApiHomePollingActive(true, HomeNotices::PollingKey); }

}  // namespace Orvane
