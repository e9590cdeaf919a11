#include "sample/Game.h"

#include "core/StorageError.h"
#include "engine/FileLock.h"
#include "engine/Files.h"
#include "engine/Settings.h"
#include "net/api/App.h"
#include "net/api/Gacha.h"
#include "sample/Calendar.h"
#include "sample/EarlierGames.h"
#include "tables/System.h"

#include <random>

namespace Orvane::Sample {
namespace {

// What every request may carry.
struct CommonRequest {
    Text app_ver, res_ver, auth_key, retrans_key;
};

constexpr int32_t RetransKeyError = 4001;
constexpr size_t MostAnswers = 40;  // of each player: a device that starts again has asked a few things before it comes to a lost one

// What outlives the server.
struct Kept {
    int32_t version = 0;  // none: from before they were counted
    GameTime time;
    std::vector<Player> players;
    std::vector<SentAnswer> sent;
    JsonValue chat;
};

// The same request sent again after a new login has another key, and may name its fields in another order.
std::string WithoutAuthKey(const std::string& body) {
    auto fields = JsonMapper::ToObject<Map<std::string, JsonValue>>(body);
    if (!fields) return body;
    std::erase_if(*fields, [](const auto& field) { return field.first == "auth_key"; });
    std::ranges::sort(*fields, {}, [](const auto& field) -> const std::string& { return field.first; });
    return JsonMapper::ToJson(*fields);
}

}  // namespace
}  // namespace Orvane::Sample

namespace Orvane {
RECORD(Sample::CommonRequest, app_ver, res_ver, auth_key, retrans_key);
RECORD(Sample::SentAnswer, key, path, body, reply, owner, comesAgain);
RECORD(Sample::GameTime, latest, ahead);
RECORD(Sample::Kept, version, time, players, sent, chat);
}  // namespace Orvane

namespace Orvane::Sample {

static std::atomic<int64_t> aheadOfClock = 0;  // in the game that has answered last

int64_t Now() { return Clock::UnixSeconds() + aheadOfClock; }

void GameTime::Pass() {
    const int64_t clock = Clock::UnixSeconds();
    ahead = clock < latest ? std::max(ahead, latest - clock) : 0;
    aheadOfClock = ahead;
    latest = clock + ahead;
}

static std::vector<void (*)(Game& game)>& Features() {
    static std::vector<void (*)(Game& game)> features;
    return features;
}

Feature::Feature(void (*add)(Game& game)) { Features().push_back(add); }

Game::Game(Server& server, std::string playersFile) : server(server), playersFile(std::move(playersFile)) {
    Load();
    aheadOfClock = time.ahead;
    for (auto add : Features()) add(*this);
}

void Game::Lock() {
    std::error_code ignored;
    std::filesystem::create_directories(std::filesystem::path(playersFile).parent_path(), ignored);
    lock = LockFile(playersFile + ".lock");
    if (!lock) throw std::runtime_error("The game is open already.");
}

void Game::Load() {
    if (!playersFile.empty()) Lock();
    if (playersFile.empty() || !std::filesystem::exists(playersFile)) return;
    const std::string text = ReadFile(playersFile).value_or("");
    const bool isOfFirstVersions = text.starts_with('[');
    Kept kept;
    std::string error;
    const bool isRead = isOfFirstVersions ? JsonMapper::Read(text, &kept.players, Described::Of<std::vector<Player>>::type, &error)
                                          : JsonMapper::Read(text, &kept, Described::Of<Kept>::type, &error);
    if (kept.version > StoredVersion) throw std::runtime_error(playersFile + ": It comes from a later version of the game.");
    if (!isRead) throw std::runtime_error(playersFile + ": " + error);
    BringUpToDate(kept.version, kept.time, kept.players);
    time = kept.time;
    players.assign(kept.players.begin(), kept.players.end());
    sent = std::move(kept.sent);
    server.chat.Load(kept.chat.text);
    for (const Player& player : players) server.chat.AddAccount(player.GetNumber());
}

// Whoever asked may have changed; before the login, anybody. The others stand there as they did.
bool Game::Save(const Player* asking) {
    if (playersFile.empty()) return true;
    std::string& text = saved =
        R"({"version":)" + std::to_string(StoredVersion) + R"(,"time":)" + JsonMapper::ToJson(time) + R"(,"players":[)";
    for (Player& player : players) {
        if (!asking || asking == &player || player.saved.empty()) player.saved = player.ToJson();
        if (&player != &players.front()) text += ',';
        text += player.saved;
    }
    text += R"(],"sent":[)";
    for (const SentAnswer& answer : sent) {
        if (&answer != &sent.front()) text += ',';
        text += JsonMapper::ToJson(
            answer.comesAgain ? answer : SentAnswer{.key = answer.key, .path = {}, .body = {}, .reply = {}, .owner = answer.owner});
    }
    text += R"(],"chat":)" + server.chat.ToJson();
    return WriteFile(playersFile, text += "}");
}

// Whoever has spoken knows how far they got: it is saved with their words.
void Game::Speak(const std::string& body) {
    time.Pass();
    for (const auto& speak : beforeChat) speak(body);
    for (Player& player : players) player.saved.clear();
}

std::string Game::MakeKey() {
    std::random_device source;
    std::string key = "k";
    for (int part = 0; part < 4; ++part) key += std::to_string(source()) + "-";
    return key;
}

std::optional<std::string> Game::Answer(const std::string& path, const std::string& body) {
    auto endpoint = known.find(path);
    if (endpoint == known.end()) return {};
    UseCalendar(server.isQuick);
    time.Pass();
    Player* player = nullptr;
    std::string reply = Reply(endpoint->second, body, player);
    if (Save(player)) return reply;
    // Nobody is told what would be forgotten. Asked again, it gives the same answer.
    ResponseCore full;
    full.result_code = std::to_string(StorageFailure);
    full.control_code = WEBAPICONTROLCODE::ControlCodeResponseError;  // offers to ask again
    full.title = {0, 1204};
    full.text = {0, 1205};
    return JsonMapper::ToJson(full);
}

// Starts of battles, and summonings.
static bool ComesAgain(const Endpoint& endpoint) {
    return (endpoint.auth && !endpoint.appVersion) || endpoint.path == EndpointOf<ApiGachaExecute>().endpoint.path;
}

// Each reply names the key of the next request. A request whose key was used before by the same request was
// sent again because its reply got lost: it gets that reply, and nothing is done twice.
std::string Game::Reply(const Known& endpoint, const std::string& body, Player*& player) {
    const std::string path(endpoint.type->endpoint.path);
    const auto common = JsonMapper::ToObject<CommonRequest>(body);
    const std::string key = common ? std::string(common->retrans_key) : "";
    const std::string plain = WithoutAuthKey(body);
    const auto isAgain = [&](const SentAnswer& one) { return one.key == key && one.path == path && WithoutAuthKey(one.body) == plain; };
    if (const auto before = std::ranges::find_if(sent, isAgain); !key.empty() && before != sent.end()) return before->reply;

    std::unique_ptr<ResponseCore, void (*)(ResponseCore*)> reply(endpoint.type->newResponse(), endpoint.type->deleteResponse);
    reply->server_time = Now();  // which answers may count from
    std::optional<Player> before;
    bool isHeard = false;  // else it may come again with the same key, after a login for instance
    try {
        player = Check(endpoint.type->endpoint, body);
        isHeard = true;
        if (player) before = *player;
        endpoint.answer(player, body, *reply);
        if (player)
            for (const auto& tell : afterAnswer) tell(*player, *reply);
    } catch (const Refusal& refusal) {
        if (before) *player = *std::move(before);  // a refused request changes nothing
        reply.reset(endpoint.type->newResponse());
        reply->server_time = Now();
        reply->result_code = std::to_string(refusal.result);
        reply->control_code = refusal.control;
        reply->title = {0, refusal.title};
        reply->text = {0, 1236};
        if (*refusal.text) reply->option_messages = {"", refusal.text};
        if (server.isInMaintenance)
            reply->option_messages = {"", refusal.text, "", server.Address() + "/pages/support", server.Address() + "/pages/privacy"};
    }
    reply->res_version = server.resourceVersion;
    reply->retrans_key = MakeKey();
    std::string json;
    JsonMapper::Write(json, reply.get(), *endpoint.type->response);
    const uint32_t owner = player ? Self(*player) : 0;
    // Whoever has missed an answer may ask for something else with the same key. The missed one stays for its own request.
    if (SentAnswer* used = isHeard ? FindSent(key) : nullptr) {
        SentAnswer& answer = used->path.empty() ? *used : sent.emplace_back();
        answer = {key, path, plain, json, owner, ComesAgain(endpoint.type->endpoint)};
    }
    sent.push_back({.key = reply->retrans_key, .path = {}, .body = {}, .reply = {}, .owner = owner});
    while (std::ranges::count(sent, owner, &SentAnswer::owner) > int64_t(MostAnswers))
        sent.erase(std::ranges::find(sent, owner, &SentAnswer::owner));
    return json;
}

SentAnswer* Game::FindSent(std::string_view key) {
    auto found = std::ranges::find(sent, key, &SentAnswer::key);
    return key.empty() || found == sent.end() ? nullptr : &*found;
}

Player* Game::Check(const Endpoint& endpoint, const std::string& body) {
    const auto common = JsonMapper::ToObject<CommonRequest>(body);
    if (!common) throw Refusal{ApiCore::ERROR_VALIDATION, ShowError};
    if (server.isInMaintenance) {
        const bool isTitle = endpoint.path == EndpointOf<ApiAppInit>().endpoint.path;
        throw Refusal{ApiCore::ERROR_MAINTENANCE, isTitle ? LeftToCaller : ReturnToTitle, "The service is closed for a while."};
    }
    if (endpoint.appVersion && !common->app_ver.ends_with("@" + Setting("build_identity")))
        throw Refusal{ApiCore::ERROR_APPLI_VERSION, ReturnToTitle};
    if (endpoint.resVersion && common->res_ver != server.resourceVersion) throw Refusal{ApiCore::ERROR_RES_VERSION, ReturnToTitle};
    if (!endpoint.auth) return nullptr;
    auto player = std::ranges::find_if(players, [&](const Player& one) { return !one.authKey.empty() && one.authKey == common->auth_key; });
    if (player == players.end()) throw Refusal{ApiCore::ERROR_AUTH, ReturnToTitle};
    if (!FindSent(common->retrans_key)) throw Refusal{RetransKeyError, ReturnToTitle};
    return &*player;
}

Player* Game::FindPlayer(std::string_view uuid) {
    auto found = std::ranges::find(players, uuid, &Player::uuid);
    return found == players.end() ? nullptr : &*found;
}

}  // namespace Orvane::Sample
