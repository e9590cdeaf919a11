// The sample game's server: keeps its players and answers what the client asks. It refuses what a real one
// would refuse, so that a wrong request shows.
//
//     Sample::Server server;                      // on a free port of this machine
//     OverrideSetting("service_host", server.Address());
//
// What it answers stands in the features' files; sample/Game.h says how.
#pragma once

#include "sample/Chat.h"

namespace httplib {
class Server;
struct Request;
struct Response;
}  // namespace httplib

namespace Orvane::Sample {

class Game;
struct Gains;
struct Player;

class Server {
public:
    // Players outlive the server when it has a file for them.
    explicit Server(std::string playersFile = "");
    ~Server();
    Server(const Server&) = delete;

    int port = 0;
    std::string Address() const { return "http://127.0.0.1:" + std::to_string(port); }

    // Who signs up has played for some days already, is new, is new and has the tutorial before them, or has two full
    // parties to attack and to defend with.
    enum class Beginning { Settled, New, Tutorial, Veteran } beginning = Beginning::Settled;
    std::string resourceVersion = "1";
    int32_t pollingInterval = 300;
    bool isInMaintenance = false;
    bool isQuick = false;  // seasons of half an hour (sample/Calendar.h)
    bool announcesMissions = false;  // the home screen opens a board on which something has been accomplished
    std::set<uint32_t> endedEvents;  // special quests that are over; the others come back again and again
    Chat chat;
    std::string bundles;  // the folder of what the client downloads

    // For tests: what else they give to whoever signs up, and how they change players and answers later.
    //
    //     server.Change([](Sample::Game& game) {
    //         game.On<ApiSymbolBuild>([](auto*, auto&, auto&) { throw Sample::Refusal{…}; });
    //     });
    std::function<void(Player& player, Gains& gains)> furnish;
    void Change(const std::function<void(Game& game)>& change);
    // Answers in the server's place, with a status and a body, whenever it wants to.
    std::function<std::optional<std::pair<int, std::string>>(const std::string& path, const std::string& body)> interrupt;
    // What becomes of an answer after the request was done: it is lost, or it says something else.
    std::function<bool(const std::string& path)> loses;
    std::function<void(const std::string& path, std::string& answer)> alters;
    std::vector<std::string> TakeRequests();  // the paths asked for since the last call, in order
    int CountHeld() const { return waiting; }

private:
    friend class Hold;
    struct Held {
        std::string path;
        bool hasCome = false, isOver = false;
    };

    void Answer(const httplib::Request& request, httplib::Response& response, const std::function<void()>& answer);

    std::unique_ptr<httplib::Server> http;
    std::thread thread;
    mutable std::mutex mutex;
    std::condition_variable ended;
    std::vector<std::shared_ptr<Held>> held;
    std::atomic<int> waiting = 0;  // of them
    std::vector<std::string> requests;
    std::unique_ptr<Game> game;
};

// The next such request is done, but its answer takes its time. All others are answered.
//
//     Sample::Hold late(play.server, "/api/party/set");
//     play.Tap("OK");
//     play.Until([&] { return late.HasCome(); });
//     …
//     late.End();  // else with its life
class Hold {
public:
    Hold(Server& server, std::string path);
    ~Hold() { End(); }
    Hold(const Hold&) = delete;
    bool HasCome() const;
    void End();

private:
    Server& server;
    std::shared_ptr<Server::Held> held;
};

}  // namespace Orvane::Sample
