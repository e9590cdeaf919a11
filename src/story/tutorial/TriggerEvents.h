// What the tutorial waits for: that the player uses a control, that a battle comes to a point, that a screen tells of
// something. A row of `TutorialTrigger` says which, and for how long.
#pragma once

#include "engine/Object.h"
#include "tables/Tutorial.h"

namespace Orvane::Tutorial {

class EventBase : public Object {
public:
    explicit EventBase(const TUTORIALTRIGGER& row) : row(row) {}

    const TUTORIALTRIGGER row;
    bool isFinished = false;

    virtual void Setup() {}
    virtual void OnSignal() {}  // somebody has told what the row is about
    void Update();
    void FinishEvent();  // once

protected:
    virtual bool IsDone() { return true; }  // once a frame
    virtual void Finish() {}

private:
    float time = 0;
};

std::shared_ptr<EventBase> CreateEventTrigger(int32_t triggerId);  // none: there is nothing to wait for

}  // namespace Orvane::Tutorial
