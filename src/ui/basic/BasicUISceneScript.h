// The scene that covers all others: the fade between screens, and the blocks shown while something waits.
#pragma once

#include "ui/basic/ScreenBlockController.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {

class Image;

class BasicUISceneScript : public UISceneBase {
public:
    static BasicUISceneScript* Instance();  // none before its scene is there

    SceneObject* GetParentObject() const;
    UIElementObject GetFadeObject() const;
    static void SetGround(const Image* ground);  // what the fade shows; none: it is black, and covers all

    ScreenBlockController connectingController, loadingController;

protected:
    void OnInitialize() override;
};

}  // namespace Orvane
