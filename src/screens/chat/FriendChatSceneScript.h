// Two friends' room and nothing else (scene 163). Screens that have the menus around them open scene 87 instead.
//
//     Borrow<FriendChatSceneScript>(SCENES::FriendChat, this, [room](FriendChatSceneScript& chat) { chat.Open(room, {}); });
#pragma once

#include "screens/chat/ChatRoom.h"

namespace Orvane {

class FriendChatSceneScript : public UISceneBase {
public:
    void Open(const std::string& roomName, std::function<void()> onReturn);  // which also follows when it cannot be used

protected:
    void OnInitialize() override;
    void OnUpdate() override;
    void OnRelease() override { room->Release(); }

private:
    std::shared_ptr<DialogPartsBase> window;
    std::shared_ptr<ChatRoom> room;
};

}  // namespace Orvane
