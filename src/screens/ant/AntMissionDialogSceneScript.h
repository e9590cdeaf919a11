// The missions of the courses, over their top screen (scene 255). Those that have been accomplished since it was last open are stamped.
#pragma once

#include "screens/home/MissionDialog.h"
#include "screens/icons/IconDialogScene.h"

namespace Orvane {

class AntMissionDialog : public MissionDialog {
public:
    explicit AntMissionDialog(UISceneBase& scene);

protected:
    void OnOpen() override;
};

class AntMissionDialogSceneScript : public IconDialogScene<AntMissionDialog> {
public:
    // Loads it when it is not there. `onClosed` comes also when it cannot be shown.
    template <std::derived_from<IUsingDetail> Host>
    static void OpenAntMissionDialog(Host* parentScene, std::function<void()> onClosed = {}) {
        Open({parentScene, parentScene}, {parentScene}, std::move(onClosed));
    }

protected:
    void OnUpdate() override;

private:
    static void Open(IconBase::DetailHost parentScene, Owner owner, std::function<void()> onClosed);
};

}  // namespace Orvane
