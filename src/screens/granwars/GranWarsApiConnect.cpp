/*
 * Sends the guild war's requests and explains refusals to the player. `Connect` passes a reply
 * with data to `onDone`; other answers of the server go to `Explain`, which takes the first
 * fitting row of `Refusals` for its dialog, or the general error dialog when there is none. After
 * that the player moves to the row's scene or stays, and only on staying does `onRefused` run.
 * `ShowNotice` stands beside this path and just shows a message.
 */
#include "screens/granwars/GranWarsApiConnect.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/TransitionController.h"
#include "data/GlobalGranWarsData.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "net/NetworkManager.h"
#include "tables/Scenes.h"

namespace Orvane::GranWars {
namespace {

using War = Data::GlobalGranWarsData;

// For rows whose dialog only closes. It relies on no scene having the number 0.
constexpr uint32_t Stay = 0;

// The first row that fits. Where the player is offered to go and get what is missing, "No" stays.
struct Refusal {
    // Compared as a prefix, so one row can serve a family: `ApiGranwarsentryperiod` fits the team
    // list and the entries alike.
    std::string_view request;  // the beginning of its name
    int32_t result;
    int title, text;
    uint32_t scene = Stay;
    // Asks yes or no, and lets the player come back here from the scene; without it the scene is
    // simply changed.
    bool isOffer = false;
};
// The search stops at the first fit, so wide names belong below narrow ones: on top, an
// `ApiGranwars` row would win over any narrower row with the same code. Such a row takes its
// constant from a single request, so it only works for others that use the same number for that
// error.
constexpr Refusal Refusals[] = {
    {"ApiGranwarsentryperiodTeamlist", ApiGranwarsentryperiodTeamlist::ERROR_NO_PARTICIPATED_GUILD, 3295, 196, SCENES::GuildManager, true},
    {"ApiGranwarsentryperiodTeamlist", ApiGranwarsentryperiodTeamlist::ERROR_PARTY_NOT_READY, 3280, 191, SCENES::EditParty, true},
    {"ApiGranwarsentryperiodTeamlist", ApiGranwarsentryperiodTeamlist::ERROR_MORVA_NOT_READY, 3280, 192, SCENES::EditRaidPreset, true},
    {"ApiGranwarsentryperiodTeamlist", ApiGranwarsentryperiodTeamlist::ERROR_PARTY_AND_MORVA_NOT_READY, 3280, 2889,
     SCENES::CharacterCustomize, true},
    {"ApiGranwarsentryperiodSingleteamentry", ApiGranwarsentryperiodSingleteamentry::ERROR_PARTY_NOT_READY, 3280, 191, SCENES::EditParty,
     true},
    {"ApiGranwarsentryperiodSingleteamentry", ApiGranwarsentryperiodSingleteamentry::ERROR_MORVA_NOT_READY, 3280, 192,
     SCENES::EditRaidPreset, true},
    {"ApiGranwarsentryperiodGuildteamentry", ApiGranwarsentryperiodGuildteamentry::ERROR_NOT_GUILD_MEMBER, 3295, 3338},
    {"ApiGranwarsentryperiodGuildteamentry", ApiGranwarsentryperiodGuildteamentry::ERROR_TEAM_MEMBER_FULL, 190, 3339},
    {"ApiGranwarsentryperiodGuildteamentry", ApiGranwarsentryperiodGuildteamentry::ERROR_PARTY_NOT_READY, 3280, 191, SCENES::EditParty,
     true},
    {"ApiGranwarsentryperiodGuildteamentry", ApiGranwarsentryperiodGuildteamentry::ERROR_MORVA_NOT_READY, 3280, 192, SCENES::EditRaidPreset,
     true},
    {"ApiGranwarswatchTeamlist", ApiGranwarswatchTeamlist::ERROR_OUT_OF_PERIOD, 3280, 2985},
    {"ApiGranwarswatchTeamlist", ApiGranwarswatchTeamlist::ERROR_NO_PARTICIPATED_GUILD, 3295, 196, SCENES::GuildManager, true},
    {"ApiGranwarswatchFightinfo", ApiGranwarswatchFightinfo::ERROR_NO_PARTICIPATED_GUILD, 3280, 3279, SCENES::GranWarsMain},
    {"ApiGranwarswatchFightinfo", ApiGranwarswatchFightinfo::ERROR_TEAM_IN_ENTRY, 3280, 2986, SCENES::GranWarsMain},
    {"ApiGranwarswatchPartyinfo", ApiGranwarswatchPartyinfo::ERROR_NO_PARTICIPATED_GUILD, 3245, 2985, SCENES::HomeNavi},
    {"ApiGranwarswatchMorvainfo", ApiGranwarswatchMorvainfo::ERROR_NO_PARTICIPATED_GUILD, 3280, 2986, SCENES::GranWarsMain},
    {"ApiGranwarsfightperiodWishrequest", ApiGranwarsfightperiodWishrequest::ERROR_FORCE_PARTY_FULL, 3299, 3290},
    {"ApiGranwarsfightperiodBattlestart", ApiGranwarsfightperiodBattlestart::ERROR_ATTACK_DEFEATED_ENEMY, 3294, 1380},
    {"ApiGranwarsfightperiodBattlestart", ApiGranwarsfightperiodBattlestart::ERROR_ATTACK_ENEMY_IN_BATTLE, 3294, 1379},
    {"ApiGranwarsfightperiodBattlestart", ApiGranwarsfightperiodBattlestart::ERROR_NO_REMAIN_ATTACK, 3294, 1378},
    {"ApiGranwars", ApiGranwarscommonMenu::ERROR_EVENT_IS_NOT_HELD, 189, 3278, SCENES::HomeNavi},
    {"ApiGranwarsentryperiod", ApiGranwarsentryperiodTeamlist::ERROR_OUT_OF_PERIOD, 3245, 195, SCENES::HomeNavi},
    {"ApiGranwars", ApiGranwarsfightperiodFightinfo::ERROR_OUT_OF_PHASE, 3245, 3277, SCENES::GranWarsMain},
};

// Fills `PhaseName` in the refusals' texts; outside formation and fight it is empty.
std::string GetPhaseName() {
    switch (Global::localData().dataGranWars->GetCurrentRoundPhase()) {
        case War::PhaseFormation: return MessageManager::GetMessage(MsgId::GranwarsStrategyCellTitle);
        case War::PhaseFight: return MessageManager::GetMessage(MsgId::GranwarsFightCellTitle);
        default: return "";
    }
}

}  // namespace

void Explain(ApiCore& done, Owner owner, std::function<void()> onRefused) {
    const auto* refusal = std::ranges::find_if(
        Refusals, [&](const Refusal& row) { return done.Name().starts_with(row.request) && row.result == done.Result(); });
    // Every way that ends with the player staying goes through here, and `onRefused` may be empty.
    auto tell = [onRefused = std::move(onRefused)] {
        if (onRefused) onRefused();
    };
    // Codes without a row end here; `onRefused` still waits for the dialog's answer.
    if (refusal == std::end(Refusals))
        return Global::dialogManger().OpenApiErrorDialog(done, ErrorDialogType::ButtonDecide, std::move(owner), {},
                                                         [tell](DialogButton) { tell(); });
    auto answer = [tell, scene = refusal->scene, comesBack = refusal->isOffer](DialogButton button) {
        // A player without a guild who asks for the team list gets an offer: "No" only reports the
        // refusal, while "Yes" opens the guild's scene and leaves `onRefused` uncalled, since this
        // screen is being left.
        if (scene == Stay || button == DialogButton::Negative) return tell();
        // Written on each move, so a flag left from an earlier way to the guild is cleared when
        // the next one leads elsewhere.
        Global::localData().dataGranWars->isFromGransTransition = scene == SCENES::GuildManager;
        if (comesBack) Global::transitionController().ChangeSceneForBackToCurrent(scene);
        else Global::transitionController().ChangeScene(scene);
    };
    const std::string text = MessageManager::GetMessageWithVariables(refusal->text, {{"PhaseName", GetPhaseName()}});
    Global::dialogManger().OpenDialog(refusal->isOffer ? CommonDialogType::ButtonYesNo : CommonDialogType::ButtonDecide,
                                      MessageManager::GetMessage(refusal->title), text, std::move(owner), answer);
}

void ShowNotice(int title, int text, Owner owner, std::function<void()> onClosed) {
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, title, text, std::move(owner), {},
                                                 [onClosed = std::move(onClosed)](DialogButton) {
                                                     if (onClosed) onClosed();
                                                 });
}

// Ends in one of three ways: data goes to `onDone`, a refusal through `Explain`, and a failed
// connection straight to `onRefused`, without a dialog from here. Both callbacks may be empty.
template <class Api>
void Connect(const Api& api, Owner owner, std::function<void(Api&)> onDone, std::function<void()> onRefused) {
    // `onRefused` is copied into both callbacks, as either may need it; moved into one, it could
    // be empty in the other.
    Global::networkManager().Connect(
        api, owner,
        [owner, onDone = std::move(onDone), onRefused](Api& done) {
            // `SUCCESS` alone is not enough: a reply without `replace` is handled as a refusal, so
            // `onDone` can count on its data.
            if (done.Result() != ApiCore::SUCCESS || !done.response->replace.present) Explain(done, owner, onRefused);
            else if (onDone) onDone(done);
        },
        [onRefused] {
            if (onRefused) onRefused();
        });
}

// The template is defined in this source file, so other files can only link to the instances
// listed below. A new request type needs its own line here; without it the call compiles but the
// linker finds no symbol.
#define WAR_REQUEST(Api) template void Connect<Api>(const Api&, Owner, std::function<void(Api&)>, std::function<void()>)
WAR_REQUEST(ApiGranwarscommonMenu);
WAR_REQUEST(ApiGranwarscommonRankinginfo);
WAR_REQUEST(ApiGranwarscommonRewardinfo);
WAR_REQUEST(ApiGranwarsentryperiodTeamlist);
WAR_REQUEST(ApiGranwarsentryperiodGuildteamentry);
WAR_REQUEST(ApiGranwarsentryperiodEntrycancel);
WAR_REQUEST(ApiGranwarsentryperiodSingleteamentry);
WAR_REQUEST(ApiGranwarsentryperiodSingleteamentryinfo);
WAR_REQUEST(ApiGranwarsentryperiodGuildteaminfo);
WAR_REQUEST(ApiGranwarsentryperiodSetparty);
WAR_REQUEST(ApiGranwarsentryperiodSetmorva);
WAR_REQUEST(ApiGranwarsentryperiodEstimatemorva);
WAR_REQUEST(ApiGranwarsentryperiodPartyinfo);
WAR_REQUEST(ApiGranwarswatchTeamlist);
WAR_REQUEST(ApiGranwarswatchFightinfo);
WAR_REQUEST(ApiGranwarswatchPartyinfo);
WAR_REQUEST(ApiGranwarswatchMorvainfo);
WAR_REQUEST(ApiGranwarsfightperiodFormationinfo);
WAR_REQUEST(ApiGranwarsfightperiodWishrequest);
WAR_REQUEST(ApiGranwarsfightperiodWishcancel);
WAR_REQUEST(ApiGranwarsfightperiodFightinfo);
WAR_REQUEST(ApiGranwarsfightperiodPartyinfo);
WAR_REQUEST(ApiGranwarsfightperiodMorvainfo);

}  // namespace Orvane::GranWars
