/*
 * Keeps one room's connection to the chat service and turns its callbacks into ordered batches.
 * InChatRoom only notes the name; UpdateMessageQueue, called regularly, reads the room, tries
 * again after a failure and hands over what the listener has queued. A listener other than 0 means
 * that the room has been read, and `visit` marks answers that belong to a room already left.
 */
#include "screens/chat/ChatSkyledgeInterface.h"

#include "data/LocalSave.h"
#include "engine/Clock.h"
#include "net/GlobalData.h"
#include "tables/Accessor.h"
#include "tables/System.h"

namespace Orvane {

using Data::LocalSave, Data::LocalSaveKey;

// At least 1, because PutInOrder casts it to size_t: 0 would drop every message, and a negative
// number would turn huge and drop none.
static int32_t GetMaxMessageCount() { return std::max(1, int32_t(Accessor::Constant[CONSTANT::ChatMessageCountMax].value)); }

std::string GetOwnUserNo() {
    const std::string account = LocalSave::GetString(LocalSaveKey::SkyledgeUserId);
    // Without an '@' find gives npos, and the account is kept whole.
    return account.substr(0, account.find('@'));
}

void ChatSkyledgeInterface::Initialize(Owner owner, std::function<void(bool)> initializeEnd) {
    if (SkyledgeChatController::CheckMaintenanceChatServis()) return initializeEnd(false);
    SkyledgeChatController::Instance().Login(false, std::move(owner), std::move(initializeEnd));
}

void ChatSkyledgeInterface::InChatRoom(const std::string& name) {
    if (name == roomName) return;
    // Goes first, as detaching needs the old name. With nextTry at 0 the next UpdateMessageQueue
    // reads the new room at once.
    OutChatRoom();
    roomName = name;
    nextTry = 0;
}

void ChatSkyledgeInterface::OutChatRoom() {
    if (listener) SkyledgeChatController::Instance().DetachCallbackGetMessage(roomName, std::exchange(listener, 0));
    roomName.clear();
    queue.clear();
    // Makes answers still on their way stale, even if the same room is entered again, which
    // comparing names would miss.
    ++visit;
}

// In the order of their times, and of their keys within a second. Of a flood the newest ones remain.
static void PutInOrder(std::vector<ChatMessage>& messages) {
    std::ranges::sort(messages, {}, [](const ChatMessage& message) { return std::tie(message.time, message.key); });
    const auto most = size_t(GetMaxMessageCount());
    // With 120 messages and a limit of 100, the first 20, the oldest, go.
    if (messages.size() > most) messages.erase(messages.begin(), messages.end() - ptrdiff_t(most));
}

// Both answers come together, else it asks again. What is told from then on begins where they end.
void ChatSkyledgeInterface::ReadRoom() {
    constexpr double Pause = 2;
    // Keeps UpdateMessageQueue from asking again while this request is open; its answer sets the
    // next try 2 seconds ahead.
    nextTry = std::numeric_limits<double>::infinity();
    auto& chat = SkyledgeChatController::Instance();
    auto position = std::make_shared<std::optional<DateTime>>();
    chat.GetRoomTimeStamp(roomName, this, [position](bool isFound, DateTime time) {
        if (isFound) *position = time;
    });
    chat.GetMessageLog(roomName, GetMaxMessageCount(), this, [=, this, &chat, asked = visit](const std::vector<ChatMessage>* messages) {
        if (asked != visit) return;
        nextTry = Clock::RealSeconds() + Pause;
        // No listener is attached, so UpdateMessageQueue reads again after the pause.
        if (!messages || !*position) return;
        const std::string last = messages->empty() ? "" : messages->back().key;
        listener = chat.AttachCallbackGetMessage(
            roomName, this,
            [this, last](const ChatMessage& message) {
                // Messages up to the last key are in the log already and would otherwise appear
                // twice.
                if (message.key > last) queue.push_back(message);
            },
            last);
        std::vector<ChatMessage> there = *messages;
        PutInOrder(there);
        if (onEntered) onEntered(**position, std::move(there));
    });
}

void ChatSkyledgeInterface::UpdateMessageQueue() {
    if (!roomName.empty() && !listener && Clock::RealSeconds() >= nextTry) ReadRoom();
    if (queue.empty()) return;
    // Emptied before the callback runs, so that whatever arrives meanwhile waits for the next
    // call.
    std::vector<ChatMessage> messages = std::exchange(queue, {});
    PutInOrder(messages);
    if (messageReceiveCallback) messageReceiveCallback(std::move(messages));
}

void ChatSkyledgeInterface::EndChat() {
    // Detaches the listener before the logout.
    OutChatRoom();
    SkyledgeChatController::Instance().SkyledgeLogout();
}

bool ChatSkyledgeInterface::Send(ChatMessageType type, const std::string& message, ChatRoomType roomType, Owner owner,
                                 std::function<void(bool)> callback) {
    return SkyledgeChatController::Instance().AddMessage(roomName, GetOwnUserNo(), GlobalData::Instance().user_data.name, type, message,
                                                         roomType, std::move(owner), std::move(callback));
}

void ChatSkyledgeInterface::SetRoomTimeStamp(DateTime time) const {
    // Written to whole seconds; a fraction is lost.
    SkyledgeChatController::Instance().SetRoomTimeStamp(LocalSave::GetString(LocalSaveKey::SkyledgeUuid), roomName,
                                                        time.ToString("yyyy-MM-ddTHH:mm:ss"));
}

void ChatSkyledgeInterface::GetIsChatExpulsion(Owner owner, std::function<void(bool)> callback) const {
    SkyledgeChatController::Instance().GetIsChatExpulsion(roomName, std::move(owner), std::move(callback));
}

}  // namespace Orvane
