// A button that goes on while it is held, ever quicker:
//
//     hold.Start([this](int steps) { return Add(steps); });  // when a long press begins; it goes on for as long as the answer is true
//     hold.Stop();                                            // when it ends
//     hold.Update(GetWorld().deltaTime);                      // in each frame
#pragma once

#include "engine/Std.h"

namespace Orvane {

class HoldToRepeat {
public:
    struct Pace {
        std::array<float, 3> interval;  // seconds from one step to the next: slow, faster, fastest
        std::array<float, 2> lasts;     // and for how long it stays slow, and faster
        float afterFirst;               // at least so many seconds until the second step
    };
    static constexpr Pace Usual{{0.13f, 0.07f, 0.03f}, {1.2f, 0.8f}, 0};

    explicit HoldToRepeat(Pace pace = Usual) : pace(pace) {}

    void Start(std::function<bool(int steps)> newStep);  // the first one comes with the next frame
    void Stop() { step = nullptr; }
    void Update(float deltaTime);  // a long frame takes several steps at once
    bool IsHeld() const { return step != nullptr; }

private:
    Pace pace;
    std::function<bool(int steps)> step;
    size_t speed = 0;
    float toNextStep = 0, toNextSpeed = 0, rest = 0;
};

}  // namespace Orvane
