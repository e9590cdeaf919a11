/*
 * Places its object at origin plus offset plus the point between the two ends. The offset is the
 * distance between the object's anchor point in its parent as laid out now and in the parent as it
 * would be on a canvas of reference size. It is worked out anew during the first few updates,
 * after a screen change and whenever a value is set while the tween is disabled.
 */
#include "ui/animation/TweenPosition.h"

#include "engine/ui/Graphics.h"
#include "ui/basic/SafeArea.h"
#include "ui/basic/ScreenMask.h"

namespace Orvane {
namespace {

// The canvas that takes the size of the screen; others may stand between.
const Canvas* FindRootCanvas(const SceneObject& object) {
    const Canvas* root = nullptr;
    // Goes on to the top instead of stopping at the first canvas, so the outermost one wins.
    for (const SceneObject* above = &object; above; above = above->GetParent())
        if (const Canvas* found = above->Get<Canvas>()) root = found;
    return root;
}

// The rectangle that an object would have if its canvas had its reference size.
Rect GetReferenceRect(const SceneObject& object, const Canvas& canvas) {
    const Placement& place = object.GetPlacement();
    Vector2 size = place.sizeDelta, pivot = place.pivot;
    if (&object == canvas.GetSceneObject()) {
        size = canvas.reference;
    } else if (const SceneObject* parent = object.GetParent(); parent && parent->GetPlacement().hasRect) {
        // Sizes come down from the canvas: in a parent 1000 wide, anchors 0 and 1 with a sizeDelta
        // of -100 give 900.
        const Vector2 whole = GetReferenceRect(*parent, canvas).Size();
        if (object.Get<SafeArea>())  // nothing is cut off there
            size = whole, pivot = {0.5f, 0.5f};
        else size += whole * (place.anchorMax - place.anchorMin);
    }
    return {-pivot.x * size.x, -pivot.y * size.y, size.x, size.y};
}

// Where an object hangs in its parent's rectangle.
Vector2 GetAnchorPoint(const Placement& place, const Rect& parent) {
    const Vector2 between = place.anchorMin + (place.anchorMax - place.anchorMin) * place.pivot;
    return Vector2{parent.x, parent.y} + parent.Size() * between;
}

}  // namespace

Vector3 TweenPosition::GetValue() const { return worldSpace ? GetSceneObject()->GetPosition() : GetSceneObject()->GetLocalPosition(); }

void TweenPosition::SetValue(Vector3 position) {
    if (worldSpace) GetSceneObject()->SetPosition(position);
    else GetSceneObject()->SetLocalPosition(position);
}

void TweenPosition::UpdateOffset() {
    if (ScreenMask::IsOn(GetWorld())) {
        offset = {};
        return;
    }
    const SceneObject& object = *GetSceneObject();
    const Canvas* canvas = FindRootCanvas(object);
    if (!canvas) return;
    offset = {};
    const SceneObject* parent = object.GetParent();
    const Placement& place = object.GetPlacement();
    // The first test must stay first: an object that carries the root canvas may have no parent,
    // while any other has one, as the canvas was found above it.
    if (canvas->GetSceneObject() == &object || !place.hasRect || !parent->GetPlacement().hasRect) return;
    // With a centred parent that is 1200 wide instead of 1000, an object on the right edge gets
    // 600 - 500 = 100.
    offset = GetAnchorPoint(place, parent->GetRect()) - GetAnchorPoint(place, GetReferenceRect(*parent, *canvas));
}

void TweenPosition::OnUpdate(float factor, bool) {
    const bool isSetAtOnce = !IsEnabled();
    if (isSetAtOnce || offsetUpdates > 0) {
        // Values set while disabled leave the count alone, so the running tween keeps its
        // refreshes.
        if (!isSetAtOnce) --offsetUpdates;
        UpdateOffset();
    }
    SetValue(GetOrigin() + offset + Lerp(from, to, factor));
}

void TweenPosition::OnStart() {
    Step();
    // Comes after Step, which may already have used up one refresh.
    RenewOffset();
}

void TweenPosition::ResetToBeginning() {
    UpdateOffset();  // for the pose that lasts as long as the delay
    ValueTween::ResetToBeginning();
    ScreenChange();
}

void TweenPosition::ScreenChange() {
    UpdateOffset();
    if (IsEnabled()) SetValue(GetOrigin() + offset + to);
    RenewOffset();
}

}  // namespace Orvane
