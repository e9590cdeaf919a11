// The chat's client. Friends, guilds and teams each have a room in the database:
//
//     chats/rooms/ROOM                       its name
//     chats/messages/ROOM/KEY                a message: userNo, userName, userIconID, messageType, message, timestamp
//     chats/users/UID/rooms/ROOM             that a player belongs to it
//     chats/users/UID/rooms/ROOM/timestamp   up to when the player has read it
//
// Times are texts of the server's clock in the device's zone, so they sort as they follow each other.
#pragma once

#include "core/DateTime.h"
#include "core/Singleton.h"
#include "engine/Object.h"

namespace Orvane {

struct Snapshot;

enum class ChatMessageType { System, Talk, Stamp, Share, Rescue, GranWarsSystem, RodCommand };
enum class ChatRoomType : uint32_t { None, Friend, Guild, GranWarsTeam, GranWarsWatcher };

struct ChatMessage {
    std::string key;  // later ones have greater keys
    std::string userNo, userName, userIconID;
    ChatMessageType type = ChatMessageType::System;
    std::string message;        // of a stamp: its number
    std::string messageOption;  // of the server's own messages
    std::string timestamp;
    DateTime time;
};

class SkyledgeChatController : public Singleton<SkyledgeChatController> {
public:
    void Initialize();
    bool dependanciesResult = false;  // the service can be used

    // --- The account. The game server names it; the device keeps it.
    void UserSetSkyledge(Owner owner, std::function<void()> callback);  // there is one, and the game server knows it
    void CreateUser(Owner owner, std::function<void()> callback);
    // For one read, or until the logout.
    void Login(bool isOneTime, Owner owner, std::function<void(bool isLoggedIn)> callback);
    void SkyledgeLogout();
    static bool CheckMaintenanceChatServis();

    // --- Rooms and messages
    // False: it holds a forbidden word. Else the callback hears whether it has arrived. One whose answer got lost may have:
    // sent again before it is seen, it stands there once.
    bool AddMessage(const std::string& roomId, const std::string& userNo, const std::string& userName, ChatMessageType type,
                    const std::string& message, ChatRoomType roomType, Owner owner = Owner::Nobody(),
                    std::function<void(bool hasArrived)> callback = {});
    void AddUser(const std::string& uid, int32_t userNo, const std::string& userName);
    void AddRoom(const std::string& uid, const std::string& roomId, const std::string& roomName);
    static std::string GetFriendChatRoomName(uint32_t friendId);

    // --- Up to when a room has been read. The database never lets that move back. What could not be written is tried again
    // with the next look.
    void SetRoomTimeStamp(const std::string& uid, const std::string& roomId, const std::string& timeStamp);
    void GetRoomTimeStamp(const std::string& roomId, Owner owner, std::function<void(bool isFound, DateTime time)> callback);
    static std::string NowText();
    static DateTime ParseTime(std::string_view text);  // the zero time when it is none

    void GetIsChatExpulsion(const std::string& roomId, Owner owner, std::function<void(bool isExpelled)> callback);

    // --- New messages of a room: the latest one first, or those behind a key, then each as it comes. The answer is what
    // `Detach…` takes.
    using OnMessage = std::function<void(const ChatMessage& message)>;
    int AttachCallbackGetMessage(const std::string& roomId, Owner owner, OnMessage callback, std::optional<std::string> after = {});
    void DetachCallbackGetMessage(const std::string& roomId, int number);
    void DeleteCallbackGetMessage(const std::string& roomId);  // all of the room's

    // --- Single reads, in the order in which the messages came. None: they could not be read.
    enum RequestOption : uint32_t {  // joined with `|`
        Default = 0,
        UnreadMessageOnly = 0x1000,
        LeastMessageOnly = 0x2000,  // the latest one
        GetAtLeastN = 0x400000,     // with a number of up to 4095: so many, though they have been read
        GetAtLeast2 = GetAtLeastN | 2,
    };
    using OnMessages = std::function<void(const std::vector<ChatMessage>* messages, DateTime readTime)>;
    void GetMessageOneTime(const std::string& roomId, Owner owner, OnMessages callback, uint32_t options = Default);
    struct Preview {
        std::string last, previous;
        int64_t lastTime = 0;
        int32_t count = 0;  // unread
    };
    void GetMessageOneTime(const std::string& roomId, Owner owner, std::function<void(const Preview&)> callback,
                           uint32_t options = Default);
    void GetMessageLog(const std::string& roomId, int32_t newest, Owner owner,
                       std::function<void(const std::vector<ChatMessage>* messages)> callback);  // when logged in

    // --- What guild wars tell after a time; nothing when it cannot be read.
    using OnSystemMessages = std::function<void(const std::vector<ChatMessage>& messages)>;
    void GetGvGSystemMessageOneTime(const std::string& roomId, DateTime after, Owner owner, OnSystemMessages callback);
    void SetGvGSystemMessageCallback(const std::string& roomId, DateTime after, Owner owner, OnSystemMessages callback);
    void DeleteGvGSystemMessageCallback();

private:
    void Tell(const std::string& roomId, const Snapshot& added);
    void GetReadTime(const std::string& roomId, std::function<void(bool isFound, DateTime time)> callback);
    void ReadRoom(const std::string& roomId, uint32_t options, OnMessages callback);

    struct Listener {
        int number;
        Owner owner;
        OnMessage callback;
    };
    struct LiveRoom {
        int watch = 0;
        std::optional<ChatMessage> latest = {};
        std::vector<Listener> listeners = {};
    };
    std::map<std::string, LiveRoom> liveRooms;
    struct Unsure {  // whether it has arrived
        std::string roomId, userNo, message, id;
        DateTime since;
    };
    std::vector<Unsure> unsure;
    std::optional<Unsure> Recognise(const std::string& roomId, const std::string& userNo, const std::string& message, DateTime time);
    std::map<std::string, DateTime> unwritten;  // read positions, by their place
    int nextListener = 1;
    int gvgWatch = 0;  // 0: none
};

}  // namespace Orvane
