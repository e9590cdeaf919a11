/*
 * Runs a world frame by frame and reads what the counter and the clock beside it show. Both go by
 * real time, so the threefold speed of the game must not change them.
 */
#include "debug/TestBattleFPS.h"

#include "engine/World.h"
#include "engine/ui/Graphics.h"

using namespace Orvane;

TEST(TestBattleFPS, CountsFrames) {
    World world;
    SceneObject& object = world.GetLastingScene().AddRoot("FPS");
    object.Add<TestBattleFPS>();
    world.timeScale = 3;
    // 1/32 has an exact binary form, so forty of them add up without rounding. The clock shows 39
    // of them: it does not count the first frame.
    for (int i = 0; i < 40; ++i) world.Frame(1 / 32.f);
    EXPECT_EQ(object.GetBelow<TextGraphic>()->GetText(), "FPS: 32");
    EXPECT_EQ(object.GetBelow<GetTime>()->GetSceneObject()->Get<TextGraphic>()->GetText(),
              std::to_string(world.frameCount) + "\n" + GetTime::ToText(39 / 32.0));
    EXPECT_EQ(GetTime::ToText(61), "00:01:01");
    // 93784.5 seconds are 1 day, 2 hours, 3 minutes and 4.5 seconds. Days and the seven decimals
    // are written only when there are any.
    EXPECT_EQ(GetTime::ToText(93784.5), "1.02:03:04.5000000");
}
