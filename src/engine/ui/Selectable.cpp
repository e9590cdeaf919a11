/*
 * Keeps whether a control is held down and may be used, and lets a button call `onClick` when it
 * is clicked.
 */
#include "engine/ui/Controls.h"
#include "engine/ui/Graphics.h"

namespace Orvane {

bool Selectable::IsInteractable() const { return interactable && CombineGroups(*GetSceneObject()).interactable; }

void Selectable::SetInteractable(bool value) {
    if (std::exchange(interactable, value) != value) OnInteractableChanged();
}

bool Selectable::Takes(PointerKind kind) const {
    using enum PointerKind;
    return kind == Enter || kind == Exit || kind == Down || kind == Up || kind == Click;
}

void Selectable::OnPointer(PointerEvent& event) {
    if (event.kind == PointerKind::Down) pressed = true;
    if (event.kind == PointerKind::Up) pressed = false;
}

void Button::OnPointer(PointerEvent& event) {
    // `pressed` is kept here even while the button is not interactable; only the click asks.
    Selectable::OnPointer(event);
    if (event.kind == PointerKind::Click && IsInteractable()) onClick();
}

}  // namespace Orvane
