// A scene that stays open over the screens outside battles and decides by itself where it is seen: the
// header, the global menu, the bottom menu.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

class UICommonSceneBase : public UISceneBase {
public:
    using Callback = std::function<void()>;

    // Each takes the scene id of the screen that is entered or left.
    virtual bool IsActive(uint32_t sceneId) const = 0;
    virtual bool IsOpen(uint32_t sceneId) const = 0;
    virtual bool IsClose(uint32_t sceneId) const = 0;
    virtual void Open(uint32_t sceneId, Callback onOpened) = 0;
    virtual void Close(uint32_t sceneId, Callback onClosed) = 0;
    virtual void Release() = 0;
    virtual void Destroy() = 0;

    void SetActive(bool active) { GetSceneObject()->SetActive(active); }
};

}  // namespace Orvane
