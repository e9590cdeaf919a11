// The hosted database of the chat: one tree of values that all players share, accounts with passwords, and
// rules on the server about who may read and write what.
//
//     database.Get({.path = "chats/messages/G12", .last = 20}, this, [](const Snapshot* messages) { … });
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
    const Snapshot* Find(std::string_view child) const;
    Snapshot& At(std::string_view child);  // made when there is none
    std::string Text(std::string_view child) const;

    static Snapshot FromJson(std::string key, std::string_view json);
    std::string ToJson() const;
};

// Children of a place: in the order of their keys, or of what they hold under a name.
struct DatabaseQuery {
    std::string path = {};
    std::string orderBy = {};  // empty: the keys
    std::string startAt = {};
    int32_t last = 0;  // 0: all
};

struct DatabaseRequest {
    std::string action;  // create, signIn, get, set
    std::string account, password;
    std::string session;
    DatabaseQuery query;
    JsonValue value;
};
struct DatabaseReply {
    std::string uid, session;
    JsonValue value;
};

class Database : public Component {
public:
    // Each answers within `TimeLimit`, with none or false for a failure.
    static constexpr double TimeLimit = 10;
    void CreateAccount(const std::string& account, const std::string& password, std::function<void(std::string uid)> callback);
    void SignIn(const std::string& account, const std::string& password, std::function<void(std::string uid)> callback);
    void SignOut() { session.clear(); }
    void Get(DatabaseQuery query, std::function<void(const Snapshot*)> callback);
    void Set(const std::string& path, const std::string& json, std::function<void(bool isWritten)> callback = {});

    // Tells the last child of a place and then each one that is added, or all children whenever they change.
    enum class Change { ChildAdded, Value };
    int Watch(const std::string& path, Change change, std::function<void(const Snapshot&)> callback);
    void StopWatching(int number);

    static std::string MakePushKey();  // unique; later ones come after it

protected:
    void Update() override;
    Schedule WhenToRun() const override { return {.update = Order::Managers - 2}; }

private:
    struct Call {
        std::shared_ptr<HttpTransfer> transfer;
        double deadline;
        std::function<void(const DatabaseReply*)> callback;
    };
    struct Watcher {
        std::string path;
        Change change;
        std::function<void(const Snapshot&)> callback;
        double nextLook = 0;
        std::string lastKey = {}, lastValue = {};
    };

    void Send(DatabaseRequest request, std::function<void(const DatabaseReply*)> callback);
    void Enter(std::string_view action, const std::string& account, const std::string& password, std::function<void(std::string uid)> callback);
    void Look(int number);

    std::vector<Call> calls;
    std::map<int, Watcher> watchers;
    int nextNumber = 1;
    std::string session;  // of the account that is signed in
};

}  // namespace Orvane
