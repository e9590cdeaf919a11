/*
 * Gives wall time and steady time, both replaced by one fixed time while the clock is stopped.
 */
#include "engine/Clock.h"

#include <atomic>
#include <ctime>

namespace Orvane::Clock {

namespace {

// In milliseconds. The sample game's server asks from its own thread.
constexpr int64_t Running = std::numeric_limits<int64_t>::min();
// `ahead` shifts the wall clock only.
std::atomic<int64_t> stoppedAt = Running, ahead = 0;

template <class Source>
int64_t Milliseconds() {
    return std::chrono::duration_cast<std::chrono::milliseconds>(Source::now().time_since_epoch()).count();
}

}  // namespace

int64_t UnixMilliseconds() {
    // Read once: another thread may call `Run` between the test and the use.
    const int64_t time = stoppedAt;
    return time != Running ? time : Milliseconds<std::chrono::system_clock>() + ahead;
}

int64_t LocalOffset(int64_t unixSeconds) {
    std::time_t time = std::time_t(unixSeconds);
    std::tm local{};
    return localtime_r(&time, &local) ? local.tm_gmtoff : 0;
}

double RealSeconds() {
    const int64_t time = stoppedAt;
    return double(time != Running ? time : Milliseconds<std::chrono::steady_clock>()) / 1000;
}

void StopAt(int64_t unixSeconds) { stoppedAt = unixSeconds * 1000; }
// On a running clock this also stops it, at now plus `seconds`.
void Advance(double seconds) { stoppedAt = UnixMilliseconds() + int64_t(std::llround(seconds * 1000)); }
void Run() { stoppedAt = Running; }
// While the clock is stopped, this shows only after `Run`.
void BeginAt(int64_t unixSeconds) { ahead = unixSeconds * 1000 - Milliseconds<std::chrono::system_clock>(); }

}  // namespace Orvane::Clock
