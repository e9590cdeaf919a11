/*
 * Shows the selected guild and offers what the player's standing in it allows: chat, member lists,
 * leaving, and for a leader editing and dissolving. Nothing is cached here; each step asks the
 * screen for the selected guild again, because a reply can replace the record. Show draws the
 * whole page, while ShowLatest redraws only the chat part when news comes. Save sends the panel's
 * edited guild and then redraws from the stored record. End asks for confirmation, sends the
 * request and returns to the top page.
 */
#include "screens/guild/GuildDetailPage.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "net/api/Guild.h"
#include "scenes/GuildManagerDetail.h"
#include "screens/guild/GuildManagerSceneScript.h"
#include "screens/guild/GuildMemberListPage.h"
#include "tables/UI.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::GuildManagerDetail;
using Data::DataGuild, Data::LocalData;
using ListType = Data::DataGuildMember::MemberListType;
using Title = UICOMMONTITLEGUIDESETTINGS;

class GuildManagerDetailSceneScript : public UISceneBase {};
SCENE_SCRIPT(GuildManagerDetailSceneScript);

GuildDetailPage::GuildDetailPage(GuildManagerSceneScript& screen, UISceneBase& scene)
    : UIPartsBase(scene, Canvas_uiGuildDetailed01), screen(screen), settings(scene, GUILD_SETTINGS_ELEMENTS, [this] { Save(); }) {
    // OpenChat takes shared ownership, but GetSelectedGuild returns a reference into a record that
    // may be replaced, so a copy is handed over. The member is written this->screen because the
    // constructor's parameter hides it and is not captured.
    OnClick(Btn_BtnSet_BtnChat, [this] { this->screen.OpenChat(std::make_shared<DataGuild>(this->screen.GetSelectedGuild())); });
    // News also comes while another page is shown. It can be skipped then, since OnOpen draws the
    // latest lines anew.
    screen.onNews.Add(this, [this] {
        if (IsShow()) ShowLatest(this->screen.GetSelectedGuild());
    });
    OnClick(Btn_BtnSet_BtnMembers, [this] { OpenList(ListType::Follow); });
    OnClick(Btn_BtnSet_BtnApplicants, [this] { OpenList(ListType::MemberApproval); });
    OnClick(Btn_BtnSet_BtnChangeLeader, [this] { OpenList(ListType::LeaderChange); });
    OnClick(Btn_BtnSet_BtnExpulsion, [this] { OpenList(ListType::Expulsion); });
    OnClick(Btn_BtnSet_BtnLeave, [this] { End<ApiGuildLeave>(MsgId::UIGuildManageConfirmLeaveGuild, MsgId::UIGuildManageLeavedGuild); });
    OnClick(Btn_BtnSet_BtnDissolve, [this] {
        End<ApiGuildDissolve>(MsgId::UIGuildManagerCheckGuildDissolveDialogMessage, MsgId::UIGuildManagerGuildDissolvedDialogMessage);
    });
}

void GuildDetailPage::OnOpen() {
    ShowLatest(screen.GetSelectedGuild());
    Show();
}

void GuildDetailPage::ShowFacts(const UISceneBase& scene, const DataGuild& guild) {
    scene.GetElement(Txt_Facts_TextHeadline).SetText(StringSurrogateUtility::ToNameLine(guild.guildName));
    scene.GetElement(TxtLabel_Facts_TextIDNum).SetText(guild.displayID);
    scene.GetElement(TxtLabel_Facts_TextDateNum).SetText(StringUtility::UnixTimeToDateString(guild.createAt, TimeToStringFormat::yyyyMMdd));
    scene.GetElement(TxtLabel_Facts_MemberNumber)
        .SetMessageId(MsgId::UICommonNumSlashMaxNum, {{"Num", guild.memberNumber}, {"MaxNum", DataGuild::guildMemberMaxCount()}});
}

void GuildDetailPage::Show() {
    const DataGuild& guild = screen.GetSelectedGuild();
    // The leader's standing picks the guide, decides how the settings are shown and which buttons
    // appear. A leader is given no leave button, only the one that dissolves the guild.
    const bool isLeader = guild.identification == DataGuild::MyIdentification::Leader;
    screen.OpenTitleAndGuide(isLeader ? Title::TitleGuideGuildDetailLeader : Title::TitleGuideGuildDetail);
    settings.Show(guild, isLeader);
    ShowFacts(*GetParent(), guild);
    GetElement(Btn_BtnSet_BtnChat).SetActive(guild.isMember());
    GetElement(Btn_BtnSet_BtnLeave).SetActive(guild.isMember() && !isLeader);
    for (uint64_t button : {Btn_BtnSet_BtnApplicants, Btn_BtnSet_BtnChangeLeader, Btn_BtnSet_BtnExpulsion, Btn_BtnSet_BtnDissolve})
        GetElement(button).SetActive(isLeader);
    GetElement(Node_BtnApplicants_Waiting).SetActive(guild.memberPendingCount > 0);
    // The number is capped for display: 99 is written as it is, 100 becomes "99+".
    GetElement(TxtLabel_Waiting_Number).SetText(guild.memberPendingCount > 99 ? "99+" : std::to_string(guild.memberPendingCount));
    // This does nothing for a guild the player is not a member of, or whose last message is
    // already known. The callback fetches the guild again instead of using the reference above,
    // which may be out of date by then.
    screen.ReadLatestMessages(guild, this, [this] { ShowLatest(screen.GetSelectedGuild()); });  // a new record does not know them
}

void GuildDetailPage::ShowLatest(const DataGuild& guild) {
    // The chat block needs both membership and a message, so it stays hidden until the first lines
    // have been read.
    GetElement(Node_uiGuildDetailed01_Chat).SetActive(guild.isMember() && !guild.lastMessage.empty());
    GuildView::ShowLines(GetElement(Txt_Latest_LastMessage), StringSurrogateUtility::BreakTags(guild.lastMessage));
    // A time of 0 means that no message time is known; the label is hidden so that no date is made
    // from it.
    GetElement(TxtLabel_Latest_TextTime).SetActive(guild.lastGetMessageTime > 0);
    if (guild.lastGetMessageTime > 0)
        GetElement(TxtLabel_Latest_TextTime)
            .SetMessageId(MsgId::UIGuildManagerLastMessageTip,
                          {{"Date", StringUtility::UnixTimeToDateString(guild.lastGetMessageTime, TimeToStringFormat::MMddHHmm)}});
    GetElement(Node_BtnChat_NumPlate).SetActive(guild.notReadMessageCount > 0);
    GetElement(TxtLabel_NumPlate_TextNum).SetText(guild.notReadMessageCount > 99 ? "99+" : std::to_string(guild.notReadMessageCount));
}

void GuildDetailPage::OpenList(ListType type) {
    // The list is requested first and the page changes only in the callback, so the player stays
    // here until the request calls back.
    screen.GetPage<GuildMemberListPage>(GuildPage::Members)->Request(type, screen.GetSelectedGuild().guildID, [this] {
        screen.ChangeState(GuildPage::Members);
    });
}

// --- What a leader changes, at once

void GuildDetailPage::Save() {
    // This is the panel's edited copy, not the stored record. The request carries every setting,
    // not just the one that changed.
    const DataGuild& guild = settings.guild;
    ApiGuildUpdateinfo api;
    api.request.guild_id = guild.guildID;
    api.request.picture_id = guild.guildEmblemIcon;
    api.request.frame_id = guild.guildEmblemFrame;
    api.request.introduction = guild.guildIntroduction;
    api.request.active_hours_type = int(guild.activeTimeStyle);
    api.request.play_style_type = int(guild.playStyle);
    api.request.event_type = int(guild.eventStyle);
    api.request.auto_accept = int(guild.autoAccept);
    // Used after success and after most refusals. Show passes the stored guild to the panel again,
    // so an edit that was refused gives way to the stored value.
    auto show = [this] {
        if (IsShow()) Show();
    };
    screen.requests.Connect<ApiGuildUpdateinfo>(
        api, this, [show](ApiGuildUpdateinfo&) { show(); },
        [this, show](int32_t result) {
            // Here the guild is gone or the player may no longer edit it, so the page has nothing
            // valid to show and the list of guilds is fetched afresh.
            if (result == ApiGuildUpdateinfo::ERROR_GUILD_NOT_FOUND || result == ApiGuildUpdateinfo::ERROR_PERMISSION_DENIED)
                screen.ReturnToTop();
            else show();
        });
}

// --- The end

template <class Api>
void GuildDetailPage::End(int question, int answer) {
    // The request is filled before the question is asked and captured by value. What the player
    // confirms is therefore sent for the guild named in the question, even if the records are
    // replaced while the dialog is open.
    const DataGuild& guild = screen.GetSelectedGuild();
    Api api;
    api.request.guild_id = guild.guildID;
    Global::dialogManger().OpenDialog(
        CommonDialogType::ButtonDecidePrev, MessageManager::GetMessage(MsgId::UIGuildManagerCreatedGuildDialogTitleConfirm),
        MessageManager::GetMessageWithVariables(question, {{"GuildName", guild.guildName}}), this,
        [this, api, answer](DialogButton button) {
            if (button != DialogButton::Positive) return;
            screen.requests.Connect<Api>(
                api, this,
                [this, answer](Api&) {
                    // The return to the top waits until this dialog is closed, so the player reads
                    // the answer first.
                    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose,
                                                                 MsgId::UIGuildManagerCreatedGuildDialogTitleComplete, answer, this, {},
                                                                 [this](DialogButton) { screen.ReturnToTop(); });
                },
                // Whoever was given the lead meanwhile learns it there.
                [this](int32_t result) {
                    // Two results leave the player on this page: a request that was given up, and
                    // a guild that is entered as a team, which still stands as it was. Other
                    // refusals suggest that the shown state is out of date.
                    if (result != GuildManagerUIApiConnect::GivenUp && result != Api::ERROR_GRANWARS_GUILD_TEAM_ENTRY) screen.ReturnToTop();
                });
        },
        {}, {.ignoreRichText = true});
}

}  // namespace Orvane
