// Tells in the corner how many frames a second the player sees: ./run --fps
#pragma once

#include "engine/SceneObject.h"

namespace Orvane {

class TextGraphic;

class TestBattleFPS : public ComponentOf<TestBattleFPS> {
protected:
    void OnCreate() override;
    void Update() override;
    Schedule WhenToRun() const override { return {.update = Order::Scripts}; }

private:
    Ref<TextGraphic> text;
    int frameCount = 0;
    double since = 0;
};

}  // namespace Orvane
