#include "engine/Clock.h"

#include <ctime>

namespace Orvane::Clock {

namespace {

std::optional<int64_t> stoppedAt;  // milliseconds

template <class Source>
int64_t Milliseconds() {
    return std::chrono::duration_cast<std::chrono::milliseconds>(Source::now().time_since_epoch()).count();
}

}  // namespace

int64_t UnixMilliseconds() { return stoppedAt ? *stoppedAt : Milliseconds<std::chrono::system_clock>(); }

int64_t LocalOffset(int64_t unixSeconds) {
    std::time_t time = std::time_t(unixSeconds);
    std::tm local{};
    return localtime_r(&time, &local) ? local.tm_gmtoff : 0;
}

double RealSeconds() { return double(stoppedAt ? *stoppedAt : Milliseconds<std::chrono::steady_clock>()) / 1000; }

void StopAt(int64_t unixSeconds) { stoppedAt = unixSeconds * 1000; }
void Advance(double seconds) { stoppedAt = UnixMilliseconds() + int64_t(std::llround(seconds * 1000)); }
void Run() { stoppedAt.reset(); }

}  // namespace Orvane::Clock
