// The sibling of a tween that takes no time: it sets one property of its object and is done. Whoever
// enables one has it act in the next frame.
#pragma once

#include "engine/Event.h"
#include "engine/SceneObject.h"

namespace Orvane {

class UIChanger : public Component {
public:
    UIChanger() { SetEnabled(false); }
    UIChanger(const UIChanger& other) : Component(other), changeGroup(other.changeGroup) {}

    std::string changeGroup;
    Event<> onFinished;  // told each time

    void Execute();  // at once

protected:
    virtual void Change() = 0;
    void OnStart() override { Execute(); }
    void Update() override { Execute(); }
    Orvane::Schedule WhenToRun() const override { return {.update = Order::Tweens}; }

private:
    bool telling = false;
};

}  // namespace Orvane
