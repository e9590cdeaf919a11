// A chat screen's line to the room that it shows. What comes is handed over once a frame, oldest first.
#pragma once

#include "chat/SkyledgeChatController.h"

namespace Orvane {

class ChatSkyledgeInterface : public Object {
public:
    static bool CheckSkyledgeInitialize() { return SkyledgeChatController::Instance().dependanciesResult; }
    void Initialize(Owner owner, std::function<void(bool isSignedIn)> initializeEnd);

    // First the newest that stand there, none for an empty room, and until when the player has read it: never, for the zero time.
    // Then each that comes.
    void InChatRoom(const std::string& name);
    void OutChatRoom();
    std::function<void(DateTime readTime, std::vector<ChatMessage> messages)> onEntered;
    std::function<void(std::vector<ChatMessage> messages)> messageReceiveCallback;
    void UpdateMessageQueue();
    void EndChat();

    bool Send(ChatMessageType type, const std::string& message, ChatRoomType roomType, Owner owner,
              std::function<void(bool hasArrived)> callback);
    void SetRoomTimeStamp(DateTime time) const;
    void GetIsChatExpulsion(Owner owner, std::function<void(bool isExpelled)> callback) const;

    std::string roomName;  // empty: in none

private:
    void ReadRoom();

    std::vector<ChatMessage> queue;
    int listener = 0;     // 0: what stands there is still to come
    int visit = 0;        // answers to an earlier one count for nothing
    double nextTry = 0;
};

std::string GetOwnUserNo();  // by which the player's own messages are known

}  // namespace Orvane
