// The sample game's server: keeps its players and answers what the client asks. It refuses what a real one
// would refuse, so that a wrong request shows.
//
//     Sample::Server server;                      // on a free port of this machine
//     OverrideSetting("service_host", server.Address());
#pragma once

#include "core/Json.h"
#include "net/Endpoint.h"
#include "net/api/User.h"
#include "net/records/Guild.h"
#include "sample/Chat.h"

namespace httplib {
class Server;
struct Request;
struct Response;
}  // namespace httplib

namespace Orvane::Sample {

// The player's account at the maker, which moves the data to other devices as well.
struct MakerAccount {
    std::string id, password;
    std::string oneTimePassword;  // none: it asks for none
};

struct Player {
    std::string uuid;
    std::string token;
    std::string chatPassword;
    std::string authKey;  // of the current login
    ApiUserLogin::Replace state;
    std::vector<uint32_t> confirmedMissions;
    std::vector<uint32_t> friends;  // who follow each other
    std::string transferPassword;
    int64_t transferPasswordEnd = 0;
    MakerAccount makerAccount;
    std::string transferSession;
};

// What the sample game begins with (world.json).
struct World {
    ApiUserLogin::Replace player;  // a new one
    List<NwoGuildMissionBoard> guildBoards;
};

// Thrown by an answer that refuses its request.
struct Refusal {
    int32_t result;
    int32_t control = 1003;  // left to the caller, without the error's number
    const char* text = "";
};

class Server {
public:
    // Players outlive the server when it has a file for them.
    explicit Server(std::string playersFile = "");
    ~Server();
    Server(const Server&) = delete;

    int port = 0;
    std::string Address() const { return "http://127.0.0.1:" + std::to_string(port); }

    std::string resourceVersion = "1";
    int32_t pollingInterval = 300;
    bool isInMaintenance = false;
    bool announcesMissions = false;  // the home screen opens a board on which something has been accomplished
    Chat chat;
    std::string bundles;  // the folder of what the client downloads

    // For tests: answers in the server's place, with a status and a body, whenever it wants to.
    std::function<std::optional<std::pair<int, std::string>>(const std::string& path, const std::string& body)> interrupt;
    void Befriend(uint32_t profileId, uint32_t otherId);
    std::vector<std::string> TakeRequests();  // the paths asked for since the last call, in order
    void LinkNewestPlayer(MakerAccount account);

private:
    // Each answer fills the reply, or throws a refusal. The player is missing before the login.
    using Answer = std::function<void(Player* player, const std::string& body, ResponseCore& reply)>;
    struct Known {
        const EndpointType* type;
        Answer answer;
    };
    struct Sent {
        std::string path, body, reply;
    };

    // `answer(player, request, reply)`, with the endpoint's own records.
    template <class Api, class Function>
    void On(Function answer) {
        const EndpointType& type = EndpointOf<Api>();
        known[std::string(type.endpoint.path)] = {&type, [answer](Player* player, const std::string& body, ResponseCore& reply) {
            auto& response = static_cast<typename Api::Response&>(reply);
            if constexpr (requires { typename Api::Request; }) {
                auto request = JsonMapper::ToObject<typename Api::Request>(body);
                if (!request) throw Refusal{ApiCore::ERROR_VALIDATION};
                answer(player, *request, response);
            } else {
                answer(player, response);
            }
        }};
    }
    void AddAnswers();
    void AddHome();
    void FillBoards(const Player& player, List<NwoBoardMissionNotice>& boards) const;
    void AddChat();
    void AddTransfer();
    void AddRecovery();
    void AddLists();

    void Handle(const httplib::Request& request, httplib::Response& response);
    std::string Reply(const Known& endpoint, const std::string& body);
    Player* Check(const Endpoint& endpoint, const std::string& body);
    std::string MakeKey();
    Player* FindPlayer(std::string_view uuid);
    Player* FindTransfer(std::string_view session);
    Player& AddPlayer(const ApiUserCreate::Request& request);
    void LoadPlayers();

    std::unique_ptr<httplib::Server> http;
    std::thread thread;
    mutable std::mutex mutex;
    std::map<std::string, Known> known;
    std::vector<std::string> requests;
    const World world;
    std::list<Player> players;
    const std::string playersFile;
    std::map<std::string, Sent> sent;  // by the retransmission key that a request used; empty until it is used
    std::deque<std::string> sentKeys;         // the latest, oldest first
    const int64_t startTime = std::chrono::system_clock::now().time_since_epoch().count();
    uint64_t nextKey = 1;
};

}  // namespace Orvane::Sample
