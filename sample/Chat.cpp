/*
 * Keeps the chat as a tree of snapshots and answers the calls that clients send to it as a
 * database. Answer finds out who is calling, checks the path and the value with MayRead, MaySet or
 * MayAdd, and only then touches the tree. The game's server writes past these checks with
 * AddMember, RemoveMember and AddMessage. The public ways in take the mutex, while Find, At and
 * MakeKey leave that to their callers. The feature at the end supplies findUserNo and findName,
 * which Answer needs.
 */
#include "sample/Chat.h"

#include "chat/SkyledgeChatController.h"
#include "core/Json.h"
#include "engine/Clock.h"
#include "engine/Settings.h"
#include "net/api/Achievement.h"
#include "sample/Deeds.h"
#include "sample/Game.h"
#include "sample/Rivals.h"
#include "sample/Tables.h"
#include "tables/Achievement.h"
#include "tables/Guild.h"

namespace Orvane::Sample {

// Empty parts are kept: "a//b" has three, and they count in the sizes that the May methods test.
static std::vector<std::string> Split(std::string_view text) {
    std::vector<std::string> path;
    for (auto part : std::views::split(text, '/')) path.emplace_back(part.begin(), part.end());
    return path;
}

static Snapshot Select(const Snapshot& place, const DatabaseQuery& query) {
    // Compares as text, so "10" comes before "9".
    auto order = [&](const Snapshot* child) { return query.orderBy.empty() ? child->key : child->Text(query.orderBy); };
    std::vector<const Snapshot*> chosen;
    for (const Snapshot& child : place.children)
        if (query.startAt.empty() || order(&child) >= query.startAt) chosen.push_back(&child);
    // Keeps the highest ones, then puts them back in the order of their keys: of a, b and c with
    // the values 3, 1 and 2, the last 2 are a and c. Without orderBy nothing is sorted, so
    // children must already stand in that order.
    if (query.last > 0 && chosen.size() > size_t(query.last)) {
        if (!query.orderBy.empty()) std::ranges::stable_sort(chosen, {}, order);
        chosen.erase(chosen.begin(), chosen.end() - query.last);
        std::ranges::sort(chosen, {}, &Snapshot::key);
    }
    Snapshot selected{.key = place.key, .json = place.json};
    for (const Snapshot* child : chosen) selected.children.push_back(*child);
    return selected;
}

// In any zone. One from the future would count as read by nobody, or everything before it by everybody.
static bool IsTime(const Snapshot& value) {
    // Whatever is not a JSON string becomes the empty time and is turned down with it. Up to a day
    // ahead is let through.
    const DateTime time = value.json.starts_with('"') ? SkyledgeChatController::ParseTime(value.Text()) : DateTime();
    return time != DateTime() && time.seconds < Now() + Day;
}

// The tree.

const Snapshot* Chat::Find(const Path& path) const {
    // An empty path gives the root. Unlike At, this makes nothing and leaves the saved text as it
    // is.
    const Snapshot* place = &root;
    for (const std::string& key : path)
        if (!(place = place->Find(key))) return nullptr;
    return place;
}

Snapshot& Chat::At(const Path& path) {
    // Whoever calls this may change what it returns, so the text kept by ToJson is dropped each
    // time. Missing places are made on the way. The reference points into a vector of children, so
    // it must not be kept while others are added beside it.
    saved.clear();
    Snapshot* place = &root;
    for (const std::string& key : path) {
        place->json.clear();  // a value gives way to children
        place = &place->At(key);
    }
    return *place;
}

std::string Chat::MakeKey() {
    // The time in milliseconds, or one more than the last key where the clock has not moved on:
    // after 1000 at 1000 comes 1001, "00000000000003e9". The leading zeros make the order as text
    // the same as the order in time.
    lastKey = std::max(lastKey + 1, Clock::UnixMilliseconds());
    char key[20];
    std::snprintf(key, sizeof key, "%016llx", static_cast<unsigned long long>(lastKey));
    return key;
}

std::string Chat::ToJson() {
    constexpr int32_t Most = 100;
    std::lock_guard lock(mutex);
    if (!saved.empty()) return saved;
    // Only the chats are kept, without the testers' place, and at most 100 messages of each room.
    // The tree itself is not shortened, nor are the accounts part of this text.
    Snapshot kept;
    for (const char* part : {"rooms", "users"})
        if (const Snapshot* place = Find({"chats", part})) kept.At(part) = *place;
    if (const Snapshot* rooms = Find({"chats", "messages"}))
        for (const Snapshot& room : rooms->children) kept.At("messages").At(room.key) = Select(room, {.last = Most});
    return saved = kept.ToJson();
}

void Chat::Load(const std::string& json) {
    std::lock_guard lock(mutex);
    // ToJson writes what is below "chats", so it goes back there; the testers' place is not
    // touched.
    At({"chats"}) = Snapshot::FromJson("chats", json);
    if (const Snapshot* rooms = Find({"chats", "messages"}))
        for (const Snapshot& room : rooms->children)
            if (!room.children.empty()) lastKey = std::max<int64_t>(lastKey, std::strtoll(room.children.back().key.c_str(), nullptr, 16));
}

// What the server does by itself.

void Chat::AddAccount(const std::string& userNo) {
    std::lock_guard lock(mutex);
    accounts.insert(userNo);
}

void Chat::AddMember(const std::string& userNo, const std::string& roomId, const std::string& roomName) {
    std::lock_guard lock(mutex);
    // The name is written each time, so a new one replaces the old. Membership is written only
    // once: as soon as a timestamp is set below it, At has cleared the "true", which must not come
    // back beside a child.
    At({"chats", "rooms", roomId}).json = JsonMapper::ToJson(roomName);
    if (!IsMember(userNo, roomId)) At({"chats", "users", MakeUid(userNo), "rooms", roomId}).json = "\"true\"";
}

void Chat::RemoveMember(const std::string& userNo, const std::string& roomId) {
    std::lock_guard lock(mutex);
    // Takes the time of reading with it; the room and its messages stay for the others.
    std::erase_if(At({"chats", "users", MakeUid(userNo), "rooms"}).children, [&](const Snapshot& room) { return room.key == roomId; });
}

void Chat::AddMessage(const std::string& roomId, const std::string& record) {
    std::lock_guard lock(mutex);
    const std::string key = MakeKey();
    At({"chats", "messages", roomId, key}) = Snapshot::FromJson(key, record);
}

// What players may do. The developers' test users do as they like in a place of their own, and come nowhere else.

constexpr std::string_view Tester = "tester-";  // before their numbers
constexpr size_t MostTestMessages = 1000;        // in each of their rooms
static bool IsTester(std::string_view userNo) { return userNo.starts_with(Tester); }

bool Chat::MayRead(const std::string& userNo, const Path& path) const {
    if (IsTester(userNo)) return path.size() > 2 && path[0] == "tests";
    if (path.size() < 3 || path[0] != "chats") return false;
    // Below "users" only one's own branch; anywhere else the third part is taken as a room, of
    // which one must be a member.
    return path[1] == "users" ? path[2] == MakeUid(userNo) : IsMember(userNo, path[2]);
}

// How far they have read, and never less.
bool Chat::MaySet(const std::string& userNo, const Path& path, const Snapshot& value) const {
    if (IsTester(userNo)) return path.size() > 2 && path[0] == "tests" && value.children.empty();
    // The size comes first, as the room is read from the fifth part below.
    if (path.size() != 6 || !IsTime(value)) return false;
    const std::string& roomId = path[4];
    const Snapshot* before = Find(path);
    // The same time again is allowed, so a repeated call succeeds.
    return path == Path{"chats", "users", MakeUid(userNo), "rooms", roomId, "timestamp"} && IsMember(userNo, roomId) &&
           (!before || before->Text() <= value.Text());
}

// Talk and stamps.
bool Chat::MayAdd(const std::string& userNo, const Path& path, const Snapshot& value) const {
    if (IsTester(userNo)) return path.size() == 3 && path[0] == "tests" && path[1] == "messages";
    // Compared one by one with the children, so they must stand in this order, with none missing
    // and none added. Since this is tested first, the timestamp looked up at the end is there.
    constexpr std::string_view fields[] = {"message", "messageType", "timestamp", "userIconID", "userName", "userNo"};
    constexpr size_t Longest = 4 * 510;  // in bytes
    const std::string type = value.Text("messageType");
    return path.size() == 3 && path[0] == "chats" && path[1] == "messages" && IsMember(userNo, path[2]) &&
           std::ranges::equal(value.children, fields, {}, &Snapshot::key) &&
           std::ranges::all_of(value.children,
                               [](const Snapshot& field) { return field.children.empty() && field.Text().size() <= Longest; }) &&
           value.Text("userNo") == userNo && (type == "1" || type == "2") && IsTime(*value.Find("timestamp"));
}

std::string Chat::Answer(const std::string& body) {
    std::lock_guard lock(mutex);
    std::vector<DatabaseReply> replies;
    // A body that cannot be read counts as no calls and gives an empty list. Otherwise there is
    // one reply for each call, in their order, and later calls see what earlier ones have changed.
    for (const DatabaseCall& call : JsonMapper::ToObject<std::vector<DatabaseCall>>(body).value_or(std::vector<DatabaseCall>()))
        replies.push_back(Answer(call));
    return JsonMapper::ToJson(replies);
}

DatabaseReply Chat::Answer(const DatabaseCall& call) {
    const std::string userNo = findUserNo(call.account, call.password);
    if (userNo.empty()) return {};
    // Must come before the test for an account, which it creates. It is done only the first time.
    if (call.action == "create") return {.isDone = accounts.insert(userNo).second};
    if (!accounts.contains(userNo)) return {};
    if (call.action == "signIn") return {.isDone = true, .uid = MakeUid(userNo)};
    const Path path = Split(call.query.path);
    if (call.action == "get" && MayRead(userNo, path)) {
        const Snapshot* place = Find(path);
        return {.isDone = true, .value = {place ? Select(*place, call.query).ToJson() : "null"}};
    }
    Snapshot value = Snapshot::FromJson("", call.value.text);
    if (call.action == "set" && MaySet(userNo, path, value)) {
        At(path).json = value.json;
        return {.isDone = true};
    }
    if (call.action == "add" && MayAdd(userNo, path, value)) {
        // A call sent again under the same id is confirmed but adds no second message. Refused
        // calls do not get this far, so their ids can still be used.
        if (!call.id.empty() && !added.insert(call.id).second) return {.isDone = true};
        // The name comes from the game, whatever the client has sent.
        if (!IsTester(userNo)) value.At("userName").json = JsonMapper::ToJson(findName(userNo));
        value.key = MakeKey();
        std::vector<Snapshot>& messages = At(path).children;
        messages.push_back(std::move(value));
        if (IsTester(userNo) && messages.size() > MostTestMessages) messages.erase(messages.begin());
        return {.isDone = true};
    }
    return {};
}

// What the game's server has to do with it.

static std::string FindTester(const std::string& account, const std::string& password) {
    if (Setting("answers_tools") != "yes") return "";
    std::istringstream passwords(Setting("chat_test_passwords"));
    std::string right;
    // The first password belongs to 10000001, the second to 10000002 and so on, so their order in
    // the setting matters. The prefix keeps the result apart from players' numbers.
    for (int user = 10000001; passwords >> right; ++user)
        if (account == std::to_string(user) + "@" + Setting("chat_test_domain") && password == right)
            return std::string(Tester) + std::to_string(user);
    return "";
}

static const Feature chat([](Game& game) {
    game.atLogin.push_back([](Player& player) {
        List<uint32_t>& stamps = player.state.stamp_id_list;
        // Adds only what is missing, so logging in again does not double a stamp.
        for (const STAMP& stamp : Rows(Accessor::Stamp))
            if (stamp.defaultFlag && !std::ranges::count(stamps, stamp.uid)) stamps.push_back(stamp.uid);
    });
    game.server.chat.findUserNo = [&players = game.players](const std::string& account, const std::string& password) {
        // Testers are tried first. A player without a chat password cannot be matched by an empty
        // one.
        if (std::string tester = FindTester(account, password); !tester.empty()) return tester;
        auto player = std::ranges::find(players, account, &Player::GetChatAccount);
        return player != players.end() && !password.empty() && player->chatPassword == password ? player->GetNumber() : "";
    };
    game.server.chat.findName = [&players = game.players](const std::string& userNo) {
        const auto player = std::ranges::find(players, userNo, &Player::GetNumber);
        return player == players.end() ? "" : std::string(player->state.user_data.name);
    };
    game.On<ApiUserSetskyledge>([](Player* player, const ApiUserSetskyledge::Request& request, ResponseCore&) {
        if (request.skyledge_uuid != Chat::MakeUid(player->GetNumber())) throw Refusal{ApiCore::ERROR_VALIDATION};
        player->state.is_set_skyledge_uuid = true;
    });
    game.On<ApiAchievementChatcount>([](Player* player, const ApiAchievementChatcount::Request& request, auto&) {
        if (request.chat_room_type > uint32_t(ChatRoomType::GranWarsWatcher))
            throw Refusal{ApiCore::ERROR_VALIDATION};  // each would be kept
        Count(*player, ACHIEVEMENTCATEGORY::SkyledgeChatByChatRoomType, request.chat_room_type);
    });
});

void Game::JoinRooms(const Player& player) {
    // Enters only this player; friends come into the shared room when this runs for them. It can
    // run again at any time, as AddMember leaves existing memberships alone, but it takes nobody
    // out of a room.
    for (const NwoGuildData& guild : GetOwnGuilds(player))
        server.chat.AddMember(player.GetNumber(), "G" + std::to_string(guild.guild_id), guild.guild_name);
    for (uint32_t other : player.friends) server.chat.AddMember(player.GetNumber(), player.GetFriendRoom(other), "Friends");
}

}  // namespace Orvane::Sample
