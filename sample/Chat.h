// The chat's database. Players talk in their own name in the rooms that they belong to, and say how far they
// have read; who belongs where is the server's.
#pragma once

#include "chat/Database.h"

namespace Orvane::Sample {

class Chat {
public:
    // Answers whose account this is; empty for a wrong password.
    std::function<std::string(const std::string& account, const std::string& password)> findUserNo;

    void AddMember(const std::string& userNo, const std::string& roomId, const std::string& roomName);
    void RemoveMember(const std::string& userNo, const std::string& roomId);
    void AddSystemMessage(const std::string& roomId, const std::string& record);

    std::optional<std::string> Answer(const std::string& body);  // none: refused

private:
    static std::string MakeUid(const std::string& userNo) { return "player-" + userNo; }
    bool IsMember(const std::string& userNo, std::string_view roomId) const;
    bool MayRead(const std::string& userNo, const std::vector<std::string>& path) const;
    bool MayWrite(const std::string& userNo, const std::vector<std::string>& path, const Snapshot& value) const;
    const Snapshot* Find(const std::vector<std::string>& path) const;
    Snapshot& At(const std::vector<std::string>& path);

    Snapshot root;
    std::set<std::string> accounts;  // of those who have made one
    std::map<std::string, std::string> sessions;  // whose they are
};

}  // namespace Orvane::Sample
