/*
 * Moves the clock by hand and checks that Pump tells components they were asleep after a large
 * jump, forwards or backwards, but not after five seconds.
 */
#include "engine/Window.h"

#include <gtest/gtest.h>

#include "engine/Clock.h"
#include "engine/World.h"

using namespace Orvane;

TEST(Window, TellsWhoeverHasSleptWithTheMachine) {
    struct Sleeper : Component {
        void OnPause(bool paused) override { wakings += !paused; }
        int wakings = 0;
    };
    Window window{{.width = 100, .height = 100, .hidden = true}};
    World world;
    const auto& sleeper = world.OpenScene("Home").AddRoot("Bed").Add<Sleeper>();
    // The second number is the running total of wakings, so the final 0 seconds must leave it at
    // 2.
    for (const auto& [seconds, wakings] : {std::pair(0, 0), {5, 0}, {3600, 1}, {-3600, 2}, {0, 2}}) {
        Clock::Advance(seconds);
        window.Pump(world);
        EXPECT_EQ(sleeper.wakings, wakings) << "after " << seconds;
    }
}
