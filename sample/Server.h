// The sample game's server: keeps its players and answers what the client asks. It refuses what a real one
// would refuse, so that a wrong request shows.
//
//     Sample::Server server;                      // on a free port of this machine
//     OverrideSetting("service_host", server.Address());
//
// What it answers stands in sample/Game.h and the features' files.
#pragma once

#include "core/Json.h"
#include "net/Endpoint.h"
#include "net/api/User.h"
#include "net/records/Guild.h"
#include "sample/Chat.h"

namespace httplib {
class Server;
}

namespace Orvane::Sample {

class Game;

// The player's account at the maker, which moves the data to other devices as well.
struct MakerAccount {
    std::string id, password;
    std::string oneTimePassword;  // none: it asks for none
};

class Server {
public:
    // Players outlive the server when it has a file for them.
    explicit Server(std::string playersFile = "");
    ~Server();
    Server(const Server&) = delete;

    int port = 0;
    std::string Address() const { return "http://127.0.0.1:" + std::to_string(port); }

    // Who signs up has played for some days already, is new, or is new and has the tutorial before them.
    enum class Beginning { Settled, New, Tutorial } beginning = Beginning::Settled;
    std::string resourceVersion = "1";
    int32_t pollingInterval = 300;
    bool isInMaintenance = false;
    bool announcesMissions = false;  // the home screen opens a board on which something has been accomplished
    std::set<uint32_t> endedEvents;  // special quests that are over; the others come back again and again
    Chat chat;
    std::string bundles;  // the folder of what the client downloads

    // For tests: answers in the server's place, with a status and a body, whenever it wants to.
    std::function<std::optional<std::pair<int, std::string>>(const std::string& path, const std::string& body)> interrupt;
    void Befriend(uint32_t profileId, uint32_t otherId);
    std::vector<std::string> TakeRequests();  // the paths asked for since the last call, in order
    void LinkNewestPlayer(MakerAccount account);

private:
    std::unique_ptr<httplib::Server> http;
    std::thread thread;
    mutable std::mutex mutex;
    std::vector<std::string> requests;
    std::unique_ptr<Game> game;
};

}  // namespace Orvane::Sample
