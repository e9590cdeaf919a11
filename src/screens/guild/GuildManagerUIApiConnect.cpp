/*
 * Sends the guild screen's requests and handles what is common to their replies. On success, Keep
 * writes the reply into the player's local data, TakeNews stores notices in this object, and then
 * the caller's callback runs. A refusal is explained in a dialog first, and the caller hears of it
 * when that is closed. Switch counts running requests and tells listeners at each change, so that
 * a screen can block input meanwhile. Replies are kept even if this object or the caller is gone
 * by then, while callbacks run only for an owner that is still alive.
 */
#include "screens/guild/GuildManagerUIApiConnect.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "net/Endpoint.h"
#include "net/NetworkManager.h"
#include "net/api/Guild.h"
#include "net/api/Symbol.h"

namespace Orvane {

using Data::LocalData;

namespace {

// Refusals that the game explains in its own words. Of the others the server's are shown.
constexpr struct {
    // A row applies only where both path and result match, as the same result can need other words
    // for another request.
    std::string_view path;
    int32_t result;
    int title, text;
} Refusals[] = {
    {"/api/guild/create", ApiGuildCreate::ERROR_NGWORD_GUILD_NAME, 143, 144},
    {"/api/guild/create", ApiGuildCreate::ERROR_NGWORD_GUILD_INTRODUCTION, 143, 144},
    {"/api/guild/updateinfo", ApiGuildUpdateinfo::ERROR_NGWORD_GUILD_INTRODUCTION, 143, 144},
    {"/api/guild/participate", ApiGuildParticipate::ERROR_GUILD_NOT_FOUND, 6919, 244},
    {"/api/guild/participate", ApiGuildParticipate::ERROR_GUILD_MEMBER_FULL, 6919, 241},
    {"/api/guild/participate", ApiGuildParticipate::ERROR_GUILD_MEMBER_PENDING_FULL, 6919, 243},
    {"/api/guild/participate", ApiGuildParticipate::ERROR_ROD_IS_MATCHING, 6919, 8059},
    {"/api/guild/participateaccept", ApiGuildParticipateaccept::ERROR_ROD_IS_MATCHING, 6919, 8060},
    {"/api/guild/memberlist", ApiGuildMemberlist::ERROR_GUILD_MEMBER_EMPTY, 6964, 6965},
    {"/api/guild/expel", ApiGuildExpel::ERROR_GRANWARS_GUILD_TEAM_ENTRY, 3374, 3371},
    {"/api/guild/dissolve", ApiGuildDissolve::ERROR_GRANWARS_GUILD_TEAM_ENTRY, 3373, 3370},
};

// Replies say alike things under alike names.
template <class Api>
void Keep(Api& done) {
    LocalData& local = LocalData::Instance();
    const auto& reply = *done.response;
    // Each test asks at compile time whether this reply type has the field, so one function serves
    // all requests and a new reply with the same names is handled without a change here.
    if constexpr (requires { reply.insert.guild_data; })
        if (reply.insert.guild_data.present) local.ReplaceGuildData(reply.insert.guild_data);
    // A full list takes precedence over a single guild, which is looked at only where the reply
    // type has no list.
    if constexpr (requires { reply.replace.guild_list; }) {
        if (reply.replace.guild_list.present) local.ApplyGuildList(reply.replace.guild_list);
    } else if constexpr (requires { reply.replace.guild_data; }) {
        if (reply.replace.guild_data.present) local.ReplaceGuildData(reply.replace.guild_data);
    }
    // A reply that has the field but leaves it empty clears the notice; a reply type without the
    // field leaves it untouched.
    if constexpr (requires { reply.replace.rod; })
        local.rodNotice = reply.replace.rod.present ? std::make_shared<NwoRodNotice>(reply.replace.rod) : nullptr;
    if constexpr (requires { reply.replace.symbol_transfer_count; }) local.symbolTransferCount = reply.replace.symbol_transfer_count;
    // The counts come without a guild of their own, so the request's ID says whose they are. This
    // must follow the replacements above, so that the numbers land in the new record.
    if constexpr (requires { done.request.guild_id; })
        if (const auto* guild = local.guilds.Find(done.request.guild_id)) {
            if constexpr (requires { reply.replace.guild_member_count; }) (*guild)->memberNumber = reply.replace.guild_member_count;
            if constexpr (requires { reply.replace.guild_participate_pending_count; })
                (*guild)->memberPendingCount = reply.replace.guild_participate_pending_count;
        }
}

}  // namespace

void GuildManagerUIApiConnect::Switch(int change) {
    // A count and not a flag, because requests can overlap: with two running it goes 1, 2, 1, 0,
    // and ends only with the last. Each Switch(1) needs exactly one Switch(-1).
    connecting += change;
    onSwitch();
}

std::shared_ptr<void> GuildManagerUIApiConnect::Hold() {
    Switch(1);
    // The pointer is null, but a shared_ptr with a deleter still runs it when the last copy is
    // dropped, and that ends the hold. Keep the returned value alive, and do not test it as a
    // condition, since it reads as false.
    return {nullptr, [self = Ref(this)](void*) {
                if (self) self->Switch(-1);
            }};
}

template <class Reply>
void GuildManagerUIApiConnect::TakeNews(const Reply& reply) {
    // Unlike what Keep stores, these notices belong to this object, so Connect calls this only
    // while it still exists.
    if constexpr (requires { reply.replace.mission_board_notice; })
        guildBoardMissionNotice = Data::DataGuildBoardMissionNotice(reply.replace.mission_board_notice);
    if constexpr (requires { reply.replace.rod_season_battle_result_notice_list; })
        seasonBattleResultNotice.Apply(reply.replace.rod_season_battle_result_notice_list);
}

template <class Api>
void GuildManagerUIApiConnect::Connect(const Api& api, Owner owner, OnDone<Api> onDone, OnRefused onRefused, std::string guildName) {
    Switch(1);
    // The request is given no owner so that a reply is handled even after the caller has gone; the
    // owner is checked by hand before each callback.
    Global::networkManager().Connect(
        api, Owner::Nobody(),
        [self = Ref(this), owner, onDone = std::move(onDone), onRefused, guildName = std::move(guildName)](Api& done) {
            const bool isDone = done.Result() == ApiCore::SUCCESS;
            // This comes before the check of self: what the server has done must reach the local
            // data even when the screen is closed.
            if (isDone) Keep(done);
            if (!self) return;
            if (isDone) self->TakeNews(*done.response);
            // The count drops before any callback or dialog, so that a screen blocked by it is
            // free again when the player has to press a button, and a callback may start the next
            // request.
            self->Switch(-1);
            if (isDone) {
                if (onDone && owner.IsAlive()) onDone(done);
            } else if (std::is_same_v<Api, ApiGuildParticipatinglist>) {
                // A screen waits for it before it comes, and until then nobody can close an explanation.
                self->Explain(done, EndpointOf<Api>().endpoint.path, owner, {}, guildName);
                if (onRefused && owner.IsAlive()) onRefused(done.Result());
            } else {
                self->Explain(done, EndpointOf<Api>().endpoint.path, owner, onRefused, guildName);
            }
        },
        [self = Ref(this), owner, onRefused] {
            if (!self) return;
            self->Switch(-1);
            // No reply came, so there is nothing to explain here. The caller hears at once, with
            // GivenUp in place of a server result.
            if (onRefused && owner.IsAlive()) onRefused(GivenUp);
        });
}

void GuildManagerUIApiConnect::Explain(ApiCore& done, std::string_view path, Owner owner, OnRefused onRefused,
                                       const std::string& guildName) {
    const int32_t result = done.Result();
    constexpr int NoLongerMember = 6965;  // only told of a guild that is named
    // The row about lost membership is passed over when no guild name was given. A member list
    // asked for without a name then shows the server's text, as does any refusal without a row.
    const auto* own = std::ranges::find_if(Refusals, [&](const auto& row) {
        return row.path == path && row.result == result && (row.text != NoLongerMember || !guildName.empty());
    });
    const bool isOwn = own != std::end(Refusals);
    // The name is supplied under both spellings, so a text may use either.
    const std::string text = MessageManager::AssignValueToVariables(isOwn ? MessageManager::GetMessage(own->text) : done.ErrorText(),
                                                                    {{"GuildName", guildName}, {"GUILDNAME", guildName}});
    Global::dialogManger().OpenDialog(CommonDialogType::ButtonClose, isOwn ? MessageManager::GetMessage(own->title) : done.ErrorTitle(),
                                      text, std::move(owner), {},
                                      [onRefused = std::move(onRefused), result](DialogButton) {
                                          if (onRefused) onRefused(result);
                                      },
                                      {.ignoreRichText = true});
}

void GuildManagerUIApiConnect::ConnectGuildParticipatinglist(Owner owner, std::function<void()> onEnd) {
    // Both outcomes lead to onEnd, so the caller goes on with the records it has if the list could
    // not be fetched. It is still not called once the owner is gone.
    Connect<ApiGuildParticipatinglist>(
        ApiGuildParticipatinglist(), std::move(owner), [onEnd](ApiGuildParticipatinglist&) { onEnd(); }, [onEnd](int32_t) { onEnd(); });
}

// Connect is a template defined in this file, so other files can link only to the types
// instantiated here. A new request type used elsewhere needs a line below. The participating list
// needs none, as it is used just above.
#define GUILD_REQUEST(Api) template void GuildManagerUIApiConnect::Connect<Api>(const Api&, Owner, OnDone<Api>, OnRefused, std::string)
GUILD_REQUEST(ApiGuildCreate);
GUILD_REQUEST(ApiGuildSearch);
GUILD_REQUEST(ApiGuildParticipate);
GUILD_REQUEST(ApiGuildParticipatecancel);
GUILD_REQUEST(ApiGuildUpdateinfo);
GUILD_REQUEST(ApiGuildDissolve);
GUILD_REQUEST(ApiGuildLeave);
GUILD_REQUEST(ApiGuildMemberlist);
GUILD_REQUEST(ApiGuildParticipatependinglist);
GUILD_REQUEST(ApiGuildParticipateaccept);
GUILD_REQUEST(ApiGuildParticipatereject);
GUILD_REQUEST(ApiGuildParticipatebulkreject);
GUILD_REQUEST(ApiGuildExpel);
GUILD_REQUEST(ApiGuildDelegateleader);
GUILD_REQUEST(ApiSymbolMyrecruit);
GUILD_REQUEST(ApiSymbolOtherrecruit);
GUILD_REQUEST(ApiSymbolRecruit);
GUILD_REQUEST(ApiSymbolTransfer);

}  // namespace Orvane
