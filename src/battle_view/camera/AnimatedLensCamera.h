// A camera whose lens follows the size of the object that carries it, so that a motion can open it: z is the width that it
// sees in degrees, x and y are how near and how far.
#pragma once

#include "engine/ui/Camera.h"

namespace Orvane::Battle {

class AnimatedLensCamera : public ComponentOf<AnimatedLensCamera> {
public:
    bool nearFarEdit = false;  // the two below hold instead
    float nearClip = 0.1f, farClip = 10000;

protected:
    void OnCreate() override;
    void Update() override;
    Schedule WhenToRun() const override { return {.update = Order::Scripts}; }

private:
    Ref<Camera> renderCamera;  // its own, or the first below it
};

}  // namespace Orvane::Battle
