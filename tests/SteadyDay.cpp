// Each test begins on the same day and in the same time zone, whenever, wherever and after whatever others it runs: what is
// open, and which flags fly, follows the calendar; how a battle goes, the local clock.
// ORVANE_DAY=9 takes the ninth day after it instead, ORVANE_ZONE=EST5 that zone.
#include <gtest/gtest.h>

#include "InZone.h"
#include "engine/Clock.h"

namespace Orvane {
namespace {

class SteadyDay : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        constexpr int64_t Wednesday = 1798632000, Day = 86400;  // 30 December 2026, noon
        const char *later = std::getenv("ORVANE_DAY"), *zone = std::getenv("ORVANE_ZONE");
        InZone::MoveTo(zone ? zone : "UTC0");
        Clock::Run();
        Clock::BeginAt(Wednesday + (later ? std::atoll(later) : 0) * Day);
    }
};

const bool isListening = [] {
    testing::UnitTest::GetInstance()->listeners().Append(new SteadyDay);
    return true;
}();

}  // namespace
}  // namespace Orvane
