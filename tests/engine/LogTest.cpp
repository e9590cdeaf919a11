#include "engine/Log.h"

using namespace Orvane;

TEST(Log, PendingSpeaksOnce) {
    TakeLog();
    Pending("opens the moon");
    Pending("opens the moon");
    EXPECT_EQ(TakeLog(), std::vector<std::string>{"Pending: opens the moon"});
}
