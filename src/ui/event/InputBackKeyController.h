// The back key acts on what was opened last. Whatever can be closed with it puts an element on this stack
// while it is open, and that element's screen gets a `BackKey` event when the key is let go.
#pragma once

#include "ui/element/UIElementObject.h"
#include "ui/event/EventSystemController.h"

namespace Orvane {

class InputBackKeyController : public Component {
public:
    void Add(const UIElementObject& target);  // on top, also when it is there already
    void Remove(const UIElementObject& target) { std::erase(backKeys, target); }
    void RemoveAll() { backKeys.clear(); }

protected:
    void Update() override;
    Schedule WhenToRun() const override { return {.update = Order::Managers - 1}; }

private:
    std::vector<UIElementObject> backKeys;
    TouchExclusiveControl touch;
    bool isHeld = false;
};

// The elements that one screen or dialog has put there. They go with it.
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
