// A scene that lends parts to a screen, which decides when they are open and when they hear of touches.
#pragma once

#include "core/Global.h"
#include "core/SceneController.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

template <class Screen, uint32_t ScreenId>
class LendingScene : public UISceneBase, public IUsingDetail {
public:
    virtual UIPartsBase* GetParts(typename Screen::Parts part) const = 0;

    void DeliverUIEvents(UIEventManagement events) override {
        Screen* screen = FindScreen();
        for (UIEvent& event : events)
            if (screen && screen->DeliverUIEvent(event)) eventDistributor.Distribute(event);
    }
    bool RequestOpenDetail(std::function<void()> openDetail) override {
        Screen* screen = FindScreen();
        return !screen || screen->RequestOpenDetail(std::move(openDetail));
    }
    void ClosedDetail() override {
        if (Screen* screen = FindScreen()) screen->ClosedDetail();
    }

protected:
    static Screen* FindScreen() { return Global::sceneController().FindSceneBase<Screen>(ScreenId); }  // none while it is not there
};

}  // namespace Orvane
