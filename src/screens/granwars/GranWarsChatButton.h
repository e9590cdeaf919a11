// The way to a war team's chat, in the lobby and on the map alike. A mark tells that somebody has spoken there.
#pragma once

#include "ui/parts/PagedScreen.h"

namespace Orvane {

class GranWarsChatButton : public Object {
public:
    GranWarsChatButton(PagedScreenBase& screen, UISceneBase& scene, uint64_t button, uint64_t mark);

    void Show(const std::string& newRoom);
    bool IsInChat() const { return isInChat; }

private:
    void LookForNews();
    void Open();

    PagedScreenBase& screen;
    UISceneBase& scene;
    const uint64_t button, mark;
    std::string room;
    bool isInChat = false;
};

}  // namespace Orvane
