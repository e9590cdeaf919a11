// The sample game's server as its features see it: who plays, and what it answers. A feature stands in a file of its
// own, which nothing else must name:
//
//     struct Garden { int32_t flowers = 0; };              // what it remembers of each player; `RECORD` describes it
//     static const Part<Garden> garden("garden");
//
//     static const Feature gardens([](Game& game) {
//         game.On<ApiGardenWater>([](Player* player, const ApiGardenWater::Request& request, ApiGardenWater::Response& reply) {
//             if (player->Count(Water) == 0) Refuse(ApiGardenWater::ERROR_SHORTAGE_ITEM, "The can is empty.");
//             ++garden(*player).flowers;
//             …
//         });
//     });
//
// Tests change answers in the same way (`Server::Change`).
#pragma once

#include "core/Json.h"
#include "net/Endpoint.h"
#include "sample/Player.h"

namespace Orvane::Sample {

// An answer, in case its receiver asks again because it got lost.
struct SentAnswer {
    std::string key;                // that the request used, or the next one will
    std::string path, body, reply;  // empty until then
    uint32_t owner = 0;             // a player's number; 0: before the login
    bool comesAgain = false;        // from a client that has started anew, too
};

// Time only goes on here. Where the device's clock ran ahead and is set right, the game's goes on from where it was, and
// clients follow it by each answer: else whatever remembers a moment would stay shut until that date.
struct GameTime {
    int64_t latest = 0;  // of the last answer
    int64_t ahead = 0;   // of the device's clock, until that catches up
    void Pass();
};

class Game {
public:
    Game(Server& server, std::string playersFile);

    // `answer(player, request, reply)`, with the endpoint's own records: it fills the reply, or throws a refusal, which
    // leaves the player as they were. The player is missing before the login. The last one to say so answers.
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

    std::optional<std::string> Answer(const std::string& path, const std::string& body);  // nothing: it knows no such path
    Player* FindPlayer(std::string_view uuid);
    std::string MakeKey();  // never twice, also after a restart; whoever knows one finds no other
    void JoinRooms(const Player& player);  // of guilds and friends
    void Speak(const std::string& body);   // what was asked of the chat

    // What features have for whoever logs in. The news that they write into the player's state are told once.
    std::vector<std::function<void(Player& player)>> atLogin;
    // What any answer to a player may tell besides.
    std::vector<std::function<void(Player& player, ResponseCore& reply)>> afterAnswer;

    // Before the chat answers: the sample game's people may have spoken meanwhile.
    std::vector<std::function<void(const std::string& body)>> beforeChat;
    bool isLively = false;  // they do

    Server& server;  // and its settings
    std::list<Player> players;
    GameTime time;

private:
    struct Known {
        const EndpointType* type;
        std::function<void(Player* player, const std::string& body, ResponseCore& reply)> answer;
    };

    std::string Reply(const Known& endpoint, const std::string& body, Player*& player);
    Player* Check(const Endpoint& endpoint, const std::string& body);
    SentAnswer* FindSent(std::string_view key);
    void Load();
    bool Save(const Player* asking);
    void Lock();

    std::map<std::string, Known> known;
    const std::string playersFile;
    std::shared_ptr<void> lock;  // one server alone writes them
    std::string saved;  // its text, whose room the next one takes
    std::vector<SentAnswer> sent;  // the latest, oldest first
};

bool IsRude(std::string text);  // nobody may call anything so

// Adds its answers to every server that starts.
struct Feature {
    explicit Feature(void (*add)(Game& game));
};

}  // namespace Orvane::Sample
