// What others do while the player looks at the map of a fight: every five seconds all of it is shown at once, the
// greatest blow to the other side as a staging of its own.
//
//     live.Open(data.chatRoomID());
//     live.onStrike = [this](const GranWarsSystemMessageData& strike, std::function<void()> onShown) { … };
#pragma once

#include "core/DateTime.h"
#include "screens/granwars/GranWarsFightUIData.h"
#include "screens/granwars/GranWarsSystemMessage.h"

namespace Orvane {

struct ChatMessage;

class GranWarsRealTimeUpdate : public Object {
public:
    explicit GranWarsRealTimeUpdate(GranWarsFightUIData& data) : data(data) {}

    void Open(const std::string& room);  // from now on
    void Close();
    void Update(float deltaTime);

    std::function<void(const GranWarsSystemMessageData& strike, std::function<void()> onShown)> onStrike;
    std::function<void(const std::string& text)> onNews;  // in words

private:
    void Attach();
    void Take(const ChatMessage& message);
    void Show();
    void Apply(const GranWarsSystemMessageData& message);

    GranWarsFightUIData& data;
    std::string roomId;
    int listener = 0;
    DateTime start;
    float time = 0;
    bool isPaused = false;  // while a strike is shown
    std::vector<GranWarsSystemMessageData> waiting;  // one for each person, in the order in which they were first met
};

}  // namespace Orvane
