/*
 * Runs effects read from short texts and checks where they are, when they report a hit and when
 * they are gone. The fixture hangs each one on a root at the origin. Tests hold it through a Ref,
 * which turns empty once the effect has ended and so can be asked safely after the last frames.
 */
#include "engine/ui/Effect.h"

#include "Stage.h"

namespace Orvane {
namespace {

struct RunningEffects : testing::Test {
    World world;
    SceneObject& root = world.OpenScene("One").AddRoot("Root");
    RunningEffect& Add(std::string_view text) {
        return root.AddChild("effect").Add<RunningEffect>(ReadEffects(text).begin()->second, false);
    }
};

TEST_F(RunningEffects, FliesToItsTargetAndBurnsOutThere) {
    const Ref<RunningEffect> shot = &Add("shot flies 0.2\n  spark 0.1..0.3 rate 50, for 0.2\n");
    int arrivals = 0;
    shot->Fly({8, 0, 0}, shot.Get(), [&] { ++arrivals; });
    world.Frame(0.1f);
    EXPECT_NEAR(4, shot->GetSceneObject()->GetPosition().x, 0.01f);
    EXPECT_EQ(0, arrivals);
    // 0.21 seconds exceed the flight of 0.2; the sparks, which live up to 0.3, keep the effect a
    // while longer.
    world.Frame(0.11f);
    EXPECT_EQ(1, arrivals);
    ASSERT_TRUE(shot) << "its tail is still to be seen";
    EXPECT_EQ(8, shot->GetSceneObject()->GetPosition().x);
    for (int i = 0; i < 8; ++i) world.Frame(0.1f);
    EXPECT_FALSE(shot);
    EXPECT_EQ(1, arrivals);
}

TEST_F(RunningEffects, HitsBeforeItsFlightEndsAndTremblesMeanwhile) {
    const Ref<RunningEffect> shot = &Add("shot flies 0.4, hits 0.15, trembles 0.1\n  glow 1\n");
    int hits = 0;
    shot->Fly({8, 0, 0}, shot.Get(), [&] { ++hits; });
    world.Frame(0.1f);
    EXPECT_EQ(0, hits);
    const SceneObject& glow = *shot->GetSceneObject()->GetChildren().front();
    const Vector3 before = glow.GetLocalPosition();
    world.Frame(0.1f);
    EXPECT_EQ(1, hits);
    // After 0.2 of 0.4 seconds it is halfway, though the hit came at 0.15.
    EXPECT_NEAR(4, shot->GetSceneObject()->GetPosition().x, 0.01f) << "it flies on";
    EXPECT_NE(before, glow.GetLocalPosition());
    // Trembling by 0.1 along two axes at once makes about 0.141.
    EXPECT_LE(glow.GetLocalPosition().Length(), 0.15f);
    for (int i = 0; i < 20; ++i) world.Frame(0.1f);
    EXPECT_FALSE(shot);
    EXPECT_EQ(1, hits);
}

TEST_F(RunningEffects, StaysOnAMirroredNodeAsOnAnyOther) {
    SceneObject& figure = root.AddChild("figure");
    figure.SetLocalScale({-2, 2, 1});
    figure.AddChild("head").SetLocalPosition({1, 3, 0});
    RunningEffect& effect = Add("crown on head at 0.5 1\n  glow 1\n");
    effect.Follow(figure);
    world.Frame(0.01f);
    // The head is at (1 * -2, 3 * 2) = (-2, 6), and the offset 0.5, 1 is mirrored and scaled
    // likewise to (-1, 2).
    EXPECT_EQ(Vector3(-3, 8, 0), effect.GetSceneObject()->GetPosition());
}

}  // namespace
}  // namespace Orvane
