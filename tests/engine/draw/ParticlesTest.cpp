/*
 * Runs a particle emitter in small steps and counts the quads a painted world yields, from the
 * first burst until it runs dry and is started again.
 */
#include "engine/ui/Particles.h"

#include "engine/World.h"
#include "engine/draw/Batches.h"

using namespace Orvane;

TEST(Particles, ComeAndGo) {
    World world;
    SceneObject& root = world.OpenScene("One").AddRoot("Root");
    root.Add<Canvas>();
    auto& sparks = root.AddChild("Sparks").Add<Particles>();
    sparks.loops = false;
    sparks.burst = 5;
    sparks.rate = 10;
    sparks.lifetime = {0.5f, 0.5f};
    sparks.Play();
    // Four corners make one particle. The margin of 0.01 keeps rounding from adding a step, so
    // 0.35 takes seven steps.
    auto count = [&](float seconds) {
        for (float passed = 0; passed < seconds - 0.01f; passed += 0.05f) sparks.Simulate(0.05f);
        Batches drawn;
        drawn.Begin({1280, 720});
        PaintWorld(world, drawn, {1280, 720});
        return drawn.GetBatches().empty() ? 0 : int(drawn.GetBatches()[0].corners.size() / 4);
    };
    EXPECT_EQ(count(0), 0) << "they come out of nothing";
    EXPECT_EQ(count(0.05f), 5);
    // After 0.4 seconds in all, rate 10 has added four to the burst of five.
    EXPECT_EQ(count(0.35f), 9);
    EXPECT_EQ(count(0.2f), 5);  // those of the burst are gone
    EXPECT_TRUE(sparks.IsPlaying());
    EXPECT_GT(count(0.5f), 0);
    EXPECT_FALSE(sparks.IsPlaying());
    EXPECT_EQ(count(0.5f), 0);
    sparks.Play();
    sparks.SetEnabled(false);
    sparks.SetEnabled(true);
    EXPECT_EQ(count(0.05f), 5) << "what was shown anew begins anew";
}
