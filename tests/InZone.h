// As long as this lives, the device stands in another time zone.
#pragma once

#include <cstdlib>
#include <ctime>
#include <string>

namespace Orvane {

class InZone {
public:
    explicit InZone(const char* zone) { MoveTo(zone); }
    ~InZone() { MoveTo(before.c_str()); }
    InZone(const InZone&) = delete;

    static void MoveTo(const char* zone) {
        ::setenv("TZ", zone, 1);
        ::tzset();
    }

private:
    std::string before = std::getenv("TZ");  // all tests begin in one: SteadyDay.cpp
};

}  // namespace Orvane
