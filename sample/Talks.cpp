/*
 * Keeps the latest messages of each player's rooms, and how far the player has read, so that a
 * chat database that starts empty can be filled again. Recall puts back what is remembered, at
 * login and after each answer; Remember then stores what the database holds now. Recall has to run
 * first, or Remember would replace the stored words with those of an empty room. Both share one
 * Known set. SignWords stands apart and puts the sender's name into new messages.
 */
#include "sample/Talks.h"

#include "chat/Database.h"
#include "sample/Game.h"
#include "sample/Rivals.h"

namespace Orvane::Sample {

struct RememberedRoom {
    std::string id;
    JsonValue messages;  // the last ones, by their keys
    // Holds the text null when the database had no such place, and Recall then sets nothing.
    JsonValue readUntil;
};
struct Talks {
    std::vector<RememberedRoom> rooms;
};

}  // namespace Orvane::Sample

namespace Orvane {
RECORD(Sample::RememberedRoom, id, messages, readUntil);
RECORD(Sample::Talks, rooms);
}  // namespace Orvane

namespace Orvane::Sample {

static const Part<Talks> talks("talks");

// Guild 12 gives the room G12; a room shared with a friend is named by GetFriendRoom.
static std::vector<std::string> GetRooms(const Player& player) {
    std::vector<std::string> rooms;
    for (const NwoGuildData& guild : GetOwnGuilds(player)) rooms.push_back("G" + std::to_string(guild.guild_id));
    for (uint32_t other : player.friends) rooms.push_back(player.GetFriendRoom(other));
    return rooms;
}

static std::string GetReadPlace(const Player& player, const std::string& room) { return "chats/users/" + Chat::MakeUid(player.GetNumber()) + "/rooms/" + room + "/timestamp"; }

static std::vector<DatabaseReply> Ask(Game& game, const std::vector<DatabaseCall>& calls) {
    auto replies = JsonMapper::ToObject<std::vector<DatabaseReply>>(game.server.chat.Answer(JsonMapper::ToJson(calls))).value_or(std::vector<DatabaseReply>());
    // Callers match replies to calls by position, so there is one for each call even if the answer
    // can't be parsed; those that are lacking stay empty.
    replies.resize(calls.size());
    return replies;
}

static DatabaseCall MakeCall(const Player& player, std::string action, std::string path, int32_t last = 0) {
    return {.action = std::move(action), .account = player.GetChatAccount(), .password = player.chatPassword, .query = {.path = std::move(path), .last = last}};
}

using Known = std::set<std::string>;  // rooms whose words are there, and who has said what they know of each

// Whoever comes first brings a room's words back, for all who meet there.
static void Recall(Game& game, Player& player, Known& known) {
    std::vector<DatabaseCall> calls;
    for (const RememberedRoom& room : talks(player).rooms) {
        // The set holds two sorts of keys. If two members of G12 come one after the other, each
        // sets their own read place under number and room, but only the first adds the messages
        // under the room alone.
        if (!known.insert(player.GetNumber() + room.id).second) continue;
        if (room.readUntil.text != "null") {
            calls.push_back(MakeCall(player, "set", GetReadPlace(player, room.id)));
            calls.back().value = room.readUntil;
        }
        if (!known.insert(room.id).second) continue;
        for (const Snapshot& message : Snapshot::FromJson("", room.messages.text).children) game.server.chat.AddMessage(room.id, message.ToJson());
    }
    if (calls.empty()) return;
    game.JoinRooms(player);
    Ask(game, calls);
}

static void Remember(Game& game, Player& player, Known& known) {
    constexpr int32_t Most = 50;
    const std::vector<std::string> rooms = GetRooms(player);
    std::vector<DatabaseCall> calls;
    for (const std::string& room : rooms) {
        known.insert(player.GetNumber() + room);  // what was said since the server began stands there
        calls.push_back(MakeCall(player, "get", "chats/messages/" + room, Most));
        calls.push_back(MakeCall(player, "get", GetReadPlace(player, room)));
    }
    const std::vector<DatabaseReply> replies = Ask(game, calls);
    std::vector<RememberedRoom>& remembered = talks(player).rooms;
    remembered.clear();
    // Each room made two calls, so room 1 has its messages in reply 2 and its read place in reply
    // 3. A room without messages does not answer with an object and is left out.
    for (size_t i = 0; i < rooms.size(); ++i)
        if (replies[2 * i].value.text.starts_with('{')) remembered.push_back({rooms[i], replies[2 * i].value, replies[2 * i + 1].value});
}

static const Feature conversations([](Game& game) {
    const auto known = std::make_shared<Known>();
    game.atLogin.push_back([&game, known](Player& player) { Recall(game, player, *known); });
    game.afterAnswer.push_back([&game, known](Player& player, ResponseCore&) {
        Recall(game, player, *known);  // who has stayed while the server was started anew
        Remember(game, player, *known);
    });
});

std::string SignWords(const Game& game, const std::string& body) {
    // A quick search spares most bodies the parsing. It may also hit the word elsewhere, so the
    // action of each call is tested again below.
    if (body.find(R"("add")") == body.npos) return body;
    auto calls = JsonMapper::ToObject<std::vector<DatabaseCall>>(body);
    if (!calls) return body;
    for (DatabaseCall& call : *calls) {
        const auto player = std::ranges::find(game.players, call.account, &Player::GetChatAccount);
        if (call.action != "add" || player == game.players.end()) continue;
        Snapshot message = Snapshot::FromJson("", call.value.text);
        // The name comes from the player's state, whatever the message itself gave. A message
        // without the field does not get one.
        if (message.Find("userName")) message.At("userName").json = JsonMapper::ToJson(player->state.user_data.name);
        call.value.text = message.ToJson();
    }
    return JsonMapper::ToJson(*calls);
}

}  // namespace Orvane::Sample
