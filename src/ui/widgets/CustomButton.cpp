/*
 * Turns pointer events into press events for listeners, then lets the control react. Down starts a
 * press that reports its end once, whether by release, leaving or EndPress.
 */
#include "ui/widgets/CustomButton.h"

namespace Orvane {

template <class Control>
void PressControl<Control>::OnPointer(PointerEvent& event) {
    switch (event.kind) {
        case PointerKind::Down:
            onPress(PressEvent::Down);
            Control::OnPointer(event);
            isPress = validEvent = true;
            break;
        case PointerKind::Up: EndPress(); break;
        case PointerKind::Exit:
            Control::OnPointer(event);
            // If the press may go on outside, both flags stay and a click still counts.
            if (!validEvent || !callEventOnPointerExit) break;
            EndPress();
            validEvent = false;
            break;
        case PointerKind::Click:
            if (!std::exchange(validEvent, false)) break;
            // Cleared before the listeners run, since one of them may set it to keep the click
            // from the control.
            ignoresCurrentClick = false;
            onPress(this->IsInteractable() ? PressEvent::Click : PressEvent::DisableClick);
            if (!std::exchange(ignoresCurrentClick, false)) Control::OnPointer(event);
            break;
        default: Control::OnPointer(event);
    }
}

template <class Control>
void PressControl<Control>::EndPress() {
    if (!std::exchange(isPress, false)) return;
    this->pressed = false;
    onPress(PressEvent::Up);
}

// The template's bodies are in this file, so each control that uses it needs a line here.
template class PressControl<Button>;
template class PressControl<Toggle>;

}  // namespace Orvane
