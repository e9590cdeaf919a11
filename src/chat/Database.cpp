/*
 * Gathers what the chat asks for in a queue, posts it in batches as JSON and hands each reply to
 * the callback at the same position. Only one request runs at a time, so the order of asking
 * holds. Watching is built on reading: a watcher asks again and again and remembers what it has
 * seen, to tell only what is new. Update drives it all: first the answers, then the looks that are
 * due, then the next batch.
 */
#include "chat/Database.h"

#include "core/Json.h"
#include "engine/Clock.h"
#include "engine/Guard.h"
#include "engine/Http.h"
#include "engine/Settings.h"
#include "engine/World.h"
#include "net/GlobalData.h"

namespace Orvane {

RECORD(DatabaseQuery, path, orderBy, startAt, last);
RECORD(DatabaseCall, action, account, password, query, value, id);
RECORD(DatabaseReply, isDone, uid, value);

// What a place holds.

std::string Snapshot::Text() const { return json.starts_with('"') ? JsonMapper::ToObject<std::string>(json).value_or("") : json; }

std::string Snapshot::Text(std::string_view child) const {
    const Snapshot* found = Find(child);
    return found ? found->Text() : "";
}

// A binary search, so the children must be sorted by key. At keeps them so; whoever fills the list
// by hand must do the same.
const Snapshot* Snapshot::Find(std::string_view child) const {
    auto found = std::ranges::lower_bound(children, child, {}, &Snapshot::key);
    return found != children.end() && found->key == child ? &*found : nullptr;
}

Snapshot& Snapshot::At(std::string_view child) {
    auto place = std::ranges::lower_bound(children, child, {}, &Snapshot::key);
    if (place == children.end() || place->key != child) place = children.insert(place, Snapshot{.key = std::string(child)});
    return *place;
}

// Each level reads all that lies below it once more. What lies deeper than any place of the chat is nothing.
Snapshot Snapshot::FromJson(std::string key, std::string_view json, int levels) {
    Snapshot snapshot{.key = std::move(key)};
    if (levels == 0) return snapshot;
    if (!json.starts_with('{')) {
        // Null leaves json and children empty, so Exists is false and the level above leaves this
        // child out.
        if (json != "null") snapshot.json = json;
        return snapshot;
    }
    if (const auto fields = JsonMapper::ToObject<Map<std::string, JsonValue>>(json))
        for (const auto& [name, value] : *fields)
            if (Snapshot child = FromJson(name, value.text, levels - 1); child.Exists()) snapshot.At(name) = std::move(child);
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

// What can be asked for.

void Database::CreateAccount(const std::string& name, const std::string& secret) {
    Ask({.action = "create", .account = name, .password = secret}, {});
}

void Database::SignIn(const std::string& name, const std::string& secret, OnSignedIn callback) {
    // Set at once, before the server has agreed, so that what is asked for next already carries
    // the name and password and can go in the same batch.
    std::tie(account, password) = std::tie(name, secret);
    Ask({.action = "signIn", .account = name, .password = secret},
        [callback = std::move(callback)](const DatabaseReply& reply) { callback(reply.isDone ? reply.uid : ""); });
}

void Database::Get(DatabaseQuery query, std::function<void(const Snapshot*)> callback) {
    // Taken before the query is moved away: chats/messages/G12 gives G12. A path without a slash
    // gives all of it, as npos + 1 is 0.
    std::string key = query.path.substr(query.path.rfind('/') + 1);
    Ask({.action = "get", .account = account, .password = password, .query = std::move(query)},
        [key = std::move(key), callback = std::move(callback)](const DatabaseReply& reply) {
            const Snapshot found = Snapshot::FromJson(key, reply.value.text);
            callback(reply.isDone ? &found : nullptr);
        });
}

void Database::Write(std::string_view action, const std::string& path, const std::string& json, OnWritten callback, std::string id) {
    Ask({.action = std::string(action),
         .account = account,
         .password = password,
         .query = {.path = path},
         .value = {json},
         .id = std::move(id)},
        [callback = std::move(callback)](const DatabaseReply& reply) {
            if (callback) callback(reply.isDone);
        });
}

// Whoever writes sees it as soon as it is there.
void Database::Add(const std::string& path, const std::string& json, OnWritten callback, std::string id) {
    Write("add", path, json, std::move(callback), std::move(id));
    for (const auto& [number, watcher] : watchers)
        if (watcher->path == path) watcher->nextLook = 0;
}

// Asking. While one request is on its way, the next one gathers.

void Database::Ask(DatabaseCall call, OnReply callback) {
    // The time runs from the asking, not the sending. A call asked for at second 4, while another
    // batch is out until second 10, has 4 seconds left when it is sent.
    waiting.push_back({std::move(call), Clock::RealSeconds() + TimeLimit, std::move(callback)});
}

void Database::Update() {
    // A batch marked as sent without a transfer had no host, and fails here. Answers come before
    // the test for giving up the account, since a callback may ask for more.
    if (sent > 0 && (!transfer || transfer->isDone || Clock::RealSeconds() >= waiting.front().deadline)) Answer();
    if (account.empty()) {
        // Nobody may look.
    } else if (waiting.empty() && watchers.empty() && !staysSignedIn) {
        account = password = "";
    } else {
        for (const auto& [number, watcher] : watchers)
            if (!watcher->isLooking && GetWorld().unscaledTime >= watcher->nextLook) Look(number, watcher);
    }
    if (sent == 0 && !waiting.empty()) Send();
}

// Passwords travel in it: neither it nor its reply is ever logged.
void Database::Send() {
    std::vector<DatabaseCall> calls;
    for (const Waiting& one : waiting) calls.push_back(one.call);
    sent = calls.size();
    const std::string& own = Setting("chat_host");
    const std::string host = own.empty() ? GlobalData::Instance().url : own;
    if (!host.empty()) transfer = Singleton<Http>::Instance().Send({host + "/database", JsonMapper::ToJson(calls), "application/json"});
}

void Database::Answer() {
    std::vector<DatabaseReply> replies;
    if (transfer && transfer->isDone && transfer->error.empty() && transfer->status == 200)
        replies = JsonMapper::ToObject<std::vector<DatabaseReply>>(transfer->data).value_or(replies);
    // What failed or was left out becomes a refusal: with 3 sent and 2 replies, the third gets a
    // default reply, whose isDone is false.
    replies.resize(sent);
    transfer = nullptr;
    const auto end = waiting.begin() + ptrdiff_t(std::exchange(sent, 0));
    // Taken out of the queue before anything is called, because a callback may ask again and grow
    // the vector under these iterators.
    const std::vector<Waiting> answered(std::move_iterator(waiting.begin()), std::move_iterator(end));
    waiting.erase(waiting.begin(), end);
    for (size_t i = 0; i < answered.size(); ++i) Guarded("The chat", answered[i].callback, replies[i]);
}

// Watching.

int Database::Watch(const std::string& path, Change change, std::function<void(const Snapshot&)> callback,
                    std::optional<std::string> after) {
    auto watcher = watchers[nextWatcher] = std::make_shared<Watcher>(path, change, std::move(callback));
    watcher->seen = std::move(after);
    if (!account.empty()) Look(nextWatcher, watcher);  // before anything that is asked for from now on
    return nextWatcher++;
}

// A second after each answer it asks for what is new.
void Database::Look(int number, std::shared_ptr<Watcher> watcher) {
    constexpr double Pause = 1;
    // Infinity until the answer comes. Add may set 0 meanwhile, and the smaller value wins below,
    // so one's own message is looked for without the pause.
    watcher->nextLook = std::numeric_limits<double>::infinity();
    watcher->isLooking = true;
    DatabaseQuery query{.path = watcher->path};
    if (watcher->change == Change::ChildAdded) {
        query.startAt = watcher->seen.value_or("");
        query.last = watcher->seen ? 0 : 1;
    }
    Get(std::move(query), [this, number, watcher](const Snapshot* found) {
        watcher->isLooking = false;
        watcher->nextLook = std::min(watcher->nextLook, GetWorld().unscaledTime + Pause);
        // A failed look leaves `seen` as it was, so the next one asks for the same again. The
        // number is looked up because the watch may have been stopped meanwhile.
        if (!found || !watchers.contains(number)) return;
        if (watcher->change == Change::Value) {
            std::string all = found->ToJson();
            if (std::exchange(watcher->seen, all) != all) watcher->callback(*found);
            return;
        }
        const std::string before = watcher->seen.value_or("");
        // Set even when the place is empty, then to an empty key: from now on all children are
        // asked for, not just the last.
        watcher->seen = found->children.empty() ? before : found->children.back().key;
        // The child at the starting key may come again and is dropped here. A callback may stop
        // this very watch, hence the test before each child.
        for (const Snapshot& child : found->children)
            if (child.key > before && watchers.contains(number)) watcher->callback(child);
    });
}

}  // namespace Orvane
