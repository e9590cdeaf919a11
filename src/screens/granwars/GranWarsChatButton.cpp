/*
 * Opens a team's chat from a button and keeps a mark on it for unread messages of others. Show
 * sets the room and asks for news, and the answer sets the mark. Open passes through the screen's
 * request for a detail and gives it back when the chat ends.
 */
#include "screens/granwars/GranWarsChatButton.h"

#include "chat/SkyledgeChatController.h"
#include "screens/chat/ChatSceneScript.h"

namespace Orvane {

GranWarsChatButton::GranWarsChatButton(PagedScreenBase& screen, UISceneBase& scene, uint64_t button, uint64_t mark)
    : screen(screen), scene(scene), button(button), mark(mark) {
    scene.eventDistributor.AddClick(button, this, [this](int) { Open(); });
}

void GranWarsChatButton::Show(const std::string& newRoom) {
    scene.GetElement(button).SetActive(true);
    // Only another room clears the mark at once; for the same room it stays until the answer
    // comes.
    if (std::exchange(room, newRoom) != newRoom) scene.GetElement(mark).SetActive(false);
    LookForNews();  // there may be some since the last time
}

// What the war itself tells there is seen on the map.
void GranWarsChatButton::LookForNews() {
    auto show = [this, asked = room](const std::vector<ChatMessage>* messages, DateTime) {
        // The room may have changed while the question was under way, so an answer for the old one
        // is dropped. Without messages the mark stays as it was.
        if (!messages || asked != room) return;
        auto isNews = [own = GetOwnUserNo()](const ChatMessage& message) {
            return message.type != ChatMessageType::GranWarsSystem && message.userNo != own;
        };
        scene.GetElement(mark).SetActive(std::ranges::any_of(*messages, isNews));
    };
    SkyledgeChatController::Instance().GetMessageOneTime(room, this, SkyledgeChatController::OnMessages(show),
                                                         SkyledgeChatController::UnreadMessageOnly);
}

void GranWarsChatButton::Open() {
    // Set at the touch, before the screen lets the chat open.
    isInChat = true;
    screen.RequestOpenDetail([this] {
        ChatSceneScript::Open({.type = ChatType::GvGChat, .room = room}, screen.sceneId, this, [this](ChatEnd) {
            isInChat = false;
            scene.GetElement(mark).SetActive(false);
            screen.ClosedDetail();
        });
    });
}

}  // namespace Orvane
