// The back key acts on what was opened last: that element's screen gets a `BackKey` event when the key is let go.
// A screen puts its way back there. What lies over screens holds the key for as long as it is open, as every dialog
// and every part with a back key does by itself:
//
//     std::shared_ptr<void> backKey = Global::inputBackKeyController().Hold(GetElement(Btn_Window_Close));    // while it is kept
//
// A main screen that comes lies below all that still holds the key.
//
// A running tutorial has the key before all screens, but not before what holds it. A hold without an element lets
// nothing act that was there before, and no screen that comes meanwhile.
#pragma once

#include "ui/element/UIElementObject.h"
#include "ui/event/EventSystemController.h"

namespace Orvane {

class InputBackKeyController : public Component {
public:
    std::shared_ptr<void> Hold(std::optional<UIElementObject> target = {});

    void Add(const UIElementObject& target);  // on top, also when it is there already
    // For what comes back after something that lay over it: below all holds that have come since the place was taken.
    int TakePlace() const;
    bool IsCovered(int place) const;  // something that has come since holds the key
    void Add(const UIElementObject& target, int place);
    void Remove(const UIElementObject& target);
    void RemoveAll() { entries.clear(); }

protected:
    void Update() override;
    Schedule WhenToRun() const override { return {.update = Order::Managers - 1}; }

private:
    struct Entry {
        std::optional<UIElementObject> target;
        int hold = 0;  // its number; none: a screen's
    };
    std::vector<Entry> entries;
    int lastHold = 0;
    TouchExclusiveControl touch;
    bool isHeld = false;
};

// The elements that one screen has put there. They go with it.
class BackKeyElementRegister {
public:
    BackKeyElementRegister() = default;
    BackKeyElementRegister(const BackKeyElementRegister&) = delete;
    ~BackKeyElementRegister() { RemoveAll(); }

    void Add(const UIElementObject& element);
    void Remove(const UIElementObject& element);
    void RemoveAll();

private:
    std::vector<UIElementObject> elements;
};

}  // namespace Orvane
