// A chat screen's line to the room that it shows. What comes is handed over once a frame, oldest first.
#pragma once

#include "chat/SkyledgeChatController.h"

namespace Orvane {

class ChatSkyledgeInterface : public Object {
public:
    static bool CheckSkyledgeInitialize() { return SkyledgeChatController::Instance().dependanciesResult; }
    void Initialize(Owner owner, std::function<void(bool isSignedIn)> initializeEnd);

    // First the newest that stand there, none for an empty room, and until when the player has read it: never, for the zero time.
    void InChatRoom(const std::string& name);
    std::function<void(DateTime readTime)> onEntered;
    std::function<void(std::vector<ChatMessage> messages)> messageReceiveCallback;
    void UpdateMessageQueue();
    void EndChat();

    bool Send(ChatMessageType type, const std::string& message, ChatRoomType roomType, Owner owner, std::function<void(bool hasArrived)> callback);
    void SetRoomTimeStamp(DateTime time) const;
    void GetIsChatExpulsion(Owner owner, std::function<void(bool isExpelled)> callback) const;

    std::string roomName;  // empty: in none

private:
    void ReadRoom();

    std::vector<ChatMessage> queue;
    int listener = 0;
    enum class History { None, Asked, There } history = History::None;
    double nextTry = 0;
};

std::string GetOwnUserNo();  // by which the player's own messages are known

}  // namespace Orvane
