#include "screens/chat/ChatSkyledgeInterface.h"

#include "data/LocalSave.h"
#include "engine/Clock.h"
#include "net/GlobalData.h"
#include "tables/Accessor.h"
#include "tables/System.h"

namespace Orvane {

using Data::LocalSave, Data::LocalSaveKey;

static int32_t GetMaxMessageCount() { return std::max(1, int32_t(Accessor::Constant[CONSTANT::ChatMessageCountMax].value)); }

std::string GetOwnUserNo() {
    const std::string account = LocalSave::GetString(LocalSaveKey::SkyledgeUserId);
    return account.substr(0, account.find('@'));
}

void ChatSkyledgeInterface::Initialize(Owner owner, std::function<void(bool)> initializeEnd) {
    if (SkyledgeChatController::CheckMaintenanceChatServis()) return initializeEnd(false);
    SkyledgeChatController::Instance().Login(false, std::move(owner), std::move(initializeEnd));
}

void ChatSkyledgeInterface::InChatRoom(const std::string& name) {
    if (name == roomName) return;
    if (!roomName.empty()) SkyledgeChatController::Instance().DetachCallbackGetMessage(roomName, listener);
    roomName = name;
    queue.clear();
    history = History::None;
    nextTry = 0;
    listener = SkyledgeChatController::Instance().AttachCallbackGetMessage(name, this, [this](const ChatMessage& message) { queue.push_back(message); });
}

// Both answers come together, else it asks again.
void ChatSkyledgeInterface::ReadRoom() {
    constexpr double Pause = 2;
    history = History::Asked;
    nextTry = Clock::RealSeconds() + Pause;
    auto& chat = SkyledgeChatController::Instance();
    auto position = std::make_shared<std::optional<DateTime>>();
    chat.GetRoomTimeStamp(roomName, this, [position](bool isFound, DateTime time) {
        if (isFound) *position = time;
    });
    chat.GetMessageLog(roomName, GetMaxMessageCount(), this, [this, position, room = roomName](const std::vector<ChatMessage>* messages) {
        if (room != roomName) return;
        history = messages && *position ? History::There : History::None;
        if (history == History::None) return;
        queue.insert(queue.begin(), messages->begin(), messages->end());
        if (onEntered) onEntered(**position);
        UpdateMessageQueue();
    });
}

void ChatSkyledgeInterface::UpdateMessageQueue() {
    if (roomName.empty()) return;
    if (history == History::None && Clock::RealSeconds() >= nextTry) ReadRoom();
    if (history != History::There || queue.empty()) return;
    std::vector<ChatMessage> messages = std::exchange(queue, {});
    std::ranges::sort(messages, {}, [](const ChatMessage& message) { return std::tie(message.time, message.key); });
    const auto repeated = std::ranges::unique(messages, {}, &ChatMessage::key);  // the latest one comes both ways
    messages.erase(repeated.begin(), repeated.end());
    const auto most = size_t(GetMaxMessageCount());
    if (messages.size() > most) messages.erase(messages.begin(), messages.end() - ptrdiff_t(most));
    if (messageReceiveCallback) messageReceiveCallback(std::move(messages));
}

void ChatSkyledgeInterface::EndChat() {
    if (!roomName.empty()) SkyledgeChatController::Instance().DetachCallbackGetMessage(std::exchange(roomName, ""), listener);
    SkyledgeChatController::Instance().SkyledgeLogout();
}

bool ChatSkyledgeInterface::Send(ChatMessageType type, const std::string& message, ChatRoomType roomType, Owner owner, std::function<void(bool)> callback) {
    return SkyledgeChatController::Instance().AddMessage(roomName, GetOwnUserNo(), GlobalData::Instance().user_data.name, type, message, roomType, std::move(owner),
                                                  std::move(callback));
}

void ChatSkyledgeInterface::SetRoomTimeStamp(DateTime time) const {
    SkyledgeChatController::Instance().SetRoomTimeStamp(LocalSave::GetString(LocalSaveKey::SkyledgeUuid), roomName, time.ToString("yyyy-MM-ddTHH:mm:ss"));
}

void ChatSkyledgeInterface::GetIsChatExpulsion(Owner owner, std::function<void(bool)> callback) const {
    SkyledgeChatController::Instance().GetIsChatExpulsion(roomName, std::move(owner), std::move(callback));
}

}  // namespace Orvane
