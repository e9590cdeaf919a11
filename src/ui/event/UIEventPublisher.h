// Turns what an element's control tells into UI events, and answers the player with animations and sounds.
//
// Animation groups of controls:  "Push" answers a button, "Press", "Release" and "Decide" a custom one, "On"
// and "Off" a toggle; "Wait" and "Disabled" show whether a custom control can be used.
#pragma once

#include "engine/ui/Input.h"
#include "ui/element/UIElementObject.h"

namespace Orvane {

class UIEventPublisher : public Object {
public:
    // None for elements that raise no events.
    static std::unique_ptr<UIEventPublisher> Create(const UIElementObject& element);

    static constexpr UIEventType DefaultActiveEvents = UIEventType(4054);
    UIEventType activeEvents = DefaultActiveEvents;  // the kinds that it may raise
    bool muted = false;                              // a toggle is being set by code

    virtual void Update() {}
    void Release() { EndLife(); }  // hears nothing any more

protected:
    explicit UIEventPublisher(const UIElementObject& element) : element(element) {}

    void EnqueueEvent(UIEventType eventType, float value = 0);
    void PlayAnim(std::string_view name, std::function<void()> onFinished = {});
    void StopAnim(std::string_view name, bool isEnd = true);
    void OnChangeInteractable(bool isInteractable);
    void PlayClickSound(bool isToggle);
    void PlayTriggerSound(PointerKind kind);
    double Now() const;  // in game time

    UIElementObject element;
};

}  // namespace Orvane
