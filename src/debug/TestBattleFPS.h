// Tells in the corner how many frames a second the player sees, which one it is, and since when: ./run --fps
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

// On the object of a text.
class GetTime : public ComponentOf<GetTime> {
public:
    static std::string ToText(double seconds);  // "1.02:03:04.5000000": a day, two hours …

protected:
    void OnStart() override;
    void Update() override;
    Schedule WhenToRun() const override { return {.update = Order::Scripts}; }

private:
    double startTime = 0;
};

}  // namespace Orvane
