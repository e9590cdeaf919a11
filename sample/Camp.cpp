// What the camp asks for: the link with an account at the maker, and which downloads have gone out of use.
#include "net/api/Takeover.h"
#include "net/api/User.h"
#include "sample/Game.h"

namespace Orvane::Sample {
namespace {

// What the maker's accounts earn in Orvane: a little each day, up to a limit each week.
NwoCommonPoint GetPoints(const Player& player) {
    // A rank of 7 gives 70 for both. From rank 10 on the week's total stays at 100, while the
    // points themselves go on rising.
    constexpr int64_t ForRank = 10, Weekly = 100;
    NwoCommonPoint points;
    points.point = player.state.user_data.rank * ForRank;
    points.weekly_total_point = std::min(points.point, Weekly);
    points.weekly_limit_point = Weekly;
    return points;
}

// A template because each call has an error code of its own for an account that is taken.
template <class Api>
void Link(Game& game, Player& player, std::string id, std::string password) {
    // Looks through all players, the asking one included, and throws before anything is written,
    // so a refusal leaves the player's link as it was.
    for (const Player& other : game.players)
        if (other.makerAccount.id == id) throw Refusal{Api::ERROR_ALREADY_COLLABORATE, LeftToCaller, "This account is linked already."};
    player.makerAccount.id = std::move(id);
    player.makerAccount.password = std::move(password);
}

// Linking takes one step or two. Register links at once, unless the id asks for a one-time
// password; then it only hands out a credential, and Registerotp makes the link. The handlers hold
// the game by reference, so it must outlive them.
const Feature account([](Game& game) {
    game.On<ApiCollaborateaccountGet>([](Player* player, ApiCollaborateaccountGet::Response& reply) {
        // Without a link the reply stays as it came, with nothing marked as present.
        if (player->makerAccount.id.empty()) return;
        reply.replace.present = reply.replace.common_point.present = true;
        static_cast<NwoCommonPoint&>(reply.replace.common_point) = GetPoints(*player);
        reply.replace.tolmek_id = player->makerAccount.id;
    });
    game.On<ApiCollaborateaccountRegister>(
        [&game](Player* player, const ApiCollaborateaccountRegister::Request& request, ApiCollaborateaccountRegister::Response& reply) {
            using Api = ApiCollaborateaccountRegister;
            if (request.tolmek_id.empty() || request.tolmek_id_password.empty()) throw Refusal{ApiCore::ERROR_VALIDATION};
            // Decides between the two ways: an id such as "safe1" needs the second step, while
            // another one also clears what an earlier try left here.
            player->makerAccount.oneTimePassword = request.tolmek_id.starts_with("safe") ? "2468" : "";  // as its page says
            if (player->makerAccount.oneTimePassword.empty())
                return Link<Api>(game, *player, request.tolmek_id, request.tolmek_id_password);
            constexpr int32_t OneTimePassword = 100;
            // Replaces the credential of an earlier try, so only the latest token is accepted in
            // the second step.
            player->credential = game.MakeKey();
            player->makerAccount.password = request.tolmek_id_password;  // worth nothing without the id
            reply.replace.present = reply.replace.credential.present = true;
            reply.replace.credential.type = OneTimePassword;
            reply.replace.credential.id = request.tolmek_id;
            reply.replace.credential.token = player->credential;
        });
    game.On<ApiCollaborateaccountRegisterotp>(
        [&game](Player* player, const ApiCollaborateaccountRegisterotp::Request& request, ResponseCore&) {
            using Api = ApiCollaborateaccountRegisterotp;
            // A player who has not begun has an empty credential, which an empty token would
            // match; hence the first test.
            if (player->credential.empty() || player->credential != request.credential_token ||
                player->makerAccount.oneTimePassword != request.otp)
                throw Refusal{Api::ERROR_QELT_AUTH_AUTHENTICATION_FAILED, LeftToCaller, "The one-time password is not right."};
            // Link takes its strings by value, so the player's own password is copied before it is
            // written again.
            Link<Api>(game, *player, request.credential_id, player->makerAccount.password);
            // Only after the link is made: the token then works no more, but if Link refuses, it
            // stays valid for another try.
            player->credential.clear();
        });
});

// Pictures of boards and events. Whoever sees one again fetches it again.
const Feature downloads([](Game& game) {
    // The same fixed lists for everybody; the player is not looked at. Bundles get their ending in
    // the loop, while textures are named in full.
    game.On<ApiUserUnusedassetlist>([](Player*, ApiUserUnusedassetlist::Response& reply) {
        reply.replace.present = reply.replace.assetbundle_name_list.present = reply.replace.texture_name_list.present = true;
        for (const char* name :
             {"ui_home_missionheader01_001", "ui_home_missionheader02_001", "ui_home_missionheader02_002", "ui_home_missionheader02_003",
              "boardharvestfair", "boardguild1", "eventharvestfair", "eventwindtower", "eventninthwave", "eventopenchest", "eventdrillyard",
              "eventninebells", "eventoverthewall", "eventlanternwalk"})
            reply.replace.assetbundle_name_list.push_back(std::string(name) + ".ab");
        for (const char* name : {"EventHarvestFair.png", "EventWindTower.png", "EventNinthWave.png", "EventLanternWalk.png"})
            reply.replace.texture_name_list.push_back(name);
    });
});

}  // namespace
}  // namespace Orvane::Sample
