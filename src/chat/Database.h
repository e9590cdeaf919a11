// The hosted database of the chat: one tree of values that all players share, accounts with passwords, and
// rules on the server about who may read and write what. What is asked for is done in that order.
//
//     database.Get({.path = "chats/messages/G12", .last = 20}, [](const Snapshot* messages) { … });
#pragma once

#include "core/Record.h"
#include "engine/SceneObject.h"

namespace Orvane {

class HttpTransfer;

// What one place of the tree holds: a value, or children in the order of their keys, or nothing.
struct Snapshot {
    std::string key = {};
    std::string json = {};  // of a value
    std::vector<Snapshot> children = {};

    bool Exists() const { return !json.empty() || !children.empty(); }
    std::string Text() const;  // also of numbers
    std::string Text(std::string_view child) const;
    const Snapshot* Find(std::string_view child) const;
    Snapshot& At(std::string_view child);  // made when there is none

    static Snapshot FromJson(std::string key, std::string_view json, int levels = 16);
    std::string ToJson() const;
};

// Children of a place, in the order of their keys or of what they hold under a name.
struct DatabaseQuery {
    std::string path = {};
    std::string orderBy = {};  // empty: the keys
    std::string startAt = {};
    int32_t last = 0;  // 0: all
};

// What goes over the wire. Each call proves whose it is, so none depends on one before it.
struct DatabaseCall {
    std::string action = {};  // create, signIn, get, set, add
    std::string account = {}, password = {};
    DatabaseQuery query = {};
    JsonValue value = {};
    std::string id = {};  // of what is added: asked for again, it stands there once
};
struct DatabaseReply {
    bool isDone = false;  // otherwise it was refused
    std::string uid = {};
    JsonValue value = {};
};

class Database : public Component {
public:
    static constexpr double TimeLimit = 10;  // for an answer; what has none by then has failed

    // An account is used until nothing is asked for any more, or for as long as this is set.
    bool staysSignedIn = false;
    void CreateAccount(const std::string& account, const std::string& password);
    using OnSignedIn = std::function<void(const std::string& uid)>;  // empty: refused
    void SignIn(const std::string& account, const std::string& password, OnSignedIn callback);  // what is asked for next need not wait

    void Get(DatabaseQuery query, std::function<void(const Snapshot*)> callback);  // none: it could not be read
    using OnWritten = std::function<void(bool isWritten)>;
    void Set(const std::string& path, const std::string& json, OnWritten callback = {}) { Write("set", path, json, std::move(callback)); }
    // A child behind all others. Its id tells it from those that say the same.
    void Add(const std::string& path, const std::string& json, OnWritten callback = {}, std::string id = {});

    // Tells the last child of a place, or all behind a key, and then each one that is added; or all children whenever they change.
    enum class Change { ChildAdded, Value };
    int Watch(const std::string& path, Change change, std::function<void(const Snapshot&)> callback, std::optional<std::string> after = {});
    void StopWatching(int number) { watchers.erase(number); }

protected:
    void Update() override;
    Schedule WhenToRun() const override { return {.update = Order::Managers - 2}; }

private:
    using OnReply = std::function<void(const DatabaseReply& reply)>;
    struct Waiting {
        DatabaseCall call;
        double deadline;
        OnReply callback;
    };
    struct Watcher {
        std::string path;
        Change change;
        std::function<void(const Snapshot&)> callback;
        double nextLook = 0;
        bool isLooking = false;
        std::optional<std::string> seen = {};  // the last child's key, or all there was
    };

    void Write(std::string_view action, const std::string& path, const std::string& json, OnWritten callback, std::string id = {});
    void Ask(DatabaseCall call, OnReply callback);
    void Send();
    void Answer();
    void Look(int number, std::shared_ptr<Watcher> watcher);

    std::string account, password;  // signed in; empty: nobody
    std::vector<Waiting> waiting;   // the first `sent` of them are on their way
    size_t sent = 0;
    std::shared_ptr<HttpTransfer> transfer;
    std::map<int, std::shared_ptr<Watcher>> watchers;
    int nextWatcher = 1;
};

}  // namespace Orvane
