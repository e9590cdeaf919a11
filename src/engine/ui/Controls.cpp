/*
 * Turns pointer events into presses, switches and values, and shows these through marks and
 * anchors. A control first lets Selectable note whether it is pressed, then acts only while it and
 * the groups above it allow. A new value is brought into its range, shown, and only then told, so
 * a listener finds the control in its new state. Toggles of one group keep each other in check
 * through the list that they join on enabling.
 */
#include "engine/ui/Controls.h"

#include "engine/World.h"
#include "engine/ui/Graphics.h"

namespace Orvane {

bool Selectable::IsInteractable() const { return interactable && GetSceneObject() && CombineGroups(*GetSceneObject()).interactable; }

// The hook answers only to the control's own flag; a change in a group above does not call it.
void Selectable::SetInteractable(bool value) {
    if (std::exchange(interactable, value) != value) OnInteractableChanged();
}

// Rests on the order in which PointerKind lists its kinds: all up to Click are taken.
bool Selectable::Takes(PointerKind kind) const { return kind <= PointerKind::Click; }

void Selectable::OnPointer(PointerEvent& event) {
    if (event.kind == PointerKind::Down) pressed = true;
    if (event.kind == PointerKind::Up) pressed = false;
}

void Button::OnPointer(PointerEvent& event) {
    Selectable::OnPointer(event);
    if (event.kind == PointerKind::Click && IsInteractable()) onClick();
}

void Toggle::OnPointer(PointerEvent& event) {
    Selectable::OnPointer(event);
    if (event.kind == PointerKind::Click && IsInteractable()) SetOn(!isOn);
}

void Toggle::Change(bool on, bool tells) {
    if (isOn == on) return;
    // The last toggle that is on can't be turned off while it is active, unless the group allows
    // none. GetOn leaves this one out, as it is itself still on here.
    if (group && IsActive() && !on && !group->allowsNone && !group->GetOn(this)) return;
    // Set before the others are turned off: each of them asks the group for another that is on,
    // and finds this one. The others therefore also tell their listeners first.
    isOn = on;
    ShowMark();
    if (group && on)
        for (const Ref<Toggle>& other : std::vector(group->toggles))
            if (other && other != this) other->Change(false, tells);
    if (tells) onValueChanged(isOn);
}

void Toggle::ShowMark() {
    if (mark) mark->SetEnabled(isOn);
}

void Toggle::OnEnable() {
    ShowMark();
    if (group && std::ranges::find(group->toggles, Ref<Toggle>(this)) == group->toggles.end()) group->toggles.push_back(this);
}

void Toggle::OnDisable() {
    if (group) std::erase(group->toggles, Ref<Toggle>(this));
}

void Toggle::OnCopied(const CopyMap& copies) {
    copies.Follow(mark);
    copies.Follow(group);
}

Toggle* ToggleGroup::GetOn(const Toggle* except) const {
    for (const Ref<Toggle>& toggle : toggles)
        if (toggle && toggle != except && toggle->IsOn()) return toggle.Get();
    return nullptr;
}

// The copied list would still name the original's toggles; those of the copy join when they are
// enabled.
void ToggleGroup::OnCopied(const CopyMap&) { toggles.clear(); }

// Where a point lies along a control: 0 at its left or lower end, 1 at the other.
static float GetFraction(const SceneObject& object, Vector2 position, bool vertical) {
    // A pointer outside the rectangle gives less than 0 or more than 1, which the callers clamp.
    // The lower bound of 1 keeps an empty rectangle from dividing by zero.
    const Rect rect = object.GetRect();
    const Vector2 local = ToLocal(object, position) - Vector2{rect.x, rect.y};
    return vertical ? local.y / std::max(rect.height, 1.f) : local.x / std::max(rect.width, 1.f);
}

bool Slider::Takes(PointerKind kind) const { return kind <= PointerKind::Drag || kind == PointerKind::Touch; }

void Slider::OnPointer(PointerEvent& event) {
    Selectable::OnPointer(event);
    event.dragsAtOnce = true;
    if ((event.kind == PointerKind::Down || event.kind == PointerKind::Drag) && IsInteractable())
        SetValue(Lerp(minValue, maxValue, Clamp01(GetFraction(*GetSceneObject(), event.position, false))));
}

void Slider::SetValue(float wanted) {
    const float before = value;
    SetValueSilently(wanted);
    // Compared after clamping and rounding: with whole numbers, a wish for 3.4 at a value of 3
    // ends at 3 again and tells nobody.
    if (value != before) onValueChanged(value);
}

void Slider::SetValueSilently(float wanted) {
    // The inner max keeps the bounds in order for std::clamp; a maxValue below minValue gives
    // minValue.
    value = std::clamp(wanted, minValue, std::max(minValue, maxValue));
    if (wholeNumbers) value = std::round(value);
    ShowValue();
}

void Slider::ShowValue() {
    const float fraction = maxValue > minValue ? (value - minValue) / (maxValue - minValue) : 0;
    if (fill) fill->Place([&](Placement& place) { place.anchorMin.x = 0, place.anchorMax.x = fraction; });
    if (handle) handle->Place([&](Placement& place) { place.anchorMin.x = place.anchorMax.x = fraction; });
}

void Slider::OnEnable() { ShowValue(); }

void Slider::OnCopied(const CopyMap& copies) {
    copies.Follow(fill);
    copies.Follow(handle);
}

bool Scrollbar::Takes(PointerKind kind) const { return kind <= PointerKind::Drag || kind == PointerKind::Touch; }

void Scrollbar::OnPointer(PointerEvent& event) {
    Selectable::OnPointer(event);
    event.dragsAtOnce = true;
    // The handle's start travels over `room`, not over the whole length. With a handle of 0.2 and
    // a value of 0.5 it spans 0.4 to 0.6; grabbed at 0.45, grabbedAt is 0.05, and a drag to 0.85
    // gives (0.85 - 0.05) / 0.8 = 1.
    const float room = 1 - handleSize;
    if (!IsInteractable() || room <= 0) return;
    const float at = GetFraction(*GetSceneObject(), event.position, vertical);
    if (event.kind == PointerKind::Down) {
        grabbedAt = at - value * room;
        if (grabbedAt < 0 || grabbedAt > handleSize) grabbedAt = handleSize / 2;  // beside the handle: it comes
    }
    if (event.kind == PointerKind::Down || event.kind == PointerKind::Drag) SetValue((at - grabbedAt) / room);
}

void Scrollbar::SetValue(float wanted) {
    wanted = Clamp01(wanted);
    if (value == wanted) return;
    value = wanted;
    ShowValue();
    onValueChanged(value);
}

void Scrollbar::SetHandleSize(float fraction) {
    if (std::exchange(handleSize, Clamp01(fraction)) != handleSize) ShowValue();
}

void Scrollbar::ShowValue() {
    if (!handle) return;
    const float start = value * (1 - handleSize), end = start + handleSize;
    handle->Place([&](Placement& place) {
        (vertical ? place.anchorMin.y : place.anchorMin.x) = start;
        (vertical ? place.anchorMax.y : place.anchorMax.x) = end;
    });
}

void Scrollbar::OnCopied(const CopyMap& copies) { copies.Follow(handle); }

void EventTrigger::OnPointer(PointerEvent& event) {
    if (auto entry = entries.find(event.kind); entry != entries.end()) entry->second(event);
}

}  // namespace Orvane
