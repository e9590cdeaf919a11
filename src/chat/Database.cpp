#include "chat/Database.h"

#include "core/Json.h"
#include "engine/Clock.h"
#include "engine/Guard.h"
#include "engine/Http.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/Settings.h"
#include "engine/World.h"
#include "net/GlobalData.h"

namespace Orvane {

RECORD(DatabaseQuery, path, orderBy, startAt, last);
RECORD(DatabaseRequest, action, account, password, session, query, value);
RECORD(DatabaseReply, uid, session, value);

std::string Snapshot::Text() const {
    if (!json.starts_with('"')) return json;
    return JsonMapper::ToObject<std::string>(json).value_or("");
}

const Snapshot* Snapshot::Find(std::string_view child) const {
    auto found = std::ranges::lower_bound(children, child, {}, &Snapshot::key);
    return found != children.end() && found->key == child ? &*found : nullptr;
}

Snapshot& Snapshot::At(std::string_view child) {
    auto place = std::ranges::lower_bound(children, child, {}, &Snapshot::key);
    if (place == children.end() || place->key != child) place = children.insert(place, Snapshot{.key = std::string(child)});
    return *place;
}

std::string Snapshot::Text(std::string_view child) const {
    const Snapshot* found = Find(child);
    return found ? found->Text() : "";
}

Snapshot Snapshot::FromJson(std::string key, std::string_view json) {
    Snapshot snapshot{.key = std::move(key)};
    if (json == "null") return snapshot;
    if (!json.starts_with('{')) {
        snapshot.json = json;
        return snapshot;
    }
    if (auto fields = JsonMapper::ToObject<Map<std::string, JsonValue>>(json))
        for (const auto& [name, value] : *fields)
            if (Snapshot child = FromJson(name, value.text); child.Exists()) snapshot.At(name) = std::move(child);
    return snapshot;
}

std::string Snapshot::ToJson() const {
    if (!json.empty()) return json;
    if (children.empty()) return "null";
    std::string text = "{";
    for (const Snapshot& child : children) {
        if (text.size() > 1) text += ',';
        text += JsonMapper::ToJson(child.key) + ":" + child.ToJson();
    }
    return text + "}";
}

void Database::CreateAccount(const std::string& account, const std::string& password, std::function<void(std::string uid)> callback) {
    Enter("create", account, password, std::move(callback));
}

void Database::SignIn(const std::string& account, const std::string& password, std::function<void(std::string uid)> callback) {
    Enter("signIn", account, password, std::move(callback));
}

void Database::Enter(std::string_view action, const std::string& account, const std::string& password, std::function<void(std::string uid)> callback) {
    DatabaseRequest request;
    request.action = action;
    request.account = account;
    request.password = password;
    Send(std::move(request), [this, callback = std::move(callback)](const DatabaseReply* reply) {
        if (reply) session = reply->session;
        callback(reply ? reply->uid : "");
    });
}

void Database::Get(DatabaseQuery query, std::function<void(const Snapshot*)> callback) {
    DatabaseRequest request;
    request.action = "get";
    request.query = std::move(query);
    const std::string key = request.query.path.substr(request.query.path.rfind('/') + 1);
    Send(std::move(request), [key, callback = std::move(callback)](const DatabaseReply* reply) {
        if (!reply) return callback(nullptr);
        const Snapshot found = Snapshot::FromJson(key, reply->value.text);
        callback(&found);
    });
}

void Database::Set(const std::string& path, const std::string& json, std::function<void(bool isWritten)> callback) {
    DatabaseRequest request;
    request.action = "set";
    request.query.path = path;
    request.value.text = json;
    Send(std::move(request), [callback = std::move(callback)](const DatabaseReply* reply) {
        if (callback) callback(reply != nullptr);
    });
}

// Requests hold passwords and keys: neither they nor their replies are logged.
void Database::Send(DatabaseRequest request, std::function<void(const DatabaseReply*)> callback) {
    request.session = session;
    const std::string& own = Setting("chat_host");
    const std::string host = own.empty() ? GlobalData::Instance().url : own;
    std::shared_ptr<HttpTransfer> transfer;
    if (host.starts_with("https:") || (host.starts_with("http:") && Setting("allow_plain_http") == "yes"))
        transfer = Singleton<Http>::Instance().Send({host + "/database", JsonMapper::ToJson(request), "application/json"});
    else
        LogWarning("The chat has no allowed host.");
    calls.push_back({transfer, Clock::RealSeconds() + TimeLimit, std::move(callback)});
}

void Database::Update() {
    for (size_t i = 0; i < calls.size();) {
        const auto& transfer = calls[i].transfer;
        if (transfer && !transfer->isDone && Clock::RealSeconds() < calls[i].deadline) {
            ++i;
            continue;
        }
        const Call call = std::move(calls[i]);
        calls.erase(calls.begin() + ptrdiff_t(i));
        std::optional<DatabaseReply> reply;
        if (call.transfer && call.transfer->isDone && call.transfer->error.empty() && call.transfer->status == 200)
            reply = JsonMapper::ToObject<DatabaseReply>(call.transfer->data);
        Guarded("The chat", call.callback, reply ? &*reply : nullptr);
    }
    std::vector<int> due;
    for (const auto& [number, watcher] : watchers)
        if (GetWorld().unscaledTime >= watcher.nextLook) due.push_back(number);
    for (int number : due) Look(number);
}

int Database::Watch(const std::string& path, Change change, std::function<void(const Snapshot&)> callback) {
    watchers[nextNumber] = {.path = path, .change = change, .callback = std::move(callback)};
    return nextNumber++;
}

void Database::StopWatching(int number) { watchers.erase(number); }

// A second after each answer it asks for what is new.
void Database::Look(int number) {
    constexpr double Pause = 1;
    Watcher& watcher = watchers[number];
    watcher.nextLook = std::numeric_limits<double>::infinity();
    const bool isFirst = watcher.lastKey.empty();
    DatabaseQuery query{.path = watcher.path, .startAt = watcher.lastKey, .last = watcher.change == Change::ChildAdded && isFirst ? 1 : 0};
    Get(std::move(query), [this, number](const Snapshot* found) {
        auto place = watchers.find(number);
        if (place == watchers.end()) return;
        place->second.nextLook = GetWorld().unscaledTime + Pause;
        if (!found) return;
        const auto callback = place->second.callback;
        if (place->second.change == Change::Value) {
            if (std::string value = found->ToJson(); std::exchange(place->second.lastValue, value) != value) callback(*found);
            return;
        }
        const std::string before = place->second.lastKey;
        if (!found->children.empty()) place->second.lastKey = found->children.back().key;
        for (const Snapshot& child : found->children)
            if (child.key > before && watchers.contains(number)) callback(child);
    });
}

std::string Database::MakePushKey() {
    static int count = 0;
    char key[40];
    std::snprintf(key, sizeof key, "%014llx%05x%08x", static_cast<unsigned long long>(Clock::UnixMilliseconds()), unsigned(count++ & 0xFFFFF),
                  unsigned(RandomBetween(0, UINT32_MAX)));
    return key;
}

}  // namespace Orvane
