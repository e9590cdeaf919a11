// Scales a story's background, measured by the pictures below it, until it covers the whole screen.
#pragma once

#include "engine/SceneObject.h"

namespace Orvane {

class ScenarioBgManeger : public ComponentOf<ScenarioBgManeger> {
public:
    // Which part is seen of what does not fit: 0.5 its middle, 0 its left or lower end.
    float horizontalSide = 0.5f, verticalSide = 0.1f;
    float scale = 1;

protected:
    void OnStart() override;
    void LateUpdate() override;
    Schedule WhenToRun() const override { return {.lateUpdate = Order::Layout}; }

private:
    Vector3 localPosition, localScale;
    Vector2 sizeDelta, covered;
};

}  // namespace Orvane
