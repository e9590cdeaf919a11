// The device's clocks. Game time stands in the world.
#pragma once

#include "engine/Std.h"

namespace Orvane::Clock {

int64_t UnixMilliseconds();
inline int64_t UnixSeconds() { return UnixMilliseconds() / 1000; }
int64_t LocalOffset(int64_t unixSeconds);  // how far the device's zone is ahead of UTC at that time, in seconds
double RealSeconds();                      // runs through pauses and never jumps

// For tests: from here on, time passes by `Advance` alone, until it runs again.
void StopAt(int64_t unixSeconds);
void Advance(double seconds);
void Run();
void BeginAt(int64_t unixSeconds);  // it runs from there

}  // namespace Orvane::Clock
