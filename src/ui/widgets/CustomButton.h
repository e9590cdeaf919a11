// Buttons and toggles that tell what a press does to them, so that one listener can give them their looks,
// sounds and events.
#pragma once

#include "engine/ui/Controls.h"

namespace Orvane {

enum class PressEvent {
    Click,  // of a toggle, before it changes
    Down,
    Up,  // also when the finger leaves the control, which ends the press
    DisableClick,
    OnActive,
    OnDisable,
};

template <class Control>
class PressControl : public Control {
public:
    Event<PressEvent> onPress;
    bool callEventOnPointerExit = true;  // else the press goes on outside

    void IgnoresCurrentClick() { ignoresCurrentClick = true; }  // for listeners of `Click`
    void EndPress();                                            // as if the finger had been lifted

    void OnPointer(PointerEvent& event) override;

protected:
    void OnInteractableChanged() override { onPress(this->interactable ? PressEvent::OnActive : PressEvent::OnDisable); }

private:
    bool isPress = false;
    bool validEvent = false;  // a click may still follow
    bool ignoresCurrentClick = false;
};

class CustomButton : public ComponentOf<CustomButton, PressControl<Button>> {
public:
    enum class LongPress {
        None,
        Keep,     // the press goes on and ends with the finger
        Oneshot,  // ends at once
    } longPressStatus = LongPress::None;
    bool suppressesExclusionControlOnClickAnimation = false;  // others may be pressed while it answers
};

class CustomToggle : public ComponentOf<CustomToggle, PressControl<Toggle>> {};

}  // namespace Orvane
