/*
 * Fills the shared match model from the server's replies and answers lookups on it. A request
 * copies a successful reply into the model and then calls `then`, which is also handed to
 * `Connect` on its own, so that a caller can go on whatever came of it. Order matters between
 * them: the event info brings the schedule id that the previous-result request sends, and the log
 * request sends the schedule and guild that were set before it. Whatever replaces the guilds
 * raises `updateView` afterwards.
 */
#include "screens/rod/RodBattlePhase.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/LocalData.h"
#include "net/NetworkManager.h"
#include "net/records/Player.h"
#include "screens/rod/RodBattlePhaseSceneScript.h"
#include "screens/rod/RodInfo.h"
#include "tables/Scenes.h"

namespace Orvane {
namespace {

// The number of entries read so far is reckoned from the page number with this, so it has to equal
// the length of a full page from the server.
constexpr int PageSize = 20;  // of the log

// An absent record becomes a null pointer, so readers of the guilds test the pointer and not the
// record.
std::shared_ptr<const Data::RodGuild> Read(const Maybe<NwoRodGuild>& record) {
    return record.present ? std::make_shared<Data::RodGuild>(record) : nullptr;
}

}  // namespace

RodBattlePhase* RodBattlePhase::Instance() {
    const auto* screen = Global::sceneController().FindSceneBase<RodBattlePhaseSceneScript>(SCENES::RodBattlePhase);
    return screen ? screen->model.get() : nullptr;
}

Data::RodMember RodBattlePhase::GetUserMember() const {
    return playerGuild ? playerGuild->Find(uint32_t(Global::localData().userData().profile_id)) : nullptr;
}

Maybe<NwoRodParty> RodBattlePhase::GetUserAttackerParty() const {
    const Data::RodMember member = GetUserMember();
    return member ? member->attack_party : nullptr;
}

// The enemy's guild is searched first. An id that neither guild knows, or guilds not read yet,
// give an empty name.
std::string RodBattlePhase::GetGuildMemberName(uint32_t userId) const {
    for (const auto& guild : {enemyGuild, playerGuild})
        if (const auto member = guild ? guild->Find(userId) : nullptr) return member->user_name;
    return "";
}

// Only the id is kept, so after a refresh this finds the new record, or none if that member is no
// longer there.
Data::RodMember RodBattlePhase::GetTarget() const { return enemyGuild ? enemyGuild->Find(targetUserId) : nullptr; }

void RodBattlePhase::TellNoGuild() {
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonOk, MsgId::UIRodPreBattleOtherErrorDialogTitle,
                                                 MsgId::UIRodNotAffiliation, Owner::Nobody(),
                                                 [](DialogButton) { Global::transitionController().ChangeScene(SCENES::Home); });
}

void RodBattlePhase::CallApiRodEventinfo(Then then) {
    Global::networkManager().Connect(
        ApiRodEventinfo(), this,
        [this, then](ApiRodEventinfo& done) {
            const auto& reply = done.response->replace;
            if (done.Result() == ApiCore::SUCCESS && reply.present) {
                eventInfo = reply.event_info;
                prevScheduleId = reply.previous_schedule_id;
                KeepRodResult(reply.reward_result);
            }
            then();
        },
        then);
}

void RodBattlePhase::CallApiGuildMatchingInfo(Then then) {
    Global::networkManager().Connect(
        ApiRodGuildmatchinginfo(), this,
        [this, then](ApiRodGuildmatchinginfo& done) {
            const auto& reply = done.response->replace;
            if (done.Result() == ApiRodGuildmatchinginfo::ERROR_NOT_AFFILIATION) {
                // `then` still runs below, so the caller goes on behind the dialog with the guilds
                // as they were.
                TellNoGuild();
            } else if (done.Result() == ApiCore::SUCCESS && reply.present) {
                playerGuild = Read(reply.guild);
                enemyGuild = Read(reply.opponent_guild);
                // Raised once both guilds are replaced, so no listener sees one of the new match
                // beside one of the old.
                updateView();
            }
            then();
        },
        then);
}

void RodBattlePhase::CallApiPreviousResult(Then then) {
    ApiRodPreviousresult api;
    api.request.schedule_id = prevScheduleId;
    Global::networkManager().Connect(
        api, this,
        [this, then](ApiRodPreviousresult& done) {
            const auto& reply = done.response->replace;
            if (done.Result() == ApiRodPreviousresult::ERROR_NOT_AFFILIATION) {
                TellNoGuild();
            } else if (done.Result() == ApiCore::SUCCESS && reply.present) {
                Show(reply.result);
            }
            then();
        },
        then);
}

void RodBattlePhase::Show(const NwoRodResult& result) {
    // The log request sends this id, so it has to follow the match that is shown.
    currentScheduleId = result.schedule_id;
    playerGuild = Read(result.guild);
    enemyGuild = Read(result.opponent_guild);
    updateView();
}

// Pages may grow while they are read; an empty one is the last.
void RodBattlePhase::CallApiRodBattlelog(LogQuery query, Then then) {
    ApiRodBattlelog api;
    api.request.schedule_id = currentScheduleId;
    api.request.guild_id = playerGuild ? playerGuild->info.guild_id : 0;
    api.request.page = query.page;
    api.request.battle_type = query.battleType;
    Global::networkManager().Connect(
        api, this,
        [this, query, then](ApiRodBattlelog& done) {
            const auto& reply = done.response->replace;
            // A failure ends the chain of pages here; what earlier pages brought stays in the log.
            if (done.Result() != ApiCore::SUCCESS || !reply.present) return then();
            logCount = reply.log_count;
            // A single page replaces the log. When all are read, only page 0 clears it and the
            // later ones are appended.
            if (!query.allLog || query.page == 0) battleLog.clear();
            battleLog.insert(battleLog.end(), reply.log_list.begin(), reply.log_list.end());
            // With 45 entries, page 0 gives 20 and page 1 gives 40, so reading goes on; page 2
            // gives 2 * 20 + 5 = 45, and it ends.
            const int read = query.page * PageSize + int(reply.log_list.size());
            if (!query.allLog || reply.log_list.empty() || read >= logCount) return then();
            // `then` is passed along and not called here, so the caller hears of the end once,
            // after the last page.
            CallApiRodBattlelog({query.page + 1, query.battleType, true}, then);
        },
        then);
}

}  // namespace Orvane
