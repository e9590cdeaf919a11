#include "sample/Server.h"

#include "engine/Files.h"
#include "engine/Paths.h"
#include "engine/Resources.h"
#include "sample/Game.h"

#include <httplib.h>

namespace Orvane::Sample {

// The library squeezes the bare type, which takes longer than all else: within one machine nothing is gained.
static constexpr const char* Json = "application/json; charset=utf-8";

Server::Server(std::string playersFile) : http(std::make_unique<httplib::Server>()), game(std::make_unique<Game>(*this, std::move(playersFile))) {
    http->set_tcp_nodelay(true);  // else the end of an answer waits for the start's receipt
    http->Post("/database", [this](const httplib::Request& request, httplib::Response& response) {
        std::lock_guard lock(mutex);
        const auto other = interrupt ? interrupt(request.path, request.body) : std::nullopt;
        response.status = other ? other->first : 200;
        response.set_content(other ? other->second : chat.Answer(request.body), Json);
    });
    http->Post(".*", [this](const httplib::Request& request, httplib::Response& response) {
        std::lock_guard lock(mutex);
        requests.push_back(request.path);
        if (auto other = interrupt ? interrupt(request.path, request.body) : std::nullopt) {
            response.status = other->first;
            return response.set_content(other->second, "text/html");
        }
        const auto answer = game->Answer(request.path, request.body);
        response.status = answer ? 200 : 404;
        if (answer) response.set_content(*answer, Json);
    });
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
    http->Get("/banners/([A-Za-z-]+)\\.png", [](const httplib::Request& request, httplib::Response& response) {
        auto file = ReadFile(JoinPath(Resources::Root(), "picture/" + std::string(request.matches[1]) + ".png"));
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

std::vector<std::string> Server::TakeRequests() {
    std::lock_guard lock(mutex);
    return std::exchange(requests, {});
}

void Server::LinkNewestPlayer(MakerAccount account) {
    std::lock_guard lock(mutex);
    game->players.back().makerAccount = std::move(account);
    game->players.back().saved.clear();
}

void Server::Befriend(uint32_t profileId, uint32_t otherId) {
    std::lock_guard lock(mutex);
    game->Befriend(profileId, otherId);
}

}  // namespace Orvane::Sample
