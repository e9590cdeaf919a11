// All tests begin on the same day, whenever they run: what is open, and which flags fly, follows the calendar.
// ORVANE_DAY=9 takes the ninth day after it instead.
#include <gtest/gtest.h>

#include "engine/Clock.h"

namespace Orvane {
namespace {

struct SteadyDay : testing::Environment {
    void SetUp() override {
        constexpr int64_t Wednesday = 1798632000, Day = 86400;  // 30 December 2026, noon
        const char* later = std::getenv("ORVANE_DAY");
        Clock::BeginAt(Wednesday + (later ? std::atoll(later) : 0) * Day);
    }
};
[[maybe_unused]] const auto* steadyDay = testing::AddGlobalTestEnvironment(new SteadyDay);

}  // namespace
}  // namespace Orvane
