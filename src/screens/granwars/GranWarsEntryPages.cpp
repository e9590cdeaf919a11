/*
 * Lets a player pick a guild team, look at its members and join, or withdraw from the one they are
 * in. The team list draws the teams it holds and then asks the server for newer ones, unless they
 * were marked as fresh. A touch on the player's own team loads its data into the screen's uiData
 * and goes on to SetBattleType; another team with room is handed to the member list. There Join
 * asks first if the player has already entered somewhere, and EntryToTeam sends the request. In
 * both ways uiData is updated before the state changes.
 */
#include "screens/granwars/GranWarsEntryPages.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "scenes/GranWarsCommonMenuMemberList.h"
#include "scenes/GranWarsCommonMenuTeamList.h"
#include "screens/granwars/GranWarsApiConnect.h"
#include "screens/granwars/GranWarsMainSceneScript.h"
#include "screens/granwars/GranWarsView.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/event/OutOfUse.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Converters.h"

namespace Orvane {

namespace Teams = UIElement::GranWarsCommonMenuTeamList;
namespace Members = UIElement::GranWarsCommonMenuMemberList;
using Page = GranWarsPageType;

class GranWarsCommonMenuTeamListSceneScript : public UISceneBase {};
SCENE_SCRIPT(GranWarsCommonMenuTeamListSceneScript);
class GranWarsCommonMenuMemberListSceneScript : public UISceneBase {};
SCENE_SCRIPT(GranWarsCommonMenuMemberListSceneScript);

// The limit for a full team, the number shown as the maximum and the most rows in the member list.
static constexpr size_t MostMembers = 15;

// --- The teams

GranWarsCommonMenuTeamListPage::GranWarsCommonMenuTeamListPage(GranWarsMainSceneScript& screen, UISceneBase& scene)
    : UIPartsBase(scene, Teams::Canvas_uiGvGapplication02), screen(screen) {
    // Rows are indices into teams, so the list has to be filled anew whenever teams changes; at()
    // throws for a row beyond its end.
    auto enter = [this](int row) { EntryTeam(teams.at(size_t(row))); };
    OnClick(Teams::Btn_Content_JoinBrigade, enter);
    // A full team's button is not interactable, yet a touch on it comes here too, so that
    // EntryTeam can tell why nobody can join.
    OnClick(OutOfUse(Teams::Btn_Content_JoinBrigade), enter);
    OnClick(Teams::Btn_JoinBrigade_BtnCancel, [this](int row) { AskCancel(teams.at(size_t(row))); });
}

void GranWarsCommonMenuTeamListPage::OnOpen() {
    screen.OpenTitleMessage(MessageManager::GetMessage(MsgId::GranWarsFightHeaderEntryGuildTeam));
    Show();
    // Fresh teams spare one request. The flag is used up here, so the next opening asks the server
    // again.
    if (std::exchange(isFresh, false)) return;
    // The teams already held stay in view until the answer replaces them and the list is drawn a
    // second time.
    GranWars::Connect<ApiGranwarsentryperiodTeamlist>(ApiGranwarsentryperiodTeamlist(), WhileOpen(),
                                                      [this](ApiGranwarsentryperiodTeamlist& done) {
                                                          teams = done.response->replace.team_list;
                                                          Show();
                                                      });
}

void GranWarsCommonMenuTeamListPage::Show() {
    GetParent()->FillList(Teams::Btn_Content_JoinBrigade, teams.size(), [this](int row) {
        const NwoGranWarsEntryTeam& team = teams[size_t(row)];
        // A team is full from 15 members on, but one's own can still be opened: with 15 members
        // isFull and canOpen are both true for it, while another team of 15 is closed.
        const bool isFull = team.member_list.size() >= MostMembers, canOpen = team.own_entry_team || !isFull;
        GranWarsView::ShowEmblem(GetElement(Teams::Node_JoinBrigade_EmblemFrame, row), team.guild_frame, team.guild_emblem, row);
        GetElement(Teams::Txt_JoinBrigade_TextTeamName, row).SetText(StringSurrogateUtility::ToNameLine(team.guild_name));
        GetElement(Teams::TxtLabel_JoinBrigade_TextJoinBrigade, row).SetMessageId(GranWarsView::GetTeamText(team.team_number));
        GetElement(Teams::TxtLabel_JoinBrigade_TextJoinNum, row)
            .SetMessageId(isFull ? MsgId::GranWarsTeamListPeoplesTitleRed : MsgId::GranWarsTeamListPeoplesTitle,
                          {{"count", team.member_list.size()}});
        GetElement(Teams::Img_JoinBrigade_IconJoinDecide, row).SetActive(team.own_entry_team);
        GetElement(Teams::Btn_JoinBrigade_BtnCancel, row).SetActive(team.own_entry_team);
        GetElement(Teams::Btn_Content_JoinBrigade, row).SetButtonInteractableEx(canOpen);
        GetElement(Teams::AnimGrp_Content_JoinBrigade, row).GetAnimationController().DelayPlay(canOpen ? "Wait" : "Off");
    });
}

void GranWarsCommonMenuTeamListPage::EntryTeam(const NwoGranWarsEntryTeam& team) {
    // One's own team is looked at before the limit, or a player in a full team could not get back
    // to it. Nothing is joined here; the page changes once the answer is in uiData.
    if (team.own_entry_team) {
        GranWars::Connect<ApiGranwarsentryperiodGuildteaminfo>(ApiGranwarsentryperiodGuildteaminfo(), WhileOpen(),
                                                               [this](ApiGranwarsentryperiodGuildteaminfo& done) {
                                                                   screen.uiData.DoupdateGuildEntyiedData(done.response->replace);
                                                                   screen.ChangeState(Page::SetBattleType);
                                                               });
        return;
    }
    // Judged by the list as last received.
    if (team.member_list.size() >= MostMembers)
        return GranWars::ShowNotice(MsgId::GranwarsDialogTitle, MsgId::GranwarsEntryFullPartyDialog);
    // The team has to be there before the state changes, since the member list reads it in OnOpen.
    if (auto* members = screen.GetPage<GranWarsCommonMenuMemberListPage>(Page::EntryMemberList)) members->team = team;
    screen.ChangeState(Page::EntryMemberList);
}

void GranWarsCommonMenuTeamListPage::AskCancel(const NwoGranWarsEntryTeam& team) {
    // The text is made by hand because it carries the team's name and size; the dialog gets
    // finished strings instead of ids.
    const std::string text = MessageManager::GetMessageWithVariables(
        MsgId::GranwarsConfirmToCancelGuildTeam,
        {{"Name", StringSurrogateUtility::ToNameLine(team.guild_name)}, {"Count", team.member_list.size()}});
    Global::dialogManger().OpenDialog(CommonDialogType::ButtonDecidePrev, MessageManager::GetMessage(MsgId::GranwarsDialogDecideTitle),
                                      text, this, [this](DialogButton button) {
                                          if (button == DialogButton::Positive) screen.CancelEntry();
                                      });
}

// --- Who stands in one

GranWarsCommonMenuMemberListPage::GranWarsCommonMenuMemberListPage(GranWarsMainSceneScript& screen, UISceneBase& scene)
    : DialogPartsBase(scene, Members::Canvas_uiGvGapplication03, Members::AnimGrp_uiGvGapplication03_MemberListSet,
                      Members::Btn_MemberListSet_BtnRETURN),
      screen(screen) {
    // this-> is needed here: plain screen would mean the constructor's parameter, which the lambda
    // does not capture.
    OnClick(Members::Btn_MemberListSet_BtnRETURN, [this] { this->screen.Back(); });
    OnClick(Members::Btn_MemberListSet_BtnDECIDE, [this] { Join(); });
}

void GranWarsCommonMenuMemberListPage::OnOpen() {
    GetElement(Members::Txt_MemberListSet_TextHeadline).SetText(StringSurrogateUtility::ToNameLine(team.guild_name));
    GetElement(Members::TxtLabel_MemberListSet_TeamGroupText).SetMessageId(GranWarsView::GetTeamText(team.team_number));
    GetElement(Members::TxtLabel_MemberListSet_MemberNumText)
        .SetMessageId(MsgId::GranwarsMemberListInfo, {{"nowMember", team.member_list.size()}, {"Title", MostMembers}});
    // At most 15 rows are made, even for a longer list. The number above is not cut, so 16 people
    // would read as 16 with 15 rows below.
    GetParent()->FillList(Members::Img_Content_JoinMember, std::min(team.member_list.size(), MostMembers), [this](int row) {
        const NwoGranWarsUserProfile& person = team.member_list[size_t(row)];
        GetElement(Members::SAtlas_IconBG_CharaFace, row)
            .ChangeAtlasSprite(RowOrEmpty(Accessor::Character, person.avator_character_id).iconTextureName);
        GetElement(Members::Txt_JoinMember_NameText, row).SetText(StringSurrogateUtility::ToNameLine(person.name));
        GetElement(Members::TxtLabel_JoinMember_TextRankNum, row)
            .SetText(MessageManager::GetMessage(MsgId::GranwarsRankText) + std::to_string(person.rank));
        GetElement(Members::TxtLabel_JoinMember_TextLogInTimeNum, row)
            .SetText(MessageManager::GetMessage(MsgId::GranwarsLastLoginTimeTitle) + " " +
                     ConvertFromTime::LastTimeToString(person.last_login_at));
    });
    GetElement(Members::ScrRect_MemberListSet_List).ScrollToTop();
}

void GranWarsCommonMenuMemberListPage::Join() {
    // Without an entry there is nothing to give up, so the request goes out at once. Any other
    // entry type, also one made alone, has to be confirmed first.
    if (screen.uiData.entryType == GranWarsEntry::NotEntry) return EntryToTeam();
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonYesNo, MsgId::GranwarsDialogDecideEnterTitle,
                                                 MsgId::GranwarsChangeTeamInEntering, this, [this](DialogButton button) {
                                                     if (button == DialogButton::Positive) EntryToTeam();
                                                 });
}

// Joins the team shown. After success uiData takes the new entry, a notice tells of it, and only
// when that is closed does SetBattleType open.
void GranWarsCommonMenuMemberListPage::EntryToTeam() {
    ApiGranwarsentryperiodGuildteamentry api;
    api.request = {team.guild_id, team.team_number};
    GranWars::Connect<ApiGranwarsentryperiodGuildteamentry>(api, this, [this](ApiGranwarsentryperiodGuildteamentry& done) {
        screen.uiData.DoupdateGuildEntyiedData(done.response->replace);
        // The notice belongs to the screen and its callback holds only the screen, because this
        // dialog has been left by then.
        GranWars::ShowNotice(MsgId::GranwarsDialogDecideTitle, MsgId::GranwarsEntryGuildTeam, &screen,
                             [&screen = screen] { screen.ChangeState(Page::SetBattleType); });
    });
    // Goes back to the teams without waiting for the answer, so after a refusal the player is no
    // longer in this dialog.
    screen.Back();
}

}  // namespace Orvane
