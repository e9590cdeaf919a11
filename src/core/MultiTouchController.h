// Whether several fingers count.
#pragma once

namespace Orvane {

class MultiTouchController {
public:
    void Reset();
};

}  // namespace Orvane
