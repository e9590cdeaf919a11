#include "engine/ui/Controls.h"
#include "engine/ui/Graphics.h"

namespace Orvane {

void Dropdown::OnPointer(PointerEvent& event) {
    Selectable::OnPointer(event);
    if (event.kind == PointerKind::Click && IsInteractable()) ShowList(rows.empty());
}

void Dropdown::SetValue(int wanted) {
    wanted = std::clamp(wanted, 0, std::max(int(options.size()) - 1, 0));
    const bool changed = std::exchange(value, wanted) != wanted;
    if (caption && !options.empty()) caption->SetText(options[size_t(value)]);
    if (changed) onValueChanged(value);
}

void Dropdown::ShowList(bool show) {
    for (const Ref<SceneObject>& row : std::exchange(rows, {}))
        if (row) row->Destroy();
    if (!list) return;
    list->SetActive(show);
    if (!show || list->GetChildren().empty()) return;
    SceneObject& pattern = *list->GetChildren().front();
    for (int i = 0; i < int(options.size()); ++i) {
        SceneObject& row = pattern.Copy();
        row.SetActive(true);
        if (auto* label = row.GetBelow<TextGraphic>()) label->SetText(options[size_t(i)]);
        row.GetOrAdd<Button>().onClick.Add(this, [this, i] {
            ShowList(false);
            SetValue(i);
        });
        rows.push_back(&row);
    }
    pattern.SetActive(false);
}

void Dropdown::OnEnable() {
    SetValue(value);
    ShowList(false);
}

void Dropdown::OnCopied(const CopyMap& copies) {
    copies.Follow(caption);
    copies.Follow(list);
    rows.clear();
}

}  // namespace Orvane
