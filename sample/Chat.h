// The chat's database. Players talk in their own name in the rooms that they belong to, and say how far they
// have read; who belongs where is the server's. All of it outlives the server.
#pragma once

#include "chat/Database.h"

namespace Orvane::Sample {

class Chat {
public:
    // Whose account it is; empty for a wrong password.
    std::function<std::string(const std::string& account, const std::string& password)> findUserNo;
    std::function<std::string(const std::string& userNo)> findName;  // in which they speak, whatever a message says

    static std::string MakeUid(const std::string& userNo) { return "player-" + userNo; }
    void AddAccount(const std::string& userNo);  // as players do by themselves
    void AddMember(const std::string& userNo, const std::string& roomId, const std::string& roomName);
    void RemoveMember(const std::string& userNo, const std::string& roomId);
    void AddMessage(const std::string& roomId, const std::string& record);  // of the server's own

    std::string Answer(const std::string& body);

    std::string ToJson();  // with the latest messages of each room
    void Load(const std::string& json);

private:
    using Path = std::vector<std::string>;
    DatabaseReply Answer(const DatabaseCall& call);
    std::string MakeKey();  // each after the one before
    bool IsMember(const std::string& userNo, const std::string& roomId) const {
        return Find({"chats", "users", MakeUid(userNo), "rooms", roomId});
    }
    bool MayRead(const std::string& userNo, const Path& path) const;
    bool MaySet(const std::string& userNo, const Path& path, const Snapshot& value) const;
    bool MayAdd(const std::string& userNo, const Path& path, const Snapshot& value) const;
    const Snapshot* Find(const Path& path) const;
    Snapshot& At(const Path& path);

    mutable std::mutex mutex;
    Snapshot root;
    std::set<std::string> accounts;  // that have been made
    std::set<std::string> added;     // ids of messages
    int64_t lastKey = 0;
    std::string saved;  // as `ToJson` told it, until something changes
};

}  // namespace Orvane::Sample
