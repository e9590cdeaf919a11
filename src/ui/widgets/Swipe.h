// Turns a drag into one of four directions, once it has gone far enough.
#pragma once

#include "engine/Event.h"
#include "engine/ui/Input.h"

namespace Orvane {

class Swipe : public ComponentOf<Swipe>, public PointerHandler {
public:
    enum class SwipeType { Up, Down, Left, Right };
    float horizontalRange = 50, verticalRange = 50;  // pixels
    Event<SwipeType> action;

    bool Takes(PointerKind kind) const override;
    void OnPointer(PointerEvent& event) override;

private:
    bool isDrag = false;  // and not yet a swipe
};

}  // namespace Orvane
