// Whether several fingers count. A screen that changes this resets it when it goes.
#pragma once

namespace Orvane {

class MultiTouchController {
public:
    void Allow() { SetEnabled(true); }
    void Disallow() { SetEnabled(false); }
    void Reset() { SetEnabled(false); }

private:
    static void SetEnabled(bool enabled);
};

}  // namespace Orvane
