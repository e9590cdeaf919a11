/*
 * Draws small scenes in a hidden window and compares single pixels of the result, written as six
 * hex digits. The fixture owns window, world and camera; the tests place colored squares, and each
 * At call pumps one frame before it reads, so whatever was changed just before is already in the
 * picture. At the origin's depth a unit is 10 pixels, and the origin lies at 50, 50. The last test
 * needs no window and checks the projection by numbers alone.
 */
#include "engine/ui/Camera.h"

#include "engine/Window.h"
#include "engine/World.h"
#include "engine/draw/GlPainter.h"
#include "engine/ui/Graphics.h"
#include "engine/ui/Lens.h"

using namespace Orvane;

// What turns gray here is blue: red's gray lies midway between two steps, and cards round that as they like.
static constexpr Color Red{1, 0, 0, 1}, Green{0, 1, 0, 1}, Blue{0, 0, 1, 1};

// A camera 10 before the origin on a screen of 100 by 100 pixels, which shows 10 units at the origin's depth.
struct CameraTest : testing::Test {
    Window window{{.width = 100, .height = 100, .hidden = true, .realTime = false}};
    World world;
    Scene& scene = world.OpenScene("One");
    Camera& camera = scene.AddRoot("Camera").Add<Camera>();

    void SetUp() override {
        camera.orthographic = false;
        // Half the height seen at distance 10 is 10 * 0.5 = 5 units, which gives the 10 units over
        // 100 pixels that the pixel positions below rely on.
        camera.fieldOfView = 2 * std::atan(0.5f) / Degree;
        camera.GetSceneObject()->SetLocalPosition({0, 0, -10});
    }
    // A square, its side 2 units.
    WorldGroup& AddThing(Vector3 position, Color color) {
        SceneObject& object = scene.AddRoot("Thing");
        object.SetLocalPosition(position);
        AddSquare(object, color);
        return object.Add<WorldGroup>();
    }
    static SpriteRenderer& AddSquare(SceneObject& object, Color color) {
        static const auto white = std::make_shared<Sprite>(
            Sprite{"white", std::make_shared<Texture>(2, 2, std::vector<uint8_t>(16, 255)), {0, 0, 2, 2}, {}, {0.5f, 0.5f}, 1});
        auto& square = object.AddChild("Square").Add<SpriteRenderer>();
        square.sprite = white;
        square.color = color;
        return square;
    }
    std::string At(int x, int y) {
        EXPECT_TRUE(window.Pump(world));
        const auto pixels = static_cast<GlPainter&>(window.GetPainter()).ReadPixels();
        // Rows are stored from the top while y counts from the bottom, three bytes to a pixel:
        // At(50, 80) reads row 19, byte (1900 + 50) * 3 = 5850.
        const uint8_t* pixel = &pixels[size_t((99 - y) * 100 + x) * 3];
        std::array<char, 8> text{};
        std::snprintf(text.data(), text.size(), "%02x%02x%02x", pixel[0], pixel[1], pixel[2]);
        return text.data();
    }
};

TEST_F(CameraTest, DrawsByLayerThenByDistanceThenByRank) {
    WorldGroup& near = AddThing({0, 0, 0}, Red);
    WorldGroup& far = AddThing({0, 0, 1}, Green);
    EXPECT_EQ(At(50, 50), "ff0000");
    // The higher rank wins although its square stands a unit farther away.
    near.rank = 1, far.rank = 2;
    EXPECT_EQ(At(50, 50), "00ff00");
    WorldGroup& effect = AddThing({0, 0, 5}, Blue);
    EXPECT_EQ(At(50, 50), "00ff00");
    effect.layer = WorldGroup::UsualLayer + 1;
    EXPECT_EQ(At(50, 50), "0000ff");
    // The mask keeps every layer but that of the effect, so the square beneath shows again.
    camera.layers = ~(1u << effect.layer);
    EXPECT_EQ(At(50, 50), "00ff00");
}

TEST_F(CameraTest, KeepsAThingTogetherAtTheDepthOfItsRoot) {
    WorldGroup& fighter = AddThing({0, 0, 0}, Red);
    SpriteRenderer& arm = AddSquare(*fighter.GetSceneObject(), Green);
    arm.order = -1;
    // The arm's own depth of 3 is behind the blue square at 2, yet it is drawn with its root at 0.
    // Its order of -1 puts it under the red body where both overlap, from x 50 to 60.
    arm.GetSceneObject()->SetLocalPosition({1, 0, 3});
    AddThing({1, 0, 2}, Blue);
    EXPECT_EQ(At(55, 50), "ff0000");
    EXPECT_EQ(At(69, 50), "00ff00");  // 2 units of 10 pixels to the right, as large as at the root
    EXPECT_EQ(At(71, 50), "000000");
    // Seen at its own distance of 13, a unit is only 100 / 13 = 7.7 pixels, so the arm ends near x
    // 65 and 69 is dark.
    fighter.isFlat = false;
    EXPECT_EQ(At(69, 50), "000000");
}

TEST_F(CameraTest, LaysItsVeilOverAllButWhatIsBeforeIt) {
    WorldGroup& excluded = AddThing({-1, 0, 0}, Red);
    AddThing({1, 0, -1}, Green);
    // A layer above the usual one is drawn after the veil and stays visible.
    AddThing({0, 3, 0}, Blue).layer = WorldGroup::UsualLayer + 1;
    camera.veil.color = {0, 0, 0, 1};
    excluded.isBeforeVeil = true;
    EXPECT_EQ(At(45, 50), "ff0000");
    EXPECT_EQ(At(60, 50), "000000");
    EXPECT_EQ(At(50, 80), "0000ff");
    // x 60 lies about 0.1 of the picture's width from the middle and is uncovered. x 68 stays
    // black although the green square, nearer at distance 9, reaches to about 72.
    camera.veil.look = std::make_shared<Look>(Look{"Hole", {{"circle", {0.1f, 0, 0.05f, 0}}}, nullptr});
    EXPECT_EQ(At(60, 50), "00ff00");
    EXPECT_EQ(At(68, 50), "000000");
}

TEST_F(CameraTest, StaysInItsPartOfTheScreen) {
    AddThing({0, 0, 0}, Blue).GetSceneObject()->SetLocalScale({10, 10, 1});
    // The part covers y 25 to 75, so 20 is outside and 30 inside, though the square is large
    // enough to fill it.
    camera.viewport = {0, 0.25f, 1, 0.5f};
    EXPECT_EQ(At(50, 20), "000000");
    EXPECT_EQ(At(50, 30), "0000ff");
    camera.filter = {1, 1, 1, 1};
    // Hex 1c is 28 of 255, about 0.11 of full blue.
    EXPECT_EQ(At(50, 30), "1c1c1c");
}

TEST_F(CameraTest, WorksOnItsFinishedPictureWhereTheCardIsQuick) {
    AddThing({0, 0, 0}, Blue);
    auto& painter = static_cast<GlPainter&>(window.GetPainter());
    SetLens(camera, "curve", {1, 1, 1, 0});
    SetLens(camera, "edges", {1, 0, 0, 0});
    painter.drawsLuxury = false;
    EXPECT_EQ(At(50, 50), "0000ff");
    painter.drawsLuxury = true;
    EXPECT_EQ(At(50, 50) + At(20, 50), "1c1c1c000000");
    camera.viewport = {0, 0, 0.5f, 1};
    // This square is far wider than the left half, so black at x 60 shows that the picture is cut
    // off at the edge of its part.
    AddThing({0, 0, 0}, Blue).GetSceneObject()->SetLocalScale({10, 10, 1});
    EXPECT_EQ(At(25, 50) + At(60, 50), "1c1c1c000000") << "its own part alone";
    camera.viewport = {0, 0, 1, 1};

    for (const char* value : {"curve", "edges"}) ResetLens(camera, value);
    EXPECT_FALSE(GetLens(camera)) << "no picture is made for nothing";
    EXPECT_EQ(At(50, 50), "0000ff");
}

TEST_F(CameraTest, LightsSpreadInItsLens) {
    static_cast<GlPainter&>(window.GetPainter()).drawsLuxury = true;
    AddThing({0, 0, 0}, {1, 1, 1, 1});
    struct {
        const char* value;
        std::array<float, 4> amount;
        // The white square ends at x 60, so both points are dark until light spreads beyond it.
        // Each value is reset in the loop, or the next case would not start from black.
        int x, y;  // which was dark
    } const cases[] = {{"bloom", {2, 0.1f, 0, 0}, 64, 50}, {"shafts", {0.5f, 0.5f, 2, 0}, 66, 50}};
    for (const auto& [value, amount, x, y] : cases) {
        EXPECT_EQ(At(x, y), "000000");
        SetLens(camera, value, amount);
        EXPECT_NE(At(x, y), "000000") << value;
        ResetLens(camera, value);
    }
    WorldGroup& sun = AddThing({0, 3.5f, 0}, {1, 1, 1, 1});
    sun.GetSceneObject()->SetLocalScale({3, 3, 1});
    // The sun's middle is 3.5 units above the origin, at pixel 50 + 35 = 85, which is the 0.85
    // given here.
    SetLens(camera, "flare", {0.5f, 0.85f, 1, 0});
    EXPECT_NE(At(50, 26), "000000") << "opposite the sun";
    sun.GetSceneObject()->SetActive(false);
    EXPECT_EQ(At(50, 26), "000000") << "somebody stands before it";
    ResetLens(camera, "flare");
    SetLens(camera, "blur", {0.5f, 0.5f, 0.1f, 0.1f});
    EXPECT_EQ(At(62, 50), "000000");
    // With blur alone x 62 stays dark, two pixels beyond the square; light reaches it once samples
    // is set too.
    SetLens(camera, "samples", {8, 1, 0, 0});
    EXPECT_NE(At(62, 50), "000000") << "it runs outwards";
}

TEST(Camera, ShowsPointsWhereTheScreenDoes) {
    World world;
    Camera& camera = world.OpenScene("One").AddRoot("Camera").Add<Camera>();
    camera.orthographic = false;
    camera.fieldOfView = 2 * std::atan(0.5f) / Degree;
    camera.GetSceneObject()->SetLocalPosition({0, 2, 30});
    // Turned about, the camera looks from z 30 towards smaller z, so a point at x 4 appears left
    // of the middle.
    camera.GetSceneObject()->SetLocalRotation(Quaternion::FromEuler({0, 180, 0}));
    struct {
        Vector2 screen;
        float zoom;
        Vector2 shown;
    } const cases[] = {{{1280, 720}, 1, {352, 360}}, {{960, 720}, 0.75f, {264, 360}}, {{2400, 1080}, 1, {768, 540}}};
    for (const auto& [screen, zoom, shown] : cases) {
        GetScreen(world).size = screen;
        camera.zoom = zoom;
        const Vector3 place = camera.Project({4, 2, 20});
        EXPECT_NEAR(place.x, shown.x, 0.01f);
        EXPECT_NEAR(place.y, shown.y, 0.01f);
        EXPECT_NEAR(place.z, 10, 0.001f);
    }
    // This point is behind the camera, which a negative depth tells.
    EXPECT_LT(camera.Project({0, 2, 31}).z, 0);
    // The point 5 before the camera is moved to the depth of the second one, 10 away.
    EXPECT_NEAR(camera.GetDistance(camera.Flatten({4, 2, 25}, {0, 0, 20})), 10, 0.001f);
}
