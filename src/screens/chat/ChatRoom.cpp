#include "screens/chat/ChatRoom.h"

namespace Orvane {

ChatRoom::ChatRoom(UISceneBase& scene, const ChatLog::Elements& logElements, const ChatInput::Elements& inputElements)
    : log(scene, logElements), input(scene, inputElements) {
    skyledge.onEntered = [this](DateTime readTime) {
        const bool isFirstVisit = readTime == DateTime();  // what was said before is no news
        if (isFirstVisit) skyledge.SetRoomTimeStamp(readTime = SkyledgeChatController::ParseTime(SkyledgeChatController::NowText()));
        log.Enter(readTime);
    };
    skyledge.messageReceiveCallback = [this](std::vector<ChatMessage> messages) { log.Add(std::move(messages)); };
    log.onRead = [this](DateTime time) {
        if (isReadingKept) skyledge.SetRoomTimeStamp(time);
    };
    input.send = [this](ChatMessageType type, const std::string& message, std::function<void(bool)> callback) {
        return skyledge.Send(type, message, countedAs, Owner::Nobody(), std::move(callback));
    };
}

void ChatRoom::Update(float deltaTime) {
    skyledge.UpdateMessageQueue();
    log.Update(deltaTime);
}

}  // namespace Orvane
