// Tells the player what has become available: one line after another, each until a touch.
#pragma once

#include "ui/parts/DialogScene.h"

namespace Orvane {

class FeatureReleaseNotificationSceneScript : public UISceneBase {
public:
    // `onFinished` runs when the last one has been read, at once when there is none.
    static void ShowMessage(Owner owner, std::function<void()> onFinished, std::vector<std::string> messages);
    void SetActiveBackImage(bool isActive);

protected:
    void OnInitialize() override;

private:
    void ShowNext();

    std::shared_ptr<DialogPartsBase> line;
    std::deque<std::string> messages;
    std::vector<std::function<void()>> onNoticeFinished;
};

}  // namespace Orvane
