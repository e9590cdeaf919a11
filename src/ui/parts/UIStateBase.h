// One mode of a screen that a multi-part controller runs. The screen owns it.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

class UIStateBase : public Object {
public:
    explicit UIStateBase(UISceneBase& parentScene) : parentScene(&parentScene) {}

    std::vector<uint32_t> requiredSubSceneIds;  // loaded before it begins

    virtual void OnBegin() {}         // its parts begin to open
    virtual void OnStartRunning() {}  // they are open, and input is on
    virtual void Update(float /*deltaTime*/) {}
    virtual void OnEnd() {}
    virtual bool OnUIEvent(UIEvent&) { return false; }  // true: its parts need not hear of it
    virtual void OnBackEvent() {}

protected:
    Ref<UISceneBase> parentScene;
};

// For the value that means no state.
class UIStateNull : public UIStateBase {
public:
    using UIStateBase::UIStateBase;
    bool OnUIEvent(UIEvent&) override { return true; }
};

}  // namespace Orvane
