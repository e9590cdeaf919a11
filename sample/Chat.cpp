#include "sample/Chat.h"

#include "core/Json.h"
#include "engine/Random.h"

namespace Orvane::Sample {
namespace {

using Path = std::vector<std::string>;

Path Split(std::string_view text) {
    Path path;
    for (auto part : std::views::split(text, '/')) path.emplace_back(part.begin(), part.end());
    return path;
}

Snapshot Select(const Snapshot& place, const DatabaseQuery& query) {
    auto order = [&](const Snapshot& child) { return query.orderBy.empty() ? child.key : child.Text(query.orderBy); };
    Snapshot selected = place;
    std::erase_if(selected.children, [&](const Snapshot& child) { return order(child) < query.startAt; });
    if (query.last <= 0 || selected.children.size() <= size_t(query.last)) return selected;
    std::ranges::stable_sort(selected.children, {}, order);
    selected.children.erase(selected.children.begin(), selected.children.end() - query.last);
    std::ranges::sort(selected.children, {}, &Snapshot::key);
    return selected;
}

}  // namespace

const Snapshot* Chat::Find(const Path& path) const {
    const Snapshot* place = &root;
    for (const std::string& key : path)
        if (!(place = place->Find(key))) return nullptr;
    return place;
}

Snapshot& Chat::At(const Path& path) {
    Snapshot* place = &root;
    for (const std::string& key : path) {
        place->json.clear();  // a value gives way to children
        place = &place->At(key);
    }
    return *place;
}

void Chat::AddMember(const std::string& userNo, const std::string& roomId, const std::string& roomName) {
    At({"chats", "rooms", roomId}).json = JsonMapper::ToJson(roomName);
    At({"chats", "users", MakeUid(userNo), "rooms", roomId}).json = "\"true\"";
}

void Chat::RemoveMember(const std::string& userNo, const std::string& roomId) {
    std::erase_if(At({"chats", "users", MakeUid(userNo), "rooms"}).children, [&](const Snapshot& room) { return room.key == roomId; });
}

void Chat::AddSystemMessage(const std::string& roomId, const std::string& record) {
    const std::string key = Database::MakePushKey();
    At({"chats", "messages", roomId, key}) = Snapshot::FromJson(key, record);
}

bool Chat::IsMember(const std::string& userNo, std::string_view roomId) const {
    const Snapshot* rooms = Find({"chats", "users", MakeUid(userNo), "rooms"});
    return rooms && rooms->Find(roomId);
}

bool Chat::MayRead(const std::string& userNo, const Path& path) const {
    if (path.size() < 3 || path[0] != "chats") return false;
    return path[1] == "users" ? path[2] == MakeUid(userNo) : IsMember(userNo, path[2]);
}

bool Chat::MayWrite(const std::string& userNo, const Path& path, const Snapshot& value) const {
    if (path.size() == 6 && path[1] == "users")
        return path[2] == MakeUid(userNo) && path[3] == "rooms" && IsMember(userNo, path[4]) && path[5] == "timestamp" && !value.json.empty();
    constexpr std::string_view fields[] = {"message", "messageType", "timestamp", "userIconID", "userName", "userNo"};
    const std::string type = value.Text("messageType");
    return path.size() == 4 && path[0] == "chats" && path[1] == "messages" && IsMember(userNo, path[2]) && !Find(path) &&
           std::ranges::equal(value.children, fields, {}, &Snapshot::key) && value.Text("userNo") == userNo && (type == "1" || type == "2");
}

std::optional<std::string> Chat::Answer(const std::string& body) {
    const auto request = JsonMapper::ToObject<DatabaseRequest>(body);
    if (!request) return std::nullopt;
    DatabaseReply reply;
    if (request->action == "create" || request->action == "signIn") {
        const std::string userNo = findUserNo(request->account, request->password);
        const bool isNew = !userNo.empty() && request->action == "create" && accounts.insert(userNo).second;
        if (userNo.empty() || (!isNew && request->action == "create")) return std::nullopt;
        reply.uid = MakeUid(userNo);
        reply.session = MakeGuid();
        sessions[reply.session] = userNo;
        return JsonMapper::ToJson(reply);
    }
    const auto session = sessions.find(request->session);
    if (session == sessions.end()) return std::nullopt;
    const Path path = Split(request->query.path);
    if (request->action == "get") {
        if (!MayRead(session->second, path)) return std::nullopt;
        if (const Snapshot* place = Find(path)) reply.value.text = Select(*place, request->query).ToJson();
        return JsonMapper::ToJson(reply);
    }
    const Snapshot value = Snapshot::FromJson(path.back(), request->value.text);
    if (request->action != "set" || !MayWrite(session->second, path, value)) return std::nullopt;
    At(path) = value;
    return JsonMapper::ToJson(reply);
}

}  // namespace Orvane::Sample
