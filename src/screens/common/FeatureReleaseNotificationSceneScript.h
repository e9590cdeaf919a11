// Tells the player what has become available: one line after another, each until a touch.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

class FeatureReleaseNotificationSceneScript : public UISceneBase {
public:
    // `onFinished` runs when the last one has been read, at once when there is none.
    static void ShowMessage(Owner owner, std::function<void()> onFinished, std::vector<std::string> messages);
    void SetActiveBackImage(bool isActive);
    void OnPressScreen();

protected:
    void OnInitialize() override;
    void OnUpdate() override;

private:
    enum class State { None, Wait, Show, Update, Hide };
    void Finished();

    State state = State::None;
    std::deque<std::string> messages;
    std::vector<std::function<void()>> onNoticeFinished;
};

}  // namespace Orvane
