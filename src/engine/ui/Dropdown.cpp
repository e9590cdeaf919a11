/*
 * Lets one of several options be chosen from a list that exists only while it is open. Opening
 * lays a screen-filling child over the outermost canvas, puts a copy of the list into it, fills
 * that with a row for each option and places it beside the control. A click on a row or beside the
 * list destroys that child and all in it. `opened` is the only thing that remembers it.
 */
#include "engine/ui/Controls.h"
#include "engine/ui/Graphics.h"
#include "engine/ui/Layout.h"

namespace Orvane {

void Dropdown::OnPointer(PointerEvent& event) {
    Selectable::OnPointer(event);
    if (event.kind == PointerKind::Click && IsInteractable()) Open();
}

void Dropdown::SetValue(int wanted) {
    const int before = value;
    SetValueSilently(wanted);
    if (value != before) onValueChanged(value);
}

void Dropdown::SetValueSilently(int wanted) {
    // Without options the value is 0 and the caption empty, so `options` is never indexed then.
    value = std::clamp(wanted, 0, std::max(int(options.size()) - 1, 0));
    if (caption) caption->SetText(options.empty() ? "" : options[size_t(value)]);
}

void Dropdown::Open() {
    Close();
    SceneObject* canvas = GetSceneObject();
    for (SceneObject* above = canvas; above; above = above->GetParent())
        if (above->Get<Canvas>()) canvas = above;
    if (!list || options.empty()) return;

    SceneObject& screen = canvas->AddChild("Choices");
    screen.Place([](Placement& place) { place.hasRect = true, place.anchorMin = {0, 0}, place.anchorMax = {1, 1}; });
    screen.Add<EmptyGraphic>();
    screen.Add<Button>().onClick.Add(this, [this] { Close(); });
    // Held before the list is filled, so that Close finds it even if there is no pattern to copy
    // rows from.
    opened = &screen;
    SceneObject& shown = list->Copy();
    shown.SetParent(&screen);
    shown.SetActive(true);

    ScrollRect* scroll = shown.Get<ScrollRect>();
    SceneObject& content = scroll && scroll->content ? *scroll->content : shown;
    if (content.GetChildren().empty()) return;
    SceneObject& pattern = *content.GetChildren().front();
    for (int i = 0; i < int(options.size()); ++i) {
        SceneObject& row = pattern.Copy();
        row.SetActive(true);
        if (auto* label = row.GetBelow<TextGraphic>()) label->SetText(options[size_t(i)]);
        row.GetOrAdd<Button>().onClick.Add(this, [this, i] {
            // Closed before the value is told: a listener that opens the list anew would otherwise
            // see it closed again at once.
            Close();
            SetValue(i);
        });
    }
    pattern.SetActive(false);

    // Below the control, or above it where there is more room. The choice that holds now is in the middle.
    const Rect own = GetSceneObject()->GetRect(), whole = screen.GetRect();
    auto seen = [&](float x, float y) { return ToLocal(screen, Vector2(GetSceneObject()->GetWorldMatrix().TransformPoint({x, y}))); };
    const Vector2 low = seen(own.x, own.y), high = seen(own.XMax(), own.YMax());
    const float below = low.y - whole.y, above = whole.YMax() - high.y;
    Vector2 size{high.x - low.x, shown.GetRect().height};
    if (scroll) {
        const float row = pattern.GetRect().height + content.GetOrAdd<VerticalLayoutGroup>().spacing,
                    frame = size.y - scroll->viewport->GetRect().height;
        // No higher than the list was made, than its rows need, or than the roomier side allows.
        // Ten rows of 40 with a frame of 10 need 410; a list of 300 with 200 below and 250 above
        // becomes 250, which hides 160. Choice 5 then scrolls to 200 - (250 - 40) / 2 = 95, and
        // the list goes above.
        size.y = std::min({size.y, row * float(options.size()) + frame, std::max(below, above)});
        const float hidden = std::max(row * float(options.size()) + frame - size.y, 0.f);
        content.Place([&](Placement& place) {
            place.position.y = std::clamp(row * float(value) - (size.y - row) / 2, 0.f, hidden);
            place.sizeDelta.y = row * float(options.size());  // as its layout will find, but before it scrolls back
        });
    }
    const bool isBelow = below >= size.y || below >= above;
    shown.Place([&](Placement& place) {
        // Anchored to the middle of the screen child, so the position is counted from there; the
        // pivot is the corner that touches the control.
        place.anchorMin = place.anchorMax = {0.5f, 0.5f};
        place.pivot = {0, isBelow ? 1.f : 0.f};
        place.position = Vector3(Vector2{low.x, isBelow ? low.y : high.y} - Vector2{whole.x + whole.width / 2, whole.y + whole.height / 2});
        place.sizeDelta = size;
    });
}

void Dropdown::Close() {
    if (opened) opened->Destroy();
    opened = nullptr;
}

void Dropdown::OnEnable() {
    SetValueSilently(value);
    if (list) list->SetActive(false);
}

// A copy must let go of the open list, or its Close would destroy the original's.
void Dropdown::OnCopied(const CopyMap& copies) {
    copies.Follow(caption);
    copies.Follow(list);
    opened = nullptr;
}

}  // namespace Orvane
