#include "sample/Server.h"

#include "engine/Files.h"
#include "engine/Paths.h"
#include "engine/Resources.h"
#include "engine/Settings.h"
#include "net/api/App.h"

#include <httplib.h>
#include <random>

namespace Orvane::Sample {
namespace {

// What every request may carry.
struct CommonRequest {
    Text app_ver, res_ver, auth_key, retrans_key;
};

constexpr int32_t RetransKeyError = 4001;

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

NwoItem Player::Spend(uint32_t itemId, int64_t num) {
    auto item = std::ranges::find(state.item_list, itemId, &NwoItem::item_id);
    if (num <= 0 || item == state.item_list.end() || item->num < num) throw Refusal{ApiCore::ERROR_VALIDATION};
    item->num -= num;
    return *item;
}

Server::Server(std::string playersFile)
    : http(std::make_unique<httplib::Server>()), world(ReadRecords<World>(JoinPath(Resources::Root(), "../world.json"))),
      playersFile(std::move(playersFile)) {
    LoadPlayers();
    AddAccounts();
    AddTransfer();
    AddHome();
    AddChat();
    AddStamina();
    AddLists();
    http->set_tcp_nodelay(true);  // else the end of an answer waits for the start's receipt
    http->Post("/database", [this](const httplib::Request& request, httplib::Response& response) {
        std::lock_guard lock(mutex);
        const auto other = interrupt ? interrupt(request.path, request.body) : std::nullopt;
        response.status = other ? other->first : 200;
        response.set_content(other ? other->second : chat.Answer(request.body), "application/json");
    });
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
    for (const Player& player : players) chat.AddAccount(player.GetNumber());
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
// Whoever knows one finds no other.
std::string Server::MakeKey() {
    std::random_device source;
    std::string key = "k";
    for (int part = 0; part < 4; ++part) key += std::to_string(source()) + "-";
    return key;
}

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

}  // namespace Orvane::Sample
