/*
 * Joins the service's room to the log and the input: messages from the service go to the log,
 * while read times and what the player writes go back. The player's own messages pass through the
 * input first, whether they come from the room's past or arrive later. Arrivals are handed over
 * inside Update, so it has to keep running even while the chat is closed.
 */
#include "screens/chat/ChatRoom.h"

namespace Orvane {

ChatRoom::ChatRoom(UISceneBase& scene, const ChatLog::Elements& logElements, const ChatInput::Elements& inputElements)
    : log(scene, logElements), input(scene, inputElements) {
    skyledge.onEntered = [this, screen = Ref(&scene)](DateTime readTime, std::vector<ChatMessage> messages) {
        if (!screen) return;  // it has gone in this frame, and lets the room go in a moment
        const bool isFirstVisit = readTime == DateTime();  // what was said before is no news
        // The present becomes the read time, so that older messages do not count as unread, and it
        // is stored lest the next visit pass for a first one too.
        if (isFirstVisit) skyledge.SetRoomTimeStamp(readTime = SkyledgeChatController::ParseTime(SkyledgeChatController::NowText()));
        Recognise(messages);
        log.Enter(readTime, std::move(messages));
    };
    skyledge.messageReceiveCallback = [this](std::vector<ChatMessage> messages) {
        Recognise(messages);
        log.Add(std::move(messages));
    };
    log.onRead = [this](DateTime time) {
        if (isReadingKept) skyledge.SetRoomTimeStamp(time);
    };
    input.send = [this](ChatMessageType type, const std::string& message, std::function<void(bool)> callback) {
        return skyledge.Send(type, message, countedAs, Owner::Nobody(), std::move(callback));
    };
}

void ChatRoom::Recognise(const std::vector<ChatMessage>& messages) {
    for (const ChatMessage& message : messages)
        if (message.userNo == GetOwnUserNo()) input.Recognise(message);
}

void ChatRoom::Enter(const std::string& name) {
    if (name == skyledge.roomName) return;
    // Comes before InChatRoom, because a read time is stored under the room name still set, and
    // before isReadingKept turns true, so that a reading held back for the old room stays held
    // back.
    log.Leave();
    input.Clear();
    isReadingKept = true;
    skyledge.InChatRoom(name);
}

void ChatRoom::SetOpen(bool isOpen) {
    log.SetOpen(isOpen);
    if (!isOpen) input.CloseStamps();
}

void ChatRoom::Release() {
    log.SetOpen(false);
    skyledge.EndChat();
}

void ChatRoom::Update(float deltaTime) {
    skyledge.UpdateMessageQueue();
    log.Update(deltaTime);
}

}  // namespace Orvane
