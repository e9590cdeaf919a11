// A room as a screen shows it: what was said there, where the player writes, and the line to the service.
#pragma once

#include "screens/chat/ChatInput.h"
#include "screens/chat/ChatLog.h"
#include "screens/chat/ChatSkyledgeInterface.h"

namespace Orvane {

class ChatRoom : public Object {
public:
    ChatRoom(UISceneBase& scene, const ChatLog::Elements& logElements, const ChatInput::Elements& inputElements);

    void Enter(const std::string& name);  // nothing is left of the one before
    void Update(float deltaTime);
    void SetOpen(bool isOpen);
    void Release();  // with the screen

    ChatSkyledgeInterface skyledge;
    ChatLog log;
    ChatRoomType countedAs = ChatRoomType::None;  // among the player's achievements
    bool isReadingKept = true;                    // whoever is no longer a member must not say what they have read

private:
    void Recognise(const std::vector<ChatMessage>& messages);  // of the player's own

    ChatInput input;
};

}  // namespace Orvane
