/*
 * Runs an HTTP server on a thread of its own, on a free local port, and hands what comes in to the
 * game, the chat or files on disk. Game, chat and bundle requests pass through one function that
 * holds the mutex while it works, so they change the state one at a time. Tests step in there
 * through hooks, or from their own thread under the same mutex. A held request has done its work
 * already and gives the mutex back while it waits.
 */
#include "sample/Server.h"

#include "engine/Files.h"
#include "engine/Paths.h"
#include "engine/Resources.h"
#include "sample/Game.h"

#include <httplib.h>

namespace Orvane::Sample {

// The library squeezes the bare type, which takes longer than all else: within one machine nothing is gained.
static constexpr const char* Json = "application/json; charset=utf-8";

Server::Server(std::string playersFile)
    : http(std::make_unique<httplib::Server>()), game(std::make_unique<Game>(*this, std::move(playersFile))) {
    http->set_payload_max_length(4 << 20);  // far more than any request; it takes eight times that in memory
    // A connection keeps its thread for seconds after its last answer, and a room full of pictures opens a dozen at once.
    http->new_task_queue = [] { return new httplib::ThreadPool(32); };
    http->set_tcp_nodelay(true);  // else the end of an answer waits for the start's receipt
    http->Post("/database", [this](const httplib::Request& request, httplib::Response& response) {
        Answer(request, response, [&] {
            if (game->isLively) game->Speak(request.body);
            response.set_content(chat.Answer(request.body), Json);
        });
    });
    // Has to come after the chat's route: the library takes the first pattern that matches, and
    // this one matches any path.
    http->Post(".*", [this](const httplib::Request& request, httplib::Response& response) {
        Answer(request, response, [&] {
            const auto answer = game->Answer(request.path, request.body);
            response.status = answer ? 200 : 404;
            if (answer) response.set_content(*answer, Json);
        });
    });
    bundles = JoinPath(Resources::Root(), "../bundles");
    http->Get("/resources/android/([^/]+)/([^/]+)", [this](const httplib::Request& request, httplib::Response& response) {
        Answer(request, response, [&] {
            const std::string name = request.matches[2];
            auto file = request.matches[1] == resourceVersion && IsPlainFileName(name) ? ReadFile(JoinPath(bundles, name)) : std::nullopt;
            response.status = file ? 200 : 404;
            if (file) response.set_content(*file, "application/octet-stream");
        });
    });
    // Banners and pages touch no game state, so they skip the mutex, the hooks and the list of
    // requests.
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
    // Binding here, before the thread starts, makes the port known by the time the constructor
    // returns.
    port = http->bind_to_any_port("127.0.0.1");
    thread = std::thread([this] { http->listen_after_bind(); });
    while (!http->is_running()) std::this_thread::yield();  // before that, it could not be stopped
}

// Each Hold must have ended by now, or its request would keep a worker waiting and the join would
// not return.
Server::~Server() {
    http->stop();
    thread.join();
}

// One after another, but for those that a test holds.
void Server::Answer(const httplib::Request& request, httplib::Response& response, const std::function<void()>& answer) {
    std::unique_lock lock(mutex);
    if (request.path != "/database") requests.push_back(request.path);
    response.status = 200;
    // An interrupting answer keeps the game from seeing the request, and skips the two hooks
    // below. It can still be held.
    if (auto other = interrupt ? interrupt(request.path, request.body) : std::nullopt) {
        response.status = other->first;
        response.set_content(other->second, request.method == "GET" ? "application/octet-stream" : "text/html");
    } else {
        answer();
        if (alters) alters(request.path, response.body);
        // The game has changed by now, so the client sees a failure for something that was done.
        if (loses && loses(request.path)) {
            response.status = 500;
            response.body.clear();
        }
    }
    const auto wanted =
        std::ranges::find_if(held, [&](const auto& one) { return one->path == request.path && !one->hasCome && !one->isOver; });
    if (wanted == held.end()) return;
    // A copy of the pointer, since End() erases the entry from the list during the wait.
    const std::shared_ptr<Held> own = *wanted;
    own->hasCome = true;
    ++waiting;
    ended.wait(lock, [&] { return own->isOver; });
}

void Server::Change(const std::function<void(Game& game)>& change) {
    std::lock_guard lock(mutex);
    game->time.Pass();
    change(*game);
    for (Player& player : game->players) player.saved.clear();
}

std::vector<std::string> Server::TakeRequests() {
    std::lock_guard lock(mutex);
    return std::exchange(requests, {});
}

Hold::Hold(Server& server, std::string path) : server(server), held(std::make_shared<Server::Held>(Server::Held{std::move(path)})) {
    std::lock_guard lock(server.mutex);
    server.held.push_back(held);
}

bool Hold::HasCome() const {
    std::lock_guard lock(server.mutex);
    return held->hasCome;
}

void Hold::End() {
    std::lock_guard lock(server.mutex);
    // End() may run twice, by hand and from the destructor, but a request that came is subtracted
    // once.
    if (!std::exchange(held->isOver, true) && held->hasCome) --server.waiting;
    std::erase(server.held, held);
    server.ended.notify_all();
}

}  // namespace Orvane::Sample
