/*
 * Measures each drag from where it was pressed and reports its direction as soon as it passes a
 * range.
 */
#include "ui/widgets/Swipe.h"

namespace Orvane {

bool Swipe::Takes(PointerKind kind) const {
    return kind == PointerKind::BeginDrag || kind == PointerKind::Drag || kind == PointerKind::EndDrag;
}

void Swipe::OnPointer(PointerEvent& event) {
    if (event.kind != PointerKind::Drag) {
        isDrag = event.kind == PointerKind::BeginDrag;
        return;
    }
    if (!isDrag) return;
    const Vector2 way = event.position - event.pressPosition;
    const bool across = std::abs(way.x) > horizontalRange, along = std::abs(way.y) > verticalRange;
    // Cleared first, so that a drag reports once. If both ranges are passed in the same event,
    // both directions go out: (60, 70) gives Right and then Up.
    if (across || along) isDrag = false;
    if (across) action(way.x < 0 ? SwipeType::Left : SwipeType::Right);
    if (along) action(way.y > 0 ? SwipeType::Up : SwipeType::Down);
}

}  // namespace Orvane
