#include "engine/Log.h"

using namespace Orvane;

TEST(Log, PendingSpeaksOnce) {
    static int moons = 0;  // another one when the test is repeated
    const std::string what = "opens moon " + std::to_string(++moons);
    TakeLog();
    Pending(what);
    Pending(what);
    EXPECT_EQ(TakeLog(), std::vector<std::string>{"Pending: " + what});
}
