// Keeps a panel inside the part of the screen that no notch or corner hides; while a mask covers the
// margins, inside the largest 16:9 rectangle there. Stands on the root panel of a canvas.
#pragma once

#include "engine/SceneObject.h"

namespace Orvane {

class SafeArea : public ComponentOf<SafeArea> {
public:
    bool scaleMode = false;  // without a mask, shrinks what stands in it too

    // The 16:9 part of an area of the screen.
    static Rect FitScreenRatio(Rect area, Vector2 screen);

protected:
    void OnCreate() override { Fit(); }
    void OnStart() override { Fit(); }
    void LateUpdate() override;
    Schedule WhenToRun() const override { return {.lateUpdate = Order::Layout - 1}; }  // masks come and go until then

private:
    void Fit();
    bool isMasked = false;
};

}  // namespace Orvane
