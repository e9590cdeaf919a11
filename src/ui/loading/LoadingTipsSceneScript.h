// Shown while the screen changes: a tip, and how far the change has come.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

class LoadingTipsSceneScript : public UISceneBase {
protected:
    void OnInitialize() override;
    void OnUpdate() override;

private:
    float progress = 0;  // never goes back
    bool hasSeenChange = false;
};

}  // namespace Orvane
