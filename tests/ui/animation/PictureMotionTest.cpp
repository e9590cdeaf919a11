/*
 * Checks two components that move the part of a picture shown by a RawImage, through its uv
 * rectangle.
 */
#include "ui/animation/PictureMotion.h"

#include "engine/World.h"

using namespace Orvane;

TEST(PictureMotion, ShowsItsPartOfThePicture) {
    World world;
    SceneObject& object = world.OpenScene("One").AddRoot("Picture");
    auto& image = object.Add<RawImage>();
    auto& sheet = object.Add<SpritSheet>();
    sheet.Columns = sheet.Rows = 2;
    std::string seen;
    auto watch = [&] {
        for (int i = 0; i < 6; ++i) {
            world.Frame(0.1001f);
            // Parts are half a picture wide and high, so doubling the corner gives column and row:
            // {0.5, 0} is "10", the last part, where the sheet stays.
            seen += " " + std::to_string(int(image.uv.x * 2)) + std::to_string(int(image.uv.y * 2));
        }
    };
    watch();
    EXPECT_EQ(seen, " 01 11 00 10 10 10");
    EXPECT_EQ(image.uv.Size(), Vector2(0.5f, 0.5f));
    sheet.SetEnabled(false);

    auto& scroll = object.Add<UVscroll>();
    scroll.lifeTime = 0.3f;
    scroll.scrollSpeed = {5, -1};
    for (int i = 0; i < 5; ++i) world.Frame(0.1f);
    // Movement ends after 0.3 seconds of the 0.5. Across that is 5 * 0.3 = 1.5, wrapped to 0.5,
    // and down it is -0.3, wrapped to 0.7.
    EXPECT_NEAR(image.uv.x, 0.5f, 0.001f);
    EXPECT_NEAR(image.uv.y, 0.7f, 0.001f);
    EXPECT_EQ(image.uv.Size(), Vector2(1, 1));
}
