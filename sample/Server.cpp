#include "sample/Server.h"

#include "engine/Files.h"
#include "engine/Paths.h"
#include "engine/Random.h"
#include "engine/Resources.h"
#include "engine/Settings.h"
#include "net/Utility.h"
#include "net/api/Achievement.h"
#include "net/api/App.h"
#include "net/api/Home.h"
#include "net/api/PushNotice.h"
#include "net/api/Quest.h"
#include "net/api/Takeover.h"
#include "net/api/Tutorial.h"
#include "tables/Character.h"
#include "tables/System.h"

#include <httplib.h>

namespace Orvane::Sample {
namespace {

// What every request may carry.
struct CommonRequest {
    Text app_ver, res_ver, auth_key, retrans_key;
};

constexpr int32_t ReturnToTitle = 1, ShowError = 9, LeftToCaller = 1003;
constexpr int32_t RetransKeyError = 4001;

constexpr uint32_t FreePoints = 100000002, HoneyCake = 700000001, OatBiscuit = 700000002;

std::string GetUserNo(const Player& player) { return std::to_string(player.state.user_data.profile_id); }
std::string GetChatAccount(const Player& player) { return GetUserNo(player) + "@chat.orvane.example"; }

int64_t Now() { return std::time(nullptr); }

// The same request sent again after a new login has another key.
std::string WithoutAuthKey(const std::string& body) {
    auto fields = JsonMapper::ToObject<Map<std::string, JsonValue>>(body);
    if (!fields) return body;
    std::erase_if(*fields, [](const auto& field) { return field.first == "auth_key"; });
    return JsonMapper::ToJson(*fields);
}

}  // namespace
}  // namespace Orvane::Sample

namespace Orvane {
RECORD(Sample::CommonRequest, app_ver, res_ver, auth_key, retrans_key);
RECORD(Sample::World, player, guildBoards);
RECORD(Sample::MakerAccount, id, password, oneTimePassword);
RECORD(Sample::Player, uuid, token, chatPassword, state, confirmedMissions, friends, transferPassword, transferPasswordEnd, makerAccount);
}

namespace Orvane::Sample {

template <class T>
static T ReadRecords(const std::string& file) {
    std::string error;
    auto records = JsonMapper::ToObject<T>(ReadFile(file).value_or(""), &error);
    if (!records) throw std::runtime_error(file + ": " + error);
    return *std::move(records);
}

Server::Server(std::string playersFile)
    : http(std::make_unique<httplib::Server>()), world(ReadRecords<World>(JoinPath(Resources::Root(), "../world.json"))),
      playersFile(std::move(playersFile)) {
    LoadPlayers();
    AddAnswers();
    AddHome();
    AddChat();
    AddTransfer();
    AddRecovery();
    AddLists();
    http->Post(".*", [this](const httplib::Request& request, httplib::Response& response) { Handle(request, response); });
    bundles = JoinPath(Resources::Root(), "../bundles");
    http->Get("/resources/android/([^/]+)/([^/]+)", [this](const httplib::Request& request, httplib::Response& response) {
        std::lock_guard lock(mutex);
        const std::string name = request.matches[2];
        requests.push_back(request.path);
        auto other = interrupt ? interrupt(request.path, "") : std::nullopt;
        auto file = !other && request.matches[1] == resourceVersion && IsPlainFileName(name) ? ReadFile(JoinPath(bundles, name)) : std::nullopt;
        response.status = other ? other->first : file ? 200 : 404;
        if (other || file) response.set_content(other ? other->second : *file, "application/octet-stream");
    });
    http->Get("/banners/([a-z]+)\\.png", [](const httplib::Request& request, httplib::Response& response) {
        auto file = ReadFile(JoinPath(Resources::Root(), "picture/banner-" + std::string(request.matches[1]) + ".png"));
        response.status = file ? 200 : 404;
        if (file) response.set_content(*file, "image/png");
    });
    http->Get("/pages/([a-z]+)", [](const httplib::Request& request, httplib::Response& response) {
        auto page = ReadFile(JoinPath(ContentFolder(), "../sample/pages/" + std::string(request.matches[1]) + ".html"));
        response.status = page ? 200 : 404;
        if (page) response.set_content(*page, "text/html; charset=utf-8");
    });
    port = http->bind_to_any_port("127.0.0.1");
    thread = std::thread([this] { http->listen_after_bind(); });
    while (!http->is_running()) std::this_thread::yield();  // before that, it could not be stopped
}

Server::~Server() {
    http->stop();
    thread.join();
}

void Server::LoadPlayers() {
    if (playersFile.empty() || !std::filesystem::exists(playersFile)) return;
    const auto known = ReadRecords<std::vector<Player>>(playersFile);
    players.assign(known.begin(), known.end());
}

std::vector<std::string> Server::TakeRequests() {
    std::lock_guard lock(mutex);
    return std::exchange(requests, {});
}

void Server::LinkNewestPlayer(MakerAccount account) {
    std::lock_guard lock(mutex);
    players.back().makerAccount = std::move(account);
}

// Never twice, also after a restart.
std::string Server::MakeKey() { return "k" + std::to_string(startTime) + "-" + std::to_string(nextKey++); }

void Server::Handle(const httplib::Request& request, httplib::Response& response) {
    std::lock_guard lock(mutex);
    requests.push_back(request.path);
    if (auto other = interrupt ? interrupt(request.path, request.body) : std::nullopt) {
        response.status = other->first;
        response.set_content(other->second, "text/html");
        return;
    }
    auto endpoint = known.find(request.path);
    if (endpoint == known.end()) {
        response.status = 404;
        return;
    }
    response.set_content(Reply(endpoint->second, request.body), "application/json");
    if (!playersFile.empty()) WriteFile(playersFile, JsonMapper::ToJson(std::vector<Player>(players.begin(), players.end())), false);
}

// Each reply names the key of the next request. A request whose key was used before by the same request was
// sent again because its reply got lost: it gets that reply, and nothing is done twice.
std::string Server::Reply(const Known& endpoint, const std::string& body) {
    const std::string path(endpoint.type->endpoint.path);
    const auto common = JsonMapper::ToObject<CommonRequest>(body);
    const std::string key = common ? std::string(common->retrans_key) : "";
    if (auto before = sent.find(key); before != sent.end() && before->second.path == path && before->second.body == WithoutAuthKey(body))
        return before->second.reply;

    std::unique_ptr<ResponseCore, void (*)(ResponseCore*)> reply(endpoint.type->newResponse(), endpoint.type->deleteResponse);
    try {
        Player* player = Check(endpoint.type->endpoint, body);
        endpoint.answer(player, body, *reply);
    } catch (const Refusal& refusal) {
        reply.reset(endpoint.type->newResponse());
        reply->result_code = std::to_string(refusal.result);
        reply->control_code = refusal.control;
        reply->title = {0, 1234};
        reply->text = {0, 1236};
        if (*refusal.text) reply->option_messages = {"", refusal.text};
        if (isInMaintenance) reply->option_messages = {"", refusal.text, "", Address() + "/pages/support", Address() + "/pages/privacy"};
    }
    reply->server_time = Now();
    reply->res_version = resourceVersion;
    reply->retrans_key = MakeKey();
    std::string json;
    JsonMapper::Write(json, reply.get(), *endpoint.type->response);
    sent[reply->retrans_key] = {};
    sentKeys.push_back(reply->retrans_key);
    if (sentKeys.size() > 100) {
        sent.erase(sentKeys.front());
        sentKeys.pop_front();
    }
    if (!key.empty()) sent[key] = {path, WithoutAuthKey(body), json};
    return json;
}

Player* Server::Check(const Endpoint& endpoint, const std::string& body) {
    const auto common = JsonMapper::ToObject<CommonRequest>(body);
    if (!common) throw Refusal{ApiCore::ERROR_VALIDATION, ShowError};
    if (isInMaintenance) {
        const bool isTitle = endpoint.path == EndpointOf<ApiAppInit>().endpoint.path;
        throw Refusal{ApiCore::ERROR_MAINTENANCE, isTitle ? LeftToCaller : ReturnToTitle, "The service is closed for a while."};
    }
    if (endpoint.appVersion && !common->app_ver.ends_with("@" + Setting("build_identity")))
        throw Refusal{ApiCore::ERROR_APPLI_VERSION, ReturnToTitle};
    if (endpoint.resVersion && common->res_ver != resourceVersion) throw Refusal{ApiCore::ERROR_RES_VERSION, ReturnToTitle};
    if (!endpoint.auth) return nullptr;
    auto player = std::ranges::find_if(players, [&](const Player& one) { return !one.authKey.empty() && one.authKey == common->auth_key; });
    if (player == players.end()) throw Refusal{ApiCore::ERROR_AUTH, ReturnToTitle};
    if (!sent.contains(common->retrans_key)) throw Refusal{RetransKeyError, ReturnToTitle};
    return &*player;
}

Player* Server::FindPlayer(std::string_view uuid) {
    auto found = std::ranges::find(players, uuid, &Player::uuid);
    return found == players.end() ? nullptr : &*found;
}

Player* Server::FindTransfer(std::string_view session) {
    auto found = std::ranges::find(players, session, &Player::transferSession);
    return session.empty() || found == players.end() ? nullptr : &*found;
}

Player& Server::AddPlayer(const ApiUserCreate::Request& request) {
    constexpr int32_t Parties = 10;
    Player& player = players.emplace_back();
    player.uuid = request.uuid;
    player.token = MakeKey();
    player.chatPassword = MakeGuid();
    ApiUserLogin::Replace& state = player.state = world.player;
    state.user_data.profile_id = state.user_profile.profile_id = uint32_t(100000000 + players.size());
    state.user_data.name = state.user_profile.name = request.name == nullptr ? "" : request.name;
    state.user_profile.gender = request.gender;
    if (request.gender == ENUMERATION::GenderFemale) {
        state.char_list[0].char_id = CHARACTER::EP2_Heroine;
        state.character_base_list[0].character_base_id = CHARACTERBASE::EP2_Heroine;
        state.known_character_id_list[0] = CHARACTER::EP2_Heroine;
    }
    while (int32_t(state.party_list.size()) < Parties) {
        NwoParty& party = state.party_list.emplace_back();
        party.party_number = int32_t(state.party_list.size());
        party.side_priority = 1;
        party.law.present = party.chaos.present = true;
    }
    return player;
}

void Server::AddAnswers() {
    On<ApiAppInit>([this](Player*, const ApiAppInit::Request&, ApiAppInit::Response& reply) {
        reply.replace.present = true;
        reply.replace.url = Address();
        reply.replace.res_url = Address() + "/resources";
        reply.replace.server_revision = reply.replace.table_revision = reply.replace.asset_revision = "1";
        reply.replace.maintenance_service_list.present = true;  // none of them
        reply.replace.terms_version = 1;
        reply.replace.weburl_privacy_policy = Address() + "/pages/privacy";
        reply.replace.weburl_home_notice_button = Address() + "/pages/news";
        reply.replace.weburl_inquiry = reply.replace.weburl_support = Address() + "/pages/support";
    });
    On<ApiAppGetsessionid>([this](Player*, const ApiAppGetsessionid::Request& request, ApiAppGetsessionid::Response& reply) {
        if (!FindPlayer(request.uuid)) throw Refusal{ApiCore::ERROR_VALIDATION};
        reply.replace.present = true;
        reply.replace.session_id = MakeKey();
    });
    On<ApiUserCreate>([this](Player*, const ApiUserCreate::Request& request, ApiUserCreate::Response& reply) {
        if (request.uuid.empty() || FindPlayer(request.uuid)) throw Refusal{ApiCore::ERROR_VALIDATION};
        Player& player = AddPlayer(request);
        reply.replace.present = true;
        reply.replace.token_key = player.token;
        reply.replace.skyledge_user = GetChatAccount(player);
        reply.replace.skyledge_passward = player.chatPassword;
    });
    On<ApiUserPrelogin>([this](Player*, const ApiUserPrelogin::Request& request, ApiUserPrelogin::Response& reply) {
        Player* player = FindPlayer(request.uuid);
        if (!player) throw Refusal{ApiUserPrelogin::ERROR_ALREADY_TAKEN_OVER, ReturnToTitle, "This data has moved to another device."};
        reply.replace.present = true;
        reply.replace.session_key = MakeKey();
        player->authKey = WebNetwork::Utility::GetAuthKey(reply.replace.session_key, player->token);
    });
    On<ApiUserLogin>([this](Player* player, const ApiUserLogin::Request& request, ApiUserLogin::Response& reply) {
        reply.replace = player->state;
        reply.replace.resume_battle = request.battle_id != 0;  // the device's word is taken for it
        for (const NwoGuildData& guild : player->state.user_profile.participating_guild_list)
            chat.AddMember(GetUserNo(*player), "G" + std::to_string(guild.guild_id), guild.guild_name);
    });
    On<ApiQuestRetire>([](Player*, const ApiQuestRetire::Request&, auto&) {});
    auto notice = [this](const Player& player, auto& reply) {
        reply.present = true;
        reply.mutual_follow_profile_id_list = player.friends;
        reply.polling_interval = pollingInterval;
        constexpr uint32_t Gacha = 2, Quest = 5, Raid = 6;
        for (auto [picture, destination] : {std::pair("story", Quest), {"summon", Gacha}, {"raid", Raid}}) {
            NwoBanner banner;
            banner.banner_id = int64_t(reply.banner_list.size()) + 1;
            banner.priority = uint32_t(banner.banner_id);
            banner.trans_destination = destination;
            banner.image_name = Address() + "/banners/" + picture + ".png";
            banner.end_date = Now() + 7 * 24 * 3600;
            reply.banner_list.push_back(banner);
        }
        reply.global_menu_banner_list = reply.banner_list;
        FillBoards(player, reply.board_mission_notice_list);
    };
    On<ApiHomeNotice>([notice](Player* player, const ApiHomeNotice::Request&, ApiHomeNotice::Response& reply) {
        notice(*player, reply.replace);
        reply.replace.sidemenu.present = true;
        reply.replace.sidemenu.daily_acievement_threshold = 5;
    });
    On<ApiHomePolling>([notice](Player* player, ApiHomePolling::Response& reply) { notice(*player, reply.replace); });
    On<ApiHomeGetnow>([](Player*, ApiHomeGetnow::Response& reply) {
        reply.replace.present = true;
        reply.replace.now = int32_t(Now());
    });
    On<ApiHomeReadfirstnotice>([](Player*, const ApiHomeReadfirstnotice::Request&, ResponseCore&) {});
    On<ApiPushnoticeSet>([](Player* player, const ApiPushnoticeSet::Request& request, ResponseCore&) {
        NwoPushNotice& notice = player->state.push_notice_data;
        notice.stamina_notice_flg = request.stamina_notice_flg;
        notice.raid_stamina_notice_flg = request.raid_stamina_notice_flg;
        notice.raid_event_notice_flg = request.raid_event_notice_flg;
        notice.ant_notice_flg = request.ant_notice_flg;
        notice.operation_notice_flg = request.operation_notice_flg;
        notice.zenbel_notice_flg = request.zenbel_notice_flg;
        notice.rod_battlestart_notice_flg = request.rod_battlestart_notice_flg;
    });
}

void Server::AddChat() {
    chat.findUserNo = [this](const std::string& account, const std::string& password) {
        auto player = std::ranges::find(players, account, GetChatAccount);
        return player != players.end() && !password.empty() && player->chatPassword == password ? GetUserNo(*player) : "";
    };
    http->Post("/database", [this](const httplib::Request& request, httplib::Response& response) {
        std::lock_guard lock(mutex);
        const auto other = interrupt ? interrupt(request.path, request.body) : std::nullopt;
        response.status = other ? other->first : 200;
        response.set_content(other ? other->second : chat.Answer(request.body), "application/json");
    });
    On<ApiUserSetskyledge>([](Player* player, const ApiUserSetskyledge::Request& request, ResponseCore&) {
        if (request.skyledge_uuid != Chat::MakeUid(GetUserNo(*player))) throw Refusal{ApiCore::ERROR_VALIDATION};
        player->state.is_set_skyledge_uuid = true;
    });
    On<ApiAchievementChatcount>([](Player*, const ApiAchievementChatcount::Request&, auto&) {});
}

void Server::Befriend(uint32_t profileId, uint32_t otherId) {
    std::lock_guard lock(mutex);
    const std::string room = "F" + std::to_string(std::min(profileId, otherId)) + ":" + std::to_string(std::max(profileId, otherId));
    for (Player& player : players) {
        const uint32_t own = player.state.user_data.profile_id;
        if (own != profileId && own != otherId) continue;
        player.friends.push_back(own == profileId ? otherId : profileId);
        chat.AddMember(GetUserNo(player), room, "Friends");
    }
}

// Moving an account to another device: with a password that the old one issues, or with an account at the maker.
void Server::AddTransfer() {
    constexpr int64_t Week = 7 * 24 * 3600;
    auto show = [](const Player& player, NwoTakeoverPassword password) {
        password.profile_id = player.state.user_data.profile_id;
        password.password = player.transferPassword;
        password.active_from_at = player.transferPasswordEnd - Week;
        password.active_to_at = player.transferPasswordEnd;
        return password;
    };
    On<ApiTakeoverpasswordGet>([show](Player* player, ApiTakeoverpasswordGet::Response& reply) {
        reply.replace.present = true;
        reply.replace.password_data = show(*player, {});
        reply.replace.tolmek_id = player->makerAccount.id;
    });
    On<ApiTakeoverpasswordIssue>([this, show](Player* player, ApiTakeoverpasswordIssue::Response& reply) {
        constexpr int64_t ReissueWait = 3600;
        if (!player->transferPassword.empty() && Now() < player->transferPasswordEnd - Week + ReissueWait)
            throw Refusal{ApiTakeoverpasswordIssue::ERROR_PASSWORD_ISSUED, LeftToCaller, "You can issue a new password in $(restTime)."};
        player->transferPassword = std::to_string(800000000000 + RandomBetween(0, 99999999999));
        player->transferPasswordEnd = Now() + Week;
        reply.replace.present = true;
        reply.replace.password_data = show(*player, {});
    });

    auto offer = [this](Player& player, auto& reply) {
        player.transferSession = MakeKey();
        reply.present = true;
        reply.session_id = player.transferSession;
        reply.user_data = player.state.user_data;
    };
    On<ApiTakeoverpasswordCheck>([this, offer](Player*, const ApiTakeoverpasswordCheck::Request& request, ApiTakeoverpasswordCheck::Response& reply) {
        using Api = ApiTakeoverpasswordCheck;
        auto player = std::ranges::find(players, request.profile_id, [](const Player& one) { return one.state.user_data.profile_id; });
        if (player == players.end() || player->transferPassword.empty() || player->transferPassword != request.password)
            throw Refusal{Api::ERROR_PASSWORD_INCORRECT, LeftToCaller, "The player ID or the transfer password is not right."};
        if (player->transferPasswordEnd < Now())
            throw Refusal{Api::ERROR_PASSWORD_EXPIRED, LeftToCaller, "This transfer password has expired."};
        offer(*player, reply.replace);
    });
    On<ApiTakeovertolmekidCheck>([this, offer](Player*, const ApiTakeovertolmekidCheck::Request& request, ApiTakeovertolmekidCheck::Response& reply) {
        using Api = ApiTakeovertolmekidCheck;
        auto player = std::ranges::find(players, request.tolmek_id, [](const Player& one) { return one.makerAccount.id; });
        if (request.tolmek_id.empty() || player == players.end())
            throw Refusal{Api::ERROR_TOLMEK_ID_UNLINKED, LeftToCaller, "No data is linked to this account."};
        if (player->makerAccount.password != request.tolmek_id_password)
            throw Refusal{Api::ERROR_QELT_AUTH_AUTHENTICATION_FAILED, LeftToCaller, "The ID or the password is not right."};
        if (player->makerAccount.oneTimePassword.empty()) return offer(*player, reply.replace);
        constexpr int32_t OneTimePassword = 100;
        player->transferSession = MakeKey();
        reply.replace.present = reply.replace.credential.present = true;
        reply.replace.credential.type = OneTimePassword;
        reply.replace.credential.id = player->makerAccount.id;
        reply.replace.credential.token = player->transferSession;
    });
    On<ApiTakeovertolmekidCheckotp>([this, offer](Player*, const ApiTakeovertolmekidCheckotp::Request& request, ApiTakeovertolmekidCheckotp::Response& reply) {
        auto player = FindTransfer(request.credential_token);
        if (!player || player->makerAccount.oneTimePassword != request.otp)
            throw Refusal{ApiTakeovertolmekidCheckotp::ERROR_QELT_AUTH_AUTHENTICATION_FAILED, LeftToCaller, "The one-time password is not right."};
        offer(*player, reply.replace);
    });

    auto move = [this](Player*, const auto& request, auto& reply) {
        Player* player = FindTransfer(request.session_id);
        if (!player || request.new_uuid.empty() || FindPlayer(request.new_uuid)) throw Refusal{ApiCore::ERROR_VALIDATION};
        player->uuid = request.new_uuid;
        player->token = MakeKey();
        player->authKey.clear();
        player->transferPassword.clear();
        player->transferSession.clear();
        reply.replace.present = true;
        reply.replace.token_key = player->token;
        reply.replace.skyledge_user = GetChatAccount(*player);
        reply.replace.skyledge_password = player->chatPassword;
        if (player->state.is_set_skyledge_uuid) reply.replace.skyledge_uuid = Chat::MakeUid(GetUserNo(*player));
        reply.replace.tutorial_progress_key = player->state.tutorial_progress_key;
        reply.replace.tutorial_progress_key2 = player->state.tutorial_progress_key2;
    };
    On<ApiTakeoverpasswordExecute>(move);
    On<ApiTakeovertolmekidExecute>(move);
}

// Stamina for items and points.
void Server::AddRecovery() {
    constexpr int32_t Price = 10, MaxStamina = 40, MaxRaidStamina = 4, AntStamina = 5, AntRecoveries = 3;
    // The item with what is left of it, which the reply tells.
    auto spend = [](Player& player, uint32_t itemId, int64_t num) {
        auto item = std::ranges::find(player.state.item_list, itemId, &NwoItem::item_id);
        if (num <= 0 || item == player.state.item_list.end() || item->num < num) throw Refusal{ApiCore::ERROR_VALIDATION};
        item->num -= num;
        return *item;
    };
    auto tell = [](const Player& player, auto& update) {
        update.present = true;
        update.user_data = player.state.user_data;
    };
    On<ApiUserRecovery>([=](Player* player, const ApiUserRecovery::Request& request, ApiUserRecovery::Response& reply) {
        NwoUser& user = player->state.user_data;
        if (request.recovery_type == 2) {
            reply.update.item_list.push_back(spend(*player, FreePoints, Price));
            user.stamina += MaxStamina;
        } else if (request.use_item_list.empty()) {
            throw Refusal{ApiCore::ERROR_VALIDATION};
        }
        for (const NwoItem& item : request.use_item_list) {
            if (request.recovery_type != 1 || (item.item_id != HoneyCake && item.item_id != OatBiscuit)) throw Refusal{ApiCore::ERROR_VALIDATION};
            reply.update.item_list.push_back(spend(*player, item.item_id, item.num));
            user.stamina += int32_t(item.num) * (item.item_id == HoneyCake ? MaxStamina : MaxStamina / 2);
        }
        user.stamina_last_change_time = int32_t(Now());
        tell(*player, reply.update);
    });
    On<ApiUserRaidstaminarecovery>([=](Player* player, const ApiUserRaidstaminarecovery::Request& request, ApiUserRaidstaminarecovery::Response& reply) {
        NwoUser& user = player->state.user_data;
        if (user.raid_stamina >= MaxRaidStamina) throw Refusal{ApiUserRaidstaminarecovery::ERROR_STAMINA_MAX};
        reply.update.item_list.push_back(request.recovery_type == 2 ? spend(*player, FreePoints, Price) : spend(*player, request.item_id, 1));
        user.raid_stamina = MaxRaidStamina;
        tell(*player, reply.update);
    });
    On<ApiUserAntstaminarecovery>([=](Player* player, ApiUserAntstaminarecovery::Response& reply) {
        NwoUser& user = player->state.user_data;
        if (user.ant_recovery_count >= AntRecoveries) throw Refusal{1};
        reply.update.item_list.push_back(spend(*player, FreePoints, Price));
        user.ant_stamina += AntStamina;
        ++user.ant_recovery_count;
        tell(*player, reply.update);
    });
}

}  // namespace Orvane::Sample
