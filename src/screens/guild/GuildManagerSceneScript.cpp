/*
 * Drives the guild screen: it registers the pages, picks the first one from where the player came,
 * and holds the guild being looked at for all of them. Requests go through the shared requests
 * object, which stores replies in the player's local data before the callbacks here run. Callbacks
 * therefore look guilds up again by ID instead of keeping references. Applying and withdrawing end
 * by handing the caller the guild as it now stands, or null when it is gone. Chat lines are read
 * separately and written into the stored record, after which listeners are told to redraw.
 */
#include "screens/guild/GuildManagerSceneScript.h"

#include "chat/SkyledgeChatController.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/TransitionController.h"
#include "data/GlobalGranWarsData.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/PlayerStatus.h"
#include "net/api/Guild.h"
#include "scenes/GuildManager.h"
#include "screens/chat/ChatSceneScript.h"
#include "screens/guild/GuildCreatePage.h"
#include "screens/guild/GuildDetailPage.h"
#include "screens/guild/GuildMemberListPage.h"
#include "screens/guild/GuildSearchPages.h"
#include "screens/guild/GuildTopPage.h"
#include "screens/guild/GuildTradePages.h"
#include "screens/rod/RodSeasonResultDialogSceneScript.h"
#include "tables/Scenes.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::GuildManager;
using Data::DataGuild, Data::LocalData;

SCENE_SCRIPT(GuildManagerSceneScript);

// The room name is derived from the ID alone: guild 42 talks in room "G42".
static std::string GetRoom(int32_t guildId) { return "G" + std::to_string(guildId); }

// --- Coming and going

void GuildManagerSceneScript::OnPreAwake() { Needs({SCENES::EmblemSet, SCENES::IconSet}); }

void GuildManagerSceneScript::OnInitialize() {
    AddPage<GuildTopPage>(GuildPage::Top, {.isRoot = true});
    AddPage<GuildCreatePage>(GuildPage::Create, {.scene = SCENES::GuildCreateDialog, .isSkippedByBack = true});
    AddPage<GuildSearchPage>(GuildPage::Search, {.scene = SCENES::GuildSearchDialog, .isSkippedByBack = true});
    AddPage<GuildSearchResultPage>(GuildPage::SearchResult);
    AddPage<GuildDetailPage>(GuildPage::Detail, {.scene = SCENES::GuildManagerDetail});
    AddPage<GuildMemberListPage>(GuildPage::Members);
    AddPage<GuildSymbolDonationPage>(GuildPage::Donation, {.scene = SCENES::GuildSymbolDonation});
    AddPage<UISymbolRecruitPage>(GuildPage::Recruit, {.scene = SCENES::GuildManagerRecruitmentSymbol});
    // The blocking canvas follows the state of the requests, so input stays blocked as long as one
    // is still running.
    requests.onSwitch.Add(this, [this] { GetElement(Canvas_BlockAll).SetActive(requests.IsConnecting()); });

    // The flag is cleared as it is read, so that a later visit from elsewhere is not taken for one
    // from the war.
    const bool isFromWar = std::exchange(Global::localData().dataGranWars->isFromGransTransition, false);
    // The League's chat leads to those who need fragments.
    const bool isFromLeague = Global::localData().GetSceneBackTarget(sceneId) == SCENES::RodTop;
    // The way out and the first page are chosen by the same tests in the same order, with the war
    // before the League. Coming from the war opens the search and leads back there; coming from
    // neither opens the top page and leads home.
    toMoveSceneInEnd = isFromWar ? SCENES::GranWarsMain : isFromLeague ? SCENES::RodTop : SCENES::HomeNavi;
    const GuildPage first = isFromWar ? GuildPage::Search : isFromLeague ? GuildPage::Donation : GuildPage::Top;
    // The first page waits for the list of guilds. The callback runs after a refusal too, so a
    // failed request does not keep the screen from opening. The captured entry lives as long as
    // the callback does.
    requests.ConnectGuildParticipatinglist(this, [this, entry = DelayEntry(), first] { ChangeState(first); });
}

void GuildManagerSceneScript::OnUpdate() {
    PagedScreen::OnUpdate();
    // Results wait until the screen has faded in and no dialog is open. Exchanging the list for an
    // empty one keeps the next update from opening the same results again.
    if (isFinishedInEvent && requests.seasonBattleResultNotice.ExistsNotification() && !Global::dialogManger().IsOpenDialog())
        RodSeasonResultDialogSceneScript::OpenSeasonResultDialog(std::exchange(requests.seasonBattleResultNotice.results, {}));
}

void GuildManagerSceneScript::OnBackEvent() {
    // Going back is ignored during a request, whose callback may itself change the page.
    if (!requests.IsConnecting()) PagedScreen::OnBackEvent();
}

void GuildManagerSceneScript::ReturnToTop() {
    // The list is fetched before anything is shown, since the player may have left or lost a
    // guild. If the top page is already open, there is no page to change, so it is told to redraw
    // through onNews.
    requests.ConnectGuildParticipatinglist(this, [this] {
        if (GetCurrentPage() == GuildPage::Top) onNews();
        else ChangeState(GuildPage::Top);
    });
}

void GuildManagerSceneScript::LeaveScreen() { Global::transitionController().ChangeScene(toMoveSceneInEnd); }

// --- The guild that is looked at

void GuildManagerSceneScript::SelectGuild(GuildPointer guild) { selected = std::move(guild); }

const DataGuild& GuildManagerSceneScript::GetSelectedGuild() const {
    // The player's own record wins over the selected one because replies update it. For a guild
    // the player has no record of, such as one from a search, the selected object is used. The
    // pointer must not be null; it starts as an empty guild for that reason. Use the reference at
    // once and do not keep it across a request.
    const auto* own = LocalData::Instance().guilds.Find(selected->guildID);
    return own ? **own : *selected;
}

void GuildManagerSceneScript::OpenDetail(GuildPointer guild) {
    SelectGuild(std::move(guild));
    ChangeState(GuildPage::Detail);
}

int32_t GuildManagerSceneScript::CountGuilds() { return int32_t(LocalData::Instance().guilds.Count()); }

int32_t GuildManagerSceneScript::GetMostGuilds() {
    Data::PlayerStatus* status = Global::playerStatus();
    // Without a player status the limit is 0, and since any count reaches 0, every new application
    // is then turned down.
    return status ? status->maxGuild() : 0;
}

static void TellOfApplication(int text, const std::string& guild) {
    constexpr int Complete = 6918;
    Global::dialogManger().OpenDialog(CommonDialogType::ButtonClose, MessageManager::GetMessage(Complete),
                                      MessageManager::GetMessageWithVariables(text, {{"GuildName", guild}}), Owner::Nobody(), {}, {},
                                      {.ignoreRichText = true});
}

void GuildManagerSceneScript::ChangeApplication(const DataGuild& guild, Owner owner, std::function<void(const DataGuild*)> onEnd) {
    constexpr int Caution = 6917, NoMoreGuilds = 249, Joined = 245, Asked = 246;
    // The ID is copied because the callbacks run after replies may have replaced the record behind
    // the reference.
    const int32_t id = guild.guildID;
    // Withdrawing comes before the limit check, so a player at the limit can still take an
    // application back.
    if (guild.isApplying()) return Withdraw(id, guild.guildName, owner, onEnd);
    // Guilds applied to count as well. With a limit of 5 and five records, the sixth application
    // ends here with a caution, and onEnd is not called.
    if (CountGuilds() >= GetMostGuilds())
        return Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, Caution, NoMoreGuilds);
    ApiGuildParticipate api;
    api.request.guild_id = id;
    requests.Connect<ApiGuildParticipate>(
        api, owner,
        [onEnd, id](ApiGuildParticipate&) {
            const auto* now = LocalData::Instance().guilds.Find(id);
            if (!now) return;
            // The same request can admit the player at once or leave an application waiting; the
            // stored record tells which message fits.
            TellOfApplication((*now)->isMember() ? Joined : Asked, (*now)->guildName);
            onEnd(now->get());
        },
        [onEnd](int32_t result) {
            // Only a vanished guild is reported to the caller, as null. Other refusals leave what
            // it shows unchanged.
            if (result == ApiGuildParticipate::ERROR_GUILD_NOT_FOUND) onEnd(nullptr);
        },
        guild.guildName);
}

void GuildManagerSceneScript::Withdraw(int32_t id, const std::string& name, Owner owner, std::function<void(const DataGuild*)> onEnd) {
    ApiGuildParticipatecancel api;
    api.request.guild_id = id;
    requests.Connect<ApiGuildParticipatecancel>(
        api, owner,
        [onEnd, name](ApiGuildParticipatecancel& done) {
            constexpr int TakenBack = 247;
            const auto& left = done.response->replace.guild_data;  // none: it has gone
            // This guild lives only until the callback returns, so onEnd must copy what it wants
            // to keep.
            DataGuild now;
            now.Apply(left);
            TellOfApplication(TakenBack, name);
            onEnd(left.present ? &now : nullptr);
        },
        // Somebody has answered meanwhile, or the guild has gone.
        [this, owner, onEnd, id](int32_t result) {
            if (result == GuildManagerUIApiConnect::GivenUp) return;
            // The refusal does not say how the guild stands now, so the list is fetched and the
            // record looked up: it is found if the player was accepted, and null is passed if no
            // record is left.
            requests.ConnectGuildParticipatinglist(owner, [onEnd, id] {
                const auto* now = LocalData::Instance().guilds.Find(id);
                onEnd(now ? now->get() : nullptr);
            });
        },
        name);
}

// --- Its chat

void GuildManagerSceneScript::ReadLatestMessages(const DataGuild& guild, Owner owner, std::function<void()> onRead) {
    if (guild.isMember() && guild.lastMessage.empty()) ReadChat(guild.guildID, std::move(owner), std::move(onRead));
}

void GuildManagerSceneScript::ReadChat(int32_t id, Owner owner, std::function<void()> onRead) {
    using Chat = SkyledgeChatController;
    Chat::Instance().GetMessageOneTime(
        GetRoom(id), Owner::Nobody(),
        [id, owner = std::move(owner), onRead = std::move(onRead), entry = DelayEntry()](const Chat::Preview& chat) {
            // The record is updated whether or not the owner still exists; only the owner's
            // callback depends on it. The lookup by ID allows for a record that was replaced or
            // removed meanwhile.
            if (const auto* now = LocalData::Instance().guilds.Find(id))
                (*now)->UpdateSkyledgeMessage(chat.last, chat.previous, chat.lastTime, chat.count);
            if (owner.IsAlive()) onRead();
        },
        Chat::UnreadMessageOnly | Chat::GetAtLeast2);
}

void GuildManagerSceneScript::OpenChat(GuildPointer guild) {
    SelectGuild(std::move(guild));
    const int32_t id = selected->guildID;
    auto end = [this, id](ChatEnd how) {
        // The chat is closed before anything else happens. After an expulsion there is no chat
        // left to read, so only the list is fetched. Otherwise the preview is read again, since
        // the visit may have changed the last message and the unread count, even when the player
        // goes on to the donation page.
        ClosedDetail();
        if (how == ChatEnd::Expelled) return ReturnToTop();
        if (how == ChatEnd::ToSymbolDonation) ChangeState(GuildPage::Donation);
        ReadChat(id, this, [this] { onNews(); });
    };
    // The chat needs the members, and the request also shows whether the player still belongs to
    // the guild before the chat is opened.
    ApiGuildMemberlist api;
    api.request = {id, 0, true};
    requests.Connect<ApiGuildMemberlist>(
        api, this,
        [this, id, end](ApiGuildMemberlist& done) {
            const auto& members = done.response->replace.guild_member_list;
            // The visit holds its own copies of guild and members, because it is used later, when
            // the reply may be gone.
            ChatVisit visit{
                .type = ChatType::GuildChat, .room = GetRoom(id), .guild = GetSelectedGuild(), .members = {members.begin(), members.end()}};
            RequestOpenDetail([this, visit = std::move(visit), end] { ChatSceneScript::Open(visit, SceneId, this, end); });
        },
        [this](int32_t result) {
            if (result == ApiGuildMemberlist::ERROR_GUILD_MEMBER_EMPTY) ReturnToTop();  // the player belongs to it no longer
        },
        selected->guildName);
}

}  // namespace Orvane
