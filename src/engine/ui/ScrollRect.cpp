/*
 * Moves a content object behind a view by drag, wheel, scrollbar or code, and brings it back where
 * it leaves the edges. `OnPointer` moves it at once; `LateUpdate` measures the speed of a drag, or
 * lets the content glide and return once it is let go, and `TellPosition` passes changes to the
 * bars and listeners. Distances come from `Measure`, which needs a content, so check for one
 * first. Normalized positions grow to the right and upward, so a vertical list begins at 1.
 */
#include "engine/World.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Graphics.h"

namespace Orvane {
namespace {

// How far the content of one axis stands inside the edges that it should reach.
float GetGap(float viewStart, float viewSize, float contentStart, float contentSize, bool fromEnd) {
    if (contentSize <= viewSize) {  // a short content stays at its beginning
        return fromEnd ? viewStart + viewSize - (contentStart + contentSize) : viewStart - contentStart;
    }
    // The result is the way back: in a view from 0 to 100, a content of 300 that starts at 20
    // gives -20, while one that starts at -250 ends at 50 and gives 50.
    if (contentStart > viewStart) return viewStart - contentStart;
    return std::max(viewStart + viewSize - (contentStart + contentSize), 0.f);
}

// The further a list is pulled beyond its edge, the less it follows.
float Rubber(float beyond, float viewSize) {
    if (viewSize <= 0) return 0;
    // Nears the size of the view as the pull grows: 200 beyond in a view of 110 becomes 55.
    return (1 - 1 / (std::abs(beyond) * 0.55f / viewSize + 1)) * viewSize * (beyond < 0 ? -1.f : 1.f);
}

}  // namespace

// Rests on the order of `PointerKind`: whatever is listed after `Drag` is taken too.
bool ScrollRect::Takes(PointerKind kind) const { return kind >= PointerKind::Drag; }

ScrollRect::Extent ScrollRect::Measure() const {
    const SceneObject& view = viewport ? *viewport : *GetSceneObject();
    const Rect inside = content->GetRect();
    const Matrix4& place = content->GetWorldMatrix();
    // Two opposite corners are enough while the content is not turned against the view.
    const Vector2 low = ToLocal(view, Vector2(place.TransformPoint({inside.x, inside.y})));
    const Vector2 high = ToLocal(view, Vector2(place.TransformPoint({inside.XMax(), inside.YMax()})));
    return {view.GetRect(), {low.x, low.y, high.x - low.x, high.y - low.y}};
}

Vector2 ScrollRect::GetOvershoot(const Extent& e) const {
    if (edge == Edge::Free) return {};
    return {horizontal ? GetGap(e.view.x, e.view.width, e.content.x, e.content.width, false) : 0,
            vertical ? GetGap(e.view.y, e.view.height, e.content.y, e.content.height, true) : 0};
}

void ScrollRect::MoveContent(Vector2 by) {
    if (!horizontal) by.x = 0;
    if (!vertical) by.y = 0;
    if (by == Vector2{}) return;
    content->Place([&](Placement& place) { place.position += Vector3(by); });
}

Vector2 ScrollRect::GetNormalizedPosition() const {
    if (!content) return {0, 1};
    const Extent e = Measure();
    auto along = [](float viewStart, float viewSize, float contentStart, float contentSize) {
        const float hidden = contentSize - viewSize;
        // In a view from 0 to 100, a content of 300 that starts at -50 hides 200 and stands at
        // 0.25.
        if (hidden > 0.01f) return (viewStart - contentStart) / hidden;
        return viewStart > contentStart + 0.01f ? 1.f : 0.f;
    };
    return {along(e.view.x, e.view.width, e.content.x, e.content.width), along(e.view.y, e.view.height, e.content.y, e.content.height)};
}

void ScrollRect::SetNormalizedPosition(Vector2 position) {
    if (!content) return;
    const Extent e = Measure();
    // Else the old speed would carry it away from the new place.
    velocity = {};
    MoveContent({e.view.x - position.x * (e.content.width - e.view.width) - e.content.x,
                 e.view.y - position.y * (e.content.height - e.view.height) - e.content.y});
}

void ScrollRect::OnPointer(PointerEvent& event) {
    if (!content) return;
    const SceneObject& view = viewport ? *viewport : *GetSceneObject();
    const Vector2 at = ToLocal(view, event.position);
    switch (event.kind) {
        case PointerKind::Touch: velocity = {}; break;
        case PointerKind::BeginDrag:
            dragging = true;
            dragStart = at;
            draggedFrom = Vector2(content->GetPlacement().position);
            break;
        case PointerKind::EndDrag: dragging = false; break;
        case PointerKind::Drag: {
            if (!dragging) break;
            // Counts from where the drag began, not from the last event, so what the rubber held
            // back is not held back twice.
            MoveContent(draggedFrom + at - dragStart - Vector2(content->GetPlacement().position));
            const Extent e = Measure();
            const Vector2 gap = GetOvershoot(e);
            // First to the edge, then out again by the softened distance: 200 too far in a view of
            // 110 moves 145 back.
            if (edge == Edge::Elastic) MoveContent({gap.x - Rubber(gap.x, e.view.width), gap.y - Rubber(gap.y, e.view.height)});
            else MoveContent(gap);
            break;
        }
        case PointerKind::Scroll: {
            const float wheel = event.scroll.y * scrollSpeed;
            velocity = {};
            MoveContent(vertical ? Vector2{0, -wheel} : Vector2{wheel, 0});
            MoveContent(GetOvershoot(Measure()));
            break;
        }
        default: break;
    }
}

void ScrollRect::LateUpdate() {
    if (!content) return;
    // `GetMoves` tells whether something else has moved the content since.
    if (settled && !dragging && velocity == Vector2{} && seenMoves == content->GetMoves()) return;

    const float seconds = GetWorld().unscaledDeltaTime;
    const Vector2 position(content->GetPlacement().position);
    settled = false;
    if (dragging) {
        // Eases toward the measured speed, a fifth of the way in 0.02 seconds, so the last frame
        // alone does not decide the glide.
        if (inertia && seconds > 0) velocity = Lerp(velocity, (position - lastPosition) * (1 / seconds), Clamp01(seconds * 10));
    } else {
        const Vector2 gap = GetOvershoot(Measure());
        auto swing = [&](float& speed, float away) {
            if (std::abs(away) > 0.01f) {  // back to the edge
                speed = 0;
                // The share of the way follows from the time passed: with an elasticity of 0.1,
                // 0.05 seconds cover about 63 percent.
                return edge == Edge::Elastic && elasticity > 0 ? away * (1 - std::exp(-2 * seconds / elasticity)) : away;
            }
            // `deceleration` is what is left of the speed after one second, whatever the frame
            // rate.
            speed = inertia ? speed * std::pow(deceleration, seconds) : 0;
            // Ends the long tail of the glide, for the early return above needs a speed of exactly
            // 0.
            if (std::abs(speed) < 1) speed = 0;
            return speed * seconds;
        };
        MoveContent({swing(velocity.x, gap.x), swing(velocity.y, gap.y)});
        if (edge == Edge::Firm) MoveContent(GetOvershoot(Measure()));
        settled = position == Vector2(content->GetPlacement().position);
    }
    lastPosition = Vector2(content->GetPlacement().position);
    TellPosition();
}

void ScrollRect::TellPosition() {
    const Extent e = Measure();
    const uint32_t moves = content->GetMoves();
    // Remembered before anyone is told, so a move made by a listener is noticed in the next frame.
    if (std::exchange(seenMoves, moves) == moves) return;
    const Vector2 position = GetNormalizedPosition();
    auto show = [](const Ref<Scrollbar>& bar, float value, float view, float whole) {
        if (!bar) return;
        bar->GetSceneObject()->SetActive(whole > view + 0.5f);  // else there is nothing to scroll
        bar->SetHandleSize(whole > 0 ? view / whole : 1);
        bar->SetValue(value);
    };
    show(horizontalBar, position.x, e.view.width, e.content.width);
    show(verticalBar, position.y, e.view.height, e.content.height);
    onValueChanged(position);
}

void ScrollRect::OnCreate() {
    auto follow = [&](const Ref<Scrollbar>& bar, bool isVertical) {
        if (!bar) return;
        bar->onValueChanged.Add(this, [this, isVertical](float value) {
            Vector2 position = GetNormalizedPosition();
            float& own = isVertical ? position.y : position.x;
            if (std::abs(Clamp01(own) - value) < 0.0001f) return;  // it only shows where the content is
            own = value;
            SetNormalizedPosition(position);
        });
    };
    follow(horizontalBar, false);
    follow(verticalBar, true);
}

void ScrollRect::OnDisable() {
    dragging = false;
    velocity = {};
}

void ScrollRect::OnCopied(const CopyMap& copies) {
    copies.Follow(content);
    copies.Follow(viewport);
    copies.Follow(horizontalBar);
    copies.Follow(verticalBar);
    // A copy begins at rest, even if it was made in the middle of a drag.
    OnDisable();
}

}  // namespace Orvane
