// The chat (scene 87): one room of friends, of a guild, or of the guilds' wars and league. A screen opens it for a visit,
// and hears when the player has left:
//
//     ChatSceneScript::Open({.type = ChatType::FriendChat, .room = SkyledgeChatController::GetFriendChatRoomName(friendId)},
//                           SceneId, this, [this](ChatEnd) { … });
//
// or keeps it loaded below itself, where it listens to its room while it is closed:
//
//     Borrow<ChatSceneScript>(SCENES::Chat, this, [this, room](ChatSceneScript& chat) { chat.InChatRoom(room); });
//     chat.OnBeginUI(ChatType::RodChat);     // when the player wants to see it
#pragma once

#include "screens/chat/ChatGuildPanel.h"
#include "screens/chat/ChatRoom.h"

namespace Orvane {

enum class ChatType { None, FriendChat, GuildChat, GvGChat, RodChat };
enum class ChatEnd { Left, ToSymbolDonation, Expelled };

struct ChatVisit {
    ChatType type = ChatType::None;
    std::string room{};
    std::optional<Data::DataGuild> guild{};  // seen beside its chat, with its members
    std::vector<Data::DataGuildMember> members{};
};

class ChatSceneScript : public UISceneBase, public IBackButton {
public:
    // Where the chat cannot be used the player hears of it, and has left.
    static void Open(ChatVisit visit, uint32_t ownerSceneId, Owner owner, std::function<void(ChatEnd end)> onClosed);

    void InChatRoom(const std::string& roomName, std::string_view guild = {}) {
        guildName = guild;
        room->Enter(roomName);
    }
    void OnBeginUI(ChatType type);
    void OnEndUI() { window->Close(); }
    std::function<void(ChatEnd end)> onReturnEvent;

    void WaitSkyledge(Owner owner, std::function<void()> callback);  // until it is signed in, or cannot be
    bool CheckSkyledgeInitialize() const { return signIn == SignIn::Done; }
    bool ready() const { return CheckSkyledgeInitialize() && !room->skyledge.roomName.empty(); }
    bool IsOpen() const { return window->IsShow(); }
    int GetUnreadChatNum() const { return room->log.CountUnread(); }
    const ChatMessage* GetLastChatInfo() const { return room->log.GetLast(); }  // none, while nobody has said anything

    void OnBackEvent() override { window->Close(); }

protected:
    void OnInitialize() override;
    void OnUpdate() override;
    void OnRelease() override;

private:
    void Leave(ChatEnd how);
    void OnClosed();
    void SetTab(ChatTab tab);
    void AskToDonate();
    void AnswerCall(int copy);
    void CheckExpulsion(const ChatMessage& news);
    void AskForExpulsion(std::function<void(bool isExpelled)> callback);
    void TellExpulsion();

    std::shared_ptr<ChatRoom> room;
    std::shared_ptr<DialogPartsBase> window;
    std::shared_ptr<ChatGuildPanel> guildPanel;

    enum class SignIn { Waiting, Done, Failed } signIn = SignIn::Waiting;
    Event<> signInAnswered;
    ChatType currentChatType = ChatType::None;
    std::string guildName;
    float untilMembershipIsChecked = 0;
    ChatEnd end = ChatEnd::Left;
};

}  // namespace Orvane
