#include "debug/TestBattleFPS.h"

#include "engine/World.h"
#include "engine/ui/Graphics.h"

namespace Orvane {

void TestBattleFPS::OnCreate() {
    SceneObject& canvas = GetSceneObject()->AddChild("FPS");
    canvas.Add<Canvas>().order = 30000;  // over everything
    SceneObject& place = canvas.AddChild("Text");
    place.Place([](Placement& where) {
        where.hasRect = true;
        where.anchorMin = where.anchorMax = where.pivot = {0, 1};
        where.position = {10, -140};
        where.sizeDelta = {120, 30};
    });
    auto& label = place.Add<PlainText>();
    label.size = 20;
    label.outline = 2;
    label.align = Align::Left;
    label.catchesTouches = false;
    text = &label;
}

void TestBattleFPS::Update() {
    ++frameCount;
    const double now = GetWorld().unscaledTime, passed = now - since;
    if (passed < 0.5 || !text) return;
    text->SetText("FPS: " + std::to_string(std::lround(std::exchange(frameCount, 0) / passed)));
    since = now;
}

}  // namespace Orvane
