/*
 * Binds a chat room to a dialog window. Open enters the room, shows the window and then starts the
 * sign-in, while OnUpdate drives the room frame by frame. However the window closes, also after a
 * failed sign-in, its handler shuts the room and then calls onReturn if one was given.
 */
#include "screens/chat/FriendChatSceneScript.h"

#include "engine/World.h"
#include "scenes/FriendChat.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::FriendChat;

SCENE_SCRIPT(FriendChatSceneScript);

void FriendChatSceneScript::OnInitialize() {
    constexpr ChatLog::Elements Log = {
        .view = ScrRect_Log_ScrollView,
        .content = Node_Viewport_Content,
        .lines = {{CHAT_LINE_ELEMENTS(Mine, ), CHAT_LINE_ELEMENTS(Theirs, _1), {}, {}, {}, {}, {}, {Node_Content_Unread}}},
    };
    room = std::make_shared<ChatRoom>(*this, Log, ChatInput::Elements CHAT_INPUT_ELEMENTS);
    window = std::make_shared<DialogPartsBase>(*this, Canvas_uiFriendChat, 0, Btn_ChatColumn_BtnReturn);
}

void FriendChatSceneScript::Open(const std::string& roomName, std::function<void()> onReturn) {
    room->Enter(roomName);
    window->Open();
    // Must be set before the sign-in starts, so that a refusal that comes at once already finds
    // it.
    window->WhenClosed(this, [this, onReturn = std::move(onReturn)] {
        room->SetOpen(false);
        if (onReturn) onReturn();
    });
    room->SetOpen(true);
    room->skyledge.Initialize(this, [this](bool isSignedIn) {
        if (!isSignedIn) window->Close();
    });
}

void FriendChatSceneScript::OnUpdate() { room->Update(GetWorld().deltaTime); }

}  // namespace Orvane
