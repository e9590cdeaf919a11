/*
 * Leads the player through what the home screen has to tell on a visit, one dialog at a time:
 * news, messages, offers, tutorials, missions and a request for a rating. Run is a coroutine that
 * yields each step as a coroutine of its own, and the order of the steps is the order on screen.
 * Dialogs answer through callbacks while the steps poll once a frame: Wait raises a flag and
 * returns the function that lowers it, and WaitForAnswer yields until it is down. All steps share
 * that one flag, so Wait has to come before WaitForAnswer, and two dialogs must not wait at once.
 * A tutorial that leads to another screen ends the sequence early.
 */
#include "screens/home/HomeNotices.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/TransitionController.h"
#include "data/DataUtility.h"
#include "data/GeneralUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/PlayerStatus.h"
#include "data/TutorialSystemManager.h"
#include "engine/Http.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/Reflection.h"
#include "net/api/Home.h"
#include "net/api/User.h"
#include "screens/camp/ReviewGuidanceDialogSceneScript.h"
#include "screens/common/NoticeUtility.h"
#include "screens/home/HomeMissionDialogSceneScript.h"
#include "screens/home/HomeSceneScript.h"
#include "screens/menus/UICommonController.h"
#include "story/tutorial/TutorialDialogManagerEpisodeSecond.h"
#include "tables/Accessor.h"
#include "tables/System.h"
#include "tables/Tutorial.h"

namespace Orvane {

// Waiting.

std::function<void()> HomeNotices::Wait() {
    // Raised here and not when the wait begins, so a dialog that answers at once is not missed:
    // WaitForAnswer then returns without yielding.
    isWaiting = true;
    return [this] { isWaiting = false; };
}

Steps HomeNotices::WaitForAnswer() {
    while (isWaiting) co_yield nextFrame;
}

// The button is stored by one callback and the wait ended by another. The caller reads `answer`
// after WaitForAnswer, before the next dialog overwrites it.
void HomeNotices::Ask(CommonDialogType type, std::string header, std::string text) {
    Global::dialogManger().OpenDialog(
        type, std::move(header), std::move(text), this, [this](DialogButton button) { answer = button; },
        [done = Wait()](DialogButton) { done(); });
}

// The order. After each one comes the next, until the player goes elsewhere.

Steps HomeNotices::Run() {
    EndLessonsOfOtherScreens();
    if (DataUtility::GetFateBranchTutorialPhase()) {
        auto roads = ShowRoads();
        co_yield roads;
    }
    if (!DataUtility::IsTutorial()) {
        auto all = ShowAll();
        co_yield all;
        if (isTutorialAccepted) co_return;
    }
    // ShowMissions switches the button off, and this switches it on again. An accepted tutorial
    // returns above, before the missions had their turn.
    home.SetCommonGlobalMenuButtonEnabled(true);
}

// One that was left may wait for what can only happen there. It comes again with its screen.
void HomeNotices::EndLessonsOfOtherScreens() {
    auto& tutorial = Singleton<TutorialSystemManager>::Instance();
    if (tutorial.IsRunningTutorial() && !DataUtility::IsFirstTutorial(tutorial.nowPhaseId)) tutorial.RestartPhase(0);
}

// The hero's two roads come before all news, and the lesson about them leads there, once: their quest can be played again.
// If it ends here, it has nothing to show, and must not keep the news back for ever.
Steps HomeNotices::ShowRoads() {
    constexpr uint32_t Lesson = TUTORIALPHASEID::Ep2_FirstHeroFateBranchPhaseId_2;
    auto& tutorial = Singleton<TutorialSystemManager>::Instance();
    home.SetCommonGlobalMenuButtonEnabled(true);
    if (!Global::localData().IsTutorialFinished(Lesson)) tutorial.StartPhase(Lesson);
    while (tutorial.IsRunningTutorial()) co_yield nextFrame;
    // Run tests this value, so 0 keeps the roads from coming again. If the lesson was finished
    // earlier and nothing runs, this is reached at once.
    DataUtility::SaveFateBranchTutorialPhaseId(0);
}

Steps HomeNotices::ShowAll() {
    auto pages = ShowFirstNotices();
    co_yield pages;
    auto messages = ShowGameMasterNotices();
    co_yield messages;
    auto offers = ShowVipDialogs();
    co_yield offers;

    // Read before the release notices are shown, so the tutorials go by the state from before
    // them. Without a player status it counts as not released.
    const bool isRaidReleased = Global::playerStatus() && Global::playerStatus()->IsRaidReleased();
    NoticeUtility::ShowSystemReleaseInfo(false, this, Wait());
    auto releases = WaitForAnswer();
    co_yield releases;
    auto tutorials = ShowTutorials(isRaidReleased);
    co_yield tutorials;
    if (isTutorialAccepted) co_return;

    auto missions = ShowMissions();
    co_yield missions;
    auto guildMissions = ShowGuildMissions();
    co_yield guildMissions;
    auto review = ShowStoreReview();
    co_yield review;
}

// News and messages.

Steps HomeNotices::ShowFirstNotices() {
    const auto& notices = Global::localData().firstNoticeList;
    // Without a network the list stays as it is, and the news can come on a later visit.
    if (notices.IsEmpty() || !Singleton<Http>::Instance().isNetworkReachable()) co_return;
    ApiHomeReadfirstnotice api;
    std::vector<std::string> urls;
    for (const auto& [id, url] : notices) {
        api.request.notice_ids.push_back(id);
        urls.push_back(url);
    }
    if (!home.ShowWebViewDialog(urls)) co_return;
    // ShowVipDialogs gives its reminder only on a visit that has shown news.
    isFirstNoticeShowed = true;
    // Polling rests while the web view is open; the same key switches it on again below.
    home.SetApiHomePollingActive(false, PollingKey);
    while (!home.IsWebViewDialogClosed()) co_yield nextFrame;
    Global::networkManager().Connect(api, Owner::Nobody(), [](ApiHomeReadfirstnotice& reply) {
        // Emptied only when the server has confirmed the reading, so after a failure the same news
        // comes again.
        if (reply.Result() == ApiCore::SUCCESS) Global::localData().firstNoticeList.Clear();
    });
    home.SetApiHomePollingActive(true, PollingKey);
}

// The oldest first. Each is kept until it has been read, whatever ends the visit.
Steps HomeNotices::ShowGameMasterNotices() {
    auto& unread = GlobalData::Instance().login_message_list;
    auto& shown = Global::localData().shownLoginMessageList;
    while (!unread.empty()) {
        // A copy, because the entry is erased below while its id and link are still needed. With
        // ids 7, 3 and 5 of which 3 was shown before, 3 goes without a dialog, then 5 and 7 are
        // shown.
        const NwoLoginMessage notice = *std::ranges::min_element(unread, {}, &NwoLoginMessage::id);
        const bool isNew = std::ranges::count(shown, notice.id) == 0, hasLink = !notice.url.empty();
        if (isNew) {
            Ask(hasLink ? CommonDialogType::ButtonOfficialWebsiteOrClose : CommonDialogType::ButtonClose,
                MessageManager::GetMessage(MsgId::UICommonNoticeHeader), std::string(notice.message));
            auto closed = WaitForAnswer();
            co_yield closed;
            // Noted only after the dialog has closed, so a message that was cut off still counts
            // as new.
            shown.push_back(notice.id);
        }
        // Removes every entry with this id, duplicates too. Each turn thus shortens the list,
        // which ends the loop.
        std::erase_if(unread, [&](const NwoLoginMessage& one) { return one.id == notice.id; });
        NetRefLoginMessage::SaveLoginMessageList();
        if (!isNew || !hasLink || answer != DialogButton::Positive) continue;
        auto page = ShowLink(std::string(notice.url));
        co_yield page;
    }
}

Steps HomeNotices::ShowLink(std::string url) {
    // An opened view is watched until it closes, without regard to the flag. Only a refusal for
    // lack of a network waits for the callback; after any other refusal the messages go on at
    // once.
    if (home.ShowWebViewDialog({url}, Wait())) {
        while (!home.IsWebViewDialogClosed()) co_yield nextFrame;
    } else if (!Singleton<Http>::Instance().isNetworkReachable()) {
        auto told = WaitForAnswer();
        co_yield told;
    }
}

// Offers.

Steps HomeNotices::ShowVipDialogs() {
    GlobalData& session = GlobalData::Instance();
    const bool isSecondKind = session.vip_type == 2;
    // The reminder goes before the promotion, whose flag then stays set for another time. If the
    // constant were 3, vip_days from 1 to 3 would qualify, 0 and 4 would not.
    if (isFirstNoticeShowed && isSecondKind && session.vip_days >= 1 &&
        session.vip_days <= Accessor::Constant[CONSTANT::LoginBonusVipReminderDays].value) {
        Ask(CommonDialogType::ButtonShopPrev, MessageManager::GetMessage(MsgId::UICommonHeaderVipReminederTitle),
            MessageManager::GetMessage(MsgId::UICommonHeaderVip2));
        auto closed = WaitForAnswer();
        co_yield closed;
    } else if (session.show_pass_dialog) {
        Ask(CommonDialogType::ButtonShopPrev, MessageManager::GetMessage(MsgId::UICommonHeaderVipPromotionTitle),
            MessageManager::GetMessage(isSecondKind ? MsgId::UICommonHeaderVip2PromotionBody : MsgId::UICommonHeaderVipPromotionBody));
        auto closed = WaitForAnswer();
        co_yield closed;
        session.show_pass_dialog = false;
        auto done = Wait();
        Global::networkManager().Connect(ApiUserUpdatepassdialog(), this, [done](ApiUserUpdatepassdialog&) { done(); }, done);
        auto told = WaitForAnswer();
        co_yield told;
    } else {
        // Must leave here: `answer` may still hold the press from a game master's message, and the
        // test below would open the shop for it.
        co_return;
    }
    if (answer != DialogButton::Positive) co_return;
    auto shop = OpenShop();
    co_yield shop;
}

// The screen goes while this waits, unless the shop is closed.
Steps HomeNotices::OpenShop() {
    constexpr uint32_t VipPasses = 3000;
    if (auto* menu = UICommonController::Instance().GetAs<CommonGlobalMenuSceneScript>()) menu->OnPressButton(menu->ShopTop, VipPasses);
    // Yields once before the first test, so that a transition or dialog started by the press has a
    // frame to appear.
    do co_yield nextFrame;
    while (Global::transitionController().isTransitioning || Global::dialogManger().IsOpenDialog());
}

// What to do here. The last two lead to other screens, if the player wants to.

Steps HomeNotices::ShowTutorials(bool isRaidReleased) {
    // Shown in this order. Accepting counts only where leadsElsewhere is set: a yes to the second
    // goes on to the third, a yes to the third ends the whole sequence.
    constexpr struct {
        uint32_t phaseId;
        bool leadsElsewhere, isForRaid;
    } Phases[] = {
        {TUTORIALPHASEID::Ep2_FirstScreenPlayerDetailPhaseId, false, false},
        {TUTORIALPHASEID::Ep2_FirstScreenTutorialGuideDialogPhaseId, false, false},
        {TUTORIALPHASEID::Ep2_FirstScreenEditPartyNoticePhaseId, true, false},
        {TUTORIALPHASEID::Ep2_FirstScreenMorvaBattleNoticePhaseId, true, true},
    };
    for (const auto& phase : Phases) {
        if (phase.isForRaid && !isRaidReleased) continue;
        TutorialDialogManagerEpisodeSecond::OpenFirstScreenPhase(phase.phaseId, this,
                                                                 [this, leads = phase.leadsElsewhere, done = Wait()](bool isAccepted) {
                                                                     // Set before done(), so the choice is in place when
                                                                     // the wait ends.
                                                                     isTutorialAccepted = leads && isAccepted;
                                                                     done();
                                                                 });
        auto ended = WaitForAnswer();
        co_yield ended;
        if (isTutorialAccepted) co_return;
    }
}

// Missions.

Steps HomeNotices::ShowMissions() {
    home.SetCommonGlobalMenuButtonEnabled(false);
    using namespace BOARDENUMERATION;
    for (uint32_t boardType : {BoardTypeWelcome, BoardTypeComeback, BoardTypeLimited}) {
        while (home.isMissionDialogOpen) co_yield nextFrame;  // the player was faster
        // Looked up anew for each type, since a mission dialog can rewrite the list while it is
        // open. It may also be shorter than the types asked for.
        const auto& boards = GlobalData::Instance().board_mission_notice_list;
        if (boardType >= boards.size()) continue;
        const NwoBoardMissionNotice board = boards[boardType];
        // A release opens the limited board even when it is not marked for display; the other two
        // types need that mark.
        const bool isRelease = boardType == BoardTypeLimited && board.is_hidden_released;
        if (!isRelease && !board.is_display_board_mission) continue;
        home.OpenHomeMissionDialog(board.group_id, this, Wait(), isRelease);
        auto closed = WaitForAnswer();
        co_yield closed;
    }
}

Steps HomeNotices::ShowGuildMissions() {
    if (!home.guildMissionRewardExists || !GlobalData::Instance().IsUnlockFlag(SYSTEMRELEASEFLAG::ReleaseGuild)) co_return;
    // Kept in a variable because it is handed over twice, and either call ends the wait.
    auto done = Wait();
    HomeMissionDialogSceneScript::OpenGuildMissionDialog({visit, this}, [done](const GuildMissionBoardData*) { done(); }, done);
    auto closed = WaitForAnswer();
    co_yield closed;
}

Steps HomeNotices::ShowStoreReview() {
    Data::PlayerStatus* status = Global::playerStatus();
    // The request is taken back before the dialog opens, so it is made once, whatever the player
    // answers.
    if (!status || !std::exchange(status->isReviewRequested, false)) co_return;
    auto rate = [](DialogButton button) {
        // Looked up when the button is pressed; with an empty address no browser opens.
        const std::string& url = GlobalData::Instance().weburl_evaluation;
        if (button == DialogButton::Positive && !url.empty()) GeneralUtility::OpenBrowser(url);
    };
    ReviewGuidanceDialogSceneScript::OpenDialog(this, rate, Wait());
    auto closed = WaitForAnswer();
    co_yield closed;
}

}  // namespace Orvane
