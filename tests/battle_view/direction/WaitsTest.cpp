/*
 * Checks that a container of waits finishes only in an Update made after its durations have run
 * out and its callbacks were called or dropped, and that a single wait ends itself at its time
 * limit.
 */
#include "battle_view/direction/Waits.h"

namespace Orvane::Battle {
namespace {

TEST(Waits, EndAllBeforeTheStepGoesOn) {
    WaitContainer waits;
    EXPECT_FALSE(waits.isFinished);
    EXPECT_TRUE(waits.Update(0.1f)) << "nothing to wait for";
    waits.Clear();
    waits.Add(DurationWait(0.25f));
    const auto callback = waits.AddCallback("title");
    EXPECT_FALSE(waits.Update(0.2f));
    // 0.2 + 0.2 is already past the duration of 0.25, so here only the uncalled callback holds the
    // container.
    EXPECT_FALSE(waits.Update(0.2f));
    callback();
    callback();
    EXPECT_FALSE(waits.isFinished) << "only an update tells";
    EXPECT_TRUE(waits.Update(0));
}

// A HUD that never kept the callback can't hold the battle.
TEST(Waits, ADroppedCallbackCountsAsCalled) {
    WaitContainer waits;
    auto callback = waits.AddCallback("banner");
    auto kept = callback;
    callback = {};
    EXPECT_FALSE(waits.Update(0));
    kept = {};
    EXPECT_TRUE(waits.Update(0));
}

TEST(Waits, TimeOutSaysSo) {
    Wait wait("never", [](float) { return false; }, 120);
    // 119 + 1 reaches the limit of 120 exactly, and that is enough.
    EXPECT_FALSE(wait.Update(119));
    EXPECT_TRUE(wait.Update(1));
    EXPECT_TRUE(wait.isTimeOut);
}

}  // namespace
}  // namespace Orvane::Battle
