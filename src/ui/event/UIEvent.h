// What a screen hears of its elements: one record for each press, change, swipe or back key.
#pragma once

#include "ui/element/UIElementData.h"

namespace Orvane {

class UIElementObject;

enum class UIEventType : uint32_t {
    None = 0,
    Disable = 1,  // on an element that cannot be used now; only together with others
    On = 2,
    Off = 4,
    OnAnimationEnd = 8,  // of a click
    PressLong = 16,
    PressRepeat = 32,
    PressExit = 64,  // the end of a long or repeated press, also by leaving the element
    SwipeUp = 128,
    SwipeDown = 256,
    SwipeVertical = 384,
    SwipeLeft = 512,
    SwipeRight = 1024,
    SwipeHorizontal = 1536,
    SwipeAll = 1920,
    OnValueChanged = 2048,
    DisableOn = 3,
    DisablePressLong = 17,
    DisablePressExit = 65,
    BackKey = 0x40000000,
};
constexpr UIEventType operator|(UIEventType a, UIEventType b) { return UIEventType(uint32_t(a) | uint32_t(b)); }
constexpr UIEventType operator&(UIEventType a, UIEventType b) { return UIEventType(uint32_t(a) & uint32_t(b)); }
constexpr UIEventType operator~(UIEventType a) { return UIEventType(~uint32_t(a)); }

struct UIEvent {
    static constexpr int DefaultLifeTimeFrame = 15;

    UIEvent(const UIElementObject& element, UIEventType eventType, float value = 0);

    uint64_t uniqueId;
    int index;   // of the copy
    float time;  // of the game
    UIEventType eventType;
    float value;            // of a slider
    bool received = false;  // whoever acts on an event marks it
    int lifeTimeFrame = DefaultLifeTimeFrame;

    uint32_t GetSceneId() const { return UIElement::Utility::ParseSceneId(uniqueId); }
    UIElement::Key GetElementKey() const { return {uniqueId, index}; }
    std::string ToString() const;
};

// The events that wait for one screen. Those that nobody marks are offered again, in up to 15 frames.
// Copies share one list.
class UIEventManagement {
public:
    // All of them, marked as they are visited:  for (UIEvent& event : events) …
    class Iterator {
    public:
        Iterator(const UIEventManagement& events, int at) : events(events), at(at) {}
        UIEvent& operator*() const;
        Iterator& operator++() {
            ++at;
            return *this;
        }
        bool operator!=(const Iterator&) const { return at < events.Count(); }

    private:
        const UIEventManagement& events;
        int at;
    };
    Iterator begin() const { return {*this, 0}; }
    Iterator end() const { return {*this, Count()}; }

    int Count() const { return int(list->size()); }
    UIEvent* Get(int index) const;  // does not mark it
    std::shared_ptr<UIEvent> Pop(int index = 0);  // takes one out; none when there is none

private:
    friend class UIEventController;
    void Age();

    std::shared_ptr<std::vector<std::shared_ptr<UIEvent>>> list = std::make_shared<std::vector<std::shared_ptr<UIEvent>>>();
};

}  // namespace Orvane
