// The sample game's server: keeps its players and answers what the client asks. It refuses what a real one
// would refuse, so that a wrong request shows.
//
//     Sample::Server server;                      // on a free port of this machine
//     OverrideSetting("service_host", server.Address());
//
// Each feature's answers stand in a file of their own, in a function `Add…` that the constructor calls.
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

constexpr uint32_t FreePoints = 100000002, Coins = 100000004, HoneyCake = 700000001, OatBiscuit = 700000002;

inline int64_t Now() { return std::time(nullptr); }

// The player's account at the maker, which moves the data to other devices as well.
struct MakerAccount {
    std::string id, password;
    std::string oneTimePassword;  // none: it asks for none
};

struct Player {
    std::string GetNumber() const { return std::to_string(state.user_data.profile_id); }
    std::string GetChatAccount() const { return GetNumber() + "@chat.orvane.example"; }
    NwoItem Spend(uint32_t itemId, int64_t num);  // answers what is left of it, which replies tell; refuses when there is too little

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

// What a client does about a refusal.
constexpr int32_t ReturnToTitle = 1, ShowError = 9, LeftToCaller = 1003;  // the last one without the error's number

// Thrown by an answer that refuses its request.
struct Refusal {
    int32_t result;
    int32_t control = LeftToCaller;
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
    void AddAccounts();
    void AddTransfer();
    void AddHome();
    void AddChat();
    void AddStamina();
    void AddLists();

    void Handle(const httplib::Request& request, httplib::Response& response);
    std::string Reply(const Known& endpoint, const std::string& body);
    Player* Check(const Endpoint& endpoint, const std::string& body);
    std::string MakeKey();
    Player* FindPlayer(std::string_view uuid);
    Player* FindTransfer(std::string_view session);
    Player& AddPlayer(const ApiUserCreate::Request& request);
    void JoinRooms(const Player& player);
    void FillBoards(const Player& player, List<NwoBoardMissionNotice>& boards) const;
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
    std::deque<std::string> sentKeys;   // the latest, oldest first
};

}  // namespace Orvane::Sample
