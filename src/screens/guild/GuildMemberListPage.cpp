/*
 * Shows a guild's members or its applicants one page at a time and carries out what the list type
 * allows. Request sets the type and the guild, Ask fetches a page, and the reply replaces
 * memberList or pendingMemberList before Fill draws the rows from it. A click on a row brings only
 * its number, which GetPerson turns into an ID and a name from the list held at that moment.
 * Decide puts the question, sends the request and then reloads the page or leaves it. Changes of
 * the follow state find their member by ID, because the list may have been replaced meanwhile.
 */
#include "screens/guild/GuildMemberListPage.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "net/api/Friend.h"
#include "net/api/Guild.h"
#include "scenes/GuildManager.h"
#include "screens/friend/FriendNetwork.h"
#include "screens/guild/GuildManagerSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/UI.h"
#include "ui/event/OutOfUse.h"
#include "ui/widgets/Converters.h"

namespace Orvane {

using namespace UIElement::GuildManager;
using Data::DataGuild, Data::DataGuildMember, Data::DataGuildPendingMember, Data::LocalData;
using Title = UICOMMONTITLEGUIDESETTINGS;

// Needs static storage: the page keeps only a reference to its Elements, so they must outlive it.
static constexpr GuildMemberListPage::Elements ManagerElements = GUILD_MEMBERS_ELEMENTS;

// Both ways capture the screen by reference, and its requests are used by reference too, so the
// screen has to outlive this page.
GuildMemberListPage::GuildMemberListPage(GuildManagerSceneScript& screen)
    : GuildMemberListPage(screen, ManagerElements, screen.requests, {[&screen] { screen.ReturnToTop(); }, [&screen] { screen.Back(); }}) {}

GuildMemberListPage::GuildMemberListPage(UISceneBase& screen, const Elements& elements, GuildManagerUIApiConnect& requests, Ways ways)
    : UIPartsBase(screen, elements.root),
      screen(screen),
      elements(elements),
      requests(requests),
      ways(std::move(ways)),
      pages(screen, elements.pages, this, [this](int page) { Ask(page); }),
      profile(screen) {
    OnClick(elements.row, [this](int row) { OpenProfile(row); });
    OnClick(elements.first, [this](int row) { OnFirst(row); });
    OnClick(OutOfUse(elements.first), [this] { TellWhyNot(); });
    OnClick(elements.second, [this](int row) { OnSecond(row); });
    OnClick(elements.refuseAll, [this] { RefuseAll(); });
}

// --- The list

void GuildMemberListPage::Request(ListType type, int32_t guild, std::function<void()> onArrived) {
    // Type and guild must be set before Ask, which reads both to choose and fill its request.
    // Going back to page 0 here means that Ask(0) does not count as a turn of the page; the list
    // then scrolls up only because onArrived was given.
    listType = type;
    guildId = guild;
    pages.Show(0, 0);
    Ask(0, std::move(onArrived));
}

// Both requests end in the same lambda, which runs after the reply's records have replaced the
// list, because Fill draws from the list and not from the reply. It holds its own copies of page
// and onArrived, so it can start Ask again with the same callback.
void GuildMemberListPage::Ask(int page, std::function<void()> onArrived) {
    auto take = [this, page, onArrived = std::move(onArrived)](int32_t count) {
        memberCount = count;
        const int pageCount = PageButtons::Count(count, DataGuild::guildMemberCountInOnePage());
        // Pages count from 0. If the third page (2) was asked for and only 2 pages are left, 2 >=
        // 2 holds and page 1 is fetched instead, with nothing drawn in between. Page 0 is accepted
        // even with a page count of 0; otherwise an empty list would be asked for again and again.
        if (page > 0 && page >= pageCount) return Ask(std::max(pageCount - 1, 0), onArrived);  // the last one on it has gone
        // Has to be compared before Show, which moves GetPage to the new page. A reload of the
        // same page without a callback leaves the scroll position alone.
        const bool turns = page != pages.GetPage();
        pages.Show(page, pageCount);
        Fill();
        if (turns || onArrived) GetElement(elements.view).ScrollToTop();
        if (onArrived) onArrived();
    };
    if (listType == ListType::MemberApproval) {
        ApiGuildParticipatependinglist api;
        api.request = {guildId, page};
        requests.Connect<ApiGuildParticipatependinglist>(
            api, this,
            [this, take](ApiGuildParticipatependinglist& done) {
                const auto& reply = done.response->replace;
                pendingMemberList = {reply.guild_participate_pending_list.begin(), reply.guild_participate_pending_list.end()};
                take(reply.guild_participate_pending_count);
            },
            [this](int32_t result) {
                // Only the list of applicants leaves the page on a refusal; the member list below
                // passes no handler and stays as it is. GivenUp says nothing about the player's
                // rights, so it does not lead away.
                if (result != GuildManagerUIApiConnect::GivenUp) ways.toTop();  // the player leads it no longer
            });
    } else {
        ApiGuildMemberlist api;
        api.request = {guildId, page, false};
        requests.Connect<ApiGuildMemberlist>(api, this, [this, take](ApiGuildMemberlist& done) {
            const auto& reply = done.response->replace;
            memberList = {reply.guild_member_list.begin(), reply.guild_member_list.end()};
            take(reply.guild_member_count);
        });
    }
}

void GuildMemberListPage::AskAgain() { Ask(pages.GetPage()); }

// Sends no request: title and rows come from the type, count and lists as Request and the last
// reply left them.
void GuildMemberListPage::OnOpen() {
    // Indexed by the list type, so the order must follow the enumerators: approval, change of
    // leader, expulsion, follow. The tables in FillMember and TellWhyNot rely on the same order.
    constexpr uint32_t Titles[] = {Title::TitleGuideGuildPending, Title::TitleGuideGuildChangeLeader, Title::TitleGuideGuildExpul,
                                   Title::TitleGuideGuildMemberList};
    screen.OpenTitleAndGuide(Titles[size_t(listType)]);
    Fill();
}

// Draws everything from the stored state and can be called again at any time. The count covers all
// pages, whereas the rows and the choice between the refuse-all button and the "nobody" text go by
// the current page's list.
void GuildMemberListPage::Fill() {
    const bool isPending = listType == ListType::MemberApproval;
    GetElement(elements.title).SetMessageId(isPending ? MsgId::UIGuildManagerApplyingCount : MsgId::UIGuildManagerGuildMenberCount);
    GetElement(elements.count).SetNumberToText(memberCount);
    GetElement(elements.caution).SetActive(listType == ListType::LeaderChange);
    GetElement(elements.waiting).SetActive(isPending);
    GetElement(elements.refuseAll).SetActive(isPending && !pendingMemberList.empty());
    GetElement(elements.nobody).SetActive(isPending && pendingMemberList.empty());
    // The places left can be told only if the guild is in LocalData; otherwise the text keeps its
    // former value. With a maximum of 30 and a memberNumber of 31 it shows 0, not -1.
    if (const auto* guild = LocalData::Instance().guilds.Find(guildId))
        GetElement(elements.free).SetNumberToText(std::max(0, DataGuild::guildMemberMaxCount() - (*guild)->memberNumber));
    screen.FillList(elements.row, isPending ? pendingMemberList.size() : memberList.size(), [&](int row) {
        if (!isPending) return FillMember(row);
        const DataGuildPendingMember& applicant = pendingMemberList[size_t(row)];
        // For applicants the time is that of their request, not of a login; FillRow picks the
        // matching label by the list type.
        FillRow(row, applicant, applicant.userRequestAt);
        // Members and applicants share the same row elements, so whatever FillMember may have
        // hidden or disabled has to be set again here.
        GetElement(elements.leader, row).SetActive(false);
        GetElement(elements.firstText, row).SetMessageId(MsgId::UIGuildMemberListMemberPanelSet02Approval);
        GetElement(elements.secondText, row).SetMessageId(MsgId::UIGuildMemberListMemberPanelSet02FNotApproval);
        GetElement(elements.first, row).SetButtonInteractableEx(true);
        GetElement(elements.second, row).SetActive(true);
    });
}

// Takes members and applicants alike, as both records have the same names for picture, name and
// rank. The time is passed separately because its field differs. The player's own row gets its
// mark, and its row button, which opens the profile, is disabled.
template <class Record>
void GuildMemberListPage::FillRow(int row, const Record& person, int64_t time, bool isMine) {
    GetElement(elements.row, row).SetButtonEnabled(!isMine);
    GetElement(elements.own, row).SetActive(isMine);
    GetElement(elements.face, row).ChangeAtlasSprite(RowOrEmpty(Accessor::Character, uint32_t(person.userPictureId)).iconTextureName);
    GetElement(elements.name, row).SetText(StringSurrogateUtility::ToNameLine(person.userName));
    GetElement(elements.rank, row).SetMessageId(MsgId::UIGuildMemberListMemberPanelSetRank, {{"Rank", person.userRank}});
    GetElement(elements.login, row)
        .SetText(MessageManager::GetMessage(listType == ListType::MemberApproval ? MsgId::UIGuildMemberListMemberPanelSet02Login
                                                                                 : MsgId::UIGuildMemberListMemberPanelSet01Login) +
                 ": " + ConvertFromTime::LastTimeToString(time));
}

void GuildMemberListPage::FillMember(int row) {
    const DataGuildMember& member = memberList[size_t(row)];
    FillRow(row, member, member.userLastLoginAt, member.IsMine());
    GetElement(elements.leader, row).SetActive(member.IsLeader());
    GetElement(elements.second, row).SetActive(false);
    // The label names what a click would do, so somebody already followed gets the text for
    // removal.
    const int follow = FriendNetwork::IsFollowed(member.followState) ? MsgId::UIGuildMemberListMemberPanelSet01FollowRemove
                                                                     : MsgId::UIGuildMemberListMemberPanelSet01Follow;
    const int texts[] = {0, MsgId::UIGuildMemberListMemberPanelSet01Change, MsgId::UIGuildMemberListMemberPanelSet01Expulsion, follow};
    GetElement(elements.firstText, row).SetMessageId(texts[size_t(listType)]);
    // Nobody can pick themselves. The leader can be followed, but neither expelled nor made
    // leader: for another player who leads the guild the button works in the Follow list and is
    // out of use in the other two.
    GetElement(elements.first, row).SetButtonInteractableEx(!member.IsMine() && (listType == ListType::Follow || !member.IsLeader()));
}

// --- What can be done

GuildMemberListPage::Person GuildMemberListPage::GetPerson(int row) const {
    // A row beyond the end, as when the list has become shorter since it was drawn, gives a Person
    // with ID 0, at which Decide and OpenProfile stop. Line breaks are taken out of the name
    // because it is put into the text of a question.
    auto get = [row](const auto& people) {
        return row < int(people.size())
                   ? Person{people[size_t(row)].userId, StringSurrogateUtility::DeleteCrLf(people[size_t(row)].userName)}
                   : Person();
    };
    return listType == ListType::MemberApproval ? get(pendingMemberList) : get(memberList);
}

void GuildMemberListPage::TellWhyNot() const {
    using Text = std::pair<int, int>;
    // The entry for approval is empty because Fill keeps the first button of applicants usable.
    const Text texts[] = {{},
                          {MsgId::UIGuildManagerCreatedGuildDialogTitleConfirm, MsgId::UIGuildCanNotChangeLeaderToLeader},
                          {MsgId::GuildErrorMemberCapHeader, MsgId::UIGuildManagerCannotExpulsionLeader},
                          {MsgId::UIGuildManagerCreatedGuildDialogTitleCaution, MsgId::UIGuildManagerNotSelectFollowMyself}};
    const auto [title, text] = texts[size_t(listType)];
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, title, text);
}

// The request is taken by value and copied into the dialog's callback, since the caller's local
// one is gone by the time the player answers. Rich text is ignored in the dialog because the
// question contains a name chosen by a player.
template <class Api>
void GuildMemberListPage::Decide(int question, const Person& person, Api api, std::function<void()> onDone) {
    if (!person.id) return;
    Global::dialogManger().OpenDialog(CommonDialogType::ButtonDecidePrev,
                                      MessageManager::GetMessage(MsgId::UIGuildManagerCreatedGuildDialogTitleConfirm),
                                      MessageManager::GetMessageWithVariables(question, {{"Name", person.name}}), this,
                                      [this, api, onDone = std::move(onDone)](DialogButton button) {
                                          // Any other button ends it here: nothing is sent and the
                                          // list stays as it is.
                                          if (button != DialogButton::Positive) return;
                                          requests.Connect<Api>(
                                              api, this, [onDone](Api&) { onDone(); },
                                              [this](int32_t result) {
                    // The player leads it no longer, or the list is not what it was.
                                                  if (result == Api::ERROR_GUILD_NOT_FOUND || result == Api::ERROR_PERMISSION_DENIED)
                                                      ways.toTop();
                                                  else AskAgain();
                                              });
                                      },
                                      {}, {.ignoreRichText = true});
}

// Follow gets the row instead of the person, as it also needs the current follow state. What is
// left after the three tests is approval.
void GuildMemberListPage::OnFirst(int row) {
    const Person person = GetPerson(row);
    if (listType == ListType::Follow) return Follow(row);
    if (listType == ListType::LeaderChange) return ChangeLeader(person);
    if (listType == ListType::Expulsion) {
        ApiGuildExpel api;
        api.request = {guildId, int32_t(person.id)};
        return Decide(MsgId::UIGuildConfirmExpulsion, person, api, [this] { AskAgain(); });
    }
    ApiGuildParticipateaccept api;
    api.request = {guildId, int32_t(person.id)};
    Decide(MsgId::UIGuildConfirmApproval, person, api, [this] { AskAgain(); });
}

static void ShowPendedMessage() {
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::UIGuildManagerCreatedGuildDialogTitleConfirm,
                                                 MsgId::UIGuildConfirmPended);
}

// Needs no test of the list type, because FillMember hides the second button and only applicants
// show it.
void GuildMemberListPage::OnSecond(int row) {
    const Person person = GetPerson(row);
    ApiGuildParticipatereject api;
    api.request = {guildId, int32_t(person.id)};
    Decide(MsgId::UIGuildConfirmPendingCancel, person, api, [this] {
        ShowPendedMessage();
        AskAgain();
    });
}

void GuildMemberListPage::RefuseAll() {
    if (pendingMemberList.empty()) return;
    ApiGuildParticipatebulkreject api;
    api.request.guild_id = guildId;
    // The request names just the guild. The first applicant is passed on only because Decide does
    // nothing for a person with ID 0.
    Decide(MsgId::UIGuildConfirmAllPendingCancel, GetPerson(0), api, [this] {
        ShowPendedMessage();
        AskAgain();
    });
}

// Unlike the other decisions, success does not reload the list but reports completion and leaves
// the page. Refusals are still handled in Decide.
void GuildMemberListPage::ChangeLeader(const Person& person) {
    ApiGuildDelegateleader api;
    api.request = {guildId, int32_t(person.id)};
    Decide(MsgId::UIGuildManagerCheckChangeLeader, person, api, [this] {
        Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::UIGuildManagerCreatedGuildDialogTitleComplete,
                                                     MsgId::UIGuildManagerSuccessChangeLeader);
        ways.back();  // to the guild, in which the player is now one of many
    });
}

// --- People

void GuildMemberListPage::OpenProfile(int row) {
    const Person person = GetPerson(row);
    if (!person.id) return;
    FriendNetwork::RequestFriendSearch(person.id, WhileOpen(), [this, row, id = person.id](ApiFriendSearch& done) {
        // Without a successful result and profile data in the reply, no profile is opened.
        if (done.Result() != ApiCore::SUCCESS || !done.response->replace.profile_data.present) return;
        profile.Open(done.response->replace.profile_data, this, [this, row, id](int32_t followState) {
            // The list may have been replaced while the profile was open, so the row counts only
            // if it still holds the same ID. The type is tested as well: memberList keeps its old
            // members while applicants are shown, and FillMember would draw one of them over an
            // applicant.
            if (row >= int(memberList.size()) || memberList[size_t(row)].userId != id || listType == ListType::MemberApproval) return;
            memberList[size_t(row)].followState = followState;
            FillMember(row);
        });
    });
}

void GuildMemberListPage::Follow(int row) {
    if (row >= int(memberList.size())) return;
    const DataGuildMember& member = memberList[size_t(row)];
    NwoFriendProfile known;
    known.profile_id = member.userId;
    known.follow_state = member.followState;
    // The ID is copied because member refers into memberList, which a reply can replace before
    // this callback runs.
    FriendNetwork::ChangeFollowState(known, this, [this, id = member.userId](const NwoFriendProfile& changed) {
        // Searched by ID and not by row, as the member may have moved; one no longer on the page
        // is passed over. The row to redraw follows from the position found.
        const auto now = std::ranges::find(memberList, id, &DataGuildMember::userId);
        if (now == memberList.end()) return;
        now->Apply(changed);
        FillMember(int(now - memberList.begin()));
    });
}

}  // namespace Orvane
