/*
 * Checks which button a tap reaches and which finger paths count as a click. The tests pass finger
 * events through a Stage, which also runs the frames, and then look at what the onClick handlers
 * recorded. In the first test the scene grows from step to step, so later expectations depend on
 * the objects that earlier steps left behind.
 */
#include "engine/ui/Stage.h"

using namespace Orvane;

TEST(Input, ATapClicksTheTopmostButtonThatCanBeTouched) {
    Stage stage;
    std::string clicked;
    auto button = [&](SceneObject& parent, std::string name, Rect area) -> SceneObject& {
        SceneObject& object = stage.Put(parent, name, area);
        object.Add<Button>().onClick.Add(Owner::Nobody(), [&clicked, name] { clicked += name; });
        return object;
    };
    auto tap = [&](Vector2 position) {
        stage.Tap(position);
        return std::exchange(clicked, {});
    };
    SceneObject& below = button(stage.canvas, "a", {100, 100, 200, 200});
    SceneObject& above = button(stage.canvas, "b", {200, 100, 200, 200});
    // "a" spans 100 to 300 across and "b" 200 to 400, so 250 lies in both and the one added later
    // gets the tap.
    EXPECT_EQ(tap({150, 150}), "a");
    EXPECT_EQ(tap({250, 150}), "b");
    EXPECT_EQ(tap({50, 150}), "");

    above.Add<CanvasGroup>().blocksTouches = false;
    EXPECT_EQ(tap({250, 150}), "a") << "touches go through a group that does not block them";
    above.Get<CanvasGroup>()->blocksTouches = true;
    above.Get<CanvasGroup>()->alpha = 0;
    EXPECT_EQ(tap({250, 150}), "a") << "and through what cannot be seen";
    below.Add<CanvasGroup>().interactable = false;
    EXPECT_EQ(tap({150, 150}), "");
    below.Get<CanvasGroup>()->Destroy();

    SceneObject& window = stage.Put(stage.canvas, "Window", {100, 100, 50, 50});
    window.Add<RectMask>();
    button(window, "c", {0, 0, 100, 100});
    EXPECT_EQ(tap({120, 120}), "c");
    // "c" reaches to 200 on the canvas but its window ends at 150, so a tap at 170 falls through
    // to "a".
    EXPECT_EQ(tap({170, 120}), "a") << "masked parts are not there";

    button(stage.canvas, "e", {600, 300, 20, 20});
    EXPECT_EQ(tap({635, 310}), "e") << "a small one is easy to hit";
    button(stage.canvas, "f", {630, 300, 50, 50});
    // 635 is 15 beyond the right edge of "e" but inside "f", which begins at 630.
    EXPECT_EQ(tap({635, 310}), "f");

    SceneObject& lower = stage.root.AddChild("Lower");
    lower.Add<Canvas>().order = -1;
    stage.Frame();
    button(lower, "d", {0, 0, 1280, 720});
    EXPECT_EQ(tap({150, 250}), "a");
    EXPECT_EQ(tap({600, 600}), "d");
}

TEST(Input, AClickNeedsPressAndReleaseOnOneButton) {
    Stage stage;
    int clicks = 0;
    stage.Put(stage.canvas, "Button", {0, 0, 100, 100}).Add<Button>().onClick.Add(Owner::Nobody(), [&] { ++clicks; });
    stage.Drag({{50, 50}, {150, 50}});
    EXPECT_EQ(clicks, 0);
    stage.Drag({{50, 50}, {150, 50}, {50, 60}});
    EXPECT_EQ(clicks, 1) << "coming back counts";
    // The finger stays down, so that the pause comes between press and release.
    stage.Drag({{50, 50}}, false);
    stage.world.Pause(true);
    stage.input.FingerUp(0, {50, 50});
    stage.Frame();
    EXPECT_EQ(clicks, 1) << "nobody who is called away presses anything by that";
}
