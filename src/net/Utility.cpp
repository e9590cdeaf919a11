#include "net/Utility.h"

#include "core/MathUtility.h"
#include "core/Singleton.h"
#include "engine/Clock.h"

namespace Orvane::WebNetwork::Utility {

namespace {

struct ServerClock : Singleton<ServerClock> {
    int64_t offset = 0;  // seconds ahead of the device's
};

}  // namespace

void SetServerTime(int64_t serverTime) {
    ServerClock::Instance().offset = WrappingSubtract(serverTime, Clock::UnixSeconds());
}

DateTime NowServerDateTime() { return {WrappingAdd(Clock::UnixSeconds(), ServerClock::Instance().offset)}; }

}  // namespace Orvane::WebNetwork::Utility
