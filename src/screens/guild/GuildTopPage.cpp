/*
 * Shows the guilds the player has joined or applied to, and leads on to the guild screen's other
 * pages, the league and the missions. Opening, a touched tab, news and a refresh come together in
 * ChangeSubPage, which takes the tab's list anew and draws rows and buttons from it. Rows are
 * indices into that list, so whatever answers later has to check that its row still means the same
 * guild. The state of the buttons comes from LocalData and from the requests the screen shares
 * with its pages.
 */
#include "screens/guild/GuildTopPage.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/TransitionController.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "scenes/GuildManager.h"
#include "screens/guild/GuildManagerSceneScript.h"
#include "screens/guild/GuildView.h"
#include "screens/home/HomeMissionDialogSceneScript.h"
#include "tables/Scenes.h"
#include "tables/UI.h"
#include "ui/event/OutOfUse.h"
#include "ui/widgets/Converters.h"

namespace Orvane {

using namespace UIElement::GuildManager;
using Data::DataGuild, Data::LocalData;
using Title = UICOMMONTITLEGUIDESETTINGS;

namespace {

// Handed to ShowRows for the applied list, while ShowJoined numbers its emblems by row from 0. The
// first ten joined rows thus stay below this number.
constexpr int FirstAppliedEmblem = 10;
constexpr uint32_t Host = 6;  // of `UIAttendantCharacter`

void Tell(int title, int text) { Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, title, text); }

}  // namespace

// The handlers write `this->screen`, as plain `screen` would name the constructor's parameter,
// which they do not capture.
GuildTopPage::GuildTopPage(GuildManagerSceneScript& screen) : UIPartsBase(screen, Canvas_uiGuildEntrance01), screen(screen) {
    OnClick(Tog_TabSet_ToggleTab01, [this] { ChangeSubPage(Tab::Participating); });
    OnClick(Tog_TabSet_ToggleTab02, [this] { ChangeSubPage(Tab::Applying); });
    // The row counts within the tab that is shown, as `guilds` holds that tab's list alone. A row
    // past its end makes `at` throw.
    OnClick(Btn_Joined_GuildPanelSet01, [this](int row) { this->screen.OpenDetail(guilds.at(size_t(row))); });
    for (uint64_t chat : {Btn_GuildPanelSet01_BtnChat, Btn_GuildPanelSet01_ChatSet})
        OnClick(chat, [this](int row) { this->screen.OpenChat(guilds.at(size_t(row))); });
    OnClick(Btn_Applied_Applying, [this](int row) { this->screen.OpenDetail(guilds.at(size_t(row))); });
    // The answer's guild is not looked at: the tab is simply read again from LocalData.
    OnClick(Btn_Applying_BtnJoining_1, [this](int row) {
        this->screen.ChangeApplication(*guilds.at(size_t(row)), this, [this](const DataGuild*) { ChangeSubPage(Tab::Applying); });
    });
    OnClick(Btn_Menu_MenuSub01, [this] { CreateGuild(); });
    // The button and its form out of use share a method, which looks for room itself and tells the
    // player when there is none. The league's button does likewise.
    OnClick(OutOfUse(Btn_Menu_MenuSub01), [this] { CreateGuild(); });
    for (uint64_t search : {Btn_Find_MenuSub02, Btn_Find_LookAround})
        OnClick(search, [this] { this->screen.ChangeState(GuildPage::Search); });
    OnClick(Btn_Menu_BtnRODBattle, [this] { OpenLeague(); });
    OnClick(OutOfUse(Btn_Menu_BtnRODBattle), [this] { OpenLeague(); });
    OnClick(Btn_Menu_BtnRODMission, [this] { OpenMissions(); });
    for (uint64_t forMembers : {Btn_Menu_BtnRODMission, Btn_Menu_BtnRODMission02, Btn_Menu_BtnTrade})
        OnClick(OutOfUse(forMembers), [] {
            // Donating is out of use just when no guild is joined, but the mission buttons follow
            // the state of their seasons. A member can therefore meet those out of use too, and
            // gets the second pair of texts.
            const bool isAlone = LocalData::Instance().GetParticipatingGuilDataList().empty();
            Tell(isAlone ? 8063 : 8070, isAlone ? 8064 : 8071);
        });
    OnClick(Btn_Menu_BtnTrade, [this] { this->screen.ChangeState(GuildPage::Donation); });
    // While the page is hidden nothing needs to be drawn, since OnOpen reads the lists again.
    screen.onNews.Add(this, [this] {
        if (IsShow()) ChangeSubPage(currentSubPageType);
    });
    OnClick(Btn_Menu_BtnRODMission02, [this] { OpenLastMissions(); });
}

void GuildTopPage::OnOpen() { ChangeSubPage(currentSubPageType); }

// Also serves to draw the current tab afresh. `guilds` must be replaced before the rows are drawn,
// because both ways of drawing read it.
void GuildTopPage::ChangeSubPage(Tab next) {
    currentSubPageType = next;
    const bool isApplying = next == Tab::Applying;
    screen.OpenTitleAndGuide(isApplying ? Title::TitleGuideGuildListPending : Title::TitleGuideGuildListParticipated);
    // Set silently because a touch on the tab leads back into this method.
    GetElement(isApplying ? Tog_TabSet_ToggleTab02 : Tog_TabSet_ToggleTab01).ToggleSilently(true);
    GetElement(VLayout_List_Joined).SetActive(!isApplying);
    GetElement(VLayout_List_Applied).SetActive(isApplying);
    // The vector is the page's own, so rows keep their meaning until the next call, even if
    // LocalData's lists change meanwhile.
    guilds = isApplying ? LocalData::Instance().GetApplyingGuilDataList() : LocalData::Instance().GetParticipatingGuilDataList();
    const bool isAlone = !isApplying && guilds.empty();
    GetElement(Node_List_NoGuild).SetActive(isAlone);
    // The exchange is reached only when the player is alone. The first time it gives false and the
    // host is loaded; from then on it gives true and the loaded one is kept.
    if (isAlone && !std::exchange(hasHost, true)) UIAttendantCharacter::RequestLoad(Host, GetElement(Node_NoGuild_Host), this, {});
    GetElement(Txt_List_NoAnswer).SetActive(isApplying && guilds.empty());
    if (isApplying) ShowApplied();
    else ShowJoined();
    ShowButtons();
}

void GuildTopPage::ShowJoined() {
    screen.FillList(Btn_Joined_GuildPanelSet01, guilds.size(), [this](int row) {
        const DataGuild& guild = *guilds[size_t(row)];
        GetElement(Txt_GuildPanelSet01_TextName, row).SetText(StringSurrogateUtility::ToNameLine(guild.guildName));
        GetElement(TxtLabel_Members_Number, row)
            .SetMessageId(MsgId::UICommonNumSlashMaxNum, {{"Num", guild.memberNumber}, {"MaxNum", DataGuild::guildMemberMaxCount()}});
        GuildView::ShowEmblem(GetElement(Node_GuildPanelSet01_PositionEmblemSet, row), guild, row);
        ShowLatest(row);
        // ShowLatest turns this on for a guild without a last message, so it has to be hidden
        // after that call, not before.
        GetElement(Txt_ChatSet_Silence, row).SetActive(false);  // until that is known
        screen.ReadLatestMessages(guild, this, [this, row, id = guild.guildID] {
            // The answer may come after the tab or the list has changed. If row 2 was asked for
            // one guild and now holds another, the id differs and the row is left alone.
            if (currentSubPageType == Tab::Participating && row < int(guilds.size()) && guilds[size_t(row)]->guildID == id) ShowLatest(row);
        });
    });
}

// Draws only the chat part of a row, so an answer about one guild does not disturb the others. A
// time of 0 means there is no date to show.
void GuildTopPage::ShowLatest(int row) {
    const DataGuild& guild = *guilds[size_t(row)];
    GuildView::ShowLines(GetElement(Txt_ChatSet_TextChat, row), StringSurrogateUtility::BreakTags(guild.lastMessage));
    GetElement(Txt_ChatSet_Silence, row).SetActive(guild.lastMessage.empty());
    GetElement(TxtLabel_GuildPanelSet01_Textprice, row).SetActive(guild.lastGetMessageTime > 0);
    if (guild.lastGetMessageTime > 0)
        GetElement(TxtLabel_GuildPanelSet01_Textprice, row)
            .SetMessageId(MsgId::UIGuildManagerLastMessageTip,
                          {{"Date", StringUtility::UnixTimeToDateString(guild.lastGetMessageTime, TimeToStringFormat::MMddHHmm)}});
    GetElement(Node_BtnChat_NumPlate, row).SetActive(guild.notReadMessageCount > 0);
    // Two digits at most: 99 is shown as it is, 100 as "99+". At 0 the plate around the number is
    // hidden.
    GetElement(TxtLabel_NumPlate_TextNum, row).SetText(guild.notReadMessageCount > 99 ? "99+" : std::to_string(guild.notReadMessageCount));
}

void GuildTopPage::ShowApplied() {
    GuildView::ShowRows(screen, GUILD_ROW_ELEMENTS(Btn_Applied_Applying, Applying, 1), guilds, FirstAppliedEmblem);
}

// Asks the server for nothing, so it can be called alone whenever the mission notice has changed,
// without drawing the rows again.
void GuildTopPage::ShowButtons() {
    GetElement(TxtLabel_NumSet_Count)
        .SetMessageId(MsgId::UICommonNumSlashMaxNum, {{"Num", screen.CountGuilds()}, {"MaxNum", screen.GetMostGuilds()}});
    // One of the two search buttons is shown at a time, and both lead to the same page: a full
    // player may still look around, but not create a guild.
    const bool hasRoom = screen.CountGuilds() < screen.GetMostGuilds();
    GetElement(Btn_Menu_MenuSub01).SetButtonInteractableEx(hasRoom);
    GetElement(Btn_Find_MenuSub02).SetActive(hasRoom);  // calls for it
    GetElement(Btn_Find_LookAround).SetActive(!hasRoom);

    const Data::DataGuildBoardMissionNotice& board = screen.requests.guildBoardMissionNotice;
    using Board = Data::DataGuildBoardMissionNotice;
    // The animation is started just for a badge that is shown.
    auto mark = [this](uint64_t badge, bool isShown) {
        GetElement(badge).SetActive(isShown);
        if (isShown) GetElement(badge).PlayAnimation("Wait");
    };
    GetElement(Btn_Menu_BtnRODMission).SetButtonInteractableEx(board.seasonState != Board::None);
    mark(AnimGrp_BtnRODMission_RODMissionIcon, board.seasonState == Board::RewardWaits);
    GetElement(Node_BtnRODMission_Achieved).SetActive(board.seasonState != Board::None);
    GetElement(TxtLabel_Achieved_Number)
        .SetMessageId(MsgId::UICommonNumSlashMaxNum, {{"Num", board.numberOfAchievementMissions}, {"MaxNum", board.numberOfMissions}});
    GetElement(Btn_Menu_BtnRODMission02).SetButtonInteractableEx(board.lastTimeSeasonState != Board::None);
    mark(AnimGrp_BtnRODMission02_RODMission02Icon, board.lastTimeSeasonState == Board::RewardWaits);

    // The notice may be empty, so `isOpen` has to stand first in the conditions below: they read
    // the notice only once it has held.
    const auto league = LocalData::Instance().rodNotice;
    const bool isOpen = league && league->event_state != 0;
    GetElement(Btn_Menu_BtnRODBattle).SetButtonInteractableEx(isOpen);
    GetElement(Node_BtnRODBattle_Fight).SetActive(isOpen && (league->event_state == 3 || league->event_state == 4));
    GetElement(Node_BtnRODBattle_IconTextSeasonBattle).SetActive(isOpen && league->season_battle_number != 0);
    GetElement(Btn_Menu_BtnTrade).SetButtonInteractableEx(!LocalData::Instance().GetParticipatingGuilDataList().empty());
}

// --- Where it leads

void GuildTopPage::CreateGuild() {
    if (screen.CountGuilds() < screen.GetMostGuilds()) screen.ChangeState(GuildPage::Create);
    else Tell(6917, 7034);
}

// Tests the notice again, as the button out of use leads here too.
void GuildTopPage::OpenLeague() {
    const auto league = LocalData::Instance().rodNotice;
    if (league && league->event_state != 0) Global::transitionController().ChangeSceneForBackToCurrent(SCENES::RodTop);
    else Tell(MsgId::UIRodMaintenanceTitle, MsgId::UIRodMaintenanceMessage);
}

// The dialog's board is newer than the notice, so its counts are written there before the buttons
// are drawn: 5 missions with 2 completed give 2 of 5. Without a board the notice stays as it was.
// The hold lives as long as the callback, which writes into the requests.
void GuildTopPage::OpenMissions() {
    HomeMissionDialogSceneScript::OpenGuildMissionDialog(
        this,
        [this, hold = screen.requests.Hold()](const GuildMissionBoardData* board) {
            if (!board) return;
            auto& notice = screen.requests.guildBoardMissionNotice;
            notice.numberOfMissions = uint32_t(board->missions.size());
            notice.numberOfAchievementMissions = uint32_t(std::ranges::count_if(board->missions, &GuildMissionData::isCompleted));
            notice.ConfirmCurrentBoardMission();
            ShowButtons();
        },
        [this] { Refresh(); });
}

void GuildTopPage::OpenLastMissions() {
    HomeMissionDialogSceneScript::OpenLasttimeGuildMissionDialog(
        this,
        [this, hold = screen.requests.Hold()] {
            screen.requests.guildBoardMissionNotice.ConfirmLastTimeBoardMission();
            ShowButtons();
        },
        [this] { Refresh(); });
}

// The answer may find the page hidden; then the next OnOpen draws what has come.
void GuildTopPage::Refresh() {
    screen.requests.ConnectGuildParticipatinglist(this, [this] {
        if (IsShow()) ChangeSubPage(currentSubPageType);
    });
}

}  // namespace Orvane
