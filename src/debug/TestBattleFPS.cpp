/*
 * Puts two lines of text on a canvas of their own: the frame rate, and below it the frame's number
 * with the time since the second line started. TestBattleFPS builds both and refreshes the first
 * about twice a second, while GetTime rewrites the text on its own object at each update.
 */
#include "debug/TestBattleFPS.h"

#include "core/Format.h"
#include "engine/World.h"
#include "engine/ui/Graphics.h"

namespace Orvane {

// Anchor and pivot are the top left corner, so a negative y leads down from the top edge.
static TextGraphic& AddLine(SceneObject& canvas, float y) {
    SceneObject& place = canvas.AddChild("Text");
    place.Place([y](Placement& where) {
        where.hasRect = true;
        where.anchorMin = where.anchorMax = where.pivot = {0, 1};
        where.position = {10, y};
        where.sizeDelta = {240, 30};
    });
    auto& label = place.Add<PlainText>();
    label.size = 20;
    label.outline = 2;
    label.align = Align::Left;
    label.verticalAlign = VerticalAlign::Top;
    label.catchesTouches = false;
    return label;
}

void TestBattleFPS::OnCreate() {
    SceneObject& canvas = GetSceneObject()->AddChild("FPS");
    canvas.Add<Canvas>().order = 30000;  // over everything
    text = &AddLine(canvas, -140);
    AddLine(canvas, -170).GetSceneObject()->Add<GetTime>();
}

void TestBattleFPS::Update() {
    ++frameCount;
    const double now = GetWorld().unscaledTime, passed = now - since;
    if (passed < 0.5 || !text) return;
    // The count starts again as it is read: 31 frames in 0.516 s show as 60.
    text->SetText("FPS: " + std::to_string(std::lround(std::exchange(frameCount, 0) / passed)));
    since = now;
}

// Rounds to ticks of 100 ns before splitting, so that carries come out right: 59.99999999 becomes
// "00:01:00". The fraction appears only if there is one: 3661.25 gives "01:01:01.2500000".
std::string GetTime::ToText(double seconds) {
    constexpr int64_t Second = 10'000'000, Day = 86400;
    const int64_t ticks = std::llround(seconds * Second), whole = ticks / Second, part = ticks % Second;
    std::string text = whole >= Day ? std::to_string(whole / Day) + "." : "";
    text += Format("{0:00}:{1:00}:{2:00}", {whole / 3600 % 24, whole / 60 % 60, whole % 60});
    return part ? text + Format(".{0:0000000}", {part}) : text;
}

void GetTime::OnStart() { startTime = GetWorld().unscaledTime; }

void GetTime::Update() {
    if (auto* text = GetSceneObject()->Get<TextGraphic>())
        text->SetText(std::to_string(GetWorld().frameCount) + "\n" + ToText(GetWorld().unscaledTime - startTime));
}

}  // namespace Orvane
