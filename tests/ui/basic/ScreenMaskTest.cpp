/*
 * Checks that the screen mask covers the margins around a 16:9 picture, and that panels and tweens
 * follow the room that is left. The ScreenMasks fixture opens a world with one bare canvas; its
 * tests first add a ScreenMask to a scene, then switch it by static calls and ask the world for
 * its state. SetScreen runs a frame itself, so positions and anchors can be read right after it.
 * The last test starts a client through Play instead, and sees a reset to the title clear what was
 * switched before.
 */
#include "ui/basic/ScreenMask.h"

#include "Play.h"
#include "core/Global.h"
#include "core/Singleton.h"
#include "core/TransitionController.h"
#include "engine/World.h"
#include "engine/ui/Graphics.h"
#include "tables/Scenes.h"
#include "ui/animation/TweenPosition.h"
#include "ui/basic/SafeArea.h"
#include "ui/event/EventSystemController.h"
#include "ui/event/MultiTouchController.h"

using namespace Orvane;

namespace {

struct ScreenMasks : testing::Test {
    ManagerStore client;
    World& world = Singleton<World>::Instance();
    SceneObject& canvas = world.OpenScene("One").AddRoot("Canvas");

    void SetScreen(Vector2 size, Rect safeArea) {
        GetScreen(world).size = size;
        GetScreen(world).safeArea = safeArea;
        world.Frame(0);
    }
    static Rect GetAnchors(const SceneObject& object) {
        const Placement& place = object.GetPlacement();
        return {place.anchorMin.x, place.anchorMin.y, place.anchorMax.x - place.anchorMin.x, place.anchorMax.y - place.anchorMin.y};
    }
};

}  // namespace

TEST_F(ScreenMasks, CoverWhatLiesBesideThePicture) {
    canvas.Add<ScreenMask>();
    struct {
        Vector2 screen;
        Rect safeArea;
        std::string bars;  // their centres in pixels of the screen
    } const cases[] = {
        {{1920, 1080}, {0, 0, 1920, 1080}, ""},
        {{2400, 1080}, {0, 0, 2400, 1080}, "0,540 2400,540 "},            // 240 wide margins, bars of 480
        {{1280, 960}, {0, 0, 1280, 960}, "640,968 640,-8 "},              // 120 high margins, bars of 256
        {{2400, 1080}, {480, 0, 1920, 1080}, "240,540 "},                 // a notch on one side
    };
    for (const auto& one : cases) {
        SetScreen(one.screen, one.safeArea);
        ScreenMask::ScreenMaskOnEB();
        EXPECT_TRUE(ScreenMask::IsOn(world));
        std::string bars;
        // The canvas starts without children, so child 0 is what the mask has made. One mask
        // serves all cases, so bars without a margin to cover must be inactive. With the notch the
        // picture fills 480 to 2400, and one bar from 0 to 480 has its centre at 240.
        for (const SceneObject* bar : canvas.GetChildren()[0]->GetChildren())
            if (bar->IsActive())
                bars += std::to_string(std::lround(bar->GetPosition().x)) + "," + std::to_string(std::lround(bar->GetPosition().y)) + " ";
        EXPECT_EQ(bars, one.bars) << one.screen.x << " x " << one.screen.y;
        ScreenMask::ScreenMaskOffNext();  // another staging's
        EXPECT_TRUE(ScreenMask::IsOn(world));
        ScreenMask::ScreenMaskOffEB();
        EXPECT_FALSE(ScreenMask::IsOn(world) || canvas.GetChildren()[0]->IsActive());
    }
}

TEST_F(ScreenMasks, CoverTheNextOneAfterARestart) {
    canvas.Add<ScreenMask>();
    ScreenMask::ScreenMaskOnEB();
    ScreenMask::ScreenMaskRest(true);
    EXPECT_FALSE(ScreenMask::IsOn(world));
    ScreenMask::ScreenMaskOnEB();
    EXPECT_TRUE(ScreenMask::IsOn(world));
}

TEST_F(ScreenMasks, PanelsAndTweensKeepToThePicture) {
    world.OpenScene("Mask").AddRoot("Mask").Add<ScreenMask>();
    canvas.Add<Canvas>();
    SetScreen({2400, 1080}, {100, 0, 2200, 1080});
    SceneObject& panel = canvas.AddChild("Panel");
    panel.Add<SafeArea>();
    EXPECT_NEAR(GetAnchors(panel).x, 100 / 2400.f, 0.00001f);
    EXPECT_NEAR(GetAnchors(panel).width, 2200 / 2400.f, 0.00001f);

    SceneObject& button = panel.AddChild("Button");
    button.Place([](Placement& place) { place.anchorMin = place.anchorMax = {1, 0.5f}; });
    auto& tween = button.Add<TweenPosition>();
    tween.style = TweenSettings::Style::Loop;
    tween.PlayForward();
    // The scale is 1080 / 720 = 1.5 and the panel 2200 / 1.5 = 1466.7 units wide; half of what
    // exceeds 1280 is 93.3.
    EXPECT_NEAR(button.GetLocalPosition().x, (2200 / 1.5f - 1280) / 2, 0.01f);  // as far as the panel's edge has moved

    ScreenMask::ScreenMaskOnEB();
    world.Frame(0);
    // The panel now keeps to the picture, not to the wider safe area: 240 / 2400 = 0.1 and 1920 /
    // 2400 = 0.8. That is 1280 units again, so the button's shift is gone.
    EXPECT_NEAR(GetAnchors(panel).x, 0.1f, 0.00001f);
    EXPECT_NEAR(GetAnchors(panel).width, 0.8f, 0.00001f);
    EXPECT_EQ(button.GetLocalPosition().x, 0);
    ScreenMask::ScreenMaskOff();
    for (int i = 0; i < 9; ++i) world.Frame(0);
    EXPECT_GT(button.GetLocalPosition().x, 50);

    SetScreen({1200, 675}, {50, 0, 1100, 675});  // a window that has become narrower
    world.Frame(0);
    // The shift can be negative: the panel has 1173.3 units, and (1173.3 - 1280) / 2 = -53.3.
    EXPECT_NEAR(button.GetLocalPosition().x, (1280 * 1100 / 1200.f - 1280) / 2, 0.01f);
}

TEST(Reset, OnTheWayToTheTitleTheClientStartsAnew) {
    Play play({"Blank"});
    World& world = play.client->world;
    ScreenMask::ScreenMaskOnEB();
    EXPECT_TRUE(ScreenMask::IsOn(world));
    Global::multiTouchController().Allow();
    EventSystemController::Instance().FixedEnabled(false, "Tutorial");
    Global::transitionController().ResetScene(SCENES::Title);
    play.IsAt(SCENES::Title);
    // Polled, since input may come back some frames after the title is reached.
    EXPECT_TRUE(play.Until([] { return EventSystemController::Instance().Enabled(); }));
    EXPECT_FALSE(ScreenMask::IsOn(world));
    EXPECT_FALSE(world.FindComponent<PointerSystem>()->multiTouch);
}
